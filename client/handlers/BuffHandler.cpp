// Who carries which buffs, as the server says.
#include "client/core/XEventManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "protocol/Buff.h"

namespace client {

namespace {

XCharacter* Find(uint64_t handle) {
    return dynamic_cast<XCharacter*>(XObjectManager::SP().GetObject(handle));
}

const Hear<SBuffAddBuff> g_add([](const auto& message) {
    if (XCharacter* character = Find(message.Handle))
        character->BuffOper()->AddBuff(message.BuffId, message.RestTime, message.valueAddTimes);
});

const Hear<SBuffDeleteBuff> g_delete([](const auto& message) {
    if (XCharacter* character = Find(message.Handle))
        character->BuffOper()->RemoveBuff(message.Id);
});

const Hear<SBuffSendLeftCount> g_left([](const auto& message) {
    XEventManager::SP().SendEvent(EEvent::Buff_RereshLeftCount, message.BuffId, message.LeftCount);
});

const Hear<SBuffEntityBuffListResp> g_all([](const auto& message) {
    XCharacter* character = message.handle ? Find(message.handle) : XMainPlayer::Get();
    if (!character)
        return;
    character->BuffOper()->Clear();
    XEventManager::SP().SendEvent(EEvent::buff_ChangeCount, character->ID, 0);
    for (const auto& buff : message.buffData)
        character->BuffOper()->AddBuff(buff.buffId, buff.restTime, 1);
});

} // namespace

} // namespace client
