/*
 * Checks the checksum, the key made from two salts, the packet header, the cutting of a stream
 * into packets, and the random draw. KeysOf and Packet play the sender with fixed salts, so the
 * expected bytes can be written down, and Receive plays the other end. Encrypting moves a counter
 * inside the keys, so the order of Packet calls on one Encrypt matters.
 */
#include "client/net/NetPacket.h"

#include <gmock/gmock.h>

#include "client/net/Crc16.h"
#include "client/net/Wrand.h"

namespace client {

namespace {

using Bytes = ByteBuffer::Bytes;
using testing::ElementsAre;

Encrypt KeysOf(uint32_t clientSalt, uint32_t serverSalt) {
    Encrypt keys;
    Encrypt::SetHandshakeConstant(0x11223344);
    keys.setSelfSalt(clientSalt);
    keys.setTargetSalt(serverSalt);
    // The constant is static and thus shared by all Encrypt objects, so it must not stay set for
    // the tests that follow.
    Encrypt::SetHandshakeConstant(0);
    return keys;
}

Bytes Packet(Bytes body, Encrypt& keys) {
    // Makes room for the header in front of the body, since encryptPacket fills it in place.
    body.insert(body.begin(), PacketHeader::size, 0);
    NetPacket::encryptPacket(body, keys);
    return body;
}

// What the receiver makes of a stream that arrives in pieces of a given size.
struct Received {
    std::vector<Bytes> bodies;
    std::vector<std::string> log;
};

Received Receive(const Bytes& stream, size_t piece) {
    Received result;
    ByteBuffer received(4096);
    for (size_t start = 0; start < stream.size(); start += piece) {
        // The last piece may be shorter. What CutPackets cannot use yet stays in the buffer for
        // the next round, so the buffer lives outside the loop.
        received.append(std::span(stream).subspan(start, std::min(piece, stream.size() - start)));
        std::vector<std::shared_ptr<ByteBuffer>> bodies;
        NetPacket::CutPackets(received, bodies, [&](const std::string& line) { result.log.push_back(line); });
        for (const std::shared_ptr<ByteBuffer>& body : bodies)
            result.bodies.emplace_back(body->Unread().begin(), body->Unread().end());
    }
    return result;
}

TEST(Crc16, IsTheKermitSum) {
    const Crc16& crc = Crc16::Instance();
    EXPECT_EQ(crc.toCrc16(ByteBuffer::stringToBytes("123456789")), 0x2189);
    // Offset 1 and length 9 leave out the x and the y, hence the same sum as above.
    EXPECT_EQ(crc.toCrc16(ByteBuffer::stringToBytes("x123456789y"), 1, 9), 0x2189);
    EXPECT_EQ(crc.toCrc16({}), 0);
    EXPECT_THROW(crc.toCrc16({}, 0, 1), std::out_of_range);
}

TEST(Encrypt, DerivesTheKeyFromBothSalts) {
    EXPECT_EQ(KeysOf(1, 2).getKeyCrc16(), 0x8B2E);
    EXPECT_TRUE(KeysOf(1, 2).isValidCrcKey(0x8B2E));
    EXPECT_EQ(KeysOf(1, 0).getKeyCrc16(), 0) << "a server salt of 0 gives no key";
    // No self salt is given here, yet one must be there and it must not be 0.
    Encrypt drawn;
    drawn.setTargetSalt(5);
    EXPECT_NE(drawn.getSelfSalt(), 0);
}

TEST(NetPacket, HeaderCarriesScrambledSums) {
    Encrypt keys = KeysOf(1, 2);
    Bytes first = Packet({0, 2}, keys), second = Packet({0, 2}, keys);
    EXPECT_EQ(second, (Bytes{0xEE, 0xCC, 2, 0, 0x5A, 0x10, 0x06, 0x83, 0, 0, 0, 0, 0, 0, 0, 0, 0, 2}));
    EXPECT_NE(first, second) << "the packet's number is part of the header's sum";
    // Two packets and these 65,534 steps make 65,536, one full round of a 16-bit counter.
    for (int i = 2; i < 65536; ++i)
        keys.increaseCheckSum();
    EXPECT_EQ(Packet({0, 2}, keys), first) << "and starts again after 65,535";

    Encrypt none = KeysOf(1, 0);
    Bytes clear = Packet({0, 2}, none);
    uint16_t sum = Crc16::Instance().toCrc16(Bytes{0, 2});
    // The cast is needed because toShort is signed: a sum above 32,767 would otherwise compare as
    // a different number.
    EXPECT_EQ(ByteBuffer::toShort(clear, 4), static_cast<int16_t>(sum)) << "without a key the sums travel in clear";
}

TEST(NetPacket, CutsPacketsOutOfAnyStream) {
    Encrypt keys = KeysOf(3, 4);
    // The second body contains a whole tag, so the cutter must go by the length and not search for
    // the next tag.
    const std::vector<Bytes> bodies = {{1, 2}, {0xEE, 0xCC, 0xEE}, Bytes(1500, 7), {9, 9, 9}};
    Bytes stream;
    for (const Bytes& body : bodies) {
        Bytes packet = Packet(body, keys);
        stream.insert(stream.end(), packet.begin(), packet.end());
        stream.insert(stream.end(), 20, 0xEE); // each might begin a tag
    }
    // Pieces of one byte split the header at every place, and 7 does not divide its 16 bytes, so
    // the cuts wander through it.
    for (size_t piece : {size_t(1), size_t(7), stream.size()})
        EXPECT_EQ(Receive(stream, piece).bodies, bodies) << "in pieces of " << piece;
}

TEST(NetPacket, SkippedBytesGiveOneLine) {
    Encrypt keys = KeysOf(3, 4);
    Bytes stream = Packet({1, 2}, keys);
    stream.insert(stream.begin(), 0);
    Received received = Receive(stream, stream.size());
    EXPECT_THAT(received.bodies, ElementsAre(Bytes{1, 2}));
    EXPECT_THAT(received.log, ElementsAre("Error Data Start=0,length =1"));
}

TEST(Wrand, DrawsEvenly) {
    std::array<int, 8> counts{};
    for (int i = 0; i < 8000; ++i)
        ++counts[Wrand::Instance().wrand(8)];
    for (int count : counts)
        EXPECT_NEAR(count, 1000, 150);
}

} // namespace

} // namespace client
