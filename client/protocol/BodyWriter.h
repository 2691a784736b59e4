// Writes the fields of one message into its body.
#pragma once

#include <algorithm>
#include <cstring>
#include <string>

#include "client/core/data/ByteBuffer.h"
#include "client/protocol/Message.h"

namespace client {

class BodyWriter {
public:
    BodyWriter(ByteBuffer& body, uint8_t systemId, uint8_t subType) : m_body(body) { Write(systemId, subType); }
    BodyWriter(const BodyWriter&) = delete;
    BodyWriter& operator=(const BodyWriter&) = delete;

    // Why the body must not be sent: something is longer than its length can say. Empty when all is well.
    const std::string& Error() const { return m_error; }

    // Numbers, bools, texts and bytes, in their order.
    template <class... Fields>
    void Write(const Fields&... fields) {
        uint8_t* next = m_body.Claim((SizeOf(fields) + ...));
        ((next = Put(next, fields)), ...);
    }

    template <class Record>
    void WriteList(const MessageList<Record>& list) {
        WriteLength(list.size());
        WriteRecords(list);
    }
    template <class Record>
    void WriteLongList(const MessageList<Record>& list) {
        WriteLongLength(list.size());
        WriteRecords(list);
    }

    // In front of so many records.
    void WriteLength(size_t length) {
        CheckLength(length, 0xFF, "records");
        Write(static_cast<uint8_t>(length));
    }
    void WriteLongLength(size_t length) { Write(static_cast<int32_t>(length)); }

private:
    template <class Number>
    size_t SizeOf(const Number&) {
        return sizeof(Number);
    }
    size_t SizeOf(const MessageText& text) {
        CheckLength(text.size(), 0xFFFF, "bytes of text");
        return sizeof(uint16_t) + text.size() + 1;
    }
    size_t SizeOf(const MessageBytes& bytes) {
        CheckLength(bytes.size(), 0xFFFF, "bytes");
        return sizeof(uint16_t) + bytes.size();
    }

    template <class Number>
    static uint8_t* Put(uint8_t* next, const Number& value) {
        std::memcpy(next, &value, sizeof(Number));
        return next + sizeof(Number);
    }
    static uint8_t* Put(uint8_t* next, const MessageText& text) {
        next = std::copy(text.begin(), text.end(), Put(next, static_cast<uint16_t>(text.size())));
        *next = 0;
        return next + 1;
    }
    static uint8_t* Put(uint8_t* next, const MessageBytes& bytes) {
        return std::copy(bytes.begin(), bytes.end(), Put(next, static_cast<uint16_t>(bytes.size())));
    }

    template <class Record>
    void WriteRecords(const MessageList<Record>& list) {
        for (const Record& record : list)
            record.fill(*this);
    }

    void CheckLength(size_t length, size_t longest, const char* what) {
        if (length > longest)
            Refuse(length, longest, what);
    }
    void Refuse(size_t length, size_t longest, const char* what);

    ByteBuffer& m_body;
    std::string m_error;
};

} // namespace client
