// The player fights, by himself and by the client.
#include "client/combat/autofight/XAutoFightManager.h"
#include "client/combat/casting/XSkillSpellManager.h"
#include "client/items/OwnThings.h"
#include "client/presentation/audio/XAudioManager.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XMonster.h"
#include "client/world/entities/XNpc.h"
#include "client/world/entities/XObjectManager.h"
#include "protocol/Bag.h"
#include "protocol/Skill.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

constexpr uint16_t whirl = 6; // reaches 3 units

// The client and the sandbox's server both run within the test. Run gives the server commands, and
// ServersPlayer() or World reach into its state directly. What is changed there is seen by the
// client only after some steps, so every change is followed by an Await on the client's side
// before the test goes on.
class FightTest : public Play {
protected:
    static XMainPlayer& Player() { return *XMainPlayer::Get(); }
    static float DistanceTo(const XGameObject& other) {
        return XUtil::CalcDistanceXZ(Player().Position(), other.Position());
    }
    // Monsters that are dead or disappearing may still be in the client's list, so its size would
    // be too large.
    static int Living() {
        int living = 0;
        for (const auto& [handle, monster] : XObjectManager::SP().GetEntityList(tagEntityType::enMonster))
            living += !monster->IsDead() && !monster->IsDisappeared();
        return living;
    }
    void BeWarrior() { Be(1, whirl); }
    // Rewrites the class on the server and waits until the client has taken it over. The old
    // skills are cleared because they belong to the former class.
    void Be(int vocation, uint16_t skill) {
        ::sandbox::Player& player = ServersPlayer();
        player.Kept().vocation = vocation;
        player.Kept().skills.clear();
        // Marks the looks as changed, which is what gets the new class sent. The |= keeps other
        // changes that are still waiting.
        player.changes |= ::sandbox::Fighter::Looks;
        Run("level 5");
        WayIn::Await("his class", [=] { return Player().Vocation == vocation; });
        // Asks for the skills only after the class has arrived. Until the answer comes GetSkill
        // may give nothing, so the wait checks that before it reads IsActive.
        SkillFunction::GetSkillList();
        WayIn::Await("a skill", [=] { return Player().GetSkill(skill) && Player().GetSkill(skill)->IsActive; });
    }
    // Some way off, on open ground.
    XGameObject& MeetSlime(float distance) {
        Run("go 95 60");
        Run("spawn 101");
        // Refers to the live list, so the wait sees the slime when it is added. The first monster
        // listed is taken for it, which holds as long as no other is near.
        const auto& monsters = XObjectManager::SP().GetEntityList(tagEntityType::enMonster);
        WayIn::Await("a slime", [&] { return !monsters.empty() && monsters.begin()->second->LoadDone; });
        XGameObject& met = *monsters.begin()->second;
        Vector3 place = met.Position();
        // Moves the player and not the slime: with the slime at x = 95 and a distance of 10 he is
        // sent to x = 85.
        Run("go " + std::to_string(place.x - distance) + " " + std::to_string(place.z));
        // Allows for one unit, as the two may not stand exactly where they were put.
        WayIn::Await("some distance", [&] { return DistanceTo(met) > distance - 1; });
        return met;
    }
    // What he wears counts, too, since he puts on by himself what is better.
    static size_t Things() {
        const XItemManager& own = *ask::ownItems();
        size_t count = own.GetEquips().size();
        // GetEndIndex is the last slot itself and not one past it, hence the <=. Empty slots give
        // no item, and a stack counts with all its pieces.
        for (uint32_t slot = 0; slot <= XItemManager::GetEndIndex(XItemManager::Bag); ++slot) {
            if (XItemManager::Item item = own.GetItem(slot))
                count += item->btCount;
        }
        return count;
    }
};

