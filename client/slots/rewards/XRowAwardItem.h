// A goal in a list of them: what it brings, how far the player is, and a button that claims the reward or leads to
// where he can go on. The component stands on the row's object, with the children "LeftCount", "BtnExcute" ("name" and
// "Img" below it), "hasFinsh_Btn", "myCount", "RewardDesc" and "itemGrid".
#pragma once

#include <optional>

#include "client/slots/rewards/GoalState.h"
#include "client/slots/rewards/RewardSlots.h"
#include "client/tables/XLuaRow.h"
#include "engine/widgets/text/Label.h"
#include "tables/XCfgAchieve.h"

namespace client {

class XRowAwardItem : public Component {
    DESCRIBED(XRowAwardItem, Component)

public:
    static constexpr size_t mostRewards = 3;

    void InitData(SceneObject& row);
    // Its name and rewards, in copies of the template, and how far he is. None changes nothing.
    void UpdateData(const XCfgAchieve* goal, SceneObject* slotTemplate);
    // How far he is, when the server has told of the goal; until then the button does nothing.
    void RefreshCountAndBtn();
    void ShowState(const GoalState& state);

    void OnBtnExcuteClick(SceneObject* button, bool isPressed);
    // A window, and perhaps its page; the list of goals closes.
    static void OpenOtherUI(const std::vector<int>& panels);

private:
    enum class Action { None, Claim, GoThere };

    void UpdateFromScript(const std::shared_ptr<XLuaRow>& goal, SceneObject* slotTemplate);
    void ShowButton(Action action, std::string_view words);

    Ref<SceneObject> root, btn, hasFinish;
    Ref<Label> LeftCount, m_MyCountLab;
    const XCfgAchieve* selfdata = nullptr;
    RewardSlots m_rewards;
    Action m_action = Action::None; // of the button, as it says
};

} // namespace client
