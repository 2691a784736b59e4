// The button of one level in the list.
#pragma once

#include "client/core/Listening.h"
#include "client/ui/widgets/LeftPageItem.h"

namespace client {

class VipItem : public LeftPageItem {
    DESCRIBED(VipItem, LeftPageItem)

public:
    VipItem(SceneObject* row, int index, const std::string& name);
    ~VipItem() override { UnRegisterEvent(); }

    void RegisterEvent();
    void UnRegisterEvent() { m_listening.End(); }

    void SetAchieveId(int id);        // of the goal that brings the level's reward
    void RefreshBtnState();           // a mark tells that the reward waits
    void SetVipFlagState(bool isOwn); // the player has this level

    void OnClickItem(SceneObject*) override;
    void SetSelect(bool isSelected) override; // as the base began; only the frame comes and goes

private:
    Ref<SceneObject> m_flag, vipFlag, sprite1;
    int achieveID = 0;
    Listening m_listening;
};

} // namespace client
