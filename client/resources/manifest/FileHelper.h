// Reads and writes the small binary files of the client: the asset manifest and stories. Numbers are little-endian,
// a text is its length in bytes and UTF-8 without an end mark.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace client {

// Bytes that are read from front to back.
struct ByteSource {
    std::span<const uint8_t> left;
    bool endedEarly = false; // something was read past the end

    std::span<const uint8_t> Take(size_t size) {
        endedEarly = endedEarly || size > left.size();
        std::span<const uint8_t> taken = left.first(std::min(size, left.size()));
        left = left.subspan(taken.size());
        return taken;
    }
};

class FileHelper {
public:
    static void WriteInt(std::vector<uint8_t>& stream, int32_t value);
    static void WriteString(std::vector<uint8_t>& stream, std::string_view text);
    static void WriteBytes(std::vector<uint8_t>& stream, std::span<const uint8_t> bytes);
    static void WriteBool(std::vector<uint8_t>& stream, bool value);

    // Past the end: -1, an empty text, no bytes, false. A length that the bytes left can't hold is past the end too.
    static int32_t ReadInt(ByteSource& stream);
    static std::string_view ReadString(ByteSource& stream); // stands in the source
    static std::span<const uint8_t> ReadBytes(ByteSource& stream);
    static bool ReadBool(ByteSource& stream);
};

} // namespace client
