// The game's side of the session: hears what happens to the connection and takes every message.
#pragma once

#include <memory>

#include "client/core/data/ByteBuffer.h"
#include "client/net/ISocketListener.h"

namespace client {

class IMessageHandler : public ISocketListener {
public:
    // Owns the message from now on, and gives it back to the pool.
    virtual void handle(std::shared_ptr<ByteBuffer> msgBuffer) = 0;
};

} // namespace client
