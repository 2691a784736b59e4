// Where members give coins and yuanbao to their guild, and see what both sides gain by it. It lies over the player's
// own place in the guild.
#pragma once

#include <memory>

#include "client/core/Listening.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/hall/XGuildDonateItem.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XGuildDonate : public XUIBase {
    DESCRIBED(XGuildDonate, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void Destroy() override;
    void UpdateGuildDonateShow();
    // Which guild it is about, for whoever keeps it in mind here.
    void ReSetInfo(const GuildManager::Guild& guild) { m_guildID = guild.guildID; }
    void ClearShowInfo() { m_guildID = 0; }

    // What the player has earned by all his gifts and not spent yet.
    static uint32_t OwnContribution();

private:
    void SetLanguage();
    void OnClickCloseBtn(SceneObject*) { Hide(); }
    void OnClickDonateBtn(SceneObject*);
    void OnGuildDonateChange() { UpdateGuildDonateShow(); }

    uint32_t m_guildID = 0;
    std::unique_ptr<XGuildDonateItem> m_donateCoinItem, m_donateDiamondItem;
    Ref<Label> m_guildMyDonate, m_guildCoin, m_alreadyDonate, m_canDonate;
    Ref<SceneObject> m_coinRow, m_diamondRow, m_closeBtn, m_donateBtn;
    Listening m_listening;
};

} // namespace client
