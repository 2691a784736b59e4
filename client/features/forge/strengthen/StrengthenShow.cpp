#include "client/features/forge/strengthen/StrengthenShow.h"

#include "client/toolbox/GlobalData.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/motion/Tweens.h"

namespace client {

namespace {

constexpr uint32_t successSparks = 12, failureSparks = 20, flyingLight = 5, landing = 4; // effects
constexpr int waiting = 2;                                                               // of each, for the next time

X3dEffect* Place(X3dEffect* effect, SceneObject& where) {
    effect->SetParent(&where);
    effect->SetLocalPosition(Vector3(0));
    effect->SetLayer(Global3dDefine::Layer_UI_2D);
    return effect;
}

} // namespace

void StrengthenShow::Bind(SceneObject* root, SceneObject* start, SceneObject* end) {
    EffestRootPoint = root;
    EffestStartPoint = start;
    EffestEndPoint = end;
}

void StrengthenShow::Play(bool isSuccess) {
    constexpr double pause = 1;
    End();
    double& last = m_lastTimes[isSuccess];
    if (!EffestRootPoint || !EffestStartPoint || !EffestEndPoint || (last >= 0 && Frame::Time() - last <= pause))
        return;
    last = Frame::Time();
    Place(new X3dEffect(isSuccess ? successSparks : failureSparks, true, waiting), *EffestRootPoint);
    m_light = new X3dEffect(flyingLight, false, Callback<void(X3dEffect*)>(this, &StrengthenShow::Fly), waiting, true);
}

void StrengthenShow::Fly(X3dEffect* light) {
    constexpr float seconds = 0.6f;
    if (!light || !EffestStartPoint || !EffestEndPoint)
        return;
    Place(light, *EffestStartPoint);
    auto* flight = PositionTween::Begin(*light->SelfObject, seconds, EffestEndPoint->LocalPosition());
    flight->onFinished.Set({this, [this](Tween*) { Land(); }});
}

void StrengthenShow::Land() {
    End();
    if (EffestEndPoint)
        m_light = Place(new X3dEffect(landing, true, waiting), *EffestEndPoint);
}

void StrengthenShow::End() {
    if (Ref<X3dEffect> light = std::exchange(m_light, nullptr))
        light->DestroyObject(true);
}

DESCRIBE(StrengthenShow) {}

} // namespace client
