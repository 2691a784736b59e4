/*
 * Passes events on to the guild's window while it is seen. OnShow registers the handlers and
 * OnHide takes them back, so each call reaches the view through LogicUI(). Most registrations sit
 * in m_listening; the two hall events are registered with XEventManager directly, to be delayed.
 */
#include "client/features/guild/window/XUTGuild.h"

#include "client/features/guild/GuildManager.h"
#include "client/ui/Window.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTGuild, XGuildUI> g_window(EUIPanel::eGuildUI, EUIAnchor::eCenter);

constexpr int hallEvents[] = {EEvent::Event_Refresh_After_GuildBossStateChange, EEvent::Main_PropNumber};

} // namespace

XUTGuild::XUTGuild() {
    GuildManager::SP(); // hears from now on when the player is there
}

void XUTGuild::OnShow() {
    XUICtrlTemplate::OnShow();
    // Ending first keeps a second OnShow, with no OnHide between, from registering twice.
    m_listening.End();
    m_listening.Add(Unpacked(this, &XUTGuild::onGuildStateChange), {EEvent::GuildStateChange});
    m_listening.Add(Unpacked(this, &XUTGuild::OnGuild), {EEvent::GuildInfoUpdate});
    m_listening.Add(Unpacked(this, &XUTGuild::OnPay), {EEvent::Event_Refresh_After_GetOffTime});
    // Attributes change many times in a frame, and scripts tell what could be learnt.
    for (int event : hallEvents)
        XEventManager::SP().AddDelayHandler(Unpacked(this, &XUTGuild::OnHall), event, 1);
}

void XUTGuild::OnHide() {
    XUICtrlTemplate::OnHide();
    m_listening.End();
    // m_listening doesn't hold these, so they go one by one, with the same method and event as in
    // OnShow.
    for (int event : hallEvents)
        XEventManager::SP().DelHandler(Unpacked(this, &XUTGuild::OnHall), event);
}

void XUTGuild::OnGuild() {
    LogicUI()->OnGuild();
}

void XUTGuild::OnHall() {
    // The call comes delayed, so it asks again whether the window is seen.
    if (IsViewShow)
        LogicUI()->refreshHallFlag();
}

Vector3 XUTGuild::GetRelateRootPos(const SceneObject* root) {
    Vector3 sum(0);
    // Adds local positions up to RootWin, whose own is left out: (10, 0, 0) under (5, 2, 0) gives
    // (15, 2, 0). Null gives zero; scale and rotation of the parents don't count.
    for (; root && root->Name() != "RootWin"; root = root->Parent())
        sum = sum + root->LocalPosition();
    return sum;
}

void XUTGuild::showGuildStoreExchangePanel(uint16_t goodId) {
    if (XGuildUI* view = LogicUI())
        view->showStoreExchangePanel(goodId);
}

DESCRIBE(XUTGuild) {
    METHOD(LogicUI);
    METHOD(GetRelateRootPos);
    METHOD(showGuildStoreExchangePanel);
}

} // namespace client
