// The light maps of a scene. They are in use as long as the component is enabled.
#pragma once

#include <vector>

#include "engine/graphics/textures/Texture.h"
#include "engine/objects/Component.h"

namespace engine {

class LightMaps : public Component {
    DESCRIBED(LightMaps, Component)

public:
    std::vector<Ref<Texture>> maps; // by the number that renderers hold

    void OnEnable() override;
    void OnDisable() override;
};

} // namespace engine
