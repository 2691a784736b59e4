#include "client/features/activities/dungeons/XUTFightEncourge.h"

#include "client/ui/Window.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTFightEncourge, XFightEncourgeUI> g_window(EUIPanel::eFightEncourgeUI, EUIAnchor::eCenter);

} // namespace

XUTFightEncourge::XUTFightEncourge() {
    RegEventAgent_CheckCreated(EEvent::FuBen_FightEncourgeUpdate,
                               Unpacked(this, &XUTFightEncourge::FightEncourgeUpdate));
}

void XUTFightEncourge::FightEncourgeUpdate() {
    if (auto* view = dynamic_cast<XFightEncourgeUI*>(BaseLogicUI.Get()); view && IsShow())
        view->ShowItemList();
}

DESCRIBE(XUTFightEncourge) {}

} // namespace client
