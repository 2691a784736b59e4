// Tells the publisher's web gate how far players get on their way into the game: one request for each step. Nobody
// waits for an answer.
#pragma once

#include <string>

#include "client/core/Singleton.h"
#include "engine/objects/Routine.h"

namespace client {

class LoginLog : public XSingleton<LoginLog> {
    DESCRIBED(LoginLog, Object)

public:
    std::string account;
    std::string spid; // of the platform
    int adcode = 0;   // of the channel
    int os = 0;       // 0 Android, 1 all others
    std::string ip;
    std::string sign;

    LoginLog();
    static LoginLog& getLogger() { return SP(); }

    // 1 login, 2 list of servers, 3 announcements, 4 characters, 5 into the world; a page for each button there.
    void sendLog(int state, int page);
    Routine Send(std::string txt);
};

} // namespace client
