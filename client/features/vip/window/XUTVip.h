// Brings the events of the game to the VIP window. Whoever wants it to open where one buys says so behind it:
//
//     SendEvent(EEvent::UI_Show, EUIPanel::eVipUI);
//     SendEvent(EEvent::VipCharge, 0);
#pragma once

#include "client/features/vip/window/XVipUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTVip : public Controller<XVipUI> {
    DESCRIBED(XUTVip, XUICtrlTemplate)

public:
    XUTVip();

    void OnShow() override;

    int CurrPage() const { return LogicUI() ? LogicUI()->CurrTopPage() : 0; } // its tab

private:
    void OnVipPage();
    void OnCharge(int, Arguments args);
    void OnWelfare(int, Arguments);
    void OnClickWelfare();
    void OnTab(int tab);
};

} // namespace client
