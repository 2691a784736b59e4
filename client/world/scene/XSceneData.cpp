#include "client/world/scene/XSceneData.h"

#include "client/ui/XUIManager.h"
#include "client/world/scene/XSceneManager.h"

namespace client {

namespace {

constexpr int nobody = 6000; // no window has this number

} // namespace

void XSceneData_Normal::OnLoaded() {
    XUIManager& windows = XUIManager::SP();
    XSceneManager::SP().SetTerrainRoad(*this);
    windows.SetCanShowUI(true);
    if (XLogicWorld::SP().HasEnterGameScene) {
        windows.RestoreMainUI(m_uiShowStack);
        XEventManager::SP().QueueUIEvent(EEvent::UI_ShowMainUI);
    } else {
        windows.ShowUI(UI_MODE_STATIC_NORMAL, nobody);
        windows.StoreMainUI(m_uiShowStack);
    }
}

void XSceneData_Normal::OnLeaveScene() {
    XUIManager::SP().SetCanShowUI(false);
    XUIManager::SP().HideAllUI();
}

void XSceneData_CharScene::OnLoaded() {
    SendEvent(EEvent::UI_Show, EUIPanel::eCharOper);
    XUIManager::SP().ShowUI(UI_MODE_CHARACTER, nobody);
    IsDone = true; // nobody walks there
}

} // namespace client
