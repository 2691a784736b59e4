// How message bodies travel: each behind a header of 16 bytes. Both ends of a connection use it.
#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <string>

#include "client/core/data/ByteBuffer.h"
#include "client/net/Encrypt.h"

namespace client {

// Takes the lines of the network log, on whatever thread they arise.
using AyscLogFun = std::function<void(const std::string& line)>;

// Two times that travel as zeros.
struct NetTime {
    static constexpr int size = 8;

    uint32_t _recv_time = 0;
    uint32_t _send_time = 0;
};

// As it stands in the stream, little-endian.
struct PacketHeader {
    static constexpr int size = 16;
    static constexpr uint16_t tag = 0xCCEE;

    uint16_t _tag = tag;
    uint16_t _len = 0;      // of the body
    uint16_t _data_sum = 0; // checksum of the body, scrambled
    uint16_t _head_sum = 0; // checksum of the header with the packet's number in this place, scrambled
    NetTime _net_time;
};
static_assert(sizeof(PacketHeader) == PacketHeader::size);

struct NetPacket {
    static constexpr int MiniSize = 18; // header, system id and sub-type

    // Fills in the header, the first 16 bytes of the packet, and counts the packet.
    static void encryptPacket(std::span<uint8_t> packet, Encrypt& keys);

    // Moves on to the next whole packet, past bytes that are none, and tells the length of its body, which starts
    // at the read position. -1, and the read position at its header, when it has not arrived completely. A run of
    // skipped bytes gives one line in the log. Neither checksum is looked at: servers send them as they like.
    static int32_t CheckPacketBuff(ByteBuffer& bs, const AyscLogFun& log);

    // Appends the bodies of all whole packets, each in a buffer of the pool, and compacts the stream.
    static void CutPackets(ByteBuffer& stream, std::vector<std::shared_ptr<ByteBuffer>>& bodies, const AyscLogFun& log);
};

} // namespace client
