// The bone table of a model: where weapons, wings, riders and effects are hung.
#pragma once

#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

class SkeletonPoint : public Component {
    DESCRIBED(SkeletonPoint, Component)

public:
    std::vector<int32_t> keletonTypes;          // as ESkeleton numbers them
    std::vector<Ref<SceneObject>> keletonTrans; // one for each type

    // The first one of that type, none when there is none.
    SceneObject* GetPoint(int32_t type) const;

    // That of the object, added when it is missing.
    static SkeletonPoint* Get(SceneObject* object);
};

} // namespace client
