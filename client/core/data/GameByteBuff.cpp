/*
 * Collects bytes in one array and hands them out again, with wpos as the place for writing and
 * rpos for reading. Copies and seeks do nothing unless the buffer exists and 0 <= rpos <= wpos <=
 * size holds. `CopyFromByte` lets the array grow, while `SeekWrite` moves only inside it.
 */
#include "client/core/data/GameByteBuff.h"

#include <algorithm>

#include "client/core/Helper.h"

namespace client {

namespace {

bool HasPart(size_t size, int offset, int len) {
    return offset >= 0 && len >= 0 && static_cast<size_t>(offset) + static_cast<size_t>(len) <= size;
}

} // namespace

// Whoever sets them may set them wrongly.
bool GameByteBuff::HasPlaces() {
    // The first test proves that wpos isn't negative before the second casts it.
    return HasPart(s_buff.size(), wpos, 0) && HasPart(static_cast<size_t>(wpos), rpos, 0);
}

void GameByteBuff::Init() {
    s_buff.assign(BUFFER_INIT, 0);
    Reset();
}

void GameByteBuff::Clear() {
    s_buff = {};
}

void GameByteBuff::SureMemory(int nSize) {
    size_t size = s_buff.size();
    // Negatives count as 0, or the casts would make them huge.
    size_t needed = static_cast<size_t>(std::max(wpos, 0)) + static_cast<size_t>(std::max(nSize, 0));
    if (!Exists() || !HasPlaces() || needed <= size)
        return;
    // Grows by whole steps, so even one missing byte adds BUFFER_STEP.
    size_t grown = size + (needed - size + BUFFER_STEP - 1) / BUFFER_STEP * BUFFER_STEP;
    Helper::LogErrorFormat("Momory Step ! before:{0} -> now:{1}", size, grown);
    s_buff.resize(grown);
}

void GameByteBuff::CopyFromByte(std::span<const uint8_t> bytes, int offset, int len) {
    if (!Exists() || !HasPlaces() || !HasPart(bytes.size(), offset, len))
        return;
    SureMemory(len);
    // `begin()` is taken after SureMemory, whose resize may move the array.
    std::ranges::copy(bytes.subspan(static_cast<size_t>(offset), static_cast<size_t>(len)), s_buff.begin() + wpos);
    wpos += len;
}

void GameByteBuff::CopyToByte(std::span<uint8_t> bytes, int offset, int len) {
    // Asking for more than was written copies nothing, not a part: with wpos 10 and rpos 8, 3
    // bytes are refused.
    if (!Exists() || !HasPlaces() || !HasPart(bytes.size(), offset, len) ||
        !HasPart(static_cast<size_t>(wpos), rpos, len))
        return;
    std::copy_n(s_buff.begin() + rpos, len, bytes.begin() + offset);
    rpos += len;
}

void GameByteBuff::SeekWrite(int len) {
    if (!Exists() || !HasPlaces())
        return;
    if (len < 1)
        Helper::LogError("SeekWrite , len = 0");
    else if (!HasPart(s_buff.size(), wpos, len))
        Helper::LogErrorFormat("seekwrite error,len = {0}", len);
    else
        wpos += len;
}

void GameByteBuff::SeekRead(int len) {
    if (!Exists() || !HasPlaces())
        return;
    if (len < 1)
        Helper::LogError("SeekRead , len = 0");
    else if (!HasPart(static_cast<size_t>(wpos), rpos, len))
        Helper::LogErrorFormat("seekread error,len = {0}", len);
    else
        rpos += len;
}

} // namespace client
