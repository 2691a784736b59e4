// Timed activities: which of them goes on, and worship.
#include "sandbox/systems/activities/Activity.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "protocol/Achieve.h"
#include "protocol/Activity.h"
#include "protocol/ActivitySystem.h"
#include "protocol/Logic.h"
#include "sandbox/systems/activities/Bosses.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/world/Calendar.h"
#include "sandbox/world/GameData.h"
#include "tables/XCfgActivity.h"
#include "tables/XCfgFuBen.h"
#include "tables/XCfgSceneConfig.h"

namespace sandbox {

namespace {

using namespace client;

// --- What goes on ---

constexpr uint8_t running = 1, over = 2; // 0 is soon

// By the hours of its row and the clock of this machine, how long it still goes on; 0: it doesn't. Without any hour it
// never begins by itself.
int64_t SecondsByHours(const XCfgActivity& activity) {
    constexpr int64_t minute = 60, hour = 60 * minute, firstWeekday = 4; // of 1970, from Sunday on
    // Shifted by the local offset, so that the remainders below give the local time of day and
    // weekday rather than those of UTC.
    int64_t now = Now() + minute * engine::Clock::OffsetMinutes(engine::Clock::UtcTicks());
    // 1 January 1970 was a Thursday, 4 when Sunday is 0. Day 0 gives 4, and day 3 gives (3 + 4) %
    // 7 = 0, a Sunday.
    int64_t second = now % secondsOfDay, weekday = (now / secondsOfDay + firstWeekday) % 7;
    auto days = activity.weekend();
    // A row that lists no weekdays doesn't begin by itself either.
    if (std::find(days.begin(), days.end(), weekday) == days.end())
        return 0;
    for (size_t i = 0; i < activity.starthour().size(); ++i) {
        int64_t begins =
            activity.starthour()[i] * hour + activity.startminute()[i] * minute + activity.startsecond()[i];
        // The start belongs to the span, the end doesn't. Begun at 20:00 (72000) with a livetime
        // of 1800, at 20:10 (72600) it has 72000 + 1800 - 72600 = 1200 seconds left.
        if (begins <= second && second < begins + activity.livetime())
            return begins + activity.livetime() - second;
    }
    return 0;
}

// What people and tests said about some of them, and what clients know.
struct Activities {
    struct Said {
        uint8_t status = over;
        int64_t until = 0; // in seconds since 1970; 0 is for good
    };
    explicit Activities(GameServer&) {}
    // What was said takes precedence over the hours of the row as long as it holds.
    std::map<int, Said> said;
    // The status last noted for each activity; g_hours compares with it to notice a change.
    std::map<int, uint8_t> told;
};

// Null if nothing was said or its time has run out. The old entry stays in the map but no longer
// counts, and the hours of the row decide again.
const Activities::Said* WhatIsSaid(GameServer& server, int activity) {
    const auto& said = server.Part<Activities>().said;
    auto found = said.find(activity);
    bool holds = found != said.end() && (found->second.until == 0 || Now() < found->second.until);
    return holds ? &found->second : nullptr;
}

uint8_t StatusOf(GameServer& server, const XCfgActivity& activity) {
    if (const Activities::Said* said = WhatIsSaid(server, activity.id()))
        return said->status;
    // Hours give running or over. Soon comes about only when somebody says so.
    return SecondsByHours(activity) > 0 ? running : over;
}

// Until it begins or ends.
uint32_t SecondsLeft(GameServer& server, const XCfgActivity& activity) {
    const Activities::Said* said = WhatIsSaid(server, activity.id());
    // 0 stands for no known end: either it was said for good, or by its hours the activity isn't
    // going on.
    return static_cast<uint32_t>(!said ? SecondsByHours(activity) : said->until == 0 ? 0 : said->until - Now());
}

// What goes on is told as a change, which clients don't announce: else the newcomer would hear of it each time.
void TellActivities(World&, Player& player) {
    Session& session = *Session::Of(player);
    std::vector<SActivitySendActivityData::activityData_t> others;
    std::vector<uint8_t> goingOn;
    for (const XCfgActivity& row : XCfgActivityMgr::SP().Rows()) {
        auto id = static_cast<uint8_t>(row.id());
        uint8_t status = StatusOf(session.server, row);
        if (status == running)
            goingOn.push_back(id);
        else
            others.push_back({.nId = id, .nStatus = status, .nLeftTime = SecondsLeft(session.server, row)});
    }
    // The list leaves out what is going on; each of those follows as a change of its own.
    session.Send(SActivitySendActivityData{.activityData = others});
    for (uint8_t id : goingOn)
        session.Send(SActivityActivityChange{.nId = id, .nStatus = running});
}

const Joins g_comes(when::joined, TellActivities);
const Joins g_returned(when::returned, TellActivities);

void TellAll(GameServer& server, const XCfgActivity& activity) {
    // Noted before it is sent, so that g_hours doesn't tell the same change again.
    uint8_t status = server.Part<Activities>().told[activity.id()] = StatusOf(server, activity);
    for (const auto& session : server.Part<Sessions>().All())
        session->Send(SActivityActivityChange{
            .nId = static_cast<uint8_t>(activity.id()), .nStatus = status, .nLeftTime = SecondsLeft(server, activity)});
}

constexpr int boarHunt = 1, fields = 2001, oldTusker = 111; // an activity, and its boss

const EachStep g_hours([](GameServer& server) {
    auto* sessions = server.FindPart<Sessions>();
    if (!sessions || !IsTimeFor(sessions->world, 1))
        return;
    for (const XCfgActivity& row : XCfgActivityMgr::SP().Rows()) {
        // emplace leaves an existing entry alone. On the first pass the status is just noted,
        // without telling anybody; later the entry still holds the old status, and a difference
        // from the present one is a change.
        auto [told, isFirst] = server.Part<Activities>().told.emplace(row.id(), StatusOf(server, row));
        if (told->second == StatusOf(server, row))
            continue;
        TellAll(server, row);
        // TellAll has written the new status into the same entry, and map iterators stay valid, so
        // this reads the new one. The boss is hurried when the hunt begins, not when it ends.
        if (row.id() == boarHunt && told->second == running)
            HurryBoss(sessions->world, fields, oldTusker, 0);
    }
});

std::string SetStatus(GameServer& server, const Command::Words& words) {
    constexpr int last = 3;
    int id = ReadNumber<int>(words, 0), status = ReadNumber<int>(words, 1);
    const XCfgActivity* activity = XCfgActivityMgr::SP().GetConfig(id);
    if (!activity || status < 0 || status > last)
        throw std::invalid_argument("which activity, and 0 for soon, 1 for now, or 2 for over?");
    uint32_t seconds = words.size() > 2 ? ReadNumber<uint32_t>(words[2]) : 0;
    // Without seconds, or with 0, it holds for good. Otherwise g_hours notices when the time has
    // run out and tells clients if the hours of the row give another status.
    server.Part<Activities>().said[id] = {static_cast<uint8_t>(status), seconds > 0 ? Now() + seconds : 0};
    TellAll(server, *activity);
    return "";
}

const Request<CActivitySystemRequestActivity> g_takePart([](Session& session,
                                                            const CActivitySystemRequestActivity& request) {
    const XCfgActivity* activity = XCfgActivityMgr::SP().GetConfig(request.nActivityId);
    Player& player = *session.player;
    bool isLetIn =
        activity && StatusOf(session.server, *activity) == running && player.Kept().level >= activity->minLevel();
    session.Send(SActivitySystemEnterActivityResult{.activityid = request.nActivityId, .result = isLetIn});
    auto dungeons = XCfgFuBenMgr::SP().Rows();
    // activity may be null here, and isLetIn keeps it from being read. Without a matching dungeon
    // the client still gets its answer, but the player stays where he is.
    auto dungeon = std::ranges::find(dungeons, isLetIn ? activity->fubenId() : 0, &XCfgFuBen::fubenId);
    if (dungeon != dungeons.end())
        session.world.Send(player, dungeon->sceneId(), GameData::MiddleOf(dungeon->sceneId()));
});

// Dungeons have gates of their own.
void Travel(Session& session, int scene, engine::Vector2 position) {
    Player& player = *session.player;
    const XCfgSceneConfig* place = XCfgSceneConfigMgr::SP().GetConfig(scene);
    // The scene number comes from the client: it must have a row, belong to no dungeon and suit
    // the player's level.
    bool isOpen = place && GameData::DungeonOf(scene) == 0 && player.Kept().level >= place->MinLevel();
    // NaN or infinite coordinates from a client must not reach the world, where distances reckoned
    // from them would be meaningless.
    if (isOpen && !player.IsDead() && std::isfinite(position.x) && std::isfinite(position.y))
        session.world.Send(player, scene, position);
}

// To the host of an activity, or near a boss.
const Request<CLogiccEnterScene> g_isSent([](Session& session, const CLogiccEnterScene& request) {
    Travel(session, request.nSceneId, {request.psox, request.posy});
});

// To where one arrives, for what he can find there.
const Request<CAchieveTelToSceneBorn> g_isLed([](Session& session, const CAchieveTelToSceneBorn& request) {
    // The request carries no position, so the same spot serves for every scene.
    Travel(session, request.sceneID, {64, 64});
});

// --- Worship ---

struct Worship {
    uint32_t began = 0; // as clients count time; 0: he doesn't
    uint32_t experience = 0, bonus = 0;
    static void Describe(engine::ClassBuilder<Worship>& self);
};

DESCRIBE(Worship) {
    FIELD(began);
    FIELD(experience);
    FIELD(bonus);
}

// Kept in the state under the player's id rather than in the session, so worship goes on while he
// is away.
Worship& WorshipOf(const Player& player) {
    return player.state->Of<Worship>(player.id);
}

constexpr uint32_t longestWorship = 3600; // seconds

// The end is told from the start: a worship begun at 1000 ends at 4600. If he doesn't worship,
// nothing is sent.
void TellWorship(Session& session, const Worship& worship) {
    if (worship.began != 0)
        session.Send(SActivitySystemResponseWorshipInfo{.getExpPerSecond = worship.experience,
                                                        .getNeiGongPerSecond = 1,
                                                        .vipMutilRewardTimes = worship.bonus,
                                                        .beginTime = worship.began,
                                                        .endTime = worship.began + longestWorship,
                                                        .startWorshipTime = worship.began});
}

void TellWorshipper(World&, Player& player) {
    TellWorship(*Session::Of(player), WorshipOf(player));
}

const Joins g_goesOn(when::joined, TellWorshipper);
const Joins g_risesLater(when::returned, TellWorshipper); // his wish to end it may have been lost

std::string BeginWorship(Session& session, const Command::Words& words) {
    Worship& worship = WorshipOf(*session.player);
    // Replaces a worship that is still going on; what it had earned so far is not paid out.
    worship = {TimeForClients(Now()), ReadNumber<uint32_t>(words, 0),
               words.size() > 1 ? ReadNumber<uint32_t>(words[1]) : 0};
    TellWorship(session, worship);
    return "";
}

// Pays for the seconds since he began, an hour at most. Both callers make sure beforehand that
// began isn't 0.
void EndWorship(World& world, Player& player) {
    constexpr uint32_t whole = 10'000;
    // Taken out and reset in one go, so the same worship can't be paid twice.
    Worship worship = std::exchange(WorshipOf(player), {});
    uint32_t seconds = std::min(TimeForClients(Now()) - worship.began, longestWorship);
    // Reckoned in 64 bits, as the product may exceed 32. With 50 a second for 600 seconds it is
    // 30000; a bonus of 5000 in 10000 adds 15000, which makes 45000.
    uint64_t experience = uint64_t{worship.experience} * seconds;
    experience += experience * worship.bonus / whole;
    world.AddExperience(player, static_cast<int64_t>(experience));
    Session::Of(player)->Send(
        SActivitySystemSendWorshipResult{.nExp = static_cast<uint32_t>(experience), .nNeiGong = seconds});
}

const Request<CActivitySystemWorshipOPHandle> g_rises([](Session& session,
                                                         const CActivitySystemWorshipOPHandle& request) {
    constexpr uint8_t end = 2;
    // Other operations, and an end without a worship, are passed over without an answer.
    if (request.OPHandle == end && WorshipOf(*session.player).began != 0)
        EndWorship(session.world, *session.player);
});

// Whoever was away meanwhile hears of it once he sees the world.
const Joins g_hourIsOver(when::step, [](World& world) {
    if (!IsTimeFor(world, 1))
        return;
    world.ForPlayed([&](const Place&, Player& player) {
        uint32_t began = WorshipOf(player).began;
        // A player who is still arriving is left for a later round. The delay brings him nothing
        // extra, since EndWorship counts no more than the hour.
        if (began != 0 && !player.isArriving && TimeForClients(Now()) - began >= longestWorship)
            EndWorship(world, player);
    });
});

const Command g_activity("activity", "NUMBER STATUS [SECONDS]",
                         "say that an activity comes soon (0), goes on (1) or is over (2), for so long or for good",
                         SetStatus);
const PlayerCommand g_worship("worship", "[WHO] EXPERIENCE [BONUS]",
                              "have a player worship for so much a second; the bonus is in 1/10000", BeginWorship);

} // namespace

// 0 means that it doesn't go on. One said to go on for good has no seconds left to tell, so it is
// given an hour instead and isn't taken for over.
int64_t ActivityGoesOnFor(GameServer& server, int activity) {
    const XCfgActivity* row = XCfgActivityMgr::SP().GetConfig(activity);
    if (!row || StatusOf(server, *row) != running)
        return 0;
    constexpr int64_t openEnd = 3600;
    uint32_t seconds = SecondsLeft(server, *row);
    return seconds > 0 ? seconds : openEnd;
}

bool IsActivityAhead(GameServer& server, int activity) {
    const XCfgActivity* row = XCfgActivityMgr::SP().GetConfig(activity);
    // True for soon (0) and running (1), so an activity that already goes on counts as well.
    return row && StatusOf(server, *row) <= running;
}

} // namespace sandbox
