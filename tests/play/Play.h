// The client with servers of its own, played by taps:
//
//     TEST_F(Play, …) {
//         Enter("ada");        // signs in, makes a character, and stands in the first town
//         Run("kick ada");     // what the sandbox is told
//         TapGround(95, 60);
//     }
#pragma once

#include "client/net/ServerParams.h"
#include "client/program/way_in/WayIn.h"
#include "client/world/entities/XGameObject.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/XCameraLogic.h"
#include "client/world/scene/XSceneManager.h"
#include "client/world/scene/XTouchEventGate.h"
#include "sandbox/all/Sandbox.h"
#include "sandbox/phone/AccountPhone.h"
#include "sandbox/server/Command.h"
#include "sandbox/systems/Session.h"
#include "tests/client/ui/GameTest.h"
#include "tests/play/Servers.h"

namespace client {

class Play : public GameTest {
protected:
    void SetUp() override {
        [[maybe_unused]] static const bool isJoined = [] {
            Frame::Join(Stage::Answers, [] {
                if (s_servers)
                    StepServers(*s_servers);
            });
            return true;
        }();
        ASSERT_TRUE(sandbox.Open());
        s_servers = &sandbox;
        phone->payments = sandbox.resources.PaymentUrl();
        Run("stories off");
        Run("quests off");
        Start();
    }
    void TearDown() override {
        EndClient(); // before its servers go
        s_servers = nullptr;
        ServerList::Read("<none/>"); // or the next test's client looks for these servers first
    }

    // What its line hasn't carried yet would keep the next client's frames waiting.
    void EndClient() {
        NetSession::Instance().disconnect();
        GameTest::EndClient();
    }
    // Up to the login window.
    void Start() {
        StartClient(phone);
        WayIn::AwaitLogin();
    }
    // As after the program has ended; accounts and the device's memory stay.
    void StartAgain() {
        EndClient();
        Start();
    }
    std::string GateUrl() override { return sandbox.resources.AuthUrl(); }

    static void Enter(const std::string& account) {
        WayIn::SignIn(account);
        WayIn::EnterWorld();
    }
    static void SignOut() {
        XLogicWorld::SP().ReStartAccount();
        WayIn::AwaitLogin();
    }
    static bool IsAtLogin() { return WayIn::Sees(WayIn::startButton) && XLogicWorld::SP().IsInLoginScene(); }

    // Takes the player to a place, and to a spot there if need be: "2001 60 20".
    void Go(const std::string& where) {
        Run("go " + where);
        AwaitPlace(std::stoi(where));
    }
    // He stands there and sees it.
    static void AwaitPlace(int place) {
        WayIn::Await(fmt::format("place {}", place).c_str(), [place] {
            return XSceneManager::SP().LoadedSceneId == place && MobileUtil::SceneSate == ESceneState::eSceneLoaded &&
                   !XLogicWorld::SP().HasShowLoading;
        });
    }

    // What he carries and wears.
    static XItemManager& Things() { return XMainPlayer::Get()->ItemManager(); }
    static int CountOf(int item) { return Things().GetItemCountByDataID(static_cast<uint32_t>(item)); }
    void Give(int item, int count = 1) {
        int all = CountOf(item) + count;
        Run(fmt::format("give {} {}", item, count));
        WayIn::Await("what was given", [=] { return CountOf(item) >= all; });
    }

    // The player as his server knows him.
    ::sandbox::Player& ServersPlayer() { return *sandbox.game.Part<::sandbox::Sessions>().All().back()->player; }
    // They hear nothing and say nothing, but their lines stand.
    void LetServersSleep(bool isAsleep) { s_servers = isAsleep ? nullptr : &sandbox; }
    // He comes back by himself and goes on, but his client has missed what happened.
    void WhileHisLineIsBroken(const std::function<void()>& act) {
        int port = sandbox.game.Port();
        sandbox.game.Refuse();
        sandbox.game.CutAll();
        WayIn::Await("the end of the line", [this] { return sandbox.game.Visitors().empty(); });
        act();
        ASSERT_TRUE(sandbox.game.Open(port));
    }
    std::string Run(std::string_view command) { return sandbox::RunCommand(sandbox.game, command); }

    // A widget, and what follows in a moment.
    static void Tap(const std::string& path) {
        WidgetDriver::Tap(path);
        StepFor(0.1);
    }
    // Somebody or something in the world. An error when he is out of sight, or something else would take the tap.
    static void Tap(XGameObject& entity) {
        SceneObject* body = entity.Avatar() ? entity.Avatar()->Master()->SelfObject.Get() : nullptr;
        auto* collider = body ? body->GetComponentBelow<Collider>() : nullptr;
        if (!collider)
            throw DriverError(entity.Name() + " has no body that could be tapped");
        TapWorld(collider->WorldBounds().Center(),
                 [&](const XTouchEventGate::Picked& picked) { return picked.behaviour->Listener() == &entity; });
    }
    static void TapGround(float x, float z) {
        TapWorld({x, XSceneManager::SP().GetExactHeightAt(x, z), z}, [](const XTouchEventGate::Picked& picked) {
            return picked.behaviour->BehaType == EBehaviourType::e_BehaviourType_Terrain;
        });
    }

    std::shared_ptr<sandbox::AccountPhone> phone = std::make_shared<sandbox::AccountPhone>();
    sandbox::Sandbox sandbox;

private:
    static void TapWorld(const Vector3& place, const std::function<bool(const XTouchEventGate::Picked&)>& isMeant) {
        Vector3 point = XCameraLogic::SP().mainCamera->WorldToViewport(place);
        if (point.z < 0 || std::min(point.x, point.y) < 0 || std::max(point.x, point.y) > 1)
            throw DriverError("what shall be tapped is out of sight");
        Vector2 pixel = XCameraLogic::SP().mainCamera->ViewportToScreen(point);
        std::string taker = WidgetDriver::TakerAt(pixel);
        XTouchEventGate::Picked picked = XTouchEventGate::PickAt(pixel);
        if (taker.empty() && picked.behaviour && isMeant(picked))
            return WidgetDriver::TapAt(pixel);
        if (taker.empty() && picked.behaviour)
            taker = picked.behaviour->Owner().Path();
        throw DriverError("a tap on the world touches " + (taker.empty() ? "nothing" : taker));
    }

    static inline ::sandbox::Sandbox* s_servers = nullptr; // of the test that runs
};

} // namespace client
