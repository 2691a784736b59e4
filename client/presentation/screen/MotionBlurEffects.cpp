#include "client/presentation/screen/MotionBlurEffects.h"

#include "client/resources/MaterialAssetMannger.h"
#include "engine/objects/Frame.h"

namespace client {

void MotionBlurEffects::DoStartEffect(float fSrcValue, float fTarValue, float fSpeed) {
    if (fSpeed == 0)
        return;
    Intensity = fSrcValue;
    m_fTargetIntensity = fTarValue;
    m_fSpeed = fSpeed;
    SetEnabled(true);
}

void MotionBlurEffects::OnStart() {
    TakeShader(MaterialAssetMannger::Motion_Blur_Effect);
    if (m_fSpeed == 0)
        SetEnabled(false);
}

void MotionBlurEffects::OnFrame() {
    Intensity += m_fSpeed * static_cast<float>(Frame::Delta());
    bool isOver = m_fSpeed < 0 ? Intensity < m_fTargetIntensity : Intensity > m_fTargetIntensity;
    if (!isOver)
        return;
    m_fSpeed = 0;
    SetEnabled(false);
}

void MotionBlurEffects::SetValues(Material& material, const RenderTexture& source) {
    material.SetNumber("_Value", Intensity);
    material.SetNumber("_Value2", OffsetX);
    material.SetNumber("_Value3", OffsetY);
    material.SetVector("_ScreenResolution", {source.Width(), source.Height(), 0, 0});
}

DESCRIBE(MotionBlurEffects) {
    METHOD(DoStartEffect);
    FIELD(Intensity);
    FIELD(OffsetX);
    FIELD(OffsetY);
    FIELD(m_fTargetIntensity);
    FIELD(m_fSpeed);
}

} // namespace client
