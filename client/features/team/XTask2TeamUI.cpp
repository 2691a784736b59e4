#include "client/features/team/XTask2TeamUI.h"

#include <numbers>

#include "client/core/ask/GameText.h"
#include "client/core/ask/SidePanel.h"
#include "client/core/XEventManager.h"
#include "client/features/team/XTeamManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/ui/services/XMainUIManager.h"
#include "client/ui/XUIManager.h"
#include "engine/graphics/Camera.h"
#include "engine/widgets/UIRoot.h"
#include "ui/EUIPanel.h"
#include "ui/tagIconTip.h"

namespace client {

namespace {

constexpr int teamText = 11283;
constexpr Color chosen{1, 1, 1, 1}, unchosen{180 / 255.0f, 180 / 255.0f, 180 / 255.0f, 1};

// What the layout of the main screen makes of the two.
bool IsForQuests() {
    return XMainUIManager::SP().m_btnStateArray[0] == 0;
}
bool IsForTeam() {
    return XMainUIManager::SP().m_btnStateArray[1] == 1;
}

} // namespace

bool XTask2TeamUI::Init() {
    XUIBaseLogic::Init();
    BindTab(*taskButton, taskSelect, taskUnselect, &XTask2TeamUI::OnClickTask);
    BindTab(*teamButton, teamSelect, teamUnselect, &XTask2TeamUI::OnClickTeam);
    OnTap(TaskArrow, {this, &XTask2TeamUI::onClickArrow});
    SetBtnTitle();
    if (IsForTeam())
        UpdateTeamMemberCount();
    ShowDot();
    XEventManager::SP().AddHandler(Unpacked(this, &XTask2TeamUI::ShowDot), {EEvent::IconTip_Init});
    PrepareSlide();
    SendEvent(EEvent::TweenPos, false); // what followed the last tabs aside comes back
    ask::turnToTeam(false);             // and what gave way to the team there
    return true;
}

void XTask2TeamUI::BindTab(Button& button, Ref<SceneObject>& select, Ref<SceneObject>& unselect,
                           void (XTask2TeamUI::*onClick)()) {
    select = button.Owner().Find("select");
    unselect = button.Owner().Find("unselect");
    button.onClick.Add(Callback<void(SceneObject*)>(this, [this, onClick](SceneObject*) { (this->*onClick)(); }));
}

// All dots are new with each character.
void XTask2TeamUI::ShowDot() {
    XIconTipManager::SP().Add(tagIconTip::enTeamOrTask, TeamOrTaskIconTip.Get());
}

// The template counts its way in halves of the screen's height.
void XTask2TeamUI::PrepareSlide() {
    TaskTweenPos = taskButton->GetComponent<PositionTween>();
    const UIRoot* root = UIRoot::Of(Owner());
    const Camera* camera = Camera::Of(Owner().Layer());
    if (root && camera)
        TaskTweenPos->from *= static_cast<float>(root->ManualHeight() / 2) / camera->halfHeight;
    TaskTweenPos->usesRealTime = false;
    TaskTweenPos->duration = 0.5f;
}

void XTask2TeamUI::Show() {
    XUIBaseLogic::Show();
    ReSetBtnShow();
}

// --- How it looks ---

void XTask2TeamUI::SetBtnTitle() {
    const auto& names = XMainUIManager::SP().m_btnNameArray;
    if (taskLabel)
        taskLabel->SetText(names[0]);
    if (teamLabel)
        teamLabel->SetText(names[1]);
}

void XTask2TeamUI::UpdateTeamMemberCount() {
    if (!teamLabel)
        return;
    int count = XTeamManager::SP().GetTeamMemberCount();
    teamLabel->SetText(ask::text(teamText) + (count < 1 ? "" : " x" + std::to_string(count)));
}

void XTask2TeamUI::SelectTask(bool isTask) {
    ask::turnToTeam(!isTask && IsForTeam());
    taskSelect->SetActive(isTask);
    taskUnselect->SetActive(!isTask);
    teamSelect->SetActive(!isTask);
    teamUnselect->SetActive(isTask);
    if (taskLabel)
        taskLabel->SetColor(isTask ? chosen : unchosen);
    if (teamLabel)
        teamLabel->SetColor(isTask ? unchosen : chosen);
}

void XTask2TeamUI::ReSetBtnShow() {
    if (!IsForQuests())
        return SendEvent(EEvent::UI_Hide, EUIPanel::eTaskUI);
    SelectTask(true);
    m_bIsSelectTask = true; // so that the next tap goes on from what is lit
    if (!XUIManager::SP().IsShow(EUIPanel::eTaskUI))
        SendEvent(EEvent::UI_Show, EUIPanel::eTaskUI);
}

// --- Taps ---

void XTask2TeamUI::OnClickTask() {
    SelectTask(true);
    bool wasChosen = std::exchange(m_bIsSelectTask, true);
    if (!IsForQuests())
        SendEvent(EEvent::Activity_Page_Show, uint8_t{0});
    else
        SendEvent(EEvent::UI_Show, wasChosen ? EUIPanel::eQuestUI : EUIPanel::eTaskUI);
}

void XTask2TeamUI::OnClickTeam() {
    SelectTask(false);
    bool wasChosen = !std::exchange(m_bIsSelectTask, false);
    if (!IsForTeam())
        SendEvent(EEvent::Activity_Page_Show, uint8_t{1});
    else if (wasChosen)
        SendEvent(EEvent::UI_Show, EUIPanel::eTeamMainUI);
    else
        SendEvent(EEvent::UI_Hide, EUIPanel::eTaskUI);
}

void XTask2TeamUI::OnClickQuest() {
    bool wasChosen = m_bIsSelectTask;
    OnClickTask();
    if (!wasChosen)
        OnClickTask();
}

void XTask2TeamUI::OnFlush() {
    m_bIsSelectTask = true;
    teamButton->onClick(&teamButton->Owner());
    taskButton->onClick(&taskButton->Owner());
}

void XTask2TeamUI::onClickArrow() {
    constexpr float half = std::numbers::pi_v<float>;
    TaskArrow->SetLocalRotation(TaskArrow->LocalRotation() * glm::angleAxis(half, Vector3(0, 0, 1)));
    if (m_bIsOpen)
        TaskTweenPos->PlayForward();
    else
        TaskTweenPos->PlayReverse();
    SendEvent(EEvent::TweenPos, std::exchange(m_bIsOpen, !m_bIsOpen));
}

DESCRIBE(XTask2TeamUI) {
    CHILD(taskButton).At("task_button").FirstBelow();
    CHILD(teamButton).At("task_button/team_button").FirstBelow();
    CHILD(taskLabel).At("task_button/task_label").Optional();
    CHILD(teamLabel).At("task_button/team_button/team_label").Optional();
    CHILD(TaskArrow).At("task_button/task_icon");
    CHILD(TeamOrTaskIconTip).At("arrow/icontip");
}

} // namespace client
