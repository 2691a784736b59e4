// How a character casts his skills.
#include "client/app/Turns.h"
#include "client/script/PlayerSettings.h"
#include "client/world/entities/XPlayer.h"

namespace client {

void XCharacter::StartSkill(uint16_t skillId, uint8_t level, const Vector3& targetPos, XCharacter* target) {
    XSkill* skill = GetSkill(skillId, level);
    if (!skill)
        skill = AddSkill(skillId, level, 0, 0, 0, true, XSkill::noSlot, 0);
    if (!skill)
        return;
    skill->MainTarget = target; // not that of his last cast, if he strikes the air
    skill->TargetPos = targetPos;
    skill->mIsHideEffect = ObjectType == tagEntityType::enActor && ask::isSettingTicked(CheckFlag::CloseOtherEffect);
    ShowSkill(skill);
}

void XCharacter::ShowSkill(XSkill* skill) {
    if (!skill || IsDead())
        return;
    if (GetCurrentBehaviourStateID() != EStateId::esFight) {
        Value showsPose = false; // the cast has a clip of its own
        m_BehaviourSM->TranslateToState(static_cast<int>(EStateId::esFight), {&showsPose, 1});
    }
    OnUseSkill();
    skill->SpellSkill(true);
    CanMoveInSpell = skill->CanMoveSpell;
    CanRotateInSpell = skill->CanRotateSpell;
    CurrentSkill = skill;
    SpellFinishTick = skill->DestroyTick;
    m_isCastTold = false;
}

double XCharacter::GetSkillLeftTime() const {
    double left = SpellFinishTick - CurrentTick;
    if (CurrentSkill && CurrentSkill->SkillClass() == ESkillClass::eSkillClass_COMMONATTACK)
        left -= CurrentSkill->SkillTotalTime() * (1 - CurrentSkill->MutilHitKeyFrame);
    return left;
}

void XCharacter::CancleSkill() {
    SpellFinishTick = 0;
    m_isCastTold = true;
    CanMoveInSpell = CanRotateInSpell = IsRapidMoving = false;
    if (Ref<XSkill> skill = std::exchange(CurrentSkill, nullptr))
        skill->DestoryEffect();
}

void XCharacter::UpdateSkill() {
    BreatheSkills(CurrentTick);
    if (IsDeathDisplaying || m_hp < 1 || CurrentTick <= SpellFinishTick || std::exchange(m_isCastTold, true))
        return;
    Post(EStateEvent::evOneAttackFinish);
    if (!IsPlayed())
        return;
    CanMoveInSpell = CanRotateInSpell = IsRapidMoving = false;
    SpellFinishTick = 0;
    if (IsMainPlayer())
        Turn<AppTick>::Only(AppTick::XAutoFightManager);
}

// In a description of its own, since XCharacter's tells what he is.
const DescribesMore<XCharacter> g_casts([](ClassBuilder<XCharacter>& self) {
    FIELD(CommonAttack);
    FIELD(SkillList);
    FIELD(PassivitySkillList);
    FIELD(CurrentSkill);
    FIELD(SpellFinishTick);
    FIELD(CanMoveInSpell);
    FIELD(CanRotateInSpell);
    METHOD(AddSkill);
    OVERLOAD(GetSkill, XSkill * (CharacterSkills::*)(uint16_t) const);
    OVERLOAD(GetSkill, XSkill * (CharacterSkills::*)(uint16_t, uint8_t) const);
    METHOD(GetSkillById);
    METHOD(UpGradeSkill);
    METHOD(UpRankSkill);
    METHOD(ActiveSkill);
    METHOD(DelSkill);
    METHOD(ClearSkill);
    METHOD(DestroySkillSystem);
    METHOD(StartSkill);
    METHOD(ShowSkill);
    METHOD(CancleSkill);
    METHOD(IsSpelling);
    METHOD(GetSkillLeftTime);
    METHOD(GetCurrentSkillAnim);
});

} // namespace client
