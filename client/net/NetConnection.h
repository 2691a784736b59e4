// One attempt to reach the game server: its own thread, socket, keys and streams.
#pragma once

#include <atomic>
#include <chrono>
#include <cstdint>
#include <deque>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "client/core/data/ByteBuffer.h"
#include "client/net/emNetStatus.h"
#include "client/net/Encrypt.h"
#include "client/net/NetPacket.h"
#include "engine/net/TcpClient.h"

namespace client {

// What outlives a connection, shared by the main thread and the thread of the current one. The two locks are never
// held together.
struct NetQueues {
    std::mutex sendMutex;
    std::deque<std::shared_ptr<ByteBuffer>> packets; // with room for the header in front
    std::atomic<bool> isWriting = false;             // some have left the queue, and not yet the phone

    std::mutex recvMutex;
    std::vector<std::shared_ptr<ByteBuffer>> bodies;
    size_t bodiesSize = 0;            // in memory
    std::atomic<size_t> received = 0; // bytes of this connection whose bodies are there
    std::atomic<size_t> sent = 0;     // bytes that this connection has taken
    std::atomic<size_t> idleCycles = 0;

    std::atomic<emNetStatus> state = EM_NET_IDLE;
    std::atomic<int64_t> accessTime = 0; // of the last traffic, in milliseconds of the engine's clock
    AyscLogFun log;

    void Log(const std::string& line) const {
        if (log)
            log(line);
    }
};

class NetConnection {
public:
    static constexpr int MAX_SEND_BUFF_SIZE = 10240;
    static constexpr int MAX_RECV_BUFF_SIZE = 1048576;
    static constexpr int MainLoopTimeLimit = 30; // ms between two blocks of packets, and the longest sleep
    // So much may wait for the main thread. The rest stays with the server until there is room again.
    static constexpr size_t LargestBacklog = 4 << 20;

    NetConnection(NetQueues& queues, const std::string& host, int32_t port);
    // Ends the thread. That takes no time, whatever the connection was waiting for.
    ~NetConnection();

    bool IsRunning() const { return m_running; }
    bool IsConnecting() const { return m_connecting; }
    bool IsConnected() const { return m_connected; }
    bool HasSentKey() const { return m_hasSendAck; }
    // It has failed or was lost, and waits to be closed.
    bool NeedsClose() const { return m_needClosed; }

    // There is something new to send.
    void Wake() { m_client.Wake(); }

private:
    using Steady = std::chrono::steady_clock;

    void Run(const std::string& host, int32_t port);
    bool Connect(const std::string& host, int32_t port);
    void Communicate();
    std::chrono::milliseconds TimeToSleep() const;
    int CheckConnection() const;

    void sendSelfSalt();
    bool sendSessionKey(uint32_t nServerKey);
    bool WriteAtOnce(std::span<const uint8_t> bytes);

    void DoSend();
    bool IsTimeToSend();
    void GatherPackets();
    bool IsBacklogFull();
    void DoRecv();
    void ParseMsg();

    void NoteTraffic();

    NetQueues& m_queues;
    engine::TcpClient m_client;
    Encrypt m_encryptHander;
    ByteBuffer m_sendStream{MAX_SEND_BUFF_SIZE};
    ByteBuffer m_recvStream{MAX_RECV_BUFF_SIZE};
    std::vector<std::shared_ptr<ByteBuffer>> m_parsed;
    Steady::time_point m_lastSent;
    std::optional<Steady::time_point> m_nextSend; // none while nothing waits to be sent

    std::atomic<bool> m_running = true;
    std::atomic<bool> m_connecting = true;
    std::atomic<bool> m_connected = false;
    std::atomic<bool> m_hasSendAck = false;
    std::atomic<bool> m_needClosed = false;

    std::thread m_thread; // the last member: it uses all others
};

} // namespace client
