#include "engine/widgets/motion/Tween.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/objects/Frame.h"

namespace engine {

namespace {

std::vector<Tween*> g_running;

} // namespace

DESCRIBE_ENUM(TweenStyle) {
    MEMBER(Once);
    MEMBER(Loop);
    MEMBER(PingPong);
}

DESCRIBE(Tween) {
    FIELD(duration);
    FIELD(delay);
    FIELD(style);
    FIELD(curve);
    FIELD(usesRealTime);
    FIELD(onFinished);
    METHOD(PlayForward);
    METHOD(PlayReverse);
    METHOD(Reset);
    METHOD(Restart);
    METHOD(Progress);
}

void Tween::OnEnable() {
    static const JoinsFrame joined(Stage::Tweens, RunAll);
    m_isFresh = true;
    g_running.push_back(this);
}

void Tween::OnDisable() {
    std::erase(g_running, this);
}

void Tween::Play(bool forward) {
    m_forward = forward;
    m_waited = 0;
    SetEnabled(true);
}

void Tween::Reset() {
    m_progress = m_forward ? 0 : 1;
    m_waited = 0;
    Show(false);
}

void Tween::Restart() {
    m_forward = true;
    Reset();
    SetEnabled(true);
}

void Tween::Run() {
    Restart();
    if (duration <= 0)
        Finish();
}

void Tween::RunAll() {
    std::vector<Tween*> running = g_running;
    for (Tween* tween : running) {
        if (!tween->IsRunning())
            continue;
        double seconds = tween->usesRealTime ? Frame::RealDelta() : Frame::Delta();
        try {
            tween->Advance(std::exchange(tween->m_isFresh, false) ? 0 : static_cast<float>(seconds));
        } catch (const std::exception& error) {
            LogException(fmt::format("{} on \"{}\" failed", tween->Class().Name(), tween->Owner().Name()), error);
        }
    }
}

void Tween::Advance(float seconds) {
    if (m_waited < delay) {
        m_waited += seconds;
        if (m_waited < delay)
            return;
        seconds = m_waited - delay;
    }
    float step = duration > 0 ? seconds / duration : 1;
    if (!std::isfinite(step))
        step = 1;
    m_progress += m_forward ? step : -step;
    if (style == TweenStyle::Once && (m_forward ? m_progress >= 1 : m_progress <= 0))
        return Finish();
    if (style == TweenStyle::Loop)
        m_progress -= std::floor(m_progress);
    if (style == TweenStyle::PingPong && (m_progress > 1 || m_progress < 0))
        TurnBack();
    Show(false);
}

// It went past an end, or past both of them several times.
void Tween::TurnBack() {
    float way = std::fmod(std::abs(m_progress), 2.0f);
    float turns = m_progress > 1 ? std::ceil(m_progress) - 1 : std::ceil(-m_progress);
    if (std::fmod(turns, 2.0f) == 1)
        m_forward = !m_forward;
    m_progress = way > 1 ? 2 - way : way;
    if (duration <= 0)
        m_progress = m_forward ? 0 : 1;
}

void Tween::Show(bool isFinished) {
    Apply(curve.IsEmpty() ? m_progress : curve.At(m_progress), isFinished);
}

void Tween::Finish() {
    m_progress = m_forward ? 1 : 0;
    m_waited = 0;
    SetEnabled(false);
    Show(true);
    onFinished(this);
}

} // namespace engine
