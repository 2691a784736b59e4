/*
 * Draws the member list from GuildManager and turns taps on rows and buttons into requests and
 * events. Show() draws what is already known and asks for a fresh list, and
 * MyGuildMemberListUpdate redraws the rows. A tap on a row comes in through OpenMenu(), whose
 * event leads to SetCurrGuild(); the buttons for a member then work on that choice through
 * ChosenOther(). The choice is kept as an id, so rows can be refilled and reordered without losing
 * it. The panels for removing, appointing and leaving are made on first use.
 */
#include "client/features/guild/members/XGuildMember.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/features/guild/members/GuildDetails.h"
#include "client/features/guild/members/ScrollItem.h"
#include "client/features/guild/PageParts.h"
#include "client/features/guild/StoreFilters.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "tables/XCfgGuildParma.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const GuildPages::Known<XGuildMember> g_page(EGuildState::GuildMember, {6046, "6046"});

// Values of Member::state, compared in GetGuildList(); a member with another state isn't listed.
constexpr int online = 1, offline = 0;

constexpr int noMenuForOneselfText = 5077, noPositionForOneselfText = 5078, notOneselfText = 5098;
constexpr int isLeaderAlreadyText = 10095;
constexpr int fetchText = 13218, fetchedText = 991;

} // namespace

// Both are defined here, where ScrollItem.h is included: the header only declares ScrollItem, and
// the vector of unique_ptr needs the whole type to destroy its rows.
XGuildMember::XGuildMember() = default;
XGuildMember::~XGuildMember() = default;

void XGuildMember::OnCreate(SceneObject* root) {
    XGuildPage::OnCreate(root);
    if (!root)
        return;
    UITools::SetLabels(root, {{"Logo", 11551},
                              {"guild-info-title", 8000},
                              {"bg/Sprite/posLabel", 8026},
                              {"bg/Sprite/nameLabel", 8027},
                              {"bg/Sprite/raceLabel", 8028},
                              {"bg/Sprite/levelLabel", 8029},
                              {"bg/Sprite/fightpowerLabel", 8030},
                              {"bg/Sprite/contributeLabel", 8031},
                              {"bg/Sprite/outLineLabel", 13222},
                              {"notice-page/tex", 8001},
                              {"notice-page/guild-notice-title", 8002}});
    UITools::SetLabels(root, {{"check/Label", 8032},
                              {"check1/Label", 13221},
                              {"checklist-btn/Label", 8036},
                              {"changepos-btn/Label", 8033},
                              {"shanran-btn/Label", 8034},
                              {"tichu-btn/Label", 8035},
                              {"exit-btn/Label", 8037},
                              {"redBagBtn/Label", 13863},
                              {"FenluPage/title", 13218},
                              {"FenluPage/Content", 13219}});
    // Without the box m_checkItem stays null, and GetGuildList() then lists those offline too.
    if (m_checkBox)
        m_checkItem = std::make_unique<CheckItem>(GuildStoreCheckFlag::ShowOnlineActor, *m_checkBox);
    if (m_menuRoot)
        m_btnList = m_menuRoot->GetOrAddComponent<XBtnListUI>();
    SetShown(_checkRedTip, false);
    PrepareButtons();
    Listen();
    if (m_noticeRoot)
        Made(m_noticePage, m_noticeRoot);
    if (m_detailRoot && (m_detailInfo = ask::makeGuildDetails()))
        m_detailInfo->OnCreate(m_detailRoot.Get());
    refreshFenLuBtnLab();
}

void XGuildMember::PrepareButtons() {
    const std::pair<const char*, void (XGuildMember::*)(SceneObject*)> buttons[] = {
        {"tichu-btn", &XGuildMember::OnClickTiChuBtn},    {"shanran-btn", &XGuildMember::OnClickShanRanBtn},
        {"changepos-btn", &XGuildMember::OnChangePosBtn}, {"checklist-btn", &XGuildMember::OnClickCheckBtn},
        {"exit-btn", &XGuildMember::OnClickExitGuild},    {"redBagBtn", &XGuildMember::onRedBagClick},
        {"check1", &XGuildMember::OnClickAutoAccept},     {"FenluPage/GetBtn", &XGuildMember::OnClickFenLuBtn},
    };
    for (const auto& [path, act] : buttons)
        OnTap(m_root->Find(path), {this, act});
}

