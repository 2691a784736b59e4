#include "client/features/forge/window/StrengthenLeftPageItem.h"

#include "client/core/XEventManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/XIconTipManager.h"

namespace client {

StrengthenLeftPageItem::StrengthenLeftPageItem(SceneObject* button, int index, const std::string& name, int iconTip)
    : LeftPageItem(button, index, name), m_flag(button ? button->Find("flag") : nullptr) {
    if (iconTip != 0 && m_flag)
        XIconTipManager::SP().Add(iconTip, m_flag.Get());
}

void StrengthenLeftPageItem::OnClickItem(SceneObject*) {
    SendEvent(EEvent::Strengthen_ClickLeftBtn, m_index);
}

void StrengthenLeftPageItem::SetFlagShow(bool isShown) {
    SetShown(m_flag, isShown);
}

DESCRIBE(StrengthenLeftPageItem) {
    METHOD(GetTipIcon);
    METHOD(SetFlagShow);
}

} // namespace client
