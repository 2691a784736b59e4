// What the game server says about things on the ground.
#include "client/world/entities/XObjectManager.h"
#include "protocol/Loot.h"

namespace client {

namespace {

const Hear<SLootDropItem> g_fall([](const auto& message) { XObjectManager::SP().doCreateDropPacket(message); });
const Hear<SLootDelDropItem> g_vanish([](const auto& message) { XObjectManager::SP().doDelDropPacket(message); });
const Hear<SLootLootSucceed> g_taken([](const auto& message) { XObjectManager::SP().doLootSucceed(message); });

} // namespace

} // namespace client
