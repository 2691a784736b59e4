#include "client/world/entities/skills/SkillManager.h"

#include "client/app/Turns.h"
#include "client/app/XLogicWorld.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/Things.h"
#include "client/core/data/StaticProperty.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "ui/EUIPanel.h"
#include "ui/tagIconTip.h"

namespace client {

namespace {

constexpr int masteredText = 6023;

// What is said of a condition that doesn't hold, and where the player is sent.
struct Lack {
    int levelText = 0, rankText = 0; // 0 says nothing
    int awardType = 0, item = 0;
};
constexpr Lack money{6002, 6004, AwardType::BoundCoins}, skillPoints{6001, 6003, AwardType::SkillPoints},
    items{6027, 6028, AwardType::Item, 10107};

const Turn g_made(WorldMade::SkillManager, [] { XLogicWorld::SP().SkillManager = &SkillManager::SP(); });

void Notice(int text) {
    Tell(ENotice_Type::ENoitce_Type_CenterRight, text);
}

bool Answer(bool isMet, const SkillUpdateCondition& need, bool isShowTip, const SkillManager::BoolDelegate& told,
            const Lack& lack = {}) {
    if (told)
        told(isMet);
    bool isLevel = need.UpdateType == tagSkillUpdate::enGrade, isRank = need.UpdateType == tagSkillUpdate::enRank;
    if (!isMet && isShowTip && lack.levelText && (isLevel || isRank)) {
        Notice(isLevel ? lack.levelText : lack.rankText);
        ask::guideToGet(lack.awardType, EUIPanel::eRolePropUI, lack.item);
    }
    return isMet;
}

bool HasAtLeast(int attribute, int value) {
    XMainPlayer* player = XMainPlayer::Get();
    return player && player->DynGet(attribute) >= value;
}

} // namespace

SkillManager::SkillManager() {
    XEventManager::SP().AddHandler({this, &SkillManager::OnDBFileLoad}, {EEvent::DBFileLoadReady});
    XEventManager::SP().AddHandler({this, &SkillManager::onSkillInit}, {EEvent::Skill_Init});
    auto check = [this](SkillTrainCondition condition, auto checker) {
        UpdateCoditionList.emplace(static_cast<int>(condition), TrainCondition(this, checker));
    };
    check(SkillTrainCondition::Level, &SkillManager::LevelCondition);
    check(SkillTrainCondition::BindMoney, &SkillManager::MoneyCondition);
    check(SkillTrainCondition::Circle, &SkillManager::CircleCondition);
    check(SkillTrainCondition::SkillLevel, &SkillManager::SkillLevelCondition);
    check(SkillTrainCondition::SkillPoint, &SkillManager::SkillPointCondition);
    check(SkillTrainCondition::SkillItem, &SkillManager::SkillItemCondition);
}

// --- What the tables say ---

void SkillManager::Init() {
    if (!m_Skills.empty())
        return;
    for (const XCfgSkillBase& row : XCfgSkillBaseMgr::SP().Rows()) {
        if (!m_Skills.try_emplace(row.SkillID(), std::make_unique<XSkillDefine>(row)).second)
            Helper::LogWarningFormat("[WARN] SkillManager, SkillBase表ID配重复了, 后者会被忽略, id为{0}",
                                     row.SkillID());
    }
    for (const XCfgSkillLevel& row : XCfgSkillLevelMgr::SP().Rows())
        ReadLevel(row);
}

// Levels come one after another; whatever doesn't is passed over.
void SkillManager::ReadLevel(const XCfgSkillLevel& row) {
    constexpr int highestLevel = 255;
    XSkillDefine* skill = GetSkillDefine(row.SkillID());
    if (!skill || row.SkillLevel() != static_cast<int>(skill->Levels.size()) + 1 || row.SkillLevel() > highestLevel)
        return;
    skill->Levels.push_back(&row);
    for (size_t i = 0; row.SkillLevel() == 1 && i < row.UpdateCondId().size(); ++i) {
        if (row.UpdateCondId()[i] == static_cast<int>(SkillTrainCondition::Level))
            skill->ActiveLevel = row.UpdateCondValue()[i];
    }
}

XSkillDefine* SkillManager::GetSkillDefine(int skillId) const {
    auto found = m_Skills.find(skillId);
    return found != m_Skills.end() ? found->second.get() : nullptr;
}

int XSkillDefine::CanLearn(int level) const {
    return XMainPlayer::Get() && Level(level) ? 0 : -1;
}

// --- The main player's ---

XSkill* SkillManager::GetSkill(int index) const {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player || index < 0)
        return nullptr;
    const auto& skills = index == 0 ? player->CommonAttack : player->SkillList;
    size_t place = index == 0 ? 0 : static_cast<size_t>(index) - 1;
    return place < skills.size() ? skills[place].Get() : nullptr;
}

