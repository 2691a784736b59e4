#include "client/combat/casting/XSkillSpellManager.h"

#include "client/app/Turns.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/resources/ResourceManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/world/entities/skills/SkillManager.h"
#include "client/world/entities/XMainPlayer.h"

namespace client {

namespace {

// So that the first cast is seen at once.
void LoadAhead(const XSkill& skill) {
    if (skill.AttackEffectID())
        ResourceManager::LoadTemplateAsync(AssetFilePrx::xEffect + std::to_string(skill.AttackEffectID()), {},
                                           AssetLoadType::ALT_FOREVER);
}

// Whoever enters the game begins anew.
const Turn g_ready(WorldReady::XSkillSpellManager, [] {
    XEventManager::SP().AddHandler(
        [](int, Arguments) {
            XSkillSpellManager::SP().ReSet();
            CoroutineManager::StartCoroutine(XSkillSpellManager::SP().CheckSkillCount());
        },
        {EEvent::MainPlayer_EnterGame});
});

const Hear<SSkillInitPlayerSkill> g_list([](const auto& message) {
    Helper::LogFormat("技能初始化数量{0}", message.skillData.size());
    XSkillSpellManager::SP().InitSkillFromNet(message);
});

const Hear<SSkillUpGradeSkill> g_level([](const auto& message) {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    XEventManager& events = XEventManager::SP();
    int place = player->UpGradeSkill(message.skillID, message.skillLevel, message.skillLevelTrain);
    if (place >= 0)
        events.SendEvent(EEvent::Skill_Level, place);
    events.SendEvent(EEvent::MountSkillUp, message.skillID, message.skillLevel);
    events.SendEvent(EEvent::ShenBing_SkillUpDate, message.skillID, message.skillLevel);
});

const Hear<SSkillUpRankSkill> g_rank([](const auto& message) {
    XMainPlayer* player = XMainPlayer::Get();
    int place = player ? player->UpRankSkill(message.skillID, message.skillExp) : -1;
    if (place >= 0)
        SendEvent(EEvent::Skill_Rank, place);
});

const Hear<SSkillActiveSkill> g_active([](const auto& message) {
    if (XMainPlayer* player = XMainPlayer::Get())
        SendEvent(EEvent::Skill_Open, player->ActiveSkill(message.skillID, message.isActive != 0), true);
});

const Hear<SSkillBatchActiveSkills> g_set([](const auto& message) { XSkillSpellManager::SP().SwitchSet(message); });

} // namespace

void XSkillSpellManager::InitSkillFromNet(const SSkillInitPlayerSkill& message) {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    CharacterSkills::List before = player->SkillList;
    player->ClearSkill();
    player->MountSkillList.clear();
    player->ChangeModelSkillList.clear();
    for (const auto& skill : message.skillData)
        player->AddSkill(skill.skillID, skill.skillLevel, skill.skillRank, skill.skillLevelTrain, skill.skillRankTrain,
                         skill.isActive != 0, skill.pos, skill.exp);
    for (const Ref<XSkill>& old : before) { // those that rest go on resting
        if (XSkill* skill = CharacterSkills::Find(player->SkillList, old->SkillID()))
            skill->CDTick = old->CDTick;
    }
    SkillManager::InitSkillSlot(player->CommonAttack, ESkillClass::eSkillClass_COMMONATTACK);
    SkillManager::InitSkillSlot(player->SkillList, ESkillClass::eSkillClass_VOCATION);
    m_lent.reset();

    XEventManager& events = XEventManager::SP();
    // What he had borrowed has ended, perhaps while his line was broken. Else the server lends it anew.
    events.SendEvent(EEvent::Reset_CommonAttack, std::string());
    events.SendEvent(EEvent::Skill_Reset_SkillPos, false);
    events.SendEvent(EEvent::Skill_Active, 0, true);
    events.SendEvent(EEvent::Reset_Skill);
    SkillManager::TellActive(player->SkillList);
    if (!player->CommonAttack.empty())
        LoadAhead(*player->CommonAttack[0]);
    for (const Ref<XSkill>& skill : player->SkillList) {
        if (skill->SkillClass() == ESkillClass::eSkillClass_VOCATION)
            LoadAhead(*skill);
    }
    events.SendEvent(EEvent::Skill_Init);
}

void XSkillSpellManager::SwitchSet(const SSkillBatchActiveSkills& message) {
    XMainPlayer* player = XMainPlayer::Get();
    bool isMount = message.skillClass == ESkillClass::eSkillClass_MOUNTSKILL;
    if (!player || (!isMount && message.skillClass != ESkillClass::eSkillClass_ChangeModelSkill))
        return;
    bool isActive = message.isActive != 0;
    CharacterSkills::List& set = isMount ? player->MountSkillList : player->ChangeModelSkillList;
    set.clear();
    for (const auto& entry : message.skillList) {
        if (XSkill* skill = CharacterSkills::Find(player->SkillList, entry.skillID)) {
            skill->IsActive = isActive;
            set.push_back(skill);
        }
    }
    XEventManager& events = XEventManager::SP();
    if (!isActive) {
        events.SendEvent(EEvent::Skill_Init);
        events.SendEvent(EEvent::Reset_CommonAttack, std::string());
    } else {
        if (!set.empty()) {
            (isMount ? m_mountCommonAttack : m_changeModelCommonAttack) = set[0];
            events.SendEvent(EEvent::Reset_CommonAttack, set[0]->IconID());
        }
        events.SendEvent(EEvent::Skill_Init, set);
    }
    RelplaceSkill(isActive ? set : player->SkillList);
    events.SendEvent(EEvent::Reset_Skill, Skills());
    SkillManager::TellActive(Skills());
    events.SendEvent(EEvent::Skill_Reset_SkillPos, isActive);
}

const CharacterSkills::List& XSkillSpellManager::Skills() const {
    static const CharacterSkills::List none;
    const XMainPlayer* player = XMainPlayer::Get();
    return m_lent ? *m_lent : player ? player->SkillList : none;
}

void XSkillSpellManager::RelplaceSkill(const CharacterSkills::List& skills) {
    const XMainPlayer* player = XMainPlayer::Get();
    m_lent = player && skills == player->SkillList ? std::nullopt : std::optional(skills);
}

// The server may have been asked before it knew them.
Routine XSkillSpellManager::CheckSkillCount() {
    co_await Seconds(2);
    if (XMainPlayer::Get()->SkillList.empty())
        SkillFunction::GetSkillList();
}

DESCRIBE(XSkillSpellManager) {
    METHOD(Sp);
    self.Property<&XSkillSpellManager::Skills>("Skills");
    METHOD(InitSkillFromNet);
    METHOD(CheckSkillCount);
    self.Function("InitSkillSlot", [](CharacterSkills::List skills, int skillClass) {
        SkillManager::InitSkillSlot(skills, skillClass);
        return skills;
    });
    METHOD(RelplaceSkill);
    METHOD(SetMountCommonAttack);
    METHOD(SetChangeModelCommonAttack);

    METHOD(ReSet);
    FIELD(CanUseTick);
    FIELD(IsSpell);
    self.Property<&XSkillSpellManager::IsUseAttack>("IsUseAttack");
    METHOD(IsSpellDone);
    METHOD(CanSpellSkill);
    METHOD(IsSkillNotLimit);
    METHOD(CanSpell);
    METHOD(CanSpellSkills);

    METHOD(SpellSkill);
    METHOD(CommonAttack);
    METHOD(MountCommonAttack);
    METHOD(ChangeModelCommonAttack);
    METHOD(GetCanUseSkill);
    METHOD(DelayMoveToNeighbourCell);
    // Scripts may name the kind of a function that they hand over: DelayMoveToNeighbourCell(UseSkill(cast)).
    self.Function("UseSkill", [](const Callback<void()>& action) { return action; });
    METHOD(isTargetInAttackRange);
    METHOD(RideMount);
    METHOD(ResetCamera);

    METHOD(TargetChoose);
    METHOD(CheckTargetIsEnermy);
    METHOD(IsPkMode);
    METHOD(Peaceful);
    METHOD(AllPk);
    METHOD(TeamPk);
    METHOD(GuildPk);
    METHOD(EvilPk);
}

} // namespace client
