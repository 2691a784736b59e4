/*
 * Drops look around every 0.3 seconds: each settles whether it shows its name among equal
 * neighbours, and asks the server for itself when the main player stands in its cell, or is near
 * and needs it. Appear sets up glow and name and announces the drop by an event. Quality, type and
 * vocation are read from the item table through ObjectId, so that must be set before Appear. A
 * request to pick up changes nothing here, and is repeated at the next look while the player
 * stays.
 */
#include "client/world/entities/things/XDropItem.h"

#include <algorithm>

#include "client/core/XEventManager.h"
#include "client/tables/ScriptRow.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/objects/Frame.h"
#include "protocol/Loot.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

constexpr uint32_t glows[] = {10066, 10067, 10068, 10069, 10070, 10070}; // effects by quality
constexpr float nameHeight = 50;
constexpr double secondsBetweenLooks = 0.3;
constexpr float together = 2;

const EntityKind<XDropItem> g_drops(tagEntityType::enDropItem);

} // namespace

XDropItem::XDropItem(uint64_t handle) : XGameObject(handle) {
    EntityType = EBehaviourType::e_BehaviourType_DropItem;
}

const XCfgItem* XDropItem::DropItemCfg() const {
    return XCfgItemMgr::SP().GetConfig(ObjectId);
}

std::shared_ptr<XLuaRow> XDropItem::ScriptDropItemCfg() const {
    return MakeScriptRow(XCfgItemMgr::SP(), DropItemCfg());
}

int XDropItem::QualityLevel() const {
    const XCfgItem* item = DropItemCfg();
    return item ? item->QualityLevel() : 0;
}

int XDropItem::ItemType() const {
    const XCfgItem* item = DropItemCfg();
    return item ? item->ItemType() : 0;
}

int XDropItem::UseVocation() const {
    const XCfgItem* item = DropItemCfg();
    return item ? item->UseVocation() : 0;
}

// Any one of three is enough: no owner, the main player is the owner, or the owner's time is over.
// Without a main player the first and the last still count.
bool XDropItem::CanPickUp() const {
    XMainPlayer* player = XMainPlayer::Get();
    return OnwerId == 0 || (player && player->DynamicAttrs().GetUInt(EPD::PROP_ENTITY_ID) == OnwerId) ||
           Frame::Time() > CanPickUpTick;
}

// While a script lets it fall, calls are dropped and not remembered. Whoever ends the fall must
// clear IsDropEffPlaying first and then set the visibility.
void XDropItem::SetVisible(bool visible) {
    if (!IsDropEffPlaying && visible != Visible())
        XGameObject::SetVisible(visible);
}

void XDropItem::Appear() {
    XGameObject::Appear();
    Trigger(EAvatarEvent::evtNameHeight, nameHeight);
    Trigger(EAvatarEvent::evtShowBlood, false);
    // A negative quality becomes a huge number in the cast, so one comparison covers both ends: 5
    // takes the last glow, 6 and -1 take none.
    if (auto quality = static_cast<size_t>(QualityLevel()); quality < std::size(glows))
        Trigger(EAvatarEvent::evtSelect, this, glows[quality], true);
    NameOnce();
    SendEvent(EEvent::DropItem_Appear, ID);
}

void XDropItem::NameOnce() {
    const auto& drops = XObjectManager::SP().GetEntityList(tagEntityType::enDropItem);
    // The lowest ID wins, even if it hides its own name. With 5, 8 and 9 in a row, 1.5 apart, 8
    // yields to 5 and 9 yields to 8, though 5 is 3 away from 9. Once 5 waits for removal, 8 takes
    // over at its next look.
    bool isFirst = std::ranges::none_of(drops, [this](const auto& entry) {
        auto* other = dynamic_cast<const XDropItem*>(entry.second.get());
        return other && other->ID < ID && other->ObjectId == ObjectId && !other->IsWaitRemove &&
               XUtil::CalcDistanceXZ(other->Position(), Position()) < together;
    });
    // The new state is stored and compared with the old, so the event goes out only on a change.
    // As m_isNamed begins as true, a first one triggers nothing.
    if (std::exchange(m_isNamed, isFirst) != isFirst)
        Trigger(EAvatarEvent::evtShowName, isFirst);
}

void XDropItem::DisAppear() {
    XGameObject::DisAppear();
    SendEvent(EEvent::DropItem_DisAppear, ID);
}

void XDropItem::Breathe() {
    XGameObject::Breathe();
    if (Frame::Time() <= m_nextLook)
        return;
    m_nextLook = Frame::Time() + secondsBetweenLooks;
    NameOnce();
    const XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    bool isNear = XUtil::CalcDistanceXZ(player->Position(), Position()) <= player->LootAddDis + 1;
    if (!XUtil::IsTheSameCell(player->Position(), Position()) && !(isNear && ask::isItemNeed(*this)))
        return;
    LootFunction::LootDropItem(ID);
    SendEvent(EEvent::DropItem_DisAppear, ID);
}

DESCRIBE(XDropItem) {
    self.Property<&XDropItem::ScriptDropItemCfg>("DropItemCfg");
    FIELD(OnwerId);
    FIELD(CanPickUpTick);
    FIELD(LastLootTime);
    FIELD(IsTempDrop);
    FIELD(IsDropEffPlaying);
    self.Property<&XDropItem::QualityLevel>("QualityLevel");
    self.Property<&XDropItem::ItemType>("ItemType");
    self.Property<&XDropItem::UseVocation>("UseVocation");
    METHOD(CanPickUp);
}

} // namespace client
