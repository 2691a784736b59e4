/*
 * Shows the player's own place in the guild: his post, his contribution, the newest state of the
 * log, and buttons to dialogs and other pages. OnCreate ties the buttons, adds more from the table
 * XCfgLuaBtnEvent and starts listening. Refresh handles post, log and the layout for officers, on
 * each Show and member list update; UpdateGuildDonateShow handles the contribution, on guild and
 * attribute events. Dialogs for leaving and donating are made when tapped, the notice and detail
 * parts in InitPageBtnList. Destroy ends the listening first, then takes down parts that were
 * made.
 */
#include "client/features/guild/hall/XMyGuildInfo.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/PageParts.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/world/entities/AttributeChanges.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/Sprite.h"
#include "tables/XCfgLuaBtnEvent.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// Makes the page known under EGuildState::MyGuildInfo, together with its template.
const GuildPages::Known<XMyGuildInfo> g_page(EGuildState::MyGuildInfo, {62700, "62700"});

// Officers have one button more, below these two.
constexpr float donateHeight = -85.2f, listHeight = -141.3f, lowestHeight = -207.6f, buttonsAcross = 555.5f;

} // namespace

void XMyGuildInfo::OnCreate(SceneObject* root) {
    XGuildPage::OnCreate(root);
    if (!root)
        return;
    // This and AddTableButtons search below m_root without a check of their own, so they must stay
    // behind the check of root.
    PrepareButtons();
    if (m_eventLabel)
        m_eventLabel->SetText("");
    AddTableButtons();
    UpdateGuildDonateShow();
    m_listening.Add(Unpacked(this, &XMyGuildInfo::Refresh), {EEvent::MyGuildMemberListUpdate});
    m_listening.Add(Unpacked(this, &XMyGuildInfo::UpdateGuildDonateShow), {EEvent::GuildInfoUpdate});
    // The contribution is the player's attribute and can change without any guild event, hence a
    // listener of its own.
    m_listening.Add(OfAttribute(EPD::PROP_ACTOR_GUILDEXP, {this, &XMyGuildInfo::UpdateGuildDonateShow}),
                    {EEvent::Main_PropNumber});
    SetLanguage();
    if (m_mine)
        m_guide.Bind(*m_mine);
}

void XMyGuildInfo::SetLanguage() {
    UITools::SetLabels(m_root.Get(), {{"notice-page/tex", 8001},
                                      {"notice-page/guild-notice-title", 8002},
                                      {"guild-info-title", 8000},
                                      {"my-page/list-btn/Label", 8009},
                                      {"my-page/check-btn/Label", 8010},
                                      {"my-page/donate-btn/Label", 8011},
                                      {"my-page/mypostitle", 8012},
                                      {"my-page/mycontributetitle", 8013},
                                      {"my-page/mychannel", 8014},
                                      {"my-page/channel/Label", 8015},
                                      {"my-page/channel/uilabel", 8015},
                                      {"my-page/my-info-title", 8016}});
    UITools::SetLabels(m_root.Get(), {{"btn-page/roleinfo-btn/Label", 15293},
                                      {"btn-page/event-btn/Label", 13274},
                                      {"btn-page/store-btn/Label", 4064},
                                      {"btn-page/activity-btn/Label", 627800},
                                      {"btn-page/leave-btn/Label", 8037}});
}

// These buttons are found by path and tied once. Those that Refresh moves or hides are held as
// members besides.
void XMyGuildInfo::PrepareButtons() {
    const std::pair<const char*, void (XMyGuildInfo::*)(SceneObject*)> buttons[] = {
        {"btn-page/leave-btn", &XMyGuildInfo::OnClickExitGuild},
        {"my-page/list-btn", &XMyGuildInfo::OnClickListBtn},
        {"btn-page/roleinfo-btn", &XMyGuildInfo::OnClickRoleInfoBtn},
        {"btn-page/event-btn", &XMyGuildInfo::OnClickEventBtn},
        {"my-page/check-btn", &XMyGuildInfo::OnClickCheckBtn},
        {"btn-page/store-btn", &XMyGuildInfo::OnClickStoreBtn},
        {"btn-page/activity-btn", &XMyGuildInfo::OnClickActivityBtn},
        {"my-page/donate-btn", &XMyGuildInfo::OnClickDonateBtn},
    };
    for (const auto& [path, act] : buttons)
        OnTap(m_root->Find(path), {this, act});
}

// They look like the one for the log, with a picture and a word of their own.
void XMyGuildInfo::AddTableButtons() {
    // The button for the log is the pattern for the copies; without it none are added.
    SceneObject* first = m_root->Find("btn-page/event-btn");
    if (!first)
        return;
    for (const XCfgLuaBtnEvent& row : XCfgLuaBtnEventMgr::SP().Rows()) {
        // The table serves other panels as well; only rows for the guild's panel become buttons
        // here.
        if (row.panelId() != EUIPanel::eGuildUI)
            continue;
        SceneObject& button = *Copy(*first, first->Parent());
        button.SetLocalPosition(Vector3(0));
        // The tag serves twice: as the copy's name, which also keeps SetLanguage from finding a
        // copy under the path of the first button, and, read as a number, as the number of its
        // text. A tag that is no number asks for text 0.
        button.SetName(std::string(row.btnTag()));
        if (auto* picture = button.GetComponent<Sprite>())
            picture->SetPictureName(std::string(row.btnName()));
        if (auto* word = button.GetComponentBelow<Label>(true))
            word->SetText(ask::text(ParseNumber<int>(row.btnTag()).value_or(0)));
        // The action holds the event and its parameter, taken from the row now, so the tap doesn't
        // have to look into the table again.
        OnTap(&button, [event = row.eventId(), param = row.param()] { SendEvent(event, param); });
    }
}

