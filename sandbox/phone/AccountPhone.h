// The publisher's account and payment service, as the phone side of the client reaches it.
#pragma once

#include <functional>
#include <string>

#include "engine/data/Json.h"
#include "engine/phone/ScriptedPhone.h"

namespace sandbox {

// Signs players in without asking, under the account that is set. What it does not act on, such as reports of the
// client, is kept in TakeAsked.
class AccountPhone : public engine::ScriptedPhone {
public:
    AccountPhone();

    std::string account = "player1";
    std::string platformServer = "1"; // the "spid" of the login answer
    bool refusesLogin = false;

    // Hears each order that was paid; the game server then credits it.
    std::function<void(const engine::Json& order)> onPaid;

private:
    void SignIn();
    void Pay(const std::string& order);
};

} // namespace sandbox
