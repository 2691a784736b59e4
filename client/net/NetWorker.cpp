/*
 * Owns the current connection and turns its flags into listener calls on the main thread. Queued
 * packets and received bodies live in queues that outlast a connection, so a lost one can be
 * followed by another without losing what still waits there. A counter changes with every connect
 * and close, and OnTick compares it after listener calls to see whether its attempt is still the
 * current one.
 */
#include "client/net/NetWorker.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/objects/Frame.h"

namespace client {

void NetWorker::init(const std::string& ip, int32_t port, engine::Ref<ISocketListener> listener, AyscLogFun logFun,
                     float timeOut) {
    if (m_connection)
        Close(true);
    if (!m_queues.log)
        m_queues.log = std::move(logFun);
    m_listener = listener;
    m_timeOut = timeOut;
    m_reqStartTime = engine::Frame::Time();
    m_connectCallback = m_hasNotity = false;
    // Reset before the new thread starts, as that thread writes these values; the old one has been
    // joined.
    m_queues.isWriting = false;
    m_queues.received = 0;
    m_queues.sent = 0;
    ++m_attempt;
    auto connection = std::make_unique<NetConnection>(m_queues, ip, port);
    std::lock_guard guard(m_queues.sendMutex);
    m_connection = std::move(connection);
}

bool NetWorker::send(std::shared_ptr<ByteBuffer> buffer) {
    constexpr uint8_t header[PacketHeader::size] = {};
    if (!buffer)
        return false;
    // The largest body has 10223 bytes, which makes a packet of 10239.
    if (PacketHeader::size + buffer->length() >= NetConnection::MAX_SEND_BUFF_SIZE) {
        engine::LogError("A message of {} bytes is too large to be sent", buffer->length());
        return false;
    }
    std::shared_ptr<ByteBuffer> packet = ByteBuffer::allocate();
    // Sixteen zero bytes hold the place that encryptPacket fills when the packet leaves.
    packet->append(header);
    packet->append(buffer->Unread());
    ByteBuffer::release(buffer);

    std::lock_guard guard(m_queues.sendMutex);
    m_queues.packets.push_back(std::move(packet));
    // The lock keeps Close from taking the connection away during the wake.
    if (m_connection)
        m_connection->Wake();
    return true;
}

bool NetWorker::HasUnsent() {
    std::lock_guard guard(m_queues.sendMutex);
    return !m_queues.packets.empty() || m_queues.isWriting;
}

bool NetWorker::OnTick() {
    const int attempt = m_attempt; // a listener may end it
    if (isConnected() && !m_connectCallback) {
        // Set before the call: a listener that begins another attempt resets the flag, and setting
        // it afterwards would swallow the new attempt's onConnected.
        m_connectCallback = true;
        if (m_listener)
            m_listener->onConnected();
    }
    if (attempt == m_attempt && isConnected() && !IsGivenUp() && m_connection->HasSentKey() && !m_hasNotity) {
        m_hasNotity = true;
        if (m_listener)
            m_listener->onEnterNormalSession();
    }
    // Also runs without a connection, so bodies that arrived before a loss still reach the
    // session.
    TakeReceived();
    if (attempt != m_attempt || !m_connection)
        return m_connection != nullptr;
    if (IsGivenUp()) {
        Close(false);
        return false;
    }
    if (m_connection->IsConnecting() && engine::Frame::Time() - m_reqStartTime > m_timeOut + 1) {
        m_exception = fmt::format("no answer within {} s", m_timeOut + 1);
        m_queues.Log(m_exception);
        if (m_listener)
            m_listener->onConnectionError();
        // The listener may have closed this attempt or begun another, which must not be closed
        // here.
        if (attempt == m_attempt)
            Close(true);
        return false;
    }
    return true;
}

void NetWorker::TakeReceived() {
    std::lock_guard guard(m_queues.recvMutex);
    // Swapped only when the session has emptied its side. Otherwise bodiesSize stays, and the
    // network thread can notice the backlog.
    if (m_processQueue.empty()) {
        m_processQueue.swap(m_queues.bodies);
        m_queues.bodiesSize = 0;
    }
}

void NetWorker::Close(bool request) {
    ++m_attempt;
    m_queues.Log("networker close");
    std::unique_ptr<NetConnection> connection;
    {
        std::lock_guard guard(m_queues.sendMutex);
        // Only the pointer is moved under the lock. The network thread takes the same lock, so
        // joining it while holding the lock could block both for good.
        connection = std::move(m_connection);
    }
    if (connection) {
        m_queues.Log(connection->IsRunning() ? "wait stop thread 1" : "work  thread is not run");
        connection.reset();
        m_queues.Log("wait stop thread 2");
    }
    // Dropped after the join, when the old thread can no longer add bodies.
    if (request)
        DropQueued();
    m_queues.Log("Net close finished");
    if (request || !m_listener)
        return;
    try {
        // Called last, with the old connection gone, so the listener may connect again from inside
        // this call.
        m_listener->onReadWriteError("DisConnect");
    } catch (const std::exception& error) {
        m_queues.Log(fmt::format("On Net Close Has Exception:{0}", error.what()));
    }
}

void NetWorker::DropQueued() {
    {
        std::lock_guard guard(m_queues.sendMutex);
        m_queues.packets.clear();
    }
    std::lock_guard guard(m_queues.recvMutex);
    m_queues.bodies.clear();
    m_queues.bodiesSize = 0;
}

} // namespace client
