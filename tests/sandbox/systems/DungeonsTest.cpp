// Dungeons with several visitors: who finds what there, and who has earned what.
#include "protocol/Boss.h"
#include "protocol/FuBen.h"
#include "sandbox/systems/activities/Dungeon.h"
#include "sandbox/world/Calendar.h"
#include "tables/XCfgMonster.h"
#include "tables/XCfgRefreshMonster.h"
#include "tests/sandbox/systems/PlayTest.h"

namespace sandbox {

namespace {

using namespace client;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr int fields = 2001, crypt = 3001, tower = 5003;
constexpr int tusker = 111, vhal = 112, brine = 2830, mould = 2831, lamplighter = 124;

// The helpers act on the server's world directly, while a Traveller shows what a client has been
// told, so a test can do something on one side and look for it on the other.
class DungeonsTest : public PlayTest {
protected:
    Player& PlayerOf(const Traveller& who) { return *there().Find<Player>(who.self); }
    World& there() { return server->Part<Sessions>().world; }
    // Level 0 leaves the level as it is. A new level is set before he goes in, because the bosses
    // he finds depend on the level he enters with. The call goes on once his client has heard of
    // the new place.
    void Send(Traveller& who, int place, int level = 0) {
        if (level > 0)
            there().SetLevel(PlayerOf(who), level);
        there().Send(PlayerOf(who), place, {10, 64});
        EXPECT_TRUE(Until([&] { return who.place == place; }));
        PlayerOf(who).isWatching = true; // nobody hunts him meanwhile
    }
    // Gives a list of its own, so that monsters may die while a caller walks through it; id 0
    // stands for every kind.
    std::vector<Monster*> Living(int place, int id = 0) {
        std::vector<Monster*> living;
        std::ranges::copy_if(there().FindPlace(place)->monsters, std::back_inserter(living), [id](const Monster* one) {
            return !one->IsDead() && !one->isGone && (id == 0 || one->id == id);
        });
        return living;
    }
    // Deals each one exactly the health it has left, so one blow is enough. With id 0 he fells
    // whoever lives there now, but not who appears later.
    void Fell(const Traveller& who, int id) {
        for (Monster* monster : Living(who.place, id))
            there().Hurt(PlayerOf(who), *monster, {monster->hp, Blow::Luck::Plain});
        Wait();
    }
    // Sorted by id, so a test can name them in a fixed order, whatever order they appeared in.
    std::vector<int> Bosses(int place) {
        std::vector<int> bosses;
        for (const Monster* monster : Living(place)) {
            if (monster->row->MonsterType() == 4)
                bosses.push_back(monster->id);
        }
        std::ranges::sort(bosses);
        return bosses;
    }
    int StateOf(const Traveller& who) { return VisitOf(PlayerOf(who)).state; }

