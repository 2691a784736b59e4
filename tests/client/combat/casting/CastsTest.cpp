// From a button to a cast.
#include "client/combat/casting/XSkillSpellManager.h"
#include "client/core/ask/Ground.h"
#include "client/toolbox/XUtil.h"
#include "tests/client/combat/casting/Fighting.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

// Presses the attack button or asks for a skill through the one shared manager and checks what the
// player then casts. When the enemy is out of reach the manager orders a run, which the base class
// records instead of walking it; the test ends the run with Arrive or BreakOff. IsSpell is false
// while such a run is pending and true again after it. The last tests ask the manager directly
// whom it would strike, with monsters and players set around him.
class CastsTest : public Fighting {
protected:
    XSkillSpellManager& front = XSkillSpellManager::SP();
};

TEST_F(CastsTest, CommonAttacksFollowOneAnotherWithoutALongPause) {
    struct Tap {
        double after;
        int expected;
    };
    // Slash and thrust alternate, so the third tap is a slash again. A pause of 2.4 s still
    // continues the chain; after 2.6 s, where thrust would be due, it begins anew with slash, so
    // the limit lies between the two. The last tap shows that the new chain goes on to thrust.
    for (Tap tap : {Tap{0, T::slash}, {2.4, T::thrust}, {2.4, T::slash}, {2.6, T::slash}, {1, T::thrust}}) {
        StepFor(tap.after);
        front.CommonAttack();
        EXPECT_EQ(LastCast(), tap.expected) << tap.after;
    }
    EXPECT_TRUE(front.IsUseAttack());
    // The attack counts as in use right after the tap and no longer 1.1 s later, well before the
    // chain itself would lapse.
    StepFor(1.1);
    EXPECT_FALSE(front.IsUseAttack());
}

TEST_F(CastsTest, AHeldButtonOrdersARunOnceAndAgainWhenTheEnemyHasMoved) {
    XMonster& enemy = Add(slime, 10);
    // Time passes before each press, so hold(20) is one second with twenty presses. All of them
    // but the first must find the run already ordered.
    auto hold = [this](int frames) {
        for (int i = 0; i < frames; ++i) {
            StepFor(0.05);
            front.CommonAttack();
        }
    };
    hold(20);
    EXPECT_EQ(Runs::count, 1);
    EXPECT_FALSE(front.IsSpell);
    // Moving the enemy makes the place of the first run stale, which is what calls for a second
    // order.
    enemy.SetPosition(enemy.Position() + Vector3(0, 0, 3));
    hold(20);
    EXPECT_EQ(Runs::count, 2);
    EXPECT_FALSE(front.IsSpell) << "the end of the first run doesn't count";
    EXPECT_EQ(LastCast(), 0);
    // Arrive puts the player at the place of the second run and calls its callback, and the strike
    // comes from there without another press.
    Runs::Arrive();
    EXPECT_TRUE(front.IsSpell);
    EXPECT_EQ(LastCast(), T::slash);
    EXPECT_NEAR(XUtil::CalcDistanceXZ(player->Position(), enemy.Position()), 1, 0.01f) << "as far as it reaches";
}

TEST_F(CastsTest, WhoDoesNotGetThereMayStrikeAgainAndNobodyStrikesTheDead) {
    XMonster& enemy = Add(slime, 10);
    front.CommonAttack();
    Runs::BreakOff();
    EXPECT_TRUE(front.IsSpell);
    // A refused run calls neither callback, so IsSpell has to stay true without any help from
    // them; otherwise he could not strike again.
    Runs::isRefused = true;
    front.CommonAttack();
    EXPECT_TRUE(front.IsSpell);
    Runs::isRefused = false;
    StepFor(0.5);
    front.CommonAttack();
    // The enemy dies while the run is under way. Arriving must therefore look at the target again:
    // it frees the button but casts nothing.
    enemy.SetHp(0);
    Runs::Arrive();
    EXPECT_TRUE(front.IsSpell);
    EXPECT_EQ(LastCast(), 0);
}

TEST_F(CastsTest, WhoWalksAwayTurnsToTheEnemyBeforeHeStrikes) {
    Add(slime, 0.8f);
    // He walks towards -x while the enemy stands at +x, so striking without a turn would leave him
    // facing the wrong way. A direction of 90 is +x.
    player->SegmentMoveTo(player->Position() - Vector3(9, 0, 0), 1);
    StepFor(0.1);
    ASSERT_TRUE(player->IsMoving());
    front.CommonAttack();
    EXPECT_EQ(LastCast(), T::slash);
    EXPECT_NEAR(player->Direction().y, 90, 0.1f);
}

