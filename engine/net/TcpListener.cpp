/*
 * Opens a listening socket and turns waiting connections into TcpClient objects. After Listen,
 * Wait and Accept are used in turn; Wait doesn't tell why it ended, so Accept answers null when
 * nobody is there. Another Listen closes the socket of the one before.
 */
#include "engine/net/TcpListener.h"

#include <cerrno>
#include <system_error>

#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/base/Log.h"

namespace engine {

bool TcpListener::Listen(const std::string& address, int port, int queue) {
    Close();
    addrinfo hints{};
    hints.ai_socktype = SOCK_STREAM;
    hints.ai_flags = AI_PASSIVE | AI_NUMERICHOST | AI_NUMERICSERV;
    addrinfo* place = nullptr;
    if (getaddrinfo(address.c_str(), std::to_string(port).c_str(), &hints, &place) != 0) {
        LogError("Can't listen on {}: that is no address", address);
        return false;
    }
    m_socket = socket(place->ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    int on = 1;
    // Lets a restarted program take its port while old connections on it are still running out.
    setsockopt(m_socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof(on));
    bool listening = bind(m_socket, place->ai_addr, place->ai_addrlen) == 0 && listen(m_socket, queue) == 0;
    // Kept before freeaddrinfo and the log can change errno.
    int error = errno;
    freeaddrinfo(place);
    if (!listening) {
        LogError("Can't listen on {} port {}: {}", address, port, std::generic_category().message(error));
        Close();
        return false;
    }
    sockaddr_storage taken{};
    socklen_t size = sizeof(taken);
    // For port 0 the system has chosen one, which must be asked back from the socket.
    getsockname(m_socket, reinterpret_cast<sockaddr*>(&taken), &size);
    // The port stands at the same place in addresses of both kinds.
    m_port = ntohs(reinterpret_cast<const sockaddr_in&>(taken).sin_port);
    return true;
}

void TcpListener::Wait(std::chrono::milliseconds time) {
    pollfd states[2] = {{m_wake.Handle(), POLLIN, 0}, {m_socket, POLLIN, 0}};
    poll(states, 2, static_cast<int>(time.count())); // a socket of -1 is passed over
    if (states[0].revents)
        m_wake.Clear();
}

std::unique_ptr<TcpClient> TcpListener::Accept() {
    int accepted = accept4(m_socket, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
    if (accepted < 0)
        return nullptr;
    int on = 1;
    setsockopt(accepted, IPPROTO_TCP, TCP_NODELAY, &on, sizeof(on));
    try {
        // This throws when the client's WakeEvent gets no handle. The client has not taken over
        // the socket then, so it is closed here.
        return std::make_unique<TcpClient>(accepted);
    } catch (const std::system_error&) {
        close(accepted);
        return nullptr;
    }
}

void TcpListener::Close() {
    if (m_socket >= 0)
        close(m_socket);
    // With -1 a second Close does nothing and Wait passes over the socket.
    m_socket = -1;
}

} // namespace engine
