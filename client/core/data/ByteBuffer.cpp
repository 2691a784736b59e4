/*
 * Moves bytes in and out of one array by two positions: those between m_read and m_write are
 * unread, those behind m_write are room. Spans, texts and blobs are written through `append`,
 * which bounds the total, makes room and only then copies and moves m_write. The readers of texts
 * and blobs compare the size with `length()` before they touch the array. `allocate` and `release`
 * pass buffers through one pool, whose mutex guards the pool but not a buffer's contents.
 */
#include "client/core/data/ByteBuffer.h"

#include <algorithm>
#include <limits>
#include <mutex>
#include <stdexcept>

#include <fmt/format.h>

#include "client/core/pools/Pool.h"

namespace client {

namespace {

constexpr size_t pooledBuffers = 4096;

struct BufferPool {
    std::mutex lock;
    Pool<ByteBuffer> buffers{false, pooledBuffers};
};

// Never destroyed: workers may give buffers back until the very end.
BufferPool& ThePool() {
    static auto* pool = new BufferPool;
    return *pool;
}

// The range as unsigned numbers, once it is known to lie inside `length` bytes.
std::pair<size_t, size_t> CheckRange(size_t length, int64_t offset, int64_t size) {
    // Negative numbers are refused before the casts, which would make them huge. The sum of two
    // 63-bit numbers can't overflow 64 bits. Of 10 bytes, 3 at 8 throw, while 0 at 10 pass.
    if (offset < 0 || size < 0 || static_cast<uint64_t>(offset) + static_cast<uint64_t>(size) > length)
        throw std::out_of_range(fmt::format("{} bytes at {} lie outside an array of {}", size, offset, length));
    return {static_cast<size_t>(offset), static_cast<size_t>(size)};
}

template <class T>
T ValueAt(std::span<const uint8_t> data, int32_t offset) {
    // Copied instead of read through a cast pointer, since the offset may not suit the alignment
    // of T.
    T value;
    std::memcpy(&value, data.data() + CheckRange(data.size(), offset, sizeof(T)).first, sizeof(T));
    return value;
}

template <class T>
ByteBuffer::Bytes BytesOf(T value) {
    ByteBuffer::Bytes bytes(sizeof(T));
    std::memcpy(bytes.data(), &value, sizeof(T));
    return bytes;
}

std::span<const uint8_t> AsBytes(std::string_view text) {
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}

// One `?` for each UTF-16 unit that is not ASCII: two for the characters that take four bytes of UTF-8.
std::string ToAscii(std::string_view text) {
    std::string ascii;
    ascii.reserve(text.size());
    for (char c : text) {
        uint8_t byte = static_cast<uint8_t>(c);
        // Bytes from 0x80 to 0xBF only continue a character and add nothing: C3 A9 gives one `?`,
        // F0 9F 98 80 gives two.
        if (byte < 0x80)
            ascii += c;
        else if (byte >= 0xF0)
            ascii += "??";
        else if (byte >= 0xC0)
            ascii += '?';
    }
    return ascii;
}

} // namespace

ByteBuffer::ByteBuffer(int32_t size) {
    if (size < 0)
        throw std::out_of_range(fmt::format("a buffer can't have {} bytes", size));
    // Rounds up to whole steps of 4, so 5 becomes 8 and 0 stays 0. This is room only: m_write is
    // still 0.
    m_data.resize((static_cast<size_t>(size) + ALIGNMENT_SIZE - 1) / ALIGNMENT_SIZE * ALIGNMENT_SIZE);
}

// m_data is declared before m_write, so the check already sees the array that was moved in.
ByteBuffer::ByteBuffer(Bytes data, int32_t, int32_t size)
    : m_data(std::move(data)), m_write(CheckRange(m_data.size(), 0, size).second), m_wrapped(true) {}

std::shared_ptr<ByteBuffer> ByteBuffer::allocate() {
    std::shared_ptr<ByteBuffer> buffer;
    {
        BufferPool& pool = ThePool();
        std::lock_guard guard(pool.lock);
        buffer = pool.buffers.get();
    }
    // `release` empties arrays that have grown, so such a buffer gets its usual size here. `clear`
    // then wipes what the last owner left, outside the lock.
    if (buffer->m_data.empty())
        buffer->m_data.resize(BUFFER_INIT);
    buffer->clear();
    return buffer;
}

void ByteBuffer::release(std::shared_ptr<ByteBuffer>& buffer) {
    // Once the caller's pointer is emptied, a count of 1 means that nobody else holds the buffer.
    // A wrapped or shared one just loses this reference.
    std::shared_ptr<ByteBuffer> released = std::move(buffer);
    if (!released || released->m_wrapped || released.use_count() > 1)
        return;
    if (released->m_data.size() > BUFFER_INIT)
        released->m_data = {};
    BufferPool& pool = ThePool();
    std::lock_guard guard(pool.lock);
    pool.buffers.free(std::move(released));
}

void ByteBuffer::seekRead(int32_t position) {
    // Negatives are raised to 0 first, as the cast would make them huge and so end at m_write. A
    // read position that had passed the end is brought back too.
    m_read = std::min(static_cast<size_t>(std::max(position, 0)), m_write);
}

void ByteBuffer::seekWrite(int32_t position) {
    // The position may land ahead of what was written, and the bytes in between then count as
    // unread. In an array of 1024, 5000 becomes 1023.
    size_t last = m_data.empty() ? 0 : m_data.size() - 1;
    m_write = std::min(static_cast<size_t>(std::max(position, 0)), last);
}

void ByteBuffer::clear() {
    if (m_data.size() > BUFFER_INIT)
        m_data = Bytes(BUFFER_INIT);
    else
        std::fill(m_data.begin(), m_data.end(), uint8_t(0));
    reset();
}

void ByteBuffer::SkipReadData() {
    if (m_read == 0 || m_read > m_write)
        return;
    // The two ranges may overlap, hence memmove: with m_read 3 and m_write 10, seven bytes go to
    // the start and m_write becomes 7.
    std::memmove(m_data.data(), m_data.data() + m_read, m_write - m_read);
    m_write -= m_read;
    m_read = 0;
}

void ByteBuffer::Filled(size_t size) {
    m_write += CheckRange(space(), 0, static_cast<int64_t>(size)).second;
}

void ByteBuffer::Grow(size_t size) {
    // The caller must have found the room too small, or this subtraction wraps. With 1024 bytes,
    // m_write 1000 and size 100, 76 are missing, which adds one step: 2048. Pointers and spans
    // into the old array are invalid afterwards.
    size_t missing = m_write + size - m_data.size();
    Bytes larger(m_data.size() + (missing + BUFFER_INIT - 1) / BUFFER_INIT * BUFFER_INIT);
    std::copy_n(m_data.begin(), m_write, larger.begin());
    m_data = std::move(larger);
}

std::string ByteBuffer::TakeText(size_t size) {
    // No check here: each caller has compared the size with `length()`.
    std::string text(reinterpret_cast<const char*>(m_data.data()) + m_read, size);
    m_read += size;
    return text;
}

std::optional<std::string> ByteBuffer::readUTFBytes(uint16_t size) {
    // The closing 0 byte isn't part of this test, so when it is missing m_read ends one past
    // m_write. At the end of the data `readUTF` gets the length 0 and gives an empty text, not
    // none.
    if (size > length())
        return std::nullopt;
    std::string text = size ? TakeText(size) : std::string();
    ++m_read; // the 0 byte
    return text;
}

std::optional<std::string> ByteBuffer::readString() {
    std::optional<std::string> text = readUTF();
    if (text)
        std::replace_if(
            text->begin(), text->end(), [](char c) { return static_cast<uint8_t>(c) >= 0x80; }, '?');
    return text;
}

std::optional<ByteBuffer::Bytes> ByteBuffer::readBlob() {
    uint16_t size = readUshort();
    // `readBytes` refuses 0, but a blob of length 0 is an empty one. No 0 byte follows a blob.
    return size ? readBytes(size) : Bytes();
}

std::optional<ByteBuffer::Bytes> ByteBuffer::readBytes(int32_t size) {
    if (size < 1 || static_cast<uint32_t>(size) > length())
        return std::nullopt;
    auto start = m_data.begin() + static_cast<ptrdiff_t>(m_read);
    m_read += static_cast<size_t>(size);
    return Bytes(start, start + size);
}

std::optional<std::string> ByteBuffer::readChars(int32_t size) {
    if (size < 1 || static_cast<uint32_t>(size) > length())
        return std::nullopt;
    return TakeText(static_cast<size_t>(size));
}

std::optional<std::string> ByteBuffer::readCbpNodeName(int32_t count) {
    if (count < 1)
        return std::nullopt;
    if (static_cast<uint32_t>(count) <= length())
        return TakeText(static_cast<size_t>(count));
    m_read += static_cast<size_t>(count);
    return std::nullopt;
}

void ByteBuffer::WriteWithLength(std::string_view bytes) {
    // Tested before anything is written, so a throw leaves the buffer as it was. `abc` becomes 03
    // 00 61 62 63, to which `writeUTF` adds 00.
    if (bytes.size() > std::numeric_limits<uint16_t>::max())
        throw std::length_error(fmt::format("{} bytes are too many for a text or blob of a message", bytes.size()));
    writeUshort(static_cast<uint16_t>(bytes.size()));
    writeUTFBytes(bytes);
}

void ByteBuffer::writeUTF(std::string_view value) {
    WriteWithLength(value);
    writeByte(0);
}

void ByteBuffer::writeString(std::string_view value) {
    writeUTF(ToAscii(value));
}

void ByteBuffer::writeUTFBytes(std::string_view value) {
    append(AsBytes(value));
}

void ByteBuffer::writeBlob(std::span<const uint8_t> value) {
    WriteWithLength({reinterpret_cast<const char*>(value.data()), value.size()});
}

void ByteBuffer::writeBytes(std::span<const uint8_t> value, int32_t size) {
    append(value.first(CheckRange(value.size(), 0, size).second));
}

void ByteBuffer::append(std::span<const uint8_t> data, uint32_t offset, uint32_t size) {
    CheckRange(data.size(), offset, size);
    append(data.subspan(offset, size));
}

void ByteBuffer::append(std::span<const uint8_t> data) {
    // Keeps the whole within int32_t, so the cast below holds. `data` must not point into this
    // buffer's own array, which growing replaces before the copy.
    if (data.size() > static_cast<size_t>(std::numeric_limits<int32_t>::max()) - m_write)
        throw std::length_error(fmt::format("{} more bytes are too many for one buffer", data.size()));
    ensureMemory(static_cast<int32_t>(data.size()));
    std::copy(data.begin(), data.end(), m_data.begin() + static_cast<ptrdiff_t>(m_write));
    m_write += data.size();
}

void ByteBuffer::copyBytesTo(ByteBuffer& target, int32_t nSize) {
    // Goes first because it throws on a bad size or too little room, before the target's position
    // moves; the target doesn't grow.
    copyBytesTo(target.Room(), 0, nSize);
    target.m_write += static_cast<size_t>(nSize);
}

void ByteBuffer::copyBytesTo(std::span<uint8_t> target, int32_t nIndex, int32_t nSize) {
    auto [index, size] = CheckRange(target.size(), nIndex, nSize);
    CheckRange(length(), 0, nSize);
    std::copy_n(Unread().begin(), size, target.begin() + static_cast<ptrdiff_t>(index));
    m_read += size;
}

std::shared_ptr<ByteBuffer> ByteBuffer::duplicate() const {
    std::shared_ptr<ByteBuffer> copy = allocate();
    copy->append(m_data, 0, length());
    return copy;
}

std::string ByteBuffer::toString() const {
    return {reinterpret_cast<const char*>(m_data.data()), length()};
}

int16_t ByteBuffer::toShort(std::span<const uint8_t> data, int32_t offset) {
    return ValueAt<int16_t>(data, offset);
}

int32_t ByteBuffer::toInt(std::span<const uint8_t> data, int32_t offset) {
    return ValueAt<int32_t>(data, offset);
}

int64_t ByteBuffer::toLong(std::span<const uint8_t> data, int32_t offset) {
    return ValueAt<int64_t>(data, offset);
}

float ByteBuffer::toFloat(std::span<const uint8_t> data, int32_t offset) {
    return ValueAt<float>(data, offset);
}

double ByteBuffer::toDouble(std::span<const uint8_t> data, int32_t offset) {
    return ValueAt<double>(data, offset);
}

ByteBuffer::Bytes ByteBuffer::intToArray(int32_t value) {
    return BytesOf(value);
}

ByteBuffer::Bytes ByteBuffer::longToBytes(int64_t value) {
    return BytesOf(value);
}

std::string ByteBuffer::toString(std::span<const uint8_t> data) {
    std::string text;
    for (uint8_t byte : data) {
        if (byte < 0x80) {
            text += static_cast<char>(byte);
        } else {
            // Bytes from 0x80 up become two of UTF-8: E9 gives C3 A9.
            text += static_cast<char>(0xC0 | byte >> 6);
            text += static_cast<char>(0x80 | (byte & 0x3F));
        }
    }
    return text;
}

ByteBuffer::Bytes ByteBuffer::stringToBytes(std::string_view text) {
    // Takes the UTF-8 bytes as they are, so it doesn't undo `toString` for bytes from 0x80 up.
    return {text.begin(), text.end()};
}

std::string ByteBuffer::bytesToString(std::span<const uint8_t> data, int32_t index, int32_t count) {
    auto [start, size] = CheckRange(data.size(), index, count);
    return {reinterpret_cast<const char*>(data.data()) + start, size};
}

} // namespace client
