// Who lives around the player, as the server has it.
#include "client/app/LoginHandlerImpl.h"
#include "client/app/XLogicWorld.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "protocol/Misc2.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// The list is a snapshot of raw pointers that the caller does not own, so fetch it again after
// stepping rather than keep it. An entity that is no XCharacter would appear as null, because
// dynamic_cast yields null for it.
std::vector<XCharacter*> All(tagEntityType kind) {
    std::vector<XCharacter*> found;
    for (const auto& [handle, entity] : XObjectManager::SP().GetEntityList(kind))
        found.push_back(dynamic_cast<XCharacter*>(entity.get()));
    return found;
}

TEST_F(Play, ThePlayerIsWhoTheServerSaysAndPeopleStandAround) {
    Enter("ada");
    const XMainPlayer& player = *XMainPlayer::Get();
    EXPECT_TRUE(player.Visible());
    EXPECT_FALSE(player.IsDead());
    EXPECT_EQ(player.Name(), LoginHandlerImpl::SP().LoginActorname);
    WayIn::Await("the elder", [] { return !All(tagEntityType::enNpc).empty(); });
    EXPECT_FALSE(All(tagEntityType::enNpc)[0]->IsDead());
}

TEST_F(Play, MonstersComeAndBotsKillThem) {
    Enter("ada");
    Run("spawn 101 3");
    // Waiting for all three first gives the later "fewer than 3" its meaning: the number can then
    // only fall below 3 because one has gone.
    WayIn::Await("slimes", [] { return All(tagEntityType::enMonster).size() == 3; });
    Run("bots 5 50");
    WayIn::Await("the end of one", [] { return All(tagEntityType::enMonster).size() < 3; });
}

TEST_F(Play, ThePlayerFallsAndComesBack) {
    Enter("ada");
    XMainPlayer& player = *XMainPlayer::Get();
    Run("kill");
    WayIn::Await("his end", [&] { return player.GetCurrentBehaviourStateID() == EStateId::esDead; });
    constexpr uint8_t carriedAway = 2;
    Misc2Function::emcMisc2Relive(carriedAway);
    WayIn::Await("his return", [&] { return player.GetCurrentBehaviourStateID() == EStateId::esIdle; });
    EXPECT_TRUE(player.Visible());
}

TEST_F(Play, OtherPlayersWalkAbout) {
    Enter("ada");
    Run("bots 5");
    WayIn::Await("other players", [] { return !All(tagEntityType::enActor).empty(); });
    // A Ref can be tested for null later, which a raw pointer from All could not tell once the bot
    // is gone.
    Ref<XCharacter> bot = All(tagEntityType::enActor)[0];
    Vector3 start = bot->Position();
    // The wait also ends when the bot disappears, and the null test comes first so that Position()
    // is not called on nothing. The ASSERT below tells the two endings apart. Height is left out
    // of the distance.
    WayIn::Await("a walk", [&] { return !bot || XUtil::CalcDistanceXZ(start, bot->Position()) > 1; });
    ASSERT_TRUE(bot);
    EXPECT_TRUE(bot->IsMoving());
}

TEST_F(Play, TheServerSendsHimToAnotherPlace) {
    Enter("ada");
    Run("go 2001");
    WayIn::Await("the fields", [] {
        // The scene number alone does not prove arrival, so the load must also be over and the
        // player visible. The order matters: the player is only looked up once the first two
        // conditions hold.
        return XLogicWorld::SP().LastSceneID == 2001 && !XLogicWorld::SP().Loading() && XMainPlayer::Get()->Visible();
    });
    EXPECT_TRUE(All(tagEntityType::enNpc).empty() || !All(tagEntityType::enNpc)[0]->IsWaitRemove);
}

} // namespace

} // namespace client
