// What goals there are, as the tables tell it.
#include <algorithm>

#include "client/features/achievements/XAchieveManager.h"
#include "client/toolbox/GlobalData.h"

namespace client {

namespace {

// Kinds of groups: the first two are seen in the achievements' window.
enum GroupKind { achievements = 1, moreAchievements = 4, openServer = 14 };

// The vector is the caller's own, but the rows it points to remain the table's.
XAchieveManager::Goals GoalsOf(int group) {
    std::span<const XCfgAchieve* const> rows = XCfgAchieveMgr::SP().Where<&XCfgAchieve::groupId>(group);
    return {rows.begin(), rows.end()};
}

} // namespace

void XAchieveManager::InitAchieveCfg() {
    // Scripts can call this again; without the guard each goal would be added a second time.
    if (!m_achieveGroupDataList.empty())
        return;
    for (const XCfgAchieveGroup& group : XCfgAchieveGroupMgr::SP().Rows()) {
        if (group.group() == achievements || group.group() == moreAchievements)
            m_achieveGroupDataList.push_back(&group);
    }
    for (const XCfgAchieve& goal : XCfgAchieveMgr::SP().Rows()) {
        // This searches the groups gathered by the loop above, so that loop has to run first.
        if (IsIdInAchieveGroup(goal.groupId())) {
            m_achieveInfoDic[goal.groupId()].push_back(&goal);
            m_achieveIdList.push_back(goal.id());
        }
        // Boxes are numbered from 0 in table order: the first gets key 0, the second key 1. Medals
        // go by their innerIndex instead, and a later one with the same index replaces the
        // earlier.
        if (goal.groupId() == huntBoxes)
            lieHunBoxDic.emplace(static_cast<int>(lieHunBoxDic.size()), goal.id());
        else if (goal.groupId() == medals)
            m_xunZhangInfoList[goal.innerIndex()] = &goal;
    }
    SevenDayAchieveList = GoalsOf(sevenDays);
}

void XAchieveManager::InitVipAchieveList() {
    if (m_vipAchieveList.empty())
        m_vipAchieveList = GoalsOf(vipRewards);
}

void XAchieveManager::InitOpenServerAchieve() {
    // CheckAchieveFinished comes here at every check, so a filled list must end it quickly. It
    // also protects the keys in GameHolder, which the loop below sets back to empty.
    if (!openServerActivityAchieveList.empty())
        return;
    for (const XCfgAchieveGroup& group : XCfgAchieveGroupMgr::SP().Rows()) {
        // A group takes part only if its isDelete isn't 0 and today is among its days.
        if (group.group() != openServer || group.isDelete() == 0 ||
            !IsInOpenDay({group.WitchDayShow().begin(), group.WitchDayShow().end()}))
            continue;
        for (const XCfgAchieve* goal : GoalsOf(group.id()))
            GameHolder[goal->id()] = Value();
    }
    // The gifts are one fixed group and don't depend on the groups walked above.
    openServerActivityAchieveList = GoalsOf(levelGifts);
}

bool XAchieveManager::IsIdInAchieveGroup(int group) const {
    return std::ranges::find(m_achieveGroupDataList, group, &XCfgAchieveGroup::id) != m_achieveGroupDataList.end();
}

// The days are single days, not a span: with 1 and 7, day 3 isn't in. An empty list fits no day.
bool XAchieveManager::IsInOpenDay(const std::vector<int>& days) {
    return std::ranges::find(days, GlobalData::OpenDay()) != days.end();
}

int64_t XAchieveManager::GetNextXunZhangApoint(int achieveNameLevel) const {
    // A level below 0 is read as 0. An unknown level or a medal without attributes costs 0.
    auto medal = m_xunZhangInfoList.find(std::max(achieveNameLevel, 0));
    if (medal == m_xunZhangInfoList.end() || medal->second->addAttr().size() == 0)
        return 0;
    return medal->second->addAttr()[0];
}

} // namespace client
