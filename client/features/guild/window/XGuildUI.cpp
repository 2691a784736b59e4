/*
 * Leads the guild window from page to page and makes each page when it is first wanted.
 * refreshInfo and the tabs go through Choose, which lights a tab, to ReSetState, which sets the
 * current state and makes or shows the page. m_guildState keeps the pages until Reset, m_seen
 * lists those lying over each other with the newest last, and m_curState names the one in front. A
 * page may be finished later than it was asked for, so OnMade looks at the state again before
 * showing it.
 */
#include "client/features/guild/window/XGuildUI.h"

#include <algorithm>

#include "client/core/ask/Guild.h"
#include "client/core/XEventManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/XUIManager.h"

namespace client {

namespace {

constexpr int ground = 4064;                               // a picture
constexpr int warRanks = EUIPanel::eGuildMatcheRankListUI; // a window beside the tabs

struct TabLook {
    const char* path;
    int text;
    EGuildState state;
    bool isForAll;
};
constexpr TabLook tabs[] = {
    {"ToggleList/HallToggle", 15291, EGuildState::GuildHall, false},
    {"ToggleList/GuildToggle", 15292, EGuildState::AddGuild, true},
    {"ToggleList/MemberToggle", 15293, EGuildState::GuildMember, false},
    {"ToggleList/MatchToggle", 15295, EGuildState::GuildMatches, false},
};

// Seen, or on their way.
bool AreWarRanksOpen() {
    const XUICtrlBase* ranks = XUIManager::SP().GetUIControl(warRanks);
    return ranks && ranks->IsLogicShow;
}

} // namespace

// --- Its life ---

bool XGuildUI::Init() {
    XUIBaseLogic::Init();
    constexpr uint16_t all = 9999;
    GuildFunction::GetGuildList(0, all, 0);
    OnTap(m_back, {this, &XGuildUI::Back});
    PrepareTabs();
    TopCommonGold.SetShowConfig(EUIPanel::eGuildUI, &Owner(), "Title_Guild", {}, {},
                                XUTTopCommonGold::TopShowGoldTypeCoinBind);
    TopCommonGold.SetTexture1(ground, false);
    return true;
}

void XGuildUI::Show() {
    XUIBaseLogic::Show();
    TopCommonGold.OnShow();
    setStartState();
    refreshHallFlag();
    refreshMenberFlag();
}

// The pages first: who hears that the window has closed finds the warehouse closed, too.
void XGuildUI::Hide() {
    HidePages();
    GuildManager::SP().SetGuildStoreOpen(false);
    TopCommonGold.OnHide();
    // The ranks are a window of their own and would stay behind without this.
    if (AreWarRanksOpen())
        SendEvent(EEvent::UI_Destory, warRanks);
    XUIBaseLogic::Hide();
}

void XGuildUI::Reset() {
    for (auto& [state, made] : m_guildState) {
        // A page that isn't made yet has nothing to destroy; it goes with its request when the map
        // is cleared.
        if (made.page->IsMade())
            made.page->Destroy();
    }
    m_guildState.clear();
    m_seen.clear();
}

void XGuildUI::setStartState() {
    GuildManager& guild = GuildManager::SP();
    // The request for the war ranks comes first, whether or not the guild is known.
    EGuildState start = guild.IsShowGuildWarRanklist ? EGuildState::GuildMatches
                        : guild.GetGuildInfo()       ? EGuildState::GuildMember
                                                     : EGuildState::AddGuild;
    refreshInfo(start);
    // Set after refreshInfo, because Choose clears it on the way.
    m_awaitsGuild = start == EGuildState::AddGuild;
}

void XGuildUI::OnGuild() {
    refreshToggle(false);
    refreshHallFlag();
    refreshMenberFlag();
    // At the start his guild may not have been known yet, and so he was put on the page for
    // joining one. He is moved to the members only if he is still there and hasn't chosen a tab
    // himself.
    if (m_awaitsGuild && m_curState == EGuildState::AddGuild && GuildManager::SP().GetGuildInfo())
        refreshInfo(EGuildState::GuildMember);
}

// --- Tabs ---

void XGuildUI::PrepareTabs() {
    for (size_t i = 0; i < tabCount; ++i) {
        const TabLook& look = tabs[i];
        SceneObject* object = Owner().Find(look.path);
        if (!object)
            continue;
        // A tab that the layout lacks keeps its place in m_tabs with an empty toggle, which is why
        // the loops test for it.
        m_tabs[i] = {object->GetComponent<engine::Toggle>(), look.state, look.isForAll};
        UITools::SetLabels(object, {{"Select/Label", look.text}, {"Unselect/Label", look.text}});
        // Not its changes: the tab that is lit leads back to its page from those that lie over it.
        OnTap(object, {this, &XGuildUI::onToggleClick});
    }
    SetShown(Owner().Find("ToggleList/KuFuToggle"), false);
    refreshToggle(false);
}

void XGuildUI::refreshToggle(bool isForMembers) {
    // The caller can ask for the members' tabs before the guild's data is there; once it is, they
    // are shown in either case.
    isForMembers = isForMembers || GuildManager::SP().GetGuildInfo();
    for (const Tab& tab : m_tabs) {
        SetShown(tab.toggle, tab.isForAll || isForMembers);
    }
    // After the showing and hiding, so that the tabs are laid out as they now stand.
    if (_toggleGrid)
        _toggleGrid->Reposition();
}

const XGuildUI::Tab* XGuildUI::TabOf(EGuildState state) const {
    auto tab = std::ranges::find_if(m_tabs, [state](const Tab& one) { return one.toggle && one.state == state; });
    return tab == m_tabs.end() ? nullptr : &*tab;
}

void XGuildUI::onToggleClick(SceneObject* object) {
    for (const Tab& tab : m_tabs) {
        if (tab.toggle && &tab.toggle->Owner() == object)
            Choose(tab);
    }
}

void XGuildUI::Choose(const Tab& chosen) {
    // A choice ends the waiting, so OnGuild won't pull him away from it later.
    m_awaitsGuild = false;
    for (const Tab& tab : m_tabs) {
        if (tab.toggle)
            tab.toggle->SetOn(&tab == &chosen);
    }
    // This tab stands for a separate window, so the pages make room for it. GuildPages must have
    // no entry for this state, or ReSetState could hide the window again.
    if (chosen.state == EGuildState::GuildMatches) {
        HidePages();
        SendEvent(EEvent::UI_Show, warRanks);
    }
    ReSetState(chosen.state);
}

void XGuildUI::refreshInfo(EGuildState state) {
    // Relies on the order of EGuildState: what lies outside these two bounds is ignored.
    if (state < EGuildState::InitialGuild || state > EGuildState::GuildHall)
        return;
    const Tab* tab = TabOf(state);
    // Pages without a tab, such as the warehouse, leave the lit tab as it is.
    if (!tab)
        return ReSetState(state);
    refreshToggle(!tab->isForAll); // his guild may be known only later
    Choose(*tab);
}

void XGuildUI::refreshHallFlag() {
    GuildManager& guild = GuildManager::SP();
    SetShown(_hallToggleFlag, guild.isGuildBossChallenging() || guild.IsCheckGuildSkillShowRedTip());
}

void XGuildUI::refreshMenberFlag() {
    SetShown(_memberToggleFlag, GuildManager::SP().getOffLineTimeFlag == 0);
}

// --- Pages ---

bool XGuildUI::isSecondPanel(EGuildState state) {
    return state == EGuildState::GuildCheck || state == EGuildState::GuildStore || state == EGuildState::GuildEvent;
}

XGuildPage* XGuildUI::Page(EGuildState state) const {
    auto made = m_guildState.find(state);
    // A page still being made counts as none.
    return made != m_guildState.end() && made->second.page->IsMade() ? made->second.page.get() : nullptr;
}

bool XGuildUI::IsSeen(EGuildState state) const {
    return std::ranges::find(m_seen, state) != m_seen.end();
}

void XGuildUI::Enter(EGuildState state) {
    m_curState = state;
    SetShown(m_back, state != EGuildState::GuildMember); // from there it leads nowhere
}

void XGuildUI::ReSetState(EGuildState state) {
    Enter(state);
    if (GuildPages::Of(state)) {
        if (AreWarRanksOpen())
            SendEvent(EEvent::UI_Hide, warRanks);
        // Without those that have closed themselves.
        std::erase_if(m_seen, [this, state](EGuildState other) {
            // A page of the first rank clears all others. One of the second rank is laid on top:
            // GuildMember, then GuildStore, gives both in that order, and GuildMember again leaves
            // just itself. Removing the same state first keeps it from being listed twice. A page
            // still being made stays in the list.
            const XGuildPage* page = Page(other);
            return !isSecondPanel(state) || other == state || (page && !page->IsShown());
        });
        m_seen.push_back(state);
        if (CreateNewPage(state))
            pageSetShow();
    }
    GuildManager& guild = GuildManager::SP();
    if (guild.IsOpenShowCheck()) {
        // Cleared before the call below, which would otherwise come back here without end.
        guild.SetOpenShowCheck(false);
        ReSetState(EGuildState::GuildCheck);
    }
}

bool XGuildUI::CreateNewPage(EGuildState state) {
    if (Page(state))
        return true;
    const GuildPages::Entry& entry = *GuildPages::Of(state);
    Made& made = m_guildState[state];
    // The page object can exist before it is made. Then only the request is repeated, and the
    // handler stays as it is.
    if (!made.page) {
        made.page = entry.Make();
        made.page->onHidden = {this, [this, state] { OnHidden(state); }};
    }
    made.request.Make(*made.page, entry.from, m_pageRoot.Get(), {this, [this, state] { OnMade(state); }});
    return false; // OnMade has shown it if it came at once
}

void XGuildUI::OnMade(EGuildState state) {
    // Meanwhile the player may have moved on or closed the window. If the page is no longer in
    // front, it is shown only when it still lies beneath the current one.
    if (state == m_curState && Owner().IsActive())
        pageSetShow();
    else
        Page(state)->SetShow(Owner().IsActive() && IsSeen(state));
}

// One that has closed itself leaves the player on the page below.
void XGuildUI::OnHidden(EGuildState state) {
    if (state != m_curState)
        return;
    // Searched from the top down. The page that has just closed is no longer shown and is passed
    // over. If nothing is left below, the state stays as it is.
    auto below = std::find_if(m_seen.rbegin(), m_seen.rend(), [this](EGuildState other) {
        const XGuildPage* page = Page(other);
        return page && page->IsShown();
    });
    if (below != m_seen.rend())
        Enter(*below);
}

void XGuildUI::pageSetShow() {
    for (auto& [state, made] : m_guildState) {
        if (!made.page->IsMade())
            continue;
        // The current page is shown, and those no longer in m_seen are hidden. Pages beneath the
        // current one are left as they are.
        if (state == m_curState)
            made.page->SetShow(true);
        else if (!IsSeen(state) && made.page->IsShown())
            made.page->SetShow(false);
    }
}

void XGuildUI::HidePages() {
    // Emptied before the hiding: should OnHidden be called for the current page, it finds nothing
    // below and doesn't change the state.
    m_seen.clear();
    for (auto& [state, made] : m_guildState) {
        if (made.page->IsShown())
            made.page->SetShow(false);
    }
}

void XGuildUI::showStoreExchangePanel(int goodId) {
    ask::exchangeGuildGood(goodId);
}

// --- Ways out ---

void XGuildUI::Back(SceneObject*) {
    bool hasGuild = GuildManager::SP().GetGuildInfo() != nullptr;
    // On these two pages there is nothing to go back to, so the window closes. From the others he
    // returns to the members, or to the page for joining if he has no guild.
    if (m_curState == EGuildState::MyGuildInfo || (!hasGuild && m_curState == EGuildState::AddGuild))
        return Exit();
    SendEvent(EEvent::GuildStateChange, hasGuild ? EGuildState::GuildMember : EGuildState::AddGuild);
}

void XGuildUI::Exit() {
    SendEvent(EEvent::UI_Destory, EUIPanel::eGuildUI);
    SendEvent(EEvent::UI_ShowMainUI);
}

DESCRIBE(XGuildUI) {
    CHILD(m_pageRoot).At("RootWin");
    CHILD(m_back).At("RootWin/close-btn");
    CHILD(_toggleGrid).At("ToggleList");
    CHILD(_hallToggleFlag).At("ToggleList/HallToggle/Flag");
    CHILD(_memberToggleFlag).At("ToggleList/MemberToggle/Flag");
    // Setting CurState from outside runs through ReSetState and so changes the page, not just the
    // value.
    PROPERTY(CurState, CurState, ReSetState);
    METHOD(refreshInfo);
    METHOD(ReSetState);
    METHOD(isSecondPanel);
    METHOD(refreshToggle);
    METHOD(refreshHallFlag);
    METHOD(refreshMenberFlag);
    METHOD(showStoreExchangePanel);
}

} // namespace client
