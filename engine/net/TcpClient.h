// One TCP connection for a worker thread. Other threads may only wake or close it.
#pragma once

#include <atomic>
#include <chrono>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>

#include "engine/net/WakeEvent.h"

namespace engine {

// A failure, a closed peer included, is none or false with the reason in Error.
class TcpClient {
public:
    TcpClient();
    explicit TcpClient(int socket); // an accepted one
    ~TcpClient();
    TcpClient(const TcpClient&) = delete;
    TcpClient& operator=(const TcpClient&) = delete;

    // Takes an IPv4 or IPv6 address or a name, and waits until the connection stands or has failed.
    bool Connect(const std::string& host, int port);
    // Whether it stood when it was last used. A peer that closed is noticed by reading.
    bool IsConnected() const { return m_connected; }

    // Whether reading would tell something: bytes, or that the peer has closed.
    bool IsReadable() const;
    // Bytes that can be read at once. None although it is readable: the peer has closed.
    size_t Available() const;

    // Sleeps until it is readable, takes bytes again (if that is asked for), is woken, is closed or the time is over:
    // then it answers false.
    bool Wait(std::chrono::milliseconds time, bool untilWritable = false);

    // These never wait. They answer how many bytes were read or taken, which may be none.
    std::optional<size_t> Read(std::span<uint8_t> room);
    std::optional<size_t> Write(std::span<const uint8_t> bytes);

    const std::string& Error() const { return m_error; }

    // Any thread: ends the wait that runs, or else the next one.
    void Wake() { m_wake->Set(); }
    // Any thread: ends a waiting Connect or Wait at once, and every later one. The socket goes with the object.
    void Close();
    bool IsClosed() const { return m_closed; }

    // Answers the address of a name, empty when there is none. It may take its time and runs on a thread of its
    // own. Tests put one of their own in place; an empty function returns to the system's.
    using NameService = std::function<std::string(const std::string& name)>;
    static void SetNameService(NameService service);

private:
    std::optional<std::string> FindAddress(const std::string& host);
    bool WaitForConnection();
    bool Fail(int error);

    std::shared_ptr<WakeEvent> m_wake;
    std::atomic<bool> m_closed = false;
    int m_socket = -1;
    bool m_connected = false;
    std::string m_error;
};

} // namespace engine
