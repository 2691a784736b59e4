// Servers for a client whose frames pass faster than the line carries anything. Otherwise they would see players fly,
// and what they say would come a few frames later on a busy machine.
#pragma once

#include <chrono>
#include <functional>
#include <thread>

#include "client/net/NetSession.h"
#include "sandbox/all/Sandbox.h"

namespace client {

inline void AwaitLine(const std::function<bool(const NetSession&)>& isThrough) {
    const NetSession& session = NetSession::Instance();
    for (int i = 0; i < 100'000 && session.IsAlive() && !session.IsGivenUp() && !isThrough(session); ++i)
        std::this_thread::sleep_for(std::chrono::microseconds(100));
}

// The client's own line among those of others. None while they have yet to hear something that it has said.
inline sandbox::Line* LineOf(const NetSession& session, const sandbox::GameServer& server) {
    for (const auto& visitor : server.Visitors()) {
        if (visitor->line.Received() == session.Sent())
            return &visitor->line;
    }
    return nullptr;
}

// Once per frame. They hear all that the client has said, and it hears their answers in the same frame. What has left
// it may still be on its way: the phone carries it when it finds the time.
inline void StepServers(sandbox::Sandbox& servers) {
    servers.Step(); // a new line carries nothing before they have taken it
    auto stepUntil = [&](const std::function<bool(const NetSession&)>& isThrough) {
        AwaitLine([&](const NetSession& session) {
            if (isThrough(session))
                return true;
            servers.Step();
            return false;
        });
    };
    stepUntil([](const NetSession& session) { return !session.HasUnsent(); });
    stepUntil(
        [&](const NetSession& session) { return LineOf(session, servers.game) || servers.game.Visitors().empty(); });
    AwaitLine([&](const NetSession& session) {
        const sandbox::Line* line = LineOf(session, servers.game);
        return !line || session.Received() >= line->Sent();
    });
}

} // namespace client
