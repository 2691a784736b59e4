// Handlers of events that are taken back together, such as those of an open window.
#pragma once

#include "client/core/XEventManager.h"

namespace client {

class Listening {
public:
    void Add(const XEventManager::XGlobalEventHandler& handler, const std::vector<int>& events) {
        XEventManager::SP().AddHandler(handler, events);
        for (int event : events)
            m_heard.push_back({handler, event});
    }
    void End() {
        for (const Heard& heard : std::exchange(m_heard, {}))
            XEventManager::SP().DelHandler(heard.handler, heard.event);
    }

private:
    struct Heard {
        XEventManager::XGlobalEventHandler handler;
        int event;
    };
    std::vector<Heard> m_heard;
};

} // namespace client
