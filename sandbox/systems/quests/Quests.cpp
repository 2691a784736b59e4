#include "sandbox/systems/quests/Quests.h"

#include <algorithm>
#include <set>
#include <stdexcept>

#include "protocol/Quest.h"
#include "sandbox/server/State.h"
#include "sandbox/systems/achievements/Deeds.h"
#include "sandbox/systems/activities/Bosses.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/systems/mounts/Mounts.h"
#include "sandbox/systems/team/Teams.h"
#include "sandbox/systems/tutorial/Lessons.h"
#include "sandbox/world/Calendar.h"
#include "sandbox/world/GameData.h"
#include "tables/eMoneyType.h"
#include "tables/XCfgQuest.h"
#include "tables/XCfgRefreshNpc.h"

namespace sandbox {

namespace {

using namespace client;

enum Goal { talk, slay, bring, deed };

struct QuestLog {
    int done = 0; // the last one, by its number
    bool isTaken = false;
    int count = 0; // of what the current one asks for
    static void Describe(engine::ClassBuilder<QuestLog>& self);
};
DESCRIBE(QuestLog) {
    FIELD(done);
    FIELD(isTaken);
    FIELD(count);
}

struct Newcomers {
    explicit Newcomers(GameServer&) {}
    bool haveQuests = true; // else whoever signs in has all of them behind him
};

QuestLog& LogOf(const Player& player) {
    return player.state->Of<QuestLog>(player.id);
}

// None when he has done them all.
const XCfgQuest* CurrentOf(const QuestLog& log) {
    auto rows = XCfgQuestMgr::SP().Rows();
    auto next = std::ranges::find_if(rows, [&](const XCfgQuest& quest) { return quest.id() > log.done; });
    return next == rows.end() ? nullptr : &*next;
}

int CountOf(const Player& player, const XCfgQuest& quest) {
    int count = quest.goal() == bring ? player.Kept().CountOf(quest.goalId()) : LogOf(player).count;
    return std::min(count, quest.count());
}

// His client hears which one he has, and how far he is.
void TellQuest(const Player& player) {
    Session* session = Session::Of(player);
    const QuestLog& log = LogOf(player);
    const XCfgQuest* quest = CurrentOf(log);
    if (session)
        session->Send(SQuestSendMainQuest{.questId = quest ? quest->id() : 0,
                                          .lastQuest = log.done,
                                          .isTaken = log.isTaken,
                                          .count = static_cast<uint16_t>(quest ? CountOf(player, *quest) : 0)});
}

// One more step towards what he has been asked for.
void Advance(Player& player, Goal goal, int what, int times = 1) {
    QuestLog& log = LogOf(player);
    const XCfgQuest* quest = log.isTaken ? CurrentOf(log) : nullptr;
    if (!quest || quest->goal() != goal || quest->goalId() != what || log.count >= quest->count())
        return;
    log.count = std::min(log.count + times, quest->count());
    TellQuest(player);
}

const Joins g_joined(when::joined, [](World&, Player& player) {
    if (!Session::Of(player)->server.Part<Newcomers>().haveQuests) {
        LogOf(player) = {.done = XCfgQuestMgr::SP().Rows().back().id()};
        SetLessons(player, true);
    }
    TellQuest(player);
});
const Joins g_returned(when::returned, [](World&, Player& player) { TellQuest(player); });

// The last one may leave something for him alone.
void LeaveGift(World& world, const Player& player, const Monster& monster, const XCfgQuest& quest) {
    constexpr double hisFor = 600;
    auto place = static_cast<size_t>(player.Kept().vocation - 1);
    if (place < quest.find().size())
        world.LetFall(*world.FindPlace(monster.place), quest.find()[place], monster.position, player.handle, hisFor);
}

const Joins g_kills(when::killed, [](World& world, Player& player, const Monster& monster) {
    constexpr float around = 40;
    const XCfgQuest* quest = CurrentOf(LogOf(player));
    if (!player.watcher || !quest || quest->goal() != slay || quest->goalId() != monster.id)
        return;
    int before = LogOf(player).count;
    Advance(player, slay, monster.id);
    if (LogOf(player).count < quest->count())
        return;
    if (LogOf(player).count != before)
        LeaveGift(world, player, monster, *quest);
    // All that lies there is in his bag before his client leads him away, also what his last blows still fell.
    world.TakeOwn(player, around);
});

// --- Talking ---

bool StandsBefore(const Player& player, int person) {
    constexpr float earshot = 12;
    const XCfgRefreshNpc* row = XCfgRefreshNpcMgr::SP().GetConfig(person);
    return row && row->SceneId() == player.place &&
           glm::distance(player.position, engine::Vector2(row->Posx(), row->Posy())) < earshot;
}

// Whom he has to fell for it; 0 is nobody who is away for long.
int LeaderFor(const XCfgQuest& quest) {
    constexpr int captainBrine = 2830;
    bool isCrypt = quest.goal() == deed && quest.goalId() == static_cast<int>(Deed::Crypt);
    return quest.goal() == slay ? quest.goalId() : isCrypt ? captainBrine : 0;
}

// Somebody else may slay him first. Nobody waits for an hour then, nor wonders where he is.
const Joins g_leaders(when::step, [](World& world) {
    constexpr int halfAMinute = 30;
    if (!IsTimeFor(world, 1))
        return;
    std::set<const XCfgQuest*> hurried;
    world.ForPlayed([&](const Place&, const Player& player) {
        const XCfgQuest* quest = OpenQuest(player);
        if (quest && HurryBoss(world, quest->place(), LeaderFor(*quest), halfAMinute))
            hurried.insert(quest);
    });
    if (hurried.empty())
        return;
    world.ForPlayed([&](const Place&, const Player& player) {
        if (hurried.contains(OpenQuest(player)))
            player.watcher->IsTold("Somebody was quicker. He is back in half a minute.");
    });
});

// He may be at it already, or have spent on it all that he had.
bool HasBegun(const Session& session, Deed wanted) {
    constexpr size_t three = 3;
    const Player& player = *session.player;
    switch (wanted) {
    case Deed::PointsSpent:
    case Deed::Strengthening:
        return TimesDone(player, wanted) > 0;
    case Deed::Ride:
        return MountOf(player) != 0;
    case Deed::TeamOfThree:
        return session.server.Part<Teams>().SizeOf(player) >= three;
    default:
        return false;
    }
}

// He gets what he needs for it.
void BeginDeed(Session& session, Deed wanted) {
    constexpr int brownHorse = 1001;
    Player& player = *session.player;
    if (wanted == Deed::Ride)
        GiveMount(player, brownHorse);
    if (HasBegun(session, wanted))
        LogOf(player).count = 1;
}

// The one that he can agree to do now.
const XCfgQuest* OfferedTo(const Player& player) {
    const QuestLog& log = LogOf(player);
    const XCfgQuest* quest = log.isTaken ? nullptr : CurrentOf(log);
    return quest && player.level >= quest->level() ? quest : nullptr;
}

void Take(Session& session, const XCfgQuest& quest) {
    Player& player = *session.player;
    QuestLog& log = LogOf(player);
    log.isTaken = true;
    log.count = 0;
    if (quest.goal() == deed)
        BeginDeed(session, static_cast<Deed>(quest.goalId()));
    HurryBoss(session.world, quest.place(), LeaderFor(quest), 0);
    TellQuest(player);
}

const Request<CQuestAcceptQuest> g_accept([](Session& session, const CQuestAcceptQuest& request) {
    const XCfgQuest* quest = OfferedTo(*session.player);
    if (quest && quest->id() == request.nQid && StandsBefore(*session.player, quest->giver()))
        Take(session, *quest);
});

// Whoever goes into the dungeon where it is done needs no talk before.
const Joins g_entered(when::entered, [](World&, Player& player) {
    const XCfgQuest* quest = player.watcher ? OfferedTo(player) : nullptr;
    if (quest && quest->place() == player.place && GameData::DungeonOf(player.place) != 0)
        Take(*Session::Of(player), *quest);
});

const Request<CQuestNpcTalk> g_handIn([](Session& session, const CQuestNpcTalk& request) {
    constexpr int coinsOfEach = 100; // times its number
    constexpr int beforeFirst = 3000;
    Player& player = *session.player;
    QuestLog& log = LogOf(player);
    const XCfgQuest* quest = CurrentOf(log);
    bool isOver = quest && log.isTaken && (quest->goal() == talk || CountOf(player, *quest) >= quest->count());
    if (!isOver || quest->taker() != request.npcId || !StandsBefore(player, quest->taker()))
        return;
    if (!GiveAll(session, PresentsFor(player.Kept().vocation, quest->award(), quest->awardCount(), quest->awardJob())))
        return session.IsTold("Your bag is full.");
    log = {.done = quest->id()};
    Earn(session, eMoneyType::mtCoin, coinsOfEach * (quest->id() - beforeFirst));
    Earn(session, eMoneyType::mtYuanbao, quest->yuanbao());
    session.world.AddExperience(player, ExperienceFor(player.level));
    TellQuest(player);
    if (quest->goal() == bring)
        SpendKind(session, quest->goalId(), quest->count());
    session.Send(SQuestSendQuestIsFinish{.questId = quest->id(), .result = 1});
});

const Request<CQuestAstIsQuestFinish> g_ask([](Session& session, const CQuestAstIsQuestFinish& request) {
    uint8_t isDone = request.questId <= LogOf(*session.player).done;
    session.Send(SQuestSendQuestIsFinish{.questId = request.questId, .result = isDone});
});

// --- Commands ---

std::string Quests(GameServer& server, const Command::Words& given) {
    Command::Words words = given;
    if (words.size() == 1 && (words[0] == "on" || words[0] == "off")) {
        server.Part<Newcomers>().haveQuests = words[0] == "on";
        return "";
    }
    Player& player = *TakePlayer(server, words).player;
    int done = ReadNumber<int>(words, 0);
    if (done != 0 && !XCfgQuestMgr::SP().GetConfig(done))
        throw std::invalid_argument("there is no such quest");
    LogOf(player) = {.done = done};
    if (done == 0)
        SetLessons(player, false);
    TellQuest(player);
    return "";
}

const Command g_quests("quests", "[WHO] NUMBER | on | off",
                       "let a player have all main quests up to that one behind him, 0 with no lesson either, or spare "
                       "those who sign in all of it",
                       Quests);

} // namespace

int LastQuest(const Player& player) {
    return LogOf(player).done;
}

int LatestQuest(const Player& player) {
    const QuestLog& log = LogOf(player);
    const XCfgQuest* quest = log.isTaken ? CurrentOf(log) : nullptr;
    return quest ? quest->id() : log.done;
}

bool IsBetweenQuests(const Player& player) {
    const XCfgQuest* next = CurrentOf(LogOf(player));
    return next && next->level() > player.level;
}

const XCfgQuest* OpenQuest(const Player& player) {
    const QuestLog& log = LogOf(player);
    const XCfgQuest* quest = log.isTaken ? CurrentOf(log) : nullptr;
    return quest && quest->goal() != talk && CountOf(player, *quest) < quest->count() ? quest : nullptr;
}

void NoteDeed(Player& player, int what, int times) {
    Advance(player, deed, what, times);
}

} // namespace sandbox
