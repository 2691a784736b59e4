/*
 * Opens, hides, toggles and destroys windows by number, in answer to UI events. Init builds the
 * tables of controllers, views and anchors from the registered entries, so these must be there
 * before it runs. A request sets the controller's IsLogicShow, the wish, and then either loads the
 * view or calls the controller, which shows it. The view's own UI_OnShow and UI_OnHide come back
 * here, are matched to a controller through m_uiRunList and set what is really seen. Taps from two
 * sources are also turned into sounds here.
 */
#include "client/ui/XUIManager.h"

#include <algorithm>

#include "client/core/ask/Sound.h"
#include "client/core/ask/Things.h"
#include "client/core/Forgets.h"
#include "client/core/Helper.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/XUIBaseLogic.h"
#include "client/ui/XUIEventLister.h"
#include "client/ui/XWeUIRoot.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TouchListener.h"

namespace client {

namespace {

// Windows without a class here: they hang where scripts expect them.
constexpr std::pair<int, EUIAnchor> anchorsForScripts[] = {
    {EUIPanel::eServerListUI, EUIAnchor::eCenter},
    {EUIPanel::eCharOper, EUIAnchor::eCenter},
    {EUIPanel::eTargetInfo, EUIAnchor::eTop},
    {EUIPanel::eScenePassed, EUIAnchor::eCenter},
    {EUIPanel::eSelectScene, EUIAnchor::eCenter},
    {EUIPanel::eBagWindow, EUIAnchor::eCenter},
    {EUIPanel::eCursor, EUIAnchor::eCenter},
    {EUIPanel::eCenterMsgTipUI, EUIAnchor::eCenter},
    {EUIPanel::eOpenServerActivityUI, EUIAnchor::eCenter},
    {EUIPanel::eSevenDayUI, EUIAnchor::eCenter},
};

// From this number on a window may be switched off in an edition of the game.
constexpr int firstSwitched = 5201;

// Boards over heads keep their templates here.
constexpr int boards[] = {EUIPanel::ePlayerHead, EUIPanel::eNpcHead, EUIPanel::eTransHead, EUIPanel::eMonsterHead};

int PanelOf(Arguments args) {
    // An event without arguments, or whose first argument is no number, gives 0.
    return args.empty() ? 0 : args[0].To<int>().value_or(0);
}

bool IsOverMainScreen(const XUICtrlBase& controller) {
    const XUIBaseLogic* view = controller.IsValid && controller.IsShow() ? controller.GetLogicUI() : nullptr;
    auto* panel = view ? view->GetComponent<Panel>() : nullptr;
    // The range takes in lowestWindow and leaves out lowestTip, so tips don't count as windows
    // over the main screen.
    return panel && panel->SortingOrder() >= XUIManager::lowestWindow && panel->SortingOrder() < XUIManager::lowestTip;
}

} // namespace

std::vector<WindowEntry>& WindowEntry::All() {
    // Built at the first call, so entries can be added during static initialisation, whichever
    // source file is initialised first.
    static std::vector<WindowEntry> all;
    return all;
}

XUIManager::XUIManager() {
    TouchListener::onSound.AddOnce({this, &XUIManager::OnUIEventHandler});
    XUIEventLister::On_XUIEventListerAudio.AddOnce({this, &XUIManager::OnUIEventHandler});
}

void XUIManager::Init() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler({this, &XUIManager::OnShow}, {EEvent::UI_Show});
    events.AddHandler({this, &XUIManager::OnHide}, {EEvent::UI_Hide});
    events.AddHandler({this, &XUIManager::OnDestory}, {EEvent::UI_Destory});
    events.AddHandler({this, &XUIManager::OnDestoryAll}, {EEvent::UI_DestoryAllUI});
    events.AddHandler({this, &XUIManager::OnToggle}, {EEvent::UI_Toggle});
    events.AddHandler({this, &XUIManager::OnShowBillboard}, {EEvent::UI_ShowBillboard});
    events.AddHandler({this, &XUIManager::OnShowMainUI}, {EEvent::UI_ShowMainUI});
    events.AddHandler({this, &XUIManager::OnHideMainUI}, {EEvent::UI_HideMainUI});
    events.AddHandler({this, &XUIManager::OnHideAllUI}, {EEvent::UI_HideAllUI});
    events.AddHandler({this, &XUIManager::OnUICreated}, {EEvent::UI_OnCreated});
    events.AddHandler({this, &XUIManager::OnBillboardCreated}, {EEvent::UI_OnBillboardCreated});
    events.AddHandler({this, &XUIManager::OnViewShown}, {EEvent::UI_OnShow});
    events.AddHandler({this, &XUIManager::OnViewHidden}, {EEvent::UI_OnHide});

