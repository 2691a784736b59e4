/*
 * Registers the VIP window with its controller and hands events on to the view. The constructor
 * adds the handlers, and each of them does nothing while LogicUI() gives no view. A tap on a tab
 * comes back here as Vip_Click_Top_Page_Btn and ends in SetCurrTopPage.
 */
#include "client/features/vip/window/XUTVip.h"

#include "client/ui/Window.h"
#include "engine/base/Numbers.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTVip, XVipUI> g_window(EUIPanel::eVipUI, EUIAnchor::eCenter);

} // namespace

XUTVip::XUTVip() {
    RegEventAgent_CheckCreated(EEvent::VipCharge, {this, &XUTVip::OnCharge});
    RegEventAgent_CheckCreated(EEvent::VipWelfare, {this, &XUTVip::OnWelfare});
    XEventManager& events = XEventManager::SP();
    events.AddHandler(Unpacked(this, &XUTVip::OnVipPage), {EEvent::VipPage_Show});
    events.AddHandler(Unpacked(this, &XUTVip::OnTab), {EEvent::Vip_Click_Top_Page_Btn});
    events.AddHandler(Unpacked(this, &XUTVip::OnClickWelfare), {EEvent::Click_Welfare_Btn});
}

void XUTVip::OnShow() {
    XUICtrlTemplate::OnShow();
    SendEvent(EEvent::UI_HideMainUI);
}

void XUTVip::OnVipPage() {
    if (XVipUI* view = LogicUI())
        view->SetVipPageShow(true);
}

void XUTVip::OnCharge(int, Arguments args) {
    // Tab 0 is a valid one, so an optional tells it apart from an argument that is absent or no
    // number, which changes nothing.
    std::optional<int> tab = args.empty() ? std::nullopt : ParseNumber<int>(args[0].ToText());
    if (tab && LogicUI())
        LogicUI()->OtherUI_to_ChargeUI(*tab);
}

void XUTVip::OnWelfare(int, Arguments) {
    OnClickWelfare();
}

void XUTVip::OnClickWelfare() {
    if (XVipUI* view = LogicUI())
        view->OtherUI_to_WelfareUI();
}

void XUTVip::OnTab(int tab) {
    if (XVipUI* view = LogicUI())
        view->SetCurrTopPage(tab);
}

DESCRIBE(XUTVip) {
    METHOD(LogicUI);
    METHOD(CurrPage);
}

} // namespace client
