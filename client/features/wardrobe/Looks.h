// The looks of the wardrobe, by their three kinds: which there are for the player, which he owns, and what in his bag
// would make one of those better.
//
// A look is known by its model. Where a figure wears it, a weapon's number also has its effect, in the upper half.
#pragma once

#include <vector>

#include "client/items/XEquipManager.h"
#include "client/items/XItemManager.h"
#include "tables/XCfgAlmirah.h"

namespace client {

class Looks {
public:
    using Node = XEquipManager::Node;
    using Items = XItemManager::Items;

    enum Kind { Weapon, Clothes, SecondWeapon, KindCount }; // as in the table

    // How often the thing of a look can be used; each time makes it better.
    static constexpr int MaxActivateCount = 3;

    static uint32_t KeyOf(const XCfgAlmirah& row);
    static int ModelOf(int kind, uint32_t key);

    // All that his class can wear, each model once. His own come first.
    static std::vector<const XCfgAlmirah*> ForPlayer(int kind);

    // None when he doesn't own it.
    static Node Find(int kind, uint32_t key);
    static Node Worn(int kind);
    static void TakeOn(int kind, uint32_t key);
    static void TakeOff(int kind, uint32_t key);

    // Things in his bag that would make a look of his better.
    static Items UsefulItems(int kind);
    // The server offers points for things that are of no use to him.
    static bool HasDeposit();
    static bool IsFunctionOpen(int job, int level); // to the player
};

} // namespace client
