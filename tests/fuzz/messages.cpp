// Bodies of the game server: the first two bytes choose the message.
#include "client/protocol/XNetworkManager.h"
#include "tests/client/protocol/AllMessages.h"
#include "tests/fuzz/Fuzz.h"

namespace fuzz {

using client::XNetworkManager;

namespace {

// One manager serves every input: the first call builds it and registers a handler under each
// system id, and it is never deleted, so whatever it keeps passes from one input to the next.
XNetworkManager& Manager() {
    static XNetworkManager* manager = [] {
        auto* made = new XNetworkManager;
        for (const auto& handler : client::allHandlers)
            made->Register(handler->SystemId(), [handler](const std::shared_ptr<client::ByteBuffer>& packet,
                                                          uint8_t type) { handler->onMessage(packet, type); });
        return made;
    }();
    return *manager;
}

} // namespace

std::vector<std::string> Seeds() {
    std::vector<std::string> seeds;
    for (const client::MessageClass& message : client::allMessages) {
        // The id takes one byte for each half; the hundred bytes of 1 after it give the message
        // something to read.
        std::string seed = {static_cast<char>(message.id.systemId), static_cast<char>(message.id.subType)};
        seeds.push_back(seed + std::string(100, '\1'));
    }
    return seeds;
}

// An input goes two ways: whole to the manager, then without its id bytes to pass of each message
// class with that id.
void Read(std::span<const uint8_t> input) {
    std::shared_ptr<client::ByteBuffer> body = client::ByteBuffer::allocate();
    body->append(input);
    Manager().handle(std::move(body));
    for (const client::MessageClass& message : client::allMessages) {
        // The size comes first, since a shorter input has no input[1].
        if (input.size() < 2 || message.id.systemId != input[0] || message.id.subType != input[1])
            continue;
        client::ByteBuffer copy;
        try {
            message.pass(input.subspan(2), copy);
        } catch (const std::exception&) { // broken, and said so
        }
    }
}

} // namespace fuzz
