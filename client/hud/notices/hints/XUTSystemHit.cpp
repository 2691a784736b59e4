/*
 * Hints for the player arrive here from game events, a server message and other code, and go to
 * the window's widgets if its view exists. Until then, texts wait in one queue for each kind and
 * other steps in m_waiting; OnCreated empties them all into the new view. Boss tips and changes of
 * power or attributes are dropped instead. The four text queues are also cleared when the main
 * player enters the game.
 */
#include "client/hud/notices/hints/XUTSystemHit.h"

#include "client/hud/notices/hints/MountWindow.h"
#include "client/hud/notices/hints/TimedPanel.h"
#include "client/protocol/Hear.h"
#include "client/tables/XStringManager.h"
#include "client/ui/XUIManager.h"
#include "protocol/ActivitySystem.h"

namespace client {

namespace {

const Window<XUTSystemHit, XSystemHitUI> g_window(EUIPanel::eSystemHitUI, EUIAnchor::eCenter, {UI_MODE_STATIC_NORMAL});

const Hear<SActivitySystemSendMonsterBatch> g_wave([](const auto& message) {
    XUTSystemHit::ShowMonsterBatch(message.batch);
});

} // namespace

XUTSystemHit::XUTSystemHit() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler({this, &XUTSystemHit::onSceneDone}, {EEvent::Scene_LoadDone});
    events.AddHandler({this, &XUTSystemHit::onMainPlayerEnterGame}, {EEvent::MainPlayer_EnterGame});
    events.AddHandler(Unpacked(this, &XUTSystemHit::BossTips), {EEvent::BossTips});
    // LostTip carries the countdown: the seconds and two texts that OnRefreshMonster takes.
    events.AddHandler(Unpacked(this, &XUTSystemHit::OnRefreshMonster), {EEvent::LostTip});
    events.AddHandler(Unpacked(this, &XUTSystemHit::OnRefreshMonsterTip), {EEvent::RefreshMonsterTip});
    events.AddHandler({this, &XUTSystemHit::onMountStatusChange}, {EEvent::MountStatusChange});
}

void XUTSystemHit::OnCreated(Object* view) {
    XUICtrlTemplate::OnCreated(view);
    if (!LogicUI())
        return;
    // Each queue is swapped for an empty one before its loop, so that whatever is queued during
    // the loop can't disturb the container being walked.
    for (const auto& show : std::exchange(m_waiting, {}))
        show(*LogicUI());
    for (const std::string& text : std::exchange(WorldTip, {}))
        SendSystemTopNotice(text);
    for (const std::string& text : std::exchange(ResExpTip, {}))
        SendResExpTip(text);
    for (const std::string& text : std::exchange(ResMoneyTip, {}))
        SendResMoneyTip(text);
    for (const std::string& text : std::exchange(CenterTip, {}))
        SendCenterTip(text);
}

// The place is forgotten when there is no view yet.
void XUTSystemHit::SendCustomPosNotice(const std::string& text, const Vector3& place) {
    if (XSystemHitUI* view = LogicUI())
        view->CustomPosTip.AddCustomPosTip(text, place);
    else
        CenterTip.push_back(text);
}

void XUTSystemHit::OnPowerChange(int64_t now, int64_t before) {
    if (XSystemHitUI* view = LogicUI())
        view->PowerValueChange(now, before);
}

void XUTSystemHit::OnPropertyChange(const XDynamicAttrMgr& changes) {
    if (XSystemHitUI* view = LogicUI())
        view->PropertyValueChange(changes);
}

void XUTSystemHit::ShowMonsterBatch(int batch) {
    ShowInView([batch](XSystemHitUI& view) { view.ShowMonsterBatch(batch); });
}

// Without a registered controller the step is dropped. The view is looked up only after UI_Show,
// because opening may already have created it; otherwise OnCreated runs the step later.
void XUTSystemHit::ShowInView(std::function<void(XSystemHitUI&)> show) {
    auto* self = dynamic_cast<XUTSystemHit*>(XUIManager::SP().GetUIControl(EUIPanel::eSystemHitUI));
    if (!self)
        return;
    if (!self->IsLogicShow)
        SendEvent(EEvent::UI_Show, EUIPanel::eSystemHitUI);
    if (XSystemHitUI* view = self->LogicUI())
        show(*view);
    else
        self->m_waiting.push_back(std::move(show));
}

void XUTSystemHit::OnRefreshMonster(int seconds, const std::string& text, const std::string& extra) {
    // Captured by value, since the step may run long after the caller's strings are gone.
    Show<MonsterCountdown>(
        [seconds, text, extra](MonsterCountdown& panel) { panel.SetMonsterRefresh(seconds, text, extra); });
}

void XUTSystemHit::OnRefreshMonsterTip(const std::string& text) {
    Show<MonsterCountdownLine>([text](MonsterCountdownLine& line) { line.SetMonsterRefreshBellowTip(text); });
}

// The same event has another name, under which it carries other things.
void XUTSystemHit::onMountStatusChange(int, Arguments args) {
    // The length is tested before the type, so a shorter or different argument list simply doesn't
    // match. Only Active followed by None celebrates.
    auto has = [args](size_t at, int status) { return at < args.size() && args[at].To<int>() == status; };
    if (has(0, MountStatus_Active) && has(1, MountStatus_None))
        Show<MountSucceed>([](MountSucceed& place) { place.Celebrate(); });
}

void XUTSystemHit::BossTips(int text, float seconds) {
    // The event brings the number of a text in the string table, not the text itself.
    if (XSystemHitUI* view = LogicUI())
        view->ShowBossTip(std::string(XStringManager::SP().GetString(text)), seconds);
}

// Leaving a place hides all windows.
void XUTSystemHit::onSceneDone(int, Arguments) {
    // A window that never had a view stays closed here; ShowInView opens it when first needed.
    if (LogicUI() && !IsLogicShow)
        SendEvent(EEvent::UI_Show, EUIPanel::eSystemHitUI);
}

// What waits was said to somebody else, or at the login.
void XUTSystemHit::onMainPlayerEnterGame(int, Arguments) {
    for (auto* waiting : {&WorldTip, &ResExpTip, &ResMoneyTip, &CenterTip})
        waiting->clear();
}

DESCRIBE(XUTSystemHit) {}

} // namespace client
