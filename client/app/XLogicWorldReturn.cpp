#include "client/app/LoginHandlerImpl.h"
#include "client/app/PlatformSDKInterface.h"
#include "client/app/Turns.h"
#include "client/app/XLogicWorld.h"
#include "client/core/ask/Boxes.h"
#include "client/core/ask/GameText.h"
#include "client/core/Forgets.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/resources/ResourceManager.h"
#include "client/resources/start/AppLoader.h"
#include "client/ui/XUIManager.h"
#include "engine/objects/Frame.h"
#include "engine/phone/VoiceService.h"

namespace client {

namespace {

constexpr int reallyQuit = 45; // of the string table

const Turn g_endNetwork(WorldEnded::XNetworkManager, [] {
    if (XLogicWorld::SP().NetManager)
        XLogicWorld::SP().NetManager->DisconnectServer(true);
});
const Turn g_endPools(WorldEnded::ResourceManager, [] { ResourceManager::SceneClear(); });

} // namespace

void XLogicWorld::ClearWorld() {
    if (HasEnterGameScene)
        Forgets::All(Forgetting::Stories, Forgetting::Things);
    Forgets::All(Forgetting::Entities, Forgetting::Actors);
    XUIManager::SP().Reset();
    for (int event : {EEvent::Quest_EmptyQuest, EEvent::Chat_Clear, EEvent::ClearEmail, EEvent::LuaDataClean})
        SendEvent(event);
}

// The connection ends, and with it all that could sign the player in again.
void XLogicWorld::GoToLogin() {
    Turn<ToLogin>::All();
    if (LastSceneID == LoginSceneID)
        SendEvent(EEvent::Login_ShowUi);
    else
        SendEvent(EEvent::UI_Show, EUIPanel::eReadTip);
    if (NetManager)
        NetManager->DisconnectServer(false);
    LoadLoginScene();
}

void XLogicWorld::ReStartAccount() {
    ClearWorld();
    Readying = HasEnterGameScene = HasSdkLogin = false;
    LoginProc().OnClearAccount();
    GoToLogin();
    if (AppLoader::m_useSdk)
        PlatformSDKInterface::Instance().ClearLastTypeData();
}

void XLogicWorld::ReturnSelServer() {
    LoginProc().ChangeActor();
    ClearWorld();
    Readying = HasEnterGameScene = false;
    HasSdkLogin = true;
    GoToLogin();
}

void XLogicWorld::OnRequestSwitchAccount() {
    if (AppLoader::m_useSdk)
        PlatformSDKInterface::Instance().SwitchLogin(); // it answers with ReStartAccount
    else
        ReStartAccount();
}

void XLogicWorld::ReStartRole() {
    LoginProc().ChangeActor();
    ClearWorld();
    Readying = HasEnterGameScene = false;
    IsSwitchRole = true;
    LoginProc().Login();
}

void XLogicWorld::BackLogin() {
    Turn<ToLogin>::All();
    Readying = HasEnterGameScene = false;
    Forgets::All(Forgetting::Entities, Forgetting::Actors);
    SendEvent(EEvent::Chat_Clear);
    SendEvent(EEvent::ClearEmail);
    SendEvent(EEvent::UI_Hide, EUIPanel::eChooseCharacterUI);
    LoadLoginScene();
}

// Behind the order that destroys all windows, which LoadLoginScene has left to the next frame.
void XLogicWorld::TellAtLogin(const std::string& text) {
    XEventManager::SP().QueueEvent(EEvent::MessageBoxWithNoCancel, Value(), Value(), text);
}

// --- The end ---

void XLogicWorld::ExitGame() {
    // The platform's answer reaches the login window; before there is one, nobody would hear it.
    PlatformSDKInterface& platform = PlatformSDKInterface::Instance();
    bool isPlatformAsked = AppLoader::m_useSdk && platform.OnMessageBoxLogout && platform.Logout();
    if (!isPlatformAsked)
        OnMessageBoxLogout();
}

void XLogicWorld::OnMessageBoxLogout() {
    AskPlayer(ask::text(reallyQuit), {this, &XLogicWorld::QuitDelegate});
}

void XLogicWorld::QuitDelegate(SceneObject*) {
    Helper::Log("QuitDelegate");
    RealExit();
}

void XLogicWorld::RealExit() {
    Helper::Log("the player leaves the game");
    VoiceService::Current().LogOut();
    VoiceService::Current().Release();
    LoginProc().BeforLogout(true);
    Frame::Quit();
}

void XLogicWorld::Destroy() {
    if (std::exchange(m_isDestroying, true))
        return;
    Helper::Log("ObjectManager.RemoveAllObject");
    Turn<WorldEnded>::Only(WorldEnded::XObjectManager);
    ObjectManager = nullptr;
    Helper::Log("NetManager.DisconnectServer");
    Turn<WorldEnded>::Only(WorldEnded::XNetworkManager);
    Helper::Log("XResourceManager.Clear");
    for (WorldEnded place :
         {WorldEnded::ResourceManager, WorldEnded::SkillManager, WorldEnded::XMainPlayer, WorldEnded::XSceneManager})
        Turn<WorldEnded>::Only(place);
    SkillManager = MainPlayer = SceneManager = nullptr;
    Helper::Log("Destroy Finish");
}

} // namespace client
