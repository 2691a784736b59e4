// Ranks and titles: what the server takes for them, and what it refuses.
#include "protocol/Achieve.h"
#include "protocol/Title.h"
#include "protocol/Touxian.h"
#include "tests/sandbox/systems/PlayTest.h"

namespace sandbox {

namespace {

using client::CTitleChangeTitle;
using client::EPD;

class Honours : public PlayTest {
protected:
    template <class Message>
    void Ask(const Message& message) {
        ada->Send(message);
        Wait();
    }
    int Rank() const { return static_cast<int>(ada->Own(EPD::PROP_ACTOR_TOUXIAN_ID)); }
    int Title() const { return static_cast<int>(ada->Own(EPD::PROP_ACTOR_CURNEWTITLE)); }

    // A pointer, since a restart of the server needs a new sign-in and ada must then be set to the
    // new traveller.
    Traveller* ada = &SignIn(1);
};

TEST_F(Honours, ARiseTakesPowerAndThingsAndMakesStronger) {
    Ask(client::CTouxianUpTouxian{});
    EXPECT_EQ(Rank(), 1) << "the first is free";
    // The rise to rank 2 takes five of the seven 10078 and both 41003, which leaves the single
    // pile of two checked below.
    Tell("give 10078 7");
    Tell("give 41003 2");
    Ask(client::CTouxianUpTouxian{});
    EXPECT_EQ(Rank(), 1) << "she is too weak";
    Tell("level 20");
    Wait();
    // Read after level 20 has arrived, so that the gain of at least 150 comes from the rank and
    // not from the level.
    int64_t health = ada->Own(EPD::PROP_CREATURE_MAXHP);
    Ask(client::CTouxianUpTouxian{});
    EXPECT_EQ(Rank(), 2);
    EXPECT_GE(ada->Own(EPD::PROP_CREATURE_MAXHP), health + 150);
    ASSERT_EQ(ada->bag.size(), 1u);
    EXPECT_EQ(ada->bag.begin()->second, (Traveller::Pile{10078, 2}));
    Ask(client::CTouxianUpTouxian{});
    EXPECT_EQ(Rank(), 2) << "things are missing";
    EXPECT_EQ(ada->bag.size(), 1u);
}

TEST_F(Honours, RanksAndTitlesMakeMagesAsStrongAsOthers) {
    // A reference to the server's live values. The copy in before is taken anew each round, so
    // each honour is measured alone, on top of the earlier one.
    const Strength& strength = server->Part<Sessions>().All().back()->player->strength;
    for (const char* honour : {"rank 2", "title 1"}) {
        Strength before = strength;
        Tell(honour);
        Wait();
        EXPECT_GT(strength.attack.most, before.attack.most) << honour;
        EXPECT_EQ(strength.magic.most - before.magic.most, strength.attack.most - before.attack.most) << honour;
    }
}

TEST_F(Honours, WhoeverReachesTheHallOfVhalIsACryptWalker) {
    Ask(CTitleChangeTitle{.titleid = 2});
    EXPECT_EQ(Title(), 0);
    Tell("go 3002");
    Ask(CTitleChangeTitle{.titleid = 2});
    EXPECT_EQ(Title(), 2);
}

TEST_F(Honours, TheFestivalsTitlesAreForThoseWhoDoItsWork) {
    struct Case {
        uint16_t goal;
        int monster, count;
        const char* name;
        uint16_t title;
    };
    constexpr int day = 5; // when both parts are open
    for (const Case& one : {Case{2881, 103, 10, "Thorn", 4}, Case{2882, 111, 1, "Old", 5}}) {
        Tell(fmt::format("festival {}", day));
        // One deed short: with 10 wanted she starts at 9, so the early claim gives nothing and the
        // single kill further down completes it.
        Tell(fmt::format("deeds {} {}", one.goal, one.count - 1));
        StartServerAgain();
        ada = &SignIn(1);
        Ask(client::CAchieveGetAchieveRewardApply{.achieveID = one.goal});
        EXPECT_TRUE(ada->bag.empty());
        Tell(fmt::format("spawn {}", one.monster));
        Wait(1);
        Tell(fmt::format("hurt {} 99999", one.name));
        Wait();
        Ask(client::CAchieveGetAchieveRewardApply{.achieveID = one.goal});
        // Runs over a copy, because using a thing can change ada's bag while the loop is under
        // way.
        for (auto [series, pile] : std::map(ada->bag))
            Ask(client::CBagSendUseItem{.Guid = series, .count = 1});
        Ask(CTitleChangeTitle{.titleid = one.title});
        EXPECT_EQ(Title(), one.title);
        Player& player = *server->Part<Sessions>().All().back()->player;
        // Emptied on the server, so that leftovers don't upset the next round's check for an empty
        // bag.
        player.Kept().bag.clear();
    }
}

TEST_F(Honours, OnlyOwnTitlesCanBeWornAndTheirEndTakesThemOff) {
    Ask(CTitleChangeTitle{.titleid = 4});
    EXPECT_EQ(Title(), 0);
    Tell("title 4 60");
    Ask(CTitleChangeTitle{.titleid = 4});
    EXPECT_EQ(Title(), 4);
    Wait(50);
    EXPECT_EQ(Title(), 4);
    // 50 + 15 is 65 seconds, past the title's 60. Nothing is asked in between, so the server takes
    // it off by itself.
    Wait(15);
    EXPECT_EQ(Title(), 0);
    Tell("title 2");
    Ask(CTitleChangeTitle{.titleid = 2});
    EXPECT_EQ(Title(), 2);
    // A request that names no title takes off the worn one.
    Ask(CTitleChangeTitle{});
    EXPECT_EQ(Title(), 0);
}

} // namespace

} // namespace sandbox
