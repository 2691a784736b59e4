// The game server of the sandbox: takes clients in, answers their messages, and misbehaves when told to.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "client/core/data/ByteBuffer.h"
#include "engine/net/TcpListener.h"
#include "sandbox/server/Parts.h"
#include "sandbox/server/State.h"
#include "sandbox/server/Visitor.h"

namespace sandbox {

// Everything happens inside Step, on the thread that calls it: a program calls it once per frame, a test whenever
// the server shall go on. It listens on the loopback address only.
class GameServer {
public:
    GameServer() : state(m_ownState) {}
    // Another one of the same game: both remember the same.
    explicit GameServer(State& shared) : state(shared) {}
    GameServer(const GameServer&) = delete;
    GameServer& operator=(const GameServer&) = delete;

    // With port 0 on any free one. False, and a line in the log, when the port is taken.
    bool Open(int port = 0);
    // New clients are refused from now on.
    void Refuse() { m_listener.Close(); }
    // New clients get no answer at all, neither yes nor no.
    void LeaveUnanswered();
    int Port() const { return m_port; }

    void Step();

    // From the longest connected to the latest.
    const std::vector<std::unique_ptr<Visitor>>& Visitors() const { return m_visitors; }
    void SendToAll(std::span<const uint8_t> body);
    // Ends all lines with the next step, as a lost signal would: without a word.
    void CutAll();

    // What it remembers of the game.
    State& state;
    // Goes on from what was saved; everybody has to sign in again. False, and nothing changed, when the text is no
    // such thing.
    bool Load(std::string_view saved);
    // A program that keeps the game in a file writes it now: once a minute while people play, and when something has
    // happened that must not be lost, whatever comes next.
    std::function<void()> onMustKeep = [] {};

    // What clients must send; any will do while it is empty.
    std::string loginPassword;

    // What a game system needs only while the server runs: one of each type, made at the first question.
    template <class T>
    T& Part() {
        return m_parts.Of<T>(*this);
    }
    // None when nobody has asked for it yet.
    template <class T>
    T* FindPart() const {
        return m_parts.Find<T>();
    }

    // Hears every message before it is answered.
    std::function<void(uint8_t systemId, uint8_t subType, std::span<const uint8_t> fields)> onMessage;

    // Sends every message back instead of answering it.
    bool isEcho = false;
    // Hears everything and says nothing, to clients that connect from now on.
    bool isSilent = false;
    // Sends every byte on its own, to clients that connect from now on.
    bool isSplit = false;

private:
    void TakeIn();
    void Serve(Visitor& visitor);
    void AnswerTo(Visitor& visitor, client::ByteBuffer& body);
    void KeepNowAndThen();

    State m_ownState;
    int m_port = 0;
    engine::TcpListener m_listener;
    std::unique_ptr<engine::TcpClient> m_queueFiller;
    std::vector<std::unique_ptr<Visitor>> m_visitors;
    std::vector<std::shared_ptr<client::ByteBuffer>> m_bodies;
    Parts m_parts;
    double m_keptAt = 0;    // by the clock
    bool m_hasNews = false; // somebody has been there since
};

// What a game system does in each step, once everybody has been answered:
//
//   const EachStep g_weather([](GameServer& server) { server.Part<Weather>().Change(); });
struct EachStep {
    explicit EachStep(void (*function)(GameServer& server));
};

} // namespace sandbox
