// Writes the fields of one message into its body.
#pragma once

#include <string>

#include "client/core/ByteBuffer.h"
#include "client/protocol/Message.h"

namespace client {

class BodyWriter {
public:
    BodyWriter(ByteBuffer& body, uint8_t systemId, uint8_t subType) : m_body(body) {
        body.writeByte(systemId);
        body.writeByte(subType);
    }
    BodyWriter(const BodyWriter&) = delete;
    BodyWriter& operator=(const BodyWriter&) = delete;

    // Why the body must not be sent: something was longer than its length can say. Empty when all is well.
    const std::string& Error() const { return m_error; }

    BodyWriter& operator<<(uint8_t value) { return m_body.writeByte(value), *this; }
    BodyWriter& operator<<(int8_t value) { return m_body.writeSbyte(value), *this; }
    BodyWriter& operator<<(bool value) { return m_body.writeBool(value), *this; }
    BodyWriter& operator<<(uint16_t value) { return m_body.writeUshort(value), *this; }
    BodyWriter& operator<<(int16_t value) { return m_body.writeShort(value), *this; }
    BodyWriter& operator<<(uint32_t value) { return m_body.writeUint(value), *this; }
    BodyWriter& operator<<(int32_t value) { return m_body.writeInt(value), *this; }
    BodyWriter& operator<<(uint64_t value) { return m_body.writeUint64(value), *this; }
    BodyWriter& operator<<(int64_t value) { return m_body.writeInt64(value), *this; }
    BodyWriter& operator<<(float value) { return m_body.writeFloat(value), *this; }
    BodyWriter& operator<<(const MessageText& text);
    BodyWriter& operator<<(const MessageBytes& bytes);

    template <class Record>
    BodyWriter& operator<<(const MessageList<Record>& list) {
        return PutLength(list.size()), PutRecords(list);
    }
    template <class Record>
    BodyWriter& operator<<(LongList<const MessageList<Record>> list) {
        return PutLongLength(list.list.size()), PutRecords(list.list);
    }

    // In front of so many records.
    void PutLength(size_t length) {
        if (CheckLength(length, 0xFF, "records"))
            m_body.writeByte(static_cast<uint8_t>(length));
    }
    void PutLongLength(size_t length) { m_body.writeInt(static_cast<int32_t>(length)); }

private:
    bool CheckLength(size_t length, size_t longest, const char* what) {
        return length <= longest || Refuse(length, longest, what);
    }
    bool Refuse(size_t length, size_t longest, const char* what);

    template <class Record>
    BodyWriter& PutRecords(const MessageList<Record>& list) {
        for (const Record& record : list)
            record.fill(*this);
        return *this;
    }

    ByteBuffer& m_body;
    std::string m_error;
};

} // namespace client
