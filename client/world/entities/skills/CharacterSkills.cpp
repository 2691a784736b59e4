#include "client/world/entities/skills/CharacterSkills.h"

#include "client/world/entities/XMainPlayer.h"

namespace client {

XSkill* CharacterSkills::AddSkill(uint16_t skillId, int level, uint8_t rank, uint16_t levelTrain, uint16_t rankTrain,
                                  bool isActive, int pos, int exp) {
    const XCfgSkillBase* row = XCfgSkillBaseMgr::SP().GetConfig(skillId);
    if (!row || !XCfgSkillLevelMgr::SP().GetConfig(skillId, level))
        return nullptr;
    List& skills = row->SkillClass() == ESkillClass::eSkillClass_COMMONATTACK ? CommonAttack : SkillList;
    for (const Ref<XSkill>& known : skills) {
        if (known->SkillID() == skillId && known->Level() == level)
            return known.Get();
    }
    XSkill* skill = m_skills.emplace_back(std::make_unique<XSkill>()).get();
    skills.push_back(skill);
    XMainPlayer* player = XMainPlayer::Get();
    if (row->SkillClass() == ESkillClass::eSkillClass_OTHER &&
        (!row->Vocation() || (player && player->Vocation == row->Vocation())))
        PassivitySkillList.push_back(skill);
    skill->Attacker = &m_owner;
    skill->SetSkillID(skillId);
    skill->SetSkillLevelID(level);
    skill->SkillRankID = rank;
    skill->LevelTrain = levelTrain;
    skill->RankTrain = rankTrain;
    skill->Exp = exp;
    skill->IsActive = isActive;
    skill->Slot = static_cast<uint8_t>(pos);
    return skill;
}

XSkill* CharacterSkills::Find(const List& skills, uint16_t skillId) {
    auto found = std::ranges::find_if(skills, [&](const Ref<XSkill>& skill) { return skill->SkillID() == skillId; });
    return found != skills.end() ? found->Get() : nullptr;
}

XSkill* CharacterSkills::GetSkill(uint16_t skillId) const {
    XSkill* attack = Find(CommonAttack, skillId);
    return attack ? attack : Find(SkillList, skillId);
}

XSkill* CharacterSkills::GetSkill(uint16_t skillId, uint8_t level) const {
    for (const List* skills : {&CommonAttack, &SkillList}) {
        for (const Ref<XSkill>& skill : *skills) {
            if (skill->SkillID() == skillId && skill->Level() == level)
                return skill.Get();
        }
    }
    return nullptr;
}

int CharacterSkills::GetSkillById(uint16_t skillId) const {
    XSkill* skill = GetSkill(skillId);
    return skill ? skill->Level() : 1;
}

int CharacterSkills::PlaceOf(uint16_t skillId) const {
    if (Find(CommonAttack, skillId))
        return 0;
    auto found = std::ranges::find(SkillList, skillId, [](const Ref<XSkill>& skill) { return skill->SkillID(); });
    return found != SkillList.end() ? static_cast<int>(found - SkillList.begin()) + 1 : -1;
}

int CharacterSkills::UpGradeSkill(uint16_t skillId, int level, uint16_t levelTrain) {
    int place = PlaceOf(skillId);
    if (place < 0) {
        AddSkill(skillId, level, 0, 0, 0, true, XSkill::noSlot, 0);
        return place;
    }
    XSkill* skill = GetSkill(skillId);
    skill->SetSkillLevelID(level);
    skill->LevelTrain = levelTrain;
    return place;
}

int CharacterSkills::UpRankSkill(uint16_t skillId, int exp) {
    if (XSkill* skill = GetSkill(skillId))
        skill->Exp = exp;
    return PlaceOf(skillId);
}

int CharacterSkills::ActiveSkill(uint16_t skillId, bool isActive) {
    if (XSkill* skill = GetSkill(skillId))
        skill->IsActive = isActive;
    return PlaceOf(skillId);
}

void CharacterSkills::DelSkill(uint16_t skillId) {
    for (const Ref<XSkill>& attack : CommonAttack) {
        if (attack->SkillID() == skillId)
            attack->Forget();
    }
    if (XSkill* skill = Find(SkillList, skillId)) {
        skill->DestoryEffect();
        skill->Reset();
        std::erase(SkillList, skill);
        std::erase(PassivitySkillList, skill);
    }
}

void CharacterSkills::ClearSkill() {
    for (const std::unique_ptr<XSkill>& skill : m_skills) {
        skill->DestoryEffect();
        skill->Reset();
    }
    CommonAttack.clear();
    SkillList.clear();
    PassivitySkillList.clear();
    std::ranges::move(std::exchange(m_skills, {}), std::back_inserter(m_left));
}

void CharacterSkills::DestroySkillSystem() {
    for (const std::unique_ptr<XSkill>& skill : m_skills)
        skill->DestoryEffect();
    CommonAttack.clear();
    SkillList.clear();
}

void CharacterSkills::Show(XSkill& skill) {
    if (std::ranges::find(m_shown, &skill) == m_shown.end())
        m_shown.push_back(&skill);
}

void CharacterSkills::BreatheSkills(double now) {
    m_left.clear();
    for (size_t i = 0; i < m_shown.size(); ++i) { // a step may bring others
        Ref<XSkill> skill = m_shown[i];
        if (skill && !skill->Breath(now))
            m_shown[i] = nullptr;
    }
    std::erase_if(m_shown, [](const Ref<XSkill>& skill) { return !skill; });
}

} // namespace client
