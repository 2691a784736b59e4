// Lets scripts send any message without a class for it: its numbers, then each field by its kind.
#pragma once

#include "client/core/Prelude.h"
#include "client/protocol/BodyWriter.h"
#include "engine/objects/description/Value.h"

namespace client {

// Keeps the fields: sent twice, it sends the same message twice.
class LuaCommNetWriter {
public:
    LuaCommNetWriter(uint8_t systemId, uint8_t messageId) : m_writer(m_body, systemId, messageId) {}

    void writeBool(bool value) { m_writer.Write(value); }
    void writeByte(uint8_t value) { m_writer.Write(value); }
    void writeSbyte(int8_t value) { m_writer.Write(value); }
    void writeShort(int16_t value) { m_writer.Write(value); }
    void writeUshort(uint16_t value) { m_writer.Write(value); }
    void writeInt(int32_t value) { m_writer.Write(value); }
    void writeUint(uint32_t value) { m_writer.Write(value); }
    void writeInt64(int64_t value) { m_writer.Write(value); }
    void writeUint64(uint64_t value) { m_writer.Write(value); }
    void writeFloat(float value) { m_writer.Write(value); }
    void writeDouble(double value) { m_body.writeDouble(value); }
    // An id, which scripts carry as the double with the same bits.
    void writeLuaUint64(double value);
    // A message with a text that is none can't be sent.
    void writeUTF(const Value& text);

    // Throws when a text is none.
    void send();

    static void Describe(ClassBuilder<LuaCommNetWriter>& self);

private:
    ByteBuffer m_body;
    BodyWriter m_writer;
    bool m_lacksText = false;
};

} // namespace client
