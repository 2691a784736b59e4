// What the game server says about quests.
#include "client/core/XEventManager.h"
#include "protocol/Quest.h"

namespace client {

namespace {

// Only the number of the quest is passed on, not the whole message.
const Hear<SQuestGiveUpQuest> g_givenUp([](const SQuestGiveUpQuest& message) {
    SendEvent(EEvent::RemoveShowQuest, message.nQid);
});
const Hear<SQuestsEntrustOpt> g_entrusted([](const auto& message) { SendEvent(EEvent::EntrustOptBack, message); });
// The content of the message isn't used here; its arrival is enough to close the dialog with the
// NPC.
const Hear<SQuestSendMultiGetBack> g_rewarded([](const auto&) { SendEvent(EEvent::NpcDialog_CloseWin); });
const Hear<SQuestSendFlushStarLevel> g_stars([](const auto& message) {
    SendEvent(EEvent::FlushStarLevelBack, message);
});

} // namespace

} // namespace client
