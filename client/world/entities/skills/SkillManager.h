// All skills of the game, as the tables tell them, and whether the main player may raise one of his now.
#pragma once

#include <map>
#include <memory>
#include <unordered_map>
#include <vector>

#include "client/core/Singleton.h"
#include "client/presentation/assets/XAnimationManager.h"
#include "engine/objects/Callback.h"
#include "tables/ESkillClass.h"
#include "tables/XCfgSkillBase.h"
#include "tables/XCfgSkillLevel.h"

namespace client {

class XSkill;

// Conditions of the tables that must hold before a skill is raised.
enum class SkillTrainCondition {
    Level = 1,
    SkillItem = 3,
    BindMoney = 23,
    Circle = 39,
    SkillLevel = 51,
    SkillPoint = 52,
    MountRank = 53,
    MountLevel = 54
};

enum class tagSkillUpdate { enNone = 0, enGrade = 1, enRank = 2 };

struct SkillUpdateCondition {
    tagSkillUpdate UpdateType = tagSkillUpdate::enGrade;
    int Value = 0;  // at least so much, or the item
    int Number = 0; // of items
    bool NeedCost = false;

    static void Describe(ClassBuilder<SkillUpdateCondition>& self);
};

// A skill's row of the table, with all its columns, and its levels.
class XSkillDefine final : public Object, public XCfgSkillBase {
    DESCRIBED(XSkillDefine, Object)

public:
    explicit XSkillDefine(const XCfgSkillBase& row) : XCfgSkillBase(row) {}

    std::vector<const XCfgSkillLevel*> Levels; // from 1 on, without gaps
    int ActiveLevel = 0;                       // of the player, from which on he can have it

    const XCfgSkillLevel* Level(int level) const {
        return level >= 1 && static_cast<size_t>(level) <= Levels.size() ? Levels[static_cast<size_t>(level) - 1]
                                                                         : nullptr;
    }
    int CanLearn(int level) const; // 0, or -1
};

class SkillManager : public XSingleton<SkillManager> {
    DESCRIBED(SkillManager, Object)

public:
    using BoolDelegate = Callback<void(bool state)>;
    // Tells the answer also to the callback, if there is one.
    using TrainCondition =
        Callback<bool(XSkill* skill, const SkillUpdateCondition& need, bool isShowTip, BoolDelegate told)>;

    SkillManager();

    // Reads the tables, once they are loaded. What is known stays.
    void Init();
    XSkillDefine* GetSkillDefine(int skillId) const;
    bool SkillInit = false; // the server has told the main player's skills

    // --- The main player's ---
    XSkill* GetSkill(int index) const; // 0 is his common attack
    XSkill* GetSkillById(uint16_t skillId) const;
    std::vector<Ref<XSkill>> getPassivitySkills() const;
    void SetSkillPos(int skillId, uint8_t slot);
    // Has the skill bar show them anew.
    void resetSkillUIPos();

    // --- Whether he may raise one. He is told what he lacks, if he shall be. ---
    bool CanUpGradeSkill(XSkill* skill, bool isShowTip);
    bool CanUpRankSkill(XSkill* skill, bool isShowTip);
    // Which of the next level's conditions it is; -1 when it has none of that kind.
    int GetIndexByCondition(XSkill* skill, SkillTrainCondition condition) const;
    std::map<int, TrainCondition> UpdateCoditionList; // by their numbers in the tables; scripts may change them
    bool LevelCondition(XSkill* skill, const SkillUpdateCondition& need, bool isShowTip, BoolDelegate told);
    bool MoneyCondition(XSkill* skill, const SkillUpdateCondition& need, bool isShowTip, BoolDelegate told);
    bool CircleCondition(XSkill* skill, const SkillUpdateCondition& need, bool isShowTip, BoolDelegate told);
    bool SkillLevelCondition(XSkill* skill, const SkillUpdateCondition& need, bool isShowTip, BoolDelegate told);
    bool SkillPointCondition(XSkill* skill, const SkillUpdateCondition& need, bool isShowTip, BoolDelegate told);
    bool SkillItemCondition(XSkill* skill, const SkillUpdateCondition& need, bool isShowTip, BoolDelegate told);
    void SetUpRankTip(bool isShow);
    void SetIconTip(int i, bool isShow);

    // As the skill bar has them: those of the class by their slots, then all others.
    static void InitSkillSlot(std::vector<Ref<XSkill>>& skills, int skillClass);
    // Tells the skill bar which of them he can use.
    static void TellActive(const std::vector<Ref<XSkill>>& skills);

private:
    void OnDBFileLoad(int, Arguments) { Init(); }
    void onSkillInit(int, Arguments) { SkillInit = true; }
    void ReadLevel(const XCfgSkillLevel& row);
    // None when the skill has no further one.
    static const XCfgSkillLevel* NextLevel(const XSkill& skill);

    std::unordered_map<int, std::unique_ptr<XSkillDefine>> m_Skills;
};

} // namespace client
