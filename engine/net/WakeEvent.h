// Ends a wait for sockets from another thread.
#pragma once

namespace engine {

class WakeEvent {
public:
    WakeEvent();
    ~WakeEvent();
    WakeEvent(const WakeEvent&) = delete;
    WakeEvent& operator=(const WakeEvent&) = delete;

    // Stays set until Clear. Any thread.
    void Set();
    void Clear();

    // Readable while it is set, for `poll`.
    int Handle() const { return m_handle; }

private:
    int m_handle;
};

} // namespace engine
