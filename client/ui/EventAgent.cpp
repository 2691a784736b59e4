/*
 * Keeps handlers and held arguments for each event number. Register creates the entry, Tell calls
 * its handlers at once, and Hold stores arguments until Replay passes them to Tell. An event
 * without an entry is dropped by both Tell and Hold, so handlers must be registered before
 * anything can be kept for them.
 */
#include "client/ui/EventAgent.h"

#include <algorithm>

namespace client {

bool EventAgent::Register(int evt, Handler handler) {
    std::vector<Handler>& handlers = m_events[evt].handlers;
    if (std::find(handlers.begin(), handlers.end(), handler) != handlers.end())
        return false;
    handlers.push_back(std::move(handler));
    return handlers.size() == 1;
}

void EventAgent::Tell(int evt, Arguments args) const {
    auto event = m_events.find(evt);
    if (event == m_events.end())
        return;
    // The copy keeps the loop valid when the list grows; a handler added meanwhile is first called
    // by the next Tell.
    std::vector<Handler> handlers = event->second.handlers; // one may register another
    for (const Handler& handler : handlers) {
        // Asked again before each handler, because the one before may have closed the window.
        if (!m_isThere())
            return;
        try {
            handler(evt, args);
        } catch (const std::exception& error) {
            LogException(fmt::format("a handler of event {} failed", evt), error);
        }
    }
}

void EventAgent::Hold(int evt, Arguments args) {
    auto found = m_events.find(evt);
    if (found == m_events.end())
        return;
    Event& event = found->second;
    if (event.held.size() < mostHeld) {
        std::vector<Value> kept(args.begin(), args.end()); // not braces: values take anything
        event.held.push_back({m_heldCount++, std::move(kept)});
        return;
    }
    // The full list is used as a ring: the 1001st event overwrites place 0, and place 1 is then
    // the oldest.
    HeldEvent& oldest = event.held[event.oldest];
    oldest.number = m_heldCount++;
    oldest.args.assign(args.begin(), args.end());
    event.oldest = (event.oldest + 1) % mostHeld;
}

void EventAgent::Replay() {
    // Everything is taken out before the first handler runs, so what a handler causes to be held
    // goes into an empty list and isn't replayed in this round.
    std::vector<std::pair<int, HeldEvent>> held;
    for (auto& [evt, event] : m_events) {
        for (HeldEvent& one : event.held)
            held.emplace_back(evt, std::move(one));
        event.held.clear();
        event.oldest = 0;
    }
    // The lists are separate for each event and a full one may start in its middle; only the
    // running number restores the common order.
    std::sort(held.begin(), held.end(), [](const auto& a, const auto& b) { return a.second.number < b.second.number; });
    for (auto& [evt, event] : held) {
        for (Value& argument : event.args) {
            if (argument.Kind() == ValueKind::Object && !argument.DescribedClass())
                argument = Value(); // whom it was about is gone by now
        }
        Tell(evt, event.args);
    }
}

} // namespace client
