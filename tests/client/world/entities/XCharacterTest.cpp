/*
 * Steers one character through walking, knocks, jumps, death and revival, and checks his position,
 * state, clips and callbacks. The orders go to him directly, while most attribute changes arrive
 * as packed bytes, as from a server. Time passes only in frame steps followed by Breathe, which
 * moves him and ends what he is doing. Many cases are about what happens when one action cuts into
 * another: which callback still fires, which flags remain and which state wins. A position, flag
 * or callback left over from the broken-off action would show in the next one.
 */
#include "client/world/entities/XCharacter.h"

#include <limits>

#include "client/core/ask/Ground.h"
#include "client/core/ask/Places.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

// Makes the protected Post reachable for sitting down and counts the deaths, so that a death
// reported twice is noticed.
class Wolf : public XCharacter {
public:
    using XCharacter::XCharacter;
    void OnDeadEvent() override { ++deaths; }
    bool Sit() { return Post(EStateEvent::evSit); }
    int deaths = 0;
};

class XCharacterTest : public testing::Test {
protected:
    XCharacterTest() {
        FakeBody::Provide();
        ask::exactHeight.AnswerWith([](float, float) { return 2.0f; });
        wolf.Appear();
        Tell(EPD::PROP_CREATURE_MAXHP, 100);
        Tell(EPD::PROP_CREATURE_HP, 100);
        wolf.OnServerAppear({});
        wolf.SetSpeed(5);
        // Drops the clips played while appearing, so that a test sees only those it causes.
        Clips().clear();
    }
    // Packs the attribute into two bytes and the value into four, low byte first, so 100 becomes
    // 0x64 and three zeros. The casts drop the higher bits that each shift leaves in place.
    void Tell(int attribute, uint32_t value) {
        XDynamicAttrMgr attributes;
        std::vector<uint8_t> entry;
        for (uint32_t part :
             {uint32_t(attribute), uint32_t(attribute) >> 8, value, value >> 8, value >> 16, value >> 24})
            entry.push_back(static_cast<uint8_t>(part));
        attributes.UpdateDynAttrs(entry);
        wolf.UpdateDynAttrs(attributes);
    }
    // A step lasts 0.05 seconds, so at speed 5 he covers 0.25 in each.
    void StepFor(double seconds) {
        engine::StepFor(seconds, 0.05, [this] { wolf.Breathe(); });
    }
    void ExpectSittingEffects() {
        world.Expect("effect_900420");
        world.Expect("effect_900061");
    }
    std::vector<EAnimName>& Clips() { return dynamic_cast<FakeBody&>(*wolf.Avatar()).clips; }
    EStateId State() const { return wolf.GetCurrentBehaviourStateID(); }
    float X() const { return wolf.Position().x; }

    CleanWorld world;
    Wolf wolf{static_cast<uint64_t>(tagEntityType::enMonster) << 32 | 7};
    int arrivals = 0;
    const Callback<void()> arrived = [this] { ++arrivals; };
};

TEST_F(XCharacterTest, WalksWhereHeIsSentAndStandsThere) {
    EXPECT_TRUE(wolf.SegmentMoveTo({10, 0, 0}, 5, arrived));
    StepFor(1);
    EXPECT_NEAR(X(), 5, 0.01);
    EXPECT_NEAR(wolf.Position().y, 2 + XCharStateMove::STAND_HEIGHT_ON_TERRAIN, 0.001);
    EXPECT_NEAR(wolf.Direction().y, 90, 0.1);
    EXPECT_EQ(Clips(), std::vector{EAnimName::Run});
    // Another 1.5 seconds would carry him 7.5 further, but only 5 are left, so he has to stop at
    // exactly 10.
    StepFor(1.5);
    EXPECT_EQ(X(), 10);
    EXPECT_EQ(arrivals, 1);
    EXPECT_EQ(State(), EStateId::esIdle);
}

TEST_F(XCharacterTest, SlowedDownOnTheWayHeComesLater) {
    wolf.SegmentMoveTo({20, 0, 0}, 5, arrived);
    StepFor(1);
    // A speed of 0 halts him without ending the move. The way is 5 in the first second, 0 in the
    // second and 10 in the third, which makes 15 of 20.
    wolf.SetSpeed(0);
    StepFor(1);
    EXPECT_NEAR(X(), 5, 0.01);
    EXPECT_EQ(State(), EStateId::esMove);
    wolf.SetSpeed(10);
    StepFor(1);
    EXPECT_NEAR(X(), 15, 0.01);
    EXPECT_EQ(arrivals, 0);
}

