// What monsters and bots want.
#include <algorithm>
#include <ranges>

#include "sandbox/world/World.h"
#include "tables/VocationType.h"
#include "tables/XCfgMonster.h"
#include "tables/XCfgSkillBase.h"
#include "tables/XCfgSkillLevel.h"

namespace sandbox {

using engine::Vector2;

namespace {

constexpr float secondsBetweenThoughts = 0.25f;
constexpr double secondsBetweenBlows = 1.5;
constexpr double secondsBetweenWords = 9;

// Where newcomers hunt, nothing strikes first, and nobody falls: each blow is only paid back, and never to somebody who
// is nearly done. Nor does anything dare to strike the far stronger.
constexpr int firstHunterLevel = 6;
constexpr float nearlyDone = 0.25f;
constexpr int tooStrong = 10;
constexpr float noticesWithin = 6;
constexpr float givesUpAfter = 22; // units from home
constexpr float shelter = 10;      // units around people, who teach there

// Of one prey; more come only if he strikes them.
int MostHunters(const Fighter& prey) {
    return prey.hp * 2 > prey.strength.maxHp ? 2 : 1;
}

// Blows that no table gives to monsters. They come with a warning, so that one can step aside.
constexpr std::pair<int, int> heavyBlows[] = {{111, 9902}};

constexpr float botSees = 25;
constexpr float body = 0.9f;       // nearer than this, one stands in the other
constexpr float besideSpot = 0.5f; // so far from it companions may stop

constexpr int archersAndMages[] = {106, 110}; // which no table tells

float ReachOf(const Monster& monster) {
    bool isFar =
        std::find(std::begin(archersAndMages), std::end(archersAndMages), monster.id) != std::end(archersAndMages);
    return isFar ? 9 : 1 + monster.size;
}

float ReachOf(const Player& bot) {
    return bot.Kept().vocation == client::VocationType::Warrior ? 2.5f : 9;
}

bool IsHunter(const Monster& monster) {
    return monster.row->EntityType() == static_cast<int>(Kind::Monster) && monster.row->PhysicalAttackMin() > 0;
}

bool IsGentle(const Monster& monster) {
    return monster.level < firstHunterLevel;
}

bool HoldsBack(const Monster& monster, const Fighter& prey) {
    return IsGentle(monster) &&
           (!monster.owesBlow || static_cast<float>(prey.hp) < nearlyDone * static_cast<float>(prey.strength.maxHp));
}

bool IsNearPeople(const Place& place, Vector2 spot, float distance) {
    return std::ranges::any_of(place.people, [&](Vector2 person) { return glm::distance(person, spot) < distance; });
}

// What somebody has put there by a command fights anywhere.
bool IsSheltered(const Place& place, const Monster& monster, const Fighter& prey) {
    return monster.spawn && IsNearPeople(place, prey.position, shelter);
}

int CountHunters(const Place& place, const Fighter& prey) {
    return static_cast<int>(std::ranges::count(place.monsters, prey.handle, &Monster::target));
}

} // namespace

Fighter* World::Nearest(const Place& place, const Fighter& fighter, float distance) const {
    Fighter* nearest = nullptr;
    float limit = distance * distance;
    // Most are too far, so that counts first.
    auto offer = [&](Fighter* other, auto isPrey) {
        Vector2 way = other->position - fighter.position;
        float squared = glm::dot(way, way);
        if (squared < limit && isPrey() && IsFoe(fighter, *other)) {
            limit = squared;
            nearest = other;
        }
    };
    if (KindOf(fighter.handle) == Kind::Player) {
        for (Monster* monster : place.monsters)
            offer(monster, [] { return true; });
    } else {
        for (Player* player : place.players)
            offer(player, [&] { return !player->isArriving && player->level < fighter.level + tooStrong; });
    }
    return nearest;
}

World::Way World::Approach(const Place& place, Fighter& fighter, const Fighter& target, float reach) {
    Vector2 way = target.position - fighter.position;
    float distance = glm::length(way);
    if (distance <= reach) {
        Halt(fighter);
        if (distance > 0)
            fighter.facing = Heading(way);
        return Way::There;
    }
    Vector2 goal = target.position - way * (reach * 0.8f / distance);
    if (fighter.isWalking && glm::length(goal - (fighter.corners.empty() ? fighter.goal : fighter.corners.front())) < 1)
        return Way::OnTheWay;
    return Go(place, fighter, goal, target.position) ? Way::OnTheWay : Way::Blocked;
}

void World::Wander(const Place& place, Fighter& fighter, Vector2 around, float distance) {
    Vector2 goal = around + chance.Direction() * chance.Between(0, distance);
    if (place.grid.LineFree(fighter.position, goal))
        StartWalk(fighter, goal);
}

void World::Follow(Fighter& follower, const Fighter& leader) {
    constexpr float reach = 2;
    if (follower.isWalking)
        Move(follower);
    if (m_time < follower.nextThought)
        return;
    follower.nextThought = m_time + secondsBetweenThoughts;
    if (Approach(*m_places.at(follower.place), follower, leader, reach) != Way::Blocked)
        return;
    follower.position = leader.position;
    ForWatchers(follower, [&](Watcher& watcher) { watcher.IsPut(follower); });
}

// --- Monsters ---

void World::Think(const Place& place, Monster& monster) {
    if (m_time < monster.nextThought || monster.IsDead() || !IsHunter(monster))
        return;
    monster.nextThought = m_time + secondsBetweenThoughts;
    if (monster.strength.isStunned)
        return;
    if (monster.isReturning) {
        GoHome(place, monster);
        return;
    }
    if (monster.target == 0 && !IsGentle(monster)) {
        Fighter* prey = Nearest(place, monster, noticesWithin);
        if (prey && !IsSheltered(place, monster, *prey) && CountHunters(place, *prey) < MostHunters(*prey))
            monster.target = prey->handle;
    }
    if (monster.target != 0) {
        auto* prey = Find<Fighter>(monster.target);
        if (!prey || prey->place != monster.place || !IsFoe(monster, *prey) || IsSheltered(place, monster, *prey))
            prey = TurnToNext(place, monster);
        if (prey)
            Fight(place, monster, *prey);
        else
            GiveUp(place, monster);
    } else if (!monster.isWalking && chance.Happens(0.05f)) {
        Wander(place, monster, monster.home, 4);
    }
}

// Whom it fought is gone, but others may still strike it.
Fighter* World::TurnToNext(const Place& place, Monster& monster) {
    auto next = std::find_if(place.players.begin(), place.players.end(), [&](const Player* player) {
        return player->target == monster.handle && IsFoe(monster, *player) && !IsSheltered(place, monster, *player);
    });
    monster.target = next == place.players.end() ? 0 : (*next)->handle;
    if (monster.target == 0)
        return nullptr;
    auto* owner = Find<Player>(monster.owner);
    if (!owner || owner->place != monster.place || owner->IsDead())
        Claim(monster, *next);
    return *next;
}

void World::Fight(const Place& place, Monster& monster, Fighter& prey) {
    if (glm::length(monster.position - monster.home) > givesUpAfter) {
        GiveUp(place, monster);
        return;
    }
    Way way = Approach(place, monster, prey, ReachOf(monster));
    if (way == Way::Blocked) {
        GiveUp(place, monster);
    } else if (way == Way::There && m_time >= monster.readyAt && !HoldsBack(monster, prey) &&
               !Threaten(place, monster, prey)) {
        monster.readyAt = m_time + secondsBetweenBlows;
        monster.owesBlow = false;
        ForWatchers(monster, [&](Watcher& watcher) { watcher.Swings(monster); });
        if (m_time >= monster.talksAt) {
            for (Monster* other : place.monsters) { // one speaks for all
                if (other->target == monster.target)
                    other->talksAt = m_time + secondsBetweenWords;
            }
            ForWatchers(monster, [&](Watcher& watcher) { watcher.Talks(monster); });
        }
        Hurt(monster, prey, Strike(monster.strength, monster.level, prey.strength, prey.level, 1, false, chance));
    }
}

// Draws breath for a blow at the spot where somebody stands now: the one whose fight it is, rather than his companions.
bool World::Threaten(const Place& place, Monster& monster, const Fighter& prey) {
    constexpr float farthest = 12;
    auto heavy = std::ranges::find(heavyBlows, monster.id, &std::pair<int, int>::first);
    if (heavy == std::end(heavyBlows) || m_time < monster.threatensAt)
        return false;
    const auto* skill = client::XCfgSkillBaseMgr::SP().GetConfig(heavy->second);
    const auto* level = client::XCfgSkillLevelMgr::SP().GetConfig(heavy->second, 1);
    if (!skill || !level)
        return false;
    const auto* owner = Find<Player>(monster.owner);
    bool isNear = owner && owner->place == NumberOf(place) && !owner->IsDead() &&
                  glm::distance(owner->position, monster.position) < farthest;
    Vector2 aim = isNear ? owner->position : prey.position;
    monster.readyAt = m_time + skill->SkillTime();
    monster.threatensAt = m_time + skill->CD() / 1000.0;
    monster.facing = Heading(aim - monster.position);
    ForWatchers(monster, [&](Watcher& watcher) { watcher.Casts(monster, skill->SkillID(), 1, aim); });
    m_hits.push_back({m_time + level->AttackTime()[0], monster.handle, 0, aim, skill, level, true});
    return true;
}

void World::GiveUp(const Place& place, Monster& monster) {
    monster.target = 0;
    Claim(monster, nullptr);
    monster.isReturning = true;
    Halt(monster);
    GoHome(place, monster);
}

void World::GoHome(const Place& place, Monster& monster) {
    constexpr float near = 0.01f;
    if (monster.isWalking)
        return;
    monster.searchesAt = 0;
    if (glm::length(monster.home - monster.position) > near && Go(place, monster, monster.home, monster.home))
        return;
    monster.isReturning = false;
    monster.hp = monster.strength.maxHp;
    monster.changes |= Fighter::Hp;
}

// --- Bots ---

// In a team it is what the leader fights, or what fights one of them.
Fighter* World::PreyOf(const Place& place, const Player& bot, const Player* leader) const {
    auto* prey = Find<Fighter>(bot.target);
    bool isFoe = prey && prey->place == bot.place && IsFoe(bot, *prey);
    if (!leader)
        return isFoe ? prey : bot.isWalking ? nullptr : Nearest(place, bot, botSees);
    if (glm::distance(bot.position, leader->position) > botSees)
        return nullptr;
    auto* common = Find<Fighter>(leader->target);
    if (common && common->place == bot.place && IsFoe(bot, *common))
        return common;
    if (isFoe)
        return prey;
    auto attacks = [&](const Monster* monster) {
        return (monster->target == leader->handle || monster->target == bot.handle) && IsFoe(bot, *monster);
    };
    auto attacker = std::ranges::find_if(place.monsters, attacks);
    return attacker == place.monsters.end() ? nullptr : *attacker;
}

// On the bot's side of his leader or, where there is no room, further around him; in a fight, only where he still
// reaches his prey.
Vector2 World::SpotBeside(const Place& place, const Player& bot, const Player& leader) const {
    constexpr float arm = 1.8f;
    auto isBefore = [&](const Player* other) { return other->leader == leader.handle && other->handle < bot.handle; };
    auto before = static_cast<float>(std::ranges::count_if(place.players, isBefore));
    float side = (std::fmod(before, 2.0f) == 0 ? arm : -arm) * (1 + std::floor(before / 2));
    Vector2 middle = leader.isWalking ? leader.goal : leader.position;
    const auto* prey = Find<Fighter>(bot.target);
    for (float turn : {0, 45, -45, 90, -90, 135, -135, 180}) {
        float heading = glm::radians(leader.facing + turn);
        Vector2 spot = middle + Vector2(std::cos(heading), -std::sin(heading)) * side;
        if (place.grid.LineFree(middle, spot) && !IsNearPeople(place, spot, body + besideSpot) &&
            (!prey || glm::distance(spot, prey->position) <= ReachOf(bot)))
            return spot;
    }
    return leader.position;
}

// Companions go on both sides of their leader, at his pace, also when he rides. While he stands, they stay where they
// are, however he turns, but step out of him and of others if they can: whoever is put into a place arrives anywhere.
void World::KeepUp(const Place& place, Player& bot, const Player& leader) {
    constexpr float heel = 3;
    float distance = glm::distance(bot.position, leader.position);
    bool isThere = !leader.isWalking && !bot.isWalking && distance < heel;
    if (isThere && distance > body && !IsNearPeople(place, bot.position, body))
        return;
    if (std::exchange(bot.runs, leader.Speed()) != bot.runs)
        bot.changes |= Fighter::Pace;
    Vector2 goal = SpotBeside(place, bot, leader);
    if (glm::distance(bot.position, goal) < besideSpot)
        return Halt(bot);
    if (bot.isWalking && glm::distance(bot.corners.empty() ? bot.goal : bot.corners.front(), goal) < besideSpot)
        return;
    if (Go(place, bot, goal, goal))
        return;
    bot.position = leader.position;
    ForWatchers(bot, [&](Watcher& watcher) { watcher.IsPut(bot); });
}

void World::Think(const Place& place, Player& bot) {
    if (m_time < bot.nextThought || bot.strength.isStunned)
        return;
    bot.nextThought = m_time + secondsBetweenThoughts;
    const auto* leader = Find<Player>(bot.leader);
    if (leader && leader->place != bot.place)
        leader = nullptr;
    const Fighter* target = PreyOf(place, bot, leader);
    bot.target = target ? target->handle : 0;
    if (!target) {
        if (leader)
            KeepUp(place, bot, *leader);
        else if (!bot.isWalking)
            Wander(place, bot, bot.position, 12);
        return;
    }
    Way way = Approach(place, bot, *target, ReachOf(bot));
    if (way == Way::Blocked) {
        bot.target = 0;
        Wander(place, bot, bot.position, 12);
    } else if (way == Way::There && m_time >= bot.readyAt) {
        if (leader && !leader->isWalking && glm::distance(bot.position, leader->position) <= body)
            KeepUp(place, bot, *leader);
        if (bot.isWalking)
            return; // out of him
        // The latest learned are the strongest, but have to rest most of the time.
        for (const LearnedSkill& skill : std::views::reverse(bot.Kept().skills)) {
            if (Cast(bot, skill.id, target->handle, bot.position, bot.facing))
                break;
        }
    }
}

} // namespace sandbox
