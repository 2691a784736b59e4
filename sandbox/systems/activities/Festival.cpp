// The festival of spring. People and tests say which day it is; each of its parts counts how many monsters players
// slay.
#include "protocol/SpringSystem.h"
#include "sandbox/systems/achievements/Deeds.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/world/Needed.h"
#include "tables/XCfgAchieve.h"

namespace sandbox {

namespace {

using namespace client;

struct Festival {
    int day = 0; // 0: there is none
    static void Describe(engine::ClassBuilder<Festival>& self);
};

DESCRIBE(Festival) {
    FIELD(day);
}

// A stretch of days, both ends included, in which slain monsters of one kind count towards one
// goal.
struct Part {
    int goal; // also the event that it counts, and the number of its award
    int32_t firstDay, lastDay;
    int monster;

    bool IsOpen(int day) const { return firstDay <= day && day <= lastDay; }
};

constexpr int days = 7, picture = 2011;
// Neighbouring parts share a day: on day 3 the first two are open at once, on day 5 the last two.
// Day 0 lies in none of them, so without a festival nothing is counted.
constexpr Part parts[] = {{2880, 1, 3, 101}, {2881, 3, 5, 103}, {2882, 5, 7, 111}};

// The message carries its numbers as raw bytes, four for each in the machine's own order, so two
// numbers become eight bytes. They are copied into a vector first because the cast needs them side
// by side in memory. An empty list gives no bytes.
std::vector<uint8_t> BytesOf(const TableList<int32_t>& list) {
    std::vector<int32_t> numbers(list.begin(), list.end());
    auto* bytes = reinterpret_cast<const uint8_t*>(numbers.data());
    return {bytes, bytes + numbers.size() * sizeof(int32_t)};
}

void Tell(Session& session, int day) {
    std::vector<SSpringSystemSendActivityTime::subTime_t> times;
    std::vector<SSpringSystemSendActivityAward::data_t> awards;
    for (const Part& part : parts) {
        times.push_back({.startDay = part.firstDay, .endDay = part.lastDay});
        // Each goal needs a row in the achievement table, which is where its awards come from.
        const XCfgAchieve& goal = Needed<XCfgAchieveMgr>(part.goal);
        awards.push_back(
            {.id = part.goal, .awardids = BytesOf(goal.awardid()), .awardcounts = BytesOf(goal.awardcount())});
    }
    session.Send(SSpringSystemSendActivityAward{.data = awards});
    session.Send(SSpringSystemSendBgId{.bgID = picture});
    session.Send(SSpringSystemSendActivityTime{.curDay = day, .lastDay = days, .subTime = times});
}

// Who joins hears nothing while the day is 0, whereas who returns is told even that.
const Joins g_comes(when::joined, [](World&, Player& player) {
    if (int day = player.state->Of<Festival>().day)
        Tell(*Session::Of(player), day);
});
const Joins g_returned(when::returned, [](World&, Player& player) {
    Tell(*Session::Of(player), player.state->Of<Festival>().day); // it may be over
});

const Joins g_kills(when::killed, [](World&, Player& player, const Monster& monster) {
    for (const Part& part : parts) {
        // Kills of a player without a watcher don't count.
        if (player.watcher && monster.id == part.monster && part.IsOpen(player.state->Of<Festival>().day))
            Count(player, static_cast<Deed>(part.goal));
    }
});

std::string SetDay(GameServer& server, const Command::Words& words) {
    // Any number is kept and sent on as it is. With 9, for example, no part is open and kills
    // count for nothing.
    int day = server.state.Of<Festival>().day = ReadNumber<int>(words, 0);
    for (const auto& session : server.Part<Sessions>().All())
        Tell(*session, day);
    return "";
}

const Command g_festival("festival", "DAY", "hold the festival's day from 1 to 7; on all others there is none", SetDay);

} // namespace

} // namespace sandbox