XSkill* SkillManager::GetSkillById(uint16_t skillId) const {
    XMainPlayer* player = XMainPlayer::Get();
    return player ? CharacterSkills::Find(player->SkillList, skillId) : nullptr;
}

std::vector<Ref<XSkill>> SkillManager::getPassivitySkills() const {
    XMainPlayer* player = XMainPlayer::Get();
    return player ? player->PassivitySkillList : std::vector<Ref<XSkill>>();
}

void SkillManager::SetSkillPos(int skillId, uint8_t slot) {
    if (!XMainPlayer::Get())
        return;
    for (const Ref<XSkill>& skill : XMainPlayer::Get()->SkillList) {
        if (skill->SkillID() == skillId)
            skill->Slot = slot;
    }
}

void SkillManager::InitSkillSlot(std::vector<Ref<XSkill>>& skills, int skillClass) {
    std::ranges::stable_sort(skills, {}, [skillClass](const Ref<XSkill>& skill) {
        return skill->SkillClass() == skillClass ? int{skill->Slot} : INT_MAX;
    });
}

void SkillManager::resetSkillUIPos() {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    InitSkillSlot(player->SkillList, ESkillClass::eSkillClass_VOCATION);
    SendEvent(EEvent::Reset_Skill);
    TellActive(player->SkillList);
}

void SkillManager::TellActive(const std::vector<Ref<XSkill>>& skills) {
    for (size_t i = 0; i < skills.size(); ++i)
        SendEvent(EEvent::Skill_Active, static_cast<int>(i) + 1, skills[i]->IsActive);
}

// --- Whether he may raise one ---

const XCfgSkillLevel* SkillManager::NextLevel(const XSkill& skill) {
    const XSkillDefine* define = skill.SkillDef();
    return define && skill.Level() < define->LevelLimit() ? define->Level(skill.Level() + 1) : nullptr;
}

bool SkillManager::CanUpGradeSkill(XSkill* skill, bool isShowTip) {
    if (!skill || !skill->SkillDef() || (!skill->IsActive && !skill->IsMountSkill()))
        return false;
    if (skill->Level() >= skill->SkillDef()->LevelLimit() && isShowTip)
        Notice(masteredText);
    const XCfgSkillLevel* next = NextLevel(*skill);
    for (size_t i = 0; next && i < next->UpdateCondId().size(); ++i) {
        if (next->UpdateCondId()[i] == 0)
            continue;
        auto checker = UpdateCoditionList.find(next->UpdateCondId()[i]);
        SkillUpdateCondition need{tagSkillUpdate::enGrade, next->UpdateCondValue()[i], next->UpdateCondNum()[i],
                                  next->UpdateCondConsume()[i] != 0};
        if (checker == UpdateCoditionList.end() || !checker->second(skill, need, isShowTip, nullptr))
            return false;
    }
    return next != nullptr;
}

// No table says what a rank takes, so nobody can reach one.
bool SkillManager::CanUpRankSkill(XSkill* skill, bool isShowTip) {
    if (skill && skill->IsActive && skill->SkillDef() && skill->SkillRankID >= skill->SkillDef()->RankLimit() &&
        isShowTip)
        Notice(masteredText);
    return false;
}

int SkillManager::GetIndexByCondition(XSkill* skill, SkillTrainCondition condition) const {
    const XCfgSkillLevel* next = skill ? NextLevel(*skill) : nullptr;
    for (size_t i = 0; next && i < next->UpdateCondId().size(); ++i) {
        if (next->UpdateCondId()[i] == static_cast<int>(condition))
            return static_cast<int>(i);
    }
    return -1;
}

bool SkillManager::LevelCondition(XSkill*, const SkillUpdateCondition& need, bool isShowTip, BoolDelegate told) {
    XMainPlayer* player = XMainPlayer::Get();
    return Answer(player && player->Level() >= need.Value, need, isShowTip, told);
}

