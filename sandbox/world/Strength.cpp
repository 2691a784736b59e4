#include "sandbox/world/Strength.h"

#include <algorithm>
#include <cmath>

#include "core/tagGameAttributeType.h"
#include "tables/XCfgAttrID.h"
#include "tables/XCfgMonster.h"

namespace sandbox {

using Type = client::tagGameAttributeType;

namespace {

constexpr float mostAttackOfMonsters = 1.3f; // of the least

int Whole(float value) {
    return static_cast<int>(std::lround(value));
}

// The value with its flat bonus and, from the next attribute on, its share.
int Raised(int value, const Bonuses& bonuses, size_t type) {
    return std::max(0, Whole((static_cast<float>(value) + bonuses[type]) * (1 + bonuses[type + 1])));
}

// Each point counts, also where more was added to the least than to the most.
void Raise(Strength::Span& span, const Bonuses& bonuses, size_t type) {
    auto [least, most] = std::minmax({Raised(span.least, bonuses, type), Raised(span.most, bonuses, type + 2)});
    span = {least, most};
}

} // namespace

void Strength::Add(const Bonuses& bonuses) {
    maxHp = std::max<int64_t>(
        1, std::llround((static_cast<double>(maxHp) + bonuses[Type::aMaxHpAdd]) * (1 + bonuses[Type::aMaxHpPower])));
    maxMp = Raised(maxMp, bonuses, Type::aMaxMpAdd);
    Raise(attack, bonuses, Type::aPhysicalAttackMinAdd);
    Raise(magic, bonuses, Type::aMagicAttackMinAdd);
    Raise(defence, bonuses, Type::aPhysicalDefenceMinAdd);
    Raise(resistance, bonuses, Type::aMagicDefenceMinAdd);
    accuracy = Raised(accuracy, bonuses, Type::aHitValueAdd);
    dodge = Raised(dodge, bonuses, Type::aDogValueAdd);
    critical = Raised(critical, bonuses, Type::aCritAdd);
    tenacity = Raised(tenacity, bonuses, Type::aTenacityAdd);
    hpRenewal = bonuses[Type::aHpRenewAdd];
    mpRenewal = bonuses[Type::aMpRenewAdd];
    dealtShare = std::max(0.0f, 1 + bonuses[Type::aDamageAddRate]);
    takenShare = std::clamp(1 - bonuses[Type::aDamageReduceRate], 0.1f, 10.0f);
    experienceShare = 1 + bonuses[Type::aExpAdd] + bonuses[Type::aExpPower];
    speedShare = std::clamp(1 + bonuses[Type::aMoveSpeedPower], 0.2f, 3.0f);
    isStunned = bonuses[Type::aDizzy] > 0;
    isSafe = bonuses[Type::aReliveProtectState] > 0;
}

Strength Strength::OfPlayer(int level, const Bonuses& bonuses) {
    Strength strength;
    strength.maxHp = 100 + 20 * level;
    strength.maxMp = 100 + 5 * level;
    strength.attack = strength.magic = {8 + level, 10 + level};
    strength.Add(bonuses);
    return strength;
}

int64_t Strength::Power() const {
    double power = 0;
    auto count = [&power](size_t type, auto value) {
        if (const client::XCfgAttrID* attribute = client::XCfgAttrIDMgr::SP().GetConfig(static_cast<int>(type)))
            power += static_cast<double>(attribute->Valuation1()) * static_cast<double>(value);
    };
    auto countSpan = [&count](size_t type, const Span& span) {
        count(type, span.least);
        count(type + 2, span.most);
    };
    count(Type::aMaxHpAdd, maxHp);
    count(Type::aMaxMpAdd, maxMp);
    countSpan(Type::aPhysicalAttackMinAdd, attack);
    countSpan(Type::aMagicAttackMinAdd, magic);
    countSpan(Type::aPhysicalDefenceMinAdd, defence);
    countSpan(Type::aMagicDefenceMinAdd, resistance);
    count(Type::aHitValueAdd, accuracy);
    count(Type::aDogValueAdd, dodge);
    count(Type::aCritAdd, critical);
    count(Type::aTenacityAdd, tenacity);
    count(Type::aDamageAddRate, dealtShare - 1);
    count(Type::aDamageReduceRate, 1 - takenShare);
    return std::llround(power);
}

// Its row tells how strong it is at its usual level; at others it grows as monsters do.
Strength Strength::OfMonster(const client::XCfgMonster& row, int level, const Bonuses& bonuses) {
    auto usual = [](float at) { return 40 + 24 * at + 1.4f * at * at; };
    float growth = usual(static_cast<float>(level)) / usual(static_cast<float>(row.Level()));
    float root = std::sqrt(growth); // attack and defence rise with half the steepness
    Strength strength;
    strength.maxHp = std::max<int64_t>(1, std::llround(static_cast<double>(row.MaxHp()) * growth));
    strength.maxMp = row.MaxMp();
    float attack = static_cast<float>(row.PhysicalAttackMin()) * root;
    int defence = Whole(static_cast<float>(row.HysicalDefenceMin()) * root);
    strength.attack = strength.magic = {Whole(attack), Whole(attack * mostAttackOfMonsters)};
    strength.defence = strength.resistance = {defence, defence};
    strength.Add(bonuses);
    return strength;
}

int64_t ExperienceFor(int level) {
    int64_t at = level;
    return 30 * at + at * at * at;
}

int64_t ExperienceOf(int64_t maxHp, int level) {
    constexpr int hitPoints = 6, steepFrom = 10; // levels grow longer faster than players grow stronger
    return std::max<int64_t>(1, maxHp * std::max(steepFrom, level) / (hitPoints * steepFrom));
}

Blow Strike(const Strength& attacker, int attackerLevel, const Strength& target, int targetLevel, float share,
            bool isMagic, Chance& chance) {
    auto part = [](int value, int against, int level) {
        return static_cast<float>(value) / static_cast<float>(std::max(1, value + against + 10 * level));
    };
    if (chance.Happens(part(target.dodge, attacker.accuracy, attackerLevel)))
        return {0, Blow::Luck::Missed};
    Strength::Span attack = isMagic ? attacker.magic : attacker.attack;
    float drawn = static_cast<float>(chance.Whole(attack.least, attack.most));
    float defence = (isMagic ? target.resistance : target.defence).Middle();
    float damage = drawn * drawn / std::max(1.0f, drawn + defence) * share * attacker.dealtShare * target.takenShare;
    bool isCritical = chance.Happens(part(attacker.critical, target.tenacity, targetLevel));
    if (isCritical)
        damage *= criticalShare;
    return {std::max<int64_t>(1, std::llround(damage)), isCritical ? Blow::Luck::Critical : Blow::Luck::Plain};
}

} // namespace sandbox
