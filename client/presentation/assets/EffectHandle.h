// What models need of effects: to hang them on their points, and to take them along when they go.
#pragma once

#include "client/presentation/assets/SelfOwnedAsset.h"
#include "client/presentation/assets/XSkeleton.h"

namespace client {

class X3dModel;

class EffectHandle : public SelfOwnedAsset {
    DESCRIBED(EffectHandle, SelfOwnedAsset)

public:
    // Hangs the effect on a point with X3dModel::AttachGameObject, as soon as it is there, and notes the carrier.
    // Rotations are degrees.
    virtual void FollowToModel(X3dModel* model, ESkeleton ske, const Vector3& localPosition,
                               const Vector3& localRotation) = 0;
    // Tells those who wait for its end, and ends it.
    virtual void OnEffectDestroy() = 0;

    // The model that it was hung on last. Whoever hangs it elsewhere sets this to none.
    Ref<X3dModel> Carrier;
};

} // namespace client
