#include "client/features/activities/dungeons/XUTFightEncourge.h"

#include <algorithm>

#include "client/core/XEventManager.h"
#include "client/ui/Window.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTFightEncourge, XFightEncourgeUI> g_window(EUIPanel::eFightEncourgeUI, EUIAnchor::eCenter);

// The sign of the offers would stay, and others wait behind it.
void EndOffers(int, Arguments) {
    if (!XFuBenManger::SP().IsMeInFuben())
        SendEvent(EEvent::Show_FightEncourge, false);
}

} // namespace

XUTFightEncourge::XUTFightEncourge() {
    RegEventAgent_CheckCreated(EEvent::FuBen_FightEncourgeUpdate,
                               Unpacked(this, &XUTFightEncourge::FightEncourgeUpdate));
    XEventManager::SP().AddHandler(&EndOffers, {EEvent::Fuben_Leave, EEvent::Secene_Change});
}

// Its sign went with the tap that opened the window. It waits again for whoever can still buy something.
void XUTFightEncourge::OnHide() {
    XUICtrlTemplate::OnHide();
    const XFuBenManger& dungeon = XFuBenManger::SP();
    const XFuBenManger::Offer& offers = dungeon.GetFightEncourgeGroupList();
    bool isAnyLeft = offers && std::ranges::any_of(*offers, [](const auto& offer) { return offer.isTop != 1; });
    SendEvent(EEvent::Show_FightEncourge, dungeon.IsMeInFuben() && isAnyLeft);
}

void XUTFightEncourge::FightEncourgeUpdate() {
    if (LogicUI() && IsShow())
        LogicUI()->ShowItemList();
}

DESCRIBE(XUTFightEncourge) {}

} // namespace client
