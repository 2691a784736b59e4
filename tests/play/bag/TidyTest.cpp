// The bag's order, and piles that become one.
#include "client/items/XItemManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "protocol/Storage.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Gives the player several piles of one item and checks that they are joined, in the bag when he
// signs in again and in the bank when he asks for it. Piles reads the client's slots in order, so
// one comparison covers both the sizes and their sequence. ExpectNoGap then checks what Piles
// cannot see.
constexpr uint32_t tonic = 40004, belt = 20401;

std::vector<int> Piles(int box = XItemManager::Bag) {
    std::vector<int> counts;
    const XItemManager& things = XMainPlayer::Get()->ItemManager();
    for (int pos = 0; XItemManager::IsPosValid(box, pos); ++pos) {
        // Empty slots are skipped, so the list looks the same with or without gaps.
        if (XItemManager::Item pile = things.GetItem(box, pos); pile && pile->wItemId == tonic)
            counts.push_back(pile->btCount);
    }
    return counts;
}

// Whatever was joined to others.
void ExpectNoGap(int box) {
    StepFor(0.5);
    const XItemManager& things = XMainPlayer::Get()->ItemManager();
    // Items in slots 0, 1 and 2 give 3 on both sides; items in 0 and 2 give 1 against 2.
    EXPECT_EQ(things.GetEmptyPosNoPile(box), things.GetCurItemSpaceCount(box));
}

TEST_F(Play, ABagIsInOrderWhenHeReturns) {
    Enter("ada");
    for (const char* thing : {"give 40004 5", "give 40004 5", "give 40004 5", "give 20401"})
        Run(thing);
    // The belt is given last, so the tonics are there when it is.
    WayIn::Await("his things", [] { return XMainPlayer::Get()->ItemManager().GetItemByID(belt) != nullptr; });
    EXPECT_EQ(Piles(), std::vector({5, 5, 5}));

    StartAgain();
    Enter("ada");
    WayIn::Await("a single pile", [] { return Piles() == std::vector({15}); });
    XItemManager& things = XMainPlayer::Get()->ItemManager();
    EXPECT_LT(things.GetItemByID(belt)->ItemIndex, things.GetItemByID(tonic)->ItemIndex);
    ExpectNoGap(XItemManager::Bag);
}

TEST_F(Play, ATidyBankHoldsPilesThatAreJoined) {
    Enter("ada");
    for (int count : {5, 5, 18})
        Run(fmt::format("give 40004 {}", count));
    WayIn::Await("his things", [] { return Piles().size() == 3; });
    StorageFunction::StorageGetItems(1);
    // Deposits go by series, since all three piles share one item id.
    for (const XItemManager::Item& pile : Things().GetItemListByID(tonic))
        StorageFunction::DoDeposit(1, pile->series);
    WayIn::Await("them in the bank", [] { return Piles(XItemManager::Bank).size() == 3; });
    Things().doTidyBag(XItemManager::Bank);
    // The two fives become 10, and the 18 stays whole.
    WayIn::Await("two piles", [] { return Piles(XItemManager::Bank) == std::vector({10, 18}); });
    EXPECT_TRUE(Piles().empty());
    ExpectNoGap(XItemManager::Bank);
}

} // namespace

} // namespace client
