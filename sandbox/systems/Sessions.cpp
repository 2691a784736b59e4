// Who plays, and for how long whose line broke is waited for.
#include <algorithm>

#include "engine/base/Clock.h"
#include "protocol/Logic.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

using namespace client;

// Gives null when the server has no Sessions or when none of its sessions belongs to this visitor,
// so callers must check.
Session* Session::Of(const Visitor& visitor) {
    const Sessions* sessions = visitor.server.FindPart<Sessions>();
    return sessions ? sessions->Find(visitor) : nullptr;
}

Session* Sessions::Find(const Visitor& visitor) const {
    // Visitors are compared by address. A session whose line broke has a null visitor and is not
    // found this way, but the search by number below still finds it.
    auto found = std::find_if(m_sessions.begin(), m_sessions.end(),
                              [&](const auto& session) { return session->visitor == &visitor; });
    return found == m_sessions.end() ? nullptr : found->get();
}

Session* Sessions::Find(uint32_t number) const {
    auto found = std::find_if(m_sessions.begin(), m_sessions.end(), [number](const auto& session) {
        return session->player->handle == MakeHandle(Kind::Player, number);
    });
    return found == m_sessions.end() ? nullptr : found->get();
}

// Keeps one session for each visitor and for each player. The visitor's own session leaves first:
// if he enters again with the same number, the second search finds nothing, and he isn't kicked
// off his own line.
Session& Sessions::Enter(Visitor& visitor, uint32_t number) {
    if (Session* own = Find(visitor))
        Leave(*own);
    if (Session* before = Find(number))
        Kick(*before);
    auto session = std::make_unique<Session>(visitor, world);
    // Patience is counted from here if the line breaks before the first Step.
    session->m_lineStoodAt = engine::Clock::Seconds();
    // The session is not in m_sessions until world.Enter returns, so neither Find gives it
    // meanwhile. Its address stays the same when the unique_ptr moves.
    world.Enter(number, m_server.state, session.get());
    return *m_sessions.emplace_back(std::move(session));
}

void Sessions::Leave(const Session& session) {
    // Number and presence are copied because erase_if destroys the session that the reference
    // points to. Where Step has already told that he went, wasHere is false and it isn't told
    // twice.
    auto number = static_cast<uint32_t>(session.player->id);
    bool wasHere = session.m_isHere;
    world.Leave(*session.player);
    std::erase_if(m_sessions, [&](const auto& one) { return one.get() == &session; });
    if (wasHere)
        when::cameOrWent(m_server, number, false);
}

void Sessions::TakeLine(Session& session) {
    constexpr uint8_t byAnotherLogin = 1;
    if (!session.visitor)
        return;
    // The message has to go before the visitor is cleared. The session itself stays, and Step lets
    // it leave once patience runs out, unless Kick does so at once.
    session.Send(SLogicConnectKick{.reason = byAnotherLogin});
    session.visitor->account = 0;
    session.visitor = nullptr;
}

void Sessions::Kick(Session& session) {
    TakeLine(session);
    Leave(session);
}

// Clients take a line that rests for half a minute for dead.
void Sessions::Step() {
    constexpr double pulse = 10;      // seconds
    constexpr double mostCatchUp = 1; // seconds in one go
    double now = engine::Clock::Seconds();
    // Runs backwards because Leave erases the current entry; those that move down have already
    // been visited.
    for (size_t i = m_sessions.size(); i-- > 0;) {
        Session& session = *m_sessions[i];
        if (session.visitor && session.visitor->line.HasEnded())
            session.visitor = nullptr;
        bool isHere = session.visitor != nullptr;
        if (std::exchange(session.m_isHere, isHere) != isHere)
            when::cameOrWent(m_server, static_cast<uint32_t>(session.player->id), isHere);
        if (isHere) {
            session.m_lineStoodAt = now;
            if (now - session.m_lastPulse >= pulse) {
                session.m_lastPulse = now;
                session.Send(SLogicHeartBeat{});
            }
        } else if (now - session.m_lineStoodAt > patience) {
            Leave(session);
        }
    }
    // World time should equal now - m_start. If it lags by more than a second, the start is moved
    // so that one step is due and the rest is skipped: at world time 100 with 105 due, the 5
    // seconds are dropped rather than caught up.
    if (now - m_start - world.Time() > mostCatchUp) // the machine was busy, or nobody has played yet
        m_start = now - world.Time() - World::stepSeconds;
    while (world.Time() + World::stepSeconds <= now - m_start)
        world.Step();
}

namespace {

// The world begins with the first who enters it.
const EachStep g_world([](GameServer& server) {
    if (auto* sessions = server.FindPart<Sessions>())
        sessions->Step();
});

} // namespace

} // namespace sandbox
