/*
 * Packs and unpacks byte buffers with zlib in memory: packing reserves the worst case at once,
 * while unpacking grows its buffer round by round up to the caller's limit.
 */
#include "engine/data/Deflate.h"

#include <algorithm>
#include <stdexcept>

#include <zlib.h>

namespace engine {

std::vector<uint8_t> Deflate(std::span<const uint8_t> bytes, int level) {
    uLongf size = compressBound(bytes.size());
    std::vector<uint8_t> result(size);
    if (compress2(result.data(), &size, bytes.data(), bytes.size(), level) != Z_OK)
        throw std::invalid_argument("compression levels go from 1 to 9");
    result.resize(size);
    return result;
}

std::optional<std::vector<uint8_t>> Inflate(std::span<const uint8_t> bytes, size_t limit) {
    z_stream stream{};
    if (bytes.size() > UINT32_MAX || inflateInit(&stream) != Z_OK)
        return std::nullopt;
    stream.next_in = const_cast<uint8_t*>(bytes.data());
    stream.avail_in = static_cast<uInt>(bytes.size());
    std::vector<uint8_t> result;
    int state = Z_OK;
    while (state == Z_OK && result.size() <= limit) {
        // Room grows with what has come out, never with what the data claims. One byte more than allowed is told
        // apart from exactly as much.
        size_t room = std::min({std::max<size_t>(result.size(), 4096), limit - result.size() + 1, size_t{1} << 30});
        // When each round is filled, the buffer doubles: 4096, 8192, 16384. With a limit of 10 the
        // room is 11, and an 11th byte ends the loop with none.
        result.resize(result.size() + room);
        stream.next_out = result.data() + result.size() - room;
        stream.avail_out = static_cast<uInt>(room);
        state = inflate(&stream, Z_NO_FLUSH);
        result.resize(result.size() - stream.avail_out);
    }
    inflateEnd(&stream);
    // Input that ends early makes inflate report Z_BUF_ERROR, which leaves the loop and, like
    // every state but Z_STREAM_END, gives none.
    return state == Z_STREAM_END && result.size() <= limit ? std::optional(std::move(result)) : std::nullopt;
}

} // namespace engine
