// Numbers out of texts, byte order, and bytes as a person reads them; digests and compression as the servers use them.
#pragma once

#include <algorithm>
#include <array>
#include <bit>
#include <cstdint>
#include <cstdlib>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/description/Type.h"

namespace client {

class UnetUtil {
public:
    // 0 for an empty text; what is no number throws std::invalid_argument.
    static int32_t toInt(std::string_view text);
    static int64_t toInt64(std::string_view text);
    static float toFloat(std::string_view text);
    static std::vector<int32_t> toIntArray(std::string_view text, char separator);
    static std::vector<int64_t> toInt64Array(std::string_view text, char separator);
    static std::vector<float> toFloatArray(std::string_view text, char separator);
    static std::vector<std::string> toArray(std::string_view value, char split);
    static bool judgeFloatZero(float value) { return std::abs(value) <= 0.00001f; }

    // The same bytes the other way round.
    template <class T>
    static T swap(T value) {
        auto bytes = std::bit_cast<std::array<uint8_t, sizeof(T)>>(value);
        std::reverse(bytes.begin(), bytes.end());
        return std::bit_cast<T>(bytes);
    }

    template <class T>
    static std::vector<T> add(std::vector<T> array, T o) {
        array.push_back(std::move(o));
        return array;
    }

    // As little-endian numbers of any length: -1, 0 or 1.
    static int compareBytes(std::span<const uint8_t> x, std::span<const uint8_t> y);

    // Lines of 16 bytes: place, bytes, characters.
    static std::string hexDump(std::span<const uint8_t> buffer, int offset, int count);
    static std::string hexDump(std::string_view description, std::span<const uint8_t> dump, int start, int count);
    static void printBytes(std::span<const uint8_t> bytes, int count);
};

class MD5Util {
public:
    static std::string toMd5(std::string_view text);
    static std::string toMd5(std::span<const uint8_t> bytes);
};

class ZlibUtil {
public:
    static void Describe(ClassBuilder<ZlibUtil>& self);
    static std::vector<uint8_t> compress(std::span<const uint8_t> src);
    // None when it was not compressed so.
    static std::optional<std::vector<uint8_t>> decompress(std::span<const uint8_t> src);
};

} // namespace client
