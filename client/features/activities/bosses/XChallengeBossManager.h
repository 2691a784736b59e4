// When each boss returns, as the server says, and the way to it. In places with a boss of a listed kind, the side panel
// shows those of that kind, the next one first.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "client/tables/XLuaRow.h"
#include "protocol/Boss.h"
#include "tables/XCfgBoss.h"
#include "tables/XCfgRefreshMonster.h"

namespace client {

// The kinds of bosses in the table Boss.
enum class BossType {
    InvalidBossType = 0,
    WorldBoss = 1,
    FieldBoss = 2,
    HolyLandBoss = 3,
    BossHome = 4,
    CanKillTypeBoss = 5,
    TowerBoss = 6,
    PersonalBoss = 7,
    UnderPalaceBoss = 8,
    VIPBoss = 9,
    GodBoss = 10,
    YouHunBoss = 11,
    GodHellBoss = 12,
    BossTypeCount = 13
};

struct MapBossData {
    static constexpr int64_t notReported = -1;

    int BossId = -1;
    uint32_t MonID = 0;
    const XCfgBoss* BossCfg = nullptr;
    float FlushTime = 0; // the second of the game's clock at which it returns
    uint8_t nGrowLv = 0;
    std::string killerName;              // who slew it last
    int64_t FlushLongTime = notReported; // the same by the server's clock; this one decides

    bool IsUp() const;
    void Note(uint64_t returnsAt, std::string_view killer);

    static void Describe(ClassBuilder<MapBossData>& self);

private:
    std::shared_ptr<XLuaRow> ScriptRow() const;
};

// What the side panel has last been told of a boss.
struct InfoState {
    enum class State {
        None = 0,
        Show = 1,  // it is there
        Time = 2,  // it will be, or nobody knows yet
        Change = 3 // it has just come or gone, and its row must be told once more
    };

    InfoState() = default;
    InfoState(int index, State state) : m_index(index), m_State(state) {}

    int m_index = 0; // where it stood when the list was made
    State m_State = State::None;

    static void Describe(ClassBuilder<InfoState>& self);
};

class XChallengeBossManager : public XSingleton<XChallengeBossManager> {
    DESCRIBED(XChallengeBossManager, Object)

public:
    using Boss = std::shared_ptr<MapBossData>;

    XChallengeBossManager();
    void Reset(); // another character comes
    // Asks the server when they return; at each sign-in.
    void ResEvent();
    static void GetBossInfo(int type);

    // --- What the server says ---
    void HandleSendBossInfo(const SBossSendBossInfo& message);
    void HandlesSendBossStateChange(const SBosssSendBossStateChange& message);

    // --- The bosses of this place, the next one first; none where no list belongs ---
    std::vector<Boss> BossDatasarray;
    bool IsStillHasBoss() const; // one of them has been up for a second
    bool CanShow() const;        // nothing about them is unknown
    // Looks at the server's clock again. True when the side panel has something to tell.
    bool checkUpdate();
    std::shared_ptr<InfoState> GetInfoState(int index) const;
    // Tells the side panel all rows, or with `type` 1 only what has changed.
    void UpdateBossInfo(uint8_t type);
    // The one in a row of the side panel, also when the order has changed since. None beyond the end.
    Boss BossInRow(int row) const;

    // In colour: when it returns, by the server's clock, or after so many seconds.
    static std::string GetLeftLongTime(int64_t time);
    static std::string GetLeftTime(float restTime);

    // --- The way to a boss ---
    // Through the gates or, when `isTransport` is 1, by asking the server to put him there. Without a boss he looks for
    // the monster where he is.
    void FindMonsters(int monsterId, int isTransport, const Boss& boss);
    void ToFindBoss(const Boss& boss); // the server puts him into its place first, if need be
    void FindBoss(const Boss& boss);   // the same for those who have a place of their own
    void EnterGodBoss() { FindBoss(CurMapBossData); }
    static void FindDestination(float x, float z, int isTransport, int sceneId, int targetId);
    static Vector3 CalculateCenter(float x1, float y1, float x2, float y2);
    // The first place where such a monster stands in a scene.
    static const XCfgRefreshMonster* SpawnOf(int monsterId, int sceneId);

    // --- For scripts ---
    Boss CurMapBossData;                                         // that they have chosen
    std::vector<Boss> MapBossDatasList;                          // all, as the table has them
    std::vector<std::shared_ptr<InfoState>> flushItemsarray;     // beside BossDatasarray
    std::vector<std::shared_ptr<XLuaRow>> m_refreshMonsterarray; // as many as the monster sought has
    std::shared_ptr<XLuaRow> NearestMonster;                     // the first of these; the others are none
    int nFindMonsterId = -1;                                     // he seeks it as soon as the server has moved him
    bool ReUpdate = false;                                       // all rows have to be told

private:
    void OnSceneLoadDone(int sceneId);
    void LoadBosses();
    void TakeNews();
    void Sort();
    void SeekOnArrival(const Boss& boss);

    std::vector<Boss> m_rows; // as the side panel shows them
    bool m_hasNews = false;   // for it, from the server
};

} // namespace client
