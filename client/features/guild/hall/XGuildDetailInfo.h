// Who the player's guild is: name, leader, level, members and funds. It stands beside the list of members.
#pragma once

#include <memory>

#include "client/core/Listening.h"
#include "client/features/guild/hall/GuildGuide.h"
#include "client/features/guild/members/XLeaveGuild.h"

namespace client {

class XGuildDetailInfo : public XUIBase {
    DESCRIBED(XGuildDetailInfo, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void Show() override;
    void Destroy() override;
    void Refresh(); // without a guild, all stays as it is
    void SetLanguage();

private:
    void OnClickExitGuild(SceneObject*);
    void GuildInfoUpdate() { Refresh(); }
    void MemberListUpdate();

    Ref<Label> m_guildNameLabel, m_guildFund, m_guildLeader, m_guildMember, m_guildLevel;
    Ref<SceneObject> m_leaveButton, m_leaveRoot;
    std::unique_ptr<XLeaveGuild> m_leaveGuild; // once he has asked for it
    GuildGuide m_guide;
    Listening m_listening;
};

} // namespace client
