// The player whom the user has chosen, in a list, in the chat or in the world, and what he can do with them. Menus only
// name the action.
#pragma once

#include <cstdint>
#include <string>

#include "client/core/Singleton.h"

namespace client {

class XPlayer;

class XPlayerListManager : public XSingleton<XPlayerListManager> {
    DESCRIBED(XPlayerListManager, Object)

public:
    enum class Action { ViewEquipment, PrivateChat, Team, Trade };

    std::string PlayerName;
    uint64_t PlayerId = 0;
    std::string DealInviterName; // who waits for an answer to his offer to trade

    XPlayer* SelectPlayer() const; // none when they are out of sight

    void Process(int action);
    void PrivateChat();
};

} // namespace client
