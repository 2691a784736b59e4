// Skills, blows, death, and what the living get out of it.
#include <algorithm>

#include "core/tagGameAttributeType.h"
#include "sandbox/server/State.h"
#include "sandbox/world/GameData.h"
#include "sandbox/world/World.h"
#include "tables/ESkillClass.h"
#include "tables/ESkillType.h"
#include "tables/tagMonsterType.h"
#include "tables/XCfgBuff.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgMonster.h"
#include "tables/XCfgRefreshMonster.h"
#include "tables/XCfgSceneConfig.h"
#include "tables/XCfgSkillBase.h"
#include "tables/XCfgSkillLevel.h"
#include "tables/XCfgSkillResult.h"

namespace sandbox {

using client::ESkillClass;
using client::ESkillType;
using client::XCfgSkillBase;
using client::XCfgSkillLevel;
using client::XCfgSkillLevelMgr;
using engine::Vector2;

namespace {

// Added to the time wherever readiness is judged: who is ready at 10.1 may already cast at 10.0.
constexpr double lateness = 0.15; // seconds by which a client's clock may run ahead
constexpr float areaRadius = 4;
constexpr float takesWithin = 3;
constexpr float leapSpeed = 25; // as clients show it

constexpr double fightLasts = 5;
constexpr double deadLie = 4;
constexpr int courageOfTheRevived = 303;

constexpr double dropsAreOwned = 30;
constexpr double dropsLie = 120;

// Conditions of the skill tables.
enum Condition { AtLevel = 1, Mana = 8, Distance = 13, Coins = 23, ShareOfMana = 28 };

// ResultTypes of SkillResult.
enum Result { Damage = 1, Bonus = 2, BuffOnTarget = 3, BuffOnCaster = 4 };
// RangeType in the tables. Target is also what a result holds that names no range; Land then stays
// with the range it had.
enum Range { Target = 0, AroundCaster = 1, AroundTarget = 2 };

// Conditions and their values stand in two lists side by side. One that isn't listed reads as 0,
// so a skill without a price is free.
int UseValue(const XCfgSkillLevel& level, Condition condition) {
    for (size_t i = 0; i < level.UseCondId().size(); ++i) {
        if (level.UseCondId()[i] == condition)
            return level.UseCondValue()[i];
    }
    return 0;
}

int UpdateValue(const XCfgSkillLevel& level, Condition condition) {
    for (size_t i = 0; i < level.UpdateCondId().size(); ++i) {
        if (level.UpdateCondId()[i] == condition)
            return level.UpdateCondValue()[i];
    }
    return 0;
}

// A fixed amount, and a share of the caster's full mana in ten-thousandths: 500 of 2000 mana adds
// 100.
int ManaFor(const XCfgSkillLevel& level, const Fighter& caster) {
    return UseValue(level, Mana) + UseValue(level, ShareOfMana) * caster.strength.maxMp / 10000;
}

// What it may leave behind for somebody of that class.
std::vector<int> GearFrom(const Monster& monster, int vocation) {
    std::vector<int> gear;
    // A grade for every ten levels, up to the fourth: level 9 gives 1, level 10 gives 2, and from
    // 30 on it stays at 4.
    int grade = std::min(4, 1 + monster.level / 10);
    for (const client::XCfgItem& row : client::XCfgItemMgr::SP().Rows()) {
        if (row.EquipLevel() == grade && (!row.UseVocation() || row.UseVocation() == vocation))
            gear.push_back(static_cast<int>(row.Index()));
    }
    return gear;
}

// The pointer leads into the character's own list, and no longer holds once a skill is added
// there.
LearnedSkill* FindSkill(Character& character, int id) {
    auto found = std::find_if(character.skills.begin(), character.skills.end(),
                              [id](const LearnedSkill& skill) { return skill.id == id; });
    return found == character.skills.end() ? nullptr : &*found;
}

// Of those that work without being cast.
void AddBonuses(const std::vector<LearnedSkill>& skills, Bonuses& bonuses) {
    for (const LearnedSkill& skill : skills) {
        const XCfgSkillLevel* level = XCfgSkillLevelMgr::SP().GetConfig(skill.id, skill.level);
        for (size_t i = 0; level && i < level->SkillResult().size(); ++i) {
            const client::XCfgSkillResult* result = client::XCfgSkillResultMgr::SP().GetConfig(level->SkillResult()[i]);
            // Only the first type and value of a result count here. The value names the attribute,
            // while the amount comes from the skill's level, in ten-thousandths: 500 adds 0.05.
            if (result && result->ResultTypes()[0] == Bonus)
                bonuses.Add(static_cast<size_t>(result->Values1()[0]),
                            static_cast<float>(level->SkillDamagePercent()) / 10000);
        }
    }
}

// No table tells how long a buff lasts.
double SecondsOf(int buff) {
    switch (buff) {
    case 301:
        return 4; // frozen
    case 302:
        return 2; // stunned
    case 303:
        return 5; // fresh courage
    case 204:
        return 1; // lightning
    case 40:
        return 600; // the fruit
    default:
        return 10;
    }
}

// What a buff restores at once; all else it does by being there.
void Heal(Fighter& fighter, const client::XCfgBuff& buff) {
    using Type = client::tagGameAttributeType;
    for (size_t i = 0; i < buff.Type().size(); ++i) {
        float value = buff.Value()[i];
        auto most = static_cast<float>(fighter.strength.maxHp);
        // Either a fixed amount or a share of full health: 0.2 of 1000 restores 200. Full health
        // is still that from before the buff, since AddBuff recounts only afterwards.
        float more = buff.Type()[i] == Type::aHpAdd ? value : buff.Type()[i] == Type::aHpPower ? value * most : 0;
        if (more <= 0)
            continue;
        fighter.hp = std::min<int64_t>(fighter.strength.maxHp, fighter.hp + std::llround(more));
        fighter.changes |= Fighter::Hp;
    }
}

// By their modes (XCfgPkMode), once the target can see the place. Justice would strike murderers, whom nobody knows of
// yet.
bool StrikesPlayer(const Player& attacker, const Player& target) {
    // The modes in which he strikes players at all; in any other he spares them. In the first he
    // strikes all but his allies.
    enum { allies = 1, everybody = 2 };
    int mode = attacker.Kept().pkMode;
    // 0 stands for no team and no guild, so two players without either aren't taken for allies.
    bool isAlly = (attacker.team != 0 && attacker.team == target.team) ||
                  (attacker.Kept().guildId != 0 && attacker.Kept().guildId == target.Kept().guildId);
    return !target.isArriving && (mode == everybody || (mode == allies && !isAlly));
}

} // namespace

// --- Strength ---

void World::Recount(Fighter& fighter) {
    // Strength is built from nothing each time, never adjusted. Whoever changes buffs, skills or
    // level has to call this afterwards, or the old strength stays in force.
    Bonuses bonuses;
    for (const Buff& buff : fighter.buffs) {
        if (const client::XCfgBuff* row = client::XCfgBuffMgr::SP().GetConfig(buff.id))
            bonuses.Add(row->Type(), row->Value());
    }
    // Kept from before, so that a new pace is reported only when it differs.
    float speed = fighter.strength.speedShare;
    if (KindOf(fighter.handle) == Kind::Player) {
        auto& player = static_cast<Player&>(fighter);
        AddBonuses(player.Kept().skills, bonuses);
        when::strong(player, bonuses);
        fighter.strength = Strength::OfPlayer(fighter.level, bonuses);
    } else {
        fighter.strength = Strength::OfMonster(*static_cast<Monster&>(fighter).row, fighter.level, bonuses);
    }
    // Health and mana are cut to the new maximum but never raised to it: when a buff ends and 1200
    // at most become 1000, 1100 fall to 1000 and 900 stay.
    auto hold = [&fighter](auto& value, auto most, Fighter::Change change) {
        if (value > most) {
            value = most;
            fighter.changes |= change;
        }
    };
    hold(fighter.hp, fighter.strength.maxHp, Fighter::Hp);
    hold(fighter.mp, fighter.strength.maxMp, Fighter::Mp);
    fighter.changes |= Fighter::Might | (speed != fighter.strength.speedShare ? Fighter::Pace : 0u);
    if (fighter.strength.isStunned)
        Halt(fighter);
}

template <class Condition>
bool World::EndBuffs(Fighter& fighter, Condition ends) {
    // The count turns into true when at least one has ended. Strength isn't recounted here; that
    // is left to the caller. The condition mustn't change the list of buffs, which is being
    // cleared while it runs.
    return std::erase_if(fighter.buffs, [&](const Buff& buff) {
        bool hasEnded = ends(buff);
        if (hasEnded)
            ForWatchers(fighter, [&](Watcher& watcher) { watcher.LosesBuff(fighter, buff.id); });
        return hasEnded;
    });
}

void World::AddBuff(Fighter& fighter, int buff, double seconds) {
    const client::XCfgBuff* row = client::XCfgBuffMgr::SP().GetConfig(buff);
    if (!row || fighter.IsDead())
        return;
    // Taken out silently and before EndBuffs, which would find it in its own group and tell
    // watchers that it was lost.
    std::erase_if(fighter.buffs, [buff](const Buff& other) { return other.id == buff; }); // it begins anew
    // Of each group a fighter carries one buff at most, and the newest wins. Those without a row
    // go as well.
    EndBuffs(fighter, [row](const Buff& other) {
        const client::XCfgBuff* old = client::XCfgBuffMgr::SP().GetConfig(other.id);
        return !old || old->Group() == row->Group();
    });
    Heal(fighter, *row);
    // Zero or less asks for the buff's usual time.
    seconds = seconds > 0 ? seconds : SecondsOf(buff);
    fighter.buffs.push_back({buff, m_time + seconds});
    ForWatchers(fighter, [&](Watcher& watcher) { watcher.GetsBuff(fighter, buff, seconds); });
    Recount(fighter);
}

void World::Renew(Fighter& fighter) {
    if (fighter.IsDead())
        return;
    // Before the renewal, so that it fills up to the maximum that holds without the ended buffs.
    if (EndBuffs(fighter, [this](const Buff& buff) { return buff.end <= m_time; }))
        Recount(fighter);
    const Strength& strength = fighter.strength;
    // Hurt sets lastFight for both sides, so striking delays this as much as being struck.
    // Monsters have only the renewal of their strength.
    bool isAtPeace = KindOf(fighter.handle) == Kind::Player && m_time - fighter.lastFight > fightLasts;
    float share = isAtPeace ? renewedInPeace : 0;
    auto renew = [&](auto& value, auto most, float renewal, Fighter::Change change) {
        // Rounded up, so that even a renewal of 0.2 gives a whole point each time.
        auto more = static_cast<decltype(most)>(std::ceil(renewal + share * static_cast<float>(most)));
        if (value < most && more > 0) {
            value = std::min(most, value + more);
            fighter.changes |= change;
        }
    };
    renew(fighter.hp, strength.maxHp, strength.hpRenewal, Fighter::Hp);
    renew(fighter.mp, strength.maxMp, strength.mpRenewal, Fighter::Mp);
}

// --- Skills ---

// What costs nothing comes by itself with the level.
void World::LearnSkills(Player& player) {
    Character& kept = player.Kept();
    for (const XCfgSkillBase& skill : client::XCfgSkillBaseMgr::SP().Rows()) {
        // A skill without a vocation comes to everybody only if it is passive.
        bool isOwn = skill.Vocation() == kept.vocation ||
                     (skill.Vocation() == 0 && skill.SkillType() == ESkillType::Skill_TYPE_PASSIVE);
        const XCfgSkillLevel* first = XCfgSkillLevelMgr::SP().GetConfig(skill.SkillID(), 1);
        // Known skills are passed over, so this can run at every new level. It doesn't recount,
        // which SetLevel does right after it.
        if (!isOwn || !first || FindSkill(kept, skill.SkillID()) || UpdateValue(*first, AtLevel) > player.level)
            continue;
        kept.skills.push_back({skill.SkillID(), 1});
        if (player.watcher)
            player.watcher->Learns(skill.SkillID());
    }
}

std::optional<int> World::Improve(Player& player, int id) {
    Character& kept = player.Kept();
    LearnedSkill* skill = FindSkill(kept, id);
    const XCfgSkillBase* row = client::XCfgSkillBaseMgr::SP().GetConfig(id);
    const XCfgSkillLevel* next = skill ? XCfgSkillLevelMgr::SP().GetConfig(id, skill->level + 1) : nullptr;
    // All conditions are checked before anything is paid, so a refusal changes nothing. A row must
    // exist for the next level, too, even below the limit.
    if (!row || !next || next->SkillLevel() > row->LevelLimit() || player.level < UpdateValue(*next, AtLevel) ||
        kept.coins < UpdateValue(*next, Coins))
        return std::nullopt;
    kept.coins -= UpdateValue(*next, Coins);
    ++skill->level;
    player.changes |= Fighter::Money;
    // A passive skill gives more at its new level, which counts only from here on.
    Recount(player);
    return skill->level;
}

// What he can cast now; without a level when there is no such thing.
World::Spell World::Prepare(Player& player, int id) const {
    const LearnedSkill* learned = FindSkill(player.Kept(), id);
    const XCfgSkillBase* skill = client::XCfgSkillBaseMgr::SP().GetConfig(id);
    // Lent skills go by their class and are cast at level 1, unless he has learned them himself;
    // then his own level counts.
    bool isLent = skill && player.lentSkills.contains(skill->SkillClass());
    const XCfgSkillLevel* level =
        learned || isLent ? XCfgSkillLevelMgr::SP().GetConfig(id, learned ? learned->level : 1) : nullptr;
    if (!skill || !level || skill->SkillType() == ESkillType::Skill_TYPE_PASSIVE || player.IsDead() ||
        player.strength.isStunned || m_time + lateness < player.readyAt || player.mp < ManaFor(*level, player))
        return {};
    // What has rested long enough is dropped first, with the same allowance as above, so that
    // whatever is still listed is truly resting.
    std::erase_if(player.rests, [this](const auto& rest) { return rest.second <= m_time + lateness; });
    bool isResting =
        std::any_of(player.rests.begin(), player.rests.end(), [id](const auto& rest) { return rest.first == id; });
    // JumpDis is in hundredths: 500 is a leap of 5. 0 means that he casts from where he stands.
    return isResting ? Spell{} : Spell{skill, level, static_cast<float>(level->JumpDis()) / 100};
}

// Clients leap to the point, or stand there already.
bool World::CanCastAt(Player& player, const Spell& spell, Vector2 point) {
    // Bots have no client whose word needs checking. For a skill without a leap, Believe decides
    // about the point; if it refuses, isReached below can't be true and he is put back.
    if (!player.watcher || (spell.leap == 0 && Believe(player, point)))
        return true;
    bool isReached =
        spell.leap > 0 && glm::length(point - player.position) <= spell.leap + strikeTolerance &&
        m_places.at(player.place)->grid.LineFree(FirmGround(player), point, client::WalkGrid::ClippedCorner);
    if (!isReached)
        PutBack(player);
    return isReached;
}

bool World::Cast(Player& player, int id, Handle targetHandle, Vector2 point, float facing) {
    // Done before any check, so even a refused cast ends both. StrikesPlayer spares whoever is
    // arriving, and IsFoe whoever rests; who casts gives up that shelter.
    player.isArriving = player.isWatching = false;
    Spell spell = Prepare(player, id);
    if (!spell.level || !CanCastAt(player, spell, point))
        return false;
    auto* target = Find<Fighter>(targetHandle);
    if (target && (target->place != player.place || !IsFoe(player, *target)))
        target = nullptr; // the cast goes into the air
    // A leap is measured from the point where it will end, as he still stands at its start here.
    // Skills without a distance reach 1, and the tolerance comes on top.
    float reach = std::max(1.0f, static_cast<float>(UseValue(*spell.level, Distance))) + strikeTolerance;
    if (target && glm::length(target->position - (spell.leap > 0 ? point : player.position)) > reach) {
        // Refused before mana is taken or a rest begun, so that a cast out of reach costs nothing.
        if (spell.leap == 0)
            return false;
        target = nullptr; // clients leap wherever their target is
    }

    const XCfgSkillBase& skill = *spell.skill;
    if (int mana = ManaFor(*spell.level, player); mana > 0) {
        player.mp -= mana;
        player.changes |= Fighter::Mp;
    }
    player.readyAt =
        m_time +
        skill.SkillTime() * (skill.SkillClass() == ESkillClass::eSkillClass_COMMONATTACK ? skill.AttackFrameRate() : 1);
    // CD is in milliseconds: 1500 rests for 1.5 seconds. Skills without one are never listed, and
    // only readyAt holds them back.
    if (skill.CD() > 0)
        player.rests.emplace_back(id, m_time + skill.CD() / 1000.0);
    // Set before Shoot, which copies it into each hit; 0 when the cast goes into the air.
    player.target = target ? target->handle : 0;
    // Before Shoot as well, since a leap moves him and the flight of a missile is measured from
    // where he then is.
    ShowCast(player, spell, point, target ? target->position : point, facing);
    Shoot(player, spell, target);
    return true;
}

void World::ShowCast(Player& player, const Spell& spell, Vector2 point, Vector2 aim, float facing) {
    // Clients would put whoever strikes at the end of his walk.
    bool goesOn = player.isWalking && spell.skill->CanMove();
    // Only after goesOn is read, as this ends the walk that it asks about.
    Halt(player);
    player.facing = FullTurn(facing);
    ForWatchers(player, [&](Watcher& watcher) {
        watcher.Casts(player, spell.skill->SkillID(), spell.level->SkillLevel(), aim);
    });
    if (spell.leap > 0) {
        // A walk that goes on after the leap then leads to the point where he lands, not back to
        // his old goal.
        player.goal = point;
        ForWatchers(player, [&](Watcher& watcher) { watcher.Charges(player, leapSpeed); });
        Displace(player, point); // his client has yet to tell where this ended his walk
    }
    if (goesOn)
        StartWalk(player, player.goal);
}

// Each of its blows lands in its time, or when the missile is there.
void World::Shoot(const Player& player, const Spell& spell, const Fighter* target) {
    // Kept in the hit for the case that the target can't be found any more when it lands.
    Vector2 aim = target ? target->position : player.position;
    double flight = 0;
    // With a delay of 0.2, a target 10 away and a velocity of 20, the missile arrives after 0.7
    // seconds.
    if (target && spell.skill->BulletVelocity() > 0)
        flight = spell.skill->TranslateDelay() + glm::length(aim - player.position) / spell.skill->BulletVelocity();
    for (int i = 0; i < std::max(1, spell.level->AttackCount()); ++i) {
        // Three times are read at most; a fourth blow and those after it land together with the
        // third.
        double delay = spell.level->AttackTime()[std::min<size_t>(static_cast<size_t>(i), 2)];
        // The later of the two counts. Fighters are noted by their handles, since either may be
        // gone by the time the blow lands.
        m_hits.push_back(
            {m_time + std::max(delay, flight), player.handle, player.target, aim, spell.skill, spell.level, i == 0});
    }
}

void World::LandHits() {
    // Some end in a death whose drops and levels may bring new ones.
    std::vector<Hit> due;
    std::erase_if(m_hits, [&](const Hit& hit) {
        if (hit.at > m_time)
            return false;
        due.push_back(hit);
        return true;
    });
    for (const Hit& hit : due)
        Land(hit);
}

// Gathered in full before the first blow falls, so that one target's death doesn't change who else
// is struck. IsFoe is asked again here, as much may have changed since the cast.
std::vector<Fighter*> World::TargetsOf(const Hit& hit, const Fighter& caster, int range) const {
    std::vector<Fighter*> found;
    auto* target = Find<Fighter>(hit.target);
    if (range == Range::Target) {
        if (target && target->place == caster.place && IsFoe(caster, *target))
            found.push_back(target);
        return found;
    }
    // Around the target where it is now, or where it was at the cast if it is gone.
    Vector2 middle = range == AroundCaster ? caster.position : target ? target->position : hit.point;
    auto offer = [&](Fighter* other) {
        Vector2 way = other->position - middle;
        if (glm::dot(way, way) <= areaRadius * areaRadius && IsFoe(caster, *other))
            found.push_back(other);
    };
    const Place& place = *m_places.at(caster.place);
    for (Monster* monster : place.monsters)
        offer(monster);
    for (Player* player : place.players)
        offer(player);
    return found;
}

void World::Land(const Hit& hit) {
    auto* caster = Find<Fighter>(hit.attacker);
    // A monster's blows are lost with its death, while those of a fallen player still land.
    if (!caster || (KindOf(hit.attacker) == Kind::Monster && caster->IsDead()))
        return;
    // What the skill does in all is divided among its blows: 20000 in four blows is 2 / 4 = 0.5
    // for each.
    float share = static_cast<float>(hit.level->SkillDamagePercent()) / 10000 /
                  static_cast<float>(std::max(1, hit.level->AttackCount()));
    int range = Range::Target; // of the first result that names one, for all of the skill
    for (int id : hit.level->SkillResult()) {
        const client::XCfgSkillResult* result = client::XCfgSkillResultMgr::SP().GetConfig(id);
        if (!result)
            continue;
        // A result that names no range goes by the one before it: after 2, a 0 also strikes around
        // the target.
        range = result->RangeType() ? result->RangeType() : range;
        for (size_t i = 0; i < result->ResultTypes().size(); ++i) {
            int type = result->ResultTypes()[i];
            int value = result->Values1()[i];
            float rate = static_cast<float>(result->Rates()[i]) / 10000;
            // Outside the loop over targets, so that the caster gets it once, however many are
            // struck and even if nobody is.
            if (type == BuffOnCaster) {
                // Only the first blow throws the dice; otherwise a skill of four blows would have
                // four chances.
                if (hit.isFirst && chance.Happens(rate))
                    AddBuff(*caster, value);
                continue;
            }
            // Looked for anew with each result, so whoever died of an earlier one is no longer
            // among them.
            for (Fighter* target : TargetsOf(hit, *caster, range)) {
                // For damage the value is a percentage, so 120 makes the share 1.2 times as large,
                // and the rate isn't asked. For buffs the value is the number of the buff.
                if (type == Damage)
                    Hurt(*caster, *target,
                         Strike(caster->strength, caster->level, target->strength, target->level,
                                share * static_cast<float>(value) / 100,
                                hit.skill->SkillType() == ESkillType::Skill_TYPE_MAGIC, chance));
                else if (type == BuffOnTarget && hit.isFirst && chance.Happens(rate))
                    AddBuff(*target, value);
            }
        }
    }
}

// --- Blows ---

// While somebody watches a story, his companions rest with him.
bool World::IsAtRest(const Player& player) const {
    // A leader who can be found decides for his companions, whatever they watch themselves;
    // without him each goes by his own state.
    const auto* leader = player.leader != 0 ? Find<Player>(player.leader) : nullptr;
    return leader ? leader->isWatching : player.isWatching;
}

// Asked at the cast and once more when the blow lands. Players go by their modes among themselves,
// monsters strike players who aren't at rest, and monsters never strike each other.
bool World::IsFoe(const Fighter& attacker, const Fighter& target) const {
    if (&attacker == &target || target.IsDead() || target.isGone || target.strength.isSafe)
        return false;
    auto asPlayer = [](const Fighter& one) {
        return KindOf(one.handle) == Kind::Player ? static_cast<const Player*>(&one) : nullptr;
    };
    const Player *striker = asPlayer(attacker), *struck = asPlayer(target);
    if (striker && struck)
        return StrikesPlayer(*striker, *struck);
    if (struck)
        return !IsAtRest(*struck);
    // Rest holds both ways: whoever can't be struck by monsters can't strike them either.
    if (!striker || IsAtRest(*striker) || KindOf(target.handle) != Kind::Monster)
        return false;
    const auto& monster = static_cast<const Monster&>(target);
    return !monster.isReturning && !monster.row->DenyAttackedByActor();
}

void World::Hurt(Fighter& attacker, Fighter& target, const Blow& blow) {
    if (target.IsDead())
        return;
    attacker.lastFight = target.lastFight = m_time;
    // Watchers are shown the whole blow, but health loses only what is left: 150 against 100 shows
    // 150 and takes 100, so it never falls below 0.
    Blow real{std::min(blow.damage, target.hp), blow.luck};
    ForWatchers(target, [&](Watcher& watcher) { watcher.IsStruck(attacker, target, blow); });
    if (KindOf(target.handle) == Kind::Monster) {
        auto& monster = static_cast<Monster&>(target);
        auto* player = dynamic_cast<const Player*>(&attacker);
        auto* leader = player ? Find<Player>(player->leader) : nullptr;
        if (monster.target == 0 || (leader && monster.target == leader->handle))
            monster.target = attacker.handle; // bots draw it away from their leader
        monster.owesBlow = true;
        // The first player to strike claims the monster, for his leader if he has one. Later blows
        // don't change this, and Kill rewards only the owner.
        if (monster.owner == 0 && player)
            Claim(monster, leader ? leader : player);
    } else if (KindOf(attacker.handle) == Kind::Player) {
        auto* bot = dynamic_cast<Player*>(&target);
        // Only bots that have no target yet; those who fight already stay with theirs, and players
        // choose for themselves.
        if (bot && !bot->watcher && bot->target == 0)
            bot->target = attacker.handle; // he strikes back
    }
    target.hp -= real.damage;
    target.changes |= Fighter::Hp;
    if (target.hp <= 0)
        Kill(target, &attacker);
}

// Null gives the monster up. Watchers hear of it only for bosses, and only when the owner really
// changes.
void World::Claim(Monster& monster, const Player* owner) {
    Handle before = std::exchange(monster.owner, owner ? owner->handle : 0);
    if (monster.owner != before && monster.row->MonsterType() == client::tagMonsterType::Boss)
        ForWatchers(monster, [&](Watcher& watcher) { watcher.IsClaimed(monster, owner); });
}

void World::Kill(Fighter& target, Fighter* murderer) {
    Halt(target);
    target.hp = 0;
    target.changes &= ~static_cast<uint32_t>(Fighter::Hp); // death says it, and only once
    target.target = 0;
    // No recount follows, so the strength of before stays: Reward reckons by it, and Revive brings
    // a player's up to date.
    EndBuffs(target, [](const Buff&) { return true; });
    auto* player = dynamic_cast<Player*>(&target);
    if (player) {
        player->returnsAt = m_time + (player->watcher ? playersReturnAfter : botsReturnAfter);
        Keep(*player); // he still lies there if the program ends now
    }
    ForWatchers(target, [&](Watcher& watcher) { watcher.Dies(target, murderer ? murderer->handle : 0); });
    if (player) {
        if (auto* winner = dynamic_cast<Player*>(murderer); winner && winner != player)
            when::beaten(*this, *winner, *player);
        return;
    }
    auto& monster = static_cast<Monster&>(target);
    monster.leavesAt = m_time + deadLie;
    // The time runs from the death, not from when the body goes. A monster without a spawn doesn't
    // come back.
    if (monster.spawn)
        m_places.at(monster.place)->returning.emplace_back(m_time + monster.spawn->Time(), monster.spawn);
    auto* owner = Find<Player>(monster.owner);
    // An owner who has gone elsewhere gets nothing, and neither does his team.
    if (owner && owner->place == monster.place)
        Reward(*owner, monster);
}

void World::Revive(Player& player, bool isHere) {
    const Place& place = *m_places.at(player.place);
    // In the middle of a dungeon he would fall again at once.
    Vector2 back =
        GameData::DungeonOf(player.place) != 0 ? GameData::EntranceOf(player.place) : GameData::MiddleOf(player.place);
    // Those who get up where they fell aren't moved at all.
    if (!isHere)
        Displace(player, FreeSpot(place, back, 3));
    // Before health and mana are filled, since the buffs that ended with his death may still count
    // in the old maximum.
    Recount(player);
    player.hp = player.strength.maxHp;
    player.mp = player.strength.maxMp;
    player.changes |= Fighter::Hp | Fighter::Mp;
    ForWatchers(player, [&](Watcher& watcher) { watcher.IsPut(player); });
    // Only once he has health again, because AddBuff passes over the dead.
    AddBuff(player, courageOfTheRevived);
    when::revived(*this, player);
}

// --- Gains ---

// Everybody of his team who is there has felled it, too. They divide the experience, and get a tenth more for each of
// them.
void World::Reward(Player& player, const Monster& monster) {
    constexpr float forCompanions = 0.1f;
    // Only the owner gets the thing and the coins; experience and the kill itself count for each
    // companion in the same place.
    DropThings(player, monster);
    std::vector<Player*> team{&player};
    for (Player* other : m_places.at(monster.place)->players) {
        if (other != &player && other->team != 0 && other->team == player.team)
            team.push_back(other);
    }
    auto count = static_cast<float>(team.size());
    // Alone he gets all of it, two get 1.1 / 2 = 0.55 each, and three get 1.2 / 3 = 0.4.
    float each = static_cast<float>(ExperienceOf(monster.strength.maxHp, monster.level)) *
                 (1 + forCompanions * (count - 1)) / count;
    for (Player* member : team) {
        when::killed(*this, *member, monster);
        AddExperience(*member, std::llround(each * member->strength.experienceShare));
    }
    player.Kept().coins += 8 * monster.level;
    player.changes |= Fighter::Money;
}

void World::DropThings(Player& player, const Monster& monster) {
    if (!player.watcher)
        return; // bots have no bag
    constexpr int smallHealing = 40001, healing = 40002, smallMana = 40003, stone = 10078, starIron = 41003;
    constexpr int firstStarIron = 10;
    constexpr int firstGear = 3; // a level; before that, a quest brings the first weapon
    // One throw picks the kind: 70 in 100 are potions, 20 stones or star iron, 10 gear. Whatever
    // finds nothing fitting stays a stone.
    float kind = chance.Unit();
    int item = stone;
    if (kind < 0.7f) {
        // Three in ten potions are for mana, 21 in 100 of all drops. The others heal, the small
        // ones up to monsters of level 19.
        item = chance.Happens(0.3f) ? smallMana : monster.level < 20 ? smallHealing : healing;
    } else if (kind < 0.9f) {
        // A sixth of these 20 in 100, so about 3 in 100 of all drops.
        if (monster.level >= firstStarIron && chance.Happens(1.0f / 6))
            item = starIron;
    } else if (player.level >= firstGear) {
        std::vector<int> gear = GearFrom(monster, player.Kept().vocation);
        if (!gear.empty())
            item = gear[static_cast<size_t>(chance.Whole(0, static_cast<int64_t>(gear.size()) - 1))];
    }
    Place& place = *m_places.at(monster.place);
    LetFall(place, item, FreeSpot(place, monster.position, 1), player.handle, dropsAreOwned);
}

void World::LetFall(Place& place, int item, Vector2 near, Handle owner, double ownedFor) {
    Drop& drop = Put<Drop>(Kind::Drop, place, near);
    drop.id = item;
    drop.owner = owner;
    // For drops of monsters that is 30 of the 120 seconds that they lie; in the other 90 anybody
    // may take them.
    drop.ownedUntil = m_time + ownedFor;
    drop.leavesAt = m_time + dropsLie;
}

// Hand stands last because it acts: nothing is given, and no full bag reported, until all the
// other conditions hold.
bool World::Take(Player& player, Handle handle) {
    auto* drop = Find<Drop>(handle);
    return drop && drop->place == player.place && !player.IsDead() &&
           glm::length(drop->position - player.position) <= takesWithin + strikeTolerance &&
           (drop->owner == player.handle || m_time >= drop->ownedUntil) && Hand(player, *drop);
}

// Hand only marks a drop as gone and leaves it among the figures, so this loop can go on over
// them.
void World::TakeOwn(Player& player, float within) {
    for (const auto& figure : m_places.at(player.place)->figures) {
        auto* drop = dynamic_cast<Drop*>(figure.get());
        bool isHis = drop && !drop->isGone && drop->owner == player.handle;
        if (isHis && glm::length(drop->position - player.position) <= within && !Hand(player, *drop))
            return; // his bag is full
    }
}

bool World::Hand(Player& player, Drop& drop) {
    // First of all, so that a drop for which there is no room stays where it lies.
    if (!Give(player, drop.id, drop.count))
        return false;
    ForWatchers(drop, [&](Watcher& watcher) { watcher.IsTaken(drop, player); });
    drop.isGone = true;
    return true;
}

bool World::Give(Player& player, int item, int count, bool isBound) {
    Character& kept = player.Kept();
    // Places from here on are new cells, while those below are piles that have grown; the watcher
    // is told which.
    size_t before = kept.bag.size();
    std::optional<std::vector<size_t>> changed = kept.Add(item, count, isBound);
    if (!changed) {
        if (player.watcher)
            player.watcher->IsTold("Your bag is full.");
        return false;
    }
    for (size_t index : *changed) {
        if (player.watcher)
            player.watcher->Gets(kept.bag[index], index >= before);
    }
    return true;
}

void World::AddExperience(Player& player, int64_t experience) {
    Character& kept = player.Kept();
    kept.experience += experience;
    player.changes |= Fighter::Experience;
    int level = player.level;
    // What is left over counts towards the next level, and one gain may bring several. If two
    // levels cost 100 and 150, then 260 bring both and leave 10.
    while (level < Character::highestLevel && kept.experience >= ExperienceFor(level))
        kept.experience -= ExperienceFor(level++);
    if (level != player.level)
        SetLevel(player, level);
}

void World::SetLevel(Player& player, int level) {
    // The level stands in the fighter and in what is kept of him, and both must stay equal.
    player.level = player.Kept().level = level;
    LearnSkills(player);
    // After LearnSkills, so that new passive skills count, and before health is filled up to the
    // new maximum.
    Recount(player);
    // The dead may gain levels too, but giving them health here would raise them without Revive.
    if (!player.IsDead()) {
        player.hp = player.strength.maxHp;
        player.mp = player.strength.maxMp;
    }
    player.changes |= Fighter::Level | Fighter::Experience | Fighter::Hp | Fighter::Mp;
}

} // namespace sandbox