// From 10 units away a skill that reaches 3 can't hit, so the order to cast must first make him
// run and then cast by itself.
TEST_F(FightTest, HeRunsUpBeforeHeStrikes) {
    Enter("ada");
    BeWarrior();
    XGameObject& enemy = MeetSlime(10);
    Heard heard(sandbox.game);
    XSkillSpellManager::SP().spellSkill(Player().GetSkill(whirl));
    EXPECT_TRUE(Player().IsMoving());
    WayIn::Await("his cast", [&] { return !heard.All<CSkillUseSkill>().empty(); });
    // The cast has to come between 1.8 and 4.2 units from the enemy. The second that follows would
    // reveal a repeated cast.
    EXPECT_NEAR(DistanceTo(enemy), 3, 1.2f);
    WayIn::StepFor(1);
    std::vector<CSkillUseSkill> casts = heard.All<CSkillUseSkill>();
    ASSERT_EQ(casts.size(), 1u);
    EXPECT_EQ(casts[0].handle, enemy.ID);
    EXPECT_EQ(casts[0].skillID, whirl);
}

TEST_F(FightTest, AutomaticCombatClearsACampAndPicksUpWhatFalls) {
    constexpr int camp = 10;
    Enter("ada");
    Run("level 12");
    Heard heard(sandbox.game);
    // Counted before the camp exists, so nothing that falls from it is in the number yet.
    size_t before = Things();
    Run("spawn 101 " + std::to_string(camp));
    // All ten must have been seen first, or the wait for zero below would be over before they
    // arrive.
    WayIn::Await("the camp", [] { return Living() == camp; });
    XAutoFightManager::SP().SetIsAutoFight(true);
    WayIn::Await("its end", [] { return Living() == 0; });
    // What he drinks is missing from his bag again. If he had 5 things, got 10 and drank 2, he
    // holds 13, and 13 + 2 is again 5 + 10.
    auto drunk = [&] { return heard.All<CBagSendUseItem>().size(); }; // when they have hurt him
    WayIn::Await("the drops", [&] { return Things() + drunk() == before + camp; });
}

TEST_F(FightTest, WhatHeKillsFallsLiesThereAndSinks) {
    Enter("ada");
    auto kill = [this](XGameObject& monster) {
        // The body is taken hold of before the kill, because the monster itself leaves the manager
        // while its body lies on. The Ref turns false once the body is destroyed.
        Ref<SceneObject> body = monster.Avatar()->Master()->SelfObject;
        uint64_t handle = monster.ID;
        ::sandbox::World& server = sandbox.game.Part<::sandbox::Sessions>().world;
        server.Kill(*server.Find<::sandbox::Monster>(handle), &ServersPlayer());
        // Looks the monster up by its handle, copied beforehand, since the reference to it must
        // not be used after it is gone.
        WayIn::Await("its death", [=] { return !XObjectManager::SP().GetObject(handle); });
        return body;
    };
    Ref<SceneObject> body = kill(MeetSlime(5));
    float ground = body->Position().y;
    StepFor(0.5);
    ASSERT_TRUE(body && body->IsActiveInTree());
    EXPECT_EQ(body->Position().y, ground);
    // A body on the ground must not catch taps that are meant for the ground beneath it.
    EXPECT_NO_THROW(TapGround(body->Position().x, body->Position().z)) << "something may have fallen there";
    // The wait also ends if the body vanishes, so the check after it tells apart a body that sank
    // by a unit from one that simply disappeared.
    WayIn::Await("its sinking", [&] { return !body || body->Position().y < ground - 1; });
    EXPECT_TRUE(body);
    WayIn::Await("its end", [&] { return !body; });

    body = kill(MeetSlime(5));
    // Leaving the place has to clear the body away too, without waiting for it to sink.
    Go("2001");
    EXPECT_FALSE(body) << "it stays where it fell";
}

