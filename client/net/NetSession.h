// The main thread's side of the connection: raises its events and hands received messages to the game, no longer per
// frame than the frame can bear.
#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <string>

#include "client/net/IMessageHandler.h"
#include "client/net/NetWorker.h"

namespace client {

class NetSession {
public:
    static constexpr int64_t MaxQueueProcessTime = 40; // ms per frame for messages
    static constexpr int64_t H_INTERVAL = 32000;       // ms without traffic until the handler is told

    static NetSession& Instance();
    ~NetSession() { Dispose(); }

    // Throws when there is a handler already.
    bool init(engine::Ref<IMessageHandler> handler);
    void connect(const std::string& host, int32_t port, AyscLogFun logFun);
    void disconnect();
    // False when the message is refused: it is too large, or there was no connect before.
    bool send(std::shared_ptr<ByteBuffer> buffer);
    // Whether messages are still on their way out, and how many bytes of this connection have come and left. Whoever
    // steps a server himself knows by these when it is the other side's turn.
    bool HasUnsent() const { return m_tcp && m_tcp->HasUnsent(); }
    // The connection's thread has given it up, and nothing moves any more, though it counts as alive until `notify`.
    bool IsGivenUp() const { return m_tcp && m_tcp->IsGivenUp(); }
    size_t Received() const { return m_tcp ? m_tcp->Received() : 0; }
    size_t Sent() const { return m_tcp ? m_tcp->Sent() : 0; }
    // How often the network thread has slept for a whole cycle without being woken.
    size_t IdleCycles() const { return m_tcp ? m_tcp->IdleCycles() : 0; }

    // Also reads as normal after a loss, until the next connection begins its handshake.
    emNetStatus NetState() const { return m_tcp ? m_tcp->NetState() : EM_NET_IDLE; }
    bool IsAlive() const { return m_tcp && m_tcp->isConnected(); }
    // When anything last went either way, in milliseconds of the engine's clock.
    int64_t LastTraffic() const { return m_tcp ? m_tcp->AccessTime() : 0; }

    // Once per frame. At least one message is handled when there is any.
    void notify();

    // Closes the connection and forgets the handler; `init` begins anew.
    void Dispose();

private:
    void CheckIdle();
    void HandleMessages();

    engine::Ref<IMessageHandler> m_handler;
    std::shared_ptr<NetWorker> m_tcp;
    std::deque<std::shared_ptr<ByteBuffer>> m_msgQueue; // outlives connections
};

} // namespace client
