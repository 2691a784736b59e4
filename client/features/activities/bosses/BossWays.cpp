// How the player gets to a boss.
#include "client/core/ask/SidePanel.h"
#include "client/features/activities/Arrival.h"
#include "client/features/activities/bosses/XChallengeBossManager.h"
#include "client/items/ScriptRows.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/XSceneManager.h"
#include "protocol/Logic.h"

namespace client {

namespace {

constexpr int byServer = 1, onFoot = -1; // kinds of ways

void Seek(const XChallengeBossManager::Boss& boss) {
    if (boss)
        XChallengeBossManager::SP().FindMonsters(static_cast<int>(boss->MonID), onFoot, boss);
}

const Answers g_goToBossInRow(ask::goToBossInRow, [](int row) { Seek(XChallengeBossManager::SP().BossInRow(row)); });
const Answers g_seekBoss(ask::seekBoss, [](int place) { // in the order of their return
    const auto& bosses = XChallengeBossManager::SP().BossDatasarray;
    if (static_cast<size_t>(place) < bosses.size())
        Seek(bosses[static_cast<size_t>(place)]);
});

void Attack(int monster, const Vector3& place, int sceneId) {
    if (XMainPlayer* player = XMainPlayer::Get())
        player->LeaveFor(place, sceneId, {.m_nID = monster, .m_nAction = PathEndActionType::PE_ACT_ATTACKMON});
}

void AskToBePut(int sceneId, float x, float z) {
    LogicFunction::cEnterScene(static_cast<uint16_t>(sceneId), x, z);
}

} // namespace

const XCfgRefreshMonster* XChallengeBossManager::SpawnOf(int monsterId, int sceneId) {
    auto spawns = XCfgRefreshMonsterMgr::SP().Where<&XCfgRefreshMonster::EntityId>(monsterId);
    auto spawn = std::ranges::find(spawns, sceneId, &XCfgRefreshMonster::SceneId);
    return spawn == spawns.end() ? nullptr : *spawn;
}

Vector3 XChallengeBossManager::CalculateCenter(float x1, float y1, float x2, float y2) {
    return {(x1 + x2) / 2, 0, (y1 + y2) / 2};
}

void XChallengeBossManager::FindMonsters(int monsterId, int isTransport, const Boss& boss) {
    int sceneId = boss ? boss->BossCfg->SceneId() : XSceneManager::SP().LoadedSceneId;
    auto spawns = XCfgRefreshMonsterMgr::SP().Where<&XCfgRefreshMonster::EntityId>(monsterId);
    m_refreshMonsterarray.assign(std::ranges::count(spawns, sceneId, &XCfgRefreshMonster::SceneId), nullptr);
    const XCfgRefreshMonster* spawn = SpawnOf(monsterId, sceneId);
    if (!spawn)
        return;
    NearestMonster = m_refreshMonsterarray[0] = MakeScriptRow(XCfgRefreshMonsterMgr::SP(), spawn);
    Vector3 place = CalculateCenter(spawn->Mapx1(), spawn->Mapy1(), spawn->Mapx2(), spawn->Mapy2());
    if (isTransport != byServer)
        return Attack(monsterId, place, sceneId);
    nFindMonsterId = monsterId;
    Arrival::SP().Await(sceneId, [] {
        XChallengeBossManager& bosses = SP();
        bosses.FindMonsters(std::exchange(bosses.nFindMonsterId, -1), onFoot, nullptr);
    });
    AskToBePut(sceneId, place.x, place.z);
}

void XChallengeBossManager::ToFindBoss(const Boss& boss) {
    if (!boss)
        return;
    const XCfgBoss& row = *boss->BossCfg;
    if (XSceneManager::SP().LoadedSceneId == row.SceneId())
        return Seek(boss);
    SeekOnArrival(boss);
    AskToBePut(row.SceneId(), static_cast<float>(row.MoveX()), static_cast<float>(row.MoveY()));
}

void XChallengeBossManager::FindBoss(const Boss& boss) {
    if (!boss)
        return;
    SeekOnArrival(boss);
    BossFunction::EnterGodBoss(boss->BossId);
}

void XChallengeBossManager::SeekOnArrival(const Boss& boss) {
    Arrival::SP().Await(boss->BossCfg->SceneId(), [boss] { Seek(boss); });
}

void XChallengeBossManager::FindDestination(float x, float z, int isTransport, int sceneId, int targetId) {
    const XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    if (sceneId < 0)
        sceneId = XSceneManager::SP().LoadedSceneId;
    if (isTransport == byServer)
        AskToBePut(sceneId, x, z);
    else
        Attack(targetId, {x, player->Position().y, z}, sceneId);
}

} // namespace client
