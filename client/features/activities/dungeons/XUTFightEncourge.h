// Keeps the offers in the window for encouragement as the server has them.
#pragma once

#include "client/features/activities/dungeons/XFightEncourgeUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTFightEncourge : public Controller<XFightEncourgeUI> {
    DESCRIBED(XUTFightEncourge, XUICtrlTemplate)

public:
    XUTFightEncourge();

    void OnHide() override;

protected:
    bool HoldsEvents() const override { return false; } // all is new when it opens

private:
    void FightEncourgeUpdate();
};

} // namespace client
