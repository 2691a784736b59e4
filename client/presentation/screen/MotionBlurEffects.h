// Draws the camera's picture out along a way, more and more or less and less, and ends by itself.
#pragma once

#include "client/presentation/screen/MaterialPass.h"

namespace client {

class MotionBlurEffects : public MaterialPass {
    DESCRIBED(MotionBlurEffects, MaterialPass)

public:
    // From one strength to another, by so much a second; with a speed of 0 nothing happens.
    void DoStartEffect(float fSrcValue, float fTarValue, float fSpeed);

    float Intensity = 0.125f;
    float OffsetX = 0, OffsetY = 3; // the way at a strength of 1, in pixels
    float m_fTargetIntensity = 2;
    float m_fSpeed = 0;

    void OnStart() override;
    void OnFrame() override;

private:
    void SetValues(Material& material, const RenderTexture& source) override;
};

} // namespace client
