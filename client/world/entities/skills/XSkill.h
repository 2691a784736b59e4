// One skill as a character has it: how far he has come with it, and the cast of it that runs. What a cast shows beside
// its clip comes from client/combat/shown_casts.
//
// Times are those of his clock (XCharacter::CurrentTick); 0 is never.
#pragma once

#include <memory>
#include <vector>

#include "client/world/entities/skills/SkillManager.h"

namespace client {

class XCharacter;
class XSkill;

// The effects, missiles and sounds of one skill. Whatever still shows ends with it.
class ISkillDisplay {
public:
    virtual ~ISkillDisplay() = default;
    virtual void Start(double now) = 0; // a cast begins
    // What is due begins, if it may, and what is over ends. False when nothing of the cast is left.
    virtual bool Breathe(double now, bool mayBegin) = 0;
    virtual void End() = 0; // cut short: nothing more comes
};

enum class SkillUseLimit { NO_LIMIT = 0, MP_LIMIT = 1, LIMIT_COUNT = 2 };

class XSkill final : public Object {
    DESCRIBED(XSkill, Object)

public:
    static constexpr uint8_t noSlot = 255;
    using MakeDamageHandle = Callback<void(int num, bool isNeedAnim)>;

    // --- What it is ---
    uint16_t SkillID() const { return m_id; }
    void SetSkillID(uint16_t id); // 0 changes nothing
    XSkillDefine* SkillDef() const { return m_define.Get(); }
    void SetSkillDef(XSkillDefine* define) { m_define = define; }
    int Level() const { return m_level; }
    // With a level that the tables lack, all stays as it was but the number.
    void SetSkillLevelID(int level);
    uint8_t SkillRankID = 0;
    int LevelTrain = 0, RankTrain = 0, Exp = 0;
    bool IsActive = false; // he can use it
    uint8_t Slot = noSlot; // on the skill bar
    void Reset() { IsActive = false; }
    // Only its place is left.
    void Forget();

    int SkillClass() const { return m_define ? m_define->SkillClass() : 0; }
    bool IsMountSkill() const { return SkillClass() == ESkillClass::eSkillClass_MOUNTSKILL; }
    std::string IconID() const { return std::string(m_define ? m_define->IconID() : ""); }
    EAnimName AttackAnim() const { return static_cast<EAnimName>(m_define ? m_define->AttackAnim() : 0); }
    uint32_t AttackEffectID() const { return m_define ? m_define->AttackEffectID()[0] : 0; } // the first; 0 is none
    float AttackDistance() const;                                                            // how far it reaches
    int JumpDis() const { return m_levelRow ? m_levelRow->JumpDis() : 0; } // of its leap, in hundredths of a unit
    float SkillTotalTime() const { return m_define ? m_define->SkillTime() : 0; }
    // How long its sound may go on.
    float VoiceTotalTime() const { return m_define ? m_define->AttackEffectLife()[0] : 0; }
    float MutilHitKeyFrame = 0; // the share of its time after which the next common attack may begin
    float SkillCDTime = 0;      // seconds
    bool CanMoveSpell = false, CanRotateSpell = false; // meanwhile

    // --- The cast ---
    Ref<XCharacter> Attacker; // whose it is
    Ref<XCharacter> MainTarget;
    Vector3 TargetPos{0};
    bool mIsHideEffect = false;                            // only the clip is to be seen
    double DestroyTick = 0, VoDestroyTick = 0, CDTick = 0; // when cast, sound and cooldown are over
    float ShowCdSecond = -1;                               // of the cooldown, as the skill bar drew it last

    // With his clip, unless somebody else plays one.
    void SpellSkill(bool isShowAction);
    // False when nothing of the cast is left to show.
    bool Breath(double now);
    void DestoryEffect();
    bool IsCoolDown(double now) const { return CDTick < now; } // it can be cast again
    bool IsEnd(double now) const { return DestroyTick > 0 && now >= DestroyTick; }
    bool IsVoiceEnd(double now) const { return VoDestroyTick > 0 && now >= VoDestroyTick; }
    // Whether the main player can pay for it.
    SkillUseLimit IsLimit() const;

    // Where he stands when he casts it: at the end of its leap, or where he is.
    void GetSpellPos(float& x, float& z) const;
    // As far ahead as he gets, up to that distance, without running into a wall or a gate.
    Vector3 GetRapidmovablePoint(float distance) const;

    // --- For scripts ---
    // Told once, as the next cast begins.
    void AddDamageEvent(int num, MakeDamageHandle handler);
    void ClearDamageList() { m_damageEvents.clear(); }
    std::vector<Ref<XCharacter>> mTargetList;
    bool IsMultiAttack = false, IsLucky = false;

private:
    bool CanLandAt(const Vector3& point, int gateDistance) const;

    struct DamageEvent {
        int num;
        MakeDamageHandle handler;
    };

    uint16_t m_id = 0;
    int m_level = 0;
    Ref<XSkillDefine> m_define;
    const XCfgSkillLevel* m_levelRow = nullptr;
    std::unique_ptr<ISkillDisplay> m_display; // from the first cast on
    std::vector<DamageEvent> m_damageEvents;
};

} // namespace client
