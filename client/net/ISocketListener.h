// Hears what happens to the connection, on the main thread.
#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace client {

// Each call may close the connection, begin another one or dispose of the session.
class ISocketListener : public engine::Object {
public:
    // The TCP connection stands; the handshake follows.
    virtual void onConnected() = 0;
    // Nobody answered in time. Everything else that goes wrong is an onReadWriteError, a refused connection too.
    virtual void onConnectionError() = 0;
    virtual void onReadWriteError(const std::string& des) = 0;
    // The handshake is done: from now on packets travel.
    virtual void onEnterNormalSession() = 0;
    // Nothing was sent or received for a long time; `tag` is true when it was at least twice that time.
    virtual void onHeartBeat(bool tag) = 0;
};

} // namespace client
