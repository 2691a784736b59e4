#include "engine/widgets/motion/CurveAnimation.h"

#include <algorithm>
#include <utility>

#include "engine/objects/Frame.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"

namespace engine {

namespace {

std::vector<CurveAnimation*> g_running;

} // namespace

DESCRIBE_ENUM(CurveTarget) {
    MEMBER(MoveX);
    MEMBER(MoveY);
    MEMBER(MoveZ);
    MEMBER(ScaleX);
    MEMBER(ScaleY);
    MEMBER(Scale);
    MEMBER(Fade);
}

void AnimatedCurve::Describe(ClassBuilder<AnimatedCurve>& self) {
    FIELD(target);
    FIELD(curve);
    FIELD(factor);
    FIELD(isOn);
}
const KnownClass<AnimatedCurve> g_curve("AnimatedCurve");

DESCRIBE(CurveAnimation) {
    FIELD(curves);
    FIELD(destroysAtEnd);
    FIELD(usesRealTime);
    FIELD(onFinished);
    METHOD(SetCurveOn);
    METHOD(Restart);
}

void CurveAnimation::OnEnable() {
    static const JoinsFrame joined(Stage::Tweens, RunAll);
    g_running.push_back(this);
    Restart();
}

void CurveAnimation::OnDisable() {
    std::erase(g_running, this);
}

void CurveAnimation::SetCurveOn(int index, bool on) {
    if (index >= 0 && index < std::ssize(curves))
        curves[static_cast<size_t>(index)].isOn = on;
}

void CurveAnimation::Restart() {
    m_time = 0;
    m_isFresh = true;
    m_start = Owner().LocalPosition();
}

void CurveAnimation::RunAll() {
    std::vector<CurveAnimation*> running = g_running;
    for (CurveAnimation* animation : running) {
        if (animation->IsRunning())
            animation->Advance(static_cast<float>(animation->usesRealTime ? Frame::RealDelta() : Frame::Delta()));
    }
}

void CurveAnimation::Advance(float seconds) {
    // Whoever enables it may still place the object in the same frame.
    if (std::exchange(m_isFresh, false)) {
        m_start = Owner().LocalPosition();
        seconds = 0;
    }
    m_time += seconds;
    Apply();
    float length = 0;
    for (const AnimatedCurve& one : curves) {
        if (one.isOn)
            length = std::max(length, one.curve.Length());
    }
    if (m_time < length)
        return;
    SetEnabled(false);
    onFinished(this);
    if (destroysAtEnd)
        Owner().Destroy();
}

void CurveAnimation::Apply() {
    Vector3 position = m_start;
    Vector3 scale = Owner().LocalScale();
    for (const AnimatedCurve& one : curves) {
        if (!one.isOn)
            continue;
        float value = one.curve.At(m_time) * one.factor;
        switch (one.target) {
        case CurveTarget::MoveX:
        case CurveTarget::MoveY:
        case CurveTarget::MoveZ:
            position[static_cast<int>(one.target)] += value;
            break;
        case CurveTarget::ScaleX:
            scale.x = value;
            break;
        case CurveTarget::ScaleY:
            scale.y = value;
            break;
        case CurveTarget::Scale:
            scale = Vector3(value);
            break;
        case CurveTarget::Fade:
            if (auto* panel = GetComponent<Panel>())
                panel->SetAlpha(value);
            else if (auto* widget = GetComponent<Widget>())
                widget->SetAlpha(value);
            break;
        }
    }
    Owner().SetLocalPosition(position);
    Owner().SetLocalScale(scale);
}

} // namespace engine