TEST_F(CastsTest, WhoSharesTheEnemysCellStepsOutOfItFirst) {
    // At 0.2 from x = 10.5 the enemy stands at 10.7, in the same cell as the player.
    Add(slime, 0.2f);
    for (int i = 0; i < 5; ++i)
        front.CommonAttack();
    // Nothing is ordered during the presses themselves. The run follows once time passes, and the
    // five presses give one run, not five.
    EXPECT_EQ(Runs::count, 0);
    StepFor(0.1);
    EXPECT_EQ(Runs::count, 1);
    EXPECT_FALSE(XUtil::IsTheSameCell(Runs::place, player->Position()));
}

TEST_F(CastsTest, HeStandsWhereThereIsRoom) {
    // Static, so that the lambda below can read it without a capture while the loop changes it for
    // each case.
    static std::vector<Vector2> walls;
    ask::isCellWalkable.AnswerWith([](float x, float z) {
        // Truncating turns a coordinate into its cell: 17.5 and 10.5 fall into the wall {17, 10}.
        return std::ranges::find(walls, Vector2(std::trunc(x), std::trunc(z))) == walls.end();
    });
    const Vector3 start(10.5f, 0, 10.5f), enemy(20.5f, 0, 10.5f);
    // The way leads along x from 10.5 to 20.5. With a reach of 3 the farthest place is 20.5 - 3 =
    // 17.5. If cells 17 and 18 are blocked, the next free place towards the enemy is 19.5. If 19
    // is blocked too, no place within reach is left, and the answer is 11.5, one unit from the
    // start.
    struct {
        const char* what;
        float reach;
        std::vector<Vector2> walls;
        Vector2 expected;
    } cases[] = {{"as far off as he may", 3, {}, {17.5f, 10.5f}},
                 {"without any reach", 0, {}, {20.5f, 10.5f}},
                 {"a rock there", 3, {{17, 10}, {18, 10}}, {19.5f, 10.5f}},
                 {"an enemy among rocks", 3, {{17, 10}, {18, 10}, {19, 10}}, {11.5f, 10.5f}}};
    // The third member is bound as "rocks" so that it doesn't hide the static "walls", which the
    // assignment below has to reach.
    for (const auto& [what, reach, rocks, expected] : cases) {
        walls = rocks;
        Vector3 place = XSkillSpellManager::PlaceToStrike(start, enemy, reach);
        EXPECT_LT(glm::distance(Vector2(place.x, place.z), expected), 0.01f)
            << what << ": " << place.x << " " << place.z;
    }
}

TEST_F(CastsTest, ASkillMustBeReadyAndPaidFor) {
    ToldNotices notices;
    XSkill* whirl = player->GetSkill(T::whirl);
    front.spellSkill(whirl);
    EXPECT_EQ(LastCast(), 0);
    EXPECT_EQ(notices.Count(), 1u) << "without mana";
    player->DynApply(EPD::PROP_CREATURE_MAXMP, 100);
    player->DynApply(EPD::PROP_CREATURE_MP, 100);
    front.spellSkill(whirl);
    EXPECT_EQ(LastCast(), T::whirl);
    EXPECT_FLOAT_EQ(XUtil::CalcDistanceXZ(whirl->TargetPos, player->Position()), whirl->AttackDistance())
        << "without an enemy it ends where it reaches";
    // The skill has just been cast and must cool down first. The steps of 2.1 s in this test are
    // there for that; without them the next cast would be refused.
    EXPECT_FALSE(front.CanSpell(whirl));
    StepFor(2.1);
    XMonster& enemy = Add(slime, 5);
    player->TargetID = enemy.ID;
    front.spellSkill(whirl);
    EXPECT_EQ(whirl->TargetPos, enemy.Position()) << "with one, it ends there";
    StepFor(2.1);
    // 18 away is more than the skill reaches, so the target position is cut to the attack distance
    // instead of being the enemy's place.
    enemy.SetPosition(player->Position() + Vector3(18, 0, 0));
    front.spellSkill(whirl);
    EXPECT_FLOAT_EQ(XUtil::CalcDistanceXZ(whirl->TargetPos, player->Position()), whirl->AttackDistance())
        << "it doesn't fly farther for a target";
    StepFor(2.1);
    EXPECT_TRUE(front.CanSpell(whirl));
    // The server state is a set of bits, one for each tagEntityState, hence the shift.
    player->SetEntityServerState(1 << static_cast<int>(tagEntityState::esStateDizzy));
    EXPECT_FALSE(front.CanSpell(whirl));
    // Cleared before he mounts, or else the dizziness alone would make the next expectation hold.
    player->SetEntityServerState(0);
    player->SetMountIndex(3);
    EXPECT_FALSE(front.CanSpell(whirl)) << "it is none of his mount's";
    // Still the one notice from the cast without mana: asking CanSpell tells the player nothing,
    // even when the answer is no.
    EXPECT_EQ(notices.Count(), 1u);
}

