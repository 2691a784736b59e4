// Leads the player out of dungeons, and asks him before. It also opens pages of the web that others name.
#pragma once

#include <string>

#include "client/features/activities/bar/XActivityUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTActivity : public Controller<XActivityUI> {
    DESCRIBED(XUTActivity, XUICtrlTemplate)

public:
    XUTActivity();

    void Init() override;
    // The prison for his level; 0 is none.
    static int GetEnterPrisonFubenId();

private:
    void SetLeaveBtnState();
    void ChangeRightTopCountDown(int seconds, const std::string& title);
    void SetLeaveArrow(bool isShown) { LogicUI()->SetLeaveArrow(isShown); }
    void ShowLeaveArrow(uint8_t isShown) { SetLeaveArrow(isShown != 0); }
    void onFuBenConfirmLeave(int, Arguments args);
    void OnClickOKBtn(SceneObject*);
    void OnClickCancelBtn(SceneObject*);
    void OpenWWWUrlFun(int, Arguments args);

    int64_t m_countDownEnd = 0; // by the server's clock; it goes on while the bar is gone
};

} // namespace client
