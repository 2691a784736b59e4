/*
 * Runs short scripts against the buffer's script interface and compares the text of their result.
 * Each script gets a new buffer from the line put before it, while the runtime is shared by all of
 * them.
 */
#include <gtest/gtest.h>

#include "client/core/data/ByteBuffer.h"
#include "client/core/Prelude.h"
#include "engine/scripts/ScriptRuntime.h"

namespace client {

namespace {

// Its fields take 4 + 1 = 5 bytes in a buffer, without the padding a C++ compiler usually adds.
struct Place {
    int32_t line = 0;
    uint8_t column = 0;
    static void Describe(ClassBuilder<Place>& self);
};

DESCRIBE(Place) {
    self.Constructor<>();
    FIELD(line);
    FIELD(column);
}

TEST(ByteBufferScript, ScriptsReadAndWriteBuffers) {
    // Arrays count from 0 here: in the blob case length() is 2 + 3 = 5 and element 2 is 9,
    // together 14. 258 is written as 2, 1, 0, 0. toShort gives 0x0201 = 513, plus 1 makes 514.
    // Bytes 1, 1, 0, 0 make a line of 257. An id may come back as the number 5 or as a double with
    // the same bits, which is tiny but above 0.
    const std::pair<const char*, const char*> cases[] = {
        {"buffer:writeUTF('abc') return buffer:readUTF()", "abc"},
        {"buffer:writeShort(9) return buffer:readUTF() == nil", "True"},
        {"buffer:writeUint(5) buffer:writeUint(0) local id = buffer:readLuaUint64()"
         " buffer:writeInt64(1) return id == 5 or id > 0 and id < 1e-300",
         "True"},
        {"buffer:writeBlob({7, 8, 9}) return buffer:length() + buffer:readBlob()[2]", "14"},
        {"buffer:writeInt(258) local bytes = buffer:copyBytesTo({0, 0, 0, 0, 0}, 1, 4) return bytes[1] .. bytes[2]",
         "21"},
        {"return ByteBuffer.toShort({0, 1, 2}, 1) + ByteBuffer.toShort(1, 0)", "514"},
        {"local place = Place() place.line = 3 place.column = 4 return #ByteBuffer.structToBytes(place)", "5"},
        {"return ByteBuffer.bytesToStruct({1, 1, 0, 0, 6}, Place()).line", "257"},
        {"return pcall(ByteBuffer.bytesToStruct, {1}, Place())", "False"},
        {"return pcall(buffer.writeBytes, buffer, {1}, 2)", "False"},
    };
    ScriptRuntime scripts({});
    for (auto [script, result] : cases)
        EXPECT_EQ(scripts.Run(std::string("local buffer = ByteBuffer.allocate() ") + script).ToText(), result)
            << script;
}

} // namespace

} // namespace client
