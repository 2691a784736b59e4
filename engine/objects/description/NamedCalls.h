// Calls of component methods at a later time. Components schedule them; see Component::CallLater.
#pragma once

#include "engine/objects/Component.h"

namespace engine {

class NamedCalls {
public:
    // A period below 0 means once.
    static void Schedule(Component& host, Callback<void()> call, double due, double period);
    static void Cancel(const Component& host, const Callback<void()>& call);
    static void CancelAll(const Component& host);
    static bool IsPending(const Component& host, const Callback<void()>& call);

    // Runs what is due at this game time.
    static void Run(double time);
};

} // namespace engine
