// What begins and ends by the clock, whoever is there to see it.
#include "client/core/time/DateTime.h"
#include "protocol/Activity.h"
#include "protocol/ActivitySystem.h"
#include "sandbox/systems/activities/Activity.h"
#include "tests/sandbox/systems/PlayTest.h"

namespace sandbox {

namespace {

using namespace client;
using engine::Clock;

// Moves the clock by hand, so that hours pass at once and each test begins at a known time.
class ActivitiesTest : public PlayTest {
protected:
    // Days are in July 2026, where the 4th is a Saturday and the 5th a Sunday. The time is UTC, so
    // tests that need the hours of the place set the offset to 0 first.
    static void SetTime(int day, int hour, int minute = 0) {
        Clock::SetUtcTicks(DateTime(2026, 7, day, hour, minute, 0, DateTime::utc).UtcTicks());
    }
    // Only for somebody who is in the world; otherwise there is nothing to dereference.
    Player& PlayerOf(const Traveller& who) { return *server->Part<Sessions>().world.Find<Player>(who.self); }
    // As at the end of the program; everybody is away for so long.
    Traveller& StartAgain(double seconds) {
        // The clock moves after the restart and before the sign-in, so the server is up while
        // nobody is there. Use the traveller given back, not one from before.
        StartServerAgain();
        Clock::Step(seconds);
        return SignIn(1);
    }
};

TEST_F(ActivitiesTest, BeginAndEndAtTheirHours) {
    enum { boarHunt = 1, crypt = 2, escort = 4, guildWar = 9 };
    struct Case {
        int activity, day, hour, minute;
        int64_t seconds;
    };
    // The seconds left, or 0 outside the hours. At 12:49 the boar hunt has 11 minutes until 13:00,
    // which is 660; at 3:00 the crypt has 21 hours until midnight, which is 75,600. The escort has
    // two times a day, with half an hour left in each case.
    const Case cases[] = {
        {boarHunt, 4, 11, 59, 0}, {boarHunt, 4, 12, 0, 3600}, {boarHunt, 5, 12, 49, 660}, {boarHunt, 4, 13, 0, 0},
        {crypt, 4, 3, 0, 75'600}, {escort, 4, 14, 30, 1800},  {escort, 4, 20, 30, 1800},  {escort, 4, 16, 0, 0},
        {guildWar, 4, 20, 30, 0}, {guildWar, 5, 20, 0, 0},
    };
    Clock::SetOffset(0);
    server->Part<Sessions>(); // whose world reads the tables
    for (const Case& one : cases) {
        SetTime(one.day, one.hour, one.minute);
        // One second of tolerance, because the clock may move on between setting and asking.
        EXPECT_NEAR(static_cast<double>(ActivityGoesOnFor(*server, one.activity)), static_cast<double>(one.seconds), 1)
            << one.activity << " at " << one.hour << ":" << one.minute;
    }
}

TEST_F(ActivitiesTest, OldTuskerWakesAtNoonAndClientsHearOfIt) {
    constexpr int boarHunt = 1, boss = 1, tusker = 111;
    Clock::SetOffset(0);
    SetTime(4, 11, 59);
    Traveller& ada = SignIn(1);
    Tell(fmt::format("respawn {} 3000", boss));
    auto isAwake = [&] {
        const Place& fields = *server->Part<Sessions>().world.FindPlace(World::huntingGround);
        return std::ranges::count(fields.monsters, tusker, &Monster::id) > 0;
    };
    Wait(1);
    EXPECT_FALSE(isAwake());
    // It is a minute to noon, so 70 seconds are enough to pass it.
    EXPECT_TRUE(Until(isAwake, 70));
    engine::Json change = ada.Last<SActivityActivityChange>();
    EXPECT_EQ(change["nId"].To<int>(), boarHunt);
    EXPECT_EQ(change["nStatus"].To<int>(), 1);
}

TEST_F(ActivitiesTest, WorshipIsPaidForItsHourAndNoLonger) {
    SignIn(1);
    Tell("level 30");
    Tell("worship 2");
    // Ten hours go by, but the pay must not grow with them.
    Traveller& ada = StartAgain(36'000);
    EXPECT_TRUE(Until([&] { return !ada.Last<SActivitySystemSendWorshipResult>().IsNull(); }, 5));
    EXPECT_EQ(ada.Last<SActivitySystemSendWorshipResult>()["nExp"].To<int>(), 7200);
}

TEST_F(ActivitiesTest, ACartIsStillHisAfterARestartAndWaitsForHim) {
    SignIn(1);
    Tell("level 25");
    Tell("escort");
    Wait(6);
    Traveller& ada = StartAgain(1);
    // The first state must have come before cart is called, which takes the handle out of it.
    ASSERT_TRUE(Until([&] { return !ada.Last<SActivitySystemSendDartState>().IsNull(); }, 10));
    World& there = server->Part<Sessions>().world;
    auto cart = [&] {
        // Looked up anew on each call, by the newest handle, so that no pointer is kept while the
        // world goes on.
        return there.Find<Monster>(*ada.Last<SActivitySystemSendDartState>()["dartHandle"].To<uint64_t>());
    };
    ASSERT_TRUE(cart());
    EXPECT_EQ(cart()->name, "Merchant Cart");
    // Once he stands beside it, the cart sets off; when he is sent to another place, it must stop.
    there.Send(PlayerOf(ada), cart()->place, cart()->position);
    EXPECT_TRUE(Until([&] { return cart()->isWalking; }, 5));
    there.Send(PlayerOf(ada), World::huntingGround, {60, 20});
    Wait(1);
    EXPECT_FALSE(cart()->isWalking) << "he was taken elsewhere";
}

} // namespace

} // namespace sandbox
