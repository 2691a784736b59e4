// The guild's window (5075): tabs, money bar and pages. The pages join from their own folders (GuildPages.h). One is
// seen at a time; applicants, log and warehouse lie over the one that was chosen before them.
#pragma once

#include <array>
#include <map>
#include <memory>
#include <vector>

#include "client/features/guild/GuildPages.h"
#include "client/slots/money_bar/XUTTopCommonGold.h"
#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/inputs/Toggle.h"
#include "engine/widgets/Layout.h"

namespace client {

class XGuildUI : public XUIBaseLogic {
    DESCRIBED(XGuildUI, XUIBaseLogic)

public:
    bool Init() override;
    void Show() override;
    void Hide() override;
    void Reset() override; // the pages go; Init calls it, too

    // His guild has changed, or is known only now.
    void OnGuild();
    // Somebody wants that page: its tab is lit, and shown if it was hidden.
    void refreshInfo(EGuildState state);
    // The page alone. States without one only change what the back button does.
    void ReSetState(EGuildState state);
    EGuildState CurState() const { return m_curState; } // last asked for
    XGuildPage* Page(EGuildState state) const;          // none before its template has come
    static bool isSecondPanel(EGuildState state);       // it lies over the page before

    // Those of the hall, of all guilds, of the members and of the war. Only the second one is for everybody.
    void refreshToggle(bool isForMembers);
    void refreshHallFlag();   // the boss is being fought, or something can be learnt
    void refreshMenberFlag(); // the daily pay waits
    void showStoreExchangePanel(int goodId);

private:
    static constexpr size_t tabCount = 4;
    struct Tab {
        Ref<engine::Toggle> toggle;
        EGuildState state;
        bool isForAll = false;
    };
    struct Made {
        std::unique_ptr<XGuildPage> page;
        PageRequest request;
    };

    void PrepareTabs();
    void onToggleClick(SceneObject* tab);
    void Choose(const Tab& tab);
    const Tab* TabOf(EGuildState state) const;
    void setStartState();

    bool CreateNewPage(EGuildState state); // false while there is none
    void OnMade(EGuildState state);
    void OnHidden(EGuildState state);
    void pageSetShow();
    void HidePages();
    bool IsSeen(EGuildState state) const;

    void Enter(EGuildState state);
    void Back(SceneObject*);
    void Exit();

    Ref<SceneObject> m_pageRoot, m_back;
    Ref<SceneObject> _hallToggleFlag, _memberToggleFlag;
    Ref<Layout> _toggleGrid;
    std::array<Tab, tabCount> m_tabs;
    XUTTopCommonGold TopCommonGold;

    EGuildState m_curState = EGuildState::InitialGuild;
    bool m_awaitsGuild = false; // it opened at all guilds, since his own wasn't known
    std::map<EGuildState, Made> m_guildState;
    std::vector<EGuildState> m_seen; // a page, and those that lie over it; they may be on their way
};

} // namespace client
