/*
 * Lets members with that right answer those who want to join, one by one or all at once. The
 * applicants live in GuildManager and are read afresh through Applicants(), while the page keeps
 * only the chosen one's number in m_chosen. An answer is sent, the applicant is taken off the
 * local list without waiting for the server, and UpdateList redraws the rows. Taps on rows arrive
 * as events, taps on their buttons through Click, and both end in SetCurrGuild or Operate.
 */
#include "client/features/guild/joining/XGuildCheck.h"

#include <algorithm>

#include "client/features/guild/joining/Rows.h"
#include "client/features/guild/PageParts.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/services/XBtnListUI.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

const GuildPages::Known<XGuildCheck> g_page(EGuildState::GuildCheck, {6043, "6043"});

// A reference to the manager's own list, not a copy: removing an applicant changes what the next
// call returns, and indices taken before are stale.
const std::vector<GuildManager::Applicant>& Applicants() {
    return GuildManager::SP().GetApplyList();
}

} // namespace

void XGuildCheck::OnCreate(SceneObject* root) {
    XGuildPage::OnCreate(root);
    if (!root)
        return;
    UITools::SetLabels(root, {{"Logo", 12701},
                              {"bg/Sprite/nameLabel", 8038},
                              {"bg/Sprite/raceLabel", 8028},
                              {"bg/Sprite/levelLabel", 8029},
                              {"bg/Sprite/fightpowerLabel", 8039},
                              {"bg/Sprite/operateTypeLabel", 11804},
                              {"refuse-btn/Label", 8040},
                              {"onekeyaccept-btn/Label", 8041},
                              {"onekeyRefuse-btn/Label", 12257},
                              {"accept-btn/Label", 8042},
                              {"check/Label", 11094},
                              {"setting-btn/Label", 627400},
                              {"Empty", 627401}});
    OnTap(m_refuseBtn, {this, [this] { Operate(CheckResult::Refuse); }});
    OnTap(m_acceptBtn, {this, [this] { Operate(CheckResult::Accept); }});
    OnTap(m_refuseAllBtn, {this, [this] { AnswerAll(CheckResult::Refuse); }});
    OnTap(m_acceptAllBtn, {this, [this] { AnswerAll(CheckResult::Accept); }});
    OnTap(_closeBtn, {this, [this] { Hide(); }});
    OnTap(m_settingBtn, {this, [this] { OnClickCheckSettingBtn(); }});
    OnTap(m_checkBox, {this, [this] { OnClickAutoJoin(); }});
    if (m_menu)
        m_menu->GetOrAddComponent<XBtnListUI>(); // for scripts, the page never opens it
    if (_grid && m_memberItem) {
        _grid->onInitializeItem = {this, &XGuildCheck::FillRow};
        m_scrollItemList = MakeRows<ApplicantRow>(*_grid, *m_memberItem);
        // Set once for each row, since the rows are reused and pass their current index along.
        for (const auto& row : m_scrollItemList)
            row->Click = {this, &XGuildCheck::OnClickRowButton};
    }
    m_listening.Add({this, &XGuildCheck::OnListUpdate}, {EEvent::GuildApplyListUpdate});
    m_listening.Add(Unpacked(this, &XGuildCheck::GuildApplyItemCheckOver), {EEvent::GuildApplyItemCheckOver});
    m_listening.Add(Unpacked(this, &XGuildCheck::SetCurrGuild), {EEvent::Guild_ClickCheckItem});
    m_listening.Add({this, &XGuildCheck::ShowAutoJoin}, {EEvent::Guild_SetAutoCheckFlag});
}

void XGuildCheck::Show() {
    XGuildPage::Show();
    SetShown(m_settingBtn, GuildManager::SP().IsMeLeader());
    // A settings window left open when the page was last hidden doesn't come back with it.
    if (m_checkSetting)
        m_checkSetting->Hide();
    ShowAutoJoin(0, {});
    UpdateList();
}

void XGuildCheck::Destroy() {
    m_listening.End();
    m_checkSetting = nullptr;
    XGuildPage::Destroy();
}

// --- The list ---

void XGuildCheck::UpdateList() {
    // Asked before m_chosen changes. If the chosen applicant is still there, the list keeps its
    // place; if not, the first one is chosen and the list goes back to its start, where he stands.
    bool keepsChoice = CurrGuild() >= 0;
    if (!keepsChoice)
        m_chosen = Applicants().empty() ? 0 : Applicants().front().nActorId;
    SetShown(m_empty, Applicants().empty());
    if (_grid)
        ShowEntries(*_grid, static_cast<int>(Applicants().size()), keepsChoice);
    // Events bring the page here while it is hidden too, and then nobody has seen the applicants.
    if (IsShown())
        GuildManager::SP().NoteApplicantsAsSeen();
}

