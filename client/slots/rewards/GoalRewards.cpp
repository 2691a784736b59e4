/*
 * Turns a goal's parallel lists of ids, jobs and counts into the rewards that the player's own
 * vocation gets, in the table's order.
 */
#include "client/slots/rewards/GoalRewards.h"

#include "client/core/ask/OwnCharacter.h"
#include "core/EPD.h"

namespace client {

int EntryOf(const TableList<int32_t>& list, size_t index, int otherwise) {
    return index < list.size() ? list[index] : otherwise;
}

std::vector<GoalReward> RewardsOf(const XCfgAchieve& goal) {
    int own = ask::ownAttribute(EPD::PROP_ACTOR_VOCATION);
    std::vector<GoalReward> rewards;
    for (size_t i = 0; i < goal.awardid().size(); ++i) {
        // Job 0 is for everybody, so where the job list ends early the award is open to all.
        int vocation = EntryOf(goal.awardjob(), i, 0);
        if (vocation == 0 || vocation == own)
            rewards.push_back({goal.awardid()[i], EntryOf(goal.awardcount(), i, 1)});
    }
    return rewards;
}

} // namespace client
