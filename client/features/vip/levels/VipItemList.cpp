/*
 * Builds a button for each VIP level and draws the page of the chosen one. Taps come back as
 * Vip_ClickItem events, and a new level of the player arrives as Atrr_VipChange; both end in
 * SetCurrPage, which moves the mark and has ChangeVipPage draw title, lines, gifts and showcase.
 * Pages count from 0 and levels from 1, so page 0 is level 1. Goal events redraw only the gifts,
 * through ShowReward. The buttons have to exist before UpdateVip first runs, since it marks one of
 * them.
 */
#include "client/features/vip/levels/VipItemList.h"

#include <algorithm>

#include "client/core/ask/Notices.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/features/achievements/XAchieveManager.h"
#include "client/features/vip/VipParts.h"
#include "client/features/vip/VipShowcase.h"
#include "client/features/vip/XVipManager.h"
#include "client/slots/rewards/GoalRewards.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/widgets/Panel.h"
#include "protocol/Achieve.h"
#include "tables/XCfgVip.h"

namespace client {

namespace {

constexpr int chargePage = 0; // a tab of the window
constexpr int ground = 4126, decoration = 4146;
constexpr const char *ownLevel = "Bt_vipanniu", *otherLevel = "Bt_vipanniu_normal";

// As the state of goals counts them.
int NumberOf(const XCfgAchieve& goal) {
    // Only the low 16 bits count: an id of 65539 gives 3.
    return static_cast<uint16_t>(goal.id());
}

} // namespace

void VipItemList::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    UITools::SetLabels(root, {{"welfare-bg/Label", 11777},
                              {"get-btn/Label", 11776},
                              {"ChargeBtn/Label", 11490},
                              {"btn-bg/Label", 11513},
                              {"gifts", 629001},
                              {"begin", 629002},
                              {"ConmonContent/WarnLabel", 14251}});
    // The colour is read before ShowReward first runs, because that may replace it with the one
    // for a dead button.
    if (m_getLabel)
        m_getLetters = m_getLabel->GetColor();
    HideArrows();
    m_rewardItemList.OnCreate(m_item.Get());
    OnTap(m_getBtn, {this, &VipItemList::OnClickGetBtn});
    OnTap(ChargeBtn, {this, &VipItemList::OnClickCharge});
    OnTap(m_welfare, {this, &VipItemList::OnClickWelfare});
    OnTap(m_cards, {this, &VipItemList::OnClickOpenVipCardSmallPanel});
    SetShown(m_welfare, ask::newWelfarePage.IsAnswered());
    SetShown(m_cards, ask::newVipCardPanel.IsAnswered());
    // The small card panel needs both its place in the layout and somebody who answers for it. Its
    // close button shares the handler of the button that opens it, as that handler just switches
    // the panel over.
    if (VipCardSmallPanel && ask::newVipCardPanel.IsAnswered()) {
        OnTap(VipCardSmallPanel->Find("CloseBtn"), {this, &VipItemList::OnClickOpenVipCardSmallPanel});
        m_cardPanel = ask::newVipCardPanel();
        m_cardPanel->OnCreate(VipCardSmallPanel.Get());
    }
    if (ask::newVipShowcase.IsAnswered())
        m_showcase = ask::newVipShowcase(*root);

    InitVipBtnList();
    // The event carries the index that the row was built with, which is its page.
    m_listening.Add(Unpacked(this, &VipItemList::OnClickVipItem), {EEvent::Vip_ClickItem});
    UITools::SetUITexture(m_ground.Get(), ground, false);
    UITools::SetUITexture(m_decoration.Get(), decoration, false);
    m_listening.Add({this, &VipItemList::onUpdateVip}, {EEvent::Atrr_VipChange});
    m_listening.Add(Unpacked(this, &VipItemList::ShowReward), {EEvent::Achieve_Reward_Get, EEvent::Achieve_One_Finish});
    // Draws the first page; until now mCurrPage is -1 and no row is marked.
    UpdateVip();
}

void VipItemList::Destroy() {
    // Events and the waiting redraw both call into this object, so they are stopped before the
    // rows and panels go.
    m_listening.End();
    m_redraw.Stop();
    m_pageBtn.clear();
    m_showcase.reset();
    if (m_cardPanel)
        m_cardPanel->Destroy();
    m_cardPanel.reset();
}

void VipItemList::HideArrows() {
    for (const char* arrow : {"upArrow", "downArrow", "upArrow2", "downArrow2"}) {
        SetShown(m_root->Find(std::string("arrowPanel/") + arrow), false);
    }
}

// --- The list ---

