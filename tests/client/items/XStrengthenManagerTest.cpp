/*
 * Checks that worn gems are kept by place, taken off by the number they were made with and
 * reported through events, and how a strengthening row is looked up.
 */
#include "client/items/XStrengthenManager.h"

#include "client/core/XEventManager.h"
#include "tests/client/items/ItemsTest.h"

namespace client {

namespace {

TEST_F(ItemsTest, GemsThatHeWearsAreKeptByTheirPlaces) {
    XStrengthenManager& gems = XStrengthenManager::SP();
    std::vector<int> told;
    XEventManager::SP().AddHandler([&told](int event, Arguments) { told.push_back(event); },
                                   {EEvent::Strengthen_TakeOnOffDiamond, EEvent::Equip_TakeOff});
    Item first = Make(ruby, 1);
    gems.AddDiamondList(3, first);
    gems.AddDiamondList(3, Make(opal, 2)); // the place is taken
    EXPECT_EQ(gems.GetDiamondItem(3), first);
    // No worn gem was made with the number 2, so nothing comes off and no event follows.
    gems.TakeOffDiamond(2);
    EXPECT_EQ(told, (std::vector<int>{EEvent::Strengthen_TakeOnOffDiamond}));
    // This sends two more events, one for the gem and one for the equipment.
    gems.TakeOffDiamond(1);
    EXPECT_EQ(gems.GetDiamondItem(3), nullptr);
    EXPECT_EQ(told.size(), 3u);
    gems.AddDiamondList(3, first);
    gems.Reset();
    EXPECT_EQ(gems.GetDiamondItem(3), nullptr);
}

TEST_F(ItemsTest, OfALevelTheLowestByteCounts) {
    const XStrengthenManager& rows = XStrengthenManager::SP();
    // 258 is 256 + 2, so it finds the row of level 2.
    ASSERT_TRUE(rows.GetStrengthenCfg(1, 7, 256 + 2));
    EXPECT_EQ(rows.GetStrengthenCfg(1, 7, 256 + 2)->index(), 3);
    EXPECT_EQ(rows.GetStrengthenCfg(1, 7, 3), nullptr);
}

} // namespace

} // namespace client
