#include "client/features/character/RolePropLeftPageItem.h"

#include "client/core/XEventManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/XIconTipManager.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

RolePropLeftPageItem::RolePropLeftPageItem(SceneObject* button, int index, const std::string& name, int iconTip)
    : LeftPageItem(button, index, name), m_iconTip(iconTip), m_flag(button ? button->Find("flag") : nullptr) {
    if (m_iconTip != 0 && m_flag)
        XIconTipManager::SP().Add(m_iconTip, m_flag.Get());
}

void RolePropLeftPageItem::OnClickItem(SceneObject*) {
    int index = m_index;
    auto then = onClickBack; // the window may close meanwhile
    SendEvent(EEvent::RolePorp_ClickLeftBtn, index);
    then(index);
}

void RolePropLeftPageItem::SetActive(bool isActive) {
    SetShown(m_pageItem, isActive);
}

void RolePropLeftPageItem::SetSpriteName(const std::string& select, const std::string& normal) {
    LeftPageItem::SetSpriteName(select, normal);
}

void RolePropLeftPageItem::SetSpriteName(const std::string& select, const std::string& normal,
                                         const std::string& unopen, const Color& unopenColor) {
    SetSpriteName(select, normal);
    mUnOpenSpriteName = unopen;
    mUnOpenColor = unopenColor;
}

void RolePropLeftPageItem::SetOpenState(bool isOpen) {
    if (isOpen)
        return SetSelect(m_isSelected);
    if (m_selectedSprite) {
        m_selectedSprite->SetPictureName(mUnOpenSpriteName);
        if (m_selectedSprite->Kind() == SpriteKind::Simple) // a frame keeps its size
            m_selectedSprite->TakeOwnSize();
    }
    if (m_label)
        m_label->SetColor(mUnOpenColor);
}

void RolePropLeftPageItem::SetFlagShow(bool isShown) {
    SetShown(m_flag, isShown);
}

DESCRIBE(RolePropLeftPageItem) {
    self.Constructor<SceneObject*, int, const std::string&, int>();
    FIELD(onClickBack);
    METHOD(OnClickItem);
    METHOD(SetActive);
    OVERLOAD(SetSpriteName, void(RolePropLeftPageItem::*)(const std::string&, const std::string&));
    OVERLOAD(SetSpriteName,
             void(RolePropLeftPageItem::*)(const std::string&, const std::string&, const std::string&, const Color&));
    METHOD(SetOpenState);
    METHOD(GetTipIcon);
    METHOD(SetFlagShow);
}

} // namespace client
