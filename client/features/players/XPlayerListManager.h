// The player whom the user has chosen, in a list, in the chat or in the world, and what he can do with them. Menus only
// name the action:
//
//     XPlayerListManager::SP().Choose(id, name);
//     XPlayerListManager::SP().Process(static_cast<int>(PlayerAction::PrivateChat));
#pragma once

#include <cstdint>
#include <string>

#include "client/core/Singleton.h"

namespace client {

class XPlayer;
struct SEquipOtherPlayerEquip;

enum class PlayerAction { ViewEquipment, PrivateChat, Team, Trade };

class XPlayerListManager : public XSingleton<XPlayerListManager> {
    DESCRIBED(XPlayerListManager, Object)

public:
    std::string PlayerName;
    uint64_t PlayerId = 0;
    std::string DealInviterName; // who waits for an answer to his offer to trade

    void Choose(uint64_t id, const std::string& name);
    XPlayer* SelectPlayer() const; // none when they are out of sight

    void Process(int action); // a PlayerAction; others are none
    void PrivateChat();
    void DirectTrade(const std::string& name); // every few seconds
    void ReqOtherEquip(const std::string& name, uint64_t id);
    void ShowOtherEquip(const SEquipOtherPlayerEquip& message);
    void JoinTeam(const std::string& name);
    void InviteJoinTeam(const std::string& name);
    void NameCopy(const std::string& name);

private:
    void ViewEquipment();
    void Team();
    void DoNothing() {}

    int64_t m_inviteDealTime = 0; // when he last asked for a trade
};

} // namespace client
