// The publisher's account and payment service, as the phone side of the client reaches it.
#pragma once

#include <string>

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

    // The address of the payment service, which gets an order's number and nothing else. Without one, nobody pays.
    std::string payments;

private:
    void SignIn();
    void Pay(const std::string& order) const;
};

} // namespace sandbox
