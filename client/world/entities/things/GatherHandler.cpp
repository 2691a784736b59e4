// What the game server says about who gathers and digs. The main player sees how long it takes him.
#include "client/core/ask/GameText.h"
#include "client/core/XEventManager.h"
#include "client/script/LuaCalls.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/Find.h"
#include "client/world/entities/things/XGatherObject.h"
#include "protocol/Skill.h"

namespace client {

namespace {

// Quests may have words of their own for it.
void ShowProgress(const XGatherObject& plant, float seconds) {
    // An answer of 1 or more is itself the number of the text to show. With anything lower the
    // event goes out without words, and its receiver gets only the time.
    if (int text = lua::QuestManager::CFindQuestCaijiIndex(plant.ObjectId); text >= 1)
        SendEvent(EEvent::Show_Gather, true, seconds, ask::text(text), false);
    else
        SendEvent(EEvent::Show_Gather, true, seconds);
}

// Both sides must be known here. If the plant is not found, even the gatherer's own clip does not
// start.
const Hear<SSkillStartGather> g_startGather([](const auto& message) {
    auto* gatherer = Find<XCharacter>(message.handle);
    const auto* plant = Find<XGatherObject>(message.TargetHandle);
    if (!gatherer || !plant)
        return;
    gatherer->StartProduct();
    if (gatherer->IsMainPlayer())
        ShowProgress(*plant, message.seconds);
});

// The plant is not needed for the gatherer to stop: it may have left sight by now, and he must not
// stay in his clip.
const Hear<SSkillEndGather> g_endGather([](const auto& message) {
    auto* gatherer = Find<XCharacter>(message.handle);
    if (!gatherer)
        return;
    gatherer->QuitProduct();
    const auto* plant = Find<XGatherObject>(message.TargetHandle);
    if (gatherer->IsMainPlayer()) {
        // XGatherObject::OfferItself set this when it sent the request. While it stands, no plant
        // asks again, so it is cleared here and does not wait to lapse.
        XGatherObject::IsGathering = false;
        ask::noteAutoMove(true);
    } else if (!plant || !plant->IsGuildWarMon()) {
        // When somebody else stops, the display is touched only if he was at a guild war statue.
        return;
    }
    SendEvent(EEvent::Show_Gather, false, 0.0f);
});

const Hear<SSkillStartDig> g_startDig([](const auto& message) {
    auto* digger = Find<XCharacter>(message.handle);
    if (!digger)
        return;
    digger->StartDig();
    if (digger->IsMainPlayer())
        SendEvent(EEvent::IsShowProgress, true, static_cast<float>(message.second), message.vipDigTimes);
});

const Hear<SSkillEndDig> g_endDig([](const auto& message) {
    auto* digger = Find<XCharacter>(message.handle);
    if (!digger)
        return;
    digger->QuitDig();
    // Everybody's clip ends, but the events below concern only the player at this screen.
    if (!digger->IsMainPlayer())
        return;
    SendEvent(EEvent::MiningTip, 0);
    SendEvent(EEvent::ToDigMineTip, true);
    SendEvent(EEvent::Show_Gather, false, 0.0f);
});

} // namespace

} // namespace client
