#include "client/presentation/screen/WaterWaveEffect.h"

#include "client/app/LogicApp.h"
#include "client/core/ask/Camera.h"
#include "client/resources/MaterialAssetMannger.h"
#include "engine/objects/Frame.h"
#include "engine/objects/SceneObject.h"

namespace client {

namespace {

const Answers g_rippleCamera(ask::rippleCamera, [] {
    Camera* camera = LogicApp::SP() ? LogicApp::SP()->MainCamera.Get() : nullptr;
    if (camera)
        camera->Owner().GetOrAddComponent<WaterWaveEffect>()->DoStartEffect();
    return camera != nullptr;
});

} // namespace

void WaterWaveEffect::DoStartEffect() {
    mWaveStartTime = Frame::Time();
    SetEnabled(true);
}

void WaterWaveEffect::OnStart() {
    TakeShader(MaterialAssetMannger::Water_Wave_Effect);
    OnFrame();
}

void WaterWaveEffect::OnFrame() {
    if (Frame::Time() - mWaveStartTime > mWaterTotolTime)
        SetEnabled(false);
}

void WaterWaveEffect::SetValues(Material& material, const RenderTexture&) {
    material.SetNumber("_distanceFactor", mDistanceFactor);
    material.SetNumber("_timeFactor", mTimeFactor);
    material.SetNumber("_totalFactor", mTotalFactor);
    material.SetNumber("_waveWidth", mWaveWidth);
    material.SetNumber("_curWaveDis", static_cast<float>(Frame::Time() - mWaveStartTime) * mWaveSpeed);
}

DESCRIBE(WaterWaveEffect) {
    METHOD(DoStartEffect);
    FIELD(mDistanceFactor);
    FIELD(mTimeFactor);
    FIELD(mTotalFactor);
    FIELD(mWaveWidth);
    FIELD(mWaveSpeed);
    FIELD(mWaterTotolTime);
    FIELD(mWaveStartTime);
}

} // namespace client
