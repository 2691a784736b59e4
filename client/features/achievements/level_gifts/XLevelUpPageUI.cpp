/*
 * Builds the page of gift rows and keeps it current. GetAchieveList is the one way to fill it: it
 * copies the group of level gifts, sorts the copy by state, brings the number of rows in line and
 * hands each row its gift. Show runs it, and so does each status change between Show and Hide. The
 * rows come back to this page for the state of a gift when their button is tapped, so list and tap
 * follow the same rules in GetBtnState.
 */
#include "client/features/achievements/level_gifts/XLevelUpPageUI.h"

#include <algorithm>

#include "client/core/XComponentUtil.h"
#include "client/core/XEventManager.h"
#include "client/features/achievements/XAchieveManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/widgets/Panel.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int picture = 4106, title = 6075;
constexpr int neverListed = 251; // a gift

} // namespace

bool XLevelUpPageUI::Init() {
    XUIBaseLogic::Init();
    UITools::SetUITexture(XComponentUtil::FindChildComponent<TextureWidget>(&Owner(), "Background/Texture"), picture,
                          false);
    UITools::SetLabel(&Owner(), "Background/Label", title);
    OnTap(_closeBtn, {this, &XLevelUpPageUI::onCloseBtnClick});
    if (auto* panel = _ScrollView->GetComponent<Panel>())
        panel->SetClipRectangle({-0.5f, -214.5f}, {2 * 325, 2 * 235});
    // GetAchieveList uses this without a check, so it has to exist before the first Show.
    clipParticle = _ScrollView->Owner().AddComponent<ClipParticle>();
    clipParticle->Init();
    return true;
}

void XLevelUpPageUI::Show() {
    // Hide removes exactly these two pairs of handler and event. Whoever adds one here must remove
    // it there, or a hidden page would go on being called.
    XEventManager& events = XEventManager::SP();
    events.AddHandler(Unpacked(this, &XLevelUpPageUI::OnStatusChange), {EEvent::Activity_StatusChange_Event});
    events.AddHandler(Unpacked(this, &XLevelUpPageUI::OnAchieveRewardGet), {EEvent::Achieve_Reward_Get});
    GetAchieveList();
    XUIBaseLogic::Show();
}

void XLevelUpPageUI::Hide() {
    XEventManager& events = XEventManager::SP();
    events.DelHandler(Unpacked(this, &XLevelUpPageUI::OnStatusChange), EEvent::Activity_StatusChange_Event);
    events.DelHandler(Unpacked(this, &XLevelUpPageUI::OnAchieveRewardGet), EEvent::Achieve_Reward_Get);
    XUIBaseLogic::Hide();
}

// --- The list ---

void XLevelUpPageUI::GetAchieveList() {
    Owner().SetActive(true);
    const auto& groups = XAchieveManager::SP().GetAchieveInfoDic();
    auto gifts = groups.find(XAchieveManager::levelGifts);
    // Without the group, the rows and cfgList stay as they were.
    if (gifts == groups.end())
        return;
    // A copy, so leaving out a gift and sorting don't touch the manager's own list.
    cfgList = gifts->second;
    std::erase_if(cfgList, [](const XCfgAchieve* gift) { return gift->id() == neverListed; });
    // Sorting comes before the rows are filled, because row i shows the gift at i.
    SortCfgList();
    MakeRows();
    for (size_t i = 0; i < cfgList.size(); ++i) {
        m_scrollItemList[i]->SetInfo(static_cast<int>(i), cfgList[i], GetBtnState(cfgList[i]->id()));
        clipParticle->ClipParticleInThis(m_scrollItemList[i]->GetObject());
    }
    clipParticle->Refresh(0.1f);
    _grid->Reposition();
    // CanGet and NotFinished are the two lowest states, so the comparison finds gifts that can
    // still be had. Missed ones don't hold the event back, and an empty list sends it too.
    _IsAllGeted = std::ranges::none_of(
        cfgList, [this](const XCfgAchieve* gift) { return GetBtnState(gift->id()) <= LevelUpBtnState::NotFinished; });
    if (_IsAllGeted)
        SendEvent(EEvent::Welfare_View_All_Get);
}

// The order of the checks matters. A claimed gift stays AlreadyGet even when none are left, and a
// finished one with 0 left is missed, not claimable. A gift without an entry is missed as well,
// while -1 passes and leaves the decision to IsAchieveFinished.
LevelUpBtnState XLevelUpPageUI::GetBtnState(int gift) const {
    const XAchieveManager& achievements = XAchieveManager::SP();
    if (achievements.IsAchieveRewardGet(gift))
        return LevelUpBtnState::AlreadyGet;
    auto left = XAchieveManager::BattleLeftCount.find(gift);
    if (left == XAchieveManager::BattleLeftCount.end() || left->second == 0)
        return LevelUpBtnState::AlreadyMiss;
    return achievements.IsAchieveFinished(gift) ? LevelUpBtnState::CanGet : LevelUpBtnState::NotFinished;
}

void XLevelUpPageUI::SortCfgList() {
    // The order of the enum's members is the order of the list, and the id decides between equals.
    // If 4 and 5 can be claimed and 3 is unfinished, the result is 4, 5, 3.
    std::ranges::sort(cfgList, [this](const XCfgAchieve* a, const XCfgAchieve* b) {
        LevelUpBtnState stateOfA = GetBtnState(a->id()), stateOfB = GetBtnState(b->id());
        return stateOfA != stateOfB ? stateOfA < stateOfB : SortAchieveListById(*a, *b) < 0;
    });
}

int XLevelUpPageUI::SortAchieveListById(const XCfgAchieve& a, const XCfgAchieve& b) {
    // The second comparison yields 0 or 1, so equal ids give 0.
    return a.id() < b.id() ? -1 : a.id() > b.id();
}

void XLevelUpPageUI::MakeRows() {
    // It doesn't matter which rows go, since GetAchieveList fills all that remain. Destroy comes
    // before erase because LevelUpItem declares no destructor that would take its row off the
    // grid.
    while (m_scrollItemList.size() > cfgList.size()) {
        m_scrollItemList.front()->Destroy();
        m_scrollItemList.erase(m_scrollItemList.begin());
    }
    while (m_scrollItemList.size() < cfgList.size())
        m_scrollItemList.push_back(
            std::make_unique<LevelUpItem>(XUtil::Instantiate(_GrowFundPref.Get(), &_grid->Owner()), _GoodsPref.Get(),
                                          LevelUpItem::StateOf(this, [this](int gift) { return GetBtnState(gift); })));
}

// Somebody has claimed one, and fewer are left.
void XLevelUpPageUI::OnAchieveRewardGet() {
    MiscFunction::GetAwardStatus();
}

void XLevelUpPageUI::onCloseBtnClick(SceneObject*) {
    SendEvent(EEvent::UI_Destory, EUIPanel::eLevelUpUI);
    SendEvent(EEvent::UI_ShowMainUI);
}

DESCRIBE(XLevelUpPageUI) {
    CHILD(_closeBtn).At("CloseBtn");
    // The path has to match the object's name in the panel letter for letter.
    CHILD(_GrowFundPref).At("LevelUptem");
    CHILD(_GoodsPref).At("GoodItem");
    CHILD(_ScrollView).At("Scroll/ScrollList");
    CHILD(_grid).At("Scroll/ScrollList/Grid");
    METHOD(GetAchieveList);
    METHOD(GetBtnState);
    METHOD(OnStatusChange);
    METHOD(OnAchieveRewardGet);
    METHOD(onCloseBtnClick);
}

} // namespace client