    // Before the loop, so that a registered entry overwrites the anchor given for scripts.
    m_uiLayout.insert(std::begin(anchorsForScripts), std::end(anchorsForScripts));
    for (const WindowEntry& window : WindowEntry::All()) {
        // The first entry with a number keeps it; a later one gets neither a controller nor an
        // anchor.
        if (m_uiLogicList.contains(window.panel)) {
            Helper::LogErrorFormat("two windows have the number {0}; one of them never opens", window.panel);
            continue;
        }
        m_uiLayout[window.panel] = window.anchor;
        m_uiLogicList[window.panel] = window.view;
        std::unique_ptr<XUICtrlBase>& controller = m_uiCtrlList[window.panel] = window.makeController();
        // Replaces the modes that the controller's constructor has set.
        controller->UIMode = window.modes;
    }
    for (const auto& [panel, controller] : m_uiCtrlList)
        m_stepped.push_back(controller.get());
}

void XUIManager::Breathe() {
    for (XUICtrlBase* controller : m_stepped)
        controller->Breathe();
}

void XUIManager::Reset() {
    Forgets::All(Forgetting::ChargeActivity, Forgetting::Rest);
    GlobalData::FubenBuyDoubleTip = false;
    GlobalData::QiFuBuyTip = false;
}

// --- One window ---

XUICtrlBase* XUIManager::GetUIControl(int panel) const {
    auto controller = m_uiCtrlList.find(panel);
    return controller == m_uiCtrlList.end() ? nullptr : controller->second.get();
}

std::vector<int> XUIManager::Panels() const {
    std::vector<int> panels;
    for (const auto& [panel, controller] : m_uiCtrlList) {
        // The boards' controllers keep templates for heads and are no windows to be listed.
        if (std::ranges::find(boards, panel) == std::end(boards))
            panels.push_back(panel);
    }
    return panels;
}

bool XUIManager::IsShow(int panel) const {
    const XUICtrlBase* controller = GetUIControl(panel);
    return controller && controller->IsValid && controller->IsShow();
}

bool XUIManager::IsAnyOpen() const {
    // One window that is seen within the sorting range is enough; those still loading don't count.
    return std::ranges::any_of(m_uiCtrlList, [](const auto& entry) { return IsOverMainScreen(*entry.second); });
}

bool XUIManager::IsMiddleTaken() const {
    return std::ranges::any_of(m_uiCtrlList, [this](const auto& entry) {
        return GetUIAnchor(entry.first) == EUIAnchor::eCenter && IsOverMainScreen(*entry.second);
    });
}

// Unlike IsShow this counts a window that is still loading: wanted and under way, it is open here
// but not yet shown. IsLoading stays set once the view is there, so it is asked only while there
// is none.
bool XUIManager::IsOpen(int panel) const {
    const XUICtrlBase* controller = GetUIControl(panel);
    return controller && controller->IsLogicShow &&
           (controller->IsValid ? controller->IsShow() : controller->IsLoading);
}

bool XUIManager::CheckPanelModel(int panel, int mode) const {
    const XUICtrlBase* controller = GetUIControl(panel);
    return controller && controller->Has(mode);
}

EUIAnchor XUIManager::GetUIAnchor(int panel) const {
    auto anchor = m_uiLayout.find(panel);
    // A number without an anchor gives eUnknow, which keeps it out of the tests for the centre.
    return anchor == m_uiLayout.end() ? EUIAnchor::eUnknow : anchor->second;
}

