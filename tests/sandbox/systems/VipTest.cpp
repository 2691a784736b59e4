// What makes players VIPs, and for how long.
#include "sandbox/systems/vip/Vip.h"
#include "protocol/VipRechargeSystem.h"
#include "tests/sandbox/systems/PlayTest.h"

namespace sandbox {

namespace {

class VipTest : public PlayTest {
protected:
    // The character of whoever signed in last, which is Ada as long as she is alone.
    Character& Kept() const { return server->Part<Sessions>().All().back()->player->Kept(); }
    // A refusal shows only in what stays unchanged, so tests compare the level and the yuanbao
    // afterwards.
    void Buy(uint8_t card) {
        ada->Send(client::CVipRechargeSystemBuyMonthCard{.CardType = card});
        Wait();
    }

    Traveller* ada = &SignIn(1);
};

TEST_F(VipTest, CardsGiveALevelAndPointsLiftItFurther) {
    Buy(2);
    EXPECT_EQ(Kept().vip, 0) << "too expensive";
    Tell("money yuanbao 1280");
    Buy(4);
    Buy(9);
    EXPECT_EQ(Kept().yuanbao, 1280) << "these are not for sale";
    // This card costs 980: 1280 - 980 = 300, just enough for card 1. Then 2500 points lift the
    // level above the 4 of the card.
    Buy(2);
    EXPECT_EQ(Kept().vip, 4);
    EXPECT_EQ(Kept().yuanbao, 300);
    Buy(1);
    EXPECT_EQ(Kept().vip, 4) << "a smaller card takes nothing away";
    EXPECT_EQ(Kept().yuanbao, 0);
    Tell("vip-points 2500");
    EXPECT_EQ(Kept().vip, 5);
}

TEST_F(VipTest, WhenACardEndsHisPointsTellHisLevel) {
    Tell("money yuanbao 980");
    Buy(2);
    EXPECT_EQ(Kept().vip, 4);
    EXPECT_EQ(Kept().coins, 50000) << "not bound ones, which no shop takes";
    // Moves the clock on by thirty days instead of waiting; the Wait after it gives the server
    // time to notice. The level falls to 2, not to 0, as his points remain.
    engine::Clock::SetUtcTicks(engine::Clock::UtcTicks() + 30 * 86'400 * engine::Clock::ticksPerSecond);
    Wait();
    EXPECT_EQ(Kept().vip, 2);
}

TEST_F(VipTest, EachCardGivesItsOwnLevelForAllOfItsDays) {
    // Returns what her client has been told, not what the server holds. With 0 days it just waits
    // and looks.
    auto held = [this](int days) { // after so many more
        engine::Clock::SetUtcTicks(engine::Clock::UtcTicks() + days * 86'400 * engine::Clock::ticksPerSecond);
        Wait();
        return ada->Own(client::EPD::PROP_ACTOR_MONTHCARD_TYPE);
    };
    constexpr int silver = 1, jade = 3, none = 0;
    // Two silver cards at 300 each leave 1980 for the jade one.
    Tell("money yuanbao 2580");
    Buy(silver);
    EXPECT_EQ(held(10), silver);
    Buy(jade);
    EXPECT_EQ(held(0), jade);
    Buy(silver);
    EXPECT_THAT(ada->told, testing::Contains("It begins when your Jade Card ends."));
    EXPECT_EQ(held(29), jade);
    EXPECT_EQ(Kept().vip, 6);
    // Jade has run its 30 days and silver goes on: 20 days left of the first card and 30 of the
    // second make 50. So it still holds after 49 more days and has ended after one more.
    EXPECT_EQ(held(1), silver);
    EXPECT_EQ(Kept().vip, 3) << "his points bring more than that card";
    EXPECT_EQ(held(49), silver);
    EXPECT_EQ(held(1), none);
}

TEST_F(VipTest, ALevelBringsWhatItLists) {
    Tell("level 30");
    Tell("vip 5");
    Wait();
    const Player& player = *server->Part<Sessions>().All().back()->player;
    EXPECT_FLOAT_EQ(player.strength.experienceShare, 1.1f);
    auto melt = [&] { // 480 experience, beside its price
        Tell("give 20131");
        // Reads the bag right after Tell, so this depends on the gift being there when Tell
        // returns.
        int64_t before = Kept().experience;
        std::vector<client::CBagSellItem::data_t> sold{{1, Kept().bag.back().series}};
        ada->Send(client::CBagSellItem{.oprType = 2, .data = sold});
        Wait();
        return Kept().experience - before;
    };
    // Level 5 adds 5 percent: 480 * 0.05 = 24.
    EXPECT_EQ(melt(), 480 + 24);
    Tell("vip 5 1");
    Wait(2);
    EXPECT_EQ(melt(), 480) << "his card has ended";
}

TEST_F(VipTest, HighOnesAreAnnounced) {
    SignIn(2);
    Tell("vip Newcomer 2 8");
    // Dropping the client doesn't end its session at once. The server keeps it for a while, so the
    // test waits for it to go, or the second SignIn wouldn't be a new arrival.
    travellers.pop_back();
    Until([this] { return server->Part<Sessions>().All().size() == 1; }, Sessions::patience + 1);
    EXPECT_TRUE(ada->told.empty());
    SignIn(2);
    Wait();
    EXPECT_THAT(ada->told, testing::ElementsAre("Newcomer 2 is here, a VIP of level 8."));
}

TEST_F(VipTest, PointsReachWhoeverIsAway) {
    auto id = static_cast<uint64_t>(server->Part<Sessions>().All().back()->player->id);
    // Nobody has signed in with this id. The points must reach its character and leave Ada's
    // alone.
    AddVipPoints(server->state, id + 1, 300);
    EXPECT_EQ(server->state.Of<Character>(id + 1).vip, 2);
    EXPECT_EQ(Kept().vip, 0);
}

} // namespace

} // namespace sandbox
