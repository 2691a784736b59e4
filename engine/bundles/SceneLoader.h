// Scenes by name, out of the bundles that are open.
#pragma once

#include <string_view>

#include "engine/bundles/Bundle.h"

namespace engine {

// A scene as it lies in a bundle: the children of its template are the objects at the scene's root.
class SceneAsset : public Object {
    DESCRIBED(SceneAsset, Object)

public:
    ~SceneAsset() override;

    std::string name;
    Ref<SceneObject> root;
};

class SceneLoader {
public:
    // Ends the present scene and sets up the named one at the start of the next frame; the answer comes with it:
    // false, with an error line and the present scene left alone, when no open bundle holds it.
    static Answer<bool> Load(std::string_view name);

    static const std::string& CurrentName();
    // How many scenes have been loaded since the program started.
    static int LoadCount();
};

} // namespace engine