void XUIManager::OnShow(int, Arguments args) {
    ShowPanel(PanelOf(args), args.size() > 1 ? args[1] : Value());
}

void XUIManager::ShowPanel(int panel, const Value& index) {
    XUICtrlBase* controller = GetUIControl(panel);
    // Numbers up to 5200 skip the switch; from 5201 on IsOpenPanel must agree. A refused request
    // changes nothing, not even CurIndex.
    if (!controller || (panel >= firstSwitched && !XUtil::IsOpenPanel(panel)))
        return;
    // Kept in the controller before any loading, so that the view finds it whenever it arrives.
    controller->CurIndex = index;
    if (controller->Has(UI_MODE_DYNAMIC))
        MakeRoomFor(*controller);
    controller->IsLogicShow = true;
    if (!controller->IsValid) {
        CheckAddToOpenList(panel);
        // A second request during loading renews the index and the wish but starts no second load.
        if (!controller->IsLoading)
            LoadUI(panel, *controller);
        return;
    }
    if (IsHeldBack(*controller)) {
        // The wish is taken back, or IsLogicShow would claim a window that was never shown by this
        // request.
        controller->IsLogicShow = false;
        return;
    }
    if (GetUIAnchor(panel) == EUIAnchor::eCenter)
        PlayShowWinAudio(panel, openSound);
    controller->Show();
    CheckAddToOpenList(panel);
}

// Bypasses UI_Hide: no close sound, and the open list and the show stack stay as they are.
void XUIManager::HideLogically(XUICtrlBase& controller) {
    controller.IsLogicShow = false;
    controller.Hide();
}

// Dynamic windows take each other's place. One that is seen is hidden, even the one being asked
// for, so that it opens afresh; others that aren't seen just lose their wish.
void XUIManager::MakeRoomFor(XUICtrlBase& controller) {
    for (const auto& [panel, other] : m_uiCtrlList) {
        if (!other->Has(UI_MODE_DYNAMIC))
            continue;
        if (other->IsShow())
            HideLogically(*other);
        else if (other.get() != &controller)
            other->IsLogicShow = false; // it may be on its way
    }
    ForgetClosed(); // what stays open below is closed after it
}

void XUIManager::OnHide(int, Arguments args) {
    std::erase(m_uiShowStack, PanelOf(args)); // it doesn't return with the main screen either
    HidePanel(PanelOf(args));
}

void XUIManager::HidePanel(int panel) {
    XUICtrlBase* controller = GetUIControl(panel);
    if (!controller)
        return;
    controller->IsLogicShow = false;
    // Without a view only the wish is withdrawn; there is nothing to hide and no sound to play.
    if (!controller->IsValid)
        return;
    controller->Hide();
    std::erase(m_OpenUIList, panel);
    PlayCloseWinAudio(panel, closeSound);
}

// Hides the view but leaves IsLogicShow set, the open list unchanged and the sound unplayed.
// HideIfShown sends the event and so takes the full way.
void XUIManager::HideUI(int panel) {
    if (IsShow(panel))
        GetUIControl(panel)->Hide();
}

void XUIManager::HideIfShown(int panel) {
    if (IsShow(panel))
        SendEvent(EEvent::UI_Hide, panel);
}

void XUIManager::OnDestory(int, Arguments args) {
    int panel = PanelOf(args);
    // Comes before the sound, because CanPlayAudio says yes to numbers without a controller.
    if (!GetUIControl(panel))
        return;
    PlayCloseWinAudio(panel, closeSound);
    DestroyUI(panel);
}

void XUIManager::OnDestoryAll(int, Arguments) {
    for (const auto& [panel, controller] : m_uiCtrlList) {
        if (!controller->Has(UI_MODE_NOT_DESTROY))
            DestroyUI(panel);
    }
    // Hiding alone would leave the boards their templates; Reset makes controllers based on
    // XUICtrlTemplate let go of them.
    for (int board : boards) {
        if (XUICtrlBase* controller = GetUIControl(board)) {
            HideLogically(*controller);
            controller->Reset();
        }
    }
}

