/*
 * Shows the loading window and paces its bar. XUTLoadScene passes the loader's events to
 * SetProgress, which records a target and its time; UpdateProgress eases the bar towards it each
 * frame and holds the scene loader until the bar is full. On a review server SetProgress returns
 * before it records anything, so the bar stays hidden and the loader isn't held from here. Two
 * routines started by Init fetch the pictures meanwhile.
 */
#include "client/ui/windows/loading/XLoadSceneUI.h"

#include <algorithm>

#include "client/boot/GameEntry.h"
#include "client/core/ask/Places.h"
#include "client/core/ask/Program.h"
#include "client/core/Helper.h"
#include "client/core/text/WithLines.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/ui/LocalPicture.h"
#include "client/ui/Parts.h"
#include "client/ui/Window.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Random.h"
#include "tables/XCfgLoadingTips.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTLoadScene, XLoadSceneUI> g_window(EUIPanel::eLoadSceneUI, EUIAnchor::eCenter);

constexpr double easingTime = 150;  // seconds for the whole way, were the bar to start anew each frame
constexpr double fillingTime = 0.5; // seconds to the end once the scene is there
constexpr int fitWidth = 2;

constexpr const char* backgroundFile = "Textures/Textures_2001.png";
constexpr const char* logoFile = "gamelogo2.png";
constexpr const char* otherLogoFile = "Textures/Textures_5000.png";

float Blend(float from, float to, double share) {
    // The clamp makes a late frame land on the target, not beyond it.
    return from + (to - from) * static_cast<float>(std::clamp(share, 0.0, 1.0));
}

} // namespace

bool XLoadSceneUI::Init() {
    XUIBaseLogic::Init();
    // The window covers the change of scenes, so it must not go with the old one.
    Owner().SurviveSceneLoads();
    CoroutineManager::StartCoroutine(SetLoadBgTex());
    CoroutineManager::StartCoroutine(SetLoadBgLogo());
    ShowBar(false);
    if (ask::isOnReviewServer())
        ShowLabel(false);
    return true;
}

void XLoadSceneUI::Show() {
    XUIBaseLogic::Show();
    if (_blackBG)
        GameEntry::AdaptiveFullScreenUI(_blackBG.Get());
    if (!ask::hasEnteredGameScene())
        SendEvent(EEvent::UI_Destory, EUIPanel::eChooseCharacterUI);
    SetLoadingTips();
}

void XLoadSceneUI::Hide() {
    XUIBaseLogic::Hide();
    ShowLabel(false);
    ShowBar(false);
}

// Also when it is hidden: its bar stands still then, and the loader must not wait for it.
void XLoadSceneUI::OnDisable() {
    // The loader is held only after a first report, so before that there is nothing to release.
    if (m_enableProgress)
        ask::holdSceneLoader(false);
    XUIBaseLogic::OnDisable();
}

void XLoadSceneUI::ShowBar(bool isShown) {
    SetShown(SliderLoadProgress, isShown);
}

void XLoadSceneUI::ShowLabel(bool isShown) {
    SetShown(LabelProgress, isShown);
}

void XLoadSceneUI::SetProgress(float progress) {
    if (ask::isOnReviewServer()) {
        ShowBar(false);
        ShowLabel(false);
        return;
    }
    // Only the first report shows the label; later ones don't bring it back after Hide.
    if (!std::exchange(m_enableProgress, true))
        ShowLabel(true);
    // A report of 0 leaves the target and its time alone and doesn't show the bar, yet
    // UpdateProgress runs from now on and holds the loader.
    if (progress <= 0) {
        ShowProgress(0);
        return;
    }
    ShowBar(true);
    m_targetProgress = progress;
    m_targetTime = Frame::Time();
}

void XLoadSceneUI::ShowProgress(float progress) {
    if (SliderLoadProgress)
        SliderLoadProgress->SetValue(progress);
    if (LabelProgress)
        LabelProgress->SetText(std::string(XStringManager::SP().GetString(3007)) +
                               FormatText("{0:N1}%", progress * 100));
}

