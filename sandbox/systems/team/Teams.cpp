#include "sandbox/systems/team/Teams.h"

#include <algorithm>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "protocol/Team.h"
#include "sandbox/systems/achievements/Deeds.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/systems/FindPlayer.h"

namespace sandbox {

using namespace client;

namespace {

enum PlayerState : uint8_t { nearby = 1, away = 2, dead = 4 };

void Say(const Player& player, std::string_view text, std::initializer_list<std::string> values = {}) {
    if (player.watcher)
        player.watcher->IsTold(text, values);
}

// So are two who have asked each other as soon as one has agreed; what the other one answers no longer matters.
bool AreTogether(const Player& one, const Player& other) {
    return one.team != 0 && one.team == other.team;
}

} // namespace

// --- Who is there ---

// Bots may share their names, so it takes the one who has asked.
Player* Teams::TakeInvitation(const Player& asked, std::string_view name) {
    for (const auto& invitation : m_invited) {
        auto* asks = m_world.Find<Player>(invitation.first);
        if (invitation.second != asked.handle || !asks || asks->name != name)
            continue;
        m_invited.erase(invitation);
        return asks;
    }
    return nullptr;
}

std::vector<Player*> Teams::PlayersOf(const Team& team) const {
    std::vector<Player*> players;
    for (Handle member : team.members) {
        if (auto* player = m_world.Find<Player>(member))
            players.push_back(player);
    }
    return players;
}

size_t Teams::SizeOf(const Player& player) const {
    auto team = m_teams.find(player.team);
    return team == m_teams.end() ? 0 : team->second.members.size();
}

bool Teams::HasFriends(const Player& player) const {
    auto team = m_teams.find(player.team);
    return team != m_teams.end() && std::ranges::any_of(PlayersOf(team->second), [&player](const Player* member) {
               return member != &player && member->watcher;
           });
}

bool Teams::HasRoom(const Player& captain, const Player& newcomer) const {
    return SizeOf(captain) < mostMembers || (newcomer.watcher && !HasFriends(captain));
}

// --- Asking ---

void Teams::Invite(Player& asks, Player& asked) {
    if (HasFriends(asked))
        return Say(asks, "{} is in a team already.", {asked.name});
    if (!HasRoom(asks, asked))
        return Say(asks, "Your team is full.");
    if (!asked.watcher)
        return Join(asks, asked);
    if (!CanAnswer(asked, asks))
        return;
    m_invited.insert({asks.handle, asked.handle});
    Session::Of(asked)->Send(STeamInviteJoinTeam{.name = asks.name});
}

void Teams::Apply(Player& asks, Player& asked) {
    auto team = m_teams.find(asked.team);
    Player* captain = team == m_teams.end() ? &asked : m_world.Find<Player>(team->second.members.front());
    if (HasFriends(asks) || captain == &asks)
        return Say(asks, "You are in a team already.");
    if (!captain || !captain->watcher)
        return Invite(asks, asked); // bots would rather follow
    if (!HasRoom(*captain, asks))
        return Say(asks, "That team is full.");
    if (!CanAnswer(*captain, asks))
        return;
    m_applied.insert({asks.handle, captain->handle});
    Session::Of(*captain)->Send(STeamApplyJoinTeam{
        .actorId = static_cast<uint32_t>(asks.id), .name = asks.name, .level = static_cast<uint8_t>(asks.level)});
}

void Teams::AnswerInvitation(Player& asked, const std::string& name, bool isYes) {
    Player* asks = TakeInvitation(asked, name);
    if (!asks || AreTogether(*asks, asked))
        return;
    if (!isYes)
        return Say(*asks, "{} would rather go alone.", {asked.name});
    Player &captain = asks->watcher ? *asks : asked, &newcomer = asks->watcher ? asked : *asks;
    if (HasFriends(asked) || !HasRoom(captain, newcomer))
        return Say(asked, "It is too late for that.");
    Join(captain, newcomer);
}

void Teams::AnswerApplicant(Player& captain, uint32_t actorId, bool isYes) {
    auto* asks = m_world.Find<Player>(MakeHandle(Kind::Player, actorId));
    if (!asks || m_applied.erase({asks->handle, captain.handle}) == 0 || AreTogether(*asks, captain))
        return;
    if (!isYes)
        return Say(*asks, "{} has no place for you.", {captain.name});
    if (!HasFriends(*asks) && HasRoom(captain, *asks))
        Join(captain, *asks);
}

// --- Coming and going ---

void Teams::Begin(Player& player) {
    if (player.team != 0)
        return;
    player.team = ++m_lastTeam;
    player.changes |= Fighter::Looks;
    Team& team = m_teams[player.team];
    team.members = {player.handle};
    Tell(player.team, team, true);
}

void Teams::Join(Player& captain, Player& player) {
    Leave(player); // a bot that invites may follow somebody else
    if (player.watcher && !HasFriends(captain))
        Leave(captain); // so that his companions go, too
    Begin(captain);
    Team& team = m_teams.at(captain.team);
    player.team = captain.team;
    player.changes |= Fighter::Looks;
    team.members.push_back(player.handle);
    Arrange(team);
    Tell(player.team, team, true);
    constexpr size_t three = 3;
    if (team.members.size() < three)
        return;
    for (Player* member : PlayersOf(team)) {
        if (member->watcher)
            Count(*member, Deed::TeamOfThree);
    }
}

void Teams::Release(Player& player) const {
    player.team = 0;
    player.leader = 0;
    player.changes |= Fighter::Looks;
    if (player.watcher)
        Session::Of(player)->Send(STeamTeamInfo{});
}

void Teams::Leave(Player& player) {
    auto team = m_teams.find(player.team);
    if (team == m_teams.end())
        return;
    std::erase(team->second.members, player.handle);
    Release(player);
    Arrange(team->second);
    Tell(team->first, team->second, true);
}

void Teams::TakeBack(Player& player) {
    auto team = std::ranges::find_if(m_teams, [&](const auto& one) {
        return std::ranges::find(one.second.members, player.handle) != one.second.members.end();
    });
    if (team == m_teams.end())
        return;
    player.team = team->first;
    player.changes |= Fighter::Looks;
    Tell(team->first, team->second, true);
}

// Bots don't lead. They know whom to follow.
void Teams::Arrange(Team& team) const {
    std::vector<Player*> players = PlayersOf(team);
    std::ranges::stable_partition(players, [](const Player* player) { return player->watcher != nullptr; });
    team.members.clear();
    for (Player* player : players) {
        team.members.push_back(player->handle);
        player->leader = player->watcher ? 0 : players.front()->handle;
    }
}

Player* Teams::MemberOf(const Player& captain, uint32_t actorId) {
    auto team = m_teams.find(captain.team);
    auto* member = m_world.Find<Player>(MakeHandle(Kind::Player, actorId));
    bool isHis = member && team != m_teams.end() && team->second.members.front() == captain.handle &&
                 member->team == captain.team && member != &captain;
    return isHis ? member : nullptr;
}

void Teams::Appoint(const Player& captain, uint32_t actorId) {
    const Player* next = MemberOf(captain, actorId);
    if (!next)
        return;
    if (!next->watcher)
        return Say(captain, "{} would rather follow.", {next->name});
    Team& team = m_teams.at(captain.team);
    std::erase(team.members, next->handle);
    team.members.insert(team.members.begin(), next->handle);
    Arrange(team);
    Tell(captain.team, team, true);
    Say(*next, "You lead the team now.");
}

void Teams::Dismiss(const Player& captain, uint32_t actorId) {
    if (Player* member = MemberOf(captain, actorId))
        Leave(*member);
}

// --- What goes on ---

void Teams::TellAgain(const Player& player) {
    if (auto team = m_teams.find(player.team); team != m_teams.end())
        Tell(team->first, team->second, true);
    else
        Session::Of(player)->Send(STeamTeamInfo{});
}

void Teams::Tell(uint32_t id, Team& team, bool isNew) {
    std::vector<Player*> players = PlayersOf(team);
    std::vector<int64_t> facts;
    for (const Player* player : players) {
        for (int64_t fact : {int64_t{player->id}, player->hp, player->strength.maxHp, int64_t{player->level},
                             int64_t{player->place}, int64_t{player->strength.Power()}})
            facts.push_back(fact);
    }
    if (!isNew && facts == team.told)
        return;
    team.told = facts;
    for (const Player* hears : players) {
        if (!hears->watcher)
            continue;
        std::vector<STeamTeamInfo::members_t> members;
        for (const Player* player : players) {
            PlayerState state = player->IsDead() ? dead : player->place == hears->place ? nearby : away;
            members.push_back({.actorId = static_cast<uint32_t>(player->id),
                               .handle = player->handle,
                               .name = player->name,
                               .job = static_cast<uint8_t>(player->Kept().vocation),
                               .level = static_cast<uint8_t>(player->level),
                               .hp = static_cast<uint32_t>(player->hp),
                               .maxHp = static_cast<uint32_t>(player->strength.maxHp),
                               .fightPower = static_cast<int32_t>(player->strength.Power()),
                               .sceneId = static_cast<uint16_t>(player->place),
                               .state = state});
        }
        Session::Of(*hears)->Send(STeamTeamInfo{.teamId = static_cast<int32_t>(id),
                                                .captain = static_cast<uint32_t>(players.front()->id),
                                                .members = members});
    }
}

void Teams::Step() {
    if (m_world.Time() < m_nextLook)
        return;
    m_nextLook = m_world.Time() + 1;
    for (auto next = m_teams.begin(); next != m_teams.end();) {
        auto team = next++;
        size_t before = team->second.members.size();
        Arrange(team->second); // without those who have signed out
        std::vector<Player*> players = PlayersOf(team->second);
        if (players.empty() || !players.front()->watcher) {
            std::ranges::for_each(players, [this](Player* player) { Release(*player); });
            m_teams.erase(team);
            continue;
        }
        const Player& captain = *players.front();
        for (Player* player : players) {
            if (player->leader != 0 && player->place != captain.place && !captain.isArriving && !player->IsDead())
                m_world.Send(*player, captain.place, captain.position);
        }
        Tell(team->first, team->second, players.size() != before);
    }
}

namespace {

const EachStep g_step([](GameServer& server) {
    if (auto* teams = server.FindPart<Teams>())
        teams->Step();
});

const Joins g_joined(when::joined, [](World&, Player& player) {
    if (auto* teams = Session::Of(player)->server.FindPart<Teams>())
        teams->TakeBack(player);
});
const Joins g_returned(when::returned,
                       [](World&, Player& player) { Session::Of(player)->server.Part<Teams>().TellAgain(player); });

// --- Requests ---

Teams& TeamsOf(const Session& session) {
    return session.server.Part<Teams>();
}

Player* FindOther(const Session& session, std::string_view name) {
    Player* other = FindPlayer(session.world, session.player->place, name);
    if (other && other != session.player)
        return other;
    session.player->watcher->IsTold("Nobody by that name is here.");
    return nullptr;
}

const Request<CTeamInviteJoinTeam> g_invite([](Session& session, const CTeamInviteJoinTeam& request) {
    if (Player* other = FindOther(session, request.name))
        TeamsOf(session).Invite(*session.player, *other);
});
const Request<CTeamApplyJoinTeam> g_apply([](Session& session, const CTeamApplyJoinTeam& request) {
    if (Player* other = FindOther(session, request.name))
        TeamsOf(session).Apply(*session.player, *other);
});
const Request<CTeamReplyInviteJoinTeam> g_comes([](Session& session, const CTeamReplyInviteJoinTeam& request) {
    TeamsOf(session).AnswerInvitation(*session.player, std::string(request.name), request.isAccept != 0);
});
const Request<CTeamReplyJoinTeam> g_takes([](Session& session, const CTeamReplyJoinTeam& request) {
    TeamsOf(session).AnswerApplicant(*session.player, request.actorID, request.result != 0);
});
const Request<CTeamCreateTeam> g_begin([](Session& session, const CTeamCreateTeam&) {
    TeamsOf(session).Begin(*session.player);
});
const Request<CTeamExitTeam> g_leave([](Session& session, const CTeamExitTeam&) {
    TeamsOf(session).Leave(*session.player);
});
const Request<CTeamSetToBeCaptain> g_appoint([](Session& session, const CTeamSetToBeCaptain& request) {
    TeamsOf(session).Appoint(*session.player, request.actorID);
});
const Request<CTeamGetRidOfMember> g_dismiss([](Session& session, const CTeamGetRidOfMember& request) {
    TeamsOf(session).Dismiss(*session.player, request.actorID);
});

// --- Commands ---

std::string LetInvite(GameServer& server, const Command::Words& words) {
    if (words.empty())
        throw std::invalid_argument("who invites?");
    const Session& session = LastPlayer(server);
    Player& last = *session.player;
    Player& asks = BringPlayer(session.world, last, fmt::format("{}", fmt::join(words, " ")));
    if (&asks == &last)
        throw std::invalid_argument("nobody invites himself");
    auto& teams = server.Part<Teams>();
    if (last.team == 0)
        teams.Invite(asks, last);
    else
        teams.Apply(asks, last);
    return "";
}

const Command g_team("team", "NAME",
                     "have a player invite whoever signed in last into a team, or ask him for a place in his; one whom "
                     "nobody plays comes for it",
                     LetInvite);

} // namespace

} // namespace sandbox
