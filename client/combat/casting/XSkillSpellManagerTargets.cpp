// Whom the main player strikes.
#include "client/combat/casting/XSkillSpellManager.h"
#include "client/core/Helper.h"
#include "client/script/LuaCalls.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XMonster.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/XSceneManager.h"
#include "tables/tagMonsterType.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgMonster.h"

namespace client {

namespace {

// Chooses whom the main player strikes. TargetChoose keeps the selected target while it is an
// enemy and near enough, and otherwise turns to GetNearByEnermy, which runs FindNearest over
// players, bosses and other monsters in turn. CheckTargetIsEnermy judges by his way of fighting,
// IsEnemy by the monster table. The functions for scripts go through pkCondition instead, apart
// from Peaceful, and differ in the condition that they hand over.
constexpr int keepsTarget = 34; // game parameter

// Compared with the number in PROP_ACTOR_PK_MOD, so the values must stay as they are.
enum PkMode { Peace = 0, Allies = 1, Everybody = 2, Justice = 3 };

bool Shares(XGameObject& player, XGameObject& other, int attribute) {
    int own = player.DynGet(attribute);
    // 0 stands for having none: two players without a guild share nothing, two with guild 7 do.
    return own != 0 && own == other.DynGet(attribute);
}

bool IsFriend(XGameObject& player, XGameObject& other) {
    return Shares(player, other, EPD::PROP_ENTITY_CAMP);
}

// Of equally near ones the first. Asks only about those who come into question, since crowds are large.
template <class IsMeant>
XCharacter* FindNearest(XMainPlayer& player, tagEntityType kind, float distance, const IsMeant& isMeant) {
    XGameObject* nearest = nullptr;
    // Squares are compared, which saves the roots. A distance of 10 starts at 100; an enemy at 6
    // lowers it to 36, another at 6 is passed over, and one at 5 replaces the first.
    float limit = distance * distance;
    for (const auto& [handle, entity] : XObjectManager::SP().GetEntityList(kind)) {
        float away = XUtil::CalcDistanceSQR(player.Position(), entity->Position());
        // The cheap test of distance comes first, and isMeant is asked only about what is left. An
        // entity exactly at the full distance still counts while nothing else is found.
        if (away > limit || (nearest && away == limit) || entity->IsDisappeared() || entity->IsDead() ||
            !isMeant(*entity) || IsFriend(player, *entity))
            continue;
        nearest = entity.get();
        limit = away;
    }
    return dynamic_cast<XCharacter*>(nearest);
}

// Neither is what nobody may strike, nor the images of players who are away.
bool IsEnemy(const XGameObject& entity, bool isBoss) {
    const XCfgMonster* row = XCfgMonsterMgr::SP().GetConfig(entity.ObjectId);
    // Without a row in the table nothing is an enemy. isBoss splits the rest into two groups, so a
    // search for one never returns the other.
    if (!row || row->DenyAttackedByActor() == 1 || (row->MonsterType() == tagMonsterType::Boss) != isBoss)
        return false;
    auto* monster = dynamic_cast<const XMonster*>(&entity);
    // What is no XMonster has only the table to go by.
    return !monster || (!monster->DenyBeAttack && monster->Race() != XMonster::offlinePlayer);
}

} // namespace

float XSkillSpellManager::Parameter(int id) {
    if (const XCfgGameParam* parameter = XCfgGameParamMgr::SP().GetConfig(id))
        return parameter->Value();
    // insert succeeds only the first time for an id, so a parameter asked for in every frame is
    // logged once.
    if (m_missingParameters.insert(id).second)
        Helper::LogErrorFormat("game parameter {0} is missing", id);
    return 0;
}

tagEntityType XSkillSpellManager::EnemyKind() {
    const XSceneManager& scenes = XSceneManager::SP();
    return scenes.isPataScene() || scenes.isPersonFightScene() ? tagEntityType::enNewHumanoid
                                                               : tagEntityType::enMonster;
}

bool XSkillSpellManager::IsAlly(XGameObject& player, XGameObject& other) {
    return Shares(player, other, EPD::PROP_ACTOR_TEAM_ID) || Shares(player, other, EPD::PROP_ACTOR_GUILD_ID);
}

bool XSkillSpellManager::IsPkMode() const {
    XMainPlayer* player = XMainPlayer::Get();
    // Anything but Peace counts, even a number that PkMode doesn't list. CheckTargetIsEnermy
    // spares all players for such a number.
    return player && player->DynGet(EPD::PROP_ACTOR_PK_MOD) != PkMode::Peace;
}

bool XSkillSpellManager::CheckTargetIsEnermy(XCharacter* target) const {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player || !target)
        return false;
    // For whoever is no player the kind alone decides, whatever his way of fighting.
    if (target->ObjectType != tagEntityType::enActor)
        return target->ObjectType == tagEntityType::enMonster || target->ObjectType == tagEntityType::enNewHumanoid;
    switch (player->DynGet(EPD::PROP_ACTOR_PK_MOD)) {
    case PkMode::Allies:
        return !IsAlly(*player, *target);
    case PkMode::Everybody:
        return true;
    case PkMode::Justice:
        // Only players whose name has one of these two colours.
        return target->HeadNameColorIndex == NameColor::Attacker || target->HeadNameColorIndex == NameColor::Murderer;
    default:
        // Peace ends here: no player is an enemy.
        return false;
    }
}

