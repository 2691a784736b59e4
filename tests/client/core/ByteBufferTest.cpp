/*
 * Checks the buffer's byte layout, its behaviour at the edges and its pool. Reads and writes have
 * positions of their own, and length() is the distance between them, so most tests write, move a
 * position and look at what is left unread. Reading past the end gives zeros or nothing, whereas
 * calls whose ranges lead outside throw and change nothing. Released buffers are used again, and
 * the last tests check what may go back into a pool.
 */
#include "client/core/data/ByteBuffer.h"

#include <cmath>

#include <gmock/gmock.h>

#include "client/core/pools/Pool.h"

namespace client {

namespace {

using Bytes = ByteBuffer::Bytes;
using testing::Each;
using testing::ElementsAre;

Bytes Written(const ByteBuffer& buffer) {
    std::span<const uint8_t> unread = buffer.Unread();
    return {unread.begin(), unread.end()};
}

// The size is taken before the move; within the call it might be read from a vector that has
// already been emptied.
ByteBuffer Holding(Bytes bytes) {
    int32_t size = static_cast<int32_t>(bytes.size());
    return ByteBuffer(std::move(bytes), 0, size);
}

TEST(ByteBuffer, EveryWriterHasItsBytes) {
    struct Case {
        const char* name;
        void (*write)(ByteBuffer&);
        Bytes bytes;
    };
    // Numbers have their low byte first: 0x01020304 becomes 4, 3, 2, 1. A double is two such words
    // with the high one first. Text has a length of two bytes, which doesn't count the closing
    // zero. In ASCII text each UTF-16 unit outside ASCII becomes a question mark; the last
    // character takes two units, so the length is 1 + 1 + 1 + 2 = 5.
    const Case cases[] = {
        {"byte", [](ByteBuffer& b) { b.writeByte(0xFE); }, {0xFE}},
        {"sbyte", [](ByteBuffer& b) { b.writeSbyte(-2); }, {0xFE}},
        {"bool", [](ByteBuffer& b) { b.writeBool(true); }, {1}},
        {"short", [](ByteBuffer& b) { b.writeShort(-2); }, {0xFE, 0xFF}},
        {"int", [](ByteBuffer& b) { b.writeInt(0x01020304); }, {4, 3, 2, 1}},
        {"int64", [](ByteBuffer& b) { b.writeInt64(0x0102030405060708); }, {8, 7, 6, 5, 4, 3, 2, 1}},
        {"float", [](ByteBuffer& b) { b.writeFloat(1); }, {0, 0, 0x80, 0x3F}},
        {"double, high word first", [](ByteBuffer& b) { b.writeDouble(1); }, {0, 0, 0xF0, 0x3F, 0, 0, 0, 0}},
        {"text", [](ByteBuffer& b) { b.writeUTF("abc"); }, {3, 0, 'a', 'b', 'c', 0}},
        {"empty text", [](ByteBuffer& b) { b.writeUTF(""); }, {0, 0, 0}},
        {"ASCII text",
         [](ByteBuffer& b) { b.writeString("a\u00E9\u4E2D\U0001F600"); },
         {5, 0, 'a', '?', '?', '?', '?', 0}},
        {"bare text", [](ByteBuffer& b) { b.writeUTFBytes("\u00E9"); }, {0xC3, 0xA9}},
        {"blob",
         [](ByteBuffer& b) {
             b.writeBlob(Bytes{7, 8, 9});
             // Follows the blob directly, which shows that a blob, unlike a text, has no closing
             // zero.
             b.writeByte(1);
         },
         {3, 0, 7, 8, 9, 1}},
        {"first bytes",
         [](ByteBuffer& b) {
             b.writeBytes(Bytes{7, 8, 9}, 2);
         },
         {7, 8}},
        {"bytes from a place",
         [](ByteBuffer& b) {
             b.append(Bytes{7, 8, 9}, 1, 2);
         },
         {8, 9}},
    };
    for (const Case& c : cases) {
        ByteBuffer buffer;
        c.write(buffer);
        EXPECT_EQ(Written(buffer), c.bytes) << c.name;
    }
}

TEST(ByteBuffer, ReadsBackWhatWasWritten) {
    ByteBuffer buffer;
    buffer.writeUshort(65535);
    buffer.writeUint(4000000000);
    buffer.writeUint64(0xFFF8000000000001);
    buffer.writeFloat(-0.5f);
    buffer.writeUTF("\u4E2D");
    buffer.writeString("abc");
    buffer.writeBlob({});
    buffer.writeBlob(Bytes{1, 2});
    buffer.writeUTFBytes("node");
    EXPECT_EQ(buffer.readUshort(), 65535);
    EXPECT_EQ(buffer.readUint(), 4000000000);
    // These bits are a NaN when read as a double, and a NaN equals nothing, not even itself. So
    // the bits are compared.
    EXPECT_EQ(std::bit_cast<uint64_t>(buffer.readLuaUint64()), 0xFFF8000000000001) << "an id survives as a double";
    EXPECT_EQ(buffer.readFloat(), -0.5f);
    EXPECT_EQ(buffer.readUTF(), "\u4E2D");
    EXPECT_EQ(buffer.readString(), "abc");
    EXPECT_EQ(buffer.readBlob(), Bytes());
    EXPECT_EQ(buffer.readBlob(), (Bytes{1, 2}));
    // Bare text is written without a length, so the reader has to know it.
    EXPECT_EQ(buffer.readCbpNodeName(4), "node");
    EXPECT_EQ(buffer.length(), 0);
}

TEST(ByteBuffer, ShortDataGivesZeroAndNone) {
    ByteBuffer buffer = Holding({1, 2, 3});
    // Three bytes are too few for an int, yet the read position goes on to 4, past the 3 written.
    // readByte then gives 0 and stays. The next two bytes land at 3 and 4, so the reader skips the
    // 4 and finds the 5.
    EXPECT_EQ(buffer.readInt(), 0);
    EXPECT_EQ(buffer.length(), 0);
    EXPECT_EQ(buffer.readByte(), 0);
    buffer.writeByte(4);
    buffer.writeByte(5);
    EXPECT_EQ(buffer.readByte(), 5) << "the wide reader moved on 4 bytes, the narrow one not";

    ByteBuffer text = Holding({9, 0, 'a', 'b', 'c'});
    // The length says 9 but three bytes follow. The position stays behind the length, and so does
    // the refused readChars(4), which leaves "abc" readable.
    EXPECT_EQ(text.readUTF(), std::nullopt);
    EXPECT_EQ(text.readChars(4), std::nullopt);
    EXPECT_EQ(text.readChars(3), "abc") << "only the length was read";
    EXPECT_EQ(text.readUTF(), "") << "a missing text is empty";

    ByteBuffer node = Holding({'a', 'b'});
    EXPECT_EQ(node.readCbpNodeName(0), std::nullopt);
    EXPECT_EQ(node.readBytes(0), std::nullopt);
    EXPECT_EQ(node.readCbpNodeName(3), std::nullopt);
    EXPECT_EQ(node.readByte(), 0) << "a name that runs past the end has been passed";
}

TEST(ByteBuffer, PositionsStayInside) {
    ByteBuffer buffer(5);
    // Capacity is rounded up to a power of two, from 5 to 8.
    EXPECT_EQ(buffer.Data().size(), 8);
    buffer.writeInt(0x04030201);
    buffer.seekRead(100);
    EXPECT_EQ(buffer.length(), 0);
    EXPECT_FALSE(buffer.eof()) << "the array goes on behind what was written";
    buffer.seekRead(-5);
    EXPECT_EQ(buffer.length(), 4);
    // The write position stops at the last index, 7, not behind it.
    buffer.seekWrite(8);
    EXPECT_EQ(buffer.length(), 7);
    // Twice this amount is more than 32 bits hold. The position must not wrap round to a place
    // inside the data.
    buffer.skipData(4000000000);
    buffer.skipData(4000000000);
    EXPECT_EQ(buffer.length(), 0);
    EXPECT_EQ(buffer.readByte(), 0);
    EXPECT_EQ(buffer.readUint64(), 0);
    EXPECT_TRUE(buffer.eof());

    ByteBuffer empty;
    // An empty array has no last index to stop at; the position has to stay at 0 instead of
    // becoming -1.
    empty.seekWrite(0);
    EXPECT_EQ(empty.length(), 0);
}

TEST(ByteBuffer, RefusesWhatLeadsOutside) {
    ByteBuffer buffer(4);
    buffer.writeInt(1);
    ByteBuffer target(4);
    uint8_t place[4];
    // Parentheses make three zero bytes; braces would make one byte with the value 3.
    const Bytes three(3);
    EXPECT_THROW(buffer.copyBytesTo(target, 5), std::out_of_range);
    EXPECT_THROW(buffer.copyBytesTo(target, -1), std::out_of_range);
    EXPECT_THROW(buffer.copyBytesTo(place, 1, 4), std::out_of_range);
    EXPECT_THROW(buffer.copyBytesTo(place, -1, 1), std::out_of_range);
    // Two bytes from place 2 would end at 4, one past the three there are. The next call does the
    // same with an offset beyond the range of a signed 32-bit number.
    EXPECT_THROW(buffer.append(three, 2, 2), std::out_of_range);
    EXPECT_THROW(buffer.append(three, 4000000000, 1), std::out_of_range);
    EXPECT_THROW(buffer.writeBytes(three, 4), std::out_of_range);
    EXPECT_THROW(buffer.writeBytes(three, -1), std::out_of_range);
    // One more than the two bytes of the length can express, which is 65535.
    EXPECT_THROW(buffer.writeUTF(std::string(65536, 'a')), std::length_error);
    EXPECT_THROW(ByteBuffer(three, 0, 4), std::out_of_range);
    EXPECT_THROW(ByteBuffer(-1), std::out_of_range);
    EXPECT_THROW(ByteBuffer::toInt(three, 0), std::out_of_range);
    EXPECT_EQ(buffer.length(), 4) << "a refused call changes nothing";
    EXPECT_EQ(target.length(), 0);

    // Copying to another buffer consumes: three of the four unread bytes move over and one is
    // left.
    buffer.copyBytesTo(target, 3);
    EXPECT_EQ(buffer.length(), 1);
    EXPECT_EQ(Written(target), (Bytes{1, 0, 0}));
}

TEST(ByteBuffer, GrowsInStepsAndCompacts) {
    std::shared_ptr<ByteBuffer> buffer = ByteBuffer::allocate();
    // What fits exactly doesn't grow the array; 3500 then takes it to the next power of two, 4096.
    buffer->ensureMemory(1024);
    EXPECT_EQ(buffer->Data().size(), 1024);
    buffer->ensureMemory(3500);
    EXPECT_EQ(buffer->Data().size(), 4096);

    buffer->append(Bytes{0, 1, 2, 3, 4, 5, 6});
    buffer->skipData(2);
    // Moves the five unread bytes to the front of the array, so 2 is now its first byte.
    buffer->SkipReadData();
    EXPECT_EQ(buffer->length(), 5);
    EXPECT_EQ(buffer->toString(), std::string("\2\3\4\5\6"));
    buffer->skipData(2);
    // Now 4, 5, 6 are unread. The copy takes their number, three, but begins at the front of the
    // array and so gets 2, 3, 4.
    EXPECT_EQ(Written(*buffer->duplicate()), (Bytes{2, 3, 4})) << "copies count from the start of the array";
}

TEST(ByteBuffer, ThePoolGivesCleanBuffersThatNobodyElseHolds) {
    std::shared_ptr<ByteBuffer> buffer = ByteBuffer::allocate();
    // A plain pointer, because a second shared_ptr would count as another holder and keep the
    // buffer out of the pool.
    ByteBuffer* first = buffer.get();
    buffer->append(Bytes(1025, 7));
    EXPECT_EQ(buffer->Data().size(), 2048);
    ByteBuffer::release(buffer);
    EXPECT_EQ(buffer, nullptr);
    // The first release has emptied the pointer, and releasing an empty one does nothing.
    ByteBuffer::release(buffer);

    buffer = ByteBuffer::allocate();
    // The same object comes back, but cleared and with its array at 1024 again, not at the 2048 it
    // had grown to.
    EXPECT_EQ(buffer.get(), first);
    EXPECT_EQ(buffer->length(), 0);
    EXPECT_EQ(buffer->Data().size(), 1024);
    EXPECT_THAT(buffer->Data(), Each(0));

    std::shared_ptr<ByteBuffer> kept = buffer;
    // Somebody still holds this one, so it must not be handed out again; two users would write
    // into the same bytes.
    ByteBuffer::release(buffer);
    EXPECT_NE(ByteBuffer::allocate(), kept);

    auto wrapped = std::make_shared<ByteBuffer>(Bytes(8, 1), 0, 8);
    std::weak_ptr<ByteBuffer> watch = wrapped;
    ByteBuffer::release(wrapped);
    EXPECT_TRUE(watch.expired()) << "foreign bytes stay out of the pool";
}

TEST(ByteBuffer, ConvertsForScripts) {
    const Bytes bytes{0, 1, 2, 0x80, 0xBF, 6, 7, 8, 9};
    EXPECT_EQ(ByteBuffer::lowByte(0x1234), 0x34);
    EXPECT_EQ(ByteBuffer::highByte(0x1234), 0x12);
    EXPECT_EQ(ByteBuffer::toShort(0x34, 0x12), 0x1234);
    EXPECT_EQ(ByteBuffer::toShort(bytes, 1), 0x0201);
    // From place 1 the bytes 1, 2, 0x80, 0xBF are read low byte first as 0xBF800201. toLong takes
    // the same four as its low half and 6, 7, 8, 9 as its high half.
    EXPECT_EQ(ByteBuffer::toFloat(bytes, 1), std::bit_cast<float>(0xBF800201));
    EXPECT_EQ(ByteBuffer::toLong(bytes, 1), 0x09080706BF800201);
    EXPECT_THAT(ByteBuffer::intToArray(0x01020304), ElementsAre(4, 3, 2, 1));
    // Each byte is taken as the character of that number, so 0xE9 becomes U+00E9, which is two
    // bytes in UTF-8.
    EXPECT_EQ(ByteBuffer::toString(Bytes{'a', 0xE9}), "a\u00E9");
    EXPECT_EQ(ByteBuffer::bytesToString(ByteBuffer::stringToBytes("window"), 3, 3), "dow");
}

TEST(Pool, GivesBackWhatWasFreedOnce) {
    Pool<int> pool(true, 2);
    std::shared_ptr<int> item = pool.get();
    pool.free(item);
    // Freed twice, but it may be given out once only, or else two users would share it. The test
    // still holds the item, so the second get can't match it merely through a reused address.
    pool.free(item);
    EXPECT_EQ(pool.get(), item);
    EXPECT_NE(pool.get(), item);
}

} // namespace

} // namespace client
