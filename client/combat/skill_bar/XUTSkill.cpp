#include "client/combat/skill_bar/XUTSkill.h"

#include "client/combat/autofight/XAutoFightManager.h"
#include "client/combat/new_skill/XSkillOpenUI.h"
#include "client/combat/skill_bar/XAddHpItemManager.h"
#include "client/core/ask/Lessons.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/Places.h"
#include "client/core/ask/Things.h"
#include "client/ui/Window.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/Numbers.h"
#include "tables/XCfgItem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTSkill, XSkillUI> g_window(EUIPanel::eSkillUI, EUIAnchor::eBottom_Right,
                                          {UI_MODE_STATIC_NORMAL, UI_MODE_NOMAL_MAINUI});

constexpr int noPotions = 4046, inGoodHealth = 4024; // texts
constexpr uint8_t shown = 1;                         // of an arrow

} // namespace

XUTSkill::XUTSkill() {
    Hand(EEvent::Skill_Active, &XSkillUI::SetSkillActive);
    Hand(EEvent::Reset_CommonAttack, &XSkillUI::SetCommonAttackIcon);
    Hand(EEvent::SetMountActive, &XSkillUI::SetMountActive);
    Hand(EEvent::SetHpItem, &XSkillUI::SetAddHp);
    Hand(EEvent::Battle_AutoFight, &XSkillUI::SetAutoFight);
    Hand(EEvent::Skill_Hide, &XSkillUI::HideOthersExceptBag);
    Hand(EEvent::SkillPanelisShow, &XSkillUI::Slide);
    RegEventAgent_CheckCreated(EEvent::Reset_Skill, {this, &XUTSkill::onResetSkill});
    RegEventAgent_CheckCreated(EEvent::Skill_Reset_SkillPos, {this, &XUTSkill::SetSkillPos});
    RegEventAgent_CheckCreated(EEvent::Skill_Open, Unpacked(this, &XUTSkill::onSkillOpen));
    RegEventAgent_CheckCreated(EEvent::Skill_PlayEffect, Unpacked(this, &XUTSkill::PlayEffect));
    RegEventAgent_CheckCreated(EEvent::Use_HpMedicine, Unpacked(this, &XUTSkill::OnUseHpMedicine));
    RegEventAgent_CheckCreated(EEvent::InterChangeTarget, Unpacked(this, &XUTSkill::InteChangeTarget));
    RegEventAgent_CheckCreated(EEvent::HangUpArrow_StateChange, Unpacked(this, &XUTSkill::HangUpArrowStateChange));
    RegEventAgent_CheckCreated(EEvent::DragonCallArrow_StateChange, Unpacked(this, &XUTSkill::DragonCallStateChange));
    RegEventAgent_CheckCreated(EEvent::RestAutoFightState, Unpacked(this, &XUTSkill::CancelAutoFight));
}

// --- Skills ---

void XUTSkill::onResetSkill(int, Arguments args) {
    const XMainPlayer* player = XMainPlayer::Get();
    if (!args.empty())
        return LogicUI()->SetSkillSlot(args[0].To<CharacterSkills::List>().value_or(CharacterSkills::List()));
    if (!player)
        return;
    LogicUI()->SetSkillSlot(player->SkillList);
    LogicUI()->SetCommonAttackIcon(""); // the bar may be older than his skills
}

void XUTSkill::SetSkillPos(int, Arguments args) {
    if (!args.empty())
        LogicUI()->ReSetSkillPos(engine::ParseBool(args[0].ToText()).value_or(false));
}

// A skill that another set hides just now is unlocked when his own come back.
void XUTSkill::onSkillOpen(int slot) {
    XSkillUI& bar = *LogicUI();
    const XSkill* skill = slot > 0 ? SkillManager::SP().GetSkill(slot) : nullptr;
    if (!skill || bar.SkillAt(slot) != skill)
        return;
    ask::guideToSkill(slot);
    if (skill->IsActive)
        XSkillOpenUI::Announce({slot, bar.GetSkillSlot(slot), bar.GetActiveSkillSlot(slot)});
    else
        bar.SetSkillActive(slot, false);
}

// --- Arrows and automatic combat ---

void XUTSkill::HangUpArrowStateChange(uint8_t state) {
    if (state == shown)
        LogicUI()->SetAutoFightArrowEnable(true);
    else if (!XAutoFightManager::SP().IsAutoFight() && ask::dungeonId() != 0)
        LogicUI()->SwitchAutoFight();
}

void XUTSkill::DragonCallStateChange(uint8_t state) {
    if (state == shown)
        LogicUI()->SetDragonCallArrowEnable(true);
}

void XUTSkill::CancelAutoFight() {
    LogicUI()->SetAutoFightArrowEnable(false);
    if (XAutoFightManager& fighting = XAutoFightManager::SP(); fighting.IsAutoFight())
        fighting.SetIsAutoFight(false);
    LogicUI()->SetAutoFight(false);
}

// --- Target and potion ---

void XUTSkill::InteChangeTarget() {
    constexpr uint32_t chosen = 24373;
    XGameObject* enemy = m_tabTarget.Next();
    if (!enemy)
        return;
    enemy->ManualSelect();
    enemy->AttachEffect(ESkeleton::eMainObject, new X3dEffect(chosen, true, 10));
}

void XUTSkill::OnUseHpMedicine() {
    XAddHpItemManager& potions = XAddHpItemManager::SP();
    const XMainPlayer* player = XMainPlayer::Get();
    auto tell = [](int text) { Tell(ENotice_Type::ENoitce_Type_CenterRight, text); };
    if (ask::itemCountInBag(potions.AddHpItem) < 1)
        return tell(noPotions);
    if (player && player->Hp() == player->MaxHp())
        return tell(inGoodHealth);
    const XCfgItem* row = XCfgItemMgr::SP().GetConfig(static_cast<int>(potions.AddHpItem));
    if (!row || potions.GetAddHpCd() > 0 || !ask::useItem(potions.AddHpItem))
        return;
    if (row->CDTime() >= 1)
        potions.AddHpCd = Frame::Time() + static_cast<double>(row->CDTime()) / 1000;
}

DESCRIBE(XUTSkill) {
    METHOD(getLogicUI);
}

DESCRIBE(XAddHpItemManager) {
    METHOD(Sp);
    FIELD(AddHpItem);
    FIELD(AddHpCd);
    FIELD(AddHpCdTime);
    METHOD(GetAddHpCd);
}

} // namespace client
