/*
 * Opens one TCP connection and moves bytes over it with calls that don't block. Connect finds an
 * address, starts the connection and lets WaitForConnection see it through. Sleeping is left to
 * Wait, which polls the socket together with m_wake, so another thread can end it. Read and Write
 * answer 0 for nothing now and none for a failure, whose reason is in m_error. Close only sets a
 * flag and wakes; the socket stays open until the destructor, so it isn't closed under a worker
 * that still polls it.
 */
#include "engine/net/TcpClient.h"

#include <cerrno>
#include <mutex>
#include <system_error>
#include <thread>

#include <fmt/format.h>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/ioctl.h>
#include <sys/socket.h>
#include <unistd.h>

namespace engine {

namespace {

using AddressList = std::unique_ptr<addrinfo, decltype(&freeaddrinfo)>;

AddressList Resolve(const std::string& host, const std::string& port, int flags) {
    addrinfo hints{};
    hints.ai_socktype = SOCK_STREAM;
    hints.ai_flags = flags;
    addrinfo* found = nullptr;
    if (getaddrinfo(host.c_str(), port.empty() ? nullptr : port.c_str(), &hints, &found) != 0)
        found = nullptr;
    return {found, freeaddrinfo};
}

std::string AskSystem(const std::string& name) {
    AddressList found = Resolve(name, "", 0);
    char text[NI_MAXHOST];
    if (!found || getnameinfo(found->ai_addr, found->ai_addrlen, text, sizeof(text), nullptr, 0, NI_NUMERICHOST) != 0)
        return "";
    return text;
}

std::mutex g_nameServiceLock;
TcpClient::NameService g_nameService;

// Hands out a copy, so a look-up runs without the lock and isn't disturbed when the service is
// replaced meanwhile.
TcpClient::NameService CurrentNameService() {
    std::lock_guard guard(g_nameServiceLock);
    return g_nameService ? g_nameService : AskSystem;
}

} // namespace

// Shared with the look-up thread, which may still set the event after this object is gone.
TcpClient::TcpClient() : m_wake(std::make_shared<WakeEvent>()) {}

// If making the event throws, this body is not reached and the socket still belongs to the caller.
TcpClient::TcpClient(int socket) : TcpClient() {
    m_socket = socket;
    m_connected = true;
}

TcpClient::~TcpClient() {
    if (m_socket >= 0)
        close(m_socket);
}

void TcpClient::SetNameService(NameService service) {
    std::lock_guard guard(g_nameServiceLock);
    g_nameService = std::move(service);
}

bool TcpClient::Fail(int error) {
    m_connected = false;
    m_error = std::generic_category().message(error);
    return false;
}

// A look-up can't be interrupted, so it runs on a thread of its own, which is left to itself when nobody waits
// for the answer any more.
std::optional<std::string> TcpClient::FindAddress(const std::string& host) {
    if (Resolve(host, "", AI_NUMERICHOST))
        return host;
    struct LookUp {
        std::mutex lock;
        std::optional<std::string> address;
    };
    auto lookUp = std::make_shared<LookUp>();
    std::thread([lookUp, host, wake = m_wake, service = CurrentNameService()] {
        std::string address = service(host);
        {
            std::lock_guard guard(lookUp->lock);
            lookUp->address = std::move(address);
        }
        // The address must be stored before this: a waiter woken too early would clear the event,
        // find nothing and sleep on.
        wake->Set();
    }).detach();
    while (!m_closed) {
        {
            std::lock_guard guard(lookUp->lock);
            if (lookUp->address)
                return lookUp->address;
        }
        Wait(std::chrono::hours(1));
    }
    return std::nullopt;
}

bool TcpClient::Connect(const std::string& host, int port) {
    std::optional<std::string> address = FindAddress(host);
    if (!address)
        return Fail(ECANCELED);
    AddressList target = Resolve(*address, std::to_string(port), AI_NUMERICHOST | AI_NUMERICSERV);
    if (address->empty() || !target) {
        m_error = fmt::format("can't resolve host {}", host);
        return false;
    }
    m_socket = socket(target->ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    if (m_socket < 0)
        return Fail(errno);
    int on = 1;
    setsockopt(m_socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof(on)); // whoever writes gathers small packets himself
    // A non-blocking connect normally answers EINPROGRESS; how it ended is read later from
    // SO_ERROR.
    if (connect(m_socket, target->ai_addr, target->ai_addrlen) != 0 && errno != EINPROGRESS)
        return Fail(errno);
    return WaitForConnection();
}

bool TcpClient::WaitForConnection() {
    while (!m_closed) {
        Wait(std::chrono::hours(1), true);
        pollfd state{m_socket, POLLOUT, 0};
        // Wait may have ended because of a wake, so the socket is asked again without sleeping.
        // Poll reports a failed attempt too, and SO_ERROR tells it from success.
        if (poll(&state, 1, 0) <= 0)
            continue;
        int error = 0;
        socklen_t size = sizeof(error);
        getsockopt(m_socket, SOL_SOCKET, SO_ERROR, &error, &size);
        if (error)
            return Fail(error);
        m_connected = true;
        return true;
    }
    return Fail(ECANCELED);
}

bool TcpClient::IsReadable() const {
    pollfd state{m_socket, POLLIN, 0};
    return m_socket >= 0 && poll(&state, 1, 0) > 0;
}

size_t TcpClient::Available() const {
    int bytes = 0;
    if (m_socket < 0 || ioctl(m_socket, FIONREAD, &bytes) != 0)
        return 0;
    return static_cast<size_t>(bytes);
}

bool TcpClient::Wait(std::chrono::milliseconds time, bool untilWritable) {
    if (m_closed)
        return true;
    pollfd states[2] = {{m_wake->Handle(), POLLIN, 0},
                        {m_socket, static_cast<short>(untilWritable ? POLLIN | POLLOUT : POLLIN), 0}};
    // Only 0 means that the time is over. A signal makes poll answer -1, which counts as woken, so
    // callers must check for themselves what happened.
    bool isTimeOver = poll(states, 2, static_cast<int>(time.count())) == 0; // a socket of -1 is passed over
    if (states[0].revents)
        m_wake->Clear();
    return !isTimeOver;
}

std::optional<size_t> TcpClient::Read(std::span<uint8_t> room) {
    ssize_t size = recv(m_socket, room.data(), room.size(), MSG_DONTWAIT);
    if (size > 0 || room.empty())
        return static_cast<size_t>(size);
    if (size < 0 && (errno == EAGAIN || errno == EINTR))
        return 0;
    if (size < 0) {
        Fail(errno);
    } else {
        // A read of 0 bytes is an orderly end and leaves no errno to report.
        m_connected = false;
        m_error = "the other side has closed the connection";
    }
    return std::nullopt;
}

std::optional<size_t> TcpClient::Write(std::span<const uint8_t> bytes) {
    // Without MSG_NOSIGNAL, writing to a closed peer would raise SIGPIPE, which ends the process
    // by default. Fewer bytes than given may be taken; the caller has to offer the rest again.
    ssize_t size = send(m_socket, bytes.data(), bytes.size(), MSG_DONTWAIT | MSG_NOSIGNAL);
    if (size >= 0)
        return static_cast<size_t>(size);
    if (errno == EAGAIN || errno == EINTR)
        return 0;
    Fail(errno);
    return std::nullopt;
}

void TcpClient::Close() {
    // The flag comes first: a worker woken before it was set could clear the event and sleep
    // again.
    m_closed = true;
    Wake();
}

} // namespace engine
