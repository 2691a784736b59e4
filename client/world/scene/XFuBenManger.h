// What the client knows of dungeons: in which one the player is and until when, how far he is in each, who was fastest,
// and what encouragement is for sale. The server and scripts write it, many windows read it.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "client/core/data/NewDictionary.h"
#include "client/core/Singleton.h"
#include "protocol/FuBen.h"
#include "tables/XCfgFuBen.h"
#include "tables/XCfgFuBenGroup.h"

namespace client {

class XLuaRow;

// How far the player is in a dungeon. In the last one nobody asks him whether he wants to leave.
enum class FubenState { None = 0, Begin = 1, FinishButNotGetReward = 2, GetReward = 3, Leave = 4, NotMessageBox = 5 };

// The search for companions.
enum class TeamMatchType { DefaultType = 0, isMatching = 1, SuccessNotReady = 2, SuccessReady = 3 };

// What a dungeon asks of those who want to enter.
enum class FubenCondType { LevelCond = 1, CircleCond = 2, TaskID = 3, Prop = 4, VIP = 5 };

class XFuBenManger : public XSingleton<XFuBenManger> {
    DESCRIBED(XFuBenManger, Object)

public:
    struct FuBenFinishTime {
        int fubenId = 0;
        int spendTime = 0;
        std::string name;    // whose time it is
        int finishTimes = 0; // how often he has been through; 0 for the best of all

        static void Describe(ClassBuilder<FuBenFinishTime>& self);
    };
    struct FubenPassResult {
        uint8_t result = 0;
        int lastTime = 0, curLevel = 0, lastLevel = 0;
        int type = 0;
        int fubenId = 0;

        static void Describe(ClassBuilder<FubenPassResult>& self);
    };
    struct FubenEncourge {
        int index = 0;     // in the table FightEncourge
        uint8_t isTop = 0; // 1: there is no more of it

        static void Describe(ClassBuilder<FubenEncourge>& self);
    };
    struct TurnCardAward { // for scripts
        int bind = 0, count = 0, itemID = 0, strong = 0, type = 0;

        static void Describe(ClassBuilder<TurnCardAward>& self);
    };

    void Init();
    // Another character comes. The server tells the rest anew.
    void Reset();

    // --- The dungeon in which the player is ---
    int FubenId = 0; // 0 is none
    bool IsMeInFuben() const { return FubenId > 0; }
    static inline bool isInStaticScene = false; // outside of dungeons, where a boss lives
    int LeftTime = -1;                          // the second of the game's clock at which it ends; -1 is never
    static bool IsHomeOfBoss(int sceneId);
    // Before any place stands: it counts down in a box.
    static void OnFubenEndTimeTip(int restTime, const std::string& tip);

    // --- Encouragement, which can be bought there; none before the first offer ---
    using Offer = std::optional<std::vector<FubenEncourge>>;
    void SetFightEncourgeGroupId(std::span<const SFuBenFightEncourgeOpenResq::data_t> data);
    const Offer& GetFightEncourgeGroupList() const { return m_fightEncourgeGroupList; }

    // --- All dungeons ---
    void SetFubenState(int fubenId, int state);
    FubenState GetCurFubenState(int fubenId) const;
    void SetFuBenFinishLeastTime(const SFuBenGetFinishLeastTimeResp& times);
    void SetFuBenMyFinishLeastTime(const SFuBenGetMyFinishLeastTime& times);
    const FuBenFinishTime* GetFuBenFinishLeastTime(int fubenId) const; // the best of all
    const FuBenFinishTime* GetFuBenMyFinishLeastTime(int fubenId) const;
    TeamMatchType m_isTeamMatching = TeamMatchType::DefaultType;
    TeamMatchType IsTeamMatch() const { return m_isTeamMatching; }

    // --- Their tables ---
    // The first row of a dungeon, by the order in which their groups come.
    static const XCfgFuBen* GetFubenInfo(int fubenId);
    static const XCfgFuBen* GetFuBenConf(int groupId, int fubenId);
    static std::span<const XCfgFuBen* const> GetFuBenConfList(int groupId);
    static std::span<const XCfgFuBenGroup* const> GetFuBenGroupConfList(int topGroupId);
    // What it asks for; 0 when it doesn't ask.
    static int GetFunbenCond(const XCfgFuBen* dungeon, FubenCondType condition);

    // --- For scripts alone ---
    bool m_isMeInFuben = false;
    std::string m_taskLabel;
    int m_fightEncourgeGroupId = 0;
    bool m_isShowFakeFuben = false;
    void SetMeInFuben(bool isInFuben, const std::string& taskText);
    const std::string& GetTaskText() const { return m_taskLabel; }
    void SetIsFakeFuben(bool isFake) { m_isShowFakeFuben = isFake; }
    bool IsFakeFuben() const { return m_isShowFakeFuben; }
    void SetFubenPassResult(uint8_t result, int lastTime, int curLevel, int lastLevel, uint8_t type, int fubenId);
    const std::shared_ptr<FubenPassResult>& GetFubenPassResult() const { return m_fubenPassResult; }

private:
    // As scripts see rows.
    using ScriptRow = std::shared_ptr<XLuaRow>;
    static NewDictionary ScriptGroups();

    std::map<int, FuBenFinishTime> m_fubenFinishTimeDic, m_fubenMyFinishTimeDic; // by dungeon
    std::map<int, FubenState> m_fubenStateDic;
    std::shared_ptr<FubenPassResult> m_fubenPassResult;
    Offer m_fightEncourgeGroupList;
};

} // namespace client
