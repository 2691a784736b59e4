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

    // The whole message. Throws when it is broken.
    template <class Message>
    Message Read() {
        Message message;
        message.read(*this);
        return message;
    }

    // Numbers, bools, texts and bytes, in their order. A text or blob whose length runs past the end has no address,
    // and all that would follow it is missing.
    template <class... Fields>
    void Read(Fields&... fields) {
        Place place{m_next, m_end}; // in registers, which the members can't be
        (place.Take(fields), ...);
        m_next = place.next;
    }

    template <class Record>
    void ReadList(MessageList<Record>& list) {
        ReadRecords(list, ReadLength());
    }
    template <class Record>
    void ReadLongList(MessageList<Record>& list) {
        ReadRecords(list, ReadLongLength(Record::smallestSize));
    }

    // How many records follow. One byte is taken as it is: records that the body doesn't reach are empty.
    size_t ReadLength() {
        uint8_t length;
        Read(length);
        return length;
    }
    // Four bytes must fit what is left, with records of at least that size, or the message is broken.
    size_t ReadLongLength(size_t smallestRecord);

private:
    struct Place {
        const uint8_t* next;
        const uint8_t* end;

        size_t Left() const { return static_cast<size_t>(end - next); }

        template <class Number>
        void Take(Number& value) {
            if (Left() >= sizeof(Number)) {
                std::memcpy(&value, next, sizeof(Number));
                next += sizeof(Number);
            } else {
                value = 0;
                next = end;
            }
        }

        void Take(bool& value) {
            uint8_t byte;
            Take(byte);
            value = byte != 0;
        }

        void Take(MessageText& text) {
            std::span<const uint8_t> bytes = TakeBytes();
            text.Look({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
            if (next < end)
                ++next; // the 0 byte behind it
        }
        void Take(MessageBytes& bytes) { bytes.Look(TakeBytes()); }

        std::span<const uint8_t> TakeBytes() {
            uint16_t size;
            Take(size);
            if (size > Left()) {
                next = end;
                return {};
            }
            next += size;
            return {next - size, size};
        }
    };

    template <class Record>
    void ReadRecords(MessageList<Record>& list, size_t length) {
        // Never destroyed: what was read owns nothing.
        auto* records = static_cast<Record*>(m_memory.allocate(length * sizeof(Record), alignof(Record)));
        for (size_t i = 0; i < length; ++i)
            (new (records + i) Record)->read(*this);
        list.Look({records, length});
    }

    const uint8_t* m_next;
    const uint8_t* m_end;
    std::byte m_room[1024];
    std::pmr::monotonic_buffer_resource m_memory{m_room, sizeof(m_room)};
};

} // namespace client