TEST_F(XCharacterTest, PutElsewhereHeForgetsHisWay) {
    wolf.SegmentMoveTo({10, 0, 0}, 5, arrived);
    StepFor(1);
    wolf.ForceSetPosition({50, 0, 50}, {0, 45, 0}, true);
    StepFor(2);
    EXPECT_EQ(X(), 50);
    EXPECT_EQ(arrivals, 0);
    EXPECT_EQ(State(), EStateId::esIdle);
}

// Whoever is stopped stays where he is; whoever gets something else to do on his way does it where he was going.
TEST_F(XCharacterTest, WhoIsInterruptedStandsWhereTheServerHasHim) {
    wolf.SegmentMoveTo({10, 0, 0}, 5, arrived);
    StepFor(1);
    wolf.StopMove();
    EXPECT_NEAR(X(), 5, 0.01);
    wolf.SegmentMoveTo({20, 0, 0}, 5, arrived);
    StepFor(1);
    wolf.StartFight();
    EXPECT_EQ(X(), 20);
    EXPECT_EQ(arrivals, 0);
}

TEST_F(XCharacterTest, ShowsTheEscortAgainAfterATransformation) {
    constexpr uint32_t escorts = 1u << 30, transformed = 1 << 16;
    // With both bits set the text of the transformation wins. When that bit goes, the escort's
    // text has to come back although the escort's own bit never changed.
    for (const auto& [state, text] :
         {std::pair(escorts, 13536), {escorts | transformed, 13537}, {escorts, 13536}, {transformed, 13537}, {0u, 0}}) {
        wolf.SetEntityServerState(state);
        EXPECT_EQ(dynamic_cast<FakeBody&>(*wolf.Avatar()).stateText, text) << state;
    }
}

TEST_F(XCharacterTest, KnockThatKillsLaysHimDownOnce) {
    EXPECT_TRUE(wolf.BeatFly(-5, 0, 1));
    // He loses his last hit points in flight, and death waits for the landing. Deaths and Death
    // clips are both counted, as the loss and the landing could each set it off.
    Tell(EPD::PROP_CREATURE_HP, 0);
    EXPECT_EQ(State(), EStateId::esMove) << "he dies where he lands";
    EXPECT_NEAR(wolf.Direction().y, 90, 0.1) << "he looks at whoever struck him";
    StepFor(1);
    EXPECT_EQ(X(), -5);
    EXPECT_EQ(State(), EStateId::esDead);
    EXPECT_EQ(wolf.deaths, 1);
    EXPECT_EQ(std::ranges::count(Clips(), EAnimName::Death), 1);
    EXPECT_FALSE(wolf.IsBeatFly || wolf.IsRapidMoving || wolf.IsDeathDisplaying);
}

TEST_F(XCharacterTest, DiesWhateverHeDoesAndComesBack) {
    ExpectSittingEffects();
    const std::function<void()> doings[] = {[] {},
                                            [this] { wolf.StartFight(); },
                                            [this] {
                                                wolf.SegmentMoveTo({10, 0, 0}, 5);
                                            },
                                            [this] { wolf.RapidMove(10, 0, 0); },
                                            [this] { wolf.Jump(0, 0, 0); },
                                            [this] { wolf.Sit(); }};
    for (size_t i = 0; i < std::size(doings); ++i) {
        SCOPED_TRACE(i);
        // Every round ends in a revival that asks for this effect, so it is expected anew each
        // time.
        world.Expect("effect_22516"); // there are none in a test
        doings[i]();
        StepFor(0.1);
        Tell(EPD::PROP_CREATURE_HP, 0);
        EXPECT_EQ(State(), EStateId::esDead);
        EXPECT_EQ(wolf.deaths, static_cast<int>(i) + 1);
        // All three orders are really given, as || goes on to the next only while the one before
        // returns false.
        EXPECT_FALSE(wolf.SegmentMoveTo({10, 0, 0}, 5) || wolf.Sit() || wolf.StartFight());
        Tell(EPD::PROP_CREATURE_HP, 100);
        EXPECT_EQ(State(), EStateId::esIdle);
        // The ways lead to fixed points, so he starts each round from the same place.
        wolf.ForceSetPosition({0, 0, 0}, {0, 0, 0}, true);
    }
}

TEST_F(XCharacterTest, WhoAppearsDeadLiesThere) {
    Wolf dead(wolf.ID + 1);
    dead.SetHp(0);
    dead.Appear();
    dead.OnServerAppear({});
    EXPECT_EQ(dead.GetCurrentBehaviourStateID(), EStateId::esDead);
    EXPECT_EQ(dynamic_cast<FakeBody&>(*dead.Avatar()).clips.back(), EAnimName::Death);

    // Hit points never told are not the same as 0 hit points, so he counts as alive.
    Wolf person(wolf.ID + 2); // who has no hit points at all
    person.OnServerAppear({});
    EXPECT_FALSE(person.IsDead());
    EXPECT_EQ(person.GetCurrentBehaviourStateID(), EStateId::esIdle);
}

