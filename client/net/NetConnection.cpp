/*
 * Runs one TCP connection on a thread of its own, from the connect through the exchange of salts
 * to the steady traffic of packets. Each cycle of the loop sleeps until the socket, a wake or a
 * due block calls, then sends, receives and looks whether the connection still stands. Outgoing
 * packets come from the shared queues and are encrypted into one block; incoming bytes are cut
 * into bodies and go back to the shared queues. A loss raises a flag that the main thread polls,
 * and no listener is called from here.
 */
#include "client/net/NetConnection.h"

#include <algorithm>
#include <cstring>

#include <fmt/format.h>

#include "engine/base/Clock.h"

namespace client {

using namespace std::chrono_literals;

namespace {

// Packets of one moment leave together: a quiet line waits so long for further ones.
constexpr auto gatheringTime = 1ms;
constexpr auto backlogPause = 5ms;       // between two looks whether the main thread has caught up
constexpr size_t readAtOnce = 64 * 1024; // many small messages take far more room than they had on their way

// The view points into the value, so a temporary passed here must be used up within the same
// expression.
template <class T>
std::span<const uint8_t> BytesOf(const T& value) {
    return {reinterpret_cast<const uint8_t*>(&value), sizeof(value)};
}

} // namespace

// The thread works with copies of host and port, since the caller's strings may be gone before it
// reads them.
NetConnection::NetConnection(NetQueues& queues, const std::string& host, int32_t port)
    : m_queues(queues), m_thread([this, host, port] { Run(host, port); }) {}

NetConnection::~NetConnection() {
    // Closing comes first: the loop leaves once it sees the client closed, and a join alone would
    // wait for as long as the connection stays healthy.
    m_client.Close();
    m_thread.join();
}

void NetConnection::Run(const std::string& host, int32_t port) {
    if (Connect(host, port)) {
        sendSelfSalt();
        Communicate();
    } else {
        m_queues.Log("net thread start fail, need Close");
        m_needClosed = true;
    }
    m_running = false;
}

bool NetConnection::Connect(const std::string& host, int32_t port) {
    m_queues.Log("begin connect socket");
    // Set before m_connecting falls, so the main thread never sees a successful attempt as neither
    // connecting nor connected.
    m_connected = m_client.Connect(host, port);
    m_connecting = false;
    if (!m_connected)
        m_queues.Log(m_client.Error());
    return m_connected;
}

void NetConnection::Communicate() {
    for (;;) {
        bool wasIdle = !m_client.Wait(TimeToSleep(), m_sendStream.length() > 0) && !m_nextSend;
        if (m_client.IsClosed()) {
            m_queues.Log("Net Thread quit Run 3");
            return;
        }
        DoSend();
        DoRecv();
        // Looked at after DoRecv, so that what the other side sent before closing is still read.
        if (int loss = CheckConnection()) {
            m_queues.Log(fmt::format("net unconnected, need close 2!,nState={0}", loss));
            m_needClosed = true;
            return;
        }
        // Added after sending and receiving, so a counted cycle is a finished one. With a block
        // planned, the cycle does not count as idle.
        m_queues.idleCycles += wasIdle;
    }
}

std::chrono::milliseconds NetConnection::TimeToSleep() const {
    std::chrono::milliseconds longest(MainLoopTimeLimit);
    if (!m_nextSend)
        return longest;
    // Rounded up, or the thread would wake just before the moment and spin: 0.4 ms left gives 1
    // ms, a moment already past gives 0.
    return std::clamp(std::chrono::ceil<std::chrono::milliseconds>(*m_nextSend - Steady::now()), 0ms, longest);
}

// 0 while all is well, 1 after a failure, 2 when the other side has closed.
int NetConnection::CheckConnection() const {
    if (!m_client.IsConnected())
        return 1;
    // A socket that is readable with no bytes to read has reached the end of the stream.
    return m_client.IsReadable() && m_client.Available() == 0 ? 2 : 0;
}

void NetConnection::NoteTraffic() {
    m_queues.accessTime = engine::Clock::Milliseconds();
}

// A few bytes at the start of a connection always fit.
bool NetConnection::WriteAtOnce(std::span<const uint8_t> bytes) {
    NoteTraffic();
    std::optional<size_t> written = m_client.Write(bytes);
    m_queues.sent += written.value_or(0);
    // A failed write is an empty optional, which equals no size, so it gives false just as a
    // partial write does.
    return written == bytes.size();
}

void NetConnection::sendSelfSalt() {
    m_queues.state = EM_NET_ENCRYREQ;
    m_encryptHander.reset();
    if (!WriteAtOnce(BytesOf(m_encryptHander.genSalt())))
        m_queues.Log(m_client.Error());
}

bool NetConnection::sendSessionKey(uint32_t nServerKey) {
    m_encryptHander.setTargetSalt(nServerKey);
    uint16_t check = m_encryptHander.getKeyCrc16();
    if (!WriteAtOnce(BytesOf(check))) {
        m_queues.Log("net error" + m_client.Error());
        return false;
    }
    m_queues.Log(fmt::format("sendSessionKey. serverSalt:{0}, crcKey:{1}", nServerKey, check));
    return true;
}

void NetConnection::DoSend() {
    if (!m_hasSendAck)
        return;
    // A block written in part is finished before another is gathered, or packets would be cut in
    // the middle.
    if (m_sendStream.length() == 0) {
        if (!IsTimeToSend())
            return;
        GatherPackets();
    }
    std::optional<size_t> written = m_client.Write(m_sendStream.Unread());
    if (!written) {
        m_queues.Log("network error==" + m_client.Error());
        return;
    }
    m_sendStream.skipData(static_cast<uint32_t>(*written)); // the rest follows when there is room for it
    // Counted before isWriting falls: whoever then finds nothing unsent also finds these bytes
    // counted.
    m_queues.sent += *written;
    m_queues.isWriting = m_sendStream.length() > 0;
    if (*written > 0)
        NoteTraffic();
}

bool NetConnection::IsTimeToSend() {
    {
        std::lock_guard guard(m_queues.sendMutex);
        if (m_queues.packets.empty()) {
            m_nextSend.reset();
            return false;
        }
    }
    Steady::time_point now = Steady::now();
    // Planned once per block, when its first packet is seen. With the last block at 100 ms, a
    // packet seen at 110 leaves at 130; one seen at 500 leaves at 501.
    if (!m_nextSend)
        m_nextSend = std::max(now + gatheringTime, m_lastSent + std::chrono::milliseconds(MainLoopTimeLimit));
    if (now < *m_nextSend)
        return false;
    m_lastSent = now;
    m_nextSend.reset();
    return true;
}

// One block of packets. What does not fit behind the others waits for the next one.
void NetConnection::GatherPackets() {
    m_sendStream.reset();
    std::lock_guard guard(m_queues.sendMutex);
    // Raised under the lock before the first packet is taken out, so HasUnsent cannot see an empty
    // queue and no writing in between.
    m_queues.isWriting = true;
    while (!m_queues.packets.empty()) {
        std::span<const uint8_t> packet = m_queues.packets.front()->Unread();
        // The first packet fits, since NetWorker::send refuses packets of 10240 bytes or more, so
        // each block carries at least one.
        if (m_sendStream.length() + packet.size() >= MAX_SEND_BUFF_SIZE)
            break;
        std::span<uint8_t> place = m_sendStream.Room().first(packet.size());
        std::memcpy(place.data(), packet.data(), packet.size());
        // Done here and not when queued: keys and packet number belong to this connection, and the
        // number must follow the order in the stream.
        NetPacket::encryptPacket(place, m_encryptHander);
        m_sendStream.Filled(packet.size());
        ByteBuffer::release(m_queues.packets.front());
        m_queues.packets.pop_front();
    }
}

bool NetConnection::IsBacklogFull() {
    std::lock_guard guard(m_queues.recvMutex);
    return m_queues.bodiesSize > LargestBacklog;
}

void NetConnection::DoRecv() {
    // Unread bytes stay in the socket, which makes TCP slow the server down. Without the pause the
    // loop would spin, as a readable socket ends the wait.
    if (m_client.Available() > 0 && IsBacklogFull()) {
        NoteTraffic(); // the server is not silent
        std::this_thread::sleep_for(backlogPause);
        return;
    }
    size_t received = 0;
    // The limit is tested before a read, so one call may exceed it: after 60000 bytes another
    // 65536 can still come.
    while (received < readAtOnce && m_recvStream.space() > 0 && m_client.Available() > 0) {
        std::span<uint8_t> room = m_recvStream.Room();
        std::optional<size_t> size = m_client.Read(room.first(std::min(room.size(), readAtOnce)));
        if (!size) {
            m_queues.Log(m_client.Error());
            break;
        }
        m_recvStream.Filled(*size);
        received += *size;
    }
    if (received == 0)
        return;
    NoteTraffic();
    ParseMsg();
    // Raised last, when the bodies are already in the queue, so the count never runs ahead of what
    // OnTick can take.
    m_queues.received += received;
}

void NetConnection::ParseMsg() {
    // The server's first four bytes are its salt. Packets may follow in the same read, so parsing
    // goes on below.
    if (!m_hasSendAck && m_recvStream.length() >= sizeof(uint32_t)) {
        uint32_t serverSalt = m_recvStream.readUint();
        m_recvStream.SkipReadData();
        if (sendSessionKey(serverSalt)) {
            // Set before m_hasSendAck, which lets OnTick raise onEnterNormalSession: the listener
            // then already reads the normal state.
            m_queues.state = EM_NET_NORMAL_COMM;
            m_hasSendAck = true;
        }
    }
    if (!m_hasSendAck)
        return;
    NetPacket::CutPackets(m_recvStream, m_parsed, m_queues.log);
    if (m_parsed.empty())
        return;
    std::lock_guard guard(m_queues.recvMutex);
    // Sizes are summed before the move below, which leaves the pointers in m_parsed empty.
    for (const std::shared_ptr<ByteBuffer>& body : m_parsed)
        m_queues.bodiesSize += body->Data().size();
    m_queues.bodies.insert(m_queues.bodies.end(), std::make_move_iterator(m_parsed.begin()),
                           std::make_move_iterator(m_parsed.end()));
    m_parsed.clear();
}

} // namespace client
