// Reads and writes the bytes of bundles: little-endian, lengths before contents. Every length is checked against
// what is left; running past the end throws a BundleError.
#pragma once

#include <cstdint>
#include <cstring>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Math.h"

namespace engine {

class BundleError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class ByteReader {
public:
    explicit ByteReader(std::span<const uint8_t> bytes) : m_next(bytes.data()), m_end(bytes.data() + bytes.size()) {}

    size_t Left() const { return static_cast<size_t>(m_end - m_next); }

    std::span<const uint8_t> Take(size_t size) {
        if (size > Left())
            throw BundleError("it ends too early");
        std::span<const uint8_t> part(m_next, size);
        m_next += size;
        return part;
    }

    template <class T>
    T Read() {
        static_assert(isPlainData<T>);
        T value;
        std::memcpy(&value, Take(sizeof(T)).data(), sizeof(T));
        return value;
    }

    // A number of parts that each take at least this many bytes.
    size_t ReadCount(size_t smallest = 1) {
        size_t count = Read<uint32_t>();
        if (count > Left() / smallest)
            throw BundleError("it announces more than it holds");
        return count;
    }

    std::string_view ReadText() {
        std::span<const uint8_t> bytes = Take(Read<uint32_t>());
        return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
    }

private:
    const uint8_t* m_next;
    const uint8_t* m_end;
};

class ByteWriter {
public:
    std::vector<uint8_t> bytes;

    void Put(const void* data, size_t size) {
        auto* first = static_cast<const uint8_t*>(data);
        bytes.insert(bytes.end(), first, first + size);
    }
    template <class T>
    void Write(const T& value) {
        static_assert(isPlainData<T>);
        Put(&value, sizeof(T));
    }
    void WriteCount(size_t count) { Write(static_cast<uint32_t>(count)); }
    void WriteText(std::string_view text) {
        WriteCount(text.size());
        Put(text.data(), text.size());
    }
};

} // namespace engine
