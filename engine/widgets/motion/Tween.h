// Moves something from a start to an end over time. Enabled means running: it disables itself at the end, before the
// last value is put on and its finished list is called, so whoever hears of them may start it again. It rests while its
// object is hidden.
//
// Kinds derive from it, or from ValueTween where one number is enough. An object has one of each kind.
#pragma once

#include "engine/animation/Curve.h"
#include "engine/objects/SceneObject.h"

namespace engine {

enum class TweenStyle { Once, Loop, PingPong };

class Tween : public Component {
    DESCRIBED(Tween, Component)

public:
    float duration = 1; // in seconds; 0 or less is at the end at once
    float delay = 0;    // before each run
    TweenStyle style = TweenStyle::Once;
    Curve curve; // from 0 to 1 over the run; none is a straight line
    bool usesRealTime = false;
    CallbackList<void(Tween*)> onFinished;

    // Runs on from where it stands.
    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }
    // Back to where the current direction begins; that value is put on at once.
    void Reset();
    // From the beginning, forward.
    void Restart();

    // How far it is from the start to the end, 0 to 1, before the curve.
    float Progress() const { return m_progress; }
    bool IsForward() const { return m_forward; }

    void OnEnable() override;
    void OnDisable() override;

protected:
    // Puts on what belongs to that share of the way; the last call of a run tells that it is finished.
    virtual void Apply(float share, bool isFinished) = 0;

    // The object's tween of that kind, made when there is none, ready to run once from its start.
    template <class T>
    static T* Prepare(SceneObject& object, float duration) {
        auto* tween = object.GetOrAddComponent<T>();
        tween->duration = duration;
        tween->delay = 0;
        tween->style = TweenStyle::Once;
        tween->SetEnabled(true);
        return tween;
    }
    // After the ends are set: runs, or is at its end at once.
    void Run();

private:
    void Play(bool forward);
    void Advance(float seconds);
    void TurnBack();
    void Show(bool isFinished);
    void Finish();
    static void RunAll();

    float m_progress = 0;
    float m_waited = 0;
    bool m_forward = true;
    bool m_isFresh = true; // enabled in this frame: its time begins now
};

} // namespace engine
