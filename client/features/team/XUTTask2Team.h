// Brings to the tabs of quests and team what changes them.
#pragma once

#include "client/features/team/XTask2TeamUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTTask2Team : public Controller<XTask2TeamUI> {
    DESCRIBED(XUTTask2Team, XUICtrlTemplate)

public:
    XUTTask2Team();

    void OnHide() override;

private:
    void OnSetTask2Arrow(bool isShown) { LogicUI()->TaskArrow->SetActive(isShown); }
    void ActivityBtnStateChange();
    void OnFlush();
    void OnUpdateMyTeam();
};

} // namespace client
