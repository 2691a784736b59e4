/*
 * Runs the server as one sequence in each Step: take in new clients, answer what has arrived, run
 * the registered step functions, see to saving, flush the lines and drop those that have ended.
 * Answers only queue bytes in a Line, and nothing leaves before the flush. Load uses a whole Step
 * to get rid of the old visitors.
 */
#include "sandbox/server/GameServer.h"

#include <fmt/format.h>

#include "client/protocol/layout/MessageJson.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "sandbox/server/Answer.h"

namespace sandbox {

using client::ByteBuffer;

namespace {

constexpr const char* loopback = "127.0.0.1";

std::vector<void (*)(GameServer&)>& StepFunctions() {
    static std::vector<void (*)(GameServer&)> functions;
    return functions;
}

// What a message says that the server doesn't answer.
void TellUnanswered(uint8_t systemId, uint8_t subType, std::span<const uint8_t> fields) {
    const client::MessageLayout* message = client::MessageLayout::Find('C', systemId, subType);
    if (message)
        engine::LogMessage("{} {}", message->name, client::FieldsToText(*message, fields, client::Secrets::Hide));
    else
        engine::LogWarning("the client sends no message {} of system {}", subType, systemId);
}

} // namespace

EachStep::EachStep(void (*function)(GameServer& server)) {
    StepFunctions().push_back(function);
}

bool GameServer::Open(int port) {
    // Without the filler, Step accepts clients again.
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
    // Accepting would empty the place in the queue that the filler occupies, and newcomers would
    // get through.
    if (!m_queueFiller)
        TakeIn();
    for (size_t i = 0; i < m_visitors.size(); ++i)
        Serve(*m_visitors[i]);
    for (auto function : StepFunctions()) {
        try {
            // An exception ends only this function's turn; the others and the flush below still
            // come.
            function(*this);
        } catch (const std::exception& error) {
            engine::LogException("a step of the sandbox", error);
        }
    }
    KeepNowAndThen();
    for (const auto& visitor : m_visitors)
        visitor->line.Flush();
    // Comes after the flush, so that a line cut in this step can still send what is due.
    std::erase_if(m_visitors, [](const auto& visitor) { return visitor->line.HasEnded(); });
}

// Also what happened after the last one has left.
void GameServer::KeepNowAndThen() {
    constexpr double longestUnsaved = 60; // seconds
    double now = engine::Clock::Seconds();
    // While there is no news the time moves along, so the minute starts with the first visitor and
    // not with the last save. Somebody who comes at second 100 and leaves at 110 leaves the news
    // set; the save comes at 160, and then no more until the next visitor.
    if (!m_hasNews)
        m_keptAt = now;
    m_hasNews = m_hasNews || !m_visitors.empty();
    if (now - m_keptAt < longestUnsaved)
        return;
    m_hasNews = false;
    onMustKeep();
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
        else
            AnswerTo(visitor, *body);
        ByteBuffer::release(body);
    }
    // All visitors share this list, so it must be empty before the next one is served.
    m_bodies.clear();
}

void GameServer::AnswerTo(Visitor& visitor, ByteBuffer& body) {
    uint8_t systemId = body.readByte();
    uint8_t subType = body.readByte();
    // The two bytes of the id have been read, so Unread holds the fields alone here and below.
    if (onMessage)
        onMessage(systemId, subType, body.Unread());
    const BodyAnswer* answer = FindAnswer(systemId, subType);
    try {
        // A message that can't be read or answered is logged, and the visitor's next one is still
        // served.
        client::BodyReader fields(body.Unread());
        if (answer)
            (*answer)(visitor, fields);
        else
            TellUnanswered(systemId, subType, body.Unread());
    } catch (const std::exception& error) {
        engine::LogException(fmt::format("the sandbox's answer to message {} of system {}", subType, systemId), error);
    }
}

bool GameServer::Load(std::string_view saved) {
    // Read into a state of its own first, so that a bad text leaves players and game as they are.
    State loaded;
    if (!loaded.Load(saved))
        return false;
    CutAll();
    // CutAll only marks the lines; this step removes their visitors while the old state still
    // stands.
    Step();
    m_parts.Clear(); // they know of players who had something else
    // The member is a reference: a shared state changes for the other server too.
    state = std::move(loaded);
    return true;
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