TEST_F(XCharacterTest, OnlyHitPointsWakeTheDead) {
    wolf.SetHp(0);
    // This update carries no hit points, so it must not be taken for a revival.
    Tell(EPD::PROP_CREATURE_MAXHP, 200);
    EXPECT_EQ(State(), EStateId::esDead);
}

TEST_F(XCharacterTest, WhoGotUpFromAKnockFallsWhenHeDies) {
    wolf.BeatFly(-5, 0, 0);
    StepFor(0.1);
    wolf.StartFight();
    // Empties the list after he got up, so the Death clip must be played anew and not be taken for
    // shown by the knock.
    Clips().clear();
    Tell(EPD::PROP_CREATURE_HP, 0);
    EXPECT_EQ(Clips(), std::vector{EAnimName::Death});
}

TEST_F(XCharacterTest, NothingElseSavesWhoIsKnockedToDeath) {
    wolf.BeatFly(-5, 0, 1);
    Tell(EPD::PROP_CREATURE_HP, 0);
    // A step would normally replace the knock, but the death put off until landing must happen now
    // and not get lost.
    wolf.StepMove(5, 90);
    EXPECT_EQ(State(), EStateId::esDead);
}

TEST_F(XCharacterTest, SentWhileHeIsHaltedHeWalksLater) {
    wolf.SetSpeed(0);
    // The way is kept although it begins with speed 0; the later SetSpeed alone sets him going.
    wolf.SegmentMoveTo({20, 0, 0}, wolf.Speed());
    StepFor(1);
    EXPECT_EQ(X(), 0);
    wolf.SetSpeed(5);
    StepFor(1);
    EXPECT_NEAR(X(), 5, 0.01);
}

TEST_F(XCharacterTest, LooksWhereHeWentHoweverShortTheWay) {
    wolf.SetDir(0);
    wolf.SegmentMoveTo({-0.01f, 0, -0.01f}, 5);
    StepFor(0.05);
    // The remainder brings the difference into -180 to 180, so 225 and -135 count as the same
    // direction.
    EXPECT_NEAR(std::remainder(wolf.Direction().y - 225, 360.0f), 0, 0.1);
}

TEST_F(XCharacterTest, WhoeverTurnsHimOnHisWayEndsHisOwnTurn) {
    constexpr float west = 270, northEast = 45;
    // The short way ends within the first step of 0.25, the long one is still under way when he is
    // turned.
    for (float way : {0.01f, 10.0f}) {
        wolf.SetDir(0);
        wolf.SegmentMoveTo({X() - way, 0, 0}, 5);
        wolf.SetDir(northEast); // where he strikes
        wolf.SegmentMoveTo(wolf.Position(), 5);
        StepFor(0.2);
        EXPECT_EQ(wolf.Direction().y, northEast);
        wolf.SegmentMoveTo({X() - way, 0, 0}, 5);
        StepFor(0.2);
        EXPECT_NEAR(std::remainder(wolf.Direction().y - west, 360.0f), 0, 0.1);
    }
}

TEST_F(XCharacterTest, HisNextWayBeginsInTheMiddleOfAStep) {
    // A cell of 0.7 takes 2.8 steps of 0.25. If the rest of the third step were lost, he would be
    // at about 4.7 after a second instead of 5.
    constexpr float cell = 0.7f;
    Callback<void()> goOn = [&] { wolf.SegmentMoveTo({X() + cell, 0, 0}, 5, goOn); };
    goOn();
    StepFor(1);
    EXPECT_NEAR(X(), 5, 0.01);
    // Two seconds at speed 5 would be 10 units, but a single long frame may carry him less than 2.
    Frame::Step(2);
    wolf.Breathe();
    EXPECT_LT(X(), 7) << "in a frame that hangs nobody can steer him";

    Callback<void()> stay = [&] {
        ++arrivals;
        // This way is over as soon as it begins. Calling back at once would recurse without end,
        // so at most one arrival per step is allowed.
        wolf.SegmentMoveTo(wolf.Position(), 5, stay);
    };
    stay();
    StepFor(0.2);
    EXPECT_LE(arrivals, 5) << "once in each step, or it would never end";
}

