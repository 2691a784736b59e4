/*
 * Shows one goal of a list and acts on its button. InitData comes first, as the other steps work
 * on the objects it finds. UpdateData puts in the name and rewards and asks for the goal's state,
 * which ShowState turns into texts and, through ShowButton, into m_action. A press goes by
 * m_action alone: it claims the reward, opens the window that the goal names, or does nothing.
 */
#include "client/slots/rewards/XRowAwardItem.h"

#include "client/core/ask/Functions.h"
#include "client/core/ask/Notices.h"
#include "client/core/XEventManager.h"
#include "client/items/ScriptRows.h"
#include "client/items/XEquipManager.h"
#include "client/slots/rewards/GoalRewards.h"
#include "client/slots/rewards/GoalState.h"
#include "client/tables/XStringManager.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/ui/XUIManager.h"
#include "engine/physics/BoxCollider.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/TouchListener.h"
#include "protocol/Misc.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

enum Text { closed = 10104, claimsLeft = 10110, allClaimed = 10111, claim = 10112, notYet = 10114 };

std::string_view Words(int id) {
    return XStringManager::SP().GetString(id);
}

// A row may lack it: scripts make some.
template <class T>
Ref<T> WidgetOf(const SceneObject& row, const char* child) {
    const SceneObject* object = row.Find(child);
    return object ? object->GetComponentBelow<T>(true) : nullptr;
}

} // namespace

void XRowAwardItem::InitData(SceneObject& row) {
    root = &row;
    btn = row.Find("BtnExcute");
    hasFinish = row.Find("hasFinsh_Btn");
    LeftCount = WidgetOf<Label>(row, "LeftCount");
    m_MyCountLab = WidgetOf<Label>(row, "myCount");
    TouchListener::Of(*btn).onPress.Add({this, &XRowAwardItem::OnBtnExcuteClick});
}

void XRowAwardItem::UpdateData(const XCfgAchieve* goal, SceneObject* slotTemplate) {
    if (!goal)
        return;
    if (selfdata != goal)
        m_action = Action::None; // what the button says is about the last one
    // Only the pointer is kept, and later refreshes and presses read through it, so the goal's row
    // has to live as long as it is shown here.
    selfdata = goal;
    Ref<SceneObject> grid = root->Find("itemGrid");
    // The copies are made once and serve later goals too. Rewards beyond the third are not shown.
    while (slotTemplate && m_rewards.Size() < mostRewards)
        m_rewards.Add(slotTemplate, &*grid);
    size_t place = 0;
    // An item without a row takes no place, so the rewards that are shown stand together.
    for (const GoalReward& reward : RewardsOf(*goal)) {
        const XCfgItem* row = XCfgItemMgr::SP().GetConfig(reward.itemId);
        if (row && place < m_rewards.Size())
            m_rewards.Show(place++, *row, reward.count);
    }
    m_rewards.HideFrom(place);
    WidgetOf<Label>(*root, "RewardDesc")->SetText(std::string(goal->name()));
    // The grid is laid out only after the slots have been shown or hidden, so that it works on
    // their final state.
    Ref<Grid>(grid->GetComponent<Grid>())->Reposition();
    RefreshCountAndBtn();
}

void XRowAwardItem::UpdateFromScript(const std::shared_ptr<XLuaRow>& goal, SceneObject* slotTemplate) {
    UpdateData(RowOf(XCfgAchieveMgr::SP(), goal, "id"), slotTemplate);
}

// --- How far he is ---

void XRowAwardItem::RefreshCountAndBtn() {
    // Without a state the texts and the button stay as they are.
    if (std::optional<GoalState> state = selfdata ? ask::goalState(selfdata->id()) : std::nullopt)
        ShowState(*state);
}

