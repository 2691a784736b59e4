// Stands on the root of all boards over heads. They are drawn together behind the main screen; the numbers that fly off
// them lie in a panel of their own, so that a blow doesn't sort all boards anew.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

class HUDRoot : public Component {
    DESCRIBED(HUDRoot, Component)

public:
    static inline Ref<SceneObject> FlyRoot; // of the numbers

    // Where the main camera sees a point of the world, among the widgets.
    static Vector3 OnScreen(const Vector3& point);

    void OnStart() override;
};

} // namespace client
