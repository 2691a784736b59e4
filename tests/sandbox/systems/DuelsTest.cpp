// The Duelling Ring: who gets in, what a fall costs there, and what victories bring.
#include "protocol/Achieve.h"
#include "protocol/ActivitySystem.h"
#include "protocol/FuBen.h"
#include "protocol/Misc2.h"
#include "protocol/Title.h"
#include "sandbox/systems/achievements/Deeds.h"
#include "tests/sandbox/systems/PlayTest.h"

namespace sandbox {

namespace {

using namespace client;
using engine::Vector2;

// The town and the ring are places; the keeper is known by her number in the town.
constexpr int town = 1002, ring = 4002, keeper = 16;
constexpr Vector2 besideKeeper(48.5f, 64);

class DuelsTest : public PlayTest {
protected:
    // Old enough and near enough, so that AskKeeper works at once.
    Traveller& Bring(uint32_t number) {
        Traveller& one = SignIn(number);
        Tell("level 30");
        GoTo(town, besideKeeper);
        return one;
    }
    void AskKeeper(Traveller& who) {
        who.Send(CActivitySystemClickCommonNPC{.npcId = keeper});
        Wait(0.5);
    }
    Player& PlayerOf(const Traveller& who) { return *server->Part<Sessions>().world.Find<Player>(who.self); }
    // Until the other one lies there.
    void Fell(Traveller& winner, const Traveller& loser) {
        constexpr uint16_t strike = 1001;
        for (int i = 0; i < 90 && !PlayerOf(loser).IsDead(); ++i) {
            // The server's position of the loser is used, as he may have moved since the winner
            // was last told of him. Farther than 2 away, the winner walks until 1.5 are left: from
            // 10 away the factor is 0.85, so he goes 8.5. Each round takes a second, and after 90
            // he gives up.
            Vector2 way = PlayerOf(loser).position - winner.position;
            if (glm::length(way) > 2)
                winner.WalkTo(winner.position + way * (1 - 1.5f / glm::length(way)));
            else
                winner.Cast(strike, loser.self);
            Wait(1);
        }
        // Ends only this method; the test that called it goes on.
        ASSERT_TRUE(PlayerOf(loser).IsDead());
    }
};

TEST_F(DuelsTest, TheKeeperLetsInWhoeverIsOldEnoughAndStandsBeforeHer) {
    Traveller& ada = Bring(1);
    // One level below what she asks for.
    Tell("level 29");
    AskKeeper(ada);
    EXPECT_EQ(ada.place, town);
    EXPECT_THAT(ada.told, testing::ElementsAre("Come back at Lv.30."));
    Tell("level 30");
    // Old enough now, but 15.5 away from the spot beside her, so she doesn't let her in.
    GoTo(town, {64, 64});
    AskKeeper(ada);
    EXPECT_EQ(ada.place, town);
    GoTo(town, besideKeeper);
    AskKeeper(ada);
    EXPECT_EQ(ada.place, ring);
}

TEST_F(DuelsTest, WhoeverFallsKeepsWhatHeHasGetsUpAndFindsHisWayBack) {
    Traveller& ada = Bring(1);
    Traveller& bob = Bring(2);
    Tell("wear 20101");
    Tell("give 40001 5");
    Tell("money coins 500");
    for (Traveller* one : {&ada, &bob})
        AskKeeper(*one);
    EXPECT_GT(glm::distance(ada.position, bob.position), 5) << "each has a side";
    // A copy, because the character itself changes in the fight; after, below, may be a reference.
    const Character before = PlayerOf(bob).Kept();
    uint32_t power = PlayerOf(bob).strength.Power(); // of his gear, too
    Fell(ada, bob);
    EXPECT_GT(ada.damageDone, 0);
    EXPECT_EQ(TimesDone(PlayerOf(ada), Deed::Duel), 1);
    EXPECT_EQ(TimesDone(PlayerOf(bob), Deed::Duel), 0);

    // This kind of revival leaves him in the ring, so that what he has can be compared before he
    // goes.
    bob.Send(CMisc2emcMisc2Relive{.nType = 2});
    Wait();
    EXPECT_FALSE(PlayerOf(bob).IsDead());
    EXPECT_EQ(bob.place, ring);
    const Character& after = PlayerOf(bob).Kept();
    EXPECT_EQ(after.bag.size(), before.bag.size());
    EXPECT_EQ(PlayerOf(bob).strength.Power(), power);
    EXPECT_EQ(after.coins, before.coins);
    EXPECT_EQ(after.experience, before.experience);

    bob.Send(CFuBenRequestQuitFuBen{});
    Wait(0.5);
    EXPECT_EQ(bob.place, town);
    // The way out leads back to where he asked the keeper, not just to the town.
    EXPECT_LT(glm::distance(bob.position, besideKeeper), 3);
    ada.Cast(1001, bob.self);
    EXPECT_EQ(PlayerOf(bob).Kept().pkMode, 0) << "in town there is peace";
}

TEST_F(DuelsTest, BotsStrikeBack) {
    Traveller& ada = Bring(1);
    AskKeeper(ada);
    Tell("bots 1 30");
    ASSERT_TRUE(Until([&] { return ada.shown.size() == 1; }));
    uint64_t bot = ada.shown.begin()->first;
    // Stands right by the bot for three seconds without losing health, so the loss further down
    // can only follow from the strike.
    GoTo(ring, ada.shown.begin()->second.position);
    Wait(3);
    EXPECT_EQ(PlayerOf(ada).hp, PlayerOf(ada).strength.maxHp);
    ada.Cast(1001, bot);
    EXPECT_TRUE(Until([&] { return PlayerOf(ada).hp < PlayerOf(ada).strength.maxHp; }, 20));
}

TEST_F(DuelsTest, TheTenthVictoryMakesAWarriorMasterOfTheBlade) {
    constexpr uint16_t duellist = 207, masterOfTheBlade = 3;
    constexpr int deed = 62341;
    Bring(1);
    // Nine victories are counted beforehand, so that one fight brings the tenth. The count has to
    // outlast the restart, or the claim after the fight would fail.
    Tell("deeds 9 9");
    StartServerAgain();
    Traveller& ada = Bring(1);
    Traveller& bob = Bring(2);
    for (Traveller* one : {&ada, &bob})
        AskKeeper(*one);
    auto claim = [&] {
        ada.Send(CAchieveGetAchieveRewardApply{.achieveID = duellist});
        Wait();
        return ada.Carries();
    };
    // Nine aren't enough: the claim brings nothing.
    EXPECT_THAT(claim(), testing::IsEmpty());
    Fell(ada, bob);
    ASSERT_THAT(claim(), testing::ElementsAre(deed));
    // The reward is a thing to use, and only then is the title hers, so this must be sent before
    // the title is chosen.
    ada.Send(CBagSendUseItem{.Guid = ada.bag.begin()->first, .count = 1});
    ada.Send(CTitleChangeTitle{.titleid = masterOfTheBlade});
    Wait();
    EXPECT_EQ(ada.Own(EPD::PROP_ACTOR_CURNEWTITLE), masterOfTheBlade);
}

} // namespace

} // namespace sandbox
