// The same for scripts, which see rows of tables as XLuaRow.
#include "client/features/achievements/XAchieveManager.h"
#include "client/items/ScriptRows.h"
#include "client/world/entities/XDynamicAttrMgr.h"

namespace client {

namespace {

// Wraps each row for scripts and keeps the order. The vector is new with each call, so adding to
// it or removing from it leaves the manager's own list as it was.
template <class Table, class Rows>
std::vector<std::shared_ptr<XLuaRow>> ForScripts(Table& table, const Rows& rows) {
    std::vector<std::shared_ptr<XLuaRow>> seen;
    for (const auto* row : rows)
        seen.push_back(MakeScriptRow(table, row));
    return seen;
}

// The way back: each row is looked up in the goals' table by its "id". Rows that lead to no goal
// are dropped, so the result may be shorter than what the script gave.
XAchieveManager::Goals FromScripts(const std::vector<std::shared_ptr<XLuaRow>>& rows) {
    XAchieveManager::Goals goals;
    for (const std::shared_ptr<XLuaRow>& row : rows) {
        if (const XCfgAchieve* goal = RowOf(XCfgAchieveMgr::SP(), row, "id"))
            goals.push_back(goal);
    }
    return goals;
}

} // namespace

XAchieveManager::ScriptRows XAchieveManager::ScriptGroups() const {
    return ForScripts(XCfgAchieveGroupMgr::SP(), m_achieveGroupDataList);
}

// Groups come in rising order of their numbers, the goals of each in table order. A group without
// goals has no entry.
std::map<int, XAchieveManager::ScriptRows> XAchieveManager::ScriptGoals() const {
    std::map<int, ScriptRows> seen;
    for (const auto& [group, goals] : m_achieveInfoDic)
        seen.emplace(group, ForScripts(XCfgAchieveMgr::SP(), goals));
    return seen;
}

XAchieveManager::ScriptRows XAchieveManager::ScriptVipGoals() const {
    return ForScripts(XCfgAchieveMgr::SP(), m_vipAchieveList);
}

// Keyed by the medal's innerIndex, the same level that GetNextXunZhangApoint looks up.
std::map<int, std::shared_ptr<XLuaRow>> XAchieveManager::ScriptMedals() const {
    std::map<int, std::shared_ptr<XLuaRow>> seen;
    for (const auto& [level, medal] : m_xunZhangInfoList)
        seen.emplace(level, MakeScriptRow(XCfgAchieveMgr::SP(), medal));
    return seen;
}

XAchieveManager::ScriptRows XAchieveManager::ScriptOpenServerGoals() const {
    return ForScripts(XCfgAchieveMgr::SP(), openServerActivityAchieveList);
}

// Takes the place of the whole list. The dot follows only at the next CheckAchieveFinished, and if
// the list is empty by then, InitOpenServerAchieve fills it from the tables again.
void XAchieveManager::SetScriptOpenServerGoals(const ScriptRows& rows) {
    openServerActivityAchieveList = FromScripts(rows);
}

XAchieveManager::ScriptRows XAchieveManager::ScriptSevenDays() const {
    return ForScripts(XCfgAchieveMgr::SP(), SevenDayAchieveList);
}

// Unlike the gifts for levels, an emptied list stays empty, since InitAchieveCfg returns early
// once the groups are there.
void XAchieveManager::SetScriptSevenDays(const ScriptRows& rows) {
    SevenDayAchieveList = FromScripts(rows);
}

// Blank: nobody has filled it yet.
std::shared_ptr<XLuaRow> XAchieveManager::GetAchieveTip() const {
    return std::make_shared<XLuaRow>(XCfgAchieveMgr::SP().GetBase(), -1);
}

void XAchieveManager::ShowNextItem() {
    // Erasing from an empty vector is undefined, and scripts may call this with no tip left.
    if (!m_achieveTipList.empty())
        m_achieveTipList.erase(m_achieveTipList.begin());
}

DESCRIBE(XAchieveManager) {
    METHOD(Sp);
    FIELD(BattleLeftCount);
    FIELD(GameHolder);
    FIELD(Itemholder);
    // The list holds plain row pointers, so it passes through a getter and a setter that convert
    // it. A script changes it by assigning a whole list, not by adding to the one it has read.
    self.Property<&XAchieveManager::ScriptOpenServerGoals, &XAchieveManager::SetScriptOpenServerGoals>(
        "openServerActivityAchieveList");
    self.Property<&XAchieveManager::ScriptSevenDays, &XAchieveManager::SetScriptSevenDays>("SevenDayAchieveList");

    METHOD(IsAchieveFinished);
    METHOD(IsAchieveRewardGet);
    METHOD(IsAchieveRewardItemCanBuy);
    METHOD(GetBoolValue);
    METHOD(HasRewardGet);
    METHOD(HasVipAchieveAwardGet);
    METHOD(IsAchieveRewardCanGet);
    METHOD(GetAchieveEventCount);
    METHOD(IsIdInAchieveGroup);
    METHOD(IsInOpenDay);
    METHOD(GetNextXunZhangApoint);
    METHOD(IsXunZhangCanGet);

    // Scripts know these four under the names of the C++ getters, but get the converted lists. The
    // two methods after them hold only numbers and need no conversion.
    self.Method<&XAchieveManager::ScriptGroups>("GetAchieveGroupDataList");
    self.Method<&XAchieveManager::ScriptGoals>("GetAchieveInfoDic");
    self.Method<&XAchieveManager::ScriptVipGoals>("GetVipAchieveList");
    self.Method<&XAchieveManager::ScriptMedals>("GetXunZhangList");
    METHOD(GetAchieveIdList);
    METHOD(GetLieHunBoxRewardDic);

    // A script may call these three at any time: each returns early once the list it tests is
    // filled.
    METHOD(InitAchieveCfg);
    METHOD(InitVipAchieveList);
    METHOD(InitOpenServerAchieve);
    METHOD(AchieveListResp);
    METHOD(AchieveFinish);
    METHOD(AchieveEventTrigger);
    METHOD(AchieveRewardGetResult);
    METHOD(OnChangeAwardStatus);
    // The name alone would be ambiguous, so each overload is picked by its full type.
    OVERLOAD(CheckAchieveFinished, void(XAchieveManager::*)());
    OVERLOAD(CheckAchieveFinished, void(XAchieveManager::*)(const XDynamicAttrMgr*));
    METHOD(CheckSevenDayAchieveFinished);
    METHOD(ReSetRedPoint);

    METHOD(SetChoosenAchieveGroupId);
    METHOD(GetChoosenAchieveGroupID);
    METHOD(GetAchieveTipList);
    METHOD(ClearAchieveList);
    METHOD(ShowNextItem);
    METHOD(GetAchieveTip);
    // Scripts may call them, but nothing follows.
    for (const char* name : {"SubmitGameData", "AddToAchieveTipList", "SetIconTip"})
        self.Method<&XAchieveManager::Ignore>(name);
}

} // namespace client
