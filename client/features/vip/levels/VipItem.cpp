/*
 * Draws one row of the level list and keeps three marks apart: a reward that waits, the player's
 * own level, and the chosen row. A tap only sends Vip_ClickItem with the row's index; the list
 * answers by calling SetSelect.
 */
#include "client/features/vip/levels/VipItem.h"

#include "client/core/XComponentUtil.h"
#include "client/features/achievements/XAchieveManager.h"
#include "client/ui/Parts.h"

namespace client {

VipItem::VipItem(SceneObject* row, int index, const std::string& name)
    : LeftPageItem(row, index, name), m_flag(XComponentUtil::Find(row, "flag")),
      vipFlag(XComponentUtil::Find(row, "vipFlag")), sprite1(XComponentUtil::Find(row, "seleEff")) {
    constexpr Color letters{243 / 255.0f, 231 / 255.0f, 208 / 255.0f, 1};
    SetLabelColor(letters, letters);
    SetVipFlagState(false);
    RegisterEvent();
}

void VipItem::RegisterEvent() {
    // Either event can change whether a reward waits, so both lead to a fresh look at the goal.
    // The destructor ends the listening.
    m_listening.Add(Unpacked(this, &VipItem::RefreshBtnState),
                    {EEvent::Achieve_Reward_Get, EEvent::Achieve_One_Finish});
}

void VipItem::SetAchieveId(int id) {
    achieveID = id;
    RefreshBtnState();
}

void VipItem::RefreshBtnState() {
    SetShown(m_flag, XAchieveManager::SP().HasRewardGet(achieveID));
}

// The child "seleEff" marks the level that the player has, while "vipFlag" marks the chosen row.
void VipItem::SetVipFlagState(bool isOwn) {
    SetShown(sprite1, isOwn);
}

void VipItem::OnClickItem(SceneObject*) {
    SendEvent(EEvent::Vip_ClickItem, m_index);
}

void VipItem::SetSelect(bool isSelected) {
    m_isSelected = isSelected;
    SetShown(vipFlag, isSelected);
}

DESCRIBE(VipItem) {}

} // namespace client
