// What an item slot stands for. The first four are also boxes of the item store.
#pragma once

namespace client {

enum class ActionIcon_Type {
    ActionIcon_ComDef = -1, // nothing
    ActionIcon_Bag = 0,
    ActionIcon_Equip = 1,
    ActionIcon_Bank = 2,
    ActionIcon_PetEquip = 3,
    ActionIcon_Strengthen = 4,
    ActionIcon_Trade = 5,
    ActionIcon_SubSceneAwardSel = 6,
    ActionIcon_Show = 7, // a kind of thing, by its number
    ActionIcon_Shop = 8,
    ActionIcon_ShopBuyBack = 9,
    ActionIcon_Auction = 10,
    ActionIcon_Mail = 11,
    ActionIcon_SWShop = 12,
    ActionIcon_Sel = 13,
    ActionIcon_TreasureBank = 14,
    ActionIcon_LegendEquip = 16,
    ActionIcon_Num = 17
};

} // namespace client
