/*
 * Turns texts into numbers and lists of numbers, compares and prints raw bytes, and passes digests
 * and compression on to the engine. The public number functions go through ToNumber and ToNumbers,
 * so empty texts and failures are treated alike for each type. The dumps first cut the wanted
 * range with Part, then build lines of lineLength bytes with HexLine and Readable. Nothing here
 * keeps state between calls.
 */
#include "client/core/text/UnetUtil.h"

#include <iostream>
#include <stdexcept>

#include <fmt/format.h>

#include "client/core/Prelude.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "engine/data/Deflate.h"
#include "engine/data/Digest.h"
#include "engine/objects/description/Class.h"

namespace client {

namespace {

constexpr size_t lineLength = 16;

template <class T>
T ToNumber(std::string_view text) {
    if (text.empty())
        return 0;
    std::optional<T> number = ParseNumber<T>(text);
    if (!number)
        throw std::invalid_argument("\"" + std::string(text) + "\" is no number");
    return *number;
}

template <class T>
std::vector<T> ToNumbers(std::string_view text, char separator) {
    std::vector<T> numbers;
    // toArray gives no parts for an empty text, so the result is then an empty list and not a
    // single 0. One bad part throws, and the whole list is lost.
    for (const std::string& part : UnetUtil::toArray(text, separator))
        numbers.push_back(ToNumber<T>(part));
    return numbers;
}

std::span<const uint8_t> Part(std::span<const uint8_t> bytes, int offset, int count) {
    // Negative values count as 0 and the range ends with the bytes: of 20 bytes, offset 18 and
    // count 5 give 2. Clamping the start first keeps the subtraction in the next line from
    // wrapping below 0.
    size_t start = std::min(static_cast<size_t>(std::max(offset, 0)), bytes.size());
    return bytes.subspan(start, std::min(static_cast<size_t>(std::max(count, 0)), bytes.size() - start));
}

// One line's bytes, each in this form, with room for those that are missing.
std::string HexLine(std::span<const uint8_t> line, const char* form) {
    std::string text;
    for (uint8_t byte : line)
        text += fmt::format(fmt::runtime(form), byte);
    return text + std::string(3 * (lineLength - line.size()), ' ');
}

std::string Readable(std::span<const uint8_t> line) {
    std::string text;
    for (uint8_t byte : line)
        text += byte >= 32 && byte < 127 ? static_cast<char>(byte) : '.';
    return text;
}

} // namespace

int32_t UnetUtil::toInt(std::string_view text) {
    return ToNumber<int32_t>(text);
}
int64_t UnetUtil::toInt64(std::string_view text) {
    return ToNumber<int64_t>(text);
}
float UnetUtil::toFloat(std::string_view text) {
    return ToNumber<float>(text);
}
std::vector<int32_t> UnetUtil::toIntArray(std::string_view text, char separator) {
    return ToNumbers<int32_t>(text, separator);
}
std::vector<int64_t> UnetUtil::toInt64Array(std::string_view text, char separator) {
    return ToNumbers<int64_t>(text, separator);
}
std::vector<float> UnetUtil::toFloatArray(std::string_view text, char separator) {
    return ToNumbers<float>(text, separator);
}

std::vector<std::string> UnetUtil::toArray(std::string_view value, char split) {
    // The parts are views into value, so they are copied into strings before they are returned.
    std::vector<std::string_view> parts = SplitAt(value, {&split, 1});
    return value.empty() ? std::vector<std::string>() : std::vector<std::string>(parts.begin(), parts.end());
}

int UnetUtil::compareBytes(std::span<const uint8_t> x, std::span<const uint8_t> y) {
    // Starts at the last byte, the most significant, and takes missing bytes as 0. So {1, 0}
    // equals {1}, and {0, 1}, which is 256, is greater than {255}.
    for (size_t i = std::max(x.size(), y.size()); i-- > 0;) {
        int left = i < x.size() ? x[i] : 0, right = i < y.size() ? y[i] : 0;
        if (left != right)
            return left < right ? -1 : 1;
    }
    return 0;
}

std::string UnetUtil::hexDump(std::span<const uint8_t> buffer, int offset, int count) {
    std::span<const uint8_t> part = Part(buffer, offset, count);
    std::string text;
    for (size_t at = 0; at < part.size(); at += lineLength) {
        std::span<const uint8_t> line = part.subspan(at, std::min(lineLength, part.size() - at));
        text += fmt::format("{:010}   {}  {}\n", at, HexLine(line, "{:02X} "), Readable(line));
    }
    return text;
}

std::string UnetUtil::hexDump(std::string_view description, std::span<const uint8_t> dump, int start, int count) {
    std::span<const uint8_t> part = Part(dump, start, count);
    std::string text = description.empty() ? "" : std::string(description) + "\n";
    for (size_t at = 0; at < part.size(); at += lineLength) {
        std::span<const uint8_t> line = part.subspan(at, std::min(lineLength, part.size() - at));
        // The place is hexadecimal and counts from the start of the dump: with start 32 the second
        // line begins with 0030. The other hexDump writes it in decimal and counts from the start
        // of the part.
        text += fmt::format("{:04X}: {}  {:16}\n", at + static_cast<size_t>(std::max(start, 0)),
                            HexLine(line, "{:02X} "), Readable(line));
    }
    return text;
}

void UnetUtil::printBytes(std::span<const uint8_t> bytes, int count) {
    std::span<const uint8_t> part = Part(bytes, 0, count);
    for (size_t at = 0; at < part.size(); at += lineLength) {
        std::span<const uint8_t> line = part.subspan(at, std::min(lineLength, part.size() - at));
        std::string hex = HexLine(line, " {:02x}");
        // HexLine pads to 48 characters, so both halves exist even for a short line; the first 24
        // characters are 8 bytes.
        std::cout << hex.substr(0, 24) << " " << hex.substr(24) << "  " << Readable(line) << "\n";
    }
}

std::string MD5Util::toMd5(std::string_view text) {
    return Md5(text);
}
std::string MD5Util::toMd5(std::span<const uint8_t> bytes) {
    return Md5(bytes);
}

std::vector<uint8_t> ZlibUtil::compress(std::span<const uint8_t> src) {
    return Deflate(src, 9);
}
std::optional<std::vector<uint8_t>> ZlibUtil::decompress(std::span<const uint8_t> src) {
    return Inflate(src);
}

DESCRIBE(ZlibUtil) {
    self.Function("init", [] {}); // there is nothing to prepare
    self.Function("compress", [](const std::vector<uint8_t>& src) { return ZlibUtil::compress(src); });
    self.Function("decompress", [](const std::vector<uint8_t>& src) {
        std::optional<std::vector<uint8_t>> bytes = ZlibUtil::decompress(src);
        // C++ callers get an empty optional for bad input, scripts an exception.
        if (!bytes)
            throw ValueError("these bytes are not in the zlib format");
        return *bytes;
    });
}

} // namespace client
