/*
 * Carries the choice of a fighting rule to the server and its answer back. ClickPkMode opens or
 * closes the list, and SendPkMode brings the choice to sendPkMode, which asks the server.
 * SelectPkMode is written only when SPKSendPkMode arrives, and ChangePkMode then tells the others.
 */
#include "client/features/pk_mode/XUTPkMode.h"

#include "client/core/ask/Notices.h"
#include "client/core/XEventManager.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Window.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "protocol/Guild.h"
#include "protocol/PK.h"
#include "tables/XCfgPkMode.h"

namespace client {

namespace {

const Window<XUTPkMode, XPkModeUI> g_window(EUIPanel::ePkModeUI, EUIAnchor::eTop_Left, {UI_MODE_CUTSCENE});

constexpr int chosenText = 13517;

const Hear<SPKSendPkMode> g_mode([](const SPKSendPkMode& message) {
    constexpr uint8_t everybody = 2;
    // Written before ChangePkMode goes out, so its listeners already read the new mode.
    XMainPlayer::Get()->SelectPkMode = message.PkMode;
    if (message.PkMode == everybody)
        GuildFunction::MemberListReq();
    SendEvent(EEvent::ChangePkMode, message.PkMode);
});
const Hear<SPKLeaveWithCost> g_bail([](const SPKLeaveWithCost& message) {
    SendEvent(EEvent::Pk_InitMoney, message.nType, message.nMoney);
});

} // namespace

XUTPkMode::XUTPkMode() {
    XEventManager::SP().AddHandler(Unpacked(this, &XUTPkMode::OnShowPkModeList), {EEvent::ClickPkMode});
    XEventManager::SP().AddHandler(Unpacked(this, &XUTPkMode::sendPkMode), {EEvent::SendPkMode});
}

void XUTPkMode::OnShowPkModeList() {
    // The same button opens and closes: the event depends on whether the panel is shown now.
    bool isShown = XUIManager::SP().IsShow(EUIPanel::ePkModeUI);
    SendEvent(isShown ? EEvent::UI_Destory : EEvent::UI_Show, EUIPanel::ePkModeUI);
}

void XUTPkMode::sendPkMode(uint8_t mode) {
    const XCfgPkMode* row = XCfgPkModeMgr::SP().GetConfig(mode);
    const XMainPlayer* player = XMainPlayer::Get();
    // A mode without a row, or the one that holds already, is neither announced nor sent: with 2
    // in force, choosing 2 only closes the list.
    if (row && player && player->SelectPkMode != mode) {
        Tell(ENotice_Type::ENoitce_Type_CenterTip, XStringManager::SP().Format(chosenText, row->Name()));
        PKFunction::SetPkMode(mode);
    }
    if (BaseLogicUI)
        XPkModeUI::SetPkModeClose();
}

DESCRIBE(XUTPkMode) {}

} // namespace client