bool SkillManager::MoneyCondition(XSkill*, const SkillUpdateCondition& need, bool isShowTip, BoolDelegate told) {
    XMainPlayer* player = XMainPlayer::Get();
    bool isMet = player && (player->BindCoin() >= need.Value || player->Coin() >= int64_t{need.Value});
    return Answer(isMet, need, isShowTip, told, money);
}

bool SkillManager::CircleCondition(XSkill*, const SkillUpdateCondition& need, bool isShowTip, BoolDelegate told) {
    return Answer(HasAtLeast(EPD::PROP_ACTOR_CIRCLE, need.Value), need, isShowTip, told);
}

bool SkillManager::SkillLevelCondition(XSkill* skill, const SkillUpdateCondition& need, bool isShowTip,
                                       BoolDelegate told) {
    return Answer(skill && skill->Level() >= need.Value, need, isShowTip, told);
}

bool SkillManager::SkillPointCondition(XSkill*, const SkillUpdateCondition& need, bool isShowTip, BoolDelegate told) {
    return Answer(HasAtLeast(EPD::PROP_ACTOR_SKILL_POINT, need.Value), need, isShowTip, told, skillPoints);
}

bool SkillManager::SkillItemCondition(XSkill*, const SkillUpdateCondition& need, bool isShowTip, BoolDelegate told) {
    bool isMet = ask::itemCountInBag(static_cast<uint32_t>(need.Value)) >= need.Number;
    return Answer(isMet, need, isShowTip, told, items);
}

void SkillManager::SetUpRankTip(bool isShow) {
    XIconTipManager::SP().Light(tagIconTip::enUpRankSkill, isShow);
}

void SkillManager::SetIconTip(int i, bool isShow) {
    XIconTipManager::SP().Light(tagIconTip::enSkill0 + i, isShow);
}

DESCRIBE_ENUM(SkillTrainCondition) {
    MEMBER(Level);
    MEMBER(SkillItem);
    MEMBER(BindMoney);
    MEMBER(Circle);
    MEMBER(SkillLevel);
    MEMBER(SkillPoint);
    MEMBER(MountRank);
    MEMBER(MountLevel);
}

DESCRIBE_ENUM(tagSkillUpdate) {
    MEMBER(enNone);
    MEMBER(enGrade);
    MEMBER(enRank);
}

DESCRIBE(SkillUpdateCondition) {
    FIELD(UpdateType);
    FIELD(Value);
    FIELD(Number);
    FIELD(NeedCost);
}

// The columns that a skill window shows. Scripts read the others, and those of the levels, in the tables.
DESCRIBE(XSkillDefine) {
    self.Property<&XSkillDefine::SkillID>("ID");
    self.Property<&XSkillDefine::Name>("Name");
    self.Property<&XSkillDefine::SkillType>("SkillType");
    self.Property<&XSkillDefine::SkillClass>("SkillClass");
    self.Property<&XSkillDefine::LevelLimit>("LevelLimit");
    self.Property<&XSkillDefine::RankLimit>("RankLimit");
    self.Property<&XSkillDefine::Vocation>("Vocation");
    self.Property<&XSkillDefine::SkillTime>("SkillTime");
    self.Property<&XSkillDefine::IconID>("IconID");
    self.Property<&XSkillDefine::Priority>("Priority");
    FIELD(ActiveLevel);
    METHOD(CanLearn);
}

DESCRIBE(SkillManager) {
    DescribeStatic<&SkillManager::SP>(self, "SP");
    METHOD(Sp);
    FIELD(SkillInit);
    FIELD(UpdateCoditionList);
    METHOD(Init);
    METHOD(GetSkillDefine);
    METHOD(GetSkill);
    METHOD(GetSkillById);
    METHOD(getPassivitySkills);
    METHOD(SetSkillPos);
    METHOD(resetSkillUIPos);
    METHOD(CanUpGradeSkill);
    METHOD(CanUpRankSkill);
    METHOD(GetIndexByCondition);
    METHOD(LevelCondition);
    METHOD(MoneyCondition);
    METHOD(CircleCondition);
    METHOD(SkillLevelCondition);
    METHOD(SkillPointCondition);
    METHOD(SkillItemCondition);
    self.Function("SetUpGradeTip", [](bool) {}); // scripts tell it, but no dot shows it
    self.Function("initSkillRank", [] {});       // the tables have no ranks
    METHOD(SetUpRankTip);
    METHOD(SetIconTip);
}

} // namespace client
