/*
 * Holds one button of a row, with its lock and its place in that row. The constructor hides the
 * button, and SetInfo later places it and can bring it into sight. The description at the end
 * makes the class and its methods known by name.
 */
#include "client/features/tutorial/GuideFunctionOpenBtn.h"

#include "client/ui/Parts.h"
namespace client {

GuideFunctionOpenBtn::GuideFunctionOpenBtn(int index, int pos, int panelID, SceneObject* btn, SceneObject* lockSprite,
                                           int firstItemPosX, int firstItemPosY, int itemOffSet, int groupId,
                                           int subgroupId)
    : m_uiBtn(btn), m_Lock(lockSprite), m_index(index), m_panelID(panelID), m_groupId(groupId),
      m_subGroupId(subgroupId), m_pos(pos), FirstItemPosX(firstItemPosX), FirstItemPosY(firstItemPosY),
      ItemOffSet(itemOffSet) {
    SetShow(false);
}

void GuideFunctionOpenBtn::SetShow(bool isShow) {
    SetShown(m_uiBtn, isShow);
}

void GuideFunctionOpenBtn::SetInfo(bool isShow, int realIndex, bool isRefresh) {
    // A hidden button keeps its last index and position, since it takes no place in the row.
    if (isShow) {
        m_realIndex = realIndex;
        // With a first x of 100 and an offset of 80, index 2 lands at 260.
        if (m_uiBtn)
            m_uiBtn->SetLocalPosition({FirstItemPosX + realIndex * ItemOffSet, FirstItemPosY, 0});
    }
    // The state is stored in any case, but the button itself changes only with isRefresh. Until
    // then the two may differ.
    m_isItemShow = isShow;
    if (isRefresh)
        SetShow(isShow);
}

void GuideFunctionOpenBtn::SetLockSprite(bool islock) {
    SetShown(m_Lock, islock);
}

DESCRIBE(GuideFunctionOpenBtn) {
    // These types must match the constructor's ten parameters in number and order.
    self.Constructor<int, int, int, SceneObject*, SceneObject*, int, int, int, int, int>();
    METHOD(SetShow);
    METHOD(SetInfo);
    METHOD(SetLockSprite);
    METHOD(GetBtn);
    METHOD(GetBtnSprite);
    METHOD(GetIndex);
    METHOD(GetPos);
    METHOD(GetRealIndex);
    METHOD(GetPanelID);
    METHOD(GetGroupId);
    METHOD(GetSubGroupId);
    METHOD(GetOffSet);
    METHOD(IsItemShow);
}

} // namespace client
