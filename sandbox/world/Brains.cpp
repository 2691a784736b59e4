// What monsters and bots want.
#include <algorithm>

#include "sandbox/world/World.h"
#include "tables/XCfgMonster.h"

namespace sandbox {

using engine::Vector2;

namespace {

constexpr float secondsBetweenThoughts = 0.25f;
constexpr double secondsBetweenBlows = 1.5;
constexpr double secondsBetweenWords = 9;

// Where newcomers hunt, nothing strikes first. Nor does anything dare to strike the far stronger.
constexpr int firstHunterLevel = 6;
constexpr int tooStrong = 10;
constexpr float noticesWithin = 6;
constexpr int mostHunters = 2;     // of one prey; more come only if he strikes them
constexpr float givesUpAfter = 22; // units from home

constexpr float botSees = 25;

constexpr int archersAndMages[] = {106, 110}; // which no table tells

float ReachOf(const Monster& monster) {
    bool isFar =
        std::find(std::begin(archersAndMages), std::end(archersAndMages), monster.id) != std::end(archersAndMages);
    return isFar ? 9 : 1 + monster.size;
}

bool IsHunter(const Monster& monster) {
    return monster.row->EntityType() == static_cast<int>(Kind::Monster) && monster.row->PhysicalAttackMin() > 0;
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
    if (monster.target == 0 && monster.level >= firstHunterLevel) {
        Fighter* prey = Nearest(place, monster, noticesWithin);
        if (prey && CountHunters(place, *prey) < mostHunters)
            monster.target = prey->handle;
    }
    if (monster.target != 0) {
        auto* prey = Find<Fighter>(monster.target);
        if (!prey || prey->place != monster.place || !IsFoe(monster, *prey))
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
        return player->target == monster.handle && IsFoe(monster, *player);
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
    } else if (way == Way::There && m_time >= monster.readyAt) {
        monster.readyAt = m_time + secondsBetweenBlows;
        ForWatchers(monster, [&](Watcher& watcher) { watcher.Swings(monster); });
        if (m_time >= monster.talksAt) {
            monster.talksAt = m_time + secondsBetweenWords;
            ForWatchers(monster, [&](Watcher& watcher) { watcher.Talks(monster); });
        }
        Hurt(monster, prey, Strike(monster.strength, monster.level, prey.strength, prey.level, 1, false, chance));
    }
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

void World::KeepUp(const Place& place, Player& bot, const Player& leader) {
    constexpr float heel = 3;
    if (Approach(place, bot, leader, heel) != Way::Blocked)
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
    Way way = Approach(place, bot, *target, bot.Kept().vocation == 1 ? 2.5f : 9);
    if (way == Way::Blocked) {
        bot.target = 0;
        Wander(place, bot, bot.position, 12);
    } else if (way == Way::There && m_time >= bot.readyAt) {
        // The latest learned are the strongest, but have to rest most of the time.
        const std::vector<LearnedSkill>& skills = bot.Kept().skills;
        std::any_of(skills.rbegin(), skills.rend(), [&](const LearnedSkill& skill) {
            return Cast(bot, skill.id, target->handle, bot.position, bot.facing);
        });
    }
}

} // namespace sandbox
