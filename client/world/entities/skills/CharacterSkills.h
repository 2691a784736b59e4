// The skills that a character has. The main player's come from the server's list; of others those are known that they
// have been seen casting. How he casts them is told in XCharacter.h.
#pragma once

#include "client/world/entities/skills/XSkill.h"

namespace client {

class CharacterSkills {
public:
    using List = std::vector<Ref<XSkill>>;

    List CommonAttack;       // cast one after another while the button is held
    List SkillList;          // all others
    List PassivitySkillList; // those of them that only make the main player stronger

    // None when the tables lack it. One that he has on that level already stays as it is.
    XSkill* AddSkill(uint16_t skillId, int level, uint8_t rank, uint16_t levelTrain, uint16_t rankTrain, bool isActive,
                     int pos, int exp);
    XSkill* GetSkill(uint16_t skillId) const;
    XSkill* GetSkill(uint16_t skillId, uint8_t level) const;
    int GetSkillById(uint16_t skillId) const; // its level; 1 when he lacks it
    static XSkill* Find(const List& skills, uint16_t skillId);

    // Each answers 0 for a common attack, else its place in SkillList, from 1 on, and -1 when he lacks it.
    int UpGradeSkill(uint16_t skillId, int level, uint16_t levelTrain); // which he gets then
    int UpRankSkill(uint16_t skillId, int exp);
    int ActiveSkill(uint16_t skillId, bool isActive);

    // Of a common attack the place stays.
    void DelSkill(uint16_t skillId);
    void ClearSkill();
    void DestroySkillSystem(); // all but the passive ones

    // For a skill whose cast begins: has it step until nothing of it is left.
    void Show(XSkill& skill);

protected:
    explicit CharacterSkills(XCharacter& owner) : m_owner(owner) {}
    void BreatheSkills(double now);

private:
    int PlaceOf(uint16_t skillId) const;

    XCharacter& m_owner;
    std::vector<std::unique_ptr<XSkill>> m_skills;
    std::vector<std::unique_ptr<XSkill>> m_left; // somebody may still be in one of their functions
    List m_shown;
};

} // namespace client