TEST_F(XCharacterTest, NobodyComesBackDigging) {
    wolf.SetWeaponModelID(0);
    wolf.StartDig();
    EXPECT_EQ(Clips().back(), EAnimName::Wakuang);
    EXPECT_NE(wolf.WeaponModelID(), 0u);
    wolf.DisAppear();
    wolf.OnServerReappear({});
    EXPECT_EQ(Clips().back(), EAnimName::Idle);
    // Digging put a tool into his hand; coming back must restore the model 0 he had before.
    EXPECT_EQ(wolf.WeaponModelID(), 0u);
}

TEST_F(XCharacterTest, OddNumbersLeadNowhere) {
    constexpr float odd = std::numeric_limits<float>::quiet_NaN(), endless = std::numeric_limits<float>::infinity();
    EXPECT_FALSE(wolf.SegmentMoveTo({odd, 0, 0}, 5) || wolf.SegmentMoveTo({10, 0, 0}, endless));
    EXPECT_FALSE(wolf.RapidMove(endless, 0, 0) || wolf.BeatBack(0, odd, 1) || wolf.Jump(0, 0, odd));
    EXPECT_FALSE(wolf.IsRapidMoving || wolf.IsDeathDisplaying);
    // Neither the odd position nor the odd speed is taken over, so he keeps x 0 and speed 5,
    // whereas the lowest possible hit points simply count as dead.
    wolf.ForceSetPosition({odd, 0, 0}, {0, endless, 0}, true);
    wolf.SetSpeed(odd);
    wolf.SetHp(std::numeric_limits<int64_t>::min());
    EXPECT_EQ(State(), EStateId::esDead);
    EXPECT_EQ(X(), 0);
    EXPECT_EQ(wolf.Speed(), 5);
}

TEST_F(XCharacterTest, JumpGoesUpAndEndsOnTheGround) {
    wolf.Jump(0, 0, 0, arrived);
    StepFor(0.25);
    EXPECT_GT(wolf.Position().y, 2.5);
    StepFor(2);
    EXPECT_NEAR(wolf.Position().y, 2, 0.1);
    EXPECT_EQ(arrivals, 1);
    EXPECT_EQ(State(), EStateId::esIdle);

    wolf.Jump(0, 0, 0, arrived);
    StepFor(0.1);
    wolf.StartFight(); // breaks it off
    wolf.QuitFight();
    wolf.Jump(0, 0, 5, arrived); // over long ago
    StepFor(0.1);
    // The first and the third jump called back; the second, broken off by the fight, never does.
    EXPECT_EQ(arrivals, 2);
    EXPECT_EQ(State(), EStateId::esIdle);
}

TEST_F(XCharacterTest, JumpWaitsForTheScene) {
    ask::isLoadingScene.AnswerWith([] { return true; });
    // After 0.1 seconds of waiting the jump still rises once the level is loaded. After 3 seconds
    // it is over and he stays down, but its callback has come all the same.
    for (double wait : {0.1, 3.0}) {
        SCOPED_TRACE(wait);
        wolf.Jump(0, 0, 0, [this] {
            ++arrivals;
            wolf.JumpOver();
        });
        StepFor(wait);
        EXPECT_NEAR(wolf.Position().y, 2, 0.1);
        wolf.OnLevelLoaded(1, 0);
        StepFor(0.1);
        EXPECT_EQ(wolf.Position().y > 2.3, wait < 1);
        StepFor(2);
        EXPECT_EQ(State(), EStateId::esIdle);
    }
    EXPECT_EQ(arrivals, 2);
}

TEST_F(XCharacterTest, WhatHisStateRefusesLeavesNoTrace) {
    ExpectSittingEffects();
    wolf.Sit();
    EXPECT_FALSE(wolf.RapidMove(10, 0, 0));
    EXPECT_FALSE(wolf.BeatBack(10, 0, 1));
    // A flag left set by a refused knock would hold back the death below, as if he still had to
    // land.
    EXPECT_FALSE(wolf.IsRapidMoving || wolf.IsBeatBack || wolf.IsDeathDisplaying);
    Tell(EPD::PROP_CREATURE_HP, 0);
    EXPECT_EQ(State(), EStateId::esDead);
}

TEST_F(XCharacterTest, LivesOfBossesDontFitIntoOneNumber) {
    // The second attribute holds the upper 32 bits, so 2 and 100 make 2 * 2^32 + 100.
    Tell(EPD::PROP_CREATURE_MAXHP2, 2);
    Tell(EPD::PROP_CREATURE_HP2, 1);
    EXPECT_EQ(wolf.MaxHp(), (2LL << 32) + 100);
    EXPECT_EQ(wolf.Hp(), (1LL << 32) + 100);
}

} // namespace

} // namespace client
