// Every message class in one list, for tests that hold for all of them.
#pragma once

#include <memory>
#include <vector>

#include "client/protocol/BodyReader.h"
#include "client/protocol/BodyWriter.h"
#include "client/protocol/SystemHandler.h"

namespace client {

struct MessageClass {
    MessageId id;
    // Reads the message as the receiving side does, and writes what it has read as the sending side does.
    std::string (*pass)(std::span<const uint8_t> fields, ByteBuffer& body);

    template <class Message>
    static MessageClass Of() {
        return {Message::messageId, [](std::span<const uint8_t> fields, ByteBuffer& body) {
                    BodyReader reader(fields);
                    const Message message = Message(reader.Read<Message>());
                    BodyWriter writer(body, Message::messageId.systemId, Message::messageId.subType);
                    message.fill(writer);
                    return writer.Error();
                }};
    }
};

extern const std::vector<MessageClass> allMessages;

// One of each system that the client can listen to; they read and do nothing.
extern const std::vector<std::shared_ptr<SystemHandler>> allHandlers;

} // namespace client
