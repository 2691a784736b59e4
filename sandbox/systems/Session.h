// Somebody who plays over a line: his player in the world, and what his client is told of it.
//
//   const Request<CLootLootDropItem> g_take([](Session& session, const CLootLootDropItem& request) {
//       session.world.Take(*session.player, request.ItemHandle);
//   });
#pragma once

#include "client/core/data/ByteBuffer.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/World.h"

namespace sandbox {

class Session : public Watcher {
public:
    Session(Visitor& visitor, World& world) : server(visitor.server), world(world), visitor(&visitor) {}

    // None for a visitor who has not entered the world.
    static Session* Of(const Visitor& visitor);
    // None for a bot.
    static Session* Of(const Player& player) { return static_cast<Session*>(player.watcher); }

    template <class Message>
    void Send(const Message& message) {
        if (visitor)
            visitor->Send(message);
    }

    // To everybody who sees the figure, and to himself.
    template <class Message>
    static void SendAround(const World& world, const Figure& figure, const Message& message) {
        world.ForWatchers(figure, [&](Watcher& watcher) { static_cast<Session&>(watcher).Send(message); });
    }

    void SendSkills(const Player& self);
    // His client is back over another line, and sees everything anew.
    void GoOn(Visitor& newVisitor);

    void Enters(const Player& self) override;
    void Appears(const Figure& figure) override;
    void Disappears(const Figure& figure) override;
    void Walks(const Fighter& fighter) override;
    void Charges(const Fighter& fighter, float speed) override;
    void Stops(const Fighter& fighter) override;
    void Turns(const Fighter& fighter) override;
    void IsPut(const Fighter& fighter) override;
    void Changes(const Fighter& fighter, uint32_t changes) override;
    void Casts(const Fighter& fighter, int skill, int level, engine::Vector2 point) override;
    void Swings(const Fighter& fighter) override;
    void Talks(const Monster& monster) override;
    void IsStruck(const Fighter& attacker, const Fighter& target, const Blow& blow) override;
    void GetsBuff(const Fighter& fighter, int buff, double seconds) override;
    void LosesBuff(const Fighter& fighter, int buff) override;
    void IsClaimed(const Monster& boss, const Player* owner) override;
    void Dies(const Fighter& fighter, Handle murderer) override;
    void IsTaken(const Drop& drop, const Player& taker) override;
    void Gets(const Item& item, bool isNew) override;
    void Learns(int skill) override;
    void IsTold(std::string_view text, std::initializer_list<std::string> values = {}) override;

    // A text from Translations.tsv in his language, for messages that carry one.
    std::string Translated(std::string_view text, std::span<const std::string> values = {}) const;

    GameServer& server;
    World& world;
    engine::Ref<Visitor> visitor; // none while the line is broken; answers can rely on it
    Player* player = nullptr;     // set as soon as he is in the world

private:
    friend class Sessions;

    bool IsSelf(const Figure& figure) const { return figure.handle == m_self; }

    Handle m_self = 0;
    bool m_isHere = false;    // as the systems were told
    double m_lineStoodAt = 0; // by the clock, for the last time
    double m_lastPulse = 0;
};

// The world of one server, and everybody who plays in it.
class Sessions {
public:
    explicit Sessions(GameServer& server) : m_server(server) {}

    // Whose line broke, stays in the world for so long and may come back.
    static constexpr double patience = 300; // seconds

    // Lets him in as that player; whoever was it before has to go.
    Session& Enter(Visitor& visitor, uint32_t number);
    void Leave(const Session& session);
    // He has to sign in again, and is told that somebody else did. His player stays, as if the line were broken.
    void TakeLine(Session& session);
    // The same, and his player goes.
    void Kick(Session& session);
    Session* Find(const Visitor& visitor) const;
    Session* Find(uint32_t number) const;

    // From the longest there to the latest.
    const std::vector<std::unique_ptr<Session>>& All() const { return m_sessions; }

    // As many steps as time has passed for.
    void Step();

    World world;

private:
    GameServer& m_server;
    std::vector<std::unique_ptr<Session>> m_sessions;
    double m_start = 0; // by the clock, when the world began
};

// The answer to a message of those who are in the world.
template <class Message>
struct Request {
    using Function = void (*)(Session& session, const Message& message);

    explicit Request(Function answer) {
        AddAnswer(Message::messageId, [answer](Visitor& visitor, client::BodyReader& fields) {
            if (Session* session = Session::Of(visitor))
                answer(*session, fields.Read<Message>());
        });
    }
};

} // namespace sandbox
