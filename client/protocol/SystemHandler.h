// What receives the messages of one game system.
#pragma once

#include <cstdint>
#include <memory>

namespace client {

class ByteBuffer;

// Each system has a generated class below it, which reads the message and calls a Handle method of its own for it.
class SystemHandler {
public:
    virtual ~SystemHandler() = default;

    virtual uint8_t SystemId() const = 0;

    // Reads from the first field on. Unknown sub-types are ignored; a broken message throws.
    virtual void onMessage(const std::shared_ptr<ByteBuffer>& msgBuffer, uint8_t sType) = 0;
};

} // namespace client
