/*
 * Holds a checked state and passes each change on to label, marks, listeners and animation. Taps
 * go through SetChecked, which protects the checked box of a group, and then through Set, which
 * unchecks the others first. Until OnStart, Set only records the state; OnStart then plays it as a
 * real change, so that listeners hear of it. The static current is shared by all boxes and is set
 * only around the calls in Tell.
 */
#include "client/ui/widgets/UICheckBoxColor.h"

#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/TouchListener.h"

namespace client {

namespace {

constexpr float fadeTime = 0.15f;

} // namespace

void UICheckBoxColor::OnCreate() {
    TouchListener::Of(Owner()).onClick.AddOnce({this, &UICheckBoxColor::HandleClick});
    ShowMarks(startsChecked, 0);
    if (checkLabel)
        checkLabel->SetGradient(startsChecked);
    // The option is used once and cleared; a root that is already named takes precedence over the
    // parent.
    if (std::exchange(option, false) && !radioButtonRoot)
        radioButtonRoot = Owner().Parent();
}

void UICheckBoxColor::OnStart() {
    if (!eventReceiver)
        eventReceiver = &Owner();
    mStarted = true;
    // Set returns at once when nothing changes, so the opposite state is put in first to force the
    // full change through.
    mChecked = !startsChecked;
    Set(startsChecked);
}

void UICheckBoxColor::SetChecked(bool value) {
    // In a group, unchecking is refused unless optionCanBeNone is set, so one box stays checked.
    // Before the start it passes, as Set then only records it.
    if (!radioButtonRoot || value || optionCanBeNone || !mStarted)
        Set(value);
}

void UICheckBoxColor::Set(bool state) {
    if (!mStarted) {
        startsChecked = state;
        mChecked = state;
        ShowMarks(state, 0);
        if (checkLabel)
            checkLabel->SetGradient(state);
        return;
    }
    if (state == mChecked)
        return;
    // The others go first, so listeners hear that the old box was unchecked before they hear of
    // the new one. This can't run in circles, since the others are set to false and only true
    // leads here.
    if (state)
        UncheckOthers();
    // The state is stored before anyone is told: a listener that reads isChecked sees the new one,
    // and one that sets the same state again changes nothing.
    mChecked = state;
    ShowLabel(state);
    ShowMarks(state, instantTween ? 0 : fadeTime);
    Tell(state);
    Animate(state);
}

void UICheckBoxColor::UncheckOthers() {
    if (!radioButtonRoot)
        return;
    for (UICheckBoxColor* other : radioButtonRoot->GetComponentsBelow<UICheckBoxColor>(true)) {
        // A box below this root that names another root belongs to a different group and is left
        // alone.
        if (other != this && other->radioButtonRoot == radioButtonRoot)
            other->Set(false);
    }
}

void UICheckBoxColor::ShowLabel(bool state) {
    if (!checkLabel)
        return;
    TextEffect effect = state ? SelectType : NormalType;
    checkLabel->SetText(state ? SelectText : NormalText);
    checkLabel->SetEffect(effect);
    // Without an effect its colour is left as it was.
    if (effect != TextEffect::None)
        checkLabel->SetEffectColor(state ? SelectColor : NormalColor);
    checkLabel->SetColor(state ? SelectFontColor : NormalFontColor);
    if (tipSprite)
        checkLabel->SetGradient(state);
}

void UICheckBoxColor::ShowMarks(bool state, float seconds) {
    for (const Ref<Sprite>& mark : {checkSprite, tipSprite}) {
        if (mark)
            AlphaTween::Begin(mark->Owner(), seconds, state ? 1.0f : 0.0f);
    }
}

void UICheckBoxColor::Tell(bool state) {
    current = this;
    onStateChange(state);
    if (eventReceiver && !functionName.empty()) {
        Value argument = state;
        eventReceiver->Call(functionName, {&argument, 1});
    }
    current = nullptr;
}

void UICheckBoxColor::Animate(bool state) {
    if (!checkAnimation || checkAnimation->States().empty())
        return;
    ClipState* clip = checkAnimation->States().front();
    // Unchecking plays the clip backwards. One that stands still is moved to its end first, or it
    // would have nothing to play; one still running turns round where it is.
    if (!state && !clip->IsPlaying())
        clip->SetNormalizedTime(1);
    clip->speed = state ? 1.0f : -1.0f;
    checkAnimation->Play(clip->Name());
}

DESCRIBE(UICheckBoxColor) {
    FIELD(checkLabel);
    FIELD(SelectText);
    FIELD(NormalText);
    FIELD(SelectFontColor);
    FIELD(NormalFontColor);
    FIELD(SelectType);
    FIELD(NormalType);
    FIELD(SelectColor);
    FIELD(NormalColor);
    FIELD(checkSprite);
    FIELD(tipSprite);
    FIELD(checkAnimation);
    FIELD(instantTween);
    FIELD(startsChecked);
    FIELD(radioButtonRoot);
    FIELD(optionCanBeNone);
    FIELD(option);
    FIELD(onStateChange);
    FIELD(eventReceiver);
    FIELD(functionName);
    FIELD(current);
    PROPERTY(isChecked, isChecked, SetChecked);
    METHOD(Set);
}

} // namespace client
