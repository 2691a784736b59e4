/*
 * Turns what happens in the world into messages for one client. As a Watcher, a Session hears of
 * each event, builds the message from the figures concerned and passes it to Send, which drops it
 * while the line is broken. Attributes are collected in a Properties buffer by the Add functions,
 * which serve creation, appearance and later changes alike. Enters has to come first: it sets
 * player and m_self, and by m_self the other methods tell the client's own figure, which gets
 * private attributes and no news of its own walking, from everybody else's.
 */
#include "sandbox/systems/Session.h"

#include <algorithm>
#include <deque>

#include "core/EPD.h"
#include "protocol/Bag.h"
#include "protocol/Buff.h"
#include "protocol/Chat.h"
#include "protocol/Logic.h"
#include "protocol/Loot.h"
#include "protocol/Skill.h"
#include "sandbox/systems/achievements/ServerAge.h"
#include "sandbox/systems/activities/Dungeon.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/systems/login/Accounts.h"
#include "sandbox/systems/mounts/Mounts.h"
#include "sandbox/systems/Properties.h"
#include "sandbox/systems/revival/Revival.h"
#include "sandbox/systems/wardrobe/Wardrobe.h"
#include "sandbox/world/GameData.h"
#include "tables/ESkillClass.h"
#include "tables/ESkillType.h"
#include "tables/tagMonsterType.h"
#include "tables/XCfgDialog.h"
#include "tables/XCfgMonster.h"
#include "tables/XCfgNpcData.h"
#include "tables/XCfgRefreshNpc.h"
#include "tables/XCfgSceneConfig.h"
#include "tables/XCfgSkillBase.h"

