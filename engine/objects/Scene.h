// The scene as a whole: what stands in it, and how another one takes its place.
#pragma once

#include <functional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/objects/SceneObject.h"

namespace engine {

class Scene {
public:
    static std::span<SceneObject* const> Roots();

    // All loaded components of a kind, templates left out.
    template <class T>
    static std::vector<T*> FindComponents(bool alsoInactive = false) {
        std::vector<T*> found;
        for (SceneObject* root : Roots())
            root->VisitComponentsBelow(ClassOf<T>(), alsoInactive,
                                       [&](Component& component) { found.push_back(static_cast<T*>(&component)); });
        return found;
    }

    // Ends all but what survives scene loads, calls `build` to set up the new scene, and tells the components
    // that a scene has been loaded. Only between frames or at the start of one, never inside a step: whoever
    // loads hands it to RunOnMainThread.
    static void Replace(const std::function<void()>& build);

    // This object's steps come first, and it hears of the program's end before the others.
    static void SetApplicationObject(SceneObject* object);
    static SceneObject* ApplicationObject(); // none when the program has none

    // Ends everything, survivors too. For the end of the program and between tests.
    static void Clear();
};

} // namespace engine
