// Everything that the main player casts, whoever asks for it: the skill bar, automatic combat or a script. It knows
// whether he may, chooses whom he strikes, has him run up there, and tells the server.
//
// XSkillSpellManager.cpp has the skills at hand, XSkillSpellManagerCasts.cpp the way from a button to a cast, and
// XSkillSpellManagerTargets.cpp the choice of the enemy. Times are those of the player's clock
// (XCharacter::CurrentTick).
#pragma once

#include <optional>
#include <set>

#include "client/core/Singleton.h"
#include "client/world/entities/skills/CharacterSkills.h"
#include "engine/objects/Routine.h"
#include "protocol/Skill.h"

namespace client {

class XGameObject;
class XMainPlayer;
enum class tagEntityType : uint32_t;

class XSkillSpellManager : public XSingleton<XSkillSpellManager> {
    DESCRIBED(XSkillSpellManager, Object)

public:
    using UseSkill = Callback<void()>;
    using PKCondition = Callback<bool(XGameObject& entity)>;

    // --- The skills at hand: his own, or those of his mount or of the shape that he was given ---
    // All that he has, as the server lists them.
    void InitSkillFromNet(const SSkillInitPlayerSkill& message);
    // Those of his mount or shape take the place of his own, until they are switched off.
    void SwitchSet(const SSkillBatchActiveSkills& message);
    // Asks the server for them, if it hasn't told any in time.
    Routine CheckSkillCount();
    // On the skill bar, by their slots.
    const CharacterSkills::List& Skills() const;
    void RelplaceSkill(const CharacterSkills::List& skills); // his own end what was lent to him
    // What the attack button does meanwhile.
    XSkill* MountCommonAttackSkill() const { return m_mountCommonAttack.Get(); }
    XSkill* ChangeModelCommonAttackSkill() const { return m_changeModelCommonAttack.Get(); }
    void SetMountCommonAttack(XSkill* skill) { m_mountCommonAttack = skill; }
    void SetChangeModelCommonAttack(XSkill* skill) { m_changeModelCommonAttack = skill; }

    // --- Whether he may cast now ---
    void ReSet(); // as if he had never cast anything
    double CanUseTick = 0;
    bool IsSpell = true; // not while he is running up to somebody to strike him
    bool IsUseAttack() const;
    bool IsSpellDone() const;
    // As he is, whatever the skill costs. Without one it is about a common attack.
    bool CanSpellSkill(const XSkill* skill) const;
    // He has it, can pay for it, and it has cooled down. Else he is told what he lacks.
    bool IsSkillNotLimit(const XSkill* skill) const;
    bool CanSpell(const XSkill* skill) const { return CanSpellSkill(skill) && IsSkillNotLimit(skill); }
    bool CanSpellSkills(const CharacterSkills::List& skills) const;

    // --- Casts. Who can't just now does nothing. ---
    void spellSkill(XSkill* skill);
    void SpellSkill(XSkill* skill) { spellSkill(skill); } // for scripts
    void CommonAttack();                                  // the next one, while he goes on striking
    void MountCommonAttack() { spellSkill(m_mountCommonAttack.Get()); }
    void ChangeModelCommonAttack() { spellSkill(m_changeModelCommonAttack.Get()); }
    bool GetCanUseSkill(); // casts any of the first four; false when he can cast none
    // Calls back as soon as his cast lets him go.
    Routine DelayMoveToNeighbourCell(UseSkill action);
    bool isTargetInAttackRange(const XSkill* skill, uint64_t handle) const;
    void RideMount();
    void ResetCamera(SceneObject* button, bool isPressed); // back by a step, while somebody presses it

    // --- Whom he strikes. Nobody of his own camp. ---
    // His target while it is an enemy and near enough, else the nearest enemy up to that distance.
    XCharacter* TargetChoose(float distance);
    XCharacter* GetNearByEnermy(float distance) const;
    bool CheckTargetIsEnermy(XCharacter* target) const;
    bool IsPkMode() const;                                       // he fights players
    static bool IsAlly(XGameObject& player, XGameObject& other); // of his team or guild
    // What monsters are in this place: in towers and duels they look like players.
    static tagEntityType EnemyKind();

    // For scripts: whom a skill strikes in each way of fighting.
    XCharacter* Peaceful(XCharacter* target, XSkill* skill) const;
    XCharacter* AllPk(XCharacter* target, XSkill* skill) const;
    XCharacter* TeamPk(XCharacter* target, XSkill* skill) const;
    XCharacter* GuildPk(XCharacter* target, XSkill* skill) const;
    XCharacter* EvilPk(XCharacter* target, XSkill* skill) const;

    // --- For whoever fights ---
    // A number that tunes the game. One that the tables lack is 0, and an error once.
    float Parameter(int id);
    // Where he can stand to strike a point from that distance; the point itself when all around is blocked.
    static Vector3 PlaceToStrike(const Vector3& from, const Vector3& target, float distance);
    static bool IsInReach(const Vector3& from, const Vector3& target, float distance);

private:
    // Up to an enemy, and there he casts.
    struct Run {
        int number;
        Ref<XSkill> skill;
        Ref<XCharacter> target;
        Vector3 place; // where the target stood
    };

    void SpellToTarget(XSkill& skill, const UseSkill& cast);
    void RunUp(XSkill& skill, XCharacter& target, const UseSkill& cast);
    void RunTo(const Vector3& place, bool isCharge, int run, const UseSkill& cast);
    void EndRun(int run);
    void CastAt(const Ref<XCharacter>& target, const UseSkill& cast);
    void Cast(XSkill& skill);
    void CastCommonAttack();

    // The nearer one who is no friend. Either may be missing.
    XGameObject* compareTargetFromDirection(XGameObject* best, XGameObject* other) const;
    XCharacter* pkCondition(XCharacter* target, XSkill* skill, const PKCondition& condition) const;

    std::optional<CharacterSkills::List> m_lent; // instead of his own
    Ref<XSkill> m_mountCommonAttack, m_changeModelCommonAttack;
    size_t m_attackIndex = 0;        // of the last common attack
    double m_attackContinueTick = 0; // until then the next one follows it
    double m_attackEndTick = 0;
    std::optional<Run> m_run;
    int m_lastRun = 0;
    double m_nextRun = 0; // when he may try again, by the game's clock
    std::set<int> m_missingParameters;
};

} // namespace client
