// Opens and closes all windows. Whoever wants one sends its number:
//
//     SendEvent(EEvent::UI_Show, EUIPanel::eShopSystemUI);
//
// The manager fetches the window's template, puts a copy where the window belongs, gives it its view and tells its
// controller. UI_Show, UI_Hide, UI_Destory and their kin stand in schema/core/EEvent.txt; Window.h tells how a window
// makes itself known. A window that can't be had is told in the log, and can be asked for again.
//
// XUIManagerLoad.cpp has all about templates and views, XUIManagerGroups.cpp what concerns many windows at once.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "client/core/Singleton.h"
#include "client/core/XEventManager.h"
#include "client/resources/ResourceManager.h"
#include "client/ui/Window.h"
#include "client/ui/XUICtrlBase.h"
#include "ui/EUIPanel.h"

namespace client {

// What a script hears when the window that it asked for is there.
struct PanelEvent {
    int panel = 0;
    Value ui; // as the scripts' own "FindUI" knows it

    static void Describe(ClassBuilder<PanelEvent>& self);
};

class XUIManager : public XSingleton<XUIManager> {
    DESCRIBED(XUIManager, Object)

public:
    static constexpr int firstScriptWindow = 5200;
    // Sorting orders: of windows, above the main screen, and of the tips above them.
    static constexpr int lowestWindow = 10, lowestTip = 20;
    static constexpr int openSound = 20003;
    static constexpr int closeSound = 20002;
    static constexpr int clickSound = 20012;

    XUIManager();

    // Once, before any window.
    void Init();
    void Breathe();

    // When the player goes back to the login: what Forgetting names from ChargeActivity to Mount.
    void Reset();

    // --- One window ---
    XUICtrlBase* GetUIControl(int panel) const;
    std::vector<int> Panels() const; // all but the boards over heads
    bool IsShow(int panel) const;
    // Whether any lies over the main screen, so that news about the player would come between.
    bool IsAnyOpen() const;
    // Whether one of them is in the player's way until he closes it, as the chat at the side is not.
    bool IsMiddleTaken() const;
    bool IsMainUI(int panel) const { return CheckPanelModel(panel, UI_MODE_NOMAL_MAINUI); }
    bool CheckPanelModel(int panel, int mode) const;
    EUIAnchor GetUIAnchor(int panel) const;
    int GetUISortValue(int panel) const { return 0; }
    void HideUI(int panel);
    void HideIfShown(int panel); // UI_Hide makes a sound in any case
    // From one window to another, which may open at a page.
    void OpenOtherUI(int current, int target, const std::vector<int>& index);

    // --- Sounds ---
    bool CanPlayAudio(int panel) const;
    void PlayShowWinAudio(int panel, int audioId);
    void PlayCloseWinAudio(int panel, int audioId);
    // Every tap: 0 is the usual click, below 0 silence.
    void OnUIEventHandler(SceneObject* object, int kind, int audioId);

    // --- Groups ---
    // Shows all windows of a group and hides the others, but for one.
    void ShowUI(UI_MODE mode, int spared);
    void HideUI(UI_MODE mode);
    void HideAllUI();
    void ClosePopUI(); // all but the main screen
    void HideMainUI();
    void ShowMainUI();
    void StoreMainUI(std::vector<int>& panels) const;
    void RestoreMainUI(const std::vector<int>& panels);
    bool IsMainUIShow() const { return m_isMainUIShow; }
    // While it is off, no window of the main screen opens.
    bool CanShowUI() const { return m_isCanShowPanel; }
    void SetCanShowUI(bool can) { m_isCanShowPanel = can; }

    void OnClickKeyCodeEscape();
    // What is no longer open leaves the list of the back key.
    void ForgetClosed();
    void HandleCameraBlur(int panel, bool isBlurred);
    // Moves what hangs at the sides out of the notch.
    void ResetAnchorResolution();

    // --- Templates and views ---
    void DestroyUI(int panel);
    void DestroyHideUI(); // all that are not seen
    void LoadBillboardUI(int panel);
    void CreateBillboardUI(Object* windowTemplate, int panel);
    // A small template: itself when it is there already, for the caller to copy. Else none, and a copy comes with the
    // callback, named and below the parent.
    SceneObject* GetUiPrefab(uint32_t id, SceneObject* parent, const std::string& name,
                             Callback<void(SceneObject*)> callback, bool);

    // --- For scripts, which make their own windows known ---
    Component* AddScript(int panel, SceneObject* instance);
    void AddLuaUILogic(int panel);
    void AddLuaUIPostion(int panel, EUIAnchor anchor);
    void setLuaUIMode(int panel, const std::vector<int>& modes);
    // Has the window ready without showing it.
    void LuaCreateUIPanel(int panel, Callback<void(PanelEvent)> callback);
    void LuaDestroyUIPanel(int panel) { DestroyUI(panel); }

    std::unordered_map<Ref<Object>, Ref<XUICtrlBase>> m_uiRunList; // the controller of each view
    std::vector<int> m_OpenUIList;                                 // what the back key closes, the last one first
    std::vector<Ref<XUICtrlBase>> m_OpenUI;                        // for scripts

private:
    // Handlers of the window events.
    void OnShow(int evt, Arguments args);
    void OnHide(int evt, Arguments args);
    void OnDestory(int evt, Arguments args);
    void OnDestoryAll(int evt, Arguments args);
    void OnToggle(int evt, Arguments args);
    void OnShowBillboard(int evt, Arguments args);
    void OnShowMainUI(int evt, Arguments args);
    void OnHideMainUI(int evt, Arguments args);
    void OnHideAllUI(int evt, Arguments args);
    void OnUICreated(int evt, Arguments args);
    void OnBillboardCreated(int evt, Arguments args);
    void OnViewShown(int evt, Arguments args);
    void OnViewHidden(int evt, Arguments args);

    void ShowPanel(int panel, const Value& index);
    void HidePanel(int panel);
    void HideLogically(XUICtrlBase& controller);
    // A window that others give way to takes the whole stage.
    void MakeRoomFor(XUICtrlBase& controller);
    void ShowCreated(int panel, XUICtrlBase& controller);
    bool IsHeldBack(const XUICtrlBase& controller) const {
        return !m_isCanShowPanel && controller.Has(UI_MODE_NOMAL_MAINUI);
    }
    // Seen, or on its way.
    bool IsOpen(int panel) const;
    void CheckAddToOpenList(int panel);

    void LoadUI(int panel, XUICtrlBase& controller);
    void CreateUI(Object* windowTemplate, int panel);
    // The window's object with its view, hidden; none, with an error line, when it can't be made.
    XUIBaseLogic* CreateView(Object* windowTemplate, int panel, bool isForScript);
    SceneObject* Instantiate(Object* windowTemplate, int panel);
    void Begin(int panel, XUICtrlBase& controller, XUIBaseLogic& view);
    void FailToLoad(int panel);
    void TellWaiting(int panel);

    std::map<int, std::unique_ptr<XUICtrlBase>> m_uiCtrlList;
    std::map<int, EUIAnchor> m_uiLayout;
    std::map<int, const ClassInfo*> m_uiLogicList;
    std::vector<XUICtrlBase*> m_stepped;                              // scripted windows step by themselves
    std::vector<int> m_uiShowStack;                                   // windows of the main screen that return with it
    std::map<int, std::vector<Callback<void(PanelEvent)>>> m_waiting; // scripts that asked for a window
    bool m_isMainUIShow = true;
    bool m_isCanShowPanel = true;
    int64_t m_lastSoundFrame = -1;
};

} // namespace client
