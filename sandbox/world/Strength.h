// How strong a fighter is, and the formulas by which the strong get stronger.
#pragma once

#include <array>
#include <cstdint>
#include <span>

#include "client/tables/TableList.h"
#include "sandbox/world/Chance.h"

namespace client {
class XCfgMonster;
}

namespace sandbox {

// What gear, buffs and the like add, by tagGameAttributeType.
class Bonuses {
public:
    void Add(size_t type, float value) {
        if (type < m_values.size())
            m_values[type] += value;
    }
    // The two columns that most tables have for it.
    template <class Type>
    void Add(const client::TableList<Type>& types, const client::TableList<float>& values) {
        for (size_t i = 0; i < types.size(); ++i)
            Add(static_cast<size_t>(types[i]), values[i]);
    }
    float operator[](size_t type) const { return m_values[type]; }

private:
    std::array<float, 256> m_values{};
};

constexpr float criticalShare = 1.5f;   // of a plain blow
constexpr float renewedInPeace = 0.02f; // of all health and mana, each second

struct Strength {
    struct Span {
        int least = 0;
        int most = 0;
        float Middle() const { return static_cast<float>(least + most) / 2; }
    };

    int64_t maxHp = 1;
    int maxMp = 0;
    Span attack;
    Span magic;
    Span defence;
    Span resistance; // against magic
    int accuracy = 0;
    int dodge = 0;
    int critical = 0;
    int tenacity = 0;
    float hpRenewal = 0; // a second
    float mpRenewal = 0;
    float dealtShare = 1; // of all damage
    float takenShare = 1;
    float experienceShare = 1;
    float speedShare = 1;
    bool isStunned = false;
    bool isSafe = false; // nobody can hurt him

    // All of it in one number, for players to compare. The table XCfgAttrID tells what each point is worth.
    int64_t Power() const;

    static Strength OfPlayer(int level, const Bonuses& bonuses);
    static Strength OfMonster(const client::XCfgMonster& row, int level, const Bonuses& bonuses);

private:
    void Add(const Bonuses& bonuses);
};

// What the next level takes, and what a kill brings.
int64_t ExperienceFor(int level);
int64_t ExperienceOf(int64_t maxHp, int level);

struct Blow {
    enum class Luck { Plain, Critical, Missed };
    int64_t damage = 0;
    Luck luck = Luck::Plain;
};

// `share` of the attack lands: 1.6 for a skill that strikes for 160%.
Blow Strike(const Strength& attacker, int attackerLevel, const Strength& target, int targetLevel, float share,
            bool isMagic, Chance& chance);

} // namespace sandbox
