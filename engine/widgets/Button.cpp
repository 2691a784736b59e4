/*
 * Shows a button as normal, pressed or disabled through the scale of its own object and the colour
 * and picture of its target widget. Show notes the normal look on leaving it and derives the other
 * looks from that note, so that changes don't pile up.
 */
#include "engine/widgets/Button.h"

#include "engine/widgets/Sprite.h"

namespace engine {

DESCRIBE(Button) {
    FIELD(onClick);
    FIELD(target);
    self.Field<&Button::m_normalPicture, &Button::SetNormalPicture>("normalPicture");
    FIELD(pressedPicture);
    FIELD(disabledPicture);
    FIELD(pressedColor);
    FIELD(disabledColor);
    FIELD(pressedScale);
    METHOD(OnPress);
    METHOD(OnClick);
}

Widget* Button::FindTarget() const {
    return target ? target.Get() : GetComponent<Widget>();
}

void Button::SetNormalPicture(const std::string& name) {
    m_normalPicture = name;
    // In another state only the name is stored; Show puts it on when the button returns to normal.
    if (m_state != State::Normal || Owner().IsTemplate())
        return;
    if (auto* sprite = dynamic_cast<Sprite*>(FindTarget()); sprite && !name.empty())
        sprite->SetPictureName(name);
}

void Button::OnPress(bool pressed) {
    if (IsRunning())
        Show(pressed ? State::Pressed : State::Normal);
}

void Button::OnClick() {
    if (IsRunning())
        onClick(&Owner());
}

void Button::OnEnable() {
    // Comes first, because SetNormalPicture touches the sprite only in the normal state.
    Show(State::Normal);
    SetNormalPicture(m_normalPicture);
}

void Button::OnDisable() {
    // A button switched off on a visible object looks disabled; one that is hidden with its object
    // goes back to normal.
    Show(Owner().IsActiveInTree() ? State::Disabled : State::Normal);
}

void Button::Show(State state) {
    if (state == m_state)
        return;
    Widget* widget = FindTarget();
    auto* sprite = dynamic_cast<Sprite*>(widget);
    // From pressed to disabled the note stays as it is, or the pressed look would be taken for the
    // normal one.
    if (m_state == State::Normal) {
        m_scale = Owner().LocalScale();
        m_color = widget ? widget->GetColor() : Color();
        m_picture = sprite ? sprite->PictureName() : std::string();
    }
    m_state = state;
    Owner().SetLocalScale(state == State::Pressed ? m_scale * pressedScale : m_scale);
    if (!widget)
        return;
    Color tint = state == State::Pressed ? pressedColor : state == State::Disabled ? disabledColor : Color();
    widget->SetColor({m_color.r * tint.r, m_color.g * tint.g, m_color.b * tint.b, m_color.a * tint.a});
    if (!sprite)
        return;
    const std::string& normal = m_normalPicture.empty() ? m_picture : m_normalPicture;
    const std::string& special = state == State::Pressed ? pressedPicture : disabledPicture;
    // A state without a picture of its own keeps the normal one.
    sprite->SetPictureName(state == State::Normal || special.empty() ? normal : special);
}

} // namespace engine