// Also while another page is seen.
void XGuildMember::Listen() {
    m_listening.Add(Unpacked(this, &XGuildMember::MyGuildMemberListUpdate), {EEvent::MyGuildMemberListUpdate});
    m_listening.Add(Unpacked(this, &XGuildMember::DeleteMember), {EEvent::GuildDeleteMember});
    m_listening.Add(Unpacked(this, &XGuildMember::GuildAppointLeader), {EEvent::GuildAppointLeader});
    m_listening.Add(Unpacked(this, &XGuildMember::SetCurrGuild), {EEvent::Guild_ClickMemberItem});
    m_listening.Add(Unpacked(this, &XGuildMember::OnGuildCheckUpdate), {EEvent::Guild_ClickCheckBox});
    m_listening.Add(Unpacked(this, &XGuildMember::guildApplyTip), {EEvent::GuildApplyTip});
    m_listening.Add(Unpacked(this, &XGuildMember::SetAutoCheckFlag),
                    {EEvent::Guild_SetAutoCheckFlag, EEvent::GuildInfoUpdate});
    m_listening.Add(Unpacked(this, &XGuildMember::refreshFenLuBtnLab), {EEvent::Event_Refresh_After_GetOffTime});
}

void XGuildMember::SetShow(bool isShown) {
    XGuildPage::SetShow(isShown);
    // Panels left open from an earlier visit would still be about a member picked back then, so
    // they don't come back with the page.
    if (isShown && m_guildDeleteMember)
        m_guildDeleteMember->Hide();
    if (isShown && m_guildAppointLeader)
        m_guildAppointLeader->Hide();
}

void XGuildMember::Show() {
    XGuildPage::Show();
    // Draws from what GuildManager already has, so the page can show a list while the new one is
    // awaited.
    refreshInfo();
    GuildFunction::MemberListReq();
}

void XGuildMember::Hide() {
    SetShown(m_menuRoot, false);
    XGuildPage::Hide();
}

void XGuildMember::Destroy() {
    // Listening ends first, so that no event reaches a part that is being destroyed.
    m_listening.End();
    const std::initializer_list<XUIBase*> parts = {m_noticePage.get(), m_detailInfo.get(), m_guildAppointLeader.get()};
    for (XUIBase* part : parts) {
        if (part)
            part->Destroy();
    }
    XGuildPage::Destroy();
}

// --- The list ---

void XGuildMember::OnGuildCheckUpdate(int box) {
    // The event carries the flag of a box; one for another filter leaves this list alone.
    if (box == static_cast<int>(GuildStoreCheckFlag::ShowOnlineActor))
        UpdateMemberList();
}

std::vector<const XGuildMember::Member*> XGuildMember::GetGuildList() const {
    constexpr GuildMemberPos positions[] = {GuildMemberPos::GuildLeader, GuildMemberPos::GuildAssistLeader,
                                            GuildMemberPos::GuildQiShiTuanZhang, GuildMemberPos::GuildCommon};
    // The pointers lead into GuildManager's own list and hold only until that changes, so use them
    // at once. For example, a leader offline, an assistant online and two common members online
    // come out as the assistant, the two common members in their stored order, then the leader.
    std::vector<const Member*> list;
    auto add = [&](int state) {
        for (GuildMemberPos pos : positions) {
            for (const Member& member : GuildManager::SP().GetMemberList()) {
                if (member.state == state && member.socialStatus == static_cast<int>(pos))
                    list.push_back(&member);
            }
        }
    };
    add(online);
    if (!m_checkItem || !m_checkItem->IsCheck())
        add(offline);
    return list;
}

void XGuildMember::UpdateMemberList() {
    bool isOfficer = GuildManager::SP().IsMeLeader();
    SetShown(m_checkBtn, isOfficer);
    SetShown(_autoAcceptBtn, isOfficer);
    if (!_uiGrid || !m_memberItem)
        return;
    std::vector<const Member*> members = GetGuildList();
    // Rows are reused: with 12 rows and 9 members the last three are destroyed, and going from 9
    // to 12 copies the pattern as "9", "10" and "11". Afterwards there is one row for each member,
    // which the loop with SetInfo() relies on.
    for (; m_scrollItemList.size() > members.size(); m_scrollItemList.pop_back())
        m_scrollItemList.back()->Destroy();
    while (m_scrollItemList.size() < members.size()) {
        SceneObject& row = *Copy(*m_memberItem, &_uiGrid->Owner());
        row.SetName(std::to_string(m_scrollItemList.size()));
        m_scrollItemList.push_back(std::make_unique<ScrollItem>(*this, row));
    }
    for (size_t i = 0; i < members.size(); ++i)
        m_scrollItemList[i]->SetInfo(static_cast<int>(i), *members[i]);
    ShowChoice();
    _uiGrid->Reposition();
    if (_uiScrollView)
        _uiScrollView->ResetPosition();
}

