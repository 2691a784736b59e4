#include "client/world/scene/XSceneData.h"

#include "client/app/LogicApp.h"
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
    if (XSceneManager::SP().PreSceneType == ESceneType::ClientScene)
        RestoreCamera();
}

void XSceneData_Normal::OnLeaveScene() {
    XUIManager::SP().SetCanShowUI(false);
    XUIManager::SP().HideAllUI();
    StoreCamera();
}

void XSceneData_Normal::StoreCamera() {
    if (!LogicApp::SP() || !LogicApp::SP()->MainCamera)
        return;
    const SceneObject& camera = LogicApp::SP()->MainCamera->Owner();
    m_camPosition = camera.LocalPosition();
    m_camRotation = camera.LocalRotation();
}

void XSceneData_Normal::RestoreCamera() const {
    if (!LogicApp::SP() || !LogicApp::SP()->MainCamera)
        return;
    SceneObject& camera = LogicApp::SP()->MainCamera->Owner();
    camera.SetLocalPosition(m_camPosition);
    camera.SetLocalRotation(m_camRotation);
}

void XSceneData_CharScene::OnLoaded() {
    XEventManager::SP().SendEvent(EEvent::UI_Show, EUIPanel::eCharOper);
    XUIManager::SP().ShowUI(UI_MODE_CHARACTER, nobody);
    IsDone = true; // nobody walks there
}

} // namespace client