void VipItemList::InitVipBtnList() {
    constexpr float first = 11, step = 58;
    // One row of the table gets no button: with 13 rows there are at most 12, and never more than
    // VipLevel.
    int levels = std::min(XCfgVipMgr::SP().GetRowCount() - 1, XVipManager::VipLevel);
    for (int page = 0; page < levels && m_buttons && m_buttonTemplate; ++page) {
        SceneObject* row = XUtil::Instantiate(m_buttonTemplate.Get());
        std::string level = std::to_string(page + 1);
        row->SetParentKeepLocal(m_buttons.Get());
        row->SetName("VIP" + level);
        // Rows go down from 11 in steps of 58, so page 2 stands at 11 - 116 = -105.
        row->SetLocalPosition({0, first - step * static_cast<float>(page), 0});
        row->SetActive(true);
        m_pageBtn.push_back(std::make_unique<VipItem>(row, page, "VIP " + level));
        const XCfgAchieve* goal = GoalOf(page + 1);
        // A level without a goal gets 0 as its number.
        m_pageBtn.back()->SetAchieveId(goal ? NumberOf(*goal) : 0);
        m_pageBtn.back()->SetSelect(false);
    }
}

void VipItemList::onUpdateVip(int, Arguments args) {
    // The event can name other characters too; only the player's own level matters here.
    if (!args.empty() && args[0].As<XCharacter*>() == XMainPlayer::Get())
        UpdateVip();
}

void VipItemList::UpdateVip() {
    int level = ask::ownAttribute(EPD::PROP_ACTOR_VIP_GRADE);
    if (m_vipLabel)
        m_vipLabel->SetText(std::to_string(level));
    SetShown(m_root->Find("begin"), level < 1);
    for (int page = 0; page < static_cast<int>(m_pageBtn.size()); ++page) {
        VipItem& button = *m_pageBtn[static_cast<size_t>(page)];
        // At level 0 no page matches, so every button gets the ordinary picture and "begin" is
        // shown.
        bool isOwn = page + 1 == level;
        const char* picture = isOwn ? ownLevel : otherLevel;
        button.SetSpriteName(picture, picture);
        button.SetVipFlagState(isOwn);
    }
    // The page is chosen first, because ScrollToChosen goes by mCurrPage.
    SelectVip(level);
    ScrollToChosen();
}

// Only as far as it takes to see the next one, too.
void VipItemList::ScrollToChosen() {
    auto* view = m_buttons ? m_buttons->GetComponent<ScrollView>() : nullptr;
    bool isChosen = mCurrPage >= 0 && mCurrPage < static_cast<int>(m_pageBtn.size());
    // A list that is not active in the tree is left alone; the owner can call again once it is
    // seen.
    if (!view || !isChosen || !m_buttons->IsActiveInTree())
        return;
    view->ResetPosition();
    auto chosen = static_cast<size_t>(mCurrPage);
    // The last row has no next one, so it stands in for it.
    const SceneObject& next = *m_pageBtn[std::min(chosen + 1, m_pageBtn.size() - 1)]->GetPageObject();
    const Panel* panel = Panel::Of(*m_buttons);
    // After the reset the list stands at its start. If the next row can be seen from there,
    // nothing moves; otherwise the chosen row is centred.
    if (panel && !panel->IsVisibleAt(next.Position()))
        view->CenterOn(*m_pageBtn[chosen]->GetPageObject(), 0);
}

void VipItemList::SelectVip(int vip) {
    // Level 5 gives page 4, and level 0 gives page 0. SetCurrPage narrows the upper end once more.
    SetCurrPage(std::clamp(vip - 1, 0, std::max(XCfgVipMgr::SP().GetRowCount() - 1, 0)));
}

void VipItemList::SetCurrPage(int page) {
    // Reads mCurrPage at the time of each call, so the same lambda clears the old row and later
    // marks the new one. The range check covers the -1 of the start.
    auto select = [this](bool isSelected) {
        if (mCurrPage >= 0 && mCurrPage < static_cast<int>(m_pageBtn.size()))
            m_pageBtn[static_cast<size_t>(mCurrPage)]->SetSelect(isSelected);
    };
    if (page != mCurrPage)
        select(false);
    // The last page is two below the number of rows: 13 rows give pages 0 to 11, which are levels
    // 1 to 12.
    mCurrPage = std::clamp(page, 0, std::max(XCfgVipMgr::SP().GetRowCount() - 2, 0));
    ChangeVipPage();
    select(true);
}

// --- The chosen level ---

void VipItemList::ChangeVipPage() {
    // Rows are looked up by level, one above the page. Without a row, what was drawn before stays.
    const XCfgVip* level = XCfgVipMgr::SP().GetConfig(mCurrPage + 1);
    if (!level)
        return;
    if (m_vipTitle) {
        m_vipTitle->SetPictureName(std::string(level->title()));
        m_vipTitle->TakeOwnSize();
    }
    if (m_vipTipLabel)
        m_vipTipLabel->SetText(std::string(level->tip()));
    m_lines.Show(m_descGo.Get(), level->privilegeText());
    ShowReward();
    if (m_showcase)
        m_showcase->Show(*level);
}

