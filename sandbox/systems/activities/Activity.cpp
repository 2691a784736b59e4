// Timed activities: which of them goes on, and worship. Nothing begins by itself here; people and tests say when.
#include <algorithm>

#include "protocol/Achieve.h"
#include "protocol/Activity.h"
#include "protocol/ActivitySystem.h"
#include "protocol/Logic.h"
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

struct Activities {
    std::map<int, int> status;     // what was said about some of them
    std::map<int, int64_t> begins; // those that are soon, in seconds since 1970
    static void Describe(engine::ClassBuilder<Activities>& self);
};

DESCRIBE(Activities) {
    FIELD(status);
    FIELD(begins);
}

bool LastsAllDay(const XCfgActivity& activity) {
    return activity.livetime() >= secondsOfDay;
}

uint8_t StatusOf(const XCfgActivity& activity, const State& state) {
    const auto& said = const_cast<State&>(state).Of<Activities>().status;
    auto status = said.find(activity.id());
    if (status != said.end())
        return static_cast<uint8_t>(status->second);
    return LastsAllDay(activity) ? running : over;
}

uint32_t SecondsUntil(int activity, State& state) {
    return static_cast<uint32_t>(std::max<int64_t>(state.Of<Activities>().begins[activity] - Now(), 0));
}

// What goes on is told as a change, which clients don't announce: else the newcomer would hear of it each time.
void TellActivities(World&, Player& player) {
    Session& session = *Session::Of(player);
    std::vector<SActivitySendActivityData::activityData_t> others;
    std::vector<uint8_t> goingOn;
    for (const XCfgActivity& row : XCfgActivityMgr::SP().Rows()) {
        auto id = static_cast<uint8_t>(row.id());
        uint8_t status = StatusOf(row, *player.state);
        if (status == running)
            goingOn.push_back(id);
        else
            others.push_back({.nId = id, .nStatus = status, .nLeftTime = SecondsUntil(id, *player.state)});
    }
    session.Send(SActivitySendActivityData{.activityData = others});
    for (uint8_t id : goingOn)
        session.Send(SActivityActivityChange{.nId = id, .nStatus = running});
}

const Joins g_comes(when::joined, TellActivities);
const Joins g_returned(when::returned, TellActivities);

std::string SetStatus(GameServer& server, const Command::Words& words) {
    constexpr int last = 3;
    int id = ReadNumber<int>(words, 0), status = ReadNumber<int>(words, 1);
    if (!XCfgActivityMgr::SP().GetConfig(id) || status < 0 || status > last)
        throw std::invalid_argument("which activity, and 0 for soon, 1 for now, or 2 for over?");
    uint32_t seconds = words.size() > 2 ? ReadNumber<uint32_t>(words[2]) : 0;
    auto& activities = server.state.Of<Activities>();
    activities.status[id] = status;
    activities.begins[id] = Now() + seconds;
    for (const auto& session : server.Part<Sessions>().All())
        session->Send(SActivityActivityChange{
            .nId = static_cast<uint8_t>(id), .nStatus = static_cast<uint8_t>(status), .nLeftTime = seconds});
    return "";
}

const Request<CActivitySystemRequestActivity> g_takePart([](Session& session,
                                                            const CActivitySystemRequestActivity& request) {
    const XCfgActivity* activity = XCfgActivityMgr::SP().GetConfig(request.nActivityId);
    Player& player = *session.player;
    bool isLetIn =
        activity && StatusOf(*activity, *player.state) == running && player.Kept().level >= activity->minLevel();
    session.Send(SActivitySystemEnterActivityResult{.activityid = request.nActivityId, .result = isLetIn});
    auto dungeons = XCfgFuBenMgr::SP().Rows();
    auto dungeon = std::ranges::find(dungeons, isLetIn ? activity->fubenId() : 0, &XCfgFuBen::fubenId);
    if (dungeon != dungeons.end())
        session.world.Send(player, dungeon->sceneId(), {64, 64});
});

// Dungeons have gates of their own.
void Travel(Session& session, int scene, engine::Vector2 position) {
    Player& player = *session.player;
    const XCfgSceneConfig* place = XCfgSceneConfigMgr::SP().GetConfig(scene);
    bool isOpen = place && GameData::DungeonOf(scene) == 0 && player.Kept().level >= place->MinLevel();
    if (isOpen && !player.IsDead() && std::isfinite(position.x) && std::isfinite(position.y))
        session.world.Send(player, scene, position);
}

// To the host of an activity, or near a boss.
const Request<CLogiccEnterScene> g_isSent([](Session& session, const CLogiccEnterScene& request) {
    Travel(session, request.nSceneId, {request.psox, request.posy});
});

// To where one arrives, for what he can find there.
const Request<CAchieveTelToSceneBorn> g_isLed([](Session& session, const CAchieveTelToSceneBorn& request) {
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

Worship& WorshipOf(const Player& player) {
    return player.state->Of<Worship>(player.id);
}

void TellWorship(Session& session, const Worship& worship) {
    constexpr uint32_t hour = 3600;
    if (worship.began != 0)
        session.Send(SActivitySystemResponseWorshipInfo{.getExpPerSecond = worship.experience,
                                                        .getNeiGongPerSecond = 1,
                                                        .vipMutilRewardTimes = worship.bonus,
                                                        .beginTime = worship.began / hour * hour,
                                                        .endTime = worship.began / hour * hour + 2 * hour,
                                                        .startWorshipTime = worship.began});
}

void TellWorshipper(World&, Player& player) {
    TellWorship(*Session::Of(player), WorshipOf(player));
}

const Joins g_goesOn(when::joined, TellWorshipper);
const Joins g_risesLater(when::returned, TellWorshipper); // his wish to end it may have been lost

std::string BeginWorship(Session& session, const Command::Words& words) {
    Worship& worship = WorshipOf(*session.player);
    worship = {TimeForClients(Now()), ReadNumber<uint32_t>(words, 0),
               words.size() > 1 ? ReadNumber<uint32_t>(words[1]) : 0};
    TellWorship(session, worship);
    return "";
}

const Request<CActivitySystemWorshipOPHandle> g_rises([](Session& session,
                                                         const CActivitySystemWorshipOPHandle& request) {
    constexpr uint8_t end = 2;
    constexpr uint32_t whole = 10'000;
    Worship worship = WorshipOf(*session.player);
    if (request.OPHandle != end || worship.began == 0)
        return;
    WorshipOf(*session.player) = {};
    uint32_t seconds = TimeForClients(Now()) - worship.began;
    uint64_t experience = uint64_t{worship.experience} * seconds;
    experience += experience * worship.bonus / whole;
    session.world.AddExperience(*session.player, static_cast<int64_t>(experience));
    session.Send(SActivitySystemSendWorshipResult{.nExp = static_cast<uint32_t>(experience), .nNeiGong = seconds});
});

const Command g_activity("activity", "NUMBER STATUS [SECONDS]",
                         "say that an activity comes in so long (0), goes on (1) or is over (2)", SetStatus);
const PlayerCommand g_worship("worship", "[WHO] EXPERIENCE [BONUS]",
                              "have a player worship for so much a second; the bonus is in 1/10000", BeginWorship);

} // namespace

} // namespace sandbox
