/*
 * Puts the header in front of outgoing bodies and cuts the incoming stream back into bodies.
 * Sending fills in and scrambles a packet in place, with a number that rises by packet, so packets
 * must be encrypted in the order they travel. Receiving looks for the tag, waits until the
 * announced length has arrived and copies each body into a pooled buffer.
 */
#include "client/net/NetPacket.h"

#include <algorithm>
#include <cstring>

#include <fmt/format.h>

#include "client/net/Crc16.h"

namespace client {

namespace {

// The low byte comes first, as in the stream: EE, then CC.
constexpr uint8_t tagBytes[] = {PacketHeader::tag & 0xFF, PacketHeader::tag >> 8};

// The place of the next tag, or of a last byte that may begin one, or the end.
size_t FindTag(std::span<const uint8_t> bytes) {
    auto found = std::search(bytes.begin(), bytes.end(), std::begin(tagBytes), std::end(tagBytes));
    // The second tag byte may come with the next read, so a trailing EE is kept: 01 02 EE gives 2,
    // not 3.
    if (found == bytes.end() && !bytes.empty() && bytes.back() == tagBytes[0])
        --found;
    return static_cast<size_t>(found - bytes.begin());
}

void SkipToTag(ByteBuffer& bs, const AyscLogFun& log) {
    std::span<const uint8_t> unread = bs.Unread();
    size_t skipped = FindTag(unread);
    if (skipped && log)
        log(fmt::format("Error Data Start={0},length ={1}", unread.data() - bs.Data().data(), skipped));
    bs.skipData(static_cast<uint32_t>(skipped));
}

} // namespace

void NetPacket::encryptPacket(std::span<uint8_t> packet, Encrypt& keys) {
    const Crc16& crc = Crc16::Instance();
    PacketHeader header;
    header._len = static_cast<uint16_t>(packet.size() - PacketHeader::size);
    header._data_sum = crc.toCrc16(packet.subspan(PacketHeader::size));
    // The packet's number stands in this field while the header's checksum is computed, and the
    // checksum then replaces it. The body's checksum must be in the header by then, as it is
    // covered too.
    header._head_sum = keys.getCheckSum();
    std::memcpy(packet.data(), &header, sizeof(header));
    header._head_sum = crc.toCrc16(packet.first(PacketHeader::size));
    std::memcpy(packet.data(), &header, sizeof(header));
    keys.encode(packet, 4, 4, 4, packet);
    keys.increaseCheckSum();
}

int32_t NetPacket::CheckPacketBuff(ByteBuffer& bs, const AyscLogFun& log) {
    constexpr uint32_t upToLength = 4;
    PacketHeader header;
    if (bs.length() < sizeof(tagBytes) || std::memcmp(bs.Unread().data(), tagBytes, sizeof(tagBytes)) != 0)
        SkipToTag(bs, log);
    if (bs.length() < upToLength)
        return -1;
    std::memcpy(&header, bs.Unread().data(), upToLength);
    // The read position stays at the header until all is there: a length of 100 needs 116 bytes.
    if (bs.length() < PacketHeader::size + uint32_t(header._len))
        return -1;
    bs.skipData(PacketHeader::size);
    return header._len;
}

void NetPacket::CutPackets(ByteBuffer& stream, std::vector<std::shared_ptr<ByteBuffer>>& bodies,
                           const AyscLogFun& log) {
    while (stream.length() >= MiniSize) {
        int32_t size = CheckPacketBuff(stream, log);
        if (size < 0)
            break;
        std::shared_ptr<ByteBuffer> body = ByteBuffer::allocate();
        body->ensureMemory(size);
        stream.copyBytesTo(*body, size);
        bodies.push_back(std::move(body));
    }
    // Moves an incomplete packet to the front, so the room behind it is free for its rest.
    stream.SkipReadData();
}

} // namespace client
