// Keeps events for an owner that is not ready yet, such as a window whose objects are still being made.
#pragma once

#include <map>
#include <vector>

#include "client/core/XEventManager.h"

namespace client {

class EventCache : public Object {
    DESCRIBED(EventCache, Object)

public:
    using BoolDelegate = Callback<bool()>;

    // Tells whether the owner is ready. Without it nothing is ever delivered.
    void SetBoolDelegate(BoolDelegate del) { m_BoolDelegate = std::move(del); }

    void RegEventAgent_CheckCreated(int evt, XEventManager::XGlobalEventHandler handler);

    // Delivers what was kept; the owner calls it once it is ready. What then still can't be delivered is dropped.
    void FireEvent();

private:
    struct HeldEvent {
        int evt;
        std::vector<Value> args;
    };

    void OnEventCreated(int evt, Arguments args);

    BoolDelegate m_BoolDelegate;
    std::map<int, CallbackList<void(int, Arguments)>> m_CheckCreatedHandler;
    std::vector<HeldEvent> m_CreatedHandlerHold;
};

} // namespace client
