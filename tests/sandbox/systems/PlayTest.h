// A server in whose world people play over lines of their own.
#pragma once

#include <gmock/gmock.h>

#include "sandbox/server/Command.h"
#include "sandbox/systems/Session.h"
#include "tests/sandbox/systems/Traveller.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/PackedGame.h"

namespace sandbox {

class PlayTest : public testing::Test {
protected:
    PlayTest() {
        engine::UsePackedGame();
        server->Open();
    }

    Traveller& SignIn(uint32_t number) {
        Traveller& traveller = *travellers.emplace_back(std::make_unique<Traveller>(*server, number));
        EXPECT_TRUE(Until([&] { return traveller.place != 0; }));
        Step();
        traveller.told.clear(); // how newcomers are greeted
        return traveller;
    }
    void Step() {
        engine::Clock::Step(World::stepSeconds);
        server->Step();
        for (const auto& traveller : travellers)
            traveller->Step(World::stepSeconds);
    }
    bool Until(const std::function<bool()>& condition, double seconds = 60) {
        for (double time = 0; time < seconds && !condition(); time += World::stepSeconds)
            Step();
        return condition();
    }
    // All that was asked for has been answered.
    void Wait(double seconds = 0.2) {
        Until([] { return false; }, seconds);
    }
    void Tell(const std::string& command) { EXPECT_EQ(RunCommand(*server, command), ""); }
    void GoTo(int place, engine::Vector2 position) {
        Tell(fmt::format("go {} {} {}", place, position.x, position.y));
        Wait(0.5);
    }
    // With what it has saved. Nobody is signed in any more.
    void StartServerAgain() {
        std::string saved = server->state.Save();
        travellers.clear();
        server = std::make_unique<GameServer>();
        server->Open();
        EXPECT_TRUE(server->state.Load(saved));
    }

    client::CleanWorld world;
    std::unique_ptr<GameServer> server = std::make_unique<GameServer>();
    std::vector<std::unique_ptr<Traveller>> travellers;
};

} // namespace sandbox