void XUIManager::OnToggle(int, Arguments args) {
    int panel = PanelOf(args);
    XUICtrlBase* controller = GetUIControl(panel);
    if (!controller)
        return;
    // Settles the matter only while there is no view: a first toggle asks for the window and loads
    // it, a second one during loading withdraws the wish without loading again.
    controller->IsLogicShow = !controller->IsLogicShow;
    if (controller->IsValid) {
        controller->Toggle();
        // The controller toggles by what is seen, which may differ from the wish, so the wish is
        // set to the outcome.
        controller->IsLogicShow = controller->IsShow();
        if (!controller->IsShow())
            return;
    } else if (!controller->IsLoading) {
        LoadUI(panel, *controller);
    }
    // Back to the middle, keeping only the depth: a window at (40, 25, 3) goes to (0, 0, 3).
    if (GetUIAnchor(panel) == EUIAnchor::eCenter)
        controller->SetPos({0, 0, controller->GetPos().z});
}

void XUIManager::OnViewShown(int, Arguments args) {
    // The view sends itself as the first argument. An event without arguments, or from a view that
    // isn't in the run list, is passed over.
    auto running = args.empty() ? m_uiRunList.end() : m_uiRunList.find(args[0].As<Object*>());
    if (running != m_uiRunList.end() && running->second && running->second->IsValid)
        running->second->OnShow();
}

void XUIManager::OnViewHidden(int, Arguments args) {
    auto running = args.empty() ? m_uiRunList.end() : m_uiRunList.find(args[0].As<Object*>());
    // The counterpart of OnViewShown: for controllers based on XUICtrlTemplate this is what turns
    // IsViewShow off.
    if (running != m_uiRunList.end() && running->second && running->second->IsValid)
        running->second->OnHide();
}

void XUIManager::OpenOtherUI(int current, int target, const std::vector<int>& index) {
    XEventManager& events = XEventManager::SP();
    // With current 0, or the target itself, nothing is destroyed first.
    if (current != 0 && current != target)
        events.SendEvent(EEvent::UI_Destory, current);
    // These two take the number as a page, not as the index of UI_Show. With index {3} another
    // window gets UI_Show with 3, while the shop gets UI_Show without it and then
    // Shop_LabelchangeOutUI with 3. Numbers after the first aren't used.
    bool opensAtPage = target == EUIPanel::eRolePropUI || target == EUIPanel::eShopSystemUI;
    if (index.empty() || opensAtPage)
        events.SendEvent(EEvent::UI_Show, target);
    else
        events.SendEvent(EEvent::UI_Show, target, index[0]);
    if (index.empty() || !opensAtPage)
        return;
    if (target == EUIPanel::eShopSystemUI) {
        events.SendEvent(EEvent::Shop_LabelchangeOutUI, index[0]);
        return;
    }
    ask::setCharacterPage(index[0]);
    XUICtrlBase* controller = GetUIControl(target);
    // The first request may have been refused or held back, which leaves the wish unset; the
    // window is then asked for once more, with the page chosen.
    if (controller && !controller->IsLogicShow)
        events.SendEvent(EEvent::UI_Show, target);
}

void XUIManager::HandleCameraBlur(int panel, bool isBlurred) {
    // Acts when the blur begins, and just for dynamic windows; its end does nothing here.
    if (isBlurred && CheckPanelModel(panel, UI_MODE_DYNAMIC))
        SendEvent(EEvent::UI_Show, EUIPanel::eReadTip);
}

void XUIManager::ResetAnchorResolution() {
    XWeUIRoot::ResetAnchorResolution();
}

// --- Sounds ---

bool XUIManager::CanPlayAudio(int panel) const {
    // A number without a controller may sound; a known window must be dynamic.
    return !GetUIControl(panel) || CheckPanelModel(panel, UI_MODE_DYNAMIC);
}

void XUIManager::PlayShowWinAudio(int panel, int audioId) {
    if (CanPlayAudio(panel))
        ask::playSound(audioId);
}

void XUIManager::PlayCloseWinAudio(int panel, int audioId) {
    if (CanPlayAudio(panel))
        ask::playSound(audioId);
}

