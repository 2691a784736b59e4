// Whoever and whatever is in the world and can come into a client's sight.
#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <unordered_set>
#include <vector>

#include "engine/objects/Math.h"
#include "sandbox/server/Parts.h"
#include "sandbox/world/Character.h"
#include "sandbox/world/Strength.h"

namespace client {
class XCfgMonster;
class XCfgRefreshMonster;
class XCfgRefreshTeleport;
} // namespace client

namespace sandbox {

class State;
class Watcher;

// As clients know a figure: its kind in the upper half, a number of its own in the lower one. 0 is nobody.
using Handle = uint64_t;

// Those of tagEntityType that the server makes.
enum class Kind : uint32_t {
    Player = 0,
    Monster = 1,
    Person = 2,
    Drop = 3,
    Pet = 4,
    Mine = 6,
    Gate = 9,
    Scenery = 10,
    Herb = 12,
    Trap = 23
};

constexpr Handle MakeHandle(Kind kind, uint32_t number) {
    return static_cast<Handle>(kind) << 32 | number;
}
constexpr Kind KindOf(Handle handle) {
    return static_cast<Kind>(handle >> 32);
}

struct Figure {
    virtual ~Figure() = default;

    Handle handle = 0;
    int place = 0;
    int id = 0; // its row in the table of its kind; a player's number
    std::string name;
    uint32_t model = 0;
    float size = 1;
    engine::Vector2 position{0}; // x and z
    float facing = 0;            // in degrees from z towards x
    bool isGone = false;         // leaves the world with the end of the step
    double unseenUntil = 0;      // though he is there
};

struct Buff {
    int id = 0;
    double end = 0;
};

// Who can walk, strike and fall: players and monsters.
struct Fighter : Figure {
    // What clients are told at the end of the step.
    enum Change : uint32_t {
        Hp = 1,
        Mp = 2,
        Level = 4,
        Experience = 8,
        Money = 16,
        Might = 32,
        Pace = 64,
        Looks = 128
    };

    bool IsDead() const { return hp <= 0; }

    int level = 1;
    Strength strength;
    int64_t hp = 1;
    int mp = 0;
    float runs = 5; // units a second, before buffs
    std::vector<Buff> buffs;
    uint32_t changes = 0;

    bool isWalking = false;
    engine::Vector2 goal{0};              // the way there is free and straight
    std::vector<engine::Vector2> corners; // where he turns to from there, the last one first
    double searchesAt = 0;                // when he may look for a way again
    float charge = 0;                     // his speed until he is there, where he does not run
    float Speed() const { return runs * strength.speedShare; }

    Handle target = 0;  // whom he fights
    double readyAt = 0; // for the next blow
    double lastFight = -1000;
    double nextThought = 0; // of monsters and bots
};

struct Monster : Fighter {
    const client::XCfgMonster* row = nullptr;
    const client::XCfgRefreshMonster* spawn = nullptr; // none for those that a command has made
    engine::Vector2 home{0};
    double cameAt = 0;
    bool isReturning = false; // has given up, and can't be hurt until it is at home again
    Handle owner = 0;         // the player who struck first: drops and experience are his
    double leavesAt = 0;      // once it is dead
    double talksAt = 0;       // again, in a fight
    bool owesBlow = false;    // for the last one that it got
    double threatensAt = 0;   // with its heavy blow again
};

struct Player : Fighter {
    Character& Kept() const; // stays valid until a saved game is loaded
    // What a game system keeps for him only while he is in the world: one of each type, made at the first question.
    template <class T>
    T& Part() const {
        return m_parts.Of<T>();
    }

    State* state = nullptr;
    Watcher* watcher = nullptr; // none for bots
    std::unordered_set<Handle> seen;

    double returnsAt = 0;    // once he is dead
    bool isArriving = false; // his client is still loading the place, so nobody hunts him
    double arrivedAt = 0;
    const client::XCfgRefreshTeleport* gate = nullptr; // that he stands in, and which won't take him again
    double chargesAt = 0;                              // when he may charge again
    engine::Vector2 firmGround{0};                     // where he last was and one can stand
    uint32_t team = 0;                                 // 0 is none
    Handle leader = 0;                                 // of a bot in a team: he follows him and fights for him
    engine::Vector2 agreed{0};                         // where he last was by his client's word
    float slack = 0;                                   // units that he has gained by it; below 0 he has saved some
    double unawareUntil = 0;                           // by then his client has heard where he was put
    std::vector<std::pair<int, double>> rests;         // skills, and when they are ready again
    std::set<int> lentSkills;                          // SkillClasses that he can cast without learning
    bool isWatching = false;                           // a story: monsters leave him alone

private:
    mutable Parts m_parts;
};

struct Drop : Figure {
    int count = 1;
    Handle owner = 0;
    double ownedUntil = 0;
    double leavesAt = 0;
};

// Scenery, which may stand there for a time only.
struct Thing : Figure {
    double leavesAt = 0; // 0 stays
};

struct Gate : Figure {
    const client::XCfgRefreshTeleport* row = nullptr;
    bool isOpen = true; // leads to a place that exists
};

} // namespace sandbox
