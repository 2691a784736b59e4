// What lies on the ground: who lets it fall, takes it or has it vanish is the server's business.
#include "client/core/ask/Sound.h"
#include "client/core/Helper.h"
#include "client/core/text/ColorTable.h"
#include "client/core/XEventManager.h"
#include "client/world/entities/things/XDropItem.h"
#include "client/world/entities/things/XGatherObject.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/objects/Frame.h"
#include "protocol/Loot.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

const Hear<SLootDropItem> g_fall([](const auto& message) { XObjectManager::SP().doCreateDropPacket(message); });
const Hear<SLootDelDropItem> g_vanish([](const auto& message) { XObjectManager::SP().doDelDropPacket(message); });
const Hear<SLootLootSucceed> g_taken([](const auto& message) { XObjectManager::SP().doLootSucceed(message); });

constexpr int fallSound = 20010, takenSound = 20011;

} // namespace

void XObjectManager::doCreateDropPacket(const SLootDropItem& message) {
    const XCfgItem* item = XCfgItemMgr::SP().GetConfig(static_cast<int>(message.ItemID));
    if (!item) {
        Helper::LogError("doCreateDropPacket item id not find  cfgitem" + std::to_string(message.ItemID));
        return;
    }
    // The upper half of a handle names the kind of entity. The static_cast below relies on this
    // test, as nothing else checks what createEntity returns.
    auto kind = static_cast<tagEntityType>(message.ItemHandle >> 32);
    if (kind != tagEntityType::enDropItem)
        return;
    auto* drop = GetObject<XDropItem>(kind, message.ItemHandle);
    // A drop that is still there under this handle is used again and all its fields are set anew.
    // One that waits for removal is on its way out, so another takes its place.
    if (!drop || drop->IsWaitRemove)
        drop = static_cast<XDropItem*>(createEntity(message.ItemHandle));
    drop->SetName(XGameColorDefine::OfQuality(item->QualityLevel()) + std::string(item->Name()) + "[-]");
    // The message's posY is z in the world. The height is 0 for now and is left to PushOnTerrain.
    drop->SetPosition({message.posX, 0, message.posY});
    drop->SetDirection({-90, 0, 0});
    drop->SetModelID(item->DropModelId());
    drop->ObjectId = static_cast<int>(message.ItemID);
    // A drop used again may still be marked as falling, and SetVisible would then ignore the call
    // below.
    drop->IsDropEffPlaying = false;
    drop->SetVisible(true);
    // The owner's time counts from the arrival of the message; CanPickUp compares with the same
    // clock.
    drop->CanPickUpTick = Frame::Time() + message.ownTime;
    drop->OnwerId = message.owerId;
    drop->IsTempDrop = message.isTempDrop;
    drop->PushOnTerrain();
    // Nobody lists it yet while it is told that it appears.
    constexpr double toldBefore = 4;
    // At 100 this becomes 104, and GetDropItem, which wants more than LootInterval since then,
    // gets -4 and skips it. After Appear it is set to 100, so the drop is listed as soon as the
    // clock moves on.
    drop->LastLootTime = Frame::Time() + toldBefore;
    // Number, name and place must be set by now, since Appear looks up the quality and compares
    // the drop with its neighbours.
    drop->Appear();
    ask::playSound(fallSound);
    drop->LastLootTime = Frame::Time();
}

void XObjectManager::doShowDropItem(uint64_t handle) {
    XGameObject* entity = GetObject(handle);
    if (!entity)
        return;
    entity->Trigger(EAvatarEvent::evtShowName, true);
    if (auto* drop = dynamic_cast<XDropItem*>(entity)) {
        constexpr double pause = 0.5;
        // Keeps it off the list of GetDropItem for another half second.
        drop->LastLootTime = Frame::Time() + pause;
        // Must come before SetVisible, which does nothing while this is set.
        drop->IsDropEffPlaying = false;
    }
    entity->SetVisible(true);
}

void XObjectManager::doDelDropPacket(const SLootDelDropItem& message) {
    EntityDisappear(message.ItemHandle);
}

void XObjectManager::doLootSucceed(const SLootLootSucceed& message) {
    XGameObject* entity = GetObject(message.ItemHandle);
    // Whatever handle arrives, the main player is never destroyed by it.
    if (!entity || entity->IsMainPlayer())
        return;
    entity->Destroy();
    // Takes the handle from the message, because the entity is not to be used after Destroy.
    SendEvent(EEvent::DropItem_DisAppear, message.ItemHandle);
    ask::playSound(takenSound);
}

XDropItem* XObjectManager::GetNearestDropItem(float minDistance, const Restrain& restrain) const {
    return dynamic_cast<XDropItem*>(GetNearestEntity(tagEntityType::enDropItem, minDistance, restrain));
}

XGatherObject* XObjectManager::GetNearestGather(float minDistance) const {
    return dynamic_cast<XGatherObject*>(GetNearestEntity(tagEntityType::enGatherMonster, minDistance, {}));
}

std::vector<XDropItem*> XObjectManager::GetDropItem(int x, int y, int nScope) const {
    std::vector<XDropItem*> near;
    for (const auto& [handle, entity] : GetEntityList(tagEntityType::enDropItem)) {
        auto* drop = dynamic_cast<XDropItem*>(entity.get());
        // The area is a square, and places are cut to whole numbers first. Around x 10 with a
        // scope of 2, 12.9 becomes 12 and counts, while 13 does not; y stands for z in the world.
        if (drop && Frame::Time() - drop->LastLootTime > XDropItem::LootInterval &&
            std::abs(static_cast<int>(drop->Position().x) - x) <= nScope &&
            std::abs(static_cast<int>(drop->Position().z) - y) <= nScope)
            near.push_back(drop);
    }
    // The manager still owns these drops, so the pointers hold only as long as the entities do.
    return near;
}

} // namespace client
