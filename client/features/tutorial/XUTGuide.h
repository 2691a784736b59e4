// Has the tutorial's finger come back when something else has hidden it, and lets the back key skip a lesson.
#pragma once

#include "client/features/tutorial/XGuideUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTGuide : public Controller<XGuideUI> {
    DESCRIBED(XUTGuide, XUICtrlTemplate)

public:
    XUTGuide();

    void Breathe() override;
    bool OnBackKey() override;

    static void ClearGuideData(); // the button that it points at is as it was

private:
    void SetGuideUIShow();
};

} // namespace client
