#include "client/world/entities/skills/XSkill.h"

#include "client/core/ask/Ground.h"
#include "client/core/Helper.h"
#include "client/world/entities/Makers.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"

namespace client {

namespace {

// Conditions of the tables that must hold before a cast.
enum UseCondition { Mana = 8, Distance = 13, ShareOfMana = 28 };

} // namespace

// --- What it is ---

void XSkill::SetSkillID(uint16_t id) {
    if (id == 0)
        return;
    m_id = id;
    m_define = SkillManager::SP().GetSkillDefine(id);
    if (!m_define)
        return;
    CanMoveSpell = m_define->CanMove() != 0;
    CanRotateSpell = m_define->CanRotate() != 0;
    MutilHitKeyFrame = m_define->AttackFrameRate();
    SkillCDTime = static_cast<float>(m_define->CD()) / 1000;
}

void XSkill::SetSkillLevelID(int level) {
    m_level = level;
    if (const XCfgSkillLevel* row = m_define ? m_define->Level(level) : nullptr)
        m_levelRow = row;
    if (!m_levelRow)
        Helper::LogError("skill Level = null");
}

void XSkill::Forget() {
    DestoryEffect();
    Reset();
    m_id = 0;
    m_level = 0;
}

float XSkill::AttackDistance() const {
    for (size_t i = 0; m_levelRow && i < m_levelRow->UseCondId().size(); ++i) {
        if (m_levelRow->UseCondId()[i] == UseCondition::Distance)
            return static_cast<float>(std::max(1, m_levelRow->UseCondValue()[i]));
    }
    return 0;
}

// --- The cast ---

void XSkill::SpellSkill(bool isShowAction) {
    if (!Attacker || !m_define)
        return;
    double now = Attacker->CurrentTick;
    DestroyTick = now + SkillTotalTime();
    VoDestroyTick = now + VoiceTotalTime();
    CDTick = now + (Attacker->GetEntiteServerState(tagEntityState::esDisableSkillCD) ? SkillTotalTime() : SkillCDTime);
    IsActive = true;
    if (isShowAction && m_define->AttackAnim())
        Attacker->TriggerAnimation(AttackAnim(), m_define->AttackAnimSpeed(), false);
    if (mIsHideEffect)
        return;
    if (!m_display)
        m_display = ask::newSkillDisplay(*this);
    if (m_display)
        m_display->Start(now);
    Attacker->Show(*this);
    Breath(now);
    for (const DamageEvent& event : std::exchange(m_damageEvents, {}))
        event.handler(event.num, true);
}

// What shows already ends in time, also when the skill can't be used or seen any more.
bool XSkill::Breath(double now) {
    return m_display && m_display->Breathe(now, IsActive && !mIsHideEffect);
}

void XSkill::DestoryEffect() {
    if (m_display)
        m_display->End();
}

SkillUseLimit XSkill::IsLimit() const {
    XMainPlayer* player = XMainPlayer::Get();
    for (size_t i = 0; player && m_levelRow && i < m_levelRow->UseCondId().size(); ++i) {
        if (m_levelRow->UseCondConsume()[i] != 1)
            continue;
        double value = m_levelRow->UseCondValue()[i];
        int condition = m_levelRow->UseCondId()[i];
        double needed = condition == UseCondition::Mana          ? value
                        : condition == UseCondition::ShareOfMana ? player->MaxMp() * (value / 10000)
                                                                 : 0;
        if (player->Mp() < needed)
            return SkillUseLimit::MP_LIMIT;
    }
    return SkillUseLimit::NO_LIMIT;
}

// --- Leaps ---

void XSkill::GetSpellPos(float& x, float& z) const {
    Vector3 point = GetRapidmovablePoint(static_cast<float>(JumpDis()) / 100);
    x = point.x;
    z = point.z;
}

Vector3 XSkill::GetRapidmovablePoint(float distance) const {
    if (!Attacker)
        return Vector3(0);
    Vector3 start(Attacker->Position().x, 0, Attacker->Position().z);
    if (!(distance > 0) || !std::isfinite(distance))
        return start;
    float heading = glm::radians(std::trunc(Attacker->Direction().y));
    Vector3 ahead(std::sin(heading), 0, std::cos(heading));
    float steps = 0, whole = std::trunc(distance);
    while (steps < whole && CanLandAt(start + ahead * (steps + 1), 0))
        ++steps;
    Vector3 end = start + ahead * distance;
    return steps == whole && distance > whole && CanLandAt(end, 1) ? end : start + ahead * steps;
}

// On a cell that is free, and so many cells away from every gate.
bool XSkill::CanLandAt(const Vector3& point, int gateDistance) const {
    float x = std::trunc(point.x), z = std::trunc(point.z);
    if (!ask::isCellWalkable(x, z))
        return false;
    const auto& gates = XObjectManager::SP().GetEntityList(tagEntityType::enTransfer);
    return std::ranges::none_of(gates, [&](const auto& gate) {
        Vector3 place = gate.second->Position();
        return std::abs(std::trunc(place.x) - x) <= gateDistance && std::abs(std::trunc(place.z) - z) <= gateDistance;
    });
}

void XSkill::AddDamageEvent(int num, MakeDamageHandle handler) {
    m_damageEvents.push_back({num, std::move(handler)});
}

DESCRIBE_ENUM(SkillUseLimit) {
    MEMBER(NO_LIMIT);
    MEMBER(MP_LIMIT);
    MEMBER(LIMIT_COUNT);
}

DESCRIBE(XSkill) {
    PROPERTY(SkillID, SkillID, SetSkillID);
    PROPERTY(SkillDef, SkillDef, SetSkillDef);
    PROPERTY(SkillLevelID, Level, SetSkillLevelID);
    self.Property<&XSkill::Level>("Level");
    FIELD(SkillRankID);
    FIELD(LevelTrain);
    FIELD(RankTrain);
    FIELD(Exp);
    FIELD(IsActive);
    FIELD(Slot);
    self.Property<&XSkill::IconID>("IconID");
    self.Property<&XSkill::AttackAnim>("AttackAnim");
    self.Property<&XSkill::AttackEffectID>("AttackEffectID");
    self.Property<&XSkill::AttackDistance>("AttackDistance");
    self.Property<&XSkill::SkillTotalTime>("SkillTotalTime");
    self.Property<&XSkill::VoiceTotalTime>("VoiceTotalTime");
    FIELD(MutilHitKeyFrame);
    FIELD(SkillCDTime);
    FIELD(CanMoveSpell);
    FIELD(CanRotateSpell);
    FIELD(Attacker);
    FIELD(MainTarget);
    FIELD(TargetPos);
    FIELD(mIsHideEffect);
    FIELD(DestroyTick);
    FIELD(VoDestroyTick);
    FIELD(CDTick);
    FIELD(ShowCdSecond);
    FIELD(mTargetList);
    FIELD(IsMultiAttack);
    FIELD(IsLucky);
    METHOD(SpellSkill);
    METHOD(DestoryEffect);
    METHOD(Reset);
    METHOD(IsCoolDown);
    METHOD(IsEnd);
    METHOD(IsVoiceEnd);
    METHOD(IsLimit);
    METHOD(IsMountSkill);
    METHOD(JumpDis);
    METHOD(GetSpellPos);
    METHOD(GetRapidmovablePoint);
    METHOD(AddDamageEvent);
    METHOD(ClearDamageList);
}

} // namespace client
