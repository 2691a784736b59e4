#include "client/features/pk_mode/XUTPkMode.h"

#include "client/core/ask/Notices.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Window.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "protocol/PK.h"
#include "tables/XCfgPkMode.h"

namespace client {

namespace {

const Window<XUTPkMode, XPkModeUI> g_window(EUIPanel::ePkModeUI, EUIAnchor::eTop_Left, {UI_MODE_CUTSCENE});

constexpr int chosenText = 13517;

} // namespace

XUTPkMode::XUTPkMode() {
    XEventManager::SP().AddHandler(Unpacked(this, &XUTPkMode::OnShowPkModeList), {EEvent::ClickPkMode});
    XEventManager::SP().AddHandler(Unpacked(this, &XUTPkMode::sendPkMode), {EEvent::SendPkMode});
}

void XUTPkMode::OnShowPkModeList() {
    bool isShown = XUIManager::SP().IsShow(EUIPanel::ePkModeUI);
    SendEvent(isShown ? EEvent::UI_Destory : EEvent::UI_Show, EUIPanel::ePkModeUI);
}

void XUTPkMode::sendPkMode(uint8_t mode) {
    const XCfgPkMode* row = XCfgPkModeMgr::SP().GetConfig(mode);
    const XMainPlayer* player = XMainPlayer::Get();
    if (row && player && player->SelectPkMode != mode) {
        ask::showNotice(ENotice_Type::ENoitce_Type_CenterTip, XStringManager::SP().Format(chosenText, row->Name()));
        PKFunction::SetPkMode(mode);
    }
    if (BaseLogicUI)
        XPkModeUI::SetPkModeClose();
}

DESCRIBE(XUTPkMode) {}

} // namespace client
