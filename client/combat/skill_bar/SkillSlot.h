// One button of the skill bar: the icon of a skill, and what lies over it while the skill is locked, rests, or costs
// more mana than there is. The first one has only the icon of the common attack.
#pragma once

#include "client/presentation/effects/WidgetEffect.h"
#include "client/ui/XUIBase.h"
#include "client/world/entities/skills/XSkill.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

class SkillSlot final : public XUIBase {
    DESCRIBED(SkillSlot, XUIBase)

public:
    // With none it is empty, and locked.
    void SetSkill(XSkill* skill);
    XSkill* Skill() const { return m_skill.Get(); }
    void SetIcon(const std::string& name);
    void SetActive(bool isActive);
    bool IsLocked() const { return lock->Owner().IsActive(); }
    bool IsBanned() const { return ban->Owner().IsActive(); }
    void Flash() { m_flash.Show(icon->Owner()); }
    void EndFlash() { m_flash.Hide(); }
    // In each frame.
    void Update() override;

    Ref<Sprite> icon, cooldown, ban, lock;
    Ref<Label> seconds, level;

private:
    void ShowCooldown(bool isShown);

    Ref<XSkill> m_skill;
    WidgetEffect m_flash{77, false};
};

} // namespace client
