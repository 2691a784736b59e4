/*
 * Feeds the window of effects from the main player. Opening it, or a buff added to or taken from
 * him, rebuilds the list from his BuffOper; a new count of uses only goes on to the cells. No list
 * is kept here, so each rebuild shows what he has at that moment.
 */
#include "client/hud/buffs/XUTBuff.h"

#include "client/ui/Window.h"
#include "client/world/entities/XMainPlayer.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTBuff, XBuffUI> g_window(EUIPanel::eBuffUI, EUIAnchor::eCenter);

} // namespace

XUTBuff::XUTBuff() {
    RegEventAgent_CheckCreated(EEvent::Buff_AddBuff, Unpacked(this, &XUTBuff::onBuffChange));
    RegEventAgent_CheckCreated(EEvent::Buff_RemoveBuff, Unpacked(this, &XUTBuff::onBuffChange));
    RegEventAgent_CheckCreated(EEvent::Buff_RereshLeftCount, Unpacked(this, &XUTBuff::onRefreshLeftCount));
}

void XUTBuff::OnShow() {
    XUICtrlTemplate::OnShow();
    OnShowBuffList();
}

void XUTBuff::OnShowBuffList() {
    const XMainPlayer* player = XMainPlayer::Get();
    // Without a player or a window there is nothing to fill.
    if (player && LogicUI())
        LogicUI()->CreateBuffItem(player->BuffOper().BuffList());
}

void XUTBuff::onBuffChange(uint64_t entity) {
    const XMainPlayer* player = XMainPlayer::Get();
    // The event names whose buffs changed; those of others leave the list alone.
    if (player && entity == player->ID)
        OnShowBuffList();
}

void XUTBuff::onRefreshLeftCount(int16_t buffId, int count) {
    LogicUI()->RefreshLeftCount(buffId, count);
}

DESCRIBE(XUTBuff) {
    METHOD(LogicUI);
    METHOD(OnShowBuffList);
}

} // namespace client
