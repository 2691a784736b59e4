#include "client/features/character/RolePropTopButton.h"

#include "client/core/XComponentUtil.h"
#include "client/ui/services/XIconTipManager.h"

namespace client {

RolePropTopButton::RolePropTopButton(SceneObject* button, int iconTip)
    : label(XComponentUtil::FindChildComponent<Label>(button, "label")),
      sprite(XComponentUtil::FindChildComponent<Sprite>(button, "Background")),
      m_flag(XComponentUtil::Find(button, "flag")) {
    if (iconTip != 0 && m_flag)
        XIconTipManager::SP().Add(iconTip, m_flag.Get());
}

void RolePropTopButton::SetLabelText(const std::string& text) {
    if (label)
        label->SetText(text);
}

void RolePropTopButton::SetState(const Color& color, const std::string& background) {
    if (label)
        label->SetColor(color);
    if (sprite)
        sprite->SetPictureName(background);
}

void RolePropTopButton::SetChosen(bool isChosen) {
    constexpr Color chosen{251 / 255.0f, 243 / 255.0f, 237 / 255.0f, 1};
    constexpr Color unchosen{219 / 255.0f, 204 / 255.0f, 192 / 255.0f, 1};
    SetState(isChosen ? chosen : unchosen, isChosen ? "common_btn_normal" : "common_btn_gray");
}

} // namespace client
