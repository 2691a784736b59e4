#include "client/combat/skill_bar/SkillSlot.h"

#include "client/core/ask/GameText.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

constexpr int icons = 1001;
constexpr int levelText = 3005;

} // namespace

void SkillSlot::SetIcon(const std::string& name) {
    XUIDynamicAtlas::SP().SetSprite(icon.Get(), icons, name);
}

void SkillSlot::SetSkill(XSkill* skill) {
    m_skill = skill;
    SetIcon(skill ? skill->IconID() : "");
    ShowCooldown(false);
    int opensAt = skill && skill->SkillDef() ? skill->SkillDef()->ActiveLevel : 0;
    bool isEarly = skill && skill->Level() < opensAt;
    level->SetText(isEarly ? std::to_string(opensAt) + ask::text(levelText) : "");
    level->Owner().SetActive(isEarly); // its mark stands there without a number, too
    SetActive(skill && skill->IsActive);
    if (skill)
        skill->ShowCdSecond = 0; // what another button drew of it doesn't count
}

void SkillSlot::SetActive(bool isActive) {
    lock->Owner().SetActive(!isActive);
}

void SkillSlot::Update() {
    ban->Owner().SetActive(m_skill && m_skill->IsActive && m_skill->IsLimit() != SkillUseLimit::NO_LIMIT);
    if (!m_skill || !m_skill->IsActive || IsLocked()) // until it has been announced
        return;
    auto left = static_cast<float>(std::max(0.0, m_skill->CDTick - Frame::Time()));
    float drawn = std::exchange(m_skill->ShowCdSecond, left);
    if (left == drawn)
        return;
    if (left > 0) {
        cooldown->SetFillAmount(m_skill->SkillCDTime > 0 ? std::min(1.0f, left / m_skill->SkillCDTime) : 1);
        seconds->SetText(std::to_string(std::lrint(left)));
    } else if (drawn > 0) {
        Flash();
    }
    ShowCooldown(left > 0);
}

void SkillSlot::ShowCooldown(bool isShown) {
    cooldown->Owner().SetActive(isShown);
    seconds->Owner().SetActive(isShown);
}

DESCRIBE(SkillSlot) {
    CHILD(icon).At("Background");
    CHILD(cooldown).At("cd");
    CHILD(ban);
    CHILD(lock).At("active");
    CHILD(seconds).At("Label");
    CHILD(level).At("active/label");
}

} // namespace client
