/*
 * Answers what looks there are by joining the wardrobe's table with what XEquipManager and the bag
 * hold at that moment; it keeps no state of its own. The array of kinds turns a Kind into an item
 * type, a request number and two lookups, so its rows must stand in the enum's order. Find, TakeOn
 * and TakeOff get a key and pass it through ModelOf first, because those calls go by the model
 * alone.
 */
#include "client/features/wardrobe/Looks.h"

#include <algorithm>

#include "client/items/OwnThings.h"
#include "client/world/entities/XMainPlayer.h"
#include "protocol/AlmirahSystem.h"
#include "tables/ItemType.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

constexpr uint32_t modelBits = 16;

struct KindFacts {
    uint32_t itemType;
    // The number in requests, which isn't the enum's: Weapon is 0 there and 1 here, Clothes 1 and
    // 0.
    uint8_t requestType;
    XEquipManager::Node (XEquipManager::*find)(int modelId) const;
    XEquipManager::Node (XEquipManager::*worn)() const;
};
constexpr KindFacts kinds[Looks::KindCount] = {
    {ItemType::itWeaponExtend, 1, &XEquipManager::GetWeaponByModelId, &XEquipManager::GetWeaponPutOnItem},
    {ItemType::itFashionDress, 0, &XEquipManager::GetConsumeByModelId, &XEquipManager::GetConsumePutOnItem},
    {ItemType::itFashionSecondWeapon, 2, &XEquipManager::GetSecondWeaponByModelId,
     &XEquipManager::GetSecondWeaponPutOnItem},
};

const XEquipManager& Gear() {
    return XEquipManager::SP();
}

// Of two rows for one model, what stays for good counts, else what stays longer.
bool Outlasts(const XCfgAlmirah& row, const XCfgAlmirah& other) {
    // A duration of 0 is for good: 0 beats 30, 30 beats 7, and nothing beats 0. Between equals the
    // earlier row stays.
    return other.duration() != 0 && (row.duration() == 0 || row.duration() > other.duration());
}

} // namespace

uint32_t Looks::KeyOf(const XCfgAlmirah& row) {
    auto model = static_cast<uint32_t>(row.id());
    // A weapon with effect 2 and model 5 gets 2 << 16 | 5 = 131077. The model must fit into the
    // lower 16 bits, or it would run into the effect.
    return row.type() == Weapon ? static_cast<uint32_t>(row.effect()) << modelBits | model : model;
}

int Looks::ModelOf(int kind, uint32_t key) {
    return static_cast<int>(kind == Weapon ? key & 0xFFFF : key);
}

std::vector<const XCfgAlmirah*> Looks::ForPlayer(int kind) {
    std::vector<const XCfgAlmirah*> rows;
    const XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return rows;
    for (const XCfgAlmirah* row : XCfgAlmirahMgr::SP().Where<&XCfgAlmirah::type>(kind)) {
        if (row->job() != player->Vocation)
            continue;
        // Compares models and not keys, so two weapon rows that differ just in their effect become
        // one.
        auto same = std::ranges::find(rows, row->id(), &XCfgAlmirah::id);
        if (same == rows.end())
            rows.push_back(row);
        else if (Outlasts(*row, **same))
            *same = row;
    }
    std::ranges::stable_sort(rows, {}, [kind](const XCfgAlmirah* row) {
        bool isOwned = Gear().GetAlmirahItem(kind, row->itemid());
        // False sorts before true, so owned looks come first, then the lower rank. Equal ones keep
        // their order.
        return std::pair(!isOwned, row->sortRank());
    });
    return rows;
}

Looks::Node Looks::Find(int kind, uint32_t key) {
    return (Gear().*kinds[kind].find)(ModelOf(kind, key));
}

Looks::Node Looks::Worn(int kind) {
    return (Gear().*kinds[kind].worn)();
}

void Looks::TakeOn(int kind, uint32_t key) {
    AlmirahSystemFunction::TakeOnDressReq(kinds[kind].requestType, static_cast<uint16_t>(ModelOf(kind, key)));
}

void Looks::TakeOff(int kind, uint32_t key) {
    AlmirahSystemFunction::TakeOffDressReq(kinds[kind].requestType, static_cast<uint16_t>(ModelOf(kind, key)));
}

Looks::Items Looks::UsefulItems(int kind) {
    Items items = OwnItems().GetItemListByType(kinds[kind].itemType);
    std::erase_if(items, [kind](const XItemManager::Item& item) {
        const XCfgItem* row = item->CfgItem();
        const XEquipManager::AlmirahNode* node = Gear().GetAlmirahItem(kind, item->wItemId);
        // The test for the node must come before its count is read. Without a player
        // IsFunctionOpen is false, and the list ends up empty.
        return !row || !node || node->nCount >= MaxActivateCount ||
               !IsFunctionOpen(row->UseVocation(), row->UseLevel());
    });
    return items;
}

bool Looks::HasDeposit() {
    XEquipManager::Wardrobe deposit = Gear().GetAllFashionItemList();
    return deposit && !deposit->empty();
}

bool Looks::IsFunctionOpen(int job, int level) {
    const XMainPlayer* player = XMainPlayer::Get();
    return player && player->Vocation == job && player->Level() >= level;
}

} // namespace client
