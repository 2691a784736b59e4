#include "sandbox/server/GameServer.h"

#include "engine/base/Log.h"

namespace sandbox {

using client::ByteBuffer;

namespace {

constexpr const char* loopback = "127.0.0.1";

} // namespace

bool GameServer::Open(int port) {
    m_queueFiller.reset();
    if (!m_listener.Listen(loopback, port))
        return false;
    m_port = m_listener.Port();
    return true;
}

// The queue of such a listener has one place; whoever comes after it has been taken waits for ever.
void GameServer::LeaveUnanswered() {
    m_queueFiller = std::make_unique<engine::TcpClient>();
    if (m_listener.Listen(loopback, m_port, 0))
        m_queueFiller->Connect(loopback, m_port);
}

void GameServer::Step() {
    if (!m_queueFiller)
        TakeIn();
    for (size_t i = 0; i < m_visitors.size(); ++i)
        Serve(*m_visitors[i]);
    std::erase_if(m_visitors, [](const auto& visitor) { return visitor->line.HasEnded(); });
}

void GameServer::TakeIn() {
    while (std::unique_ptr<engine::TcpClient> socket = m_listener.Accept()) {
        Visitor& visitor = *m_visitors.emplace_back(std::make_unique<Visitor>(*this, std::move(socket)));
        visitor.line.isSilent = isSilent;
        visitor.line.isSplit = isSplit;
    }
}

void GameServer::Serve(Visitor& visitor) {
    visitor.line.Receive(m_bodies);
    for (std::shared_ptr<ByteBuffer>& body : m_bodies) {
        if (isEcho)
            visitor.line.Send(body->Unread());
        ByteBuffer::release(body);
    }
    m_bodies.clear();
    visitor.line.Flush();
}

void GameServer::SendToAll(std::span<const uint8_t> body) {
    for (const auto& visitor : m_visitors)
        visitor->line.Send(body);
}

void GameServer::CutAll() {
    for (const auto& visitor : m_visitors)
        visitor->line.Cut();
}

} // namespace sandbox
