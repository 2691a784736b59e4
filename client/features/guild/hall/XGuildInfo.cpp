/*
 * Shows one guild of the list and applies for a place in it. ReSetInfo fills the labels and keeps
 * the guild's number in m_guildID, which the join button sends; ClearShowInfo empties both.
 * ShowPlace picks between the two by a place in GuildManager's list.
 */
#include "client/features/guild/hall/XGuildInfo.h"

#include "client/ui/Parts.h"

namespace client {

void XGuildInfo::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    m_guildID = 0;
    OnTap(m_joinButton, {this, &XGuildInfo::OnClickJoin});
}

void XGuildInfo::ReSetInfo(const GuildManager::Guild& guild) {
    m_guildID = guild.guildID;
    Write(m_guildNameLabel, std::string(guild.guildName));
    Write(m_guildIDLabel, std::to_string(guild.guildID));
    Write(m_guildLeaderLabel, std::string(guild.leaderName));
    Write(m_guildDeclarationLabel, std::string(guild.outNotice));
}

void XGuildInfo::ClearShowInfo() {
    // The number goes with the text, so the button doesn't keep applying to a guild no longer
    // shown.
    m_guildID = 0;
    for (const Ref<Label>* label :
         {&m_guildNameLabel, &m_guildIDLabel, &m_guildLeaderLabel, &m_guildDeclarationLabel, &m_guildConditionLabel})
        Write(*label, "");
}

void XGuildInfo::ShowPlace(int place) {
    const std::vector<GuildManager::Guild>& guilds = GuildManager::SP().Guilds();
    // With 3 guilds, places 0 to 2 show one, while -1 and 3 clear the page. std::ssize is signed,
    // so a negative place is compared as it is.
    if (place >= 0 && place < std::ssize(guilds))
        ReSetInfo(guilds[static_cast<size_t>(place)]);
    else
        ClearShowInfo();
}

DESCRIBE(XGuildInfo) {
    self.Constructor<>();
    METHOD(OnCreate);
    METHOD(SetShow);
    METHOD(ReSetInfo);
    METHOD(ClearShowInfo);
    METHOD(ShowPlace);
    CHILD(m_guildNameLabel).At("title/name").FirstBelow();
    CHILD(m_guildIDLabel).At("guild-id").FirstBelow();
    CHILD(m_guildLeaderLabel).At("guild-leader").FirstBelow();
    CHILD(m_guildDeclarationLabel).At("guild-declaration").FirstBelow();
    CHILD(m_guildConditionLabel).At("condition").FirstBelow();
    CHILD(m_joinButton).At("btn-bg/btn");
}

} // namespace client
