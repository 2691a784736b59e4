// The way of a request to the game server. Callers use the senders of its system, such as BagFunction::Split.
#pragma once

#include "client/protocol/BodyWriter.h"

namespace client {

// Hands over a finished body. One with an error is dropped with a line in the log, and so is one without a connection
// ever made; while the connection is down, it waits for the next.
void SendBody(std::shared_ptr<ByteBuffer> body, std::string_view message, const std::string& error);

template <class Message>
void SendToServer(const Message& message) {
    std::shared_ptr<ByteBuffer> body = ByteBuffer::allocate();
    BodyWriter writer(*body, Message::messageId.systemId, Message::messageId.subType);
    message.fill(writer);
    SendBody(std::move(body), Message::messageId.name, writer.Error());
}

} // namespace client