void XLoadSceneUI::UpdateProgress() {
    if (!m_enableProgress || !SliderLoadProgress)
        return;
    // Asked before the bar moves, so the loader is let go one frame after the full bar was drawn.
    ask::holdSceneLoader(m_currentProgress < 1);
    if (m_currentProgress >= 1)
        return;
    if (m_targetProgress >= 1) {
        // Even steps from the last eased place: if that was 0.4, the bar stands at 0.7 after 0.25
        // seconds. If the first report is already 1, the eased time is still 0, and the bar fills
        // at once when the game has run for half a second.
        m_currentProgress = Blend(m_easedProgress, 1, (Frame::Time() - m_easedTime) / fillingTime);
    } else {
        // The share is taken of what is left, in each frame. Three seconds after a report it is 3
        // / 150 = 0.02, so a bar at 0.5 with a target of 0.9 gains 0.008 in that frame.
        m_currentProgress = Blend(m_currentProgress, m_targetProgress, (Frame::Time() - m_targetTime) / easingTime);
        // Kept in every frame below the full target, as the start of the last stretch.
        m_easedProgress = m_currentProgress;
        m_easedTime = Frame::Time();
    }
    ShowProgress(m_currentProgress);
}

void XLoadSceneUI::SetLoadingTips() {
    if (!loadingTipsLabel)
        return;
    XCfgLoadingTipsMgr& tips = XCfgLoadingTipsMgr::SP();
    // An empty table still gives a valid range, for row 0; without a row the text is empty.
    const XCfgLoadingTips* tip = tips.GetOneRow(Random::Range(0, std::max(1, tips.GetRowCount())));
    std::string text(tip && !ask::isOnReviewServer() ? tip->content() : "");
    loadingTipsLabel->SetText(WithLines(std::move(text), "<BR>"));
}

// Half of the time another picture than the template's own.
Routine XLoadSceneUI::SetLoadBgTex() {
    Ref<XLoadSceneUI> self = this; // the routine outlives scenes, and perhaps the window
    if (!_bgTex)
        co_return;
    if (Random::Range(0, 2) == 1) {
        // Shared with the fetch instead of being a member, so that nothing is written into a
        // window that is gone.
        auto picture = std::make_shared<Owned<Texture>>();
        co_await FetchPicture({backgroundFile}, picture);
        // The window is tested before its fields, which can't be read once it is gone.
        if (!self || !_bgTex)
            co_return;
        m_background = std::move(*picture);
    }
    GameEntry::AdaptiveUITexture(_bgTex.Get(), m_background.get(), fitWidth);
}

Routine XLoadSceneUI::SetLoadBgLogo() {
    Ref<XLoadSceneUI> self = this;
    auto picture = std::make_shared<Owned<Texture>>();
    co_await FetchPicture({logoFile, otherLogoFile}, picture);
    // When no picture was fetched, the template's own logo stays.
    if (!self || !_texLogo || !*picture)
        co_return;
    // The widget is given a bare pointer, so the window keeps the texture alive.
    m_logo = std::move(*picture);
    _texLogo->SetTexture(m_logo.get());
}

XUTLoadScene::XUTLoadScene() {
    RegEventAgent_CheckCreated(EEvent::LoadScene_Discription, Unpacked(this, &XUTLoadScene::OnDiscription));
    RegEventAgent_CheckCreated(EEvent::LoadScene_Progress, Unpacked(this, &XUTLoadScene::OnLoadProgress));
}

void XUTLoadScene::SetPos(const Vector3& position) {
    if (BaseLogicUI)
        BaseLogicUI->Owner().SetLocalPosition(position);
}

void XUTLoadScene::OnDiscription(std::string text) {
    if (XLoadSceneUI* view = LogicUI())
        view->SetDiscription(text);
}

void XUTLoadScene::OnLoadProgress(float progress) {
    // A report that finds no view is dropped.
    if (XLoadSceneUI* view = LogicUI())
        view->SetProgress(progress);
}

DESCRIBE(XLoadSceneUI) {
    CHILD(SliderLoadProgress).At("LoadPanel/progressbar").FirstBelow();
    CHILD(LabelProgress).At("LoadPanel/progress").FirstBelow();
    CHILD(loadingTipsLabel).At("LoadPanel/smalltips").FirstBelow();
    CHILD(_bgTex).At("Loadbg/loadscenebg");
    CHILD(_texLogo).At("Loadbg/loadscenebg/LOGO");
    CHILD(_blackBG).At("blacklayer").Optional();
}

DESCRIBE(XUTLoadScene) {}

} // namespace client
