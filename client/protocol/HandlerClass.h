// Makes the game's handler of a system known. The build does so for the systems whose schema names one; a class of your
// own overrides what it wants to know:
//
//     class LoginFlow : public LoginHandler { … };
//     static const HandlerClass<LoginFlow> g_handler;
//
// Each network manager makes one and brings it the messages of its system.
#pragma once

#include <memory>
#include <vector>

#include "client/protocol/Message.h"
#include "client/protocol/SystemHandler.h"

namespace client {

using HandlerMaker = std::unique_ptr<SystemHandler> (*)();

inline std::vector<HandlerMaker>& HandlerMakers() {
    static std::vector<HandlerMaker> makers;
    return makers;
}

template <class Handler>
struct HandlerClass {
    HandlerClass() {
        Handler::template NoteOverridden<Handler>();
        HandlerMakers().push_back([]() -> std::unique_ptr<SystemHandler> { return std::make_unique<Handler>(); });
    }
};

// All that the server may say, for tools that look for what nobody hears.
struct ServerMessage {
    MessageId id;
    bool (*isHeard)();
    bool isForScripts; // only they hear it
};

inline std::vector<ServerMessage>& AllServerMessages() {
    static std::vector<ServerMessage> messages;
    return messages;
}

struct ServerMessages {
    explicit ServerMessages(std::initializer_list<ServerMessage> messages) {
        AllServerMessages().insert(AllServerMessages().end(), messages);
    }
};

} // namespace client
