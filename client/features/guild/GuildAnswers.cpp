// What others want to know of the guild.
#include "client/combat/hud/status/XStatusUI.h"
#include "client/features/chat/text/ChatTypes.h"
#include "client/features/guild/GuildManager.h"
#include "client/handlers/XMsgManager.h"
#include "client/hud/items/ItemFunc.h"
#include "client/ui/services/XBtnListUI.h"
#include "client/ui/services/XItemTip.h"

namespace client {

namespace {

[[maybe_unused]] const bool g_answers = [] {
    ask::isInGuild.AnswerWith([] { return GuildManager::SP().IsMeInGuild(); });
    ask::isGuildMemberOnline.AnswerWith([](uint32_t actorId) { return GuildManager::SP().isMemOnLine(actorId); });
    ask::guildLeader.AnswerWith([] {
        GuildManager::Info guild = GuildManager::SP().GetGuildInfo();
        return guild ? static_cast<uint32_t>(guild->m_leaderID) : 0;
    });
    ask::openGuildAtApplicants.AnswerWith([] { GuildManager::SP().SetOpenShowCheck(true); });
    ask::showsGuildWar.AnswerWith([] { return GuildManager::SP().m_IsShowGuildMainIcon; });

    ask::isGuildStoreOpen.AnswerWith([] { return GuildManager::SP().IsGuildStoreOpen(); });
    ask::guildStoreItem.AnswerWith([](int index) { return Value(GuildManager::SP().GetStoreData(index)); });
    ask::isGuildsOwnGood.AnswerWith(&GuildManager::IsDefaultGood);
    return true;
}();

} // namespace

} // namespace client