// One tap can arrive from both sources, so the first report in a frame counts. The exchange runs
// before the sound is looked at, so a silent report uses up the frame too: -1 followed by 0 plays
// nothing. Otherwise 0 becomes clickSound and 12 plays as 12.
void XUIManager::OnUIEventHandler(SceneObject*, int, int audioId) {
    // The engine tells of each tap, an XUIEventLister of those that it hears.
    if (std::exchange(m_lastSoundFrame, Frame::Number()) != Frame::Number() && audioId >= 0)
        ask::playSound(audioId == 0 ? clickSound : audioId);
}

DESCRIBE_ENUM(EUIAnchor) {
    MEMBER(eTop_Left);
    MEMBER(eTop);
    MEMBER(eTop_Right);
    MEMBER(eLeft);
    MEMBER(eCenter);
    MEMBER(eRight);
    MEMBER(eBottom_Left);
    MEMBER(eBottom);
    MEMBER(eBottom_Right);
    MEMBER(eWindows);
    MEMBER(eUnknow);
    MEMBER(eCount);
}

DESCRIBE_ENUM(UI_MODE) {
    MEMBER(UI_MODE_NO_OP);
    MEMBER(UI_MODE_DYNAMIC);
    MEMBER(UI_MODE_STATIC_NORMAL);
    MEMBER(UI_MODE_STATIC_SUB_SCENE);
    MEMBER(UI_MODE_STATIC_BATTLE);
    MEMBER(UI_MODE_STATIC_BATTLE_CAMERA);
    MEMBER(UI_MODE_CUTSCENE);
    MEMBER(UI_MODE_NORMAL_CUTSCENE);
    MEMBER(UI_MODE_CHARACTER);
    MEMBER(UI_MODE_NOMAL_MAINUI);
    MEMBER(UI_MODE_NOT_DESTROY);
    MEMBER(UI_MODE_NOT_HIDE);
    MEMBER(UI_MODE_NUM);
}

DESCRIBE(PanelEvent) {
    FIELD(panel);
    FIELD(ui);
}

DESCRIBE(XUIManager) {
    METHOD(Sp);
    METHOD(Init);
    METHOD(Breathe);
    METHOD(Reset);
    METHOD(GetUIControl);
    METHOD(Panels);
    METHOD(IsShow);
    METHOD(IsMiddleTaken);
    METHOD(IsMainUI);
    METHOD(CheckPanelModel);
    METHOD(GetUIAnchor);
    METHOD(GetUISortValue);
    METHOD(CanPlayAudio);
    METHOD(PlayShowWinAudio);
    METHOD(PlayCloseWinAudio);
    METHOD(HandleCameraBlur);
    METHOD(OnClickKeyCodeEscape);
    METHOD(AddScript);
    METHOD(AddLuaUILogic);
    METHOD(AddLuaUIPostion);
    METHOD(setLuaUIMode);
    METHOD(LuaCreateUIPanel);
    METHOD(LuaDestroyUIPanel);
    METHOD(DestroyUI);
    METHOD(LoadBillboardUI);
    METHOD(CreateBillboardUI);
    METHOD(GetUiPrefab);
    METHOD(ResetAnchorResolution);
    METHOD(DestroyHideUI);
    METHOD(ShowMainUI);
    METHOD(HideMainUI);
    METHOD(StoreMainUI);
    METHOD(RestoreMainUI);
    METHOD(ShowUI);
    // The two methods share a name, so the signature picks which one is described.
    OVERLOAD(HideUI, void(XUIManager::*)(UI_MODE));
    OVERLOAD(HideUI, void(XUIManager::*)(int));
    METHOD(HideAllUI);
    METHOD(ClosePopUI);
    METHOD(OpenOtherUI);
    self.Property<&XUIManager::IsMainUIShow>("IsMainUIShow");
    PROPERTY(CanShowUI, CanShowUI, SetCanShowUI);
    FIELD(m_uiRunList);
    FIELD(m_OpenUIList);
    FIELD(m_OpenUI);
}

} // namespace client
