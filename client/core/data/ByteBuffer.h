// The growable byte array that carries every message, packet and table: written at one position, read at
// another, little-endian throughout.
#pragma once

#include <bit>
#include <cstdint>
#include <cstring>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
template <class T>
class ClassBuilder;
}

namespace client {

// One thread at a time uses a buffer; ownership passes with it. Reading past the end gives 0 or none, since a
// message may be shorter than its fields. Sizes and places that lead outside an array throw std::out_of_range.
class ByteBuffer {
public:
    using Bytes = std::vector<uint8_t>;

    static constexpr int BUFFER_INIT = 1024; // capacity of a pooled buffer, and the step of growth
    static constexpr int ALIGNMENT_SIZE = 4;
    static constexpr int HEAD_SIZE = 16; // of a packet
    static constexpr int MIN_SIZE = 18;  // of a packet: its head, system id and sub-type

    // Without storage until the first write.
    ByteBuffer() = default;
    explicit ByteBuffer(int32_t size);
    // Takes over the array, with `size` bytes to read from its start. The offset is not used.
    ByteBuffer(Bytes data, int32_t offset, int32_t size);
    ByteBuffer(const ByteBuffer&) = delete;
    ByteBuffer& operator=(const ByteBuffer&) = delete;

    // An empty buffer out of the pool of the process. Whoever owns it last gives it back with `release`, which
    // leaves the given pointer empty. One that somebody else still holds is not used again. Any thread.
    static std::shared_ptr<ByteBuffer> allocate();
    static void release(std::shared_ptr<ByteBuffer>& buffer);
    static void release(std::shared_ptr<ByteBuffer>&& buffer) { release(buffer); }

    const Bytes& Data() const { return m_data; }
    // Bytes left to read.
    uint32_t length() const { return m_read < m_write ? static_cast<uint32_t>(m_write - m_read) : 0; }
    std::span<const uint8_t> Unread() const { return {m_data.data() + (length() ? m_read : 0), length()}; }
    // Bytes that can be written without growing.
    uint32_t space() const { return static_cast<uint32_t>(m_data.size() - m_write); }
    // Whether reading has reached the end of the array, not the end of what was written.
    bool eof() const { return m_read >= m_data.size(); }

    void seekRead(int32_t position);
    // At most to the last byte of the array.
    void seekWrite(int32_t position);
    void skipData(uint32_t value) { m_read += value; }
    void done() { m_read = m_write; }
    void reset() { m_read = m_write = 0; }
    // Also zeroes the array, or replaces a large one by one of the usual size.
    void clear();
    // Moves the unread bytes to the start of the array.
    void SkipReadData();
    // Makes room for that many more bytes at the write position.
    void ensureMemory(int32_t nSize) {
        if (nSize > 0 && m_write + static_cast<size_t>(nSize) > m_data.size())
            Grow(static_cast<size_t>(nSize));
    }

    // Room behind the write position, for whoever fills it in place, and how much of it was filled.
    std::span<uint8_t> Room() { return {m_data.data() + m_write, m_data.size() - m_write}; }
    void Filled(size_t size);
    // That many more bytes, which count as written from now on. The caller fills them all.
    uint8_t* Claim(size_t size) {
        if (m_write + size > m_data.size())
            Grow(size);
        m_write += size;
        return m_data.data() + m_write - size;
    }

    // These two stay where they are at the end; all wider ones move on, even past the end.
    uint8_t readByte() { return m_read < m_write ? m_data[m_read++] : 0; }
    int8_t readSbyte() { return static_cast<int8_t>(readByte()); }
    bool readBool() { return readByte() != 0; }
    int16_t readShort() { return Read<int16_t>(); }
    uint16_t readUshort() { return Read<uint16_t>(); }
    int32_t readInt() { return Read<int32_t>(); }
    uint32_t readUint() { return Read<uint32_t>(); }
    int64_t readInt64() { return Read<int64_t>(); }
    uint64_t readUint64() { return Read<uint64_t>(); }
    float readFloat() { return Read<float>(); }
    // Plain little-endian, unlike what `writeDouble` writes.
    double readDouble() { return Read<double>(); }
    // Scripts carry 64-bit ids as the double with the same bits.
    double readLuaUint64() { return Read<double>(); }

