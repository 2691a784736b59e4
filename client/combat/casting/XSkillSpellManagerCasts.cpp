// From a button, or whoever else wants a skill, to its cast.
#include <numeric>

#include "client/combat/casting/XSkillSpellManager.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Ground.h"
#include "client/core/ask/Mounts.h"
#include "client/core/ask/Notices.h"
#include "client/core/Helper.h"
#include "client/script/Offer.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/joystick/XJoyStickManager.h"
#include "client/world/scene/XCameraLogic.h"
#include "client/world/scene/XMainPlayerAutoMove.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Random.h"
#include "protocol/MountsSystem.h"

namespace client {

namespace {

// Brings a skill from a button, a script or automatic combat to its cast. spellSkill and
// CommonAttack check first and hand a callback to SpellToTarget, which either calls it on the spot
// or has RunUp bring him to the enemy. Both ways end in Cast or CastCommonAttack, which set the
// times that hold back the next cast and let Perform tell the server and show the skill. Meanwhile
// m_run and IsSpell say that he is on his way, and the number of a run keeps late callbacks from
// touching a newer one.
constexpr int searchForSkill = 28; // game parameter
constexpr int cantPay = 912;       // text
constexpr double comboPause = 1.5; // seconds after a common attack in which the next one still follows it

// The script gets the skill back whether or not it was cast. An unknown id ends in spellSkill,
// which ignores null.
const Offer<LuaStaticTools::spellSkillById> g_byId([](uint16_t id) {
    XSkill* skill = SkillManager::SP().GetSkillById(id);
    XSkillSpellManager::SP().spellSkill(skill);
    return skill;
});

XCharacter* Character(uint64_t handle) {
    return XObjectManager::SP().GetObject<XCharacter>(handle);
}

bool IsSteered() {
    return XJoyStickManager::SP().MoveDir() != Vector2(0);
}

// Where a bomb goes off: at his target, or as far ahead as it flies when that is farther away.
Vector3 AimOf(const XMainPlayer& player, const XSkill& skill) {
    if (XSkillSpellManager::SP().isTargetInAttackRange(&skill, player.TargetID))
        return Character(player.TargetID)->Position();
    // Degrees about the upright axis, with 0 along +z: at 90 and an attack distance of 8 the point
    // lies 8 further along +x. Its height is then taken from the ground there.
    float heading = glm::radians(player.Direction().y);
    Vector3 end = player.Position() + Vector3(std::sin(heading), 0, std::cos(heading)) * skill.AttackDistance();
    return {end.x, ask::terrainHeight(end.x, end.z), end.z};
}

void Tell(const XMainPlayer& player, const XSkill& skill, const Vector2& place) {
    // The place lies on the ground plane, so place.y holds the world's z.
    SkillFunction::UseSkill(skill.SkillID(), player.TargetID, place.x, place.y,
                            XUtil::To360Angle(static_cast<int>(player.Direction().y)));
}

// The server decides what comes of it; the cast is shown without waiting for that.
void Perform(XMainPlayer& player, XSkill& skill) {
    Vector2 place(player.Position().x, player.Position().z), landing = place;
    if (skill.JumpDis() > 0)
        skill.GetSpellPos(landing.x, landing.y);
    // A common attack reports where he stands even if it makes him leap; other skills report where
    // he lands.
    if (skill.SkillClass() != ESkillClass::eSkillClass_COMMONATTACK)
        place = landing;
    // Target and aim are set before ShowSkill, so that the skill has them when it is shown.
    skill.MainTarget = Character(player.TargetID);
    skill.TargetPos = AimOf(player, skill);
    Tell(player, skill, place);
    player.ShowSkill(&skill);
    if (skill.JumpDis() > 0)
        player.RapidMove(landing.x, landing.y, static_cast<int>(skill.AttackAnim()));
}

// A mount strikes by itself when it arrives.
const Answers g_castMountSkill(ask::castMountSkill, [](uint16_t id) {
    XMainPlayer* player = XMainPlayer::Get();
    XSkill* skill = player ? player->GetSkill(id) : nullptr;
    if (!skill)
        return;
    // None of the checks of spellSkill are made here, nor is CanUseTick moved: whoever asks for
    // this has already decided on it.
    Vector2 place;
    skill->GetSpellPos(place.x, place.y);
    Tell(*player, *skill, place);
    skill->SpellSkill(false);
});

} // namespace

// --- Whether he may ---

void XSkillSpellManager::ReSet() {
    // m_lastRun is not set back, so a step still waiting from before finds no run with its number
    // and does nothing.
    m_attackIndex = 0;
    CanUseTick = m_attackContinueTick = m_attackEndTick = 0;
    IsSpell = true;
    m_run.reset();
}

bool XSkillSpellManager::IsUseAttack() const {
    const XMainPlayer* player = XMainPlayer::Get();
    // Lasts for the whole common attack, while CanUseTick may let him cast again before its end.
    return player && player->CurrentTick < m_attackEndTick;
}

bool XSkillSpellManager::IsSpellDone() const {
    const XMainPlayer* player = XMainPlayer::Get();
    return player && player->GetSkillLeftTime() <= 0;
}

bool XSkillSpellManager::CanSpellSkill(const XSkill* skill) const {
    const XMainPlayer* player = XMainPlayer::Get();
    // On a mount only mount skills pass. Without a skill the answer there is no, so common attacks
    // wait until he is on foot.
    return player && (!player->IsMounted() || (skill && skill->IsMountSkill())) && CanUseTick <= player->CurrentTick &&
           player->Hp() > 0 && !player->GetEntiteServerState(tagEntityState::esStateDizzy);
}

bool XSkillSpellManager::IsSkillNotLimit(const XSkill* skill) const {
    const XMainPlayer* player = XMainPlayer::Get();
    if (!player || !skill || !skill->IsActive)
        return false;
    // A skill that is merely cooling down is refused without a word; only a limit brings up the
    // notice.
    if (skill->IsLimit() == SkillUseLimit::NO_LIMIT)
        return skill->IsCoolDown(player->CurrentTick);
    if (!ask::isAutoFighting())
        Tell(ENotice_Type::ENoitce_Type_CenterRight, "[ff0000]" + ask::text(cantPay));
    return false;
}

bool XSkillSpellManager::CanSpellSkills(const CharacterSkills::List& skills) const {
    // Stops at the first that he can cast. Those before it may each put up the notice of
    // IsSkillNotLimit.
    return std::ranges::any_of(skills, [this](const Ref<XSkill>& skill) { return CanSpell(skill.Get()); });
}

bool XSkillSpellManager::isTargetInAttackRange(const XSkill* skill, uint64_t handle) const {
    const XMainPlayer* player = XMainPlayer::Get();
    const XCharacter* target = Character(handle);
    // One more than the reach is allowed, so a skill of 5 still counts at 6. IsInReach, which
    // decides about running, doesn't add this.
    return player && skill && target && !target->IsDead() &&
           glm::distance(player->Position(), target->Position()) <= skill->AttackDistance() + 1;
}

// --- What he shall cast ---

void XSkillSpellManager::spellSkill(XSkill* skill) {
    // Cost and cooldown are asked here, before a run, and not again on arrival. The callback may
    // come much later, so it tests its reference first.
    if (skill && IsSpellDone() && CanSpell(skill))
        SpellToTarget(*skill, [this, cast = Ref<XSkill>(skill)] {
            if (cast)
                Cast(*cast);
        });
}

// How he stands is asked once he is there.
void XSkillSpellManager::CommonAttack() {
    const XMainPlayer* player = XMainPlayer::Get();
    // The first attack's reach decides how far he runs. Which one of the row he strikes with is
    // settled in CastCommonAttack.
    if (player && !player->CommonAttack.empty() && IsSpellDone())
        SpellToTarget(*player->CommonAttack[0], [this] { CastCommonAttack(); });
}

bool XSkillSpellManager::GetCanUseSkill() {
    constexpr int slots = 4;
    const CharacterSkills::List& skills = Skills();
    if (skills.size() < slots || !IsSpellDone())
        return false;
    std::array<size_t, slots> order;
    std::iota(order.begin(), order.end(), 0);
    // Draws the slots in random order without repeating one. From 0 1 2 3 a draw of 1 swaps it
    // with the last, giving 0 3 2 1; slot 1 is tried, and the next draw is among 0 3 2.
    for (int left = slots; left > 0; --left) {
        std::swap(order[static_cast<size_t>(Random::Range(0, left))], order[static_cast<size_t>(left) - 1]);
        XSkill* skill = skills[order[static_cast<size_t>(left) - 1]].Get();
        if (CanSpell(skill)) {
            // True means that a skill was found, not that it has struck: he may have to run first.
            spellSkill(skill);
            return true;
        }
    }
    return false;
}

void XSkillSpellManager::RideMount() {
    if (const XMainPlayer* player = XMainPlayer::Get(); player && !player->IsMounted())
        MountsSystemFunction::cGetMountState();
}

void XSkillSpellManager::ResetCamera(SceneObject*, bool isPressed) {
    if (isPressed)
        XCameraLogic::SP().Scroll(-1);
}

// --- Up to the enemy ---

void XSkillSpellManager::SpellToTarget(XSkill& skill, const UseSkill& cast) {
    // Callers must have made sure that there is a player.
    XMainPlayer& player = *XMainPlayer::Get();
    if (player.IsRiding()) {
        player.SetMountIndex(0);
        MountsSystemFunction::ChangeRideStatus(0);
    }
    // While the stick is held no enemy is sought, so that he doesn't run off against the player's
    // hand. He casts where he is.
    XCharacter* target = IsSteered() ? nullptr : TargetChoose(Parameter(searchForSkill));
    // A skill that leaps covers the way by itself and needs no run.
    if (target && !target->IsDead() && skill.JumpDis() <= 0)
        return RunUp(skill, *target, cast);
    IsSpell = true;
    cast();
}

void XSkillSpellManager::RunUp(XSkill& skill, XCharacter& target, const UseSkill& cast) {
    constexpr float follows = 1; // as soon as the enemy has gone so far, and not in every frame of a held button
    XMainPlayer& player = *XMainPlayer::Get();
    Vector3 place = player.Position(), goal = target.Position();
    // The run goes on while skill and enemy are the same and the enemy has moved by 1 at most.
    // After 1.5, say, a new run begins towards his new place.
    if (m_run && !IsSpell && m_run->skill == &skill && m_run->target == &target &&
        glm::distance(m_run->place, goal) <= follows)
        return;
    bool isInReach = IsInReach(place, goal, skill.AttackDistance());
    // Standing in the enemy's own cell also makes him walk, though he is in reach: he steps out of
    // it first.
    bool mustWalk = !isInReach || XUtil::IsTheSameCell(place, goal);
    // Only walking waits after a refusal. A strike from where he stands is not held up.
    if (mustWalk && Frame::Time() < m_nextRun)
        return;
    target.ManualSelect();
    if (!mustWalk)
        return CastAt(&target, cast);
    // The new number cuts off the callbacks of the run before. IsSpell stays false until EndRun or
    // CastAt sets it again.
    m_run = {++m_lastRun, &skill, &target, goal};
    IsSpell = false;
    if (!isInReach)
        return RunTo(PlaceToStrike(place, goal, skill.AttackDistance()), true, m_lastRun, cast);
    // He steps aside only after his present cast has let him go. By then another run may have
    // begun, hence the comparison of numbers.
    CoroutineManager::StartCoroutine(DelayMoveToNeighbourCell([this, run = m_lastRun, cast] {
        if (m_run && m_run->number == run)
            RunTo(XUtil::GetReachableCell(XMainPlayer::Get()->Position()), false, run, cast);
    }));
}

// Whatever ends it before, he may strike again.
void XSkillSpellManager::RunTo(const Vector3& place, bool isCharge, int run, const UseSkill& cast) {
    constexpr double refusalLasts = 0.3; // a held button shall not look for a way in every frame
    // There must be a run when this is called. Its target is copied because EndRun clears m_run
    // before CastAt needs it.
    Ref<XCharacter> target = m_run->target;
    auto arrived = [this, run, target, cast] {
        EndRun(run);
        CastAt(target, cast);
    };
    // The last callback ends the run without a cast. When the way is refused at once, the result
    // is false and the run is ended here.
    if (!XMainPlayer::Get()->NavigateKill(target ? target->ID : 0, place, arrived, isCharge,
                                          [this, run] { EndRun(run); })) {
        EndRun(run);
        m_nextRun = Frame::Time() + refusalLasts;
    }
}

void XSkillSpellManager::EndRun(int run) {
    // If run 8 has replaced run 7, the late end of 7 must not clear 8 or set IsSpell while he is
    // still running.
    if (!m_run || m_run->number != run)
        return; // he has a new one
    m_run.reset();
    IsSpell = true;
}

void XSkillSpellManager::CastAt(const Ref<XCharacter>& target, const UseSkill& cast) {
    // Set before the target is looked at, so that he is free again even if the enemy died on the
    // way and nothing is cast.
    IsSpell = true;
    if (!target || target->IsDead())
        return;
    XMainPlayer& player = *XMainPlayer::Get();
    player.StopMove(); // nobody turns while he walks
    player.Rotato(target->Position());
    cast();
}

Routine XSkillSpellManager::DelayMoveToNeighbourCell(UseSkill action) {
    constexpr double moment = 0.01;
    const XMainPlayer* player = XMainPlayer::Get();
    if (!action || !player)
        co_return;
    // The time left is read once, at the start: with 0.4 seconds left he waits 0.41. A negative
    // rest counts as 0.
    co_await Seconds(std::max(0.0, player->GetSkillLeftTime()) + moment);
    action();
}

bool XSkillSpellManager::IsInReach(const Vector3& from, const Vector3& target, float distance) {
    // The point at full reach on the line between them: from 0 to an enemy at 10 with a reach of 8
    // it is 2. Being in its cell is enough, even if he is slightly too far away, since he would
    // not leave the cell anyway.
    Vector3 stand = target - XUtil::CalcNormalized(target, from) * distance;
    return XUtil::IsTheSameCell(from, stand) || glm::distance(from, target) < distance;
}

Vector3 XSkillSpellManager::PlaceToStrike(const Vector3& from, const Vector3& target, float distance) {
    constexpr int firstTurn = 20, nextTurn = 10, turns = 5; // degrees, to each side
    auto isFree = [](const Vector3& point) { return ask::isCellWalkable(point.x, point.z); };
    Vector3 way = XUtil::CalcNormalized(target, from);
    float away = distance; // 0 for skills without a reach: he goes up to the enemy himself
    // A reach of 3.5 tries 3.5, 2.5, 1.5 and 0.5 from the enemy. A reach of 0 tries the enemy's
    // own place once.
    do {
        if (Vector3 place = target - way * away; isFree(place))
            return place;
    } while (--away > 0); // nearer than he must when something stands there
    // No place on the line is free, so he takes a single step towards the enemy.
    if (Vector3 place = XSceneManager::SP().GetNextPoint(from, way); isFree(place))
        return place;
    float first = way.x > 0 ? 1.0f : -1.0f;
    for (int i = 0; i < turns; ++i) {
        // Turns by 20, 30, 40, 50 and 60 degrees, each to both sides before the next. The sign of
        // way.x decides which side is first.
        for (float side : {first, -first}) {
            float angle = glm::radians(side * static_cast<float>(firstTurn + nextTurn * i));
            Vector3 place = XSceneManager::SP().GetNextPoint(from, glm::angleAxis(angle, Vector3(0, 1, 0)) * way);
            if (isFree(place))
                return place;
        }
    }
    return target;
}

// --- The cast ---

void XSkillSpellManager::Cast(XSkill& skill) {
    XMainPlayer& player = *XMainPlayer::Get();
    // Holds back common attacks as well, for the full length of the skill.
    CanUseTick = player.CurrentTick + skill.SkillTotalTime();
    Perform(player, skill);
}

void XSkillSpellManager::CastCommonAttack() {
    XMainPlayer& player = *XMainPlayer::Get();
    const CharacterSkills::List& attacks = player.CommonAttack;
    if (attacks.empty() || !CanSpellSkill(nullptr))
        return;
    double now = player.CurrentTick;
    // Of three attacks the third is followed by the first. Once the time to continue is over, the
    // row starts again at 0.
    m_attackIndex = now < m_attackContinueTick ? (m_attackIndex + 1) % attacks.size() : 0;
    XSkill& skill = *attacks[m_attackIndex];
    // Must come before Perform, which reads his direction for the aim and for the server.
    if (IsSteered())
        player.Rotato(player.Position() + XMainPlayerAutoMove::SP().GetMoveVec(XJoyStickManager::SP().MoveDir()));
    m_attackEndTick = now + skill.SkillTotalTime();
    m_attackContinueTick = m_attackEndTick + comboPause;
    // A strike at 10 that lasts 1 with a key frame of 0.6 allows the next from 10.6, counts as an
    // attack until 11 and is continued until 12.5.
    CanUseTick = now + skill.MutilHitKeyFrame * skill.SkillTotalTime();
    Perform(player, skill);
}

} // namespace client
