// The wardrobe: pieces that give the player another look.
#include <algorithm>

#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Things.h"
#include "client/core/XEventManager.h"
#include "client/items/XEquipManager.h"
#include "client/items/XItemManager.h"
#include "core/EPD.h"
#include "tables/XCfgAlmirah.h"

namespace client {

namespace {

// What he looks like, by the list.
constexpr int appearances[] = {EPD::PROP_ACTOR_WEAPONAPPEARANCE, EPD::PROP_ENTITY_MODELID,
                               EPD::PROP_ACTOR_SECONDWEAPONAPPEARANCE};

// A piece that isn't in the list gives no answer at all, which keeps it apart from a piece whose
// count is 0.
const Answers g_wardrobeCount(ask::wardrobeCount, [](int list, int itemId) {
    const XEquipManager::AlmirahNode* piece = XEquipManager::SP().GetAlmirahItem(list, itemId);
    return piece ? std::optional(static_cast<int>(piece->nCount)) : std::nullopt;
});

} // namespace

// Replaces the whole list with the server's records. The container is made once and then emptied
// and refilled, so whoever shares it sees the new pieces, while a node handed out earlier lives on
// with its old values. The record's values go into the node by position, so their order here has
// to follow that of AlmirahNode.
template <class Record>
void XEquipManager::Fill(WardrobeList list, const MessageList<Record>& records) {
    Wardrobe& nodes = m_own.wardrobe[list];
    if (!nodes)
        nodes = std::make_shared<Nodes>();
    nodes->clear();
    for (const Record& record : records)
        nodes->push_back(std::make_shared<AlmirahNode>(
            AlmirahNode{record.btTakeOn, record.nModelId, record.nTime, record.nItemId, record.nCount}));
}

// All four lists are filled before the event goes out, so a listener never finds new clothes next
// to old weapons.
void XEquipManager::HandleInitDressesDataResp(const MessageList<Message::consumeArray_t>& consumeArray,
                                              const MessageList<Message::weaponArray_t>& weaponArray,
                                              const MessageList<Message::secondweaponArray_t>& secondweaponArray,
                                              const MessageList<Message::FashionList_t>& fashionList) {
    Fill(Clothes, consumeArray);
    Fill(Weapons, weaponArray);
    Fill(SecondWeapons, secondweaponArray);
    Fill(All, fashionList);
    SendEvent(EEvent::MirachListRefresh);
}

// --- Pieces ---

template <class Accepts>
XEquipManager::Node XEquipManager::FindNode(WardrobeList list, Accepts accepts) const {
    const Wardrobe& nodes = m_own.wardrobe[list];
    // A list has no container until Fill has run for it once; until then nothing is found.
    if (!nodes)
        return nullptr;
    auto found = std::ranges::find_if(*nodes, [&accepts](const Node& node) { return accepts(*node); });
    // The caller shares the node with the list; it isn't a copy.
    return found == nodes->end() ? nullptr : *found;
}

XEquipManager::Node XEquipManager::FindWorn(WardrobeList list) const {
    return FindNode(list, [](const AlmirahNode& node) { return node.btTakeOn == 1; });
}

XEquipManager::Node XEquipManager::FindModel(WardrobeList list, int modelId) const {
    return FindNode(list, [modelId](const AlmirahNode& node) { return node.nModelId == modelId; });
}

// An item has a look for each class.
XEquipManager::Node XEquipManager::FindItem(WardrobeList list, int itemId) const {
    // The id of each table row for this item is the model id that the nodes carry. When he has
    // several of these looks, the order of the rows decides which one is given.
    for (const XCfgAlmirah* look : XCfgAlmirahMgr::SP().Where<&XCfgAlmirah::itemid>(itemId)) {
        if (Node node = FindModel(list, look->id()))
            return node;
    }
    return nullptr;
}

// Counts the nodes in the list that are looks of this item, not their nCount: two of its looks in
// the list give 2, whatever their counts are.
int XEquipManager::CountItem(WardrobeList list, int itemId) const {
    ptrdiff_t count = 0;
    for (const XCfgAlmirah* look : XCfgAlmirahMgr::SP().Where<&XCfgAlmirah::itemid>(itemId)) {
        if (const Wardrobe& nodes = m_own.wardrobe[list])
            count += std::ranges::count(*nodes, look->id(), [](const Node& node) { return int{node->nModelId}; });
    }
    return static_cast<int>(count);
}

// The list is used as the index into the appearances without a check, so only the values 0 to 2
// may come in here.
bool XEquipManager::LooksLike(WardrobeList list, int modelId) {
    return ask::ownAttribute(appearances[list]) == modelId;
}

// True for a piece that he has in the list but doesn't show at the moment.
bool XEquipManager::IsActive(WardrobeList list, int modelId) const {
    return !LooksLike(list, modelId) && FindModel(list, modelId);
}

// One look of this type is enough if its item lies in the main player's bag. A type without rows
// gives false.
bool XEquipManager::IsItemCanActive(int type) const {
    return std::ranges::any_of(XCfgAlmirahMgr::SP().Where<&XCfgAlmirah::type>(type), [](const XCfgAlmirah* look) {
        return XItemManager::IsItemExistCheckItemId(look->itemid());
    });
}

// The casts cut the type to 8 bits and the model to 16, so larger numbers would arrive as others:
// 65537 as 1. The btTakeOn marks of the lists aren't touched here.
void XEquipManager::TakeOnFashionEquip(int type, int modelId) {
    AlmirahSystemFunction::TakeOnDressReq(static_cast<uint8_t>(type), static_cast<uint16_t>(modelId));
}

void XEquipManager::TakeOffFashionEquip(int type, int modelId) {
    AlmirahSystemFunction::TakeOffDressReq(static_cast<uint8_t>(type), static_cast<uint16_t>(modelId));
}

} // namespace client
