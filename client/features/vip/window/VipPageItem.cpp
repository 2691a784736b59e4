/*
 * Ties a tab to its page. A tap only sends the tab's index as an event; the page is shown or
 * hidden when SetSelect is called in answer. Another event switches the tab's flag, also by index.
 */
#include "client/features/vip/window/VipPageItem.h"

#include "client/core/XComponentUtil.h"
#include "client/ui/Parts.h"

namespace client {

VipPageItem::VipPageItem(SceneObject* tab, int index, const std::string& name, const Vector2& selectedSize,
                         const Vector2& unselectedSize, XUIBase* page)
    : TopPageItem(tab, index, name, selectedSize, unselectedSize), m_flag(XComponentUtil::Find(tab, "flag")),
      m_uiPage(page) {
    SetShown(m_flag, false);
    RegisterEvent();
}

void VipPageItem::RegisterEvent() {
    m_listening.Add(Unpacked(this, &VipPageItem::onRefreshTopPageBtn), {EEvent::ChargeActivity_ClickTopBtn});
}

void VipPageItem::Destroy() {
    // The listening ends before the flag is let go, and the destructor may come through here once
    // more.
    UnRegisterEvent();
    m_flag = nullptr;
}

void VipPageItem::onRefreshTopPageBtn(int index, bool isShown) {
    // The event reaches each of the tabs, so the index tells which one is meant.
    if (index == m_index && m_flag)
        m_flag->SetActive(isShown);
}

void VipPageItem::OnClickItem(SceneObject*) {
    SendEvent(EEvent::Vip_Click_Top_Page_Btn, m_index);
}

void VipPageItem::SetSelect(bool isSelected) {
    TopPageItem::SetSelect(isSelected);
    if (m_uiPage)
        m_uiPage->SetShow(isSelected);
}

DESCRIBE(VipPageItem) {}

} // namespace client
