#include "client/core/data/GameByteBuff.h"

#include <array>

#include <gtest/gtest.h>

#include "client/toolbox/MobileUtil.h"

namespace client {

class SharedBuffer : public testing::Test {
protected:
    SharedBuffer() { GameByteBuff::Init(); }
    ~SharedBuffer() override { GameByteBuff::Clear(); }
};

TEST_F(SharedBuffer, GrowsInSteps) {
    GameByteBuff::SeekWrite(GameByteBuff::BUFFER_INIT - 10);
    GameByteBuff::SureMemory(10);
    EXPECT_EQ(GameByteBuff::Data().size(), GameByteBuff::BUFFER_INIT);
    GameByteBuff::SureMemory(100);
    EXPECT_EQ(GameByteBuff::Data().size(), GameByteBuff::BUFFER_INIT + GameByteBuff::BUFFER_STEP);
}

TEST_F(SharedBuffer, MovesNothingThatLeadsOutside) {
    std::array<uint8_t, 4> bytes{1, 2, 3, 4}, read{};
    GameByteBuff::CopyFromByte(bytes, 1, 3);
    for (auto [offset, length] : {std::pair(2, 3), {-1, 2}, {0, -1}})
        GameByteBuff::CopyFromByte(bytes, offset, length);
    EXPECT_EQ(GameByteBuff::wpos, 3);
    GameByteBuff::CopyToByte(read, 0, 4);
    GameByteBuff::SeekRead(4);
    GameByteBuff::SeekRead(0);
    EXPECT_EQ(GameByteBuff::rpos, 0);
    GameByteBuff::CopyToByte(read, 1, 3);
    EXPECT_EQ(read, (std::array<uint8_t, 4>{0, 2, 3, 4}));
}

TEST_F(SharedBuffer, RefusesPlacesOutsideTheBytes) {
    std::array<uint8_t, 4> bytes{1, 2, 3, 4};
    size_t size = GameByteBuff::Data().size();
    for (auto [rpos, wpos] : {std::pair(0, -1), {0, 100'000'000}, {-5, 3}, {4, 3}}) {
        GameByteBuff::rpos = rpos;
        GameByteBuff::wpos = wpos;
        GameByteBuff::SureMemory(1);
        GameByteBuff::CopyFromByte(bytes, 0, 4);
        GameByteBuff::CopyToByte(bytes, 0, 1);
        GameByteBuff::SeekRead(1);
        GameByteBuff::SeekWrite(1);
        EXPECT_EQ(std::pair(GameByteBuff::rpos, GameByteBuff::wpos), std::pair(rpos, wpos));
    }
    EXPECT_EQ(GameByteBuff::Data().size(), size);
}

TEST_F(SharedBuffer, TakesAScriptOfAnyLength) {
    std::vector<uint8_t> script(GameByteBuff::BUFFER_INIT + 5, 'x');
    MobileUtil::NewDecode(MobileUtil::Encode(script, 7), 7);
    EXPECT_TRUE(std::equal(script.begin(), script.end(), GameByteBuff::Data().begin()));
    GameByteBuff::Clear();
    MobileUtil::NewDecode(script, 7);
    EXPECT_FALSE(GameByteBuff::Exists());
}

} // namespace client