XCharacter* XSkillSpellManager::TargetChoose(float distance) {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return nullptr;
    auto* target = XObjectManager::SP().GetObject<XCharacter>(player->TargetID);
    // Someone dead or gone is replaced without being deselected here.
    if (!target || target->IsDead() || target->IsDisappeared())
        return GetNearByEnermy(distance);
    // Parameter 34 is the limit here, not the distance of the search. If it were 15 and the search
    // 10, a target at 12 would be kept though the search wouldn't find it.
    if (!IsFriend(*player, *target) && CheckTargetIsEnermy(target) &&
        glm::distance(player->Position(), target->Position()) <= Parameter(keepsTarget))
        return target;
    // Choosing also changes the selection: a friend, or an enemy too far away, loses it even if no
    // other is found.
    target->OnCancelSelect();
    return GetNearByEnermy(distance);
}

// Players come before monsters, and bosses before others, however near those are.
XCharacter* XSkillSpellManager::GetNearByEnermy(float distance) const {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return nullptr;
    XCharacter* enemy = nullptr;
    // Automatic combat leaves players out of the search, whatever his way of fighting.
    if (IsPkMode() && !ask::isAutoFighting())
        enemy = FindNearest(*player, tagEntityType::enActor, distance, [this](XGameObject& other) {
            return CheckTargetIsEnermy(dynamic_cast<XCharacter*>(&other));
        });
    // The second round only matters if there is no boss: a boss at 9 is taken before a monster at
    // 3.
    for (bool isBoss : {true, false}) {
        if (!enemy)
            enemy = FindNearest(*player, EnemyKind(), distance,
                                [isBoss](const XGameObject& other) { return IsEnemy(other, isBoss); });
    }
    return enemy;
}

XGameObject* XSkillSpellManager::compareTargetFromDirection(XGameObject* best, XGameObject* other) const {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return nullptr;
    auto unlessFriend = [player](XGameObject* entity) {
        return entity && !IsFriend(*player, *entity) ? entity : nullptr;
    };
    // Friends are dropped before distances are compared, so that a near friend doesn't hide an
    // enemy behind him.
    best = unlessFriend(best);
    other = unlessFriend(other);
    if (!best || !other)
        return best ? best : other;
    auto distance = [player](const XGameObject& entity) {
        return XUtil::CalcDistanceSQR(player->Position(), entity.Position());
    };
    // At equal distance best stays, so the order of the arguments matters.
    return distance(*other) < distance(*best) ? other : best;
}

// --- For scripts ---

XCharacter* XSkillSpellManager::Peaceful(XCharacter* target, XSkill* skill) const {
    // A target for whom IsPlayed is false is kept without a look at distance or skill. Otherwise
    // the nearest monster within the skill's reach takes its place.
    if (target && !target->IsPlayed())
        return target;
    return skill ? XObjectManager::SP().GetNearestMonster(skill->AttackDistance()) : nullptr;
}

XCharacter* XSkillSpellManager::pkCondition(XCharacter* target, XSkill* skill, const PKCondition& condition) const {
    if (!skill)
        return nullptr;
    const XObjectManager& entities = XObjectManager::SP();
    float reach = skill->AttackDistance();
    // Without a target only players are searched, and the condition takes part in the search: one
    // who fails it is passed over for the next.
    if (!target)
        return dynamic_cast<XCharacter*>(entities.GetNearestEntity(tagEntityType::enActor, reach, condition));
    // With a target, whoever is nearest in his direction goes before it. The monster is handed
    // over first and so wins a tie.
    XGameObject* ahead =
        compareTargetFromDirection(entities.GetNearestEntityFromDirection(tagEntityType::enMonster, reach),
                                   entities.GetNearestEntityFromDirection(tagEntityType::enActor, reach));
    // With nobody ahead the given target stays, however far away it is.
    if (auto* character = dynamic_cast<XCharacter*>(ahead))
        target = character;
    // Asked only about the final choice: if the one ahead fails, the result is null, even if the
    // given target would have passed.
    return condition(*target) ? target : nullptr;
}

XCharacter* XSkillSpellManager::AllPk(XCharacter* target, XSkill* skill) const {
    // The condition lets everybody through, yet one of his own camp is still not taken from those
    // ahead.
    return pkCondition(target, skill, [](XGameObject&) { return true; });
}

XCharacter* XSkillSpellManager::TeamPk(XCharacter* target, XSkill* skill) const {
    return pkCondition(target, skill, [](XGameObject& other) { return !lua::TeamManager::CIsHeInMyTeam(other.ID); });
}

XCharacter* XSkillSpellManager::GuildPk(XCharacter* target, XSkill* skill) const {
    return pkCondition(target, skill, [](XGameObject& other) {
        // If he has no guild, Shares is false for everybody and nobody is spared.
        return !Shares(*XMainPlayer::Get(), other, EPD::PROP_ACTOR_GUILD_ID);
    });
}

XCharacter* XSkillSpellManager::EvilPk(XCharacter* target, XSkill* skill) const {
    // A monster ahead is measured by the colour of its name as well.
    return pkCondition(target, skill,
                       [](XGameObject& other) { return other.HeadNameColorIndex == NameColor::Murderer; });
}

} // namespace client
