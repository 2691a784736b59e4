// Components that only hold references, for scripts and other components that look for them on a template.
#pragma once

#include <string>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/graphics/materials/Shader.h"
#include "engine/objects/SceneObject.h"

namespace client {

// Keeps shaders loaded that are only asked for by name.
class AllShader : public Component {
    DESCRIBED(AllShader, Component)

public:
    std::vector<Ref<Shader>> shades;
};

// Names an object, and which component of it is meant.
class UIRefItem : public Component {
    DESCRIBED(UIRefItem, Component)

public:
    std::string m_useObjName;
    std::string m_CompnentName{ClassOf<SceneObject>().Name()};
};

class UIRefItemRoot : public Component {
    DESCRIBED(UIRefItemRoot, Component)

public:
    std::vector<Ref<SceneObject>> m_refItemObjArr;
};

class UIRefRoot : public Component {
    DESCRIBED(UIRefRoot, Component)

public:
    std::vector<Ref<Object>> m_refObjArr;
};

} // namespace client
