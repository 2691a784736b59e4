// How figures get from one spot to another, and what players are believed about it.
#include <algorithm>

#include <fmt/format.h>

#include "sandbox/world/World.h"
#include "tables/XCfgRefreshTeleport.h"
#include "tables/XCfgSceneConfig.h"

namespace sandbox {

using client::WalkGrid;
using engine::Vector2;

namespace {

// A client's word and the server's own reckoning differ by what the line takes. Each surprise uses this up. It comes
// back slowly, and by what he could have run while he waited at the end of a way, so that nobody gets faster by it.
constexpr float mostSlack = 3;
constexpr float slackInSecond = 1;
// Clients end their ways on the edge between two cells.
constexpr float edge = 0.05f;
// Clients charge over the last units to whom they strike, which is once for each blow at most.
constexpr float fastestCharge = 25;
constexpr float longestCharge = 6;
constexpr double secondsBetweenCharges = 0.8;
// A search costs as much as many steps.
constexpr double secondsBetweenSearches = 1;

// Out of a clipped corner, when what is left of it is no longer than what one may clip.
bool LeavesCorner(const WalkGrid& grid, Vector2 from, Vector2 to) {
    if (grid.CanStand(from.x, from.y) || !grid.CanStand(to.x, to.y))
        return false;
    float free = grid.FreeShare(to, from, WalkGrid::ClippedCorner);
    return (1 - free) * glm::distance(from, to) <= WalkGrid::ClippedCorner;
}

// As far as there is no wall; none when that is before the goal.
std::optional<Vector2> EndOfWay(const WalkGrid& grid, Vector2 from, Vector2 to) {
    Vector2 way = to - from;
    float share = grid.FreeShare(from, to, WalkGrid::ClippedCorner);
    return (1 - share) * glm::length(way) <= edge ? std::optional(from + way * share) : std::nullopt;
}

bool IsNumber(Vector2 position) {
    return std::isfinite(position.x) && std::isfinite(position.y);
}

// The last one first; none when no way leads there.
std::vector<Vector2> CornersTo(const Place& place, Vector2 from, Vector2 end) {
    if (!place.ways)
        place.ways.emplace(place.grid);
    std::vector<Vector2> corners;
    Vector2 corner = from;
    Vector2 before = from;
    for (const engine::Vector3& step : place.ways->FindSteps({from.x, 0, from.y}, {end.x, 0, end.y})) {
        Vector2 next(step.x, step.z);
        if (!place.grid.LineFree(corner, next))
            corners.push_back(corner = before);
        before = next;
    }
    if (before != end)
        return {};
    corners.push_back(end);
    std::ranges::reverse(corners);
    return corners;
}

} // namespace

float Heading(Vector2 way) {
    return FullTurn(glm::degrees(std::atan2(way.x, way.y)));
}

float FullTurn(float degrees) {
    float rest = std::fmod(degrees, 360.0f);
    return !std::isfinite(rest) ? 0 : rest < 0 ? rest + 360 : rest;
}

void World::StartWalk(Fighter& fighter, Vector2 goal, std::vector<Vector2> corners) {
    fighter.goal = goal;
    fighter.corners = std::move(corners);
    fighter.isWalking = true;
    fighter.charge = 0;
    if (goal != fighter.position)
        fighter.facing = Heading(goal - fighter.position);
    ForWatchers(fighter, [&](Watcher& watcher) { watcher.Walks(fighter); });
}

bool World::Go(const Place& place, Fighter& fighter, Vector2 goal, Vector2 end) {
    if (place.grid.LineFree(fighter.position, goal)) {
        StartWalk(fighter, goal);
        return true;
    }
    if (m_time < fighter.searchesAt)
        return true; // as he goes, for now
    fighter.searchesAt = m_time + secondsBetweenSearches;
    std::vector<Vector2> corners = CornersTo(place, fighter.position, end);
    if (corners.empty())
        return false;
    Vector2 first = corners.back();
    corners.pop_back();
    StartWalk(fighter, first, std::move(corners));
    return true;
}

void World::Halt(Fighter& fighter) {
    if (std::exchange(fighter.isWalking, false))
        ForWatchers(fighter, [&](Watcher& watcher) { watcher.Stops(fighter); });
}

void World::Move(Fighter& fighter) {
    Vector2 way = fighter.goal - fighter.position;
    float left = glm::length(way);
    float step = (fighter.charge > 0 ? fighter.charge : fighter.Speed()) * static_cast<float>(stepSeconds);
    fighter.position = left <= step ? fighter.goal : fighter.position + way * (step / left);
    fighter.isWalking = left > step;
    if (fighter.isWalking || fighter.corners.empty())
        return;
    std::vector<Vector2> corners = std::move(fighter.corners);
    Vector2 next = corners.back();
    corners.pop_back();
    StartWalk(fighter, next, std::move(corners));
}

void World::Drive(Monster& monster, std::optional<Vector2> goal) {
    constexpr float near = 0.5f;
    if (!goal || glm::length(*goal - monster.position) <= near) {
        Halt(monster);
        return;
    }
    if (!monster.isWalking)
        Go(*m_places.at(monster.place), monster, *goal, *goal);
}

// --- What clients say ---

// Where his ways are measured from. He may be in a clipped corner, and out of a wall every way is free.
Vector2 World::FirmGround(Player& player) const {
    if (m_places.at(player.place)->grid.CanStand(player.position.x, player.position.y))
        player.firmGround = player.position;
    return player.firmGround;
}

bool World::Believe(Player& player, Vector2 claimed) {
    const WalkGrid& grid = m_places.at(player.place)->grid;
    if (!IsNumber(claimed))
        return false;
    float surprise = glm::length(claimed - player.position);
    if (player.slack + surprise > mostSlack)
        return false;
    if (!grid.CanStand(claimed.x, claimed.y))
        return surprise <= mostSlack / 2; // in a clipped corner, where the server goes on by its own reckoning
    if (!grid.LineFree(FirmGround(player), claimed, WalkGrid::ClippedCorner) &&
        !LeavesCorner(grid, player.position, claimed))
        return false;
    player.slack += surprise;
    player.position = claimed;
    return true;
}

// Onto firm ground, since from a clipped corner his next way might be refused as well.
void World::PutBack(Player& player) {
    player.position = FirmGround(player);
    Halt(player);
    if (player.watcher)
        player.watcher->IsPut(player);
}

bool World::Walk(Player& player, Vector2 from, Vector2 to) {
    player.isArriving = false;
    if (player.IsDead())
        return false; // his client has yet to hear of it
    if (player.strength.isStunned || !IsNumber(to) || !Believe(player, from)) {
        PutBack(player);
        return false;
    }
    const WalkGrid& grid = m_places.at(player.place)->grid;
    std::optional<Vector2> end = to;
    if (!LeavesCorner(grid, player.position, to)) {
        player.position = FirmGround(player); // else he could get deeper into a wall with each way
        end = EndOfWay(grid, player.position, to);
    }
    if (!end) {
        PutBack(player);
        return false;
    }
    StartWalk(player, *end);
    return true;
}

bool World::Charge(Player& player, Vector2 from, Vector2 to, float speed) {
    if (!Walk(player, from, to))
        return false;
    bool isFine = speed > 0 && speed <= fastestCharge && glm::length(to - from) <= longestCharge + strikeTolerance &&
                  m_time >= player.chargesAt;
    if (!isFine)
        return false; // he may walk there
    player.charge = speed;
    player.chargesAt = m_time + secondsBetweenCharges;
    ForWatchers(player, [&](Watcher& watcher) { watcher.Charges(player, speed); });
    return true;
}

bool World::Stop(Player& player, Vector2 at) {
    player.isArriving = false;
    if (player.IsDead())
        return false;
    if (!Believe(player, at)) {
        PutBack(player);
        return false;
    }
    player.isWalking = true; // others may still see him walk, however far he has got here
    Halt(player);
    return true;
}

bool World::Report(Player& player, Vector2 at) {
    if (player.IsDead())
        return false;
    Vector2 reckoned = player.position;
    if (!Believe(player, at)) {
        PutBack(player);
        return false;
    }
    if (player.isWalking && !EndOfWay(m_places.at(player.place)->grid, player.position, player.goal))
        player.position = reckoned; // from there his way would lead through a wall
    return true;
}

void World::Turn(Player& player, float facing) {
    player.facing = FullTurn(facing);
    ForWatchers(player, [&](Watcher& watcher) { watcher.Turns(player); });
}

void World::Rest(Player& player, float way) {
    constexpr auto seconds = static_cast<float>(stepSeconds);
    float missed = player.position == player.goal ? std::max(0.0f, player.Speed() * seconds - way) : 0;
    player.slack = std::max(0.0f, player.slack - slackInSecond * seconds - missed);
}

void World::PassGates(const Place& place, Player& player) {
    const Gate* inside = nullptr;
    for (const Gate* gate : place.gates) {
        if (glm::length(gate->position - player.position) <= static_cast<float>(gate->row->Dist()))
            inside = gate;
    }
    const client::XCfgRefreshTeleport* before = std::exchange(player.gate, inside ? inside->row : nullptr);
    if (!inside || before == inside->row || player.IsDead())
        return;
    const client::XCfgSceneConfig* there = client::XCfgSceneConfigMgr::SP().GetConfig(inside->row->ToSceneId());
    if (!inside->isOpen || !there)
        player.watcher->IsTold("This way is shut for now.");
    else if (player.level < there->MinLevel())
        player.watcher->IsTold("Come back at Lv.{}.", {std::to_string(there->MinLevel())});
    else
        Send(player, inside->row->ToSceneId(), {inside->row->ToPosx(), inside->row->ToPosy()});
}

} // namespace sandbox