void XRowAwardItem::ShowState(const GoalState& state) {
    if (!selfdata)
        return;
    // For -1 the color goes unused, since the text is empty then.
    const char* color = state.claimsLeft > 0 ? "[00ff00]" : "[ff0000]";
    LeftCount->SetText(state.claimsLeft == -1 ? "" : XStringManager::SP().Format(claimsLeft, color, state.claimsLeft));

    // The mark takes the button's place only while claims are left or unlimited. With 2 left and
    // the reward taken the mark shows; with 0 left the gray button stays and says that all are
    // claimed.
    bool isClaimed = state.claimsLeft != 0 && state.isRewardTaken;
    btn->SetActive(!isClaimed);
    hasFinish->SetActive(isClaimed);
    // The order decides: used-up claims come before a finished goal, so that he isn't offered what
    // is gone, and a finished goal comes before the way to its window, so that he can claim
    // instead of being sent there.
    if (state.claimsLeft == 0 || isClaimed)
        ShowButton(Action::None, Words(allClaimed));
    else if (state.isFinished)
        ShowButton(Action::Claim, Words(claim));
    else if (selfdata->PanelId().size() > 0)
        ShowButton(Action::GoThere, selfdata->desc());
    else
        ShowButton(Action::None, Words(notYet));

    // With 10 wanted and 7 counted, the remark is filled with 3. Once the count is reached the
    // text is emptied, which also clears that of an earlier goal.
    int missing = EntryOf(selfdata->eventcount(), 0, 0) - state.eventCount;
    m_MyCountLab->SetText(missing > 0 ? FormatText(selfdata->DescRemark(), missing) : "");
}

// Action, words, picture and collider change together here, so that a press does what the button
// says.
void XRowAwardItem::ShowButton(Action action, std::string_view words) {
    m_action = action;
    WidgetOf<Label>(*btn, "name")->SetText(std::string(words));
    WidgetOf<Sprite>(*btn, "Img")->SetPictureName(action == Action::None ? "gray_btn_4" : "green-btn-1");
    // The widget makes its collider once it is seen, which rows of a hidden window never were.
    btn->GetOrAddComponent<BoxCollider>()->SetEnabled(action != Action::None);
}

// --- The button ---

void XRowAwardItem::OnBtnExcuteClick(SceneObject*, bool isPressed) {
    if (!isPressed || !selfdata)
        return;
    if (m_action == Action::Claim)
        MiscFunction::GetOpenServerActivityAward(selfdata->id());
    else if (m_action == Action::GoThere)
        OpenOtherUI({selfdata->PanelId().begin(), selfdata->PanelId().end()});
}

void XRowAwardItem::OpenOtherUI(const std::vector<int>& panels) {
    if (panels.empty())
        return;
    int panel = panels[0];
    // This is asked before anything is sent, so a closed function leaves the list of goals open.
    if (!ask::isFunctionOpen(panel)) {
        Tell(ENotice_Type::ENoitce_Type_CenterRight, std::string(Words(closed)));
        return;
    }
    SendEvent(EEvent::UI_Show, panel);
    SendEvent(EEvent::UI_Destory, EUIPanel::eOpenServerActivityUI);
    if (panels.size() < 2)
        return;
    // Windows take their page in different ways: this one through its manager, the next by an
    // event of its own, the others by a shared event that therefore names the window too.
    if (panel == EUIPanel::eRolePropUI) {
        XEquipManager::SP().SetRolePropPage(panels[1]);
        const XUICtrlBase* window = XUIManager::SP().GetUIControl(panel);
        if (window && !window->IsLogicShow)
            SendEvent(EEvent::UI_Show, panel);
    } else if (panel == EUIPanel::eStrengthenWindowUI) {
        SendEvent(EEvent::Strengthen_SelectPageFromItem, panels[1]);
    } else {
        SendEvent(EEvent::DayActive_ChangeOtherUIPage, panel, panels[1]);
    }
}

DESCRIBE(GoalState) {
    self.Constructor<>();
    FIELD(claimsLeft);
    FIELD(isFinished);
    FIELD(isRewardTaken);
    FIELD(eventCount);
}

DESCRIBE(XRowAwardItem) {
    METHOD(InitData);
    self.Method<&XRowAwardItem::UpdateFromScript>("UpdateData");
    METHOD(RefreshCountAndBtn);
    METHOD(ShowState);
    METHOD(OnBtnExcuteClick);
    METHOD(OpenOtherUI);
}

} // namespace client