    // Texts with a length in front and a 0 byte behind. One that runs past the end is none, and only its length
    // has been read.
    std::optional<std::string> readUTF() { return readUTFBytes(readUshort()); }
    std::optional<std::string> readString(); // ASCII; other bytes read as `?`
    std::optional<std::string> readUTFBytes(uint16_t size);
    std::optional<Bytes> readBlob();
    // None, and nothing read, when the size is below 1 or runs past the end.
    std::optional<Bytes> readBytes(int32_t size);
    std::optional<std::string> readChars(int32_t size);
    // A text without length and 0 byte. One that runs past the end is none, and has been passed.
    std::optional<std::string> readCbpNodeName(int32_t count);

    void writeByte(uint8_t value) { Write(value); }
    void writeSbyte(int8_t value) { Write(value); }
    void writeBool(bool value) { Write<uint8_t>(value ? 1 : 0); }
    void writeShort(int16_t value) { Write(value); }
    void writeUshort(uint16_t value) { Write(value); }
    void writeInt(int32_t value) { Write(value); }
    void writeUint(uint32_t value) { Write(value); }
    void writeInt64(int64_t value) { Write(value); }
    void writeUint64(uint64_t value) { Write(value); }
    void writeFloat(float value) { Write(value); }
    // The high half first: the servers expect it so, though `readDouble` reads plain little-endian.
    void writeDouble(double value) { Write(std::rotl(std::bit_cast<uint64_t>(value), 32)); }

    // Texts and blobs of more than 65,535 bytes don't fit their length and throw std::length_error.
    void writeUTF(std::string_view value);
    void writeString(std::string_view value); // ASCII; each other character is written as `?`
    void writeUTFBytes(std::string_view value);
    void writeBlob(std::span<const uint8_t> value);
    void writeBytes(std::span<const uint8_t> value, int32_t size);
    void append(std::span<const uint8_t> data, uint32_t offset, uint32_t size);
    void append(std::span<const uint8_t> data);

    // From the read position to the target's write position; the target must have room for it.
    void copyBytesTo(ByteBuffer& target, int32_t nSize);
    void copyBytesTo(std::span<uint8_t> target, int32_t nIndex, int32_t nSize);
    // As many bytes as are left to read, but taken from the start of the array.
    std::shared_ptr<ByteBuffer> duplicate() const;
    std::string toString() const;

    static uint8_t lowByte(uint16_t value) { return static_cast<uint8_t>(value); }
    static uint8_t highByte(uint16_t value) { return static_cast<uint8_t>(value >> 8); }
    static int16_t toShort(uint8_t low, uint8_t high) { return static_cast<int16_t>(low | high << 8); }
    static int16_t toShort(std::span<const uint8_t> data, int32_t offset);
    static int32_t toInt(std::span<const uint8_t> data, int32_t offset);
    static int64_t toLong(std::span<const uint8_t> data, int32_t offset);
    static float toFloat(std::span<const uint8_t> data, int32_t offset);
    static double toDouble(std::span<const uint8_t> data, int32_t offset);
    static Bytes intToArray(int32_t value);
    static Bytes longToBytes(int64_t value);
    // One character for each byte, with the byte's value as its code.
    static std::string toString(std::span<const uint8_t> data);
    static Bytes stringToBytes(std::string_view text);
    static std::string bytesToString(std::span<const uint8_t> data, int32_t index, int32_t count);

    static void Describe(engine::ClassBuilder<ByteBuffer>& self);

private:
    static_assert(std::endian::native == std::endian::little, "values are copied as they stand in memory");

    template <class T>
    T Read() {
        T value{};
        m_read += sizeof(T);
        if (m_read <= m_write)
            std::memcpy(&value, m_data.data() + m_read - sizeof(T), sizeof(T));
        return value;
    }

    template <class T>
    void Write(T value) {
        ensureMemory(sizeof(T));
        std::memcpy(m_data.data() + m_write, &value, sizeof(T));
        m_write += sizeof(T);
    }

    void Grow(size_t size);
    void WriteWithLength(std::string_view bytes);
    std::string TakeText(size_t size);

    Bytes m_data;
    size_t m_read = 0; // may pass the write position
    size_t m_write = 0;
    bool m_wrapped = false; // the array came from somebody else and never goes into the pool
};

} // namespace client
