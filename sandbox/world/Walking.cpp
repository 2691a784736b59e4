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

// A client's word and the server's own reckoning differ by what the line takes. What a player gains by that uses this
// up. It comes back by what he loses by it, by what he could have run while he waited at the end of a way, and slowly
// with time, until he has saved as much again: nobody gets faster by it.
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

// Over free cells to one that is at most two away. The stick looks only at where its next step ends, and so cuts
// corners further than others.
bool StepsLead(const WalkGrid& grid, Vector2 from, Vector2 to) {
    auto isFree = [&](Vector2 cell) { return grid.CanStand(cell.x, cell.y); };
    Vector2 start = glm::floor(from), end = glm::floor(to), way = glm::abs(end - start), middle = (start + end) / 2.0f;
    float steps = std::max(way.x, way.y);
    bool isNear = steps <= 1 || (steps <= 2 && (isFree(glm::floor(middle)) || isFree(glm::ceil(middle))));
    return isNear && isFree(start) && isFree(end);
}

bool IsFree(const WalkGrid& grid, Vector2 from, Vector2 to) {
    return grid.LineFree(from, to, WalkGrid::ClippedCorner) || StepsLead(grid, from, to);
}

// Out of a clipped corner, when what is left of it is no longer than what one may clip. Where he last stood tells on
// which side of the wall he is.
bool LeavesCorner(const WalkGrid& grid, Vector2 firmGround, Vector2 from, Vector2 to) {
    constexpr float outside = 0.001f;
    if (grid.CanStand(from.x, from.y) || !grid.CanStand(to.x, to.y))
        return false;
    float left = (1 - grid.FreeShare(to, from, WalkGrid::ClippedCorner)) * glm::distance(from, to);
    return left <= WalkGrid::ClippedCorner &&
           StepsLead(grid, firmGround, from + glm::normalize(to - from) * (left + outside));
}

// As far as there is no wall; none when that is before the goal.
std::optional<Vector2> EndOfWay(const WalkGrid& grid, Vector2 from, Vector2 to) {
    if (IsFree(grid, from, to))
        return to;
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
    constexpr float near = 0.5f;
    const WalkGrid& grid = m_places.at(player.place)->grid;
    if (!IsNumber(claimed))
        return false;
    float surprise = glm::length(claimed - player.position);
    if (m_time < player.unawareUntil && surprise > near)
        return false; // he said it before he heard where he is
    player.unawareUntil = 0;
    // Below 0 for whom the server thought further on: he has lost that, and may catch up with it.
    float gain = glm::distance(claimed, player.agreed) - glm::distance(player.position, player.agreed);
    if (surprise > 2 * mostSlack || player.slack + gain > mostSlack)
        return false;
    if (!grid.CanStand(claimed.x, claimed.y))
        return surprise <= mostSlack / 2; // in a clipped corner, where the server goes on by its own reckoning
    if (!IsFree(grid, FirmGround(player), claimed))
        return false;
    player.slack = std::max(player.slack + gain, -mostSlack);
    player.position = player.agreed = claimed;
    return true;
}

void World::Displace(Player& player, Vector2 position) {
    constexpr double longestSilence = 2;
    player.position = player.agreed = position;
    player.unawareUntil = m_time + longestSilence;
}

// Onto firm ground, since from a clipped corner his next way might be refused as well.
void World::PutBack(Player& player) {
    if (m_time < player.unawareUntil)
        return; // he will hear of the last time, and needs no second one
    Displace(player, FirmGround(player));
    Halt(player);
    if (player.watcher)
        player.watcher->IsPut(player);
}

bool World::Walk(Player& player, Vector2 from, Vector2 to) {
    player.isArriving = false;
    if (player.IsDead())
        return false; // his client has yet to hear of it
    if (!Believe(player, from) || player.strength.isStunned || !IsNumber(to)) {
        PutBack(player);
        return false;
    }
    const WalkGrid& grid = m_places.at(player.place)->grid;
    std::optional<Vector2> end = to;
    if (!LeavesCorner(grid, player.firmGround, player.position, to)) {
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
    const WalkGrid& grid = m_places.at(player.place)->grid;
    if (player.isWalking && (!grid.CanStand(at.x, at.y) || !EndOfWay(grid, at, player.goal)))
        return true; // in a corner, or his way would lead on through a wall: the server goes on by its own reckoning
    if (Believe(player, at))
        return true;
    PutBack(player);
    return false;
}

void World::Turn(Player& player, float facing) {
    player.facing = FullTurn(facing);
    ForWatchers(player, [&](Watcher& watcher) { watcher.Turns(player); });
}

void World::Rest(Player& player, float way) {
    constexpr auto seconds = static_cast<float>(stepSeconds);
    float missed = player.position == player.goal ? std::max(0.0f, player.Speed() * seconds - way) : 0;
    player.slack = std::max(-mostSlack, player.slack - slackInSecond * seconds - missed);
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
