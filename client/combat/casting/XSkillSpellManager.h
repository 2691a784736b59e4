// The skills that the main player has at hand: his own, or those of his mount or of the shape that he was given.
#pragma once

#include "client/core/Singleton.h"
#include "client/world/entities/CharacterSkills.h"
#include "protocol/Skill.h"

namespace client {

class XSkillSpellManager : public XSingleton<XSkillSpellManager> {
    DESCRIBED(XSkillSpellManager, Object)

public:
    // All that he has, as the server lists them.
    void InitSkillFromNet(const SSkillInitPlayerSkill& message);
    // Those of his mount or shape take the place of his own, until they are switched off.
    void SwitchSet(const SSkillBatchActiveSkills& message);

    // On the skill bar, by their slots.
    const CharacterSkills::List& Skills() const { return m_Skills; }
    void RelplaceSkill(const CharacterSkills::List& skills) { m_Skills = skills; }
    // What the attack button does meanwhile.
    XSkill* MountCommonAttackSkill() const { return m_mountCommonAttack.Get(); }
    XSkill* ChangeModelCommonAttackSkill() const { return m_changeModelCommonAttack.Get(); }
    void SetMountCommonAttack(XSkill* skill) { m_mountCommonAttack = skill; }
    void SetChangeModelCommonAttack(XSkill* skill) { m_changeModelCommonAttack = skill; }

private:
    CharacterSkills::List m_Skills;
    Ref<XSkill> m_mountCommonAttack, m_changeModelCommonAttack;
};

} // namespace client
