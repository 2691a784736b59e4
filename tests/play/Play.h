// The client with servers of its own, played by taps:
//
//     TEST_F(Play, …) {
//         Enter("ada");        // signs in, makes a character, and stands in the first town
//         Run("kick ada");     // what the sandbox is told
//     }
#pragma once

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
    static inline ::sandbox::Sandbox* s_servers = nullptr; // of the test that runs
};

} // namespace client
