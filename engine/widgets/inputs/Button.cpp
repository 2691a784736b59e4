/*
 * Turns presses, clicks and enabling into the look of a button. OnPress, OnEnable and OnDisable
 * lead to Show, which stores the state and then sets scale, picture and tint from it. The scale
 * belongs to the button's own object, but picture and tint go to the target. What a press replaces
 * is remembered, so that the way back to normal restores it.
 */
#include "engine/widgets/inputs/Button.h"

#include <utility>

#include "engine/widgets/Sprite.h"

namespace engine {

// Stands beside a button and runs whenever the object is shown: a button that was switched on or off while it was
// hidden hears nothing itself.
class ButtonLook : public Component {
    DESCRIBED(ButtonLook, Component)

public:
    void OnEnable() override {
        if (auto* button = GetComponent<Button>())
            button->Refresh();
    }
};

DESCRIBE(ButtonLook) {}

DESCRIBE(Button) {
    FIELD(onClick);
    FIELD(target);
    self.Field<&Button::m_normalPicture, &Button::SetNormalPicture>("normalPicture");
    FIELD(pressedPicture);
    FIELD(disabledPicture);
    FIELD(pressedColor);
    FIELD(disabledColor);
    FIELD(pressedScale);
    // A copy of a button that looks pressed or disabled must find its way back, too.
    self.Field<&Button::m_ownPicture>("ownPicture");
    self.Field<&Button::m_isPictureReplaced>("isPictureReplaced");
    METHOD(OnPress);
    METHOD(OnClick);
    METHOD(ClickSound);
}

Widget* Button::FindTarget() const {
    return target ? target.Get() : GetComponent<Widget>();
}

void Button::SetNormalPicture(const std::string& name) {
    m_normalPicture = name;
    if (!Owner().IsTemplate())
        ShowPicture();
}

void Button::OnPress(bool pressed) {
    if (IsRunning())
        Show(pressed ? State::Pressed : State::Normal);
}

void Button::OnClick() {
    if (IsRunning())
        onClick(&Owner());
}

void Button::OnCreate() {
    // Added on creation, so each button has its look set again when its object is shown.
    Owner().GetOrAddComponent<ButtonLook>();
}

void Button::OnEnable() {
    Refresh();
}

void Button::OnDisable() {
    Refresh();
}

void Button::Refresh() {
    Show(IsEnabled() ? State::Normal : State::Disabled);
}

void Button::Show(State state) {
    m_state = state;
    ShowScale();
    ShowPicture();
    if (Widget* widget = FindTarget())
        widget->SetTint(state == State::Pressed ? pressedColor : state == State::Disabled ? disabledColor : Color());
}

void Button::ShowPicture() {
    auto* sprite = dynamic_cast<Sprite*>(FindTarget());
    if (!sprite)
        return;
    // The last branch is a temporary, so the choice yields a copy, which the reference keeps alive
    // until the method ends.
    const std::string& special = m_state == State::Pressed    ? pressedPicture
                                 : m_state == State::Disabled ? disabledPicture
                                                              : std::string();
    if (!special.empty()) {
        // Only the first replacement stores the name. Going from pressed straight to disabled
        // would otherwise store the pressed picture as the target's own.
        if (!std::exchange(m_isPictureReplaced, true))
            m_ownPicture = sprite->PictureName();
        return sprite->SetPictureName(special);
    }
    bool wasReplaced = std::exchange(m_isPictureReplaced, false);
    if (!m_normalPicture.empty())
        sprite->SetPictureName(m_normalPicture);
    else if (wasReplaced)
        sprite->SetPictureName(m_ownPicture);
}

void Button::ShowScale() {
    bool isPressed = m_state == State::Pressed;
    // A second press without a release must not scale again: with a pressedScale of 0.9 the object
    // would go to 0.81, and m_scale would hold 0.9 as the size to return to.
    if (isPressed && !m_isScaled) {
        m_scale = Owner().LocalScale();
        m_isScaled = pressedScale != 1;
        if (m_isScaled)
            Owner().SetLocalScale(m_scale * pressedScale);
    } else if (!isPressed && std::exchange(m_isScaled, false) && Owner().LocalScale() == m_scale * pressedScale) {
        // A tween that moved on meanwhile keeps what it has reached.
        Owner().SetLocalScale(m_scale);
    }
}

} // namespace engine
