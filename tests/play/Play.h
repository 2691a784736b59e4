// The client with servers of its own, played by taps:
//
//     TEST_F(Play, …) {
//         Enter("ada");        // signs in, makes a character, and stands in the first town
//         Run("kick ada");     // what the sandbox is told
//     }
#pragma once

#include "client/net/NetSession.h"
#include "client/program/way_in/WayIn.h"
#include "sandbox/all/Sandbox.h"
#include "sandbox/phone/AccountPhone.h"
#include "sandbox/server/Command.h"
#include "tests/client/ui/GameTest.h"

namespace client {

class Play : public GameTest {
protected:
    void SetUp() override {
        [[maybe_unused]] static const bool isJoined = [] {
            Frame::Join(Stage::Answers, [] {
                AwaitLine();
                if (s_servers)
                    s_servers->Step();
            });
            return true;
        }();
        ASSERT_TRUE(sandbox.Open());
        s_servers = &sandbox;
        Start();
    }
    void TearDown() override {
        EndClient(); // before its servers go
        s_servers = nullptr;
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
    // They hear nothing and say nothing, but their lines stand.
    void LetServersSleep(bool isAsleep) { s_servers = isAsleep ? nullptr : &sandbox; }
    std::string Run(std::string_view command) { return sandbox::RunCommand(sandbox.game, command); }

    std::shared_ptr<sandbox::AccountPhone> phone = std::make_shared<sandbox::AccountPhone>();
    sandbox::Sandbox sandbox;

private:
    // Frames of a test pass faster than the client sends, and its servers would see players fly.
    static void AwaitLine() {
        const NetSession& session = NetSession::Instance();
        for (int i = 0; i < 100 && session.IsAlive() && session.HasUnsent(); ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }

    static inline ::sandbox::Sandbox* s_servers = nullptr; // of the test that runs
};

} // namespace client
