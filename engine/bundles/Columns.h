// Long lists of whole numbers in bundles, such as the corners of a large mesh. Each number is written as its difference
// from the one before, and the lowest bytes of all stand before the next ones, most of which are 0: Deflate makes next
// to nothing of them.
#pragma once

#include <span>
#include <utility>

#include "engine/bundles/ByteStream.h"

namespace engine {

template <class Number> // whole, of 32 bits
void WriteColumn(ByteWriter& writer, std::span<const Number> numbers) {
    static_assert(sizeof(Number) == 4);
    writer.WriteCount(numbers.size());
    size_t first = writer.bytes.size(), count = numbers.size();
    writer.bytes.resize(first + count * sizeof(Number));
    uint32_t before = 0;
    for (size_t i = 0; i < count; ++i) {
        uint32_t now = static_cast<uint32_t>(numbers[i]), way = now - std::exchange(before, now);
        way = way << 1 ^ (way >> 31 ? ~0u : 0u); // small whether it leads up or down
        for (size_t byte = 0; byte < sizeof(Number); ++byte)
            writer.bytes[first + byte * count + i] = static_cast<uint8_t>(way >> byte * 8);
    }
}

template <class Number>
std::vector<Number> ReadColumn(ByteReader& reader) {
    static_assert(sizeof(Number) == 4);
    size_t count = reader.ReadCount(sizeof(Number));
    std::span<const uint8_t> bytes = reader.Take(count * sizeof(Number));
    std::vector<Number> numbers(count);
    uint32_t now = 0;
    for (size_t i = 0; i < count; ++i) {
        uint32_t way = 0;
        for (size_t byte = 0; byte < sizeof(Number); ++byte)
            way |= static_cast<uint32_t>(bytes[byte * count + i]) << byte * 8;
        now += way >> 1 ^ (way & 1 ? ~0u : 0u);
        numbers[i] = static_cast<Number>(now);
    }
    return numbers;
}

// To 1/256 of a unit, so that what met before still does.
void WritePoints(ByteWriter& writer, std::span<const Vector3> points);
std::vector<Vector3> ReadPoints(ByteReader& reader);

} // namespace engine
