// Waits for TCP connections on an address of this machine.
#pragma once

#include <chrono>
#include <memory>
#include <string>

#include "engine/net/TcpClient.h"
#include "engine/net/WakeEvent.h"

namespace engine {

class TcpListener {
public:
    TcpListener() = default;
    ~TcpListener() { Close(); }
    TcpListener(const TcpListener&) = delete;
    TcpListener& operator=(const TcpListener&) = delete;

    // Port 0 takes any free one. With more connections waiting than the queue holds, further ones get no answer.
    // False, with one line in the log, when the port is taken.
    bool Listen(const std::string& address, int port, int queue = 128);
    int Port() const { return m_port; }

    // Sleeps until a connection waits, Wake is called or the time is over.
    void Wait(std::chrono::milliseconds time);
    // Any thread: ends the wait that runs, or else the next one.
    void Wake() { m_wake.Set(); }

    // The next connection that waits, or none. While the process can open no more files, those who wait stay where they
    // are or are sent away.
    std::unique_ptr<TcpClient> Accept();

    // From now on connections are refused.
    void Close();

private:
    WakeEvent m_wake;
    int m_socket = -1;
    int m_port = 0;
};

} // namespace engine
