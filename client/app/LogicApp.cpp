#include "client/app/LogicApp.h"

#include "client/boot/StringTable.h"
#include "client/boot/TinyUIManager.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/resources/AssetNodeManager.h"
#include "client/resources/ResourceManager.h"
#include "client/resources/start/AppLoader.h"
#include "client/tables/XDBConfigManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/XUIManager.h"
#include "engine/input/Input.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/phone/Device.h"

namespace client {

namespace {

constexpr int firstWindow = 61100; // the workbench

Ref<LogicApp> g_app;

void ShowProgress(float progress) {
    TinyUIManager::Instance().SetLoadingProgress(progress, StringTable::STR_6);
}

} // namespace

LogicApp* LogicApp::SP() {
    return g_app.Get();
}

void LogicApp::OnCreate() {
    g_app = this;
    Owner().SurviveSceneLoads();
    Scene::SetApplicationObject(&Owner());
    CoroutineManager::Init(*this);
}

void LogicApp::OnStart() {
    TinyUIManager::Instance().ShowLoadingUI(true);
    ShowProgress(0.1f);
    InitGameMgr();
    ResourceManager::LoadConfig([this](bool isLoaded) { LoadLua(isLoaded); });
}

void LogicApp::InitGameMgr() {
    AssetNodeManager::Init();
    XDBConfigManager::SP().Init();
    // There is no world to enter yet: windows behave as they do in one.
    ask::hasEnteredGameScene.AnswerWith([] { return true; });
    ask::exitGame.AnswerWith([] { Frame::Quit(); });
    XUIManager::SP().Init();
}

// The scripts run before the tables are loaded, since they may bring tables of their own.
void LogicApp::LoadLua(bool hasManifest) {
    if (!hasManifest) {
        Helper::LogError("LoadConfig error");
        return;
    }
    ShowProgress(0.2f);
    AppLoader::LoadLuaAb([this](bool) {
        m_scripts = std::make_unique<ScriptRuntime>(&XUtil::loadFileWithSuffix);
        m_scripts->Start("main");
        LoadDB();
    });
}

void LogicApp::LoadDB() {
    ShowProgress(0.3f);
    AppLoader::LoadDBConfig([this](bool isLoaded) {
        if (!isLoaded) {
            Helper::LogError("load db error");
            return;
        }
        XEventManager::SP().SendEvent(EEvent::DBFileLoadReady);
        CoroutineManager::StartCoroutine(Init());
    });
}

Routine LogicApp::Init() {
    ShowProgress(0.5f);
    co_await AppLoader::LoadServerCfg();
    ShowProgress(0.7f);
    co_await AppLoader::PreloadAsset();
    ShowProgress(0.95f);
    XEventManager::SP().SendEvent(EEvent::UI_Show, firstWindow);
    co_await Until([] { return XUIManager::SP().IsShow(firstWindow); });
    TinyUIManager::Instance().ShowLoadingUI(false);
    m_hasStarted = true;
}

void LogicApp::OnFrame() {
    bool isAndroid = TheDevice().kind == DeviceKind::Android;
    if (Input::WasReleased(Key::BackQuote) || (isAndroid && Input::WasReleased(Key::Escape)))
        XUIManager::SP().OnClickKeyCodeEscape();
}

DESCRIBE(LogicApp) {}

} // namespace client
