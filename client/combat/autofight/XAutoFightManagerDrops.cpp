// What automatic combat picks up, and what it does once a quest has all that it wanted.
#include "client/combat/autofight/XAutoFightManager.h"
#include "client/combat/casting/XSkillSpellManager.h"
#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/script/PlayerSettings.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/world/entities/AttributeChanges.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/things/XDropItem.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/XSceneManager.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgMonster.h"

namespace client {

namespace {

// ItemType of the tables.
enum ItemType {
    Money = 0,
    FirstEquipment = 1,
    FirstOfTwo = 7,
    SecondOfTwo = 10,
    LastEquipment = 28,
    Drug = 103,
    Gem = 105
};

bool IsEquipment(int itemType) {
    return itemType >= FirstEquipment && itemType <= LastEquipment;
}

// The slider of the settings leads from plain gear over each better quality to none at all.
bool IsGoodEnough(int quality) {
    constexpr int none = 5;
    auto least = static_cast<int>(std::lround(ask::sliderValue(SettingFlag::PickUpQuality) * none));
    return quality >= least && least < none;
}

// After the quality of a piece, which the box for all the rest lets through.
bool IsTypeTicked(int itemType) {
    return ask::isSettingTicked(itemType == Gem    ? CheckFlag::AutoPickUpGem
                                : itemType == Drug ? CheckFlag::AutoPickUpDrug
                                                   : CheckFlag::AutoPickUpOther);
}

Routine GoOnWithQuest(int quest) {
    co_await Seconds(XMainPlayer::Get()->GetSkillLeftTime());
    SendEvent(EEvent::Quest_ExcuteQuest, quest);
}

} // namespace

// --- What he wants ---

bool XAutoFightManager::isItemNeed(const XGameObject* entity) const {
    auto* drop = dynamic_cast<const XDropItem*>(entity);
    if (!drop)
        return true;
    if (!ask::isSettingTicked(CheckFlag::AllAutoPickUp))
        return false;
    int type = drop->ItemType();
    if (!IsEquipment(type))
        return IsTypeTicked(type);
    if (!drop->DropItemCfg() || OwnItems().GetEmptyPosNum(XItemManager::Bag) < 1 || !IsGoodEnough(drop->QualityLevel()))
        return false;
    if (type == FirstOfTwo || type == SecondOfTwo)
        return ask::isSettingTicked(CheckFlag::AutoPickUpTwoItem);
    return ask::isSettingTicked(drop->QualityLevel() == 0 ? CheckFlag::AutoPickUpWhiteEquip
                                                          : CheckFlag::AutoPickUpMinBlueEquip) &&
           IsTypeTicked(type);
}

bool XAutoFightManager::canPickup(const XGameObject* entity) const {
    auto* drop = dynamic_cast<const XDropItem*>(entity);
    if (!drop || !drop->CanPickUp())
        return false;
    if (!OwnItems().IsBagFull())
        return true;
    const XCfgItem* row = drop->DropItemCfg();
    if (drop->ItemType() == Money && ask::isSettingTicked(CheckFlag::AutoPickUpGold))
        return true;
    XItemManager::Item pile = row ? OwnItems().GetItemByID(static_cast<uint32_t>(drop->ObjectId)) : nullptr;
    return pile && pile->btCount < row->PileAmount();
}

// --- The list of them ---

void XAutoFightManager::OnDrop(uint64_t handle) {
    XGameObject* drop = XObjectManager::SP().GetObject(handle);
    if (drop && canPickup(drop) && isItemNeed(drop))
        m_drops.push_back(handle);
}

// It also counts as gone once it has asked to be picked up. The server may refuse, since he has run past by then.
void XAutoFightManager::OnDropGone(uint64_t handle) {
    constexpr float answerTime = 1; // seconds
    std::erase(m_drops, handle);
    if (m_bIsAutoFight && XObjectManager::SP().GetObject(handle)) {
        CoroutineManager::DelayFunction(answerTime, [this, handle] {
            if (m_bIsAutoFight && std::ranges::find(m_drops, handle) == m_drops.end())
                OnDrop(handle);
        });
    }
}

void XAutoFightManager::ListDrops(float distance, bool isLoaded) {
    const XMainPlayer* player = XMainPlayer::Get();
    if (!m_bIsAutoFight || !player)
        return;
    m_drops.clear();
    for (const auto& [handle, drop] : XObjectManager::SP().GetEntityList(tagEntityType::enDropItem)) {
        if ((isLoaded ? drop->Visible() : drop->AttVisible()) &&
            XUtil::CalcDistanceXZ(player->Position(), drop->Position()) <= distance && canPickup(drop.get()) &&
            isItemNeed(drop.get()))
            m_drops.push_back(handle);
    }
}

// Those at his feet ask for themselves.
bool XAutoFightManager::GoToDrop(XMainPlayer& player) {
    constexpr float farthest = 30, atHisFeet = 0.5f;
    const XCfgMonster* wanted = XCfgMonsterMgr::SP().GetConfig(m_FightMonsterID);
    bool isGathering = wanted && static_cast<tagEntityType>(wanted->EntityType()) == tagEntityType::enGatherMonster;
    if (m_drops.empty() || isGathering || player.IsSpelling() || !XSkillSpellManager::SP().IsSpell)
        return false;
    const XObjectManager& entities = XObjectManager::SP();
    std::erase_if(m_drops, [&](uint64_t handle) { return !entities.GetObject(handle); });
    const XGameObject* nearest = nullptr;
    float best = farthest;
    for (uint64_t handle : m_drops) {
        const XGameObject& drop = *entities.GetObject(handle);
        float distance = XUtil::CalcDistanceXZ(player.Position(), drop.Position());
        bool isNearer = nearest ? distance < best : distance <= best;
        if (!isNearer || distance <= player.LootAddDis + atHisFeet || !drop.Visible() ||
            XUtil::IsTheSameCell(player.Position(), drop.Position()))
            continue;
        nearest = &drop;
        best = distance;
    }
    if (!nearest)
        return false;
    Vector3 place = nearest->Position();
    XSceneManager::SP().FixTerrainHeight(place);
    return player.NavigateKill(
        0, place, [this] { IsAutoMoveDone = true; }, false);
}

void XAutoFightManager::OnAttributes(int, Arguments args) {
    const auto* changes = ChangesIn(args);
    if (changes && (changes->Has(EPD::PROP_CREATURE_HP) || changes->Has(EPD::PROP_CREATURE_MP)))
        ask::careForHealth();
}

// --- A quest has all that it wanted ---

void XAutoFightManager::OnTargetComplete(int quest) {
    m_pickUp.Stop();
    m_pickUp = CoroutineManager::StartCoroutine(AutoFightStopUntilPickUp(quest));
}

// Automatic combat rests until the last blow has landed, and its drops lie there.
Routine XAutoFightManager::AutoFightStopUntilPickUp(int quest) {
    constexpr double pause = 0.8, longest = 2.5, look = 0.1; // seconds
    constexpr float near = 10;
    double left = std::max(0.0, XMainPlayer::Get()->GetSkillLeftTime());
    co_await Seconds(left);
    m_isPickingUp = true;
    if (left < pause) {
        SetIsAutoFight(false);
        co_await Seconds(pause - left);
        SetIsAutoFight(true);
    }
    ListDrops(near, false);
    for (double rest = longest; rest > 0 && !m_drops.empty(); rest -= look)
        co_await Seconds(look);
    m_isPickingUp = false;
    SetIsAutoFight(false);
    CoroutineManager::StartCoroutine(GoOnWithQuest(quest));
}

} // namespace client
