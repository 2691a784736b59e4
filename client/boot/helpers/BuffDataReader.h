// Collects received bytes at its end and hands them on from its start.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace client {

// Places and sizes that lead outside an array throw std::out_of_range, and nothing is copied.
class BuffDataReader {
public:
    static constexpr int ALIGNMENT_SIZE = 4;
    static constexpr int BUFFER_INIT = 1024; // the step of growth
    static constexpr int HEAD_SIZE = 16, MIN_SIZE = 18, MAX_SIZE = 4096;

    BuffDataReader() = default;
    explicit BuffDataReader(int size);
    // Takes the array over, with `size` bytes to read. The offset is not used.
    BuffDataReader(std::vector<uint8_t> data, int offset, int size);

    const std::vector<uint8_t>& Data() const { return _buff; }
    void append(std::span<const uint8_t> data, int offset, int size);
    void ensureMemory(int nSize);
    void copyBytesTo(BuffDataReader& target, int nSize);
    void copyBytesTo(std::span<uint8_t> target, int nIndex, int nSize);
    // Moves what is unread to the start.
    void SkipReadData();

    void seekRead(int position);
    void seekWrite(int position); // at most to the last byte of the array
    void skipData(uint32_t value);

    int space() const { return static_cast<int>(_buff.size()) - _wpos; }
    int length() const { return _wpos > _rpos ? _wpos - _rpos : 0; }
    // Whether reading has reached the end of the array, not of what was written.
    bool eof() const { return _rpos == static_cast<int>(_buff.size()); }
    // Counts everything as read.
    void done() { _rpos = _wpos; }
    void reset() { _rpos = _wpos = 0; }
    void clear();

private:
    std::vector<uint8_t> _buff;
    int _rpos = 0;
    int _wpos = 0;
};

} // namespace client
