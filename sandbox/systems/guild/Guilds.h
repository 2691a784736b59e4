// The guilds of a server and what they remember. Some belong to people of the sandbox's own, who apply, accept, join
// and leave like players do; those who play are told of every change.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "sandbox/systems/guild/GuildRecords.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

class Guilds {
public:
    static constexpr size_t mostMembers = 50, mostApplicants = 50;

    explicit Guilds(GameServer& server);

    std::vector<Guild>& All();
    // None for who is in no guild. Guilds that are founded or end move the others.
    Guild* Of(const Session& session);
    GuildMember* SelfOf(const Session& session); // there
    Guild* Find(uint32_t number);
    Guild* Find(std::string_view name);

    Guild& Found(std::string_view name, const GuildMember& leader);
    // False when the guild can't take him, or enough others wait already.
    bool Apply(Guild& guild, GuildMember applicant);
    // He doesn't wait any more, wherever he applied.
    void StrikeOff(uint32_t applicant);
    // Whoever applies elsewhere, too, is struck off there.
    void Join(Guild& guild, GuildMember newcomer, Position position = Position::Common);
    // With its last member, the guild ends. The news tell it with this text, about him and whoever sent him away.
    void Leave(Guild& guild, uint32_t id, std::string_view text = "{} left.", std::string by = "");

    // As others see him now.
    GuildMember Portrait(const Player& player) const;
    // One of the sandbox's own people.
    GuildMember MakeStranger();
    // Who plays as that member; null while he is away.
    Session* SessionOf(uint32_t id) const;

    // After each change: what is new, and everything that follows from it. As with IsTold, values fill the text.
    void Tell(Guild& guild, std::string_view text = "", std::vector<std::string> values = {});
    void SendInfo(Session& session);
    void SendMembers(Session& session);
    void TellMembers(const Guild& guild); // who they are, each of them
    void SendApplicants(Session& session);
    void TellApplicants(const Guild& guild); // officers see who waits, and others that nobody does
    static void SendPay(Session& session);   // whether he had it today
    void TellBoss(Guild& guild);             // whether it is fought
    // His client knows nothing yet, or may have missed something.
    void Welcome(Session& session);
    void TellAgain(Session& session);
    // Those who are there.
    template <class Act>
    void ForPlayers(const Guild& guild, Act act) const {
        for (const GuildMember& member : guild.members) {
            if (Session* session = SessionOf(member.id))
                act(*session);
        }
    }
    template <class Message>
    void SendAll(const Guild& guild, const Message& message) const {
        ForPlayers(guild, [&message](Session& session) { session.Send(message); });
    }

    // A player came or went, whether he is in a guild or not.
    void NotePresence(uint32_t id, bool isHere);
    void Step();

private:
    void Wear(uint32_t id, const Guild* guild); // its name, or none
    void SendBoss(Session& session);
    void Answer(Guild& guild); // who applied at a guild of the sandbox's own people
    void ComeAndGo();          // of those people

    GameServer& m_server;
    double m_nextSecond = 0, m_nextChange = 0;
    int64_t m_today;
};

// For whoever asks, as act(guilds, guild, himself). Who is in no guild is told so.
template <class Act>
void AsMember(Session& session, Act act) {
    Guilds& guilds = session.server.Part<Guilds>();
    if (GuildMember* self = guilds.SelfOf(session))
        act(guilds, *guilds.Of(session), *self);
    else
        session.IsTold("You are in no guild.");
}
template <class Act>
void AsOfficer(Session& session, Act act) {
    AsMember(session, [&](Guilds& guilds, Guild& guild, GuildMember& self) {
        if (self.IsOfficer())
            act(guilds, guild, self);
        else
            session.IsTold("That is for the leader and his deputies.");
    });
}

GuildRecord& GuildRecordOf(const Player& player); // as it stands today
void SendContribution(const Player& player);

} // namespace sandbox
