// What the web gate can only answer out of the game. It registers itself from a game system's file:
//
//     const GateAnswer g_number("/gate/getOrderNumber.php", [](GameServer& server, const WebServer::Request& request) {
//         return WebServer::Reply{.body = …};
//     });
//
// The web server has threads of its own. They wait until the game answers with its next step, so that all happens there
// one after the other.
#pragma once

#include <future>
#include <mutex>
#include <vector>

#include "sandbox/web/WebServer.h"

namespace sandbox {

class GameServer;

struct GateAnswer {
    using Function = WebServer::Reply (*)(GameServer& server, const WebServer::Request& request);

    GateAnswer(const char* path, Function answer);
};

class GateAnswers {
public:
    GateAnswers(GameServer& server, WebServer& web);

    void Step();
    // Nobody waits any longer. The web server can't stop before that.
    void Close();

private:
    WebServer::Reply Await(GateAnswer::Function answer, const WebServer::Request& request);

    GameServer& m_server;
    std::mutex m_lock; // for all below
    std::vector<std::packaged_task<WebServer::Reply()>> m_waiting;
    bool m_isClosed = false;
};

} // namespace sandbox