void XGuildCheck::FillRow(SceneObject* object, int, int entry) {
    ApplicantRow* row = RowAround(m_scrollItemList, object);
    if (!row || entry < 0 || entry >= std::ssize(Applicants()))
        return;
    row->SetInfo(entry, Applicants()[static_cast<size_t>(entry)]);
    // Set at each filling, because a reused row still has the highlight of its last applicant.
    row->SetSelect(entry == CurrGuild());
}

int XGuildCheck::CurrGuild() const {
    auto chosen = std::ranges::find(Applicants(), m_chosen, &GuildManager::Applicant::nActorId);
    // The number 0 stands for no choice, as UpdateList sets it for an empty list.
    return m_chosen == 0 || chosen == Applicants().end() ? -1 : static_cast<int>(chosen - Applicants().begin());
}

void XGuildCheck::SetCurrGuild(int index) {
    if (index < 0 || index >= std::ssize(Applicants()))
        return;
    m_chosen = Applicants()[static_cast<size_t>(index)].nActorId;
    for (const auto& row : m_scrollItemList)
        row->SetSelect(row->Index() == index);
}

// --- Answers ---

void XGuildCheck::OnClickRowButton(int row, bool isAccepted) {
    // During the pause the choice stays as it is, and Operate turns the tap away as well.
    if (!IsOnItsHeels())
        SetCurrGuild(row);
    Operate(isAccepted ? CheckResult::Accept : CheckResult::Refuse);
}

// The next applicant moves up under the finger, and a second quick tap doesn't mean him.
bool XGuildCheck::IsOnItsHeels() const {
    constexpr double pause = 0.5; // seconds
    // After an answer at 10.0 seconds, taps before 10.5 are dropped. A negative m_answeredAt means
    // that nothing has been answered yet.
    return m_answeredAt >= 0 && Frame::Time() < m_answeredAt + pause;
}

void XGuildCheck::Operate(CheckResult result) {
    int index = CurrGuild();
    // Tested here too, because the page's own accept and refuse buttons come straight to this
    // method.
    if (index < 0 || IsOnItsHeels())
        return;
    m_answeredAt = Frame::Time();
    // Read before RemoveApplicant, after which the index would mean the next applicant or nobody.
    uint64_t handle = Applicants()[static_cast<size_t>(index)].hHandle;
    GuildFunction::JoinGuildCheckResult(handle, static_cast<uint8_t>(result), m_chosen);
    GuildManager::SP().RemoveApplicant(m_chosen);
    // Comes back to this page as GuildApplyItemCheckOver, which redraws the list; by then m_chosen
    // is gone from it, so UpdateList chooses anew.
    SendEvent(EEvent::GuildApplyItemCheckOver, handle);
}

void XGuildCheck::GuildApplyItemCheckOver(uint64_t handle) {
    // A handle of 0 names no entry, so there is only the redrawing to do.
    if (handle != 0)
        GuildManager::SP().RemoveApplyItem(handle);
    UpdateList();
}

void XGuildCheck::AnswerAll(CheckResult result) {
    GuildFunction::OneKeyCheckReq(static_cast<int>(result));
    // One request answers for all, and the local list is emptied to match. The loop ends only
    // because each call makes the list shorter. Taking from the back saves moving the others up.
    while (!Applicants().empty())
        GuildManager::SP().RemoveApplicant(Applicants().back().nActorId);
    UpdateList();
}

// --- Who is taken in ---

void XGuildCheck::ShowAutoJoin(int, Arguments) {
    GuildManager::Info guild = GuildManager::SP().GetGuildInfo();
    // Without a guild the mark is hidden. The parameters are there for the event; Show passes
    // empty ones.
    SetShown(m_mark, guild && guild->m_isAutoJoin == 1);
}

void XGuildCheck::OnClickAutoJoin() {
    if (!m_mark)
        return;
    // The mark itself holds the state: it flips at once, and the new value is sent. When
    // Guild_SetAutoCheckFlag comes, ShowAutoJoin sets it again from the guild's data.
    bool isTicked = !m_mark->IsActive();
    m_mark->SetActive(isTicked);
    GuildFunction::SetAutoJoinGuildReq(isTicked ? 1 : 0);
}

void XGuildCheck::OnClickCheckSettingBtn() {
    if (m_settingRoot)
        Made(m_checkSetting, m_settingRoot).Show();
}

DESCRIBE(XGuildCheck) {
    CHILD(_grid).At("scroll/Grid");
    CHILD(m_memberItem).At("checkitem");
    CHILD(m_refuseBtn).At("refuse-btn");
    CHILD(m_acceptBtn).At("accept-btn");
    CHILD(m_refuseAllBtn).At("onekeyRefuse-btn");
    CHILD(m_acceptAllBtn).At("onekeyaccept-btn");
    CHILD(_closeBtn).At("CloseBtn");
    CHILD(m_empty).At("Empty").Optional();
    CHILD(m_checkBox).At("check");
    CHILD(m_mark).At("check/mark");
    CHILD(m_settingBtn).At("setting-btn");
    CHILD(m_settingRoot).At("check-setting");
    CHILD(m_menu).At("btnlist").Optional();
}

} // namespace client
