/*
 * Keeps calls of component methods in one list and makes those that are due when Run is given the
 * time. Components come in through their own functions, which turn a method name into a callback
 * and a delay into a due time counted from Frame::Time(). Cancelling only marks entries. Run drops
 * the marked ones after its pass, so its indices stay good while a call schedules or cancels
 * others.
 */
#include "engine/objects/description/NamedCalls.h"

#include <vector>

#include "engine/base/Log.h"
#include "engine/objects/Frame.h"

namespace engine {

namespace {

struct Entry {
    Ref<Component> host;
    Callback<void()> call;
    double due;
    double period;
    bool ended = false;
};

std::vector<Entry> g_entries;

} // namespace

// Doesn't look for duplicates: what is scheduled twice runs twice, and one Cancel ends both.
void NamedCalls::Schedule(Component& host, Callback<void()> call, double due, double period) {
    g_entries.push_back({&host, std::move(call), due, period});
}

void NamedCalls::Cancel(const Component& host, const Callback<void()>& call) {
    for (Entry& entry : g_entries) {
        if (entry.host == &host && entry.call == call)
            entry.ended = true;
    }
}

void NamedCalls::CancelAll(const Component& host) {
    for (Entry& entry : g_entries) {
        if (entry.host == &host)
            entry.ended = true;
    }
}

bool NamedCalls::IsPending(const Component& host, const Callback<void()>& call) {
    for (const Entry& entry : g_entries) {
        if (!entry.ended && entry.host == &host && entry.call == call)
            return true;
    }
    return false;
}

void NamedCalls::Run(double time) {
    // What is scheduled meanwhile waits for the next frame. The list may grow under a running call.
    size_t count = g_entries.size();
    for (size_t i = 0; i < count; ++i) {
        // An entry runs at most once per pass. With due 1.0 and period 0.5, a pass at 2.1 calls it
        // once and sets due to 1.5; later passes catch up.
        if (g_entries[i].ended || g_entries[i].due > time)
            continue;
        // Counting from the last due time keeps the rhythm when frames are long.
        if (g_entries[i].period < 0)
            g_entries[i].ended = true;
        else
            g_entries[i].due += g_entries[i].period;
        // A copy, since the call may schedule others and so move the list's storage. The entry is
        // already updated, so a one-time call isn't pending while it runs and may schedule itself
        // anew.
        Callback<void()> call = g_entries[i].call;
        try {
            call();
        } catch (const std::exception& error) {
            LogException("a scheduled call failed", error);
        }
    }
    std::erase_if(g_entries, [](const Entry& entry) { return entry.ended || !entry.host; });
}

void Component::ScheduleCall(Callback<void()> call, double delay, double period) {
    m_hasCalls = true;
    NamedCalls::Schedule(*this, std::move(call), Frame::Time() + delay, period);
}

void Component::CancelCalls(const Callback<void()>& call) {
    NamedCalls::Cancel(*this, call);
}
bool Component::IsCallPending(const Callback<void()>& call) const {
    return NamedCalls::IsPending(*this, call);
}
void Component::CancelAllCalls() {
    NamedCalls::CancelAll(*this);
}

void Component::CallLater(std::string_view method, double delay) {
    CallRepeating(method, delay, once);
}

void Component::CallRepeating(std::string_view method, double delay, double period) {
    ScheduleCall(Callback<void()>(CallByName(this, std::string(method))), delay, period);
}

void Component::CancelCalls(std::string_view method) {
    // Finds the entry only because callbacks built from the same component and name compare equal.
    CancelCalls(Callback<void()>(CallByName(this, std::string(method))));
}

bool Component::IsCallPending(std::string_view method) const {
    return IsCallPending(Callback<void()>(CallByName(const_cast<Component*>(this), std::string(method))));
}

} // namespace engine
