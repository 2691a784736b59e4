// Brings the events of the game to the VIP window. Whoever wants it to open where one buys says so behind it:
//
//     SendEvent(EEvent::UI_Show, EUIPanel::eVipUI);
//     SendEvent(EEvent::VipCharge, 0);
#pragma once

#include "client/features/vip/window/XVipUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTVip : public XUICtrlTemplate {
    DESCRIBED(XUTVip, XUICtrlTemplate)

public:
    XUTVip();

    void OnShow() override;

    XVipUI* LogicUI() const { return dynamic_cast<XVipUI*>(BaseLogicUI.Get()); }
    int CurrPage() const { return LogicUI() ? LogicUI()->CurrTopPage() : 0; } // its tab

private:
    void OnVipPage();
    void OnCharge(int, Arguments args);
    void OnWelfare(int, Arguments);
    void OnClickWelfare();
    void OnTab(int tab);
};

} // namespace client
