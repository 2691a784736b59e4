// A ring that runs over the camera's picture, as on water. The main camera shows one wherever the player arrives.
#pragma once

#include "client/presentation/screen/MaterialPass.h"

namespace client {

class WaterWaveEffect : public MaterialPass {
    DESCRIBED(WaterWaveEffect, MaterialPass)

public:
    // From the middle, also while one is still running.
    void DoStartEffect();

    float mDistanceFactor = 60, mTimeFactor = -30; // how close its waves are, and how fast they roll
    float mTotalFactor = 1;                        // how high they are
    float mWaveWidth = 0.2f;                       // as a share of the picture's height
    float mWaveSpeed = 5;                          // in fifths of that a second
    float mWaterTotolTime = 1;                     // seconds until it ends
    double mWaveStartTime = -1e9;                  // never yet

    void OnStart() override;
    void OnFrame() override;

private:
    void SetValues(Material& material, const RenderTexture& source) override;
};

} // namespace client
