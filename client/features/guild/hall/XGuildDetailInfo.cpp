/*
 * Shows the player's own guild in five labels, read from GuildManager's guild record. OnCreate
 * fills them once and then listens: GuildInfoUpdate fills them all again, while
 * MyGuildMemberListUpdate rewrites the leader's name alone. Show fills them too, so the page
 * doesn't depend on an event having come before it is opened. The leave dialog is made on the
 * first tap and hidden again whenever the page is shown. Destroy ends the listening before the
 * base class takes the page down.
 */
#include "client/features/guild/hall/XGuildDetailInfo.h"

#include <fmt/format.h>

#include "client/core/ask/GameText.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/members/GuildDetails.h"
#include "client/features/guild/PageParts.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"

namespace client {

namespace {

// Hands the page out as a plain XUIBase, so whoever asks for it need not know this class.
const Answers g_makeGuildDetails(ask::makeGuildDetails,
                                 []() -> std::unique_ptr<XUIBase> { return std::make_unique<XGuildDetailInfo>(); });

} // namespace

void XGuildDetailInfo::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    if (!root)
        return;
    OnTap(m_leaveButton, {this, &XGuildDetailInfo::OnClickExitGuild});
    m_guide.Bind(*root);
    Refresh();
    m_listening.Add(Unpacked(this, &XGuildDetailInfo::GuildInfoUpdate), {EEvent::GuildInfoUpdate});
    m_listening.Add(Unpacked(this, &XGuildDetailInfo::MemberListUpdate), {EEvent::MyGuildMemberListUpdate});
    SetLanguage();
}

void XGuildDetailInfo::SetLanguage() {
    UITools::SetLabels(m_root.Get(), {{"guild-name-title", 8004},
                                      {"guild-leader-title", 8005},
                                      {"guild-level-title", 8006},
                                      {"guild-member-title", 8007},
                                      {"guild-fund-title", 8008}});
}

void XGuildDetailInfo::Show() {
    XUIBase::Show();
    Refresh();
    // A dialog left open last time must not greet the player again; before the first tap there is
    // none to hide.
    if (m_leaveGuild)
        m_leaveGuild->Hide();
}

void XGuildDetailInfo::Destroy() {
    m_listening.End();
    XUIBase::Destroy();
}

// The check for a guild comes before the first write, so the labels are never half old and half
// new. With 12 of 50 members the count reads "12/50"; level 3 reads "3" with text 3005 right
// behind it.
void XGuildDetailInfo::Refresh() {
    constexpr int levelText = 3005;
    GuildManager::Info guild = GuildManager::SP().GetGuildInfo();
    if (!guild)
        return;
    Write(m_guildNameLabel, guild->m_guildName);
    Write(m_guildFund, UITools::Sum(static_cast<uint64_t>(guild->m_guildFund)));
    Write(m_guildLeader, guild->m_leaderName);
    Write(m_guildMember, fmt::format("{}/{}", guild->m_curMemberCount, guild->m_maxMemberCount));
    Write(m_guildLevel, std::to_string(guild->m_level) + ask::text(levelText));
}

// Writes the same label as Refresh, but takes the name from getCutLeaderName instead of the guild
// record, so the event that came last decides which of the two is seen.
void XGuildDetailInfo::MemberListUpdate() {
    Write(m_guildLeader, GuildManager::SP().getCutLeaderName());
}

void XGuildDetailInfo::OnClickExitGuild(SceneObject*) {
    Made(m_leaveGuild, m_leaveRoot).Show();
}

DESCRIBE(XGuildDetailInfo) {
    self.Constructor<>();
    METHOD(OnCreate);
    METHOD(SetShow);
    METHOD(Refresh);
    METHOD(SetLanguage);
    CHILD(m_guildNameLabel).At("guild-name").FirstBelow();
    CHILD(m_guildFund).At("guild-fund").FirstBelow();
    CHILD(m_guildLeader).At("guild-leader").FirstBelow();
    CHILD(m_guildMember).At("guild-member").FirstBelow();
    CHILD(m_guildLevel).At("guild-level").FirstBelow();
    // Beside the list of members, the page has a button of its own for it.
    CHILD(m_leaveButton).At("guild-mesg/btn-bg/btn").Optional();
    CHILD(m_leaveRoot).At("leaveguild").Optional();
}

} // namespace client