// --- Its gifts ---

const XCfgAchieve* VipItemList::GoalOf(int level) {
    // The list of goals is indexed by the level itself, not by the page. A negative level becomes
    // a huge index and gives nullptr as well.
    const XAchieveManager::Goals& goals = XAchieveManager::SP().GetVipAchieveList();
    return static_cast<size_t>(level) < goals.size() ? goals[static_cast<size_t>(level)] : nullptr;
}

void VipItemList::ShowReward() {
    const XCfgAchieve* goal = GoalOf(mCurrPage + 1);
    std::vector<int> items, counts;
    // Without a goal both lists stay empty, and the gifts of the page before are replaced by none.
    for (const GoalReward& reward : goal ? RewardsOf(*goal) : std::vector<GoalReward>()) {
        items.push_back(reward.itemId);
        counts.push_back(reward.count);
    }
    m_rewardItemList.ReSetRewardItemList(items, counts);
    bool isTaken = goal && XAchieveManager::SP().IsAchieveRewardGet(NumberOf(*goal));
    SetShown(hasGetBtn, isTaken);
    // The button stays alive for a goal that is not reached yet, so that a tap can tell the player
    // which level it takes. It is dead only when there is no goal or the reward is taken.
    if (m_getBtn)
        m_getBtn->SetEnabled(goal && !isTaken);
    if (m_getLabel)
        m_getLabel->SetColor(goal && !isTaken ? m_getLetters : lettersOnDeadButton);
}

void VipItemList::OnClickGetBtn(SceneObject*) {
    constexpr int tooEarly = 3325;
    // Without this check, page -1 would ask for the goal at index 0.
    const XCfgAchieve* goal = mCurrPage < 0 ? nullptr : GoalOf(mCurrPage + 1);
    if (!goal)
        return;
    // A waiting reward is asked for from the server, and an unfinished goal brings a notice with
    // the level, such as 4 on page 3. A goal that is finished and already taken brings neither.
    if (XAchieveManager::SP().HasRewardGet(NumberOf(*goal)))
        AchieveFunction::GetAchieveRewardApply(static_cast<uint16_t>(goal->id()));
    else if (!XAchieveManager::SP().IsAchieveFinished(NumberOf(*goal)))
        Tell(ENotice_Type::ENoitce_Type_CenterTip, XStringManager::SP().Format(tooEarly, mCurrPage + 1));
    // A further tap starts the second anew, so at most one redraw is waiting.
    m_redraw.Stop();
    m_redraw = CoroutineManager::StartCoroutine(RedrawSoon());
}

Routine VipItemList::RedrawSoon() {
    co_await Seconds(1);
    // Draws whichever page is chosen by then, which need not be the one that was tapped.
    ChangeVipPage();
}

// --- Ways to other pages ---

void VipItemList::OnClickCharge(SceneObject*) {
    SendEvent(EEvent::VipCharge, chargePage);
}

void VipItemList::OnClickWelfare(SceneObject*) {
    SendEvent(EEvent::Click_Welfare_Btn);
}

void VipItemList::OnClickOpenVipCardSmallPanel(SceneObject*) {
    if (VipCardSmallPanel)
        VipCardSmallPanel->SetActive(!VipCardSmallPanel->IsActive());
}

DESCRIBE(VipItemList) {
    CHILD(VipCardSmallPanel).At("VipCardSmallPanel").Optional();
    CHILD(m_buttons).At("vip-scroll").Optional();
    CHILD(m_buttonTemplate).At("vipbtnitem").Optional();
    CHILD(m_descGo).At("desc/label").Optional();
    CHILD(m_item).At("item").Optional();
    CHILD(m_welfare).At("welfare-bg").Optional();
    CHILD(m_cards).At("btn-bg").Optional();
    CHILD(hasGetBtn).At("hasGet-btn").Optional();
    CHILD(m_vipLabel).At("vipLabel").Optional();
    CHILD(m_vipTipLabel).At("viptip").Optional();
    CHILD(m_vipTitle).At("viptitle").Optional();
    CHILD(m_getBtn).At("get-btn").FirstBelow().Optional();
    CHILD(m_getLabel).At("get-btn/Label").Optional();
    CHILD(ChargeBtn).At("ChargeBtn").FirstBelow().Optional();
    CHILD(m_ground).At("bg1").FirstBelow().Optional();
    CHILD(m_decoration).At("Texture1").FirstBelow().Optional();
}

} // namespace client
