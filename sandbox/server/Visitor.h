// One client that is connected to the sandbox, for as long as its line stands.
#pragma once

#include <memory>
#include <stdexcept>

#include "client/protocol/BodyWriter.h"
#include "engine/objects/Object.h"
#include "sandbox/server/Line.h"

namespace sandbox {

class GameServer;

// Who answers later holds a Ref to it, since it may have left by then.
class Visitor : public engine::Object {
public:
    Visitor(GameServer& server, std::unique_ptr<engine::TcpClient> socket) : server(server), line(std::move(socket)) {}

    template <class Message>
    void Send(const Message& message) {
        client::ByteBuffer body;
        client::BodyWriter writer(body, Message::messageId.systemId, Message::messageId.subType);
        message.fill(writer);
        if (!writer.Error().empty())
            throw std::length_error(writer.Error());
        line.Send(body.Unread());
    }

    GameServer& server;
    Line line;
    uint32_t account = 0; // that he has signed in to; 0 before that
    int home = 0;         // the server that he chose from the list
};

} // namespace sandbox
