// Brings to the skill bar what happens in the fight. Two of its buttons are worked here: the potion, and the next
// target.
#pragma once

#include "client/combat/skill_bar/TabTarget.h"
#include "client/combat/skill_bar/XSkillUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTSkill : public Controller<XSkillUI> {
    DESCRIBED(XUTSkill, XUICtrlTemplate)

public:
    XUTSkill();

    XSkillUI* getLogicUI() const { return LogicUI(); } // for scripts

private:
    // A handler that the view takes as it is.
    template <class... P>
    void Hand(int evt, void (XSkillUI::*method)(P...)) {
        RegEventAgent_CheckCreated(evt, Callback<void(int, Arguments)>(this, [this, method](int, Arguments args) {
                                       Unpacked(LogicUI(), method)(0, args);
                                   }));
    }
    void OnUseHpMedicine();
    void InteChangeTarget();
    void onSkillOpen(int slot);
    void PlayEffect(int slot) { LogicUI()->showCDEffect(slot, true); }
    void onResetSkill(int, Arguments args);
    void HangUpArrowStateChange(uint8_t state);
    void DragonCallStateChange(uint8_t state);
    void CancelAutoFight();
    void SetSkillPos(int, Arguments args);

    TabTarget m_tabTarget;
};

} // namespace client
