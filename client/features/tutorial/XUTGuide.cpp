/*
 * Keeps the guide window in step with what XGuideManager wants shown. Breathe polls for this on
 * each call: it hides the window while a story runs, and asks for it again once a guide is due,
 * its config is there and CanBeSeen agrees. A change of the show state comes by event instead and
 * is handed to the view. The view can be missing at any of these moments, so each use of LogicUI
 * tests it first.
 */
#include "client/features/tutorial/XUTGuide.h"

#include "client/core/ask/Places.h"
#include "client/features/tutorial/XGuideManager.h"
#include "client/stories/StoryItemManager.h"
#include "client/ui/Window.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"

namespace client {

namespace {

const Window<XUTGuide, XGuideUI> g_window(EUIPanel::eGuideUI, EUIAnchor::eCenter);

// Nothing else wants his whole attention.
bool CanBeSeen() {
    XMainPlayer* player = XMainPlayer::Get();
    const XUIManager& windows = XUIManager::SP();
    return player && !player->IsDead() && !ask::isLoadingScene() && !StoryItemManager::SP().story &&
           (windows.IsMainUIShow() || windows.IsShow(EUIPanel::eNpcDialog));
}

} // namespace

XUTGuide::XUTGuide() {
    XGuideManager::SP(); // hears from now on who comes in
    XEventManager::SP().AddHandler(Unpacked(this, &XUTGuide::SetGuideUIShow), {EEvent::Guide_ShowState_Change});
}

void XUTGuide::SetGuideUIShow() {
    if (XGuideUI* view = LogicUI())
        view->SetGuideUIShowState(XGuideManager::SP().IsGuideUIShow());
}

void XUTGuide::Breathe() {
    XUICtrlTemplate::Breathe();
    XGuideManager& tutorial = XGuideManager::SP();
    if (IsLogicShow && StoryItemManager::SP().story)
        SendEvent(EEvent::UI_Hide, EUIPanel::eGuideUI);
    // CanBeSeen refuses while a story is set, so this can't undo the hiding above in the same
    // pass.
    if (tutorial.IsGuideUIShow() && tutorial.GetCurGudieCfg() && !IsLogicShow && CanBeSeen())
        SendEvent(EEvent::UI_Show, EUIPanel::eGuideUI);
}

bool XUTGuide::OnBackKey() {
    XGuideUI* view = LogicUI();
    if (view && view->CanSkip())
        view->OnClickSkip();
    // The answer is the same whether or not a lesson could be skipped.
    return true;
}

void XUTGuide::ClearGuideData() {
    auto* window = dynamic_cast<XUTGuide*>(XUIManager::SP().GetUIControl(EUIPanel::eGuideUI));
    if (window && window->LogicUI())
        window->LogicUI()->ResetGuideBtnData();
}

DESCRIBE(XUTGuide) {
    METHOD(LogicUI);
}

} // namespace client
