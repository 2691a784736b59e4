// The buttons with which the player fights: common attack, five skills, his mount, the next target, and the switch for
// automatic combat. XUTSkill tells it what happens.
//
// The buttons cast the skills that they show, also while another shape has lent its own.
#pragma once

#include <array>

#include "client/combat/skill_bar/MountButton.h"
#include "client/combat/skill_bar/SkillSlot.h"
#include "client/ui/XUIBaseLogic.h"
#include "client/world/entities/skills/CharacterSkills.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/motion/Tweens.h"

namespace client {

class XSkillUI : public XUIBaseLogic {
    DESCRIBED(XSkillUI, XUIBaseLogic)

public:
    static constexpr int slots = 6; // 0 is the common attack

    bool Init() override;
    void Show() override;
    void OnFrame() override;

    // --- Skills. Slots outside the bar do nothing. ---
    void SetSkillSlot(const CharacterSkills::List& skills); // from slot 1 on
    XSkill* SkillAt(int slot) const { return IsSlot(slot) ? At(slot).Skill() : nullptr; }
    void SetCommonAttackIcon(const std::string& icon); // the empty one: that of his own first attack
    void SetSkillActive(int slot, bool isActive);
    void showCDEffect(int slot, bool isShown); // the flash of a skill that can be cast again
    Sprite* GetSkillSlot(int slot) const { return IsSlot(slot) ? At(slot).icon.Get() : nullptr; }
    Sprite* GetActiveSkillSlot(int slot) const { return IsSlot(slot) ? At(slot).lock.Get() : nullptr; } // its lock
    // A borrowed set has its attack in the first place, and nothing in the fourth.
    void ReSetSkillPos(bool isBorrowed);

    // --- What stands beside them ---
    void SetAutoFight(bool isOn);
    void SwitchAutoFight();
    void SetAutoFightArrowEnable(bool isShown) { AutoFightArrow->SetActive(isShown); }
    void SetDragonCallArrowEnable(bool isShown) { m_mount.arrow->SetActive(isShown); }
    void SetMountActive(bool isActive) { m_mount.SetShow(isActive); }
    void SetAddHp(uint32_t itemId);
    void SetAddHpItemCount(int count) { AddHpText->SetText(std::to_string(count)); }

    // --- The whole ---
    void HideOthersExceptBag(bool isHidden);
    void Slide(bool isIn);

private:
    static bool IsSlot(int slot) { return slot >= 0 && slot < slots; }
    const SkillSlot& At(int slot) const { return m_slots[static_cast<size_t>(slot)]; }
    SkillSlot& At(int slot) { return m_slots[static_cast<size_t>(slot)]; }
    void BindSkills();
    void PrepareSlide();
    void onPressAttack();
    void onPressSkillBtn(int slot);
    void onPressRideMount(SceneObject* button, bool isPressed);

    Ref<SceneObject> SkillRoot, AddHpRoot, InterChangeRoot, AutoFightRoot;
    Ref<SceneObject> AutoFightOn, AutoFightOff, AutoFightArrow; // it shows the first while it is off
    Ref<engine::Button> AutoFight, InterChange, AddHp;
    Ref<Sprite> AddHpSprite;
    Ref<Label> AutoFightOnLabel, AutoFightOffLabel, AddHpText;

    std::array<SkillSlot, slots> m_slots;
    MountButton m_mount;
    Ref<PositionTween> m_slide;
    WidgetEffect m_autoFight{24009};
};

} // namespace client
