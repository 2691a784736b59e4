/*
 * Checks which drag sources the auction's sell slot accepts, by listening to the events it sends
 * on a drop and a double click.
 */
#include "client/slots/AuctionSlot.h"

#include "client/core/XEventManager.h"
#include "client/slots/XDragMgr.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

TEST(AuctionSlot, TakesOnlyWhatComesOutOfTheBag) {
    CleanWorld world;
    std::vector<std::string> sent;
    XEventManager::SP().AddHandler(
        [&sent](int evt, Arguments args) {
            sent.push_back(fmt::format("{} {} {} {}", evt, args[0].ToText(), args[1].ToText(), args[2].ToText()));
        },
        {EEvent::Bag_SetSprite, EEvent::auction_DragPublish});
    XAuctionSellIcon slot;
    using enum ActionIcon_Type;
    for (ActionIcon_Type source : {ActionIcon_Equip, ActionIcon_Bank, ActionIcon_Bag, ActionIcon_Auction}) {
        XDragMgr::SP().SetSource(source, 12);
        slot.DropIcon(nullptr, nullptr);
        slot.DbClickIcon(nullptr);
    }
    // Eight calls leave four entries: two pairs, each Bag_SetSprite before auction_DragPublish,
    // differing only in the second argument. The 12 is the one given to SetSource.
    EXPECT_EQ(sent,
              (std::vector<std::string>{"1309 5022 0 12", "1480 5022 0 12", "1309 5022 10 12", "1480 5022 10 12"}));
    EXPECT_TRUE(slot.IsCanDrop);
    EXPECT_FALSE(slot.IsCanDrag || slot.IsCanPopMenu || slot.IsCanDBClick);
}

} // namespace

} // namespace client
