// One client that is connected to the sandbox, for as long as its line stands.
#pragma once

#include <memory>

#include "client/core/ByteBuffer.h"
#include "sandbox/server/Line.h"

namespace sandbox {

class GameServer;

class Visitor {
public:
    Visitor(GameServer& server, std::unique_ptr<engine::TcpClient> socket) : server(server), line(std::move(socket)) {}

    GameServer& server;
    Line line;
};

} // namespace sandbox
