/*
 * Looks up bones by type in two parallel lists: the index of a type in the first is the index of
 * its object in the second.
 */
#include "client/toolbox/scene/SkeletonPoint.h"

#include <algorithm>

namespace client {

SceneObject* SkeletonPoint::GetPoint(int32_t type) const {
    auto found = std::find(keletonTypes.begin(), keletonTypes.end(), type);
    auto place = static_cast<size_t>(found - keletonTypes.begin());
    // The second list may be shorter than the first; a type without a partner gives null.
    return place < keletonTrans.size() ? keletonTrans[place].Get() : nullptr;
}

SkeletonPoint* SkeletonPoint::Get(SceneObject* object) {
    return object ? object->GetOrAddComponent<SkeletonPoint>() : nullptr;
}

DESCRIBE(SkeletonPoint) {
    FIELD(keletonTypes);
    FIELD(keletonTrans);
    METHOD(GetPoint);
    METHOD(Get);
}

} // namespace client