TEST_F(FightTest, BlowsThatHeGetsAreHeard) {
    constexpr uint32_t blow = 61009;
    Enter("ada");
    ::sandbox::World& server = sandbox.game.Part<::sandbox::Sessions>().world;
    // Server and client know the slime by the same handle. The blow is dealt on the server
    // directly, so the test needn't wait for the slime to attack.
    auto& slime = *server.Find<::sandbox::Monster>(MeetSlime(5).ID);
    server.Hurt(slime, ServersPlayer(), {.damage = 1});
    WayIn::Await("its sound", [] { return XAudioManager::SP().IsPlayingAudio(blow); });
}

// Starts at 13.5 units and looks at the very first shot: it must already name the slime as its
// target.
TEST_F(FightTest, AnArcherWhoFightsByHimselfNeverShootsIntoTheAir) {
    constexpr int archer = 3, piercingArrow = 30;
    Enter("ada");
    Be(archer, piercingArrow);
    XGameObject& enemy = MeetSlime(13.5f);
    Heard heard(sandbox.game);
    XAutoFightManager::SP().SetIsAutoFight(true);
    WayIn::Await("a shot", [&] { return !heard.All<CSkillUseSkill>().empty(); });
    EXPECT_EQ(heard.All<CSkillUseSkill>()[0].handle, enemy.ID);
}

TEST_F(FightTest, WhoeverComesToABossLearnsWhoseLootItWillBe) {
    constexpr int fields = 2001, tusker = 111;
    Enter("ada");
    ::sandbox::World& server = sandbox.game.Part<::sandbox::Sessions>().world;
    const auto& monsters = server.FindPlace(fields)->monsters;
    ::sandbox::Monster& boss = **std::ranges::find(monsters, tusker, &::sandbox::Monster::id);
    ::sandbox::Player& stranger = server.AddBot(fields, 60);
    server.Send(stranger, fields, boss.position);
    // The owner is set before the player arrives, so he has to learn it on arrival and not from a
    // change he witnesses.
    boss.owner = stranger.handle;
    // Puts him 12 units to the side. The server's positions are flat, and their y is the client's
    // z.
    Go(fmt::format("{} {} {}", fields, boss.position.x - 12, boss.position.y));
    WayIn::Await("the mark over his head", [&] {
        // The stranger, his head and the mark may each be missing at first; any gap counts as not
        // yet, and the wait goes on.
        const XGameObject* seen = XObjectManager::SP().GetObject(stranger.handle);
        const SceneObject* mark = seen && seen->Head() ? seen->Head()->Owner().Find("BeyondMainUI/vest") : nullptr;
        return mark && mark->IsActive();
    });
}

// Steering by hand and being stunned both interrupt automatic combat, which has to resume by
// itself afterwards without being switched on again.
TEST_F(FightTest, HisOwnWayComesFirst) {
    Enter("ada");
    BeWarrior(); // others strike from afar
    ASSERT_TRUE(Shows(EUIPanel::eJoyStickUI));
    Heard heard(sandbox.game);
    auto awaitBlow = [&] {
        // Forgets earlier casts, so only one that comes from now on ends the wait.
        heard.Forget();
        WayIn::Await("a blow", [&] { return !heard.All<CSkillUseSkill>().empty(); });
    };
    XGameObject& enemy = MeetSlime(12);
    XAutoFightManager::SP().SetIsAutoFight(true);
    WayIn::Await("his run", [] { return Player().IsMoving(); });
    WidgetDriver::Press("JoyStickUI/stick");
    WidgetDriver::Move({-120, 0});
    WayIn::StepFor(0.8);
    EXPECT_EQ(Player().GetCurrentStateID(), EStateId::esKeyMove);
    EXPECT_TRUE(heard.All<CSkillUseSkill>().empty());
    WidgetDriver::Release();
    // After the stick is let go he stands still for at least 0.9 s, and by 1.3 s he must be on his
    // way again. If he is already within 4 units of the enemy he needn't run, so that counts as
    // well.
    WayIn::StepFor(0.9);
    EXPECT_FALSE(Player().IsMoving());
    WayIn::StepFor(0.4);
    EXPECT_TRUE(Player().IsMoving() || DistanceTo(enemy) < 4);
    awaitBlow();

    Run("spawn 105");
    Run("stun " + Player().Name() + " 1");
    WayIn::Await("the stun", [] { return Player().GetEntiteServerState(tagEntityState::esStateDizzy); });
    // Cleared only once the stun is seen, so a blow from just before it isn't taken for one struck
    // during it.
    heard.Forget();
    WayIn::Await("its end", [] { return !Player().GetEntiteServerState(tagEntityState::esStateDizzy); });
    EXPECT_TRUE(heard.All<CSkillUseSkill>().empty());
    awaitBlow();
}