namespace sandbox {

using namespace client;
using engine::Vector2;

namespace {

constexpr uint16_t middleOfScreen = 2; // where a system message shows
constexpr int32_t usualScale = 10000;  // of gates
constexpr uint32_t isStunned = 1 << 9; // among the bits of a fighter's state
constexpr int mostEnergy = 200;
constexpr uint16_t blowSound = 61009, fallSound = 61004;

// The fraction is cut off before the remainder is taken: 725.9 becomes 725, then 5.
int32_t Degrees(const Figure& figure) {
    return static_cast<int32_t>(figure.facing) % 360;
}

// What a player wears decides his model, so figure.model counts only for the others. Both AddLooks
// and Changes ask here and therefore agree.
uint32_t ModelOf(const Figure& figure) {
    auto* player = dynamic_cast<const Player*>(&figure);
    return player ? OutfitOf(*player).body : figure.model;
}

// What everybody sees.
void AddLooks(Properties& properties, const Figure& figure) {
    properties.Add(EPD::PROP_ENTITY_ID, figure.id);
    properties.Add(EPD::PROP_ENTITY_MODELID, ModelOf(figure));
    properties.Add(EPD::PROP_ENTITY_SIZE, figure.size);
}

// Writes just the groups whose bits are set, so it serves a full description as well as a small
// update. If only private groups have changed, the buffer stays empty, and Changes relies on that
// to keep quiet towards others.
void AddChanges(Properties& properties, const Fighter& fighter, uint32_t changes) {
    const Strength& strength = fighter.strength;
    if (changes & Fighter::Might) { // first, since clients hold health and mana within their bounds
        properties.AddLong(EPD::PROP_CREATURE_MAXHP, strength.maxHp);
        properties.Add(EPD::PROP_CREATURE_MAXMP, strength.maxMp);
        properties.Add(EPD::PROP_CREATURE_STATE, strength.isStunned ? isStunned : 0);
    }
    if (changes & Fighter::Level)
        properties.Add(EPD::PROP_CREATURE_LEVEL, fighter.level);
    // Health of 5,000,000,000 goes out as 705,032,704 under this number and 1 under the next.
    if (changes & Fighter::Hp)
        properties.AddLong(EPD::PROP_CREATURE_HP, fighter.hp);
    if (changes & Fighter::Mp)
        properties.Add(EPD::PROP_CREATURE_MP, fighter.mp);
    if (changes & Fighter::Pace)
        properties.Add(EPD::PROP_CREATURE_MOVEONESLOTTIME, fighter.Speed());
}

// What only the player himself knows.
void AddOwnChanges(Properties& properties, const Player& player, uint32_t changes) {
    const Character& kept = player.Kept();
    if (changes & Fighter::Experience) {
        properties.AddLong(EPD::PROP_ACTOR_EXP, kept.experience);
        properties.AddLong(EPD::PROP_ACTOR_MAX_EXP, ExperienceFor(player.level));
    }
    if (changes & Fighter::Money) {
        properties.AddLong(EPD::PROP_ACTOR_BIND_COIN, kept.boundCoins);
        properties.Add(EPD::PROP_ACTOR_BIND_YUANBAO, kept.boundYuanbao);
        properties.Add(EPD::PROP_ACTOR_YUANBAO, kept.yuanbao);
        properties.Add(EPD::PROP_ACTOR_COIN, kept.coins);
    }
    if (changes & Fighter::Might) {
        const Strength& strength = player.strength;
        // Relies on the number of each maximum following right after that of its minimum: a span
        // from 10 to 15 puts 10 under id and 15 under id + 1.
        auto add = [&](int id, Strength::Span span) {
            properties.Add(id, span.least);
            properties.Add(id + 1, span.most);
        };
        add(EPD::PROP_CREATURE_PHYSICAL_ATTACK_MIN, strength.attack);
        add(EPD::PROP_CREATURE_MAGIC_ATTACK_MIN, strength.magic);
        add(EPD::PROP_CREATURE_PYSICAL_DEFENCE_MIN, strength.defence);
        add(EPD::PROP_CREATURE_MAGIC_DEFENCE_MIN, strength.resistance);
        properties.Add(EPD::PROP_CREATURE_HITVALUE, strength.accuracy);
        properties.Add(EPD::PROP_CREATURE_DODVALUE, strength.dodge);
        properties.Add(EPD::PROP_CREATURE_CRIT, strength.critical);
        properties.Add(EPD::PROP_CREATURE_TENACITY, strength.tenacity);
        properties.Add(EPD::PROP_CREATURE_CRIT_VALUE, criticalShare);
        // Renewal is told as a share of the maximum: 50 points of 1000 add 0.05 to what everybody
        // gets in peace. The cast matters, since whole numbers would give 0 here.
        properties.Add(EPD::PROP_CREATURE_HP_RENEW,
                       renewedInPeace + strength.hpRenewal / static_cast<float>(strength.maxHp));
        // Whoever has no mana at all would cause a division by zero, so the maximum counts as at
        // least 1.
        properties.Add(EPD::PROP_CREATURE_MP_RENEW,
                       renewedInPeace + strength.mpRenewal / static_cast<float>(std::max(1, strength.maxMp)));
        properties.Add(EPD::PROP_ACTOR_BATTLE_POWER, strength.Power());
        properties.Add(EPD::PROP_ACTOR_PHYSICAL_POWER, mostEnergy); // nothing costs any yet
    }
    // Other systems add what they keep for themselves, picked by the same bits as the groups
    // above.
    OwnProperties::AddAll(player, changes, properties);
}

// Knows no change bits: whenever Fighter::Looks is set, the whole group is sent again, even if
// just the weapon is another.
void AddPlayer(Properties& properties, const Player& player) {
    Outfit outfit = OutfitOf(player);
    properties.Add(EPD::PROP_ACTOR_VOCATION, player.Kept().vocation);
    properties.Add(EPD::PROP_ACTOR_WEAPONAPPEARANCE, outfit.weapon);
    properties.Add(EPD::PROP_ACTOR_SECONDWEAPONAPPEARANCE, outfit.secondWeapon);
    properties.Add(EPD::PROP_ACTOR_SWINGAPPEARANCE, outfit.wings);
    properties.Add(EPD::PROP_ACTOR_WING_ID_USE, uint32_t{outfit.wings != 0});
    properties.Add(EPD::PROP_ACTOR_PK_MOD, player.Kept().pkMode);
    properties.Add(EPD::PROP_ACTOR_VIP_GRADE, player.Kept().vip);
    properties.Add(EPD::PROP_ACTOR_ACHIEVE_NAME_LEVEL, player.Kept().achievement);
    properties.Add(EPD::PROP_ACTOR_CURNEWTITLE, player.Kept().title);
    properties.Add(EPD::PROP_ACTOR_TOUXIAN_ID, player.Kept().rank);
    properties.Add(EPD::PROP_ACTOR_MOUNT_TITLE, player.Kept().mountTitle);
    properties.Add(EPD::PROP_ACTOR_RIDE_USE_ID, MountOf(player));
    properties.Add(EPD::PROP_ACTOR_TEAM_ID, player.team);
    properties.Add(EPD::PROP_ACTOR_GUILD_ID, player.Kept().guildId);
}

// With that of his guild, in the place that clients look for it.
std::string FullName(const Player& player) {
    // Two backslashes part the names; without a guild the name stands alone, with nothing behind
    // it.
    return player.Kept().guild.empty() ? player.name : player.name + "\\\\" + player.Kept().guild;
}

// The message only points to their names.
std::vector<SLogicEnterScene::npcList_t> PeopleOf(int place, const Session& reader, std::deque<std::string>& names) {
    std::vector<SLogicEnterScene::npcList_t> people;
    for (const XCfgRefreshNpc& row : XCfgRefreshNpcMgr::SP().Rows()) {
        const XCfgNpcData* person = XCfgNpcDataMgr::SP().GetConfig(row.Id());
        if (row.SceneId() != place || !person)
            continue;
        people.push_back({.handle = MakeHandle(Kind::Person, static_cast<uint32_t>(row.Id())),
                          .npcId = row.Id(),
                          .x = row.Posx(),
                          .y = row.Posy(),
                          .dir = static_cast<int32_t>(row.Rotation()),
                          .npcName = names.emplace_back(reader.Translated(person->name())),
                          .isShow = 1});
    }
    return people;
}

void SendDrop(Session& session, const Drop& drop) {
    // Time left, not a moment: a drop owned until 12.1 is told as 3 seconds at 10, and as 0 once
    // that has passed. Rounding up keeps it from looking free too early.
    double owned = std::max(0.0, drop.ownedUntil - session.world.Time());
    session.Send(SLootDropItem{.ItemHandle = drop.handle,
                               .ItemID = static_cast<uint32_t>(drop.id),
                               .posX = drop.position.x,
                               .posY = drop.position.y,
                               .ownTime = static_cast<int32_t>(std::ceil(owned)),
                               .owerId = static_cast<uint32_t>(drop.owner)});
}

// All 32 bits, so it also reaches those OwnProperties that have no change of their own and answer
// to the highest bit alone.
constexpr uint32_t everything = ~0u;

} // namespace

// --- What the client is told ---

void Session::Enters(const Player& self) {
    // The handle is 0 until the first call, so the player himself is created only once in a
    // session. Later calls, for another place or from GoOn, send the scene without his attributes
    // and skills.
    bool isFirstPlace = m_self == 0;
    if (isFirstPlace) {
        m_self = self.handle;
        // The parameter is const, so the player whom requests may change is looked up by his
        // handle. It has to be set before the calls below, which are handed this session.
        player = world.Find<Player>(self.handle);
        Properties properties;
        AddLooks(properties, self);
        properties.Add(EPD::PROP_ENTITY_POSX, self.position.x);
        properties.Add(EPD::PROP_ENTITY_POSY, self.position.y);
        AddChanges(properties, self, everything);
        AddOwnChanges(properties, self, everything);
        AddPlayer(properties, self);
        Send(SLogicSelfCreate{
            .entityHandle = self.handle, .entityName = FullName(self), .properties = properties.Bytes()});
        SendSkills(self);
    }
    const XCfgSceneConfig& place = *XCfgSceneConfigMgr::SP().GetConfig(self.place);
    std::deque<std::string> names;
    std::vector<SLogicEnterScene::npcList_t> people = PeopleOf(self.place, *this, names);
    Send(SLogicEnterScene{.sceneName = place.ScenceName(),
                          .mapName = place.MapFileName(),
                          .sceneId = static_cast<uint16_t>(self.place),
                          .x = self.position.x,
                          .y = self.position.y,
                          .fbId = static_cast<uint8_t>(GameData::DungeonOf(self.place)),
                          .sceneType = static_cast<uint8_t>(place.SceneType()),
                          .npcList = people,
                          .lineIdx = 1,
                          .LineCount = 1});
    if (isFirstPlace)
        TellDay(*this); // before anything that begins a lesson, which clients would hide again
    TellDungeon(*this, self);
    // For somebody who is dead already, as after coming back over a new line: Dies isn't called
    // for him again, so without this he would have no offer to answer. Who killed him is no longer
    // known here.
    if (self.IsDead())
        OfferRevival(*this, self, nullptr);
}

// All that he can learn, since clients show what comes with later levels, too, and those that another shape would give.
void Session::SendSkills(const Player& self) {
    const Character& kept = self.Kept();
    std::vector<SSkillInitPlayerSkill::skillData_t> skills;
    for (const XCfgSkillBase& row : XCfgSkillBaseMgr::SP().Rows()) {
        // What he has learned is always listed, even if it belongs to another vocation. The rest
        // is listed if it suits his vocation or is open to everybody: passive skills and those of
        // mounts and other shapes.
        auto learned = std::find_if(kept.skills.begin(), kept.skills.end(),
                                    [&row](const LearnedSkill& skill) { return skill.id == row.SkillID(); });
        bool isLearned = learned != kept.skills.end();
        bool isForAll = row.SkillType() == ESkillType::Skill_TYPE_PASSIVE ||
                        row.SkillClass() == ESkillClass::eSkillClass_MOUNTSKILL ||
                        row.SkillClass() == ESkillClass::eSkillClass_ChangeModelSkill;
        if (!isLearned && !isForAll && row.Vocation() != kept.vocation)
            continue;
        // A skill not learned yet goes out as inactive at level 1. The position is the size before
        // the entry is added, so the first gets 0 and skipped rows leave no gaps.
        skills.push_back({.skillID = static_cast<uint16_t>(row.SkillID()),
                          .skillLevel = isLearned ? learned->level : 1,
                          .isActive = isLearned,
                          .pos = static_cast<int32_t>(skills.size())});
    }
    Send(SSkillInitPlayerSkill{.skillData = skills});
}

void Session::Appears(const Figure& figure) {
    // Drops have a message of their own and none of the attributes below. The kind in the handle
    // is what makes the cast valid.
    if (KindOf(figure.handle) == Kind::Drop)
        return SendDrop(*this, static_cast<const Drop&>(figure));
    Properties properties;
    AddLooks(properties, figure);
    std::vector<SLogicEntityAppear::buffs_t> buffs;
    // Buffs carry the seconds that remain, rounded up: one that ends at 12.2 is told as 3 at 10.
    if (auto* fighter = dynamic_cast<const Fighter*>(&figure)) {
        AddChanges(properties, *fighter, everything);
        for (const Buff& buff : fighter->buffs)
            buffs.push_back({.buffId = static_cast<uint16_t>(buff.id),
                             .resetTime = static_cast<int32_t>(std::ceil(buff.end - world.Time()))});
    }
    auto* other = dynamic_cast<const Player*>(&figure);
    if (other)
        AddPlayer(properties, *other);
    // Players keep the name they have, with that of the guild; all other names are put into the
    // reader's language, so two clients may get different ones for the same figure.
    std::string name = other ? FullName(*other) : Translated(figure.name);
    SLogicEntityAppear message{.entityHandle = figure.handle,
                               .entityName = name,
                               .posX = figure.position.x,
                               .posY = figure.position.y,
                               .dir = Degrees(figure),
                               .properties = properties.Bytes(),
                               .buffs = buffs};
    // The spare fields mean something else for each kind: a scale for gates, a flag for people,
    // and for scenery the seconds until it leaves, where 0 stands for no set end. Other kinds keep
    // the defaults.
    if (KindOf(figure.handle) == Kind::Gate) {
        message.nAux1 = message.race = usualScale;
        message.nAux2 = usualScale;
    } else if (KindOf(figure.handle) == Kind::Person) {
        message.nAux2 = 1; // he talks through the server
    } else if (KindOf(figure.handle) == Kind::Scenery) {
        double end = static_cast<const Thing&>(figure).leavesAt;
        message.nAux1 = end > 0 ? static_cast<int32_t>(std::ceil(end - world.Time())) : 0;
    }
    Send(message);
    // Whoever comes to a boss that is being fought learns whose loot that will be.
    auto* monster = dynamic_cast<const Monster*>(&figure);
    // Sent after the appearance, because it refers to the handle that the client has just learned.
    // If the owner can't be found, IsClaimed takes null and names nobody.
    if (monster && monster->owner && monster->row->MonsterType() == tagMonsterType::Boss)
        IsClaimed(*monster, world.Find<Player>(monster->owner));
}

void Session::Disappears(const Figure& figure) {
    if (KindOf(figure.handle) == Kind::Drop)
        Send(SLootDelDropItem{.ItemHandle = figure.handle});
    else
        Send(SLogicEntityDisappear{.entityHandle = figure.handle});
}

// Whoever plays walks by himself; only others have to be told.
void Session::Walks(const Fighter& fighter) {
    if (!IsSelf(fighter))
        Send(SLogicEntityMove{.handle = fighter.handle,
                              .curX = fighter.position.x,
                              .curY = fighter.position.y,
                              .posX = fighter.goal.x,
                              .posY = fighter.goal.y});
}

void Session::Charges(const Fighter& fighter, float speed) {
    if (!IsSelf(fighter))
        Send(SLogicSendChargeRun{.handler = fighter.handle,
                                 .curX = fighter.position.x,
                                 .curY = fighter.position.y,
                                 .tarX = fighter.goal.x,
                                 .tarY = fighter.goal.y,
                                 .speed = speed});
}

void Session::Stops(const Fighter& fighter) {
    if (!IsSelf(fighter))
        Send(SLogicEntityStop{.handle = fighter.handle, .posX = fighter.position.x, .posY = fighter.position.y});
}

void Session::Turns(const Fighter& fighter) {
    if (!IsSelf(fighter))
        Send(SLogicChangeDir{.handle = fighter.handle, .dir = fighter.facing});
}

// Unlike walking, this is told to the player himself as well: the position was set for him, and
// his client can't know it by itself. The two cases need different messages.
void Session::IsPut(const Fighter& fighter) {
    Vector2 at = fighter.position;
    if (IsSelf(fighter))
        Send(SLogicSetAvatarPos{.posX = at.x, .posY = at.y});
    else
        Send(SLogicActorTransport{
            .handle = fighter.handle, .x = at.x, .y = at.y, .dir = static_cast<uint16_t>(Degrees(fighter))});
}

// Private attributes join the public ones in a single message to the player himself. Others hear
// only of what they can see: if nothing but Fighter::Money has changed, the buffer is empty and
// they get no message.
void Session::Changes(const Fighter& fighter, uint32_t changes) {
    Properties properties;
    AddChanges(properties, fighter, changes);
    if (changes & Fighter::Looks) {
        properties.Add(EPD::PROP_ENTITY_MODELID, ModelOf(fighter));
        // The cast isn't checked, so Fighter::Looks may be set for players only.
        AddPlayer(properties, static_cast<const Player&>(fighter));
    }
    if (IsSelf(fighter)) {
        // Valid without a check, since m_self is only ever taken from a Player, in Enters.
        AddOwnChanges(properties, static_cast<const Player&>(fighter), changes);
        Send(SLogicAvatarProps{.props = properties.Bytes()});
    } else if (!properties.Bytes().empty()) {
        Send(SLogicEntityPropsChanged{.entityHandle = fighter.handle, .properties = properties.Bytes()});
    }
}

void Session::Casts(const Fighter& fighter, int skill, int level, Vector2 point) {
    if (!IsSelf(fighter))
        Send(SLogicStartSkill{.handle = fighter.handle,
                              .skillId = static_cast<uint16_t>(skill),
                              .skillLevel = static_cast<uint8_t>(level),
                              .dir = Degrees(fighter),
                              .xAxis = point.x,
                              .yAxis = point.y,
                              .tagetHandle = fighter.target});
}

// Goes to the attacker too, whereas Casts leaves out whoever casts.
void Session::Swings(const Fighter& fighter) {
    Send(SLogicNormalAttack{.handle = fighter.handle, .dir = Degrees(fighter)});
}

void Session::Talks(const Monster& monster) {
    constexpr std::pair<int, int> lines[] = {
        {104, 1}, {105, 2}, {106, 2}, {111, 1}}; // monsters, and rows of XCfgDialog
    // Monsters 105 and 106 share row 2. One that isn't listed, or whose row is absent from the
    // table, says nothing.
    auto line = std::ranges::find(lines, monster.id, &std::pair<int, int>::first);
    const XCfgDialog* row = line == std::end(lines) ? nullptr : XCfgDialogMgr::SP().GetConfig(line->second);
    if (row)
        Send(SLogicMonsterCharNear{.handle = monster.handle, .content = Translated(row->content())});
}

void Session::IsStruck(const Fighter& attacker, const Fighter& target, const Blow& blow) {
    bool isCritical = blow.luck == Blow::Luck::Critical;
    // The message has room for 32 bits: damage of 3,000,000,000 is told as 2,147,483,647 instead
    // of turning negative.
    auto damage = static_cast<int32_t>(std::min<int64_t>(blow.damage, INT32_MAX));
    if (!IsSelf(attacker) && !IsSelf(target))
        return; // numbers fly only for those whom they concern
    // The order matters: a miss is told alike to both sides and carries no damage. Being the
    // target then goes before being the attacker, so whoever hurts himself sees a loss. In the
    // last case the attacker is surely this player, as everybody else has returned above.
    if (blow.luck == Blow::Luck::Missed) {
        Send(SLogicMiss{.whoMiss = target.handle});
    } else if (IsSelf(target)) {
        Send(SSkillLostHPByOtherPlayers{
            .handle = attacker.handle, .lostHp = damage, .bCrit = isCritical, .CritVal = damage});
        Send(SLogicPlaySound{.Id = blowSound});
    } else {
        Send(SSkillDamageToTargetByAvator{
            .handle = target.handle, .damage = damage, .bCrit = isCritical, .CritVal = damage});
    }
}

// Rounded up, so that a buff with 0.2 seconds left is told as 1 and not as over.
void Session::GetsBuff(const Fighter& fighter, int buff, double seconds) {
    Send(SBuffAddBuff{.Handle = fighter.handle,
                      .BuffId = static_cast<uint16_t>(buff),
                      .RestTime = static_cast<int32_t>(std::ceil(seconds)),
                      .valueAddTimes = 1});
}

void Session::LosesBuff(const Fighter& fighter, int buff) {
    Send(SBuffDeleteBuff{.Handle = fighter.handle, .Id = static_cast<uint16_t>(buff)});
}

// Null is allowed and means that nobody owns the boss: the name is then empty and the handle 0.
void Session::IsClaimed(const Monster& boss, const Player* owner) {
    Send(SLogicSendBossVestName{.handler = boss.handle,
                                .vestName = owner ? std::string_view(owner->name) : std::string_view(),
                                .onwerHandler = owner ? owner->handle : 0});
}

// Everybody who watches learns of the death, but the rest is personal: the fallen player hears his
// fall and gets the offer to get up, and the sound of a dying monster goes only to the one who
// killed it.
void Session::Dies(const Fighter& fighter, Handle murderer) {
    Send(SLogicEntityDie{.entityHandle = fighter.handle, .murdererHandle = murderer});
    if (IsSelf(fighter)) {
        Send(SLogicPlaySound{.Id = fallSound});
        // The murderer may be gone or may be the player himself; OfferRevival accepts both and
        // then names nobody.
        OfferRevival(*this, static_cast<const Player&>(fighter), world.Find(murderer));
    } else if (auto* monster = dynamic_cast<const Monster*>(&fighter); monster && murderer == m_self) {
        Send(SLogicPlaySound{.Id = static_cast<uint16_t>(monster->row->DieMusicId())});
    }
}

void Session::IsTaken(const Drop& drop, const Player& taker) {
    if (IsSelf(taker))
        Send(SLootLootSucceed{.ItemHandle = drop.handle});
}

// A new item needs its whole record. For one that the client has already, the series and the new
// total suffice; it is the total, not what was added.
void Session::Gets(const Item& item, bool isNew) {
    if (isNew)
        Send(SBagAddItem{.userItemData = ItemRecord(item)});
    else
        Send(SBagitemCountChange{.guid = item.series, .newCount = static_cast<uint16_t>(item.count)});
}

void Session::Learns(int skill) {
    if (m_self != 0) // else it comes with all others
        Send(SSkillActiveSkill{.skillID = static_cast<uint16_t>(skill), .isActive = 1});
}

void Session::IsTold(std::string_view text, std::initializer_list<std::string> values) {
    Send(SChatSystemMsg{.position = middleOfScreen, .massage = Translated(text, values)});
}

// The language belongs to the account behind the line. Texts are put together before Send finds
// that there is no line, so this has to work without a visitor and then takes language 0.
std::string Session::Translated(std::string_view text, std::span<const std::string> values) const {
    int language = visitor ? server.Part<Accounts>().Of(visitor->account).language : 0;
    return GameData::Translated(text, values, language);
}

// Keeps the session and its player, and changes only the line. The new visitor has to be in place
// before Enters, since Send writes to whichever is set.
void Session::GoOn(Visitor& newVisitor) {
    if (visitor)
        visitor->line.Cut(); // it broke on the other side alone
    visitor = &newVisitor;
    // The new client knows none of the figures around, so they have to count as unseen to appear
    // again.
    player->seen.clear();
    Enters(*player);
    // Enters leaves out skills and attributes because m_self is set already. The skills are
    // therefore sent here, and marking everything as changed makes up for the attributes.
    SendSkills(*player);
    player->changes = everything;
    // Comes last, so that whatever the systems send in reply reaches a client that has its scene
    // and skills.
    when::returned(world, *player);
}

} // namespace sandbox
