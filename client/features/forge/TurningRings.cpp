#include "client/features/forge/TurningRings.h"

#include <cmath>

#include "engine/widgets/motion/Tweens.h"

namespace client {

namespace {

constexpr float slowTurn = 10, fastTurn = 1; // seconds

const Curve slowCurve({{0, 0, 0, 1}, {1, 1, 1, 0}});
const Curve fastCurve({{0, 0, 0, 1}, {0.5f, 0.5f, 0.5f, 0.75f}, {0.9f, 0.9f, 0.9f, 0.3f}, {1, 1, 1, 0}});

// From where it stands.
RotationTween* TurnOnce(SceneObject& ring, float seconds, float degrees, const Curve& curve) {
    Vector3 start(0, 0, ring.LocalEuler().z);
    ring.SetLocalEuler(start); // the angles may have been told another way
    auto* tween = RotationTween::Begin(ring, seconds, start + Vector3(0, 0, degrees));
    tween->curve = curve;
    return tween;
}

} // namespace

void TurningRings::Bind(SceneObject* rings) {
    m_first = rings ? rings->Find("round1") : nullptr;
    m_second = rings ? rings->Find("round2") : nullptr;
}

void TurningRings::Run(float seconds, bool isFast) {
    if (!m_first || !m_second)
        return;
    const Curve& curve = isFast ? fastCurve : slowCurve;
    TweenStyle style = isFast ? TweenStyle::Once : TweenStyle::Loop;
    TurnOnce(*m_first, seconds, 360, curve)->style = style;
    RotationTween* second = TurnOnce(*m_second, seconds, -360, curve);
    second->style = style;
    second->onFinished.Set({this, [this](Tween*) { Turn(true); }});
}

void TurningRings::Turn(bool isTurning) {
    if (isTurning)
        return Run(slowTurn, false);
    for (const Ref<SceneObject>* ring : {&m_first, &m_second}) {
        if (auto* tween = *ring ? (*ring)->GetComponent<RotationTween>() : nullptr)
            tween->SetEnabled(false);
    }
}

void TurningRings::TurnFast() {
    Run(fastTurn, true);
}

DESCRIBE(TurningRings) {}

} // namespace client