TEST_F(FightTest, TheStickWaitsForHisBlow) {
    Enter("ada");
    BeWarrior();
    // Pushes the stick anew on every poll, as a finger does that never lets go, until the
    // condition holds.
    auto pushUntil = [](const char* what, const std::function<bool()>& condition) {
        WayIn::Await(what, [&] {
            Player().KeyMove({0, 1});
            return condition();
        });
    };
    pushUntil("his run", [] { return Player().IsMoving(); });
    WidgetDriver::Tap("SkillUI/skill/commonattack");
    pushUntil("the blow", [] { return Player().IsSpelling(); });
    Player().CanMoveInSpell = true; // whatever the table says
    Vector3 place = Player().Position();
    // The time at which the blow will be over, worked out before he is pushed on. If it is 20.5,
    // his first step is due at 20.8, give or take 0.1.
    double hits = Player().CurrentTick + Player().GetSkillLeftTime();
    pushUntil("his next step", [&] { return Player().Position() != place; });
    EXPECT_NEAR(Player().CurrentTick, hits + 0.3, 0.1);
}

// Automatic combat would strike again at once.
TEST_F(FightTest, ATapDuringABlowLeadsHimAwayFromTheNextOne) {
    Enter("ada");
    BeWarrior();
    XGameObject& enemy = MeetSlime(2);
    ::sandbox::World& server = sandbox.game.Part<::sandbox::Sessions>().world;
    // Enough life to last through both rounds; a dead slime would make the absence of further
    // blows meaningless.
    server.Find<::sandbox::Monster>(enemy.ID)->hp = 1'000'000;
    StepFor(1); // until the camera stands
    Heard heard(sandbox.game);
    for (bool fightsByHimself : {false, true}) {
        SCOPED_TRACE(fightsByHimself);
        XAutoFightManager::SP().SetIsAutoFight(fightsByHimself);
        if (!fightsByHimself)
            WidgetDriver::Tap("SkillUI/skill/commonattack");
        WayIn::Await("a blow", [] { return Player().IsSpelling(); });
        Vector3 place = Player().Position();
        TapGround(place.x - 3, place.z);
        // Comes after the tap, so the blow under way is left out and only a new one would be
        // counted while he walks off.
        heard.Forget();
        WayIn::Await("his way", [&] { return XUtil::CalcDistanceXZ(Player().Position(), place) > 1; });
        EXPECT_TRUE(heard.All<CSkillUseSkill>().empty());
    }
}

TEST_F(FightTest, ATapOnSomebodyDuringABlowLeadsToHim) {
    constexpr int rowan = 1;
    Enter("ada");
    BeWarrior();
    Go("1003 57 62");
    WayIn::Await("Rowan", [] { return XNpc::GetByKindIndex(rowan) && XNpc::GetByKindIndex(rowan)->LoadDone; });
    StepFor(1); // until the camera stands
    Player().ShowSkill(Player().GetSkill(whirl));
    Tap(*XNpc::GetByKindIndex(rowan));
    // The tap is remembered, but he finishes his blow before he sets out.
    EXPECT_FALSE(Player().IsMoving());
    WayIn::Await("his way", [] { return XNpc::GetByKindIndex(rowan)->isNpcCanShowDialog(); });
}

