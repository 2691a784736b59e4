#include "client/presentation/screen/HitRimEffect.h"

#include "engine/objects/Frame.h"

namespace client {

void HitRimEffect::Init(X3dModel* model, EXRayMatType) {
    EndFlash();
    Target = &Owner();
    Model = model;
    m_skinRenderer = Owner().GetComponentBelow<JointedMeshRenderer>();
}

void HitRimEffect::GenerateEffect(float duration, const Color&, float) {
    if (!m_skinRenderer || !m_skinRenderer->FirstMaterial())
        return;
    m_bHitEffect = true;
    HightlightTime = duration;
    m_fTime = 0;
    m_skinRenderer->flash = 1;
}

void HitRimEffect::OnFrame() {
    if (!m_bHitEffect)
        return;
    if (m_fTime > HightlightTime)
        EndFlash();
    m_fTime += static_cast<float>(Frame::Delta());
}

void HitRimEffect::EndFlash() {
    if (std::exchange(m_bHitEffect, false) && m_skinRenderer)
        m_skinRenderer->flash = 0;
}

DESCRIBE(HitRimEffect) {
    METHOD(Init);
    METHOD(GenerateEffect);
    FIELD(HightlightTime);
}

} // namespace client
