/*
 * Checks what the client knows of charge activities: when they open and close, which gifts and
 * rewards the character already has, and which rows belong to a type of group purchase. The
 * manager is a singleton that is filled through its setters, and the tests ask it afterwards,
 * against a fixed server time. Part of its state belongs to the character and goes with a reset,
 * while the opening times stay.
 */
#include "client/features/vip/charge/XChargeActivityManager.h"

#include "client/core/time/DateTime.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "tests/client/tables/TextTable.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

class ChargeActivities : public testing::Test {
protected:
    ChargeActivities() {
        XObjectManager::SP().SetMainPlayer(&player);
        GlobalData::SetG_ServerTime(now);
    }

    static constexpr int day = 86400, now = 1'800'000'000;
    CleanWorld world;
    XMainPlayer player;
    XChargeActivityManager& manager = XChargeActivityManager::SP();
};

TEST_F(ChargeActivities, TheyAreOpenUntilTheirLastDayEnds) {
    // lastTime counts days from openTime. Two days from now - 2 * 86400 end exactly at now, which
    // is already closed; three leave one more day. The beginning isn't asked for, so the first
    // case is open although it starts in an hour.
    const struct {
        int openTime, lastTime;
        bool isOpen;
    } cases[] = {{now + 3600, 1, true},
                 {now - 2 * day, 2, false},
                 {now - 2 * day, 3, true},
                 {now, 2'000'000'000, true}, // more seconds than 32 bits hold
                 {now, 0, false}};
    std::vector<XChargeActivityManager::OpenTime> times;
    for (const auto& expected : cases)
        times.push_back({expected.openTime, expected.lastTime});
    manager.SetChargeOpenTimeList(times);
    for (int i = 0; i < 5; ++i)
        EXPECT_EQ(manager.IsChargeActivityOpen(i), cases[i].isOpen) << i;
    EXPECT_FALSE(manager.IsChargeActivityOpen(5));
    EXPECT_FALSE(manager.IsChargeActivityOpen(-1));
    // An index outside the list gives an empty text for either time.
    EXPECT_EQ(manager.GetCloseTime(5) + manager.GetOpenTime(-1), "");
    // 2,000,000,000 days end millions of years ahead, yet the text keeps the 19 characters of an
    // ordinary time.
    EXPECT_EQ(manager.GetCloseTime(3).size(), 19u);
}

TEST_F(ChargeActivities, TheTimesAreTheDevices) {
    auto midnight = static_cast<int>(DateTime::Local(2026, 5, 1).UnixTime());
    manager.SetChargeOpenTimeList(std::vector<XChargeActivityManager::OpenTime>{{midnight, 3}});
    EXPECT_EQ(manager.GetOpenTime(0), "2026.05.01 00:00:00");
    // Three days from 1 May end at midnight before 4 May, and the closing time is told two seconds
    // earlier.
    EXPECT_EQ(manager.GetCloseTime(0), "2026.05.03 23:59:58");
}

TEST_F(ChargeActivities, AnotherCharacterCanBuyTheGiftsAgain) {
    // Type 5 comes twice, and its later state, 1, wins. For type 1 the 0 in this list doesn't
    // count: its state is read from the player's ChargeGiftBagState.
    manager.setChargeBuyStates(std::vector<XChargeActivityManager::GiftState>{{5, 0}, {6, 1}, {5, 1}, {1, 0}});
    player.ChargeGiftBagState = 1;
    EXPECT_EQ(manager.getChargeBuyStateByChargeType(5), 1) << "the latest counts";
    EXPECT_EQ(manager.getChargeBuyStateByChargeType(1), 1) << "the server tells it by itself";
    EXPECT_EQ(manager.getChargeBuyStateByChargeType(7), XChargeActivityManager::unknownGift);
    manager.SetChargeOpenTimeList(std::vector<XChargeActivityManager::OpenTime>{{now, 3}});
    manager.SetChargeData(1, 2, 3, 4, 1, 1u << 31, 2);
    EXPECT_TRUE(manager.IsTotalChargeRewardGet(31));
    // 1u << 31 has bit 31 alone; 63, which is 32 + 31, gets the same answer as 31.
    EXPECT_TRUE(manager.IsTotalChargeRewardGet(63));
    EXPECT_FALSE(manager.IsTotalCostRewardGet(0));

    XUIManager::SP().Reset();
    EXPECT_NE(manager.getChargeBuyStateByChargeType(1), 1);
    EXPECT_NE(manager.getChargeBuyStateByChargeType(5), 1);
    EXPECT_EQ(manager.GetTotalCost(), 0);
    EXPECT_FALSE(manager.IsTotalChargeRewardGet(31));
    // The opening times are not the character's, so they outlast the reset.
    EXPECT_NE(manager.GetOpenTime(0), "");
}

TEST_F(ChargeActivities, RewardsOfGroupPurchasesAreFoundByTheirType) {
    test::FillTable<XCfgGroupBuy>("\nid int\tgroupBuyType int\n1\t2\n2\t1\n3\t2\n");
    ASSERT_TRUE(manager.GetGroupBuyList(2));
    EXPECT_EQ(manager.GetGroupBuyList(2)->size(), 2u);
    // Rows 1 and 3 are of type 2 and keep the order of the table; a type without rows gives no
    // list at all.
    EXPECT_EQ(manager.GetGroupBuyList(2)->back()->id(), 3);
    EXPECT_FALSE(manager.GetGroupBuyList(3));
}

} // namespace

} // namespace client
