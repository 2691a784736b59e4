// The whole client with the packed game, right after its start. The workbench is open, as it would be in a place of the
// game.
#pragma once

#include "client/app/LogicApp.h"
#include "client/app/XLogicWorld.h"
#include "client/boot/TinyUIManager.h"
#include "client/core/ask/Functions.h"
#include "client/core/ask/Sound.h"
#include "client/core/XEventManager.h"
#include "client/resources/BuildConfiguration.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/ui/XUIManager.h"
#include "engine/base/ThreadPool.h"
#include "engine/bundles/SceneLoader.h"
#include "engine/driver/WidgetDriver.h"
#include "engine/input/Input.h"
#include "engine/phone/Preferences.h"
#include "engine/phone/ScriptedPhone.h"
#include "sandbox/web/Products.h"
#include "sandbox/web/ResourceServer.h"
#include "sandbox/web/ServerList.h"
#include "tests/client/boot/ScriptedUpdate.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/PackedGame.h"

namespace client {

class GameTest : public testing::Test {
protected:
    GameTest() {
        // What is loaded in the background is there with the next frame, however busy the machine is.
        static const JoinsFrame isJoined(Stage::Destroys, [] { ThreadPool::Wait(std::chrono::milliseconds(100)); });
        UsePackedGame();
        MobileUtil::SetDataPath({}); // the folders are new for each test
        Preferences::SetInt("GameLang", 10);
    }
    void SetUp() override {
        auto phone = std::make_shared<ScriptedPhone>();
        phone->Answer("initSDK", [](Arguments) { return Value(); });
        phone->Answer("get_param", [](Arguments) { return Value("{}"); });
        StartClient(phone);
        ask::isFunctionOpen.AnswerWith([](int) { return true; }); // or somebody would have to do quests first
        ASSERT_TRUE(StepUntil([] { return XUIManager::SP().IsShow(EUIPanel::eLoginUI); }));
        Send(EEvent::UI_Destory, EUIPanel::eLoginUI);
        XLogicWorld::SP().HasEnterGameScene = true;
        Send(EEvent::UI_Show, workbench);
        ASSERT_TRUE(StepUntil([] { return XUIManager::SP().IsShow(workbench); }));
    }
    // Up to where the login begins.
    void StartClient(std::shared_ptr<PhoneSide> phone) {
        BeginClient(std::move(phone));
        ASSERT_TRUE(StepUntil(LogicApp::HasStarted));
        ask::playSound.AnswerWith([](int id) { s_sounds.push_back(id); });
        s_sounds.clear();
    }
    // The rest follows with the next frames.
    void BeginClient(std::shared_ptr<PhoneSide> phone) {
        [[maybe_unused]] static const bool isLoaded = Bundle::Load(PackedGame() + "/assets/boot/art.asset") &&
                                                      Bundle::Load(PackedGame() + "/assets/boot/start.asset");
        BuildConfiguration::Replace("PLATFORM_AUTH_URL", GateUrl());
        Phone::SetSide(std::move(phone));
        IStartUpdate::SetInstance(std::make_unique<ScriptedUpdate>());
        world.Expect("myName.txt"); // the package has no name of its own
        SceneLoader::Load("InitScene");
    }
    // Its threads answer until then. Left to the program's end, they would use libraries that are gone.
    static void TearDownTestSuite() { s_web.reset(); }
    void EndClient() {
        TinyUIManager::Instance().Hide();
        MobileUtil::SceneSate = ESceneState::eSceneIdle;
        InputEvents::Reset();
        Phone::SetSide(nullptr);
        world.End();
    }
    ~GameTest() override { EndClient(); }

    // Of the servers that the client finds.
    virtual std::string GateUrl() {
        if (!s_web) {
            s_web = std::make_unique<sandbox::ResourceServer>(PackedGame() + "/assets");
            // With a game behind it, that answers these in the player's language.
            s_web->Web().AnswerBy("/gate/vkrt_serverlist.php", [](const sandbox::WebServer::Request&) {
                return sandbox::WebServer::Reply{.body = sandbox::WriteServerList(7000, {}, 0)};
            });
            s_web->Web().AnswerBy("/gate//product.php", [](const sandbox::WebServer::Request& request) {
                return sandbox::WebServer::Reply{.body = sandbox::ListProducts(request.Parameter("paytype"), 0)};
            });
            s_web->Web().AnswerBy("/gate//notice.php", [](const sandbox::WebServer::Request& request) {
                sandbox::Announcements news = s_web->News();
                return sandbox::WebServer::Reply{.body = request.Parameter("type") == "ver" ? news.Version(0)
                                                                                            : news.WriteBoard(0)};
            });
            s_web->Start();
        }
        return s_web->AuthUrl();
    }

    template <class... Args>
    static void Send(int event, Args&&... args) {
        XEventManager::SP().SendEvent(event, std::forward<Args>(args)...);
    }
    // Within a second after its template is there; ready to be tapped.
    static bool Shows(int panel) {
        const XUICtrlBase* controller = XUIManager::SP().GetUIControl(panel);
        StepUntil([controller] { return !controller || !controller->IsLogicShow || controller->IsValid; });
        for (int i = 0; i < 30 && !XUIManager::SP().IsShow(panel); ++i)
            StepFor(1.0 / 30);
        bool isShown = XUIManager::SP().IsShow(panel);
        StepFor(0.2); // it fades in
        return isShown;
    }
    static void OpenWindow(int panel) {
        Send(EEvent::UI_Show, panel);
        if (!Shows(panel))
            throw DriverError("window " + std::to_string(panel) + " doesn't show");
    }
    // With time for what workers bring.
    static void StepFor(double seconds) {
        engine::StepFor(seconds, 1.0 / 30, [] { std::this_thread::sleep_for(std::chrono::milliseconds(1)); });
    }
    static void PressBack() {
        WidgetDriver::PressBack();
        StepFor(0.1);
    }
    static long Count(int sound) { return std::count(s_sounds.begin(), s_sounds.end(), sound); }

    static constexpr int workbench = 61100;

    CleanWorld world;
    static inline std::vector<int> s_sounds;
    static inline std::unique_ptr<sandbox::ResourceServer> s_web;
};

} // namespace client
