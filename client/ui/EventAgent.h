// Brings events to the handlers of a window, and keeps them while it is closed.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <vector>

#include "client/core/XEventManager.h"

namespace client {

class EventAgent {
public:
    using Handler = XEventManager::XGlobalEventHandler;

    // Of each event the newest ones are kept; a window that is never opened must not fill the memory.
    static constexpr size_t mostHeld = 1000;

    // `isThere` says whether the window has its view. Handlers rely on it, and each may close the window.
    explicit EventAgent(std::function<bool()> isThere) : m_isThere(std::move(isThere)) {}

    // True when it is the first handler of that event. An equal one is registered once.
    bool Register(int evt, Handler handler);
    // To all handlers, in the order of their registration. An error in one is logged, the others still run.
    void Tell(int evt, Arguments args) const;
    void Hold(int evt, Arguments args);
    // Tells what was held, in the order in which it came. What comes after the window has closed again is forgotten.
    void Replay();

private:
    struct HeldEvent {
        uint64_t number; // of all events that were held
        std::vector<Value> args;
    };
    struct Event {
        std::vector<Handler> handlers;
        std::vector<HeldEvent> held; // once full, the oldest gives its place to the newest
        size_t oldest = 0;
    };

    std::function<bool()> m_isThere;
    std::map<int, Event> m_events;
    uint64_t m_heldCount = 0;
};

} // namespace client
