/*
 * Keeps bytes in one array with a place for reading and one for writing. append makes room and
 * moves the write place on; copyBytesTo and skipData move the read place on. Bytes that were read
 * stay in the array until SkipReadData moves the rest to the start, so without it a long run of
 * append makes the array grow.
 */
#include "client/boot/helpers/BuffDataReader.h"

#include <algorithm>
#include <stdexcept>

namespace client {

namespace {

void CheckPart(size_t size, int offset, int length) {
    if (offset < 0 || length < 0 || static_cast<size_t>(offset) + static_cast<size_t>(length) > size)
        throw std::out_of_range("a part leads outside its array");
}

} // namespace

BuffDataReader::BuffDataReader(int size) {
    // A negative size reaches the check unchanged and throws there, before it could be turned into
    // a huge unsigned one below. Other sizes are rounded up to a multiple of 4, so 5 gives 8.
    CheckPart(static_cast<size_t>(std::max(size, 0)), 0, size);
    _buff.resize((static_cast<size_t>(size) + ALIGNMENT_SIZE - 1) / ALIGNMENT_SIZE * ALIGNMENT_SIZE);
}

BuffDataReader::BuffDataReader(std::vector<uint8_t> data, int, int size) : _buff(std::move(data)), _wpos(size) {
    CheckPart(_buff.size(), 0, size);
}

void BuffDataReader::append(std::span<const uint8_t> data, int offset, int size) {
    CheckPart(data.size(), offset, size);
    ensureMemory(size);
    std::copy_n(data.begin() + offset, size, _buff.begin() + _wpos);
    _wpos += size;
}

void BuffDataReader::ensureMemory(int nSize) {
    size_t needed = static_cast<size_t>(_wpos) + static_cast<size_t>(std::max(nSize, 0));
    // Grows by whole steps: with 1024 bytes, writing at 1000 and 100 to come, 76 are missing, and
    // one step makes it 2048.
    if (needed > _buff.size())
        _buff.resize(_buff.size() + (needed - _buff.size() + BUFFER_INIT - 1) / BUFFER_INIT * BUFFER_INIT);
}

// The target's array doesn't grow here, so call its ensureMemory first. Without room this throws,
// and neither place has moved.
void BuffDataReader::copyBytesTo(BuffDataReader& target, int nSize) {
    copyBytesTo(target._buff, target._wpos, nSize);
    target._wpos += nSize;
}

void BuffDataReader::copyBytesTo(std::span<uint8_t> target, int nIndex, int nSize) {
    CheckPart(_buff.size(), _rpos, nSize);
    CheckPart(target.size(), nIndex, nSize);
    std::copy_n(_buff.begin() + _rpos, nSize, target.begin() + nIndex);
    _rpos += nSize;
}

void BuffDataReader::SkipReadData() {
    int left = length();
    std::copy_n(_buff.begin() + (left ? _rpos : 0), left, _buff.begin());
    _rpos = 0;
    _wpos = left;
}

void BuffDataReader::seekRead(int position) {
    _rpos = std::clamp(position, 0, _wpos);
}

void BuffDataReader::seekWrite(int position) {
    _wpos = std::clamp(position, 0, std::max(static_cast<int>(_buff.size()) - 1, 0));
}

void BuffDataReader::skipData(uint32_t value) {
    if (value > _buff.size() - static_cast<size_t>(_rpos))
        throw std::out_of_range("there is less to skip");
    _rpos += static_cast<int>(value);
}

void BuffDataReader::clear() {
    _buff = {};
    reset();
}

} // namespace client
