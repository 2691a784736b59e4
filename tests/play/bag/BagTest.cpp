// What the player has, from the ground into his bag, onto him, and past a new sign-in.
#include "protocol/Bag.h"
#include "client/world/entities/XMainPlayer.h"
#include "protocol/Equip.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Follows a potion and a belt from the bag to their use, finding each by its series and awaiting
// the buff or the equip place that proves it, and then checks that the belt is still worn after a
// restart.
constexpr int belt = 20401, beltPlace = 3, potion = 40001, healing = 201;

// Gives the series of the first match in order of place, or 0 if the bag has none.
uint64_t NumberOf(int item) {
    for (int pos = 0; XItemManager::IsPosValid(XItemManager::Bag, pos); ++pos) {
        XItemManager::Item thing = XMainPlayer::Get()->ItemManager().GetItem(XItemManager::Bag, pos);
        if (thing && thing->wItemId == item)
            return thing->series;
    }
    return 0;
}

TEST_F(Play, WhatHePicksUpHeCanWearAndDrink) {
    Enter("ada");
    Run("drop 40001");
    WayIn::Await("the potion", [] { return CountOf(potion) == 1; });
    Run("give 20401");
    WayIn::Await("the belt", [] { return NumberOf(belt) != 0; });

    BagFunction::SendUseItem(NumberOf(potion), 0, 0, 1);
    WayIn::Await("its use", [] { return XMainPlayer::Get()->BuffOper().GetBuff(healing) != nullptr; });
    EXPECT_EQ(CountOf(potion), 0);
    EquipFunction::TakeOnEquip(NumberOf(belt), 0);
    auto isWorn = [] { return Things().GetItem(XItemManager::Equip, beltPlace) != nullptr; };
    WayIn::Await("his belt", isWorn);
    EXPECT_EQ(NumberOf(belt), 0u);

    StartAgain();
    // Nothing is worn before the sign-in, so the belt seen below has been loaded anew.
    EXPECT_FALSE(isWorn());
    Enter("ada");
    WayIn::Await("his belt again", isWorn);
}

} // namespace

} // namespace client
