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
    for (int i = 0; i < 1000 && session.IsAlive() && !isThrough(session); ++i)
        std::this_thread::sleep_for(std::chrono::microseconds(100));
}

// Once per frame. They hear all that the client has said, and it hears their answers in the same frame.
inline void StepServers(sandbox::Sandbox& servers) {
    AwaitLine([](const NetSession& session) { return !session.HasUnsent(); });
    servers.Step();
    const auto& visitors = servers.game.Visitors();
    size_t sent = visitors.empty() ? 0 : visitors.back()->line.Sent();
    AwaitLine([sent](const NetSession& session) { return session.Received() >= sent; });
}

} // namespace client