TEST_F(CastsTest, AMissingParameterIsNothingAndToldOnce) {
    // One report is announced for two lookups; both give 0.
    world.Expect("game parameter 4711");
    EXPECT_EQ(front.Parameter(4711), 0);
    EXPECT_EQ(front.Parameter(4711), 0);
}

// --- Whom he strikes ---

TEST_F(CastsTest, BossesComeFirstAndFriendsNever) {
    XMonster& near = Add(slime, 2);
    EXPECT_EQ(front.TargetChoose(12), &near);
    // The next five all stand nearer than the slime at 2, and each is ruled out for a reason of
    // its own: its table row denies attacks, it has no row, it has DenyBeAttack set, its race is
    // offlinePlayer, or it is dead.
    Add(cart, 1);
    Add(nobody, 1);
    Add(slime, 1).DenyBeAttack = true;
    Add(slime, 1).SetRace(XMonster::offlinePlayer);
    Add(slime, 1).SetHp(0);
    EXPECT_EQ(front.TargetChoose(12), &near);
    XMonster& far = Add(boss, 9);
    EXPECT_EQ(front.TargetChoose(12), &far);
    // The boss at 9 is preferred only within the range asked for. With 5 it is out, and the slime
    // at 2 is taken.
    EXPECT_EQ(front.TargetChoose(5), &near);
    // Sharing camp 3 makes the boss a friend of the player, so its rank no longer helps it.
    for (XGameObject* one : std::initializer_list<XGameObject*>{player.get(), &far})
        one->DynSet(EPD::PROP_ENTITY_CAMP, 3);
    EXPECT_EQ(front.TargetChoose(12), &near);

    // A target he has already chosen is not kept if it is a friend.
    player->TargetID = far.ID;
    EXPECT_EQ(front.TargetChoose(12), &near);
    // A chosen enemy may be farther off than the 12 asked for: at 19 it is kept, at 21 it is given
    // up for the nearest.
    XMonster& chosen = Add(slime, 19);
    player->TargetID = chosen.ID;
    EXPECT_EQ(front.TargetChoose(12), &chosen) << "it stays his";
    chosen.SetPosition(player->Position() + Vector3(21, 0, 0));
    EXPECT_EQ(front.TargetChoose(12), &near);
}

TEST_F(CastsTest, PlayersAreEnemiesByTheWayHeFights) {
    // A nearer monster, so that TargetChoose has an alternative: a hostile player at 5 must win
    // against it, and a harmless one must lose.
    Add(slime, 1);
    auto& stranger = Add<XPlayer>(0, 5, tagEntityType::enActor);
    struct Case {
        const char* what;
        int mode;
        int guild, team, color;
        bool isEnemy;
    };
    // The player is in guild 8 and team 9. Mode 0 spares everybody, 1 spares his guild and team, 2
    // spares nobody, 3 strikes those whose name colour isn't 0, and an unknown mode spares
    // everybody. Colour 1 in the first and last case shows that it counts for nothing there.
    for (Case one : {Case{"peace", 0, 0, 0, 1, false},
                     {"a stranger", 1, 5, 5, 0, true},
                     {"of his guild", 1, 8, 0, 0, false},
                     {"of his team", 1, 0, 9, 0, false},
                     {"everybody", 2, 8, 9, 0, true},
                     {"the innocent", 3, 0, 0, 0, false},
                     {"an attacker", 3, 0, 0, 1, true},
                     {"no such way", 4, 0, 0, 1, false}}) {
        player->DynSet(EPD::PROP_ACTOR_PK_MOD, one.mode);
        player->DynSet(EPD::PROP_ACTOR_GUILD_ID, 8);
        player->DynSet(EPD::PROP_ACTOR_TEAM_ID, 9);
        stranger.DynSet(EPD::PROP_ACTOR_GUILD_ID, one.guild);
        stranger.DynSet(EPD::PROP_ACTOR_TEAM_ID, one.team);
        stranger.HeadNameColorIndex = one.color;
        EXPECT_EQ(front.CheckTargetIsEnermy(&stranger), one.isEnemy) << one.what;
        EXPECT_EQ(front.TargetChoose(12) == &stranger, one.isEnemy) << one.what;
    }
}

} // namespace

} // namespace client
