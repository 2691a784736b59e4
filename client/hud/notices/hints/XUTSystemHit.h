// Keeps the window of hints open, and what it shall say until it is there.
#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "client/hud/notices/hints/XSystemHitUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTSystemHit : public Controller<XSystemHitUI> {
    DESCRIBED(XUTSystemHit, XUICtrlTemplate)

public:
    XUTSystemHit();

    void OnCreated(Object* view) override;

    void SendSystemTopNotice(const std::string& text) { Send(&XSystemHitUI::WorldTip, WorldTip, text); }
    void SendResExpTip(const std::string& text) { Send(&XSystemHitUI::ResExpTip, ResExpTip, text); }
    void SendResMoneyTip(const std::string& text) { Send(&XSystemHitUI::ResMoneyTip, ResMoneyTip, text); }
    void SendCenterTip(const std::string& text) { Send(&XSystemHitUI::SystemTip, CenterTip, text); }
    void SendCustomPosNotice(const std::string& text, const Vector3& place);

    // Opens the window if need be, and does something with its part of that kind once it is there.
    template <class Part>
    static void Show(std::function<void(Part&)> show) {
        ShowInView([show = std::move(show)](XSystemHitUI& view) {
            if (Part* part = view.Owner().GetComponentBelow<Part>(true))
                show(*part);
        });
    }

    static void ShowMonsterBatch(int batch);

    // These don't wait.
    void OnPowerChange(int64_t now, int64_t before);
    void OnPropertyChange(const XDynamicAttrMgr& changes);

private:
    template <class Widget>
    void Send(Widget XSystemHitUI::*widget, std::deque<std::string>& waiting, const std::string& text) {
        if (XSystemHitUI* view = LogicUI())
            (view->*widget).AddTip(text);
        else
            waiting.push_back(text);
    }
    static void ShowInView(std::function<void(XSystemHitUI&)> show);
    void OnRefreshMonster(int seconds, const std::string& text, const std::string& extra);
    void OnRefreshMonsterTip(const std::string& text);
    void onMountStatusChange(int, Arguments args);
    void onSceneDone(int, Arguments);
    void onMainPlayerEnterGame(int, Arguments);
    void BossTips(int text, float seconds);

    std::vector<std::function<void(XSystemHitUI&)>> m_waiting;           // for the view
    std::deque<std::string> WorldTip, ResExpTip, ResMoneyTip, CenterTip; // that wait for the view
};

} // namespace client