    Traveller& ada = SignIn(1);
};

// Going to the fields ends her visit to the crypt, so a kill there must neither count for that
// visit nor bring its reward.
TEST_F(DungeonsTest, WhoLeavesOneUnfinishedFellsBossesElsewhereForNothing) {
    Send(ada, crypt, 30);
    Send(ada, fields);
    Fell(ada, tusker);
    EXPECT_THAT(Living(fields, tusker), IsEmpty());
    EXPECT_EQ(StateOf(ada), DungeonVisit::None);
    EXPECT_THAT(ada.Carries(), testing::Not(testing::Contains(41003))) << "that is the crypt's";
}

TEST_F(DungeonsTest, WhoFindsNobodyFightingThereFindsItWhole) {
    Send(ada, crypt, 30);
    size_t all = Living(crypt).size();
    EXPECT_THAT(Bosses(crypt), ElementsAre(vhal, brine, mould));
    Fell(ada, 0);
    EXPECT_THAT(Living(crypt), IsEmpty());
    EXPECT_EQ(StateOf(ada), DungeonVisit::Rewarded);
    EXPECT_EQ(ada.Last<SFuBenSendFubenStateResp>()["state"].To<int>(), 5) << "he may leave without being asked";

    Traveller& ben = SignIn(2);
    Send(ben, crypt, 30);
    EXPECT_EQ(Living(crypt).size(), all) << "though she is still there";
    // These are gone when Cid arrives; had the crypt been filled again for him, they would be
    // back.
    Fell(ben, 107);
    Traveller& cid = SignIn(3);
    Send(cid, crypt, 30);
    EXPECT_THAT(Living(crypt, 107), IsEmpty()) << "he joins a fight that goes on";
    // One boss is enough: vhal and mould still live when both visits turn to Rewarded, and Cid has
    // struck nobody.
    Fell(ben, brine);
    EXPECT_EQ(StateOf(ben), DungeonVisit::Rewarded);
    EXPECT_EQ(StateOf(cid), DungeonVisit::Rewarded) << "he has his share";
}

// At level 13 brine alone is there, at 25 mould too, and at 30, as in the test above, vhal as
// well.
TEST_F(DungeonsTest, BossesBeyondHisLevelAreAwayForHisWholeVisit) {
    // The greatest 64-bit number in the time field means that the boss has no countdown.
    auto hasCountdown = [this](int boss) {
        const engine::Json told = ada.Last<SBossSendBossInfo>();
        auto one = std::ranges::find_if(told["BossesInfo"].Items(),
                                        [boss](const engine::Json& each) { return each["BossId"].To<int>() == boss; });
        return (*one)["nFlushLongtime"].To<uint64_t>() != std::numeric_limits<uint64_t>::max();
    };
    Send(ada, crypt, 13);
    EXPECT_TRUE(hasCountdown(brine));
    EXPECT_FALSE(hasCountdown(mould)) << "she won't come while he is there";
    EXPECT_THAT(Bosses(crypt), ElementsAre(brine)) << "who is there for everybody";
    Wait(20);
    EXPECT_THAT(Bosses(crypt), ElementsAre(brine));
    Send(ada, fields);
    Send(ada, crypt, 25);
    EXPECT_THAT(Bosses(crypt), ElementsAre(brine, mould));
}

TEST_F(DungeonsTest, OnlyWhoeverHasNotWonHearsThatTheDeadHave) {
    for (bool hasWon : {false, true}) {
        Send(ada, crypt, 13);
        if (hasWon)
            Fell(ada, brine);
        ada.told.clear();
        // Lets the time of the visit run out at once, instead of waiting for it.
        VisitOf(PlayerOf(ada)).ends = Now();
        EXPECT_TRUE(Until([&] { return ada.place != crypt; }));
        EXPECT_THAT(ada.told, testing::Conditional(hasWon, IsEmpty(), ElementsAre("The dead have won.")));
    }
}

TEST_F(DungeonsTest, WhoeverFallsThereGetsUpAtItsEntrance) {
    // From (70, 60) to (10, 64) it is the root of 3600 + 16, about 60. Getting up where she fell
    // would miss the limit of 4 by far.
    constexpr engine::Vector2 entrance(10, 64), amongGuards(70, 60);
    Send(ada, crypt, 13);
    there().Send(PlayerOf(ada), crypt, amongGuards);
    there().Kill(PlayerOf(ada), nullptr);
    there().Revive(PlayerOf(ada), false);
    EXPECT_LT(glm::distance(PlayerOf(ada).position, entrance), 4);
}

TEST_F(DungeonsTest, ABossWhoseFirstFoeHasLeftRewardsTheOthers) {
    Traveller& ben = SignIn(2);
    Send(ada, crypt, 30);
    Send(ben, crypt, 30);
    // One point of damage makes Ada the first foe. She is gone when brine dies, and the reward of
    // Ben, who stayed, must not hang on her.
    there().Hurt(PlayerOf(ada), *Living(crypt, brine)[0], {1, Blow::Luck::Plain});
    Send(ada, fields);
    Fell(ben, brine);
    EXPECT_EQ(StateOf(ben), DungeonVisit::Rewarded);
}

TEST_F(DungeonsTest, TheTowerSendsOneGroupAfterTheOther) {
    Send(ada, tower, 45);
    int64_t weakest = 0;
    for (int group = 1; group <= 5; ++group) {
        // Ends the test if no group comes, since the loop over the living would then check
        // nothing.
        ASSERT_TRUE(Until([&] { return !Living(tower).empty(); }, 5)) << group;
        EXPECT_EQ(StateOf(ada), DungeonVisit::Begun);
        int64_t strength = 0;
        for (const Monster* monster : Living(tower)) {
            EXPECT_EQ(monster->spawn->Batch(), group);
            strength += monster->strength.maxHp;
        }
        EXPECT_GT(strength, weakest) << "each is stronger";
        weakest = strength;
        EXPECT_EQ(!Living(tower, lamplighter).empty(), group == 5);
        Fell(ada, 0);
    }
    EXPECT_EQ(StateOf(ada), DungeonVisit::Rewarded);
    Wait(5);
    EXPECT_THAT(Living(tower), IsEmpty());
}

TEST_F(DungeonsTest, TheTowerGoesOnWithTheGroupThatHeHadReachedWhenTheServerEnded) {
    constexpr int reached = 3;
    Send(ada, tower, 45);
    // Fells groups 1 and 2; the last wait ends when group 3 stands there, still unbeaten.
    for (int group = 1; group < reached; ++group) {
        Fell(ada, 0);
        ASSERT_TRUE(Until([&] { return !Living(tower).empty(); }, 5));
    }
    Wait(3);
    StartServerAgain();
    Traveller& again = SignIn(1);
    // Begins with 3 and not with 4: that group had come but was not beaten, so it has to be fought
    // now.
    for (int group = reached; group <= 5; ++group) {
        ASSERT_TRUE(Until([&] { return !Living(tower).empty(); }, 5)) << group;
        for (const Monster* monster : Living(tower))
            EXPECT_EQ(monster->spawn->Batch(), group);
        Fell(again, 0);
    }
    EXPECT_EQ(StateOf(again), DungeonVisit::Rewarded);
}

} // namespace

} // namespace sandbox
