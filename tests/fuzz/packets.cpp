// The stream that a game server sends, in pieces of any size.
#include <cstdlib>

#include "client/net/NetPacket.h"
#include "tests/fuzz/Fuzz.h"

namespace fuzz {

using client::ByteBuffer;
using client::NetPacket;
using client::PacketHeader;

namespace {

std::string Packet(size_t bodySize) {
    std::vector<uint8_t> packet(PacketHeader::size + bodySize, 1);
    client::Encrypt keys;
    NetPacket::encryptPacket(packet, keys);
    return {packet.begin(), packet.end()};
}

} // namespace

// The first byte is the size of the pieces.
std::vector<std::string> Seeds() {
    return {"\x01" + Packet(2) + Packet(40), "\xFF" + Packet(3) + "rubbish\xEE" + Packet(2), "\x10" + Packet(1500)};
}

void Read(std::span<const uint8_t> input) {
    if (input.empty())
        return;
    size_t piece = std::max<size_t>(1, input[0]);
    input = input.subspan(1);
    size_t received = 0;
    ByteBuffer stream;
    std::vector<std::shared_ptr<ByteBuffer>> bodies;
    for (size_t start = 0; start < input.size(); start += piece) {
        stream.append(input.subspan(start, std::min(piece, input.size() - start)));
        NetPacket::CutPackets(stream, bodies, {});
    }
    for (std::shared_ptr<ByteBuffer>& body : bodies) {
        received += PacketHeader::size + body->length();
        // As a message would be read, with lengths out of the body itself.
        while (body->length() > 0) {
            body->readUTF();
            body->readBlob();
            body->readBytes(body->readInt());
            body->readCbpNodeName(body->readShort());
            body->readDouble();
        }
        ByteBuffer::release(body);
    }
    if (received + stream.length() > input.size())
        std::abort(); // more came out than went in
}

} // namespace fuzz
