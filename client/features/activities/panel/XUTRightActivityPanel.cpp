#include "client/features/activities/panel/XUTRightActivityPanel.h"

#include <utility>

#include "client/core/ask/SidePanel.h"
#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/ui/services/XMainUIManager.h"
#include "client/ui/Window.h"
#include "client/ui/XUIManager.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTRightActivityPanel, XRightActivityPanelUI> g_window(EUIPanel::eRightActivityPanelUI, EUIAnchor::eLeft);

RoutineHandle g_check; // of the place to which he came last

const Answers g_updateSidePanel(ask::updateSidePanel, &XUTRightActivityPanel::SetRightActivityPanelState);
XUTRightActivityPanel* Panel() {
    return dynamic_cast<XUTRightActivityPanel*>(XUIManager::SP().GetUIControl(EUIPanel::eRightActivityPanelUI));
}

const Answers g_turnToTeam(ask::turnToTeam, [](bool isTurned) {
    if (XUTRightActivityPanel* panel = Panel())
        panel->GiveWay(isTurned);
});
const Forgets g_panel([] {
    g_check.Stop(); // or the panel hangs beside the login
    if (XUTRightActivityPanel* panel = Panel())
        panel->Forget();
});

constexpr uint8_t allRows = 0; // a kind of information: others only change rows

bool TellsOfBosses(const std::string& rows) {
    return rows.find("&BossIndex") != rows.npos;
}

} // namespace

XUTRightActivityPanel::XUTRightActivityPanel() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler({this, &XUTRightActivityPanel::ChangeActivityInfo}, {EEvent::Activity_RightPanelInfo});
    events.AddHandler(Unpacked(this, &XUTRightActivityPanel::OnSceneChange), {EEvent::Secene_Change});
    events.AddHandler(Unpacked(this, &XUTRightActivityPanel::OnTabsSlide), {EEvent::TweenPos});
}

void XUTRightActivityPanel::Init() {
    XUICtrlTemplate::Init();
    Place();
}

void XUTRightActivityPanel::OnTabsSlide(bool isAway) {
    m_isAside = isAway;
    Place();
}

void XUTRightActivityPanel::GiveWay(bool toTeam) {
    if (std::exchange(m_isBehindTeam, toTeam) != toTeam)
        Place();
}

void XUTRightActivityPanel::Place() {
    if (XRightActivityPanelUI* view = LogicUI())
        view->tweenHandle(m_isAside || m_isBehindTeam);
}

void XUTRightActivityPanel::ChangeActivityInfo(int, Arguments args) {
    if (args.size() < 4)
        return;
    auto kind = args[0].To<uint8_t>().value_or(allRows);
    Content told{args[1].To<std::string>().value_or(""), args[2].To<int>().value_or(0),
                 args[3].To<std::string>().value_or("")};
    if (kind == allRows)
        m_hasBosses = TellsOfBosses(told.rows);
    if (XRightActivityPanelUI* view = LogicUI())
        view->SetActivityInfo(kind, told.rows, told.page, told.title);
    else if (kind == allRows)
        m_kept = std::move(told);
}

void XUTRightActivityPanel::OnShow() {
    XUICtrlTemplate::OnShow();
    if (!LogicUI())
        return;
    Content kept = std::exchange(m_kept, {});
    LogicUI()->SetActivityInfo(allRows, kept.rows, kept.page, kept.title);
}

void XUTRightActivityPanel::Forget() {
    m_hasBosses = false;
    m_kept = {};
    if (XRightActivityPanelUI* view = LogicUI())
        view->RemoveRows();
}

// Bosses stay where they live.
void XUTRightActivityPanel::OnSceneChange() {
    if (m_hasBosses)
        Forget();
}

void XUTRightActivityPanel::SetRightActivityPanelState() {
    g_check.Stop();
    g_check = CoroutineManager::StartCoroutine(ShowThisView());
}

Routine XUTRightActivityPanel::ShowThisView() {
    co_await Seconds(2);
    bool isShown = XMainUIManager::SP().m_rightActivityPanelState == 1 || ask::hasBossRows();
    SendEvent(isShown ? EEvent::UI_Show : EEvent::UI_Hide, EUIPanel::eRightActivityPanelUI);
}

DESCRIBE(XUTRightActivityPanel) {
    METHOD(SetRightActivityPanelState);
}

} // namespace client
