/*
 * Takes one message line through rising, waiting, fading and being free, with Tweening as the mark
 * of a line in use. TweenPos and TweenPos1 start a message, Tween and Tween1 move it further up,
 * and each push makes the wait for DeltaAlphaAnim begin anew. That method fades the line, then
 * resets and frees it; enough pushes free it earlier.
 */
#include "client/ui/widgets/TweenLabel.h"

#include "engine/objects/Frame.h"
#include "engine/widgets/motion/Tweens.h"

namespace client {

namespace {

constexpr float quickRise = 0.1f;
constexpr float slowPush = 0.3f;
constexpr float longStay = 3;

} // namespace

// Up by a line, and behind the one that comes after it.
Vector3 TweenLabel::LineStep() const {
    // A label 20 high at scale 1, with DeltaPos at 11, gives a step of 31.
    float height = Label ? static_cast<float>(Label->Height()) * Label->Owner().LocalScale().x : 0;
    return {0, height + DeltaPos, -1};
}

void TweenLabel::ResetData() {
    Owner().SetActive(true);
    Tweening = false;
    TweenCount = 0;
    LastTick = static_cast<float>(Frame::Time());
    Owner().SetLocalPosition(OriPos);
}

void TweenLabel::Begin() {
    Tweening = true;
    Owner().SetActive(true);
    // A fade still running from the last message would make the new one transparent as well.
    if (auto* fade = GetComponent<AlphaTween>())
        fade->SetEnabled(false);
    if (Label)
        Label->SetAlpha(1);
}

void TweenLabel::TweenPos() {
    Begin();
    if (auto* scale = GetComponent<ScaleTween>()) {
        scale->SetEnabled(false);
        // The scale goes back before LineStep is called below, since that reads the scale of the
        // label's object.
        Owner().SetLocalScale(scale->from);
    }
    // A fade planned for the message before must not hit this one. The new wait begins only when
    // the rise has finished.
    NewCancelInvoke({this, &TweenLabel::DeltaAlphaAnim});
    auto* rise = Owner().GetOrAddComponent<PositionTween>();
    rise->onFinished.Set({this, [this](engine::Tween*) { FadeAfter(DeltaAlphaAnimTime); }});
    rise->from = OriPos;
    rise->to = OriPos + LineStep();
    rise->duration = PosTime;
    rise->Restart();
}

void TweenLabel::TweenPos1() {
    Begin();
    FadeAfter(longStay);
    auto* rise = Owner().GetOrAddComponent<PositionTween>();
    // TweenPos may have left its handler here, which would replace the long wait with
    // DeltaAlphaAnimTime.
    rise->onFinished.Clear();
    rise->from = OriPos;
    rise->to = OriPos + LineStep();
    rise->duration = quickRise;
    rise->PlayForward();
}

void TweenLabel::Tween() {
    if (!Tweening)
        return;
    // A rise that is still under way is ended at its target first; left running, it would
    // overwrite the position set by the push.
    if (auto* rise = GetComponent<PositionTween>(); rise && rise->IsEnabled()) {
        rise->SetEnabled(false);
        Owner().SetLocalPosition(rise->to);
    }
    Owner().SetLocalPosition(Owner().LocalPosition() + LineStep());
    FadeAfter(DeltaAlphaAnimTime);
    CountPush();
}

void TweenLabel::Tween1() {
    if (!Tweening)
        return;
    auto* rise = GetComponent<PositionTween>();
    // The step is added to where the line is heading, not to where it is now, so quick pushes lose
    // no distance: with a step of 31, a line on its way to 31 is sent to 62.
    Vector3 target = (rise ? rise->to : Owner().LocalPosition()) + LineStep();
    PositionTween::Begin(Owner(), slowPush, target)->onFinished.Clear();
    FadeAfter(longStay);
    CountPush();
}

void TweenLabel::FadeAfter(float seconds) {
    NewCancelInvoke({this, &TweenLabel::DeltaAlphaAnim});
    NewInvoke({this, &TweenLabel::DeltaAlphaAnim}, seconds);
}

void TweenLabel::CountPush() {
    // With ReserveSize at 3, the third push hides the line at once, without a fade.
    if (++TweenCount >= ReserveSize)
        Free();
}

void TweenLabel::DeltaAlphaAnim() {
    auto* fade = Owner().GetOrAddComponent<AlphaTween>();
    fade->onFinished.Set({this, [this](engine::Tween*) {
                              // ResetData switches the object on, so Free has to come after it to
                              // leave the line hidden.
                              ResetData();
                              Free();
                          }});
    fade->from = 1;
    fade->to = 0;
    fade->duration = AlphaTime;
    fade->style = TweenStyle::Once;
    fade->Restart();
    if (auto* scale = GetComponent<ScaleTween>())
        scale->Restart();
}

void TweenLabel::Free() {
    Tweening = false;
    // A line can be freed by a push while its fade is still planned; the fade must not start on a
    // free line.
    NewCancelInvoke({this, &TweenLabel::DeltaAlphaAnim});
    Owner().SetActive(false);
}

DESCRIBE(TweenLabel) {
    FIELD(Label);
    FIELD(OriPos);
    FIELD(PosTime);
    FIELD(DeltaAlphaAnimTime);
    FIELD(AlphaTime);
    FIELD(DeltaPos);
    FIELD(ReserveSize);
    FIELD(LastTick);
    FIELD(TweenCount);
    FIELD(Tweening);
    METHOD(CanUse);
    METHOD(ResetData);
    METHOD(TweenPos);
    METHOD(TweenPos1);
    METHOD(Tween);
    METHOD(Tween1);
    METHOD(DeltaAlphaAnim);
}

} // namespace client
