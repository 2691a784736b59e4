// Keeps the list of effects as the player has them.
#pragma once

#include "client/hud/buffs/XBuffUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTBuff : public Controller<XBuffUI> {
    DESCRIBED(XUTBuff, XUICtrlTemplate)

public:
    XUTBuff();

    void OnShow() override;
    void OnShowBuffList();

protected:
    bool HoldsEvents() const override { return false; } // the list is made anew when it opens

private:
    void onBuffChange(uint64_t entity);
    void onRefreshLeftCount(int16_t buffId, int count);
};

} // namespace client
