// The bag's order, and piles that become one.
#include "client/world/entities/XMainPlayer.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Three gifts of five tonics stay three piles while the player is in the world. When he enters
// again they have become one pile of fifteen, and the belt, though given last, lies before it.
constexpr uint32_t tonic = 40004, belt = 20401;

std::vector<int> Piles() {
    std::vector<int> counts;
    for (const XItemManager::Item& pile : XMainPlayer::Get()->ItemManager().GetItemListByID(tonic))
        counts.push_back(pile->btCount);
    return counts;
}

TEST_F(Play, ABagIsInOrderWhenHeReturns) {
    Enter("ada");
    for (const char* thing : {"give 40004 5", "give 40004 5", "give 40004 5", "give 20401"})
        Run(thing);
    // The belt is asked for last, so its arrival is taken as the sign that the tonics have come
    // too.
    WayIn::Await("his things", [] { return XMainPlayer::Get()->ItemManager().GetItemByID(belt) != nullptr; });
    EXPECT_EQ(Piles(), std::vector({5, 5, 5}));

    StartAgain();
    Enter("ada");
    WayIn::Await("a single pile", [] { return Piles() == std::vector({15}); });
    XItemManager& things = XMainPlayer::Get()->ItemManager();
    EXPECT_LT(things.GetItemByID(belt)->ItemIndex, things.GetItemByID(tonic)->ItemIndex);
}

} // namespace

} // namespace client