void XGuildMember::ShowChoice() {
    for (const std::unique_ptr<ScrollItem>& row : m_scrollItemList)
        row->SetHighlight(row->Info().id == m_chosen);
}

int XGuildMember::CurrGuild() const {
    // The result is also -1 while the chosen member is filtered away, for example when he goes
    // offline and only those online are listed. m_chosen is kept, so he counts as chosen again
    // once his row returns.
    auto row = std::ranges::find(m_scrollItemList, m_chosen, [](const auto& item) { return item->Info().id; });
    return row == m_scrollItemList.end() ? -1 : static_cast<int>(row - m_scrollItemList.begin());
}

void XGuildMember::SetCurrGuild(int row) {
    // An index outside the list, -1 included, leaves the earlier choice as it was; it doesn't
    // clear it.
    if (row < 0 || row >= std::ssize(m_scrollItemList))
        return;
    m_chosen = m_scrollItemList[static_cast<size_t>(row)]->Info().id;
    ShowChoice();
}

void XGuildMember::OpenMenu(ScrollItem& row) {
    GuildManager::Info guild = GuildManager::SP().GetGuildInfo();
    if (!guild)
        return;
    const Member& member = row.Info();
    // Returns before the event is sent, so a tap on one's own row doesn't change the choice.
    if (GuildManager::IsMe(member.id))
        return Tell(ENotice_Type::ENoitce_Type_CenterRight, noMenuForOneselfText);
    using Menu = XBtnListUI::BtnListType;
    // The menu depends on the player's own position, not on that of the member tapped. Positions
    // other than leader and assistant get the plain member's menu.
    auto own = static_cast<GuildMemberPos>(guild->m_status);
    Menu menu = own == GuildMemberPos::GuildLeader         ? Menu::MeIsGuildLeader
                : own == GuildMemberPos::GuildAssistLeader ? Menu::MeIsGuildAssistLeader
                                                           : Menu::MeIsGuildMember;
    SendEvent(EEvent::Guild_ClickMemberItem, row.Index());
    if (m_btnList)
        m_btnList->ReSetListItem(menu, std::string(member.name), member.id, EUIPanel::eGuildUI);
}

const XGuildMember::Member* XGuildMember::Chosen() const {
    int row = CurrGuild();
    // Points into the row, so it is good only until the rows are refilled or removed.
    return row < 0 ? nullptr : &m_scrollItemList[static_cast<size_t>(row)]->Info();
}

const XGuildMember::Member* XGuildMember::ChosenOther(ENotice_Type place, int ownText) const {
    const Member* member = Chosen();
    // Nobody chosen gives null without a notice, so the button does nothing; only a choice of
    // oneself is answered with a text.
    if (!member || !GuildManager::IsMe(member->id))
        return member;
    Tell(place, ownText);
    return nullptr;
}

// --- What is done with a member ---

void XGuildMember::DeleteMember(const std::string& name, uint32_t id) {
    // The panel is made even when no question is needed, because the tick that isNeedTip() reads
    // lives in it. While it is ticked, the removal is requested at once.
    if (!Made(m_guildDeleteMember, m_deleteRoot).isNeedTip())
        return GuildFunction::DeleteMember(id);
    m_guildDeleteMember->Show();
    m_guildDeleteMember->SetInfo(name, id);
}

void XGuildMember::GuildAppointLeader(uint32_t id, const std::string& name) {
    if (GuildManager::IsMe(id))
        return Tell(ENotice_Type::ENoitce_Type_CenterRight, noPositionForOneselfText);
    Made(m_guildAppointLeader, m_appointRoot).SetInfo(id, name);
    m_guildAppointLeader->Show();
}

void XGuildMember::OnClickTiChuBtn(SceneObject*) {
    if (const Member* member = ChosenOther(ENotice_Type::ENoitce_Type_CenterRight, notOneselfText))
        DeleteMember(std::string(member->name), member->id);
}

void XGuildMember::OnClickShanRanBtn(SceneObject*) {
    if (const Member* member = ChosenOther(ENotice_Type::ENoitce_Type_CenterTip, isLeaderAlreadyText))
        AskToHandOver(member->id, member->name);
}

