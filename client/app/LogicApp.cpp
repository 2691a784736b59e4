#include "client/app/LogicApp.h"

#include <cmath>

#include "client/app/Turns.h"
#include "client/app/XLogicWorld.h"
#include "client/boot/GameEntry.h"
#include "client/boot/helpers/DebugConsole.h"
#include "client/boot/StringTable.h"
#include "client/boot/TinyUIManager.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Program.h"
#include "client/core/Helper.h"
#include "client/core/time/TimerManager.h"
#include "client/core/time/XTimerManager.h"
#include "client/core/XEventManager.h"
#include "client/resources/AssetNodeManager.h"
#include "client/resources/background/XDownloadManager.h"
#include "client/resources/ResourceManager.h"
#include "client/resources/start/AppLoader.h"
#include "client/tables/XDBConfigManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/MobileUtil.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/XUIManager.h"
#include "client/ui/XWeUIRoot.h"
#include "engine/input/Input.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/phone/Device.h"
#include "engine/widgets/inputs/TextInput.h"
#include "tables/XCfgGameParam.h"

namespace client {

namespace {

constexpr float tickPeriod = 0.2f;         // seconds
constexpr double measurement = 0.5;        // seconds
constexpr int measurementsInAverage = 129; // game parameter
constexpr int checksBeforeQuestion = 5;

Ref<LogicApp> g_app;

void ShowProgress(float progress) {
    TinyUIManager::Instance().SetLoadingProgress(progress, StringTable::STR_6);
}

void CheckBackKey() {
    bool isAndroid = TheDevice().kind == DeviceKind::Android;
    bool isTyping = TextInput::Editing() != nullptr;
    if ((isAndroid && Input::WasReleased(Key::Escape)) || (!isTyping && Input::WasReleased(Key::BackQuote)))
        XUIManager::SP().OnClickKeyCodeEscape();
}

// The managers of the folders to the left, which can't know of turns.
const Turn g_startDownloads(AppStart::XDownloadManager, [] { XDownloadManager::Init(true); });
const Turn g_startAssets(AppStart::AssetNodeManager, [] { AssetNodeManager::Init(); });
const Turn g_startTables(AppStart::XDBConfigManager, [] { XDBConfigManager::SP().Init(); });
const Turn g_startWindows(AppStart::XUIManager, [] { XUIManager::SP().Init(); });

const Turn g_backKey(AppFrame::BackKey, CheckBackKey);
const Turn g_timers(AppFrame::TimerManager, [] { TimerManager::SP().Update(static_cast<float>(Frame::Delta())); });
const Turn g_gameTimers(AppFrame::XTimerManager, [] { XTimerManager::SP().Breathe(); });
const Turn g_events(AppFrame::XEventManager, [] { XEventManager::SP().Breathe(); });
const Turn g_windows(AppFrame::XUIManager, [] { XUIManager::SP().Breathe(); });
const Turn g_resources(AppFrame::ResourceManager, [] { ResourceManager::Update(); });
const Turn g_frameRate(AppFrame::FrameRate, [] { LogicApp::SP()->CalcFPS(); });
const Turn g_test(AppFrame::ClientTest, ClientTest::update);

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

// --- The start ---

void LogicApp::OnStart() {
    Helper::Log("logicapp start");
    UIRoot = Owner().GetComponentBelow<XWeUIRoot>(true);
    if (SceneObject* camera = Owner().Find("Camera_Main"))
        MainCamera = camera->GetComponent<Camera>();
    if (SceneObject* camera = Owner().Find("Camera_2DUI"))
        UICamera = camera->GetComponent<Camera>();
    GlobalData::G_LogicApp = this;
    GlobalData::G_Main2dCamera = UICamera.Get();

    UserDefine.MainCameraRotateSpeed = 500;
    UserDefine.MainCameraCurveSpeed = UserDefine.MainCameraScrollSpeed = 1;
    UserDefine.MainCameraYCurve = Curve({{0, 1}, {1, 0}});
    ChooseFrameRate();

    Helper::Log("LogicApp Startup...");
    TinyUIManager::Instance().ShowLoadingUI(true);
    ShowProgress(0.1f);
    Turn<AppStart>::All();
    ResourceManager::LoadConfig([self = Ref(this)](bool isLoaded) {
        if (!self)
            return;
        if (isLoaded)
            self->StartRoutine(self->LoadBuildSettings());
        else
            self->Fail("LoadConfig error", StringTable::STR_83);
    });
}

void LogicApp::ChooseFrameRate() {
    const Device& device = TheDevice();
    IsLowDevice = device.kind == DeviceKind::Android && device.memory <= 1024;
    bool isWeak = device.processors < 8 || device.graphicsMemory <= 399;
    Frame::SetTargetRate(IsLowDevice ? 30 : isWeak ? 35 : 40);
}

void LogicApp::Fail(const char* reason, const std::string& text) {
    Helper::LogError(reason);
    TinyUIManager::Instance().ShowMessageBoxNoCancel([](SceneObject*) { Frame::Quit(); }, {}, text);
}

// The language of the tables depends on them.
Routine LogicApp::LoadBuildSettings() {
    co_await AppLoader::LoadServerCfg();
    LoadLua();
}

// The scripts run before the tables are loaded, since they may bring tables of their own.
void LogicApp::LoadLua() {
    ShowProgress(0.2f);
    AppLoader::LoadLuaAb([this](bool isLoaded) {
        if (!isLoaded) {
            Fail("load lua error", StringTable::STR_82); // the next start fetches what is damaged
            return;
        }
        m_luaRuntime = std::make_unique<ScriptRuntime>(&XUtil::loadFileWithSuffix);
        m_luaRuntime->Start("main");
        LoadDB();
    });
}

void LogicApp::LoadDB() {
    ShowProgress(0.3f);
    AppLoader::LoadDBConfig([this](bool isLoaded) {
        if (!isLoaded) {
            Fail("load db error", StringTable::STR_82);
            return;
        }
        SendEvent(EEvent::DBFileLoadReady);
        CoroutineManager::StartCoroutine(Init());
    });
}

Routine LogicApp::Init() {
    ShowProgress(0.4f);
    if (GameEntry::Instance().CheckNetReachable)
        co_await WaitForNetwork();
    ShowProgress(0.7f);
    co_await AppLoader::PreloadAsset();
    ShowProgress(0.8f);
    CoroutineManager::StartCoroutine(Tick());
    AppLoader::StartCrashReports();
    Helper::LogFormat("crash reports go to {0}, channel {1}", AppLoader::m_testinAppid, AppLoader::m_chanelId);
    ShowProgress(0.9f);
    co_await Until([] { return ask::hasItemIcons(); });
    co_await XLogicWorld::SP().LoadFristResource();
    if (!XLogicWorld::SP().HasLoginWindow()) {
        Fail("there is no login window", StringTable::STR_82);
        co_return;
    }
    ShowProgress(0.95f);
    XLogicWorld::SP().LoadLoginScene();
    co_await Until([] { return MobileUtil::SceneSate == ESceneState::eSceneLoaded; });
    m_hasStarted = true;
    Helper::Log("^^-----LogicApp Init OK.-----^^");
}

// After some tries the player is asked at each one whether he wants to go on waiting.
Routine LogicApp::WaitForNetwork() {
    for (int checks = 0;; ++checks) {
        if (checks >= checksBeforeQuestion) {
            Helper::LogError("network is not reachable.");
            TinyUIManager::Instance().HideWaitTip();
            XLogicWorld::SP().ExitGame();
        }
        if (MobileUtil::NetAvailable())
            co_return;
        co_await Seconds(0.5);
    }
}

Routine LogicApp::Tick() {
    GCTime = static_cast<float>(Frame::RealTime());
    for (;;) {
        co_await Seconds(tickPeriod);
        Turn<AppTick>::All();
    }
}

// --- Every frame ---

void LogicApp::OnFrame() {
    Turn<AppFrame>::All();
}

void LogicApp::CalcFPS() {
    double delta = Frame::Delta();
    if (delta <= 0)
        return;
    m_timeLeft -= delta;
    m_rates += Frame::TimeScale() / delta;
    ++m_frames;
    if (m_timeLeft > 0)
        return;
    m_nFps = static_cast<int>(std::nearbyint(m_rates / m_frames));
    m_timeLeft = measurement;
    m_rates = m_frames = 0;

    if (!XLogicWorld::SP().HasEnterGameScene) {
        m_checks = m_fpsSum = 0;
        return;
    }
    if (!m_checkInterval) {
        const XCfgGameParam* parameter = XCfgGameParamMgr::SP().GetConfig(measurementsInAverage);
        m_checkInterval = parameter ? static_cast<int>(parameter->Value()) : 0;
    }
    if (*m_checkInterval <= 0)
        return;
    m_fpsSum += m_nFps;
    if (++m_checks < *m_checkInterval)
        return;
    SendEvent(EEvent::AverageFpsChange, m_fpsSum / m_checks);
    m_checks = m_fpsSum = 0;
}

void LogicApp::RecycleMemory() {
    Bundle::UnloadUnused();
    GCTime = static_cast<float>(Frame::RealTime());
}

void LogicApp::CheckLowDeviceStartup() {
    if (GameEntry::Instance().BlackCamera && !XLogicWorld::SP().Loading())
        GameEntry::Instance().AdaptiveBlackScreenCamera(false, 0);
    ask::showMainPlayer();
}

void LogicApp::OnSceneLoaded() {
    XLogicWorld::SP().OnSceneLoaded();
}

void LogicApp::OnQuit() {
    XLogicWorld::SP().Destroy();
}

DESCRIBE(LogicApp) {
    METHOD(SP);
    FIELD(MainCamera);
    FIELD(UICamera);
    FIELD(UserDefine);
    self.Field<&ServerList::s_all>("ServerList").readOnly = true;
    FIELD(UIRoot);
    FIELD(IsLowDevice);
    FIELD(GCTime);
    FIELD(GC_INTERVAL);
    FIELD(GC_BIG_INTERVAL);
    FIELD(GC_TINY_INTERVAL);
    PROPERTY(FPS, FPS, SetFPS);
    METHOD(RecycleMemory);
    METHOD(CheckLowDeviceStartup);
    METHOD(RestartLuaMain);
}

} // namespace client
