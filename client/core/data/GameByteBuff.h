// One large scratch area for decoding the scripts at start-up, so that none of them needs an allocation of its own.
// The boot object makes it; it goes when the login scene has been loaded.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace client {

// Between Clear and Init all of it does nothing. Main thread only.
class GameByteBuff {
public:
    static constexpr int BUFFER_INIT = 4 * 1024 * 1024;
    static constexpr int BUFFER_STEP = 1024;

    // Where the next byte is read, and how many bytes are valid.
    static inline int rpos = 0;
    static inline int wpos = 0;

    static void Init();
    static void Reset() { rpos = wpos = 0; }
    static void Clear();
    static bool Exists() { return !s_buff.empty(); }
    static std::span<uint8_t> Data() { return s_buff; }

    // Room for that many more bytes. Growing means that BUFFER_INIT is too small, so it leaves an error line.
    static void SureMemory(int nSize);
    // Appends, or reads on. A part that leads outside either array moves nothing.
    static void CopyFromByte(std::span<const uint8_t> bytes, int offset, int len);
    static void CopyToByte(std::span<uint8_t> bytes, int offset, int len);
    // Moves on without copying.
    static void SeekWrite(int len);
    static void SeekRead(int len);

private:
    static bool HasPlaces(); // both lie within the bytes

    static inline std::vector<uint8_t> s_buff;
};

} // namespace client