void XGuildMember::OnChangePosBtn(SceneObject*) {
    // The position sent is fixed to GuildCommon: this button takes a position away and can't give
    // a higher one.
    if (const Member* member = ChosenOther(ENotice_Type::ENoitce_Type_CenterRight, noPositionForOneselfText))
        GuildFunction::ChangeMemberGuildPos(member->id, static_cast<uint8_t>(GuildMemberPos::GuildCommon));
}

// --- The other buttons ---

void XGuildMember::refreshInfo() {
    if (m_checkItem)
        m_checkItem->OnClickCheck(nullptr); // has the list made anew
    guildApplyTip();
    SetAutoCheckFlag();
}

void XGuildMember::OnClickCheckBtn(SceneObject*) {
    // Hidden at once when the applicants are opened; guildApplyTip() shows it again if
    // isHasNewJoin is still set.
    SetShown(_checkRedTip, false);
    SendEvent(EEvent::GuildStateChange, EGuildState::GuildCheck);
}

void XGuildMember::OnClickExitGuild(SceneObject*) {
    Made(m_leaveGuild, m_leaveRoot).Show();
}

void XGuildMember::onRedBagClick(SceneObject*) {
    SendEvent(EEvent::UI_Show, EUIPanel::eGuildRedBag);
}

// Its tick follows the server's answer.
void XGuildMember::OnClickAutoAccept(SceneObject*) {
    // Asks for the opposite of what is seen: 0 when the tick is active, 1 when it isn't. The icon
    // itself is left to SetAutoCheckFlag().
    if (GuildManager::SP().IsMeLeader() && _autoAcceptGouIcon)
        GuildFunction::SetAutoJoinGuildReq(_autoAcceptGouIcon->IsActive() ? 0 : 1);
}

void XGuildMember::OnClickFenLuBtn(SceneObject*) {
    constexpr int payParameter = 5;
    const XCfgGuildParma* pay = XCfgGuildParmaMgr::SP().GetConfig(payParameter);
    // Asked for only while the pay hasn't been fetched and its row has a value, so a tap
    // afterwards does nothing. The label and button change with Event_Refresh_After_GetOffTime.
    if (pay && !pay->Value1().empty() && !GuildManager::SP().offLineTimeIsGeted())
        GuildFunction::getOffLineTime();
}

void XGuildMember::guildApplyTip() {
    SetShown(_checkRedTip, GuildManager::SP().isHasNewJoin);
}

void XGuildMember::SetAutoCheckFlag() {
    GuildManager::Info guild = GuildManager::SP().GetGuildInfo();
    SetShown(_autoAcceptGouIcon, guild && guild->m_isAutoJoin == 1);
}

void XGuildMember::refreshFenLuBtnLab() {
    // One flag decides label, tip and button together: once the pay is fetched, the label shows
    // fetchedText, the tip goes and the button is disabled.
    bool isFetched = GuildManager::SP().offLineTimeIsGeted();
    if (_fenLuBtnLab)
        _fenLuBtnLab->SetText(ask::text(isFetched ? fetchedText : fetchText));
    SetShown(_fenLuBtnTip, !isFetched);
    if (m_payButton)
        m_payButton->SetEnabled(!isFetched);
}

DESCRIBE(XGuildMember) {
    PROPERTY(CurrGuild, CurrGuild, SetCurrGuild);
    CHILD(m_memberItem).At("member");
    CHILD(_uiGrid).At("scroll/Grid");
    CHILD(_uiScrollView).At("scroll");
    CHILD(m_menuRoot).At("btnlist");
    CHILD(m_checkBox).At("check");
    CHILD(_autoAcceptBtn).At("check1");
    CHILD(_autoAcceptGouIcon).At("check1/mark");
    CHILD(m_checkBtn).At("checklist-btn");
    CHILD(_checkRedTip).At("checklist-btn/tip");
    CHILD(_fenLuBtnLab).At("FenluPage/GetBtn/Label");
    CHILD(_fenLuBtnTip).At("FenluPage/tip");
    // May be missing, so refreshFenLuBtnLab() checks it; the tap is hooked up by path in
    // PrepareButtons().
    CHILD(m_payButton).At("FenluPage/GetBtn").Optional();
    CHILD(m_deleteRoot).At("deleteMember");
    CHILD(m_appointRoot).At("appointleader");
    CHILD(m_leaveRoot).At("leaveguild");
    CHILD(m_noticeRoot).At("notice-page");
    CHILD(m_detailRoot).At("guild-detailinfo");
}

} // namespace client