// A tap during a blow leaves a walk waiting for its end. Whatever he does next has to cancel that
// walk, or he would wander off after the blow against the later wish.
TEST_F(FightTest, WhatHeDoesAfterATapDuringABlowCountsInstead) {
    Enter("ada");
    BeWarrior();
    ASSERT_TRUE(Shows(EUIPanel::eJoyStickUI));
    XGameObject& enemy = MeetSlime(4);
    StepFor(1); // until the camera stands
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"an enemy", [&] { Tap(enemy); }},
        {"a skill", [] { WidgetDriver::Tap("SkillUI/skill/skill1"); }},
        {"the stick",
         [] {
             WidgetDriver::Drag("JoyStickUI/stick", {0, 1});
         }},
        {"another way", [] { Player().GoHisOwnWay(); }},
        {"a fall", [this] { Run("kill"); }},
    };
    // All cases use the same player one after another, so the fall comes last.
    for (const auto& [what, happens] : cases) {
        SCOPED_TRACE(what);
        Player().ShowSkill(Player().GetSkill(whirl));
        Vector3 place = Player().Position();
        TapGround(place.x - 3, place.z);
        // Makes sure that a walk really is waiting; without one the case would pass whatever
        // happens.
        EXPECT_TRUE(Player().IsAboutToGo());
        happens();
        WayIn::Await("the end of his blow", [] { return !Player().IsSpelling(); });
        StepFor(0.5);
        // The walk would take him 3 units to the side, so staying within 0.3 shows that it was
        // dropped.
        EXPECT_LT(XUtil::CalcDistanceXZ(Player().Position(), place), 0.3f);
    }
}

TEST_F(FightTest, OnlyInDungeonsHeGoesFarForAFight) {
    struct {
        const char* place;
        bool goes;
    } cases[] = {{"go 3001 6 64", true}, {"go 2001 61 14", false}}; // far from all groups
    Enter("ada");
    Run("level 30");
    for (auto [place, goes] : cases) {
        Run(place);
        // Skips "go " and reads up to the next space: "go 3001 6 64" gives 3001.
        int scene = std::stoi(std::string(place).substr(3));
        WayIn::Await("the place", [=] { return XSceneManager::SP().LoadedSceneId == scene && Player().Visible(); });
        Vector3 start = Player().Position();
        XAutoFightManager::SP().SetIsAutoFight(true);
        if (goes) {
            WayIn::Await("his way", [&] { return XUtil::CalcDistanceXZ(start, Player().Position()) > 10; });
        } else {
            WayIn::StepFor(2);
            // That he doesn't go can't be awaited, so he is watched for two seconds instead.
            EXPECT_LT(XUtil::CalcDistanceXZ(start, Player().Position()), 1);
        }
        // Switched off before the next place, or he might already be moving when his start is
        // noted there.
        XAutoFightManager::SP().SetIsAutoFight(false);
    }
}

// The other shape replaces the whole list of skills with its own two, and the count from before
// must be back when it ends.
TEST_F(FightTest, AnotherShapeHasSkillsOfItsOwn) {
    Enter("ada");
    size_t own = XSkillSpellManager::SP().Skills().size();
    Run("transform");
    WayIn::Await("it", [] { return Player().ChangeModel; });
    EXPECT_EQ(XSkillSpellManager::SP().Skills().size(), 2u);
    Heard heard(sandbox.game);
    XSkillSpellManager::SP().ChangeModelCommonAttack();
    WayIn::Await("its blow", [&] { return !heard.All<CSkillUseSkill>().empty(); });
    Run("transform off");
    WayIn::Await("himself", [] { return !Player().ChangeModel; });
    EXPECT_EQ(XSkillSpellManager::SP().Skills().size(), own);
}

} // namespace

} // namespace client
