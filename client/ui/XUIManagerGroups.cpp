// Many windows at once: the main screen, the groups of scenes, and the back key.
#include <algorithm>

#include "client/core/ask/Places.h"
#include "client/core/ask/Program.h"
#include "client/core/Helper.h"
#include "client/ui/XUIManager.h"
#include "tables/XCfgPannelNoClose.h"

namespace client {

// Shows and hides windows in bulk by walking the controllers and testing their mode flags.
// HideMainUI notes what it hides in m_uiShowStack, and ShowMainUI uses that list up, so the main
// screen returns as it was left. The back key walks m_OpenUIList from its end, and when no window
// takes the key, the game ends.
void XUIManager::ShowUI(UI_MODE mode, int spared) {
    for (const auto& [panel, controller] : m_uiCtrlList) {
        // A dynamic window is hidden here even when it is the spared one, which only the second
        // loop passes over.
        if (controller->Has(UI_MODE_DYNAMIC))
            HideLogically(*controller);
    }
    for (const auto& [panel, controller] : m_uiCtrlList) {
        if (panel == spared)
            continue;
        // The group is tested first, so a window that also has UI_MODE_NO_OP is shown; one outside
        // the group with that flag is left alone by this loop.
        if (controller->Has(mode))
            ShowPanel(panel, {});
        else if (!controller->Has(UI_MODE_NO_OP))
            HideLogically(*controller);
    }
}

void XUIManager::HideUI(UI_MODE mode) {
    for (const auto& [panel, controller] : m_uiCtrlList) {
        if (controller->IsShow() && controller->Has(mode))
            HideLogically(*controller);
    }
}

void XUIManager::OnHideAllUI(int, Arguments) {
    HideAllUI();
}

void XUIManager::HideAllUI() {
    for (const auto& [panel, controller] : m_uiCtrlList) {
        if (!controller->Has(UI_MODE_NOT_HIDE) && panel != EUIPanel::eLoadSceneUI)
            HideLogically(*controller);
    }
}

void XUIManager::ClosePopUI() {
    for (const auto& [panel, controller] : m_uiCtrlList) {
        if (!controller->Has(UI_MODE_NOMAL_MAINUI))
            HidePanel(panel);
    }
}

// --- The main screen ---

void XUIManager::OnHideMainUI(int, Arguments args) {
    if (!args.empty() && args[0].To<bool>().value_or(false))
        HideMainUI();
}

void XUIManager::HideMainUI() {
    std::vector<int> shown;
    StoreMainUI(shown);
    // A second call while the main screen is hidden stops here, or its list would replace the one
    // that ShowMainUI needs.
    if (!m_isMainUIShow || shown.empty())
        return;
    m_uiShowStack = shown;
    for (int panel : shown)
        HidePanel(panel);
    m_isMainUIShow = false;
}

void XUIManager::OnShowMainUI(int, Arguments) {
    ShowMainUI();
}

void XUIManager::ShowMainUI() {
    // The list is emptied before the first window opens, so each entry is used once. A window
    // neither valid nor loading is dropped, not loaded anew.
    for (int panel : std::exchange(m_uiShowStack, {})) {
        XUICtrlBase* controller = GetUIControl(panel);
        if (controller && controller->IsValid)
            ShowPanel(panel, {});
        else if (controller && controller->IsLoading)
            controller->IsLogicShow = true; // shows once it is there
    }
    m_isMainUIShow = true;
}

void XUIManager::StoreMainUI(std::vector<int>& panels) const {
    panels.clear();
    for (const auto& [panel, controller] : m_uiCtrlList) {
        if (controller->IsLogicShow && controller->Has(UI_MODE_NOMAL_MAINUI))
            panels.push_back(panel);
    }
}

void XUIManager::RestoreMainUI(const std::vector<int>& panels) {
    m_uiShowStack.insert(m_uiShowStack.end(), panels.begin(), panels.end());
}

// --- The back key ---

void XUIManager::CheckAddToOpenList(int panel) {
    if (GetUIAnchor(panel) != EUIAnchor::eCenter ||
        !XCfgPannelNoCloseMgr::SP().Where<&XCfgPannelNoClose::Pannelid>(panel).empty())
        return;
    // A window listed already keeps its place and does not move to the end.
    if (std::find(m_OpenUIList.begin(), m_OpenUIList.end(), panel) != m_OpenUIList.end())
        return;
    Helper::LogFormat("新增Pannel id:{0}", panel);
    m_OpenUIList.push_back(panel);
}

void XUIManager::ForgetClosed() {
    std::erase_if(m_OpenUIList, [this](int panel) { return !IsOpen(panel); });
}

void XUIManager::OnClickKeyCodeEscape() {
    ForgetClosed();
    // Before the player is in the world, only boxes in front of its windows can be closed.
    bool isInWorld = ask::hasEnteredGameScene();
    // With 7 and 9 listed, 9 is asked first. If it declines in the world, it is destroyed and 7
    // stays; before the world, 7 is asked next.
    for (size_t i = m_OpenUIList.size(); i-- > 0;) {
        int panel = m_OpenUIList[i];
        if (GetUIControl(panel)->OnBackKey())
            return;
        if (isInWorld) {
            std::erase(m_OpenUIList, panel);
            SendEvent(EEvent::UI_Destory, panel);
            return;
        }
    }
    // Nothing lies over the main screen, but something may have unfolded there.
    bool hasFolded =
        isInWorld && std::ranges::any_of(m_uiCtrlList, [](const auto& entry) {
            // OnBackKey may act as well as answer, so it is asked last, of shown windows only, and
            // the search ends at the first that takes the key.
            return entry.second->Has(UI_MODE_NOMAL_MAINUI) && entry.second->IsShow() && entry.second->OnBackKey();
        });
    if (hasFolded)
        return;
    Helper::Log("Quit Game!");
    ask::exitGame();
}

} // namespace client
