// The messages as data: names, numbers and fields, for whoever shows or makes them by name.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace client {

enum class FieldKind : uint8_t {
    UInt8,
    Int8,
    UInt16,
    Int16,
    UInt32,
    Int32,
    UInt64,
    Int64,
    Float,
    Bool,
    Text,
    Bytes,
    List,    // of records, behind a length of one byte
    LongList // behind a length of four bytes
};

struct FieldLayout {
    std::string_view name;
    FieldKind kind;
    bool isSecret; // never to be logged
    std::span<const FieldLayout> record;
};

struct MessageLayout {
    std::string_view name; // begins with C when the client sends it, with S when the server does
    uint8_t systemId;
    uint8_t subType;
    std::span<const FieldLayout> fields;

    // The message of a body; none when there is no such number.
    static const MessageLayout* Find(char sender, uint8_t systemId, uint8_t subType);
    static const MessageLayout* Find(std::string_view name);
};

// One system's messages; it makes itself known.
struct SystemLayout {
    SystemLayout(std::string_view name, std::span<const MessageLayout> messages, bool isBehindAnother = false);

    std::string_view name;
    std::span<const MessageLayout> messages;
    bool isBehindAnother; // which has the same id and is taken for every body

    static std::span<const SystemLayout> All();
};

} // namespace client
