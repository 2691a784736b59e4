// Who plays together. Up to five are a team; one of those whom somebody plays leads it. Bots say yes to everything,
// follow whoever leads, and fight for him.
#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <vector>

#include "sandbox/systems/Session.h"

namespace sandbox {

class Teams {
public:
    static constexpr size_t mostMembers = 5;

    explicit Teams(GameServer& server) : m_world(server.Part<Sessions>().world) {}

    // Both ask first, unless a bot is asked.
    void Invite(Player& asks, Player& asked);
    void Apply(Player& asks, Player& asked);
    void AnswerInvitation(Player& asked, const std::string& name, bool isYes);
    void AnswerApplicant(Player& captain, uint32_t actorId, bool isYes);

    void Begin(Player& player); // alone
    void Leave(Player& player);
    // His client has started anew, and his companions haven't missed him yet.
    void TakeBack(Player& player);
    // Only the captain can; nothing happens otherwise.
    void Appoint(const Player& captain, uint32_t actorId);
    void Dismiss(const Player& captain, uint32_t actorId);

    // His client may have missed something.
    void TellAgain(const Player& player);
    size_t SizeOf(const Player& player) const; // 0 is no team

    // Bots keep up, and clients hear how everybody fares.
    void Step();

private:
    struct Team {
        std::vector<Handle> members; // the captain first
        std::vector<int64_t> told;   // how they fared then
    };

    // Whoever is alone with companions whom nobody plays counts as without a team: they make room for a friend, and go.
    bool HasFriends(const Player& player) const;
    bool HasRoom(const Player& captain, const Player& newcomer) const;
    Player* TakeInvitation(const Player& asked, std::string_view name);
    std::vector<Player*> PlayersOf(const Team& team) const;
    Player* MemberOf(const Player& captain, uint32_t actorId);
    void Join(Player& captain, Player& player);
    void Release(Player& player) const;
    void Arrange(Team& team) const;
    void Tell(uint32_t id, Team& team, bool isNew);

    World& m_world;
    std::map<uint32_t, Team> m_teams;
    std::set<std::pair<Handle, Handle>> m_invited, m_applied; // who has asked whom
    uint32_t m_lastTeam = 0;
    double m_nextLook = 0;
};

} // namespace sandbox
