// Whom automatic combat fights, and how.
#include "client/combat/autofight/XAutoFightManager.h"
#include "client/combat/casting/XSkillSpellManager.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/things/XGatherObject.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XMonster.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/XFuBenManger.h"
#include "client/world/scene/XSceneManager.h"
#include "tables/VocationType.h"
#include "tables/XCfgMonster.h"
#include "tables/XCfgRefreshMonster.h"

namespace client {

namespace {

constexpr int skillRange = 28, searchRange = 30, dropsAroundBoss = 29, distanceToGroup = 37; // game parameters
constexpr float sightOfOneKind = 100, farthestGroup = 500;

// What each class casts, in this order when several are as urgent.
constexpr std::array<uint16_t, 4> warriorSkills{6, 8, 7, 9}, mageSkills{19, 21, 20, 18}, archerSkills{32, 31, 33, 30};

const std::array<uint16_t, 4>& SkillsOf(int vocation) {
    return vocation == VocationType::Warrior ? warriorSkills
           : vocation == VocationType::Mage  ? mageSkills
                                             : archerSkills;
}

// Of those that have a row among the monsters.
tagEntityType KindOf(int monster) {
    const XCfgMonster* row = XCfgMonsterMgr::SP().GetConfig(monster);
    return row ? static_cast<tagEntityType>(row->EntityType()) : tagEntityType::enEnd;
}

bool CanBeFought(const XGameObject& entity) {
    auto* monster = dynamic_cast<const XMonster*>(&entity);
    return !entity.IsDead() && !(monster && monster->DenyBeAttack);
}

} // namespace

// --- Which skills ---

// A mount's or another shape's skills come with the event.
void XAutoFightManager::OnSkills(int, Arguments args) {
    constexpr float farthest = 20;
    XMainPlayer* player = XMainPlayer::Get();
    if (!args.empty()) {
        m_skills = args[0].To<CharacterSkills::List>().value_or(CharacterSkills::List());
        return;
    }
    m_skills.clear();
    m_reach = farthest;
    for (uint16_t id : SkillsOf(player ? player->Vocation : 0)) {
        if (XSkill* skill = player ? player->GetSkill(id) : nullptr) {
            m_skills.push_back(skill);
            m_reach = std::min(m_reach, skill->AttackDistance());
        }
    }
}

Ref<XSkill> XAutoFightManager::ChooseSkill() const {
    const XSkillSpellManager& front = XSkillSpellManager::SP();
    Ref<XSkill> best;
    for (const Ref<XSkill>& skill : m_skills) {
        bool isFirst = skill && (!best || skill->SkillDef()->Priority() < best->SkillDef()->Priority());
        if (isFirst && front.CanSpell(skill.Get()))
            best = skill;
    }
    return best;
}

// --- Whom ---

XCharacter* XAutoFightManager::LocalTarget(const XMainPlayer& player) const {
    const XObjectManager& entities = XObjectManager::SP();
    auto* target = dynamic_cast<XCharacter*>(entities.GetObject(player.TargetID));
    if (target && !target->IsPlayed() && CanBeFought(*target) && target->Visible())
        return target;
    return dynamic_cast<XCharacter*>(
        entities.GetNearestEntity(XSkillSpellManager::EnemyKind(), farthestGroup, CanBeFought));
}

// The middle of the nearest group that the tables have here.
std::optional<Vector3> XAutoFightManager::NearestSpawn(const XMainPlayer& player) const {
    int scene = XSceneManager::SP().LoadedSceneId;
    auto belongs = [scene](const XCfgRefreshMonster& row, int batch) {
        return row.SceneId() == scene && row.Batch() == batch && KindOf(row.EntityId()) == tagEntityType::enMonster;
    };
    const auto& rows = XCfgRefreshMonsterMgr::SP().Rows();
    bool isKnown = m_batch > 0 && std::ranges::any_of(rows, [&](const auto& row) { return belongs(row, m_batch); });
    std::optional<Vector3> nearest;
    float best = farthestGroup;
    for (const XCfgRefreshMonster& row : rows) {
        if (!belongs(row, isKnown ? m_batch : 0))
            continue;
        Vector3 middle((row.Mapx1() + row.Mapx2()) / 2, 0, (row.Mapy1() + row.Mapy2()) / 2);
        if (float distance = XUtil::CalcDistanceXZ(player.Position(), middle); distance < best) {
            nearest = middle;
            best = distance;
        }
    }
    return nearest;
}

void XAutoFightManager::SetFightMonsterID(int id) {
    m_FightMonsterID = id;
    if (KindOf(id) == tagEntityType::enGatherMonster)
        SendEvent(EEvent::Show_AutoFight, false);
}

void XAutoFightManager::Fight(XMainPlayer& player) {
    if (m_FightMonsterID > 0)
        return FightOneKind(player);
    XSkillSpellManager& front = XSkillSpellManager::SP();
    XCharacter* enemy = front.TargetChoose(front.Parameter(searchRange));
    auto* monster = dynamic_cast<XMonster*>(enemy);
    bool isBoss = enemy && (!monster || monster->Race() == XMonster::offlinePlayer || monster->IsBoss());
    if (IsNeedAutoFindBoss && !isBoss && ask::isBossUp()) {
        if (!m_bossSearch.IsRunning())
            m_bossSearch = CoroutineManager::StartCoroutine(FindBoss(0));
        return;
    }
    if (enemy)
        return StartFight(player, *enemy);
    if (XFuBenManger::SP().FubenId < 1)
        return; // where others play, too, he waits for what comes
    const XCharacter* far = LocalTarget(player);
    std::optional<Vector3> group = far ? far->Position() : NearestSpawn(player);
    if (!group)
        return;
    Vector3 place = *group + XUtil::CalcNormalized(player.Position(), *group) * front.Parameter(distanceToGroup);
    player.NavigateKill(player.TargetID, place, {this, &XAutoFightManager::FightWhoeverIsNear}, false);
}

void XAutoFightManager::FightWhoeverIsNear() {
    XSkillSpellManager& front = XSkillSpellManager::SP();
    if (XCharacter* enemy = front.TargetChoose(front.Parameter(searchRange)))
        StartFight(*XMainPlayer::Get(), *enemy);
}

// Or gathers, or digs.
void XAutoFightManager::FightOneKind(XMainPlayer& player) {
    const XObjectManager& entities = XObjectManager::SP();
    tagEntityType kind = KindOf(m_FightMonsterID);
    XGameObject* wanted = kind == tagEntityType::enMonster || kind == tagEntityType::enEnd
                              ? entities.GetObject(tagEntityType::enMonster, player.TargetID)
                              : nullptr;
    if (!wanted) {
        wanted = entities.GetNearestEntity(kind, sightOfOneKind, [this](XGameObject& entity) {
            auto* plant = dynamic_cast<XGatherObject*>(&entity);
            return entity.ObjectId == m_FightMonsterID && !(plant && plant->IsGathered);
        });
    }
    if (kind == tagEntityType::enGatherMonster || kind == tagEntityType::enMine) {
        if (wanted)
            wanted->ManualSelect(); // which has him go there, and then begin
        return;
    }
    auto* monster = dynamic_cast<XMonster*>(wanted);
    if (!monster || monster->IsDead())
        return SetFightMonsterID(0);
    player.TargetID = monster->ID;
    StartFight(player, *monster);
}

// --- How ---

void XAutoFightManager::StartFight(XMainPlayer& player, XGameObject& enemy) {
    if (!XSkillSpellManager::SP().IsSpell)
        return;
    if (player.IsSpelling() && m_skill)
        return Follow(player, enemy);
    m_skill = ChooseSkill();
    m_followedTo = Vector3(0);
    Vector3 place = player.Position(), goal = enemy.Position();
    // Skills look for their target no farther than that, and without one he would strike the air for good. He stands
    // somewhere in his cell.
    constexpr float cell = 1.5f;
    float reach = std::min(m_reach, XSkillSpellManager::SP().Parameter(skillRange) - cell);
    if (!XSkillSpellManager::IsInReach(place, goal, reach)) {
        player.NavigateKill(enemy.ID, XSkillSpellManager::PlaceToStrike(place, goal, reach),
                            {this, &XAutoFightManager::CastChosen}, true);
        return;
    }
    player.Rotato(goal);
    CastChosen();
}

// Some skills let him walk while he casts them.
void XAutoFightManager::Follow(XMainPlayer& player, XGameObject& enemy) {
    bool isFar = glm::distance(player.Position(), enemy.Position()) > m_skill->AttackDistance();
    if (m_skill->CanMoveSpell && isFar && std::exchange(m_followedTo, enemy.Position()) != enemy.Position())
        player.AutoMoveTo(enemy);
}

void XAutoFightManager::CastChosen() {
    IsAutoMoveDone = true;
    if (!m_bIsAutoFight)
        return;
    XSkillSpellManager& front = XSkillSpellManager::SP();
    const XMainPlayer& player = *XMainPlayer::Get();
    if (m_skill)
        front.SpellSkill(m_skill.Get());
    else if (player.IsMounted())
        front.MountCommonAttack();
    else if (player.ChangeModel)
        front.ChangeModelCommonAttack();
    else
        front.CommonAttack();
}

// --- Bosses ---

// Once he has picked up what lies around.
Routine XAutoFightManager::FindBoss(int boss) {
    co_await Seconds(std::max(0.0, XMainPlayer::Get()->GetSkillLeftTime()));
    if (m_drops.empty())
        co_await Seconds(1);
    while (!m_drops.empty()) {
        co_await Seconds(1);
        ListDrops(XSkillSpellManager::SP().Parameter(dropsAroundBoss), true);
    }
    m_bossSearch = {}; // which ends with automatic combat
    SetIsAutoFight(false);
    ask::seekBoss(boss);
}

} // namespace client
