// What the player has achieved, as the server tells it: which goals he has reached, whose rewards he has fetched, how
// often that has happened which they count, and how many of a limited reward are left. Windows that show goals ask here
// and send the claims themselves:
//
//     if (XAchieveManager::SP().HasRewardGet(goal))
//         AchieveFunction::GetAchieveRewardApply(goal);
//
// Three red dots follow, and the scripts' list of windows in which something waits (GetrewardUIManager). What goals
// there are is told by the tables (XAchieveManagerGoals.cpp).
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <unordered_map>
#include <vector>

#include "client/core/Singleton.h"
#include "client/slots/rewards/XRowAwardItem.h"
#include "client/tables/XLuaRow.h"
#include "protocol/Achieve.h"
#include "protocol/Misc.h"
#include "tables/XCfgAchieve.h"
#include "tables/XCfgAchieveGroup.h"

namespace client {

class XDynamicAttrMgr;

class XAchieveManager : public XSingleton<XAchieveManager> {
    DESCRIBED(XAchieveManager, Object)

public:
    using Goals = std::vector<const XCfgAchieve*>;
    static constexpr int levelGifts = 35; // groups of goals
    static constexpr int vipRewards = 1, medals = 25, sevenDays = 47, reunions = 103, huntBoxes = 109;

    XAchieveManager();
    ~XAchieveManager() override;

    // --- How far the player is. What the server hasn't told of is not reached. ---
    bool IsAchieveFinished(int id) const { return GetBoolValue(id, 0); }
    bool IsAchieveRewardGet(int id) const { return GetBoolValue(id, 1); }
    bool IsAchieveRewardItemCanBuy(int id) const { return GetBoolValue(id, 2); }
    bool GetBoolValue(int id, int offset) const; // a bit of the server's, counted from the goal's first
    bool HasRewardGet(int id) const;             // a reward waits for him
    bool HasVipAchieveAwardGet() const;
    bool IsAchieveRewardCanGet() const; // of any goal in GetAchieveInfoDic
    int GetAchieveEventCount(uint16_t event) const;

    // --- Limited rewards ---
    // How many of each are left for everybody; -1 is without end. What is missing isn't counted.
    static inline std::map<int, int> BattleLeftCount;
    // Rows in windows of scripts that show such a number: by the script's own key for the goal.
    using KeyedRows = std::unordered_map<Value, Ref<XRowAwardItem>, ValueKeyHash, ValueKeyEqual>;
    static inline std::map<int, Value> GameHolder;
    static inline KeyedRows Itemholder;

    // --- All goals, in the order of the tables ---
    const std::vector<const XCfgAchieveGroup*>& GetAchieveGroupDataList() const { return m_achieveGroupDataList; }
    const std::map<int, Goals>& GetAchieveInfoDic() const { return m_achieveInfoDic; } // of those groups
    const std::vector<int>& GetAchieveIdList() const { return m_achieveIdList; }
    const Goals& GetVipAchieveList() const { return m_vipAchieveList; }                             // by VIP level
    const std::map<int, const XCfgAchieve*>& GetXunZhangList() const { return m_xunZhangInfoList; } // medals by level
    const std::map<int, int>& GetLieHunBoxRewardDic() const { return lieHunBoxDic; }
    Goals openServerActivityAchieveList, SevenDayAchieveList;

    bool IsIdInAchieveGroup(int group) const;
    static bool IsInOpenDay(const std::vector<int>& days);     // it is one of them, since the server opened
    int64_t GetNextXunZhangApoint(int achieveNameLevel) const; // what that medal costs
    bool IsXunZhangCanGet() const { return false; }            // no rule gives medals yet

    // --- What the server says ---
    void AchieveListResp(const SAchieveAchieveListResp& message);
    void AchieveFinish(const SAchieveAchieveFinish& message);
    void AchieveEventTrigger(const SAchieveAchieveEventTrigger& message);
    void AchieveRewardGetResult(const SAchieveAchieveGetAwardResult& message);
    void OnChangeAwardStatus(const SMiscSendAwardStatus& message);
    void Forget(); // the player leaves

    // --- Whether something waits: XAchieveManagerDots.cpp ---
    void CheckAchieveFinished(); // among the gifts for his level
    void CheckAchieveFinished(const XDynamicAttrMgr* changes);
    void CheckSevenDayAchieveFinished();
    void ReSetRedPoint(); // among those for a merged server
    void CheckAll();

    void InitOpenServerAchieve();

private:
    using ScriptRows = std::vector<std::shared_ptr<XLuaRow>>;

    void InitAchieveCfg();
    void InitVipAchieveList();
    void SetBit(int id, int offset);
    void TellNews(const std::vector<uint8_t>& last) const;
    bool IsAnyWaiting(const Goals& goals) const;

    // As scripts see them: XAchieveManagerScripts.cpp.
    ScriptRows ScriptGroups() const;
    std::map<int, ScriptRows> ScriptGoals() const;
    ScriptRows ScriptVipGoals() const;
    std::map<int, std::shared_ptr<XLuaRow>> ScriptMedals() const;
    ScriptRows ScriptOpenServerGoals() const;
    void SetScriptOpenServerGoals(const ScriptRows& rows);
    ScriptRows ScriptSevenDays() const;
    void SetScriptSevenDays(const ScriptRows& rows);
    int GetChoosenAchieveGroupID() const { return m_choosenGroupId; }
    void SetChoosenAchieveGroupId(int group) { m_choosenGroupId = group; }
    std::vector<Value>& GetAchieveTipList() { return m_achieveTipList; }
    void ClearAchieveList() { m_achieveTipList.clear(); }
    void ShowNextItem();
    std::shared_ptr<XLuaRow> GetAchieveTip() const;
    void Ignore(Arguments) {}

    std::optional<std::vector<uint8_t>> m_achieveFinishBytes; // two bits for each goal: reached, and fetched
    std::map<uint16_t, int> m_achieveCondition;               // how often each event has happened

    std::vector<const XCfgAchieveGroup*> m_achieveGroupDataList;
    std::map<int, Goals> m_achieveInfoDic;
    std::vector<int> m_achieveIdList;
    std::map<int, const XCfgAchieve*> m_xunZhangInfoList;
    std::map<int, int> lieHunBoxDic;
    Goals m_vipAchieveList;

    // For scripts alone.
    int m_choosenGroupId = -1;
    std::vector<Value> m_achieveTipList;
};

} // namespace client
