/*
 * Drives the connection from the main thread, one notify per frame. Each call lets the worker
 * raise its events, takes over received bodies, reports long silence and then handles messages
 * within a time limit. The handler may dispose of the session in any of its calls, so the members
 * are checked again after them. Call init before connect, which passes the current handler on to
 * the worker.
 */
#include "client/net/NetSession.h"

#include <stdexcept>

#include "engine/base/Clock.h"

namespace client {

namespace {

// The worker allows one second more, so an attempt ends after 7.
constexpr float connectTimeOut = 6; // seconds

} // namespace

NetSession& NetSession::Instance() {
    static NetSession instance;
    return instance;
}

bool NetSession::init(engine::Ref<IMessageHandler> handler) {
    if (m_handler)
        throw std::logic_error("The instance has been Init.");
    m_handler = handler;
    m_msgQueue.clear();
    return true;
}

void NetSession::connect(const std::string& host, int32_t port, AyscLogFun logFun) {
    if (!m_tcp)
        m_tcp = std::make_shared<NetWorker>();
    m_tcp->init(host, port, m_handler, std::move(logFun), connectTimeOut);
}

void NetSession::disconnect() {
    if (m_tcp)
        m_tcp->Close(true);
}

bool NetSession::send(std::shared_ptr<ByteBuffer> buffer) {
    return m_tcp && m_tcp->send(std::move(buffer));
}

void NetSession::notify() {
    std::shared_ptr<NetWorker> tcp = m_tcp; // a handler may dispose of the session inside its call
    if (!tcp || !m_handler)
        return;
    tcp->OnTick();
    if (tcp != m_tcp)
        return;
    // Bodies left in the worker keep it from emptying the shared queue, whose size then grows
    // until the network thread stops reading.
    if (m_msgQueue.empty()) { // or the network thread would never see a backlog
        for (std::shared_ptr<ByteBuffer>& body : tcp->GetDataQueue())
            m_msgQueue.push_back(std::move(body));
        tcp->GetDataQueue().clear();
    }
    CheckIdle();
    HandleMessages();
}

void NetSession::CheckIdle() {
    int64_t now = engine::Clock::Milliseconds();
    int64_t interval = now - m_tcp->AccessTime();
    if (interval < H_INTERVAL || NetState() != EM_NET_NORMAL_COMM)
        return;
    // Restarts the interval before the handler runs, since the handler may dispose of m_tcp. A
    // silence of 40000 ms reports false, one of 64000 true.
    m_tcp->SetAccessTime(now);
    if (m_handler)
        m_handler->onHeartBeat(interval >= 2 * H_INTERVAL);
}

void NetSession::HandleMessages() {
    int64_t start = engine::Clock::Milliseconds();
    while (m_handler && !m_msgQueue.empty()) {
        std::shared_ptr<ByteBuffer> body = std::move(m_msgQueue.front());
        // Taken out before the call, so a nested notify would go on with the next message.
        m_msgQueue.pop_front();
        m_handler->handle(std::move(body));
        if (engine::Clock::Milliseconds() - start >= MaxQueueProcessTime)
            return;
    }
}

void NetSession::Dispose() {
    m_handler = nullptr;
    std::shared_ptr<NetWorker> tcp = std::move(m_tcp);
    if (tcp)
        tcp->Close(true);
}

} // namespace client
