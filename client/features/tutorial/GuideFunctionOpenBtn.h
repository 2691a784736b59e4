// A button in the scripts' row of functions, with its lock.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/Sprite.h"

namespace client {

class GuideFunctionOpenBtn : public Object {
    DESCRIBED(GuideFunctionOpenBtn, Object)

public:
    // `pos` is the scripts' own. The row goes to the right from its first place.
    GuideFunctionOpenBtn(int index, int pos, int panelID, SceneObject* btn, SceneObject* lockSprite, int firstItemPosX,
                         int firstItemPosY, int itemOffSet, int groupId, int subgroupId);

    void SetShow(bool isShow);
    // Moves it to that place of the row; one that isn't in the row stays where it is.
    void SetInfo(bool isShow, int realIndex, bool isRefresh);
    void SetLockSprite(bool islock);

    SceneObject* GetBtn() const { return m_uiBtn.Get(); }
    engine::Sprite* GetBtnSprite() const { return m_uiBtn ? m_uiBtn->GetComponent<engine::Sprite>() : nullptr; }
    int GetIndex() const { return m_index; }
    int GetPos() const { return m_pos; }
    int GetRealIndex() const { return m_realIndex; }
    int GetPanelID() const { return m_panelID; }
    int GetGroupId() const { return m_groupId; }
    int GetSubGroupId() const { return m_subGroupId; }
    int GetOffSet() const { return ItemOffSet; }
    bool IsItemShow() const { return m_isItemShow; }

private:
    Ref<SceneObject> m_uiBtn, m_Lock;
    int m_index, m_panelID, m_groupId, m_subGroupId, m_pos;
    int FirstItemPosX, FirstItemPosY, ItemOffSet;
    int m_realIndex = 0;
    bool m_isItemShow = false;
};

} // namespace client
