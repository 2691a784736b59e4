/*
 * Keeps what the server tells of the player's goals as two bits for each, and answers from them
 * whether a goal is reached and its reward fetched or still waiting. AchieveListResp brings all
 * bits at once; AchieveFinish and AchieveRewardGetResult later set single ones, and all three end
 * in CheckAll, which works out the red dots. Until the list has come, bits read as unset and can't
 * be set. The counts of limited rewards are kept apart from the bits and come through
 * OnChangeAwardStatus.
 */
#include "client/features/achievements/XAchieveManager.h"

#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/script/Offer.h"
#include "client/slots/rewards/GoalState.h"
#include "client/world/entities/XDynamicAttrMgr.h"

namespace client {

namespace {

constexpr int goalsInByte = 4, bitsOfGoal = 2;

const Forgets g_left([] { XAchieveManager::SP().Forget(); });

const Offer<LuaStaticTools::CheckAchieveFinish> g_isFinished([](int id) {
    return XAchieveManager::SP().IsAchieveFinished(id);
});

// Goal 5 with offset 1 is bit 3 of byte 1: 5 / 4 gives the byte, 2 * (5 % 4) + 1 the bit. A goal
// beyond the list or a bit above 7 counts as unset. Scripts can pass any offset through
// GetBoolValue, so the sum is made in 64 bits, where it can't overflow.
bool IsSet(const std::vector<uint8_t>& states, int id, int offset) {
    if (id < 0 || offset < 0)
        return false;
    auto byte = static_cast<size_t>(id / goalsInByte);
    int64_t bit = int64_t{bitsOfGoal} * (id % goalsInByte) + offset;
    return byte < states.size() && bit < 8 && (states[byte] >> bit & 1) != 0;
}

// Gives none for a goal without a row or without a count in BattleLeftCount, so goals that aren't
// limited have no state here. Of several events in the row only the first is counted.
std::optional<GoalState> StateOf(int goal) {
    const XAchieveManager& manager = XAchieveManager::SP();
    auto left = XAchieveManager::BattleLeftCount.find(goal);
    const XCfgAchieve* row = XCfgAchieveMgr::SP().GetConfig(goal);
    if (left == XAchieveManager::BattleLeftCount.end() || !row)
        return std::nullopt;
    return GoalState{.claimsLeft = left->second,
                     .isFinished = manager.IsAchieveFinished(goal),
                     .isRewardTaken = manager.IsAchieveRewardGet(goal),
                     .eventCount = row->eventId().size() == 0
                                       ? 0
                                       : manager.GetAchieveEventCount(static_cast<uint16_t>(row->eventId()[0]))};
}

const Answers g_goalState(ask::goalState, StateOf);

} // namespace

XAchieveManager::XAchieveManager() {
    InitAchieveCfg();
    InitVipAchieveList();
    XEventManager& events = XEventManager::SP();
    events.AddHandler(Unpacked(this, &XAchieveManager::OnChangeAwardStatus), {EEvent::OpenServerActivity_AwardStatus});
    // CheckAchieveFinished has two overloads; the typed pointer picks the one that takes the
    // changes.
    void (XAchieveManager::*onLevel)(const XDynamicAttrMgr*) = &XAchieveManager::CheckAchieveFinished;
    events.AddHandler(Unpacked(this, onLevel), {EEvent::Main_PropLevel});
    events.AddHandler(Unpacked(this, &XAchieveManager::CheckSevenDayAchieveFinished), {EEvent::Main_PropLevel});
    // All dots are new with each character.
    events.AddHandler(Unpacked(this, &XAchieveManager::CheckAll), {EEvent::MainPlayer_EnterGame, EEvent::Bag_DataInit});
}

// The three maps are static and would otherwise keep their script keys and rows after the manager
// is gone.
XAchieveManager::~XAchieveManager() {
    BattleLeftCount.clear();
    GameHolder.clear();
    Itemholder.clear();
}

// --- How far he is ---

bool XAchieveManager::GetBoolValue(int id, int offset) const {
    return m_achieveFinishBytes && IsSet(*m_achieveFinishBytes, id, offset);
}

// The list never grows here: a goal beyond its end is passed over. Goal 5 with offset 0 sets the
// value 4 in byte 1.
void XAchieveManager::SetBit(int id, int offset) {
    auto byte = static_cast<size_t>(id / goalsInByte);
    if (m_achieveFinishBytes && byte < m_achieveFinishBytes->size())
        (*m_achieveFinishBytes)[byte] |= static_cast<uint8_t>(1 << (bitsOfGoal * (id % goalsInByte) + offset));
}

bool XAchieveManager::HasRewardGet(int id) const {
    return IsAchieveFinished(id) && !IsAchieveRewardGet(id);
}

bool XAchieveManager::IsAnyWaiting(const Goals& goals) const {
    return std::ranges::any_of(goals, [this](const XCfgAchieve* goal) { return HasRewardGet(goal->id()); });
}

// Goals whose parent is -1 don't count, even when their reward waits.
bool XAchieveManager::HasVipAchieveAwardGet() const {
    return std::ranges::any_of(
        m_vipAchieveList, [this](const XCfgAchieve* goal) { return goal->parent() != -1 && HasRewardGet(goal->id()); });
}

bool XAchieveManager::IsAchieveRewardCanGet() const {
    return std::ranges::any_of(m_achieveInfoDic, [this](const auto& group) { return IsAnyWaiting(group.second); });
}

int XAchieveManager::GetAchieveEventCount(uint16_t event) const {
    auto count = m_achieveCondition.find(event);
    return count == m_achieveCondition.end() ? 0 : count->second;
}

// --- What the server says ---

void XAchieveManager::AchieveListResp(const SAchieveAchieveListResp& message) {
    // The old list is kept for the comparison below. There is none at the first list or after
    // Forget, so what a character reached long ago isn't told as news.
    std::optional<std::vector<uint8_t>> last = std::move(m_achieveFinishBytes);
    m_achieveFinishBytes.emplace(message.achieveFinishState.begin(), message.achieveFinishState.end());
    m_achieveCondition.clear();
    for (const auto& event : message.achieveEventData)
        m_achieveCondition[event.eventID] = event.nCount;
    MiscFunction::GetAwardStatus(); // the list comes with each sign-in, and others have claimed meanwhile
    if (last)
        TellNews(*last);
    CheckAll();
}

// What the player has reached while his line was broken is told by the new list alone.
void XAchieveManager::TellNews(const std::vector<uint8_t>& last) const {
    constexpr std::pair<int, int> events[] = {{0, EEvent::Achieve_One_Finish}, {1, EEvent::Achieve_Reward_Get}};
    for (const XCfgAchieve& goal : XCfgAchieveMgr::SP().Rows()) {
        for (auto [offset, event] : events) {
            // Only bits that are newly set are told: a goal that was reached before and is now
            // fetched too sends Achieve_Reward_Get alone.
            if (GetBoolValue(goal.id(), offset) && !IsSet(last, goal.id(), offset))
                SendEvent(event, goal.id());
        }
    }
}

void XAchieveManager::AchieveFinish(const SAchieveAchieveFinish& message) {
    // Before the list has come there is nothing to mark, and the event is left out; the list will
    // bring the bit.
    if (m_achieveFinishBytes) {
        SetBit(message.achieveID, 0);
        SendEvent(EEvent::Achieve_One_Finish, static_cast<int>(message.achieveID));
    }
    CheckAll();
}

void XAchieveManager::AchieveEventTrigger(const SAchieveAchieveEventTrigger& message) {
    // The message holds the whole count, not an increase. No dot depends on these counts, so
    // CheckAll isn't called.
    m_achieveCondition[message.eventID] = message.progress;
}

void XAchieveManager::AchieveRewardGetResult(const SAchieveAchieveGetAwardResult& message) {
    constexpr uint8_t given = 1;
    // Any other result leaves the bit unset, so the reward goes on waiting.
    if (message.result == given) {
        SetBit(message.achieveID, 1);
        SendEvent(EEvent::Achieve_Reward_Get, static_cast<int>(message.achieveID));
    }
    CheckAll();
}

void XAchieveManager::OnChangeAwardStatus(const SMiscSendAwardStatus& message) {
    for (const auto& award : message.battleArray) {
        // The count is stored before the row is refreshed, so that the new number is there to be
        // read. The row is found in two steps: from goal to script key in GameHolder, from key to
        // row in Itemholder.
        BattleLeftCount[award.awardID] = award.leftCount;
        auto key = GameHolder.find(award.awardID);
        auto row = key == GameHolder.end() ? Itemholder.end() : Itemholder.find(key->second);
        if (row != Itemholder.end() && row->second)
            row->second->RefreshCountAndBtn();
    }
    CheckAchieveFinished();
    SendEvent(EEvent::Activity_StatusChange_Event);
}

void XAchieveManager::Forget() {
    // Reset, not emptied: an empty list would count as an earlier one, and AchieveListResp would
    // announce all the next character's goals.
    m_achieveFinishBytes.reset();
    m_achieveCondition.clear();
    BattleLeftCount.clear();
}

} // namespace client
