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
    // Without any connect before, the message is dropped.
    void send(std::shared_ptr<ByteBuffer> buffer);

    // Also reads as normal after a loss, until the next connection begins its handshake.
    emNetStatus NetState() const { return m_tcp ? m_tcp->NetState() : EM_NET_IDLE; }
    bool IsAlive() const { return m_tcp && m_tcp->isConnected(); }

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