void XMyGuildInfo::Show() {
    XGuildPage::Show();
    // Brings post, buttons and log up to date; the contribution is left to its own events.
    Refresh();
}

void XMyGuildInfo::Destroy() {
    // Ended before the parts go, so that no event reaches the page while it is being taken down.
    m_listening.End();
    const std::initializer_list<XUIBase*> parts = {m_guildDonate.get(), m_noticePage.get(), m_detailInfo.get()};
    for (XUIBase* part : parts) {
        // A part is null if its dialog was never opened or the template has no root for it.
        if (part)
            part->Destroy();
    }
    XGuildPage::Destroy();
}

// Both roots are optional in the template; where one is missing, its part is not made and stays
// null.
void XMyGuildInfo::InitPageBtnList() {
    if (m_noticeRoot)
        Made(m_noticePage, m_noticeRoot);
    if (m_detailRoot)
        Made(m_detailInfo, m_detailRoot);
}

// --- What it shows ---

void XMyGuildInfo::Refresh() {
    const GuildManager& guild = GuildManager::SP();
    if (m_posLabel)
        m_posLabel->SetText(GuildManager::GetMemberPosStr(static_cast<GuildMemberPos>(guild.GetMeSocial())));
    // Officers have the donate button at -85.2 and the list button at -141.3. For others both
    // stand one step lower, at -141.3 and -207.6, because the check button and its two backgrounds
    // are hidden. Positions are set each time, so a promotion or its loss shows at the next
    // Refresh.
    bool isOfficer = guild.IsMeLeader();
    if (m_donateBtn)
        m_donateBtn->SetLocalPosition({buttonsAcross, isOfficer ? donateHeight : listHeight, 0});
    if (m_listBtn)
        m_listBtn->SetLocalPosition({buttonsAcross, isOfficer ? listHeight : lowestHeight, 0});
    for (const Ref<SceneObject>* part : {&m_checkBtn, &m_bgSprite1, &m_bgSprite2})
        SetShown(*part, isOfficer);
    // Only the log is left after this point; anything that doesn't need the label belongs above
    // it.
    if (!m_eventLabel)
        return;
    constexpr size_t mostLines = 4;
    std::string lines;
    const std::vector<GuildManager::LogEntry>& log = guild.GetLogList();
    // Takes at most four entries from the front of the log, in its order: of 6 the first four, of
    // 2 both. Each ends with a line break, and an empty log empties the label.
    for (size_t i = 0; i < std::min(log.size(), mostLines); ++i)
        lines += std::string(log[i].desc) + "\n";
    m_eventLabel->SetText(lines);
}

void XMyGuildInfo::UpdateGuildDonateShow() {
    // Uses the same source as the donation dialog, so both show the same sum.
    if (m_contribution)
        m_contribution->SetText(std::to_string(XGuildDonate::OwnContribution()));
}

// --- Buttons ---

void XMyGuildInfo::OnClickExitGuild(SceneObject*) {
    // The dialog is made on its root at the first tap and kept in m_leaveGuild, so later taps only
    // show it again.
    Made(m_leaveGuild, m_leaveRoot).Show();
}

void XMyGuildInfo::OnClickDonateBtn(SceneObject*) {
    // Kept in m_guildDonate after the first tap, which is also where Destroy finds it.
    Made(m_guildDonate, m_donateRoot).Show();
}

DESCRIBE(XMyGuildInfo) {
    self.Constructor<>();
    METHOD(OnCreate);
    METHOD(SetShow);
    METHOD(Refresh);
    METHOD(UpdateGuildDonateShow);
    METHOD(InitPageBtnList);
    CHILD(m_mine).At("my-page");
    CHILD(m_posLabel).At("my-page/mypos");
    CHILD(m_contribution).At("my-page/mycontribute");
    CHILD(m_eventLabel).At("my-page/eventLabel");
    CHILD(m_donateBtn).At("my-page/donate-btn");
    CHILD(m_listBtn).At("my-page/list-btn");
    CHILD(m_checkBtn).At("my-page/check-btn");
    CHILD(m_bgSprite1).At("my-page/bg1");
    CHILD(m_bgSprite2).At("my-page/bg2");
    CHILD(m_donateRoot).At("my-page/donate-bg");
    CHILD(m_leaveRoot).At("leaveguild");
    // Optional, as are the details below; InitPageBtnList checks both before it makes their parts.
    CHILD(m_noticeRoot).At("notice-page").Optional();
    CHILD(m_detailRoot).At("guild-detailinfo").Optional();
}

} // namespace client
