// One guild out of the list of all: who it is, what it says about itself, and a button to ask for a place in it.
#pragma once

#include "client/features/guild/GuildManager.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XGuildInfo : public XUIBase {
    DESCRIBED(XGuildInfo, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void ReSetInfo(const GuildManager::Guild& guild);
    void ClearShowInfo();
    // The guild at that place of the list, for scripts. Beyond its end, nothing is shown.
    void ShowPlace(int place);

private:
    void OnClickJoin(SceneObject*) { GuildFunction::JoinGuildApply(m_guildID); }

    uint32_t m_guildID = 0;
    Ref<Label> m_guildNameLabel, m_guildIDLabel, m_guildLeaderLabel, m_guildDeclarationLabel, m_guildConditionLabel;
    Ref<SceneObject> m_joinButton;
};

} // namespace client
