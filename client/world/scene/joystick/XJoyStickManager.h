// Steers the main player by the stick, and tells those who want to know. The server can bar it for a while; whoever
// walks by it then stands still.
#pragma once

#include "client/core/Singleton.h"
#include "engine/objects/Callback.h"

namespace client {

class XJoyStickManager : public XSingleton<XJoyStickManager> {
    DESCRIBED(XJoyStickManager, Object)

public:
    using MoveCallback = Callback<void(Vector2 direction)>;

    // Across and up the screen, fully at a length of 1; zero while nobody steers.
    const Vector2& MoveDir() const { return m_movedir; }
    bool IsJoyStickPushed() const { return m_isPushed; }

    // Called in each frame while he is steered. An equal one is kept once.
    void RegEvent(MoveCallback onMove) { m_onMove.AddOnce(std::move(onMove)); }
    void UnRegEvent(const MoveCallback& onMove) { m_onMove.Remove(onMove); }

    // A bar ends by itself after so many seconds; without any, with the next touch.
    void SetJoyStickCanHold(bool canHold, int seconds);

    // From the stick, in each frame and at the end.
    void Steer(const Vector2& direction);
    void Stop();

private:
    CallbackList<void(Vector2)> m_onMove;
    Vector2 m_movedir{0};
    bool m_isPushed = false;
    bool m_canHold = true;
    int64_t m_barEnd = 0; // by the server's time
};

} // namespace client
