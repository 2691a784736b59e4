// The one connection to the game server, as the main thread sees it. It is used again for every connect.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "client/core/data/ByteBuffer.h"
#include "client/net/ISocketListener.h"
#include "client/net/NetConnection.h"

namespace client {

// Main thread only, except `send`.
class NetWorker {
public:
    NetWorker() = default;
    NetWorker(const NetWorker&) = delete;
    NetWorker& operator=(const NetWorker&) = delete;

    // Begins to connect, after closing what was there. The listener hears the rest from OnTick. The first log
    // function stays for good; the time-out is in seconds of game time.
    void init(const std::string& ip, int32_t port, engine::Ref<ISocketListener> listener, AyscLogFun logFun,
              float timeOut);

    // Queues a message body, from any thread. Without a connection it waits for the next one. A body that does not
    // fit into one block of packets is refused: false, with an error in the log.
    bool send(std::shared_ptr<ByteBuffer> buffer);
    // Whether messages are still on their way out of the phone.
    bool HasUnsent();
    // Bytes of this connection, the handshake included, that OnTick can take over.
    size_t Received() const { return m_queues.received; }
    size_t Sent() const { return m_queues.sent; }
    // How often its thread has slept for a whole cycle without being woken.
    size_t IdleCycles() const { return m_queues.idleCycles; }

    // Once per frame: raises what has happened since and takes over the received bodies. False without a usable
    // connection.
    bool OnTick();

    // On request: nobody hears of it, and everything queued is dropped. Otherwise the connection counts as lost: the
    // listener hears of it, and what is queued leaves over the next one.
    void Close(bool request);

    bool isConnected() const { return m_connection && m_connection->IsConnected(); }
    // The connection has failed or was lost. The next OnTick closes it.
    bool IsGivenUp() const { return m_connection && m_connection->NeedsClose(); }
    emNetStatus NetState() const { return m_queues.state; }
    // Why the last attempt was given up.
    const std::string& Exception() const { return m_exception; }

    // The received bodies that OnTick took over, for the session to take out.
    std::vector<std::shared_ptr<ByteBuffer>>& GetDataQueue() { return m_processQueue; }

    // Time of the last traffic in milliseconds.
    int64_t AccessTime() const { return m_queues.accessTime; }
    void SetAccessTime(int64_t time) { m_queues.accessTime = time; }

private:
    void TakeReceived();
    void DropQueued();

    NetQueues m_queues;
    std::unique_ptr<NetConnection> m_connection; // changed under the send lock, since `send` wakes it
    int m_attempt = 0;                           // changes with every connect and close
    std::vector<std::shared_ptr<ByteBuffer>> m_processQueue;

    engine::Ref<ISocketListener> m_listener;
    float m_timeOut = 10;
    double m_reqStartTime = 0;
    bool m_connectCallback = false; // this attempt's onConnected was raised
    bool m_hasNotity = false;       // and its onEnterNormalSession
    std::string m_exception;
};

} // namespace client
