// Makes the game's handler of a system known, from the file that defines it:
//
//     class BagHandlerImpl : public BagHandler { … };
//     static const HandlerClass<BagHandlerImpl> g_handler;
//
// Each network manager makes one and brings it the messages of its system.
#pragma once

#include <memory>
#include <vector>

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
        HandlerMakers().push_back([]() -> std::unique_ptr<SystemHandler> { return std::make_unique<Handler>(); });
    }
};

} // namespace client
