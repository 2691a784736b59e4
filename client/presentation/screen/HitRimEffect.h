// A short flash of a figure that was hit. It stands on the instance of the figure's model and goes with it.
#pragma once

#include "client/presentation/assets/X3dModel.h"

namespace client {

class HitRimEffect : public Component {
    DESCRIBED(HitRimEffect, Component)

public:
    void Init(X3dModel* model, EXRayMatType lastMatType);
    // Begins anew while one is still to be seen. Every figure flashes alike, so colour and power don't count.
    void GenerateEffect(float duration, const Color& color, float power);

    Ref<SceneObject> Target;
    Ref<X3dModel> Model;
    float HightlightTime = 0.5f; // seconds

    void OnFrame() override;
    void OnDisable() override { EndFlash(); } // the instance may wait for another figure now

private:
    void EndFlash();

    Ref<JointedMeshRenderer> m_skinRenderer;
    bool m_bHitEffect = false;
    float m_fTime = 0;
};

} // namespace client
