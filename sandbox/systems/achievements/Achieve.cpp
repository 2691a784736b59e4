// Goals, each of which brings a reward once. Some rewards are limited, whoever comes first.
#include <algorithm>

#include "protocol/Achieve.h"
#include "protocol/Misc.h"
#include "sandbox/systems/achievements/Deeds.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/systems/quests/Quests.h"
#include "sandbox/world/Calendar.h"
#include "tables/XCfgAchieve.h"
#include "tables/XCfgAchieveGroup.h"

namespace sandbox {

namespace {

using namespace client;

struct Deeds {
    std::map<int, int> counts; // by Deed
    std::vector<int> claimed;  // goals
    int64_t lastDay = 0;       // on which he signed in, since 1970
    static void Describe(engine::ClassBuilder<Deeds>& self);
};
DESCRIBE(Deeds) {
    FIELD(counts);
    FIELD(claimed);
    FIELD(lastDay);
}

// Of the server.
struct Stock {
    // A goal without an entry is unlimited, 0 means that nothing is left, and withoutEnd states
    // outright that there is no limit.
    std::map<int, int> left{{2362, 50}}; // of limited rewards, by their goals
    static void Describe(engine::ClassBuilder<Stock>& self);
};
DESCRIBE(Stock) {
    FIELD(left);
}

constexpr int withoutEnd = -1;

Deeds& DeedsOf(const Player& player) {
    return player.state->Of<Deeds>(player.id);
}

int CountOf(const Deeds& deeds, int deed) {
    auto count = deeds.counts.find(deed);
    return count == deeds.counts.end() ? 0 : count->second;
}

// Every event of the goal must have its count. The two lists run side by side, and a missing count
// means 1: events {2, 7} with counts {10} need deed 2 ten times and deed 7 once. A goal without
// events is not reached.
bool IsReached(const Deeds& deeds, const XCfgAchieve& goal) {
    for (size_t i = 0; i < goal.eventId().size(); ++i) {
        int needed = i < goal.eventcount().size() ? goal.eventcount()[i] : 1;
        if (CountOf(deeds, goal.eventId()[i]) < needed)
            return false;
    }
    return goal.eventId().size() > 0;
}

bool IsClaimed(const Deeds& deeds, int goal) {
    return std::ranges::find(deeds.claimed, goal) != deeds.claimed.end();
}

// --- What clients are told ---

void SendGoals(Session& session) {
    const Deeds& deeds = DeedsOf(*session.player);
    std::vector<SAchieveAchieveListResp::achieveEventData_t> events;
    for (const auto& [deed, count] : deeds.counts)
        events.push_back({.eventID = static_cast<uint16_t>(deed), .nCount = count});
    std::vector<uint8_t> states; // two bits for each number: reached, and claimed
    for (const XCfgAchieve& goal : XCfgAchieveMgr::SP().Rows()) {
        auto byte = static_cast<size_t>(goal.id() / 4);
        // Rows may come in any order: the list grows to the highest byte needed, and numbers
        // without a row stay 0.
        states.resize(std::max(states.size(), byte + 1));
        // Shifts bind tighter than |, so bit 0 is reached and bit 1 is claimed. Goal 6 lies in
        // byte 1, shifted by 4: reached gives 0x10, reached and claimed 0x30.
        int bits = IsReached(deeds, goal) | IsClaimed(deeds, goal.id()) << 1;
        states[byte] |= static_cast<uint8_t>(bits << 2 * (goal.id() % 4));
    }
    session.Send(SAchieveAchieveListResp{.achieveEventData = events, .achieveFinishState = states});
}

int LeftOf(const Stock& stock, int goal) {
    auto left = stock.left.find(goal);
    return left == stock.left.end() ? withoutEnd : left->second;
}

void SendStock(Session& session) {
    constexpr int levelGifts = 35, openServer = 14; // a group, and a kind of group
    const Stock& stock = session.player->state->Of<Stock>();
    std::vector<SMiscSendAwardStatus::battleArray_t> awards;
    for (const XCfgAchieve& goal : XCfgAchieveMgr::SP().Rows()) {
        const XCfgAchieveGroup* group = XCfgAchieveGroupMgr::SP().GetConfig(goal.groupId());
        // A goal is listed if it belongs to that one group or if its group is of that kind. The
        // group may have no row, hence the check for null.
        if (goal.groupId() == levelGifts || (group && group->group() == openServer))
            awards.push_back({.awardID = goal.id(), .leftCount = LeftOf(stock, goal.id())});
    }
    session.Send(SMiscSendAwardStatus{.battleArray = awards});
}

// --- What players do ---

void Follow(Player& player) {
    // Level and power are measures rather than tallies, so they are set, not added to. Calling
    // this often is cheap, as SetCount returns early when nothing has changed.
    SetCount(player, Deed::Level, player.level);
    SetCount(player, Deed::Power, static_cast<int>(player.strength.Power()));
}

const Joins g_grows(when::step, [](World& world) {
    world.ForPlayed([](Place&, Player& player) {
        if (player.changes & (Fighter::Level | Fighter::Might))
            Follow(player);
    });
});

const Joins g_kills(when::killed, [](World&, Player& player, const Monster& monster) {
    constexpr int greyWolf = 104;
    // Bots have no watcher, and their kills are not counted.
    if (monster.id == greyWolf && player.watcher)
        Count(player, Deed::Wolf);
});

// When his client last heard of all goals; 0 before it has asked.
struct Greeting {
    int64_t day = 0;
};

// Brings level and power up to date, counts the sign-in, and sends the list last so that it holds
// all of this. Greeting remembers the day for g_midnight, while lastDay in Deeds decides whether
// the sign-in counts.
void GreetToday(Session& session) {
    Player& player = *session.player;
    Follow(player);
    int64_t today = Today();
    player.Part<Greeting>().day = today;
    // The exchange stores today at once, so a second greeting on the same day, say after coming
    // back, sends the list again but counts no further sign-in.
    if (std::exchange(DeedsOf(player).lastDay, today) != today)
        Count(player, Deed::SignIn);
    SendGoals(session);
}

const Request<CAchieveAchieveListReq> g_list([](Session& session, const CAchieveAchieveListReq&) {
    GreetToday(session);
});
const Joins g_returned(when::returned, [](World&, Player& player) { GreetToday(*Session::Of(player)); });
const Joins g_midnight(when::step, [](World& world) {
    int64_t today = Today();
    world.ForPlayed([today](Place&, Player& player) {
        // Those whose client hasn't asked yet are passed over; their first request greets them.
        // GreetToday stores the new day, so this happens once a day for each player.
        if (int64_t greeted = player.Part<Greeting>().day; greeted != 0 && greeted != today)
            GreetToday(*Session::Of(player));
    });
});

const Request<CMiscGetAwardStatus> g_stock([](Session& session, const CMiscGetAwardStatus&) { SendStock(session); });

// --- Rewards ---

bool Claim(Session& session, int id) {
    const XCfgAchieve* goal = XCfgAchieveMgr::SP().GetConfig(id);
    Player& player = *session.player;
    Deeds& deeds = DeedsOf(player);
    Stock& stock = player.state->Of<Stock>();
    // Just 0 blocks a claim here: withoutEnd is -1 and passes.
    if (!goal || !IsReached(deeds, *goal) || IsClaimed(deeds, id) || LeftOf(stock, id) == 0)
        return false;
    // The goal is marked as claimed, and the stock lowered, only after the gifts were given. With
    // a full bag it stays open, and the player can claim it again later.
    if (!GiveAll(session, PresentsFor(player.Kept().vocation, goal->awardid(), goal->awardcount(), goal->awardjob(),
                                      goal->bind()))) {
        session.IsTold("Your bag is too full for that.");
        return false;
    }
    deeds.claimed.push_back(id);
    // Uses find rather than [], which would make an entry of 0 for an unlimited goal and so close
    // it to everybody. An entry of -1 is not counted down.
    if (auto left = stock.left.find(id); left != stock.left.end() && left->second > 0)
        --left->second;
    return true;
}

// The client gets an answer whether or not the claim succeeds, so it isn't left waiting.
void Answer(Session& session, int goal) {
    bool isGiven = Claim(session, goal);
    session.Send(SAchieveAchieveGetAwardResult{.achieveID = static_cast<uint16_t>(goal), .result = isGiven});
}

const Request<CAchieveGetAchieveRewardApply>
    g_claim([](Session& session, const CAchieveGetAchieveRewardApply& request) { Answer(session, request.achieveID); });

// From the rows of a new server's festival.
const Request<CMiscGetOpenServerActivityAward> g_claimRow([](Session& session,
                                                             const CMiscGetOpenServerActivityAward& request) {
    Answer(session, request.achieveID);
    // Sent after the claim, so that the rows show what is left now.
    SendStock(session);
});

// --- What people and tests make happen ---

std::string SetDeeds(Session& session, const Command::Words& words) {
    Player& player = *session.player;
    // Read as 16 bits because that is the width in which the number is sent to clients.
    int deed = ReadNumber<uint16_t>(words, 0);
    SetCount(player, static_cast<Deed>(deed), ReadNumber<int>(words, 1));
    return "";
}

std::string SetLeft(GameServer& server, const Command::Words& words) {
    int goal = ReadNumber<int>(words, 0), left = ReadNumber<int>(words, 1);
    if (!XCfgAchieveMgr::SP().GetConfig(goal) || left < withoutEnd)
        throw std::invalid_argument("which gift, and how many? -1 is without end");
    server.state.Of<Stock>().left[goal] = left;
    // Everybody who plays sees the same stock, so all of them are told of the change.
    for (const auto& session : server.Part<Sessions>().All())
        SendStock(*session);
    return "";
}

const PlayerCommand g_deeds("deeds", "[WHO] EVENT COUNT", "have a player done something so often, as goals count it",
                            SetDeeds);
const Command g_left("left", "GIFT COUNT", "leave so many of a gift for everybody", SetLeft);

} // namespace

int TimesDone(const Player& player, Deed deed) {
    return CountOf(DeedsOf(player), static_cast<int>(deed));
}

void Count(Player& player, Deed deed, int times) {
    // Quests hear how many times it was done just now, whereas SetCount takes the new total.
    NoteDeed(player, static_cast<int>(deed), times);
    SetCount(player, deed, TimesDone(player, deed) + times);
}

// Finds the goals that this change completes by comparing before and after. With a goal that needs
// 10, going from 9 to 10 sends the progress and then the finish; going from 10 to 11 sends the
// progress alone, as the goal was no longer ahead.
void SetCount(Player& player, Deed deed, int times) {
    Deeds& deeds = DeedsOf(player);
    Session* session = Session::Of(player);
    // Makes an entry of 0 for a deed not done before. References into a std::map stay valid, so
    // writing to count later changes what IsReached reads.
    int& count = deeds.counts[static_cast<int>(deed)];
    if (count == times)
        return;
    std::vector<const XCfgAchieve*> ahead;
    for (const XCfgAchieve& goal : XCfgAchieveMgr::SP().Rows()) {
        if (!IsReached(deeds, goal))
            ahead.push_back(&goal);
    }
    // Must come after the loop above, which needs the old count, and before the check for a
    // session: the deed is kept even if there is no client to tell.
    count = times;
    if (!session)
        return;
    session->Send(SAchieveAchieveEventTrigger{.eventID = static_cast<uint16_t>(deed), .progress = count});
    for (const XCfgAchieve* goal : ahead) {
        if (IsReached(deeds, *goal))
            session->Send(SAchieveAchieveFinish{.achieveID = static_cast<uint16_t>(goal->id()),
                                                .badageID = static_cast<uint16_t>(goal->badgeId())});
    }
}

} // namespace sandbox
