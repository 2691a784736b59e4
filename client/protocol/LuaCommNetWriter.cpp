#include "client/protocol/LuaCommNetWriter.h"

#include <bit>
#include <stdexcept>

#include <fmt/format.h>

#include "client/protocol/SendToServer.h"
#include "engine/objects/description/Class.h"

namespace client {

void LuaCommNetWriter::writeLuaUint64(double value) {
    m_writer.Write(std::bit_cast<uint64_t>(value));
}

void LuaCommNetWriter::writeUTF(const Value& text) {
    m_lacksText |= text.IsNone();
    m_writer.Write(MessageText(text.ToText()));
}

void LuaCommNetWriter::send() {
    if (m_lacksText)
        throw std::invalid_argument("a text of the message is nil");
    uint8_t systemId = m_body.Data()[0];
    uint8_t messageId = m_body.Data()[1];
    if (systemId == 0 && messageId == 0)
        return;
    std::shared_ptr<ByteBuffer> body = ByteBuffer::allocate();
    body->append(m_body.Unread());
    SendBody(std::move(body), fmt::format("message {} of system {}", messageId, systemId), m_writer.Error());
}

DESCRIBE(LuaCommNetWriter) {
    self.Constructor<uint8_t, uint8_t>();
    METHOD(writeBool);
    METHOD(writeByte);
    METHOD(writeSbyte);
    METHOD(writeShort);
    METHOD(writeUshort);
    METHOD(writeInt);
    METHOD(writeUint);
    METHOD(writeInt64);
    METHOD(writeUint64).amounts = true;
    METHOD(writeFloat);
    METHOD(writeDouble);
    METHOD(writeLuaUint64);
    METHOD(writeUTF);
    METHOD(send);
}

} // namespace client
