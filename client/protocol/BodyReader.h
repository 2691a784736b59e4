// Reads the fields of one message out of its body.
#pragma once

#include <cstddef>
#include <cstring>
#include <memory_resource>
#include <span>

#include "client/protocol/Message.h"

namespace client {

// Never reads outside the body: fields that it doesn't reach are 0, false or empty. Texts, bytes and lists look
// into the body or into the reader's own memory, so a message can be used as long as both stand; a copy of it longer.
class BodyReader {
public:
    // The fields are what comes behind the system id and the sub-type.
    explicit BodyReader(std::span<const uint8_t> fields)
        : m_next(fields.data()), m_end(fields.data() + fields.size()) {}
    BodyReader(const BodyReader&) = delete;
    BodyReader& operator=(const BodyReader&) = delete;

    // Throws when the message is broken.
    template <class Message>
    Message Read() {
        Message message;
        message.read(*this);
        return message;
    }

    BodyReader& operator>>(uint8_t& value) { return Take(value); }
    BodyReader& operator>>(int8_t& value) { return Take(value); }
    BodyReader& operator>>(uint16_t& value) { return Take(value); }
    BodyReader& operator>>(int16_t& value) { return Take(value); }
    BodyReader& operator>>(uint32_t& value) { return Take(value); }
    BodyReader& operator>>(int32_t& value) { return Take(value); }
    BodyReader& operator>>(uint64_t& value) { return Take(value); }
    BodyReader& operator>>(int64_t& value) { return Take(value); }
    BodyReader& operator>>(float& value) { return Take(value); }
    BodyReader& operator>>(bool& value) {
        uint8_t byte;
        Take(byte);
        value = byte != 0;
        return *this;
    }

    // A text or blob whose length runs past the end has no address, and all that would follow it is missing.
    BodyReader& operator>>(MessageText& text) {
        std::span<const uint8_t> bytes = TakeBytes();
        text.Look({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
        if (m_next < m_end)
            ++m_next; // the 0 byte behind it
        return *this;
    }
    BodyReader& operator>>(MessageBytes& bytes) {
        bytes.Look(TakeBytes());
        return *this;
    }

    template <class Record>
    BodyReader& operator>>(MessageList<Record>& list) {
        return TakeRecords(list, TakeLength());
    }
    template <class Record>
    BodyReader& operator>>(LongList<MessageList<Record>> list) {
        return TakeRecords(list.list, TakeLongLength(Record::smallestSize));
    }

    // How many records follow. One byte is taken as it is: records that the body doesn't reach are empty.
    size_t TakeLength() {
        uint8_t length;
        Take(length);
        return length;
    }
    // Four bytes must fit what is left, with records of at least that size, or the message is broken.
    size_t TakeLongLength(size_t smallestRecord);

private:
    size_t Left() const { return static_cast<size_t>(m_end - m_next); }

    template <class T>
    BodyReader& Take(T& value) {
        if (Left() >= sizeof(T)) {
            std::memcpy(&value, m_next, sizeof(T));
            m_next += sizeof(T);
        } else {
            value = 0;
            m_next = m_end;
        }
        return *this;
    }

    std::span<const uint8_t> TakeBytes() {
        uint16_t size;
        Take(size);
        if (size > Left()) {
            m_next = m_end;
            return {};
        }
        m_next += size;
        return {m_next - size, size};
    }

    template <class Record>
    BodyReader& TakeRecords(MessageList<Record>& list, size_t count) {
        // Never destroyed: what was read owns nothing.
        auto* records = static_cast<Record*>(m_memory.allocate(count * sizeof(Record), alignof(Record)));
        for (size_t i = 0; i < count; ++i)
            (new (records + i) Record)->read(*this);
        list.Look({records, count});
        return *this;
    }

    const uint8_t* m_next;
    const uint8_t* m_end;
    std::byte m_room[1024];
    std::pmr::monotonic_buffer_resource m_memory{m_room, sizeof(m_room)};
};

} // namespace client
