#include "client/boot/helpers/BootUtils.h"

#include <array>

#include <gtest/gtest.h>

#include "client/boot/helpers/DebugConsole.h"
#include "engine/graphics/Quality.h"
#include "engine/objects/Scene.h"
#include "engine/phone/Device.h"

namespace client {

TEST(BootUtils, VersionsHaveFourNumbers) {
    VersionString version = VersionString::CreateVersion("1.2.3.4.5");
    EXPECT_EQ(version.BigVersion * 1000 + version.MiddleVersion * 100 + version.SmallVersion * 10 + version.ResVersion,
              1234);
    EXPECT_THROW(VersionString::CreateVersion("1.2.3"), std::invalid_argument);
    EXPECT_THROW(VersionString::CreateVersion("1.2.x.4"), std::invalid_argument);
}

TEST(BootUtils, DigestsComeInTwoForms) {
    std::vector<uint8_t> empty; // its digest d41d8cd98f00b204e9800998ecf8427e has bytes below 16
    EXPECT_EQ(LCryptographHelper::Md5BytesTo32(empty), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(LCryptographHelper::Md5Bytes(empty), "d41d8cd98f0b24e980998ecf8427e");
    EXPECT_EQ(LCryptographHelper::CrypfString("a??", "key"), "YT8-");
    std::string key(16, 'k');
    EXPECT_EQ(LCryptographHelper::Decrypt(*LCryptographHelper::Encrypt(std::vector<uint8_t>{1, 2}, key, key), key, key),
              (std::vector<uint8_t>{1, 2}));
}

TEST(BootUtils, TheQualityFollowsTheDevice) {
    const Device device = TheDevice();
    const std::array<int, 3> cases[] = {{10, 2000, 0}, {15, 512, 2}, {15, 511, 1},
                                        {25, 1, 4},    {30, 64, 2},  {30, 100, 3}};
    for (auto [shaderLevel, memory, level] : cases) {
        TheDevice().shaderLevel = shaderLevel;
        TheDevice().graphicsMemory = memory;
        MachineInfo::AutoChooseQualityLevel();
        EXPECT_EQ(Quality::Level(), level);
    }
    TheDevice() = device;
}

TEST(BootUtils, OnlyErrorsAreCollected) {
    MyExpception::OnLogCallback("slow", "", LogKind::Warning);
    EXPECT_FALSE(MyExpception::HasError());
    MyExpception::OnLogCallback(" broken ", "", LogKind::Exception);
    ASSERT_TRUE(MyExpception::HasError());
    EXPECT_EQ(MyExpception::GetErrorList()[0], "type: Exception, condition: broken, tmplog:, stackTrace: ");
}

TEST(BootUtils, NumbersGoWhereTheyFit) {
    std::array<uint8_t, 4> bytes{};
    BytesHelper::MoveToBytes<int16_t>(bytes, 2, 0x0102);
    EXPECT_EQ(bytes, (std::array<uint8_t, 4>{0, 0, 2, 1}));
    EXPECT_THROW(BytesHelper::MoveToBytes<int32_t>(bytes, 1, 1), std::out_of_range);
    EXPECT_THROW(BytesHelper::MoveToBytes<int8_t>(bytes, -1, 1), std::out_of_range);
}

TEST(DebugConsole, CollectsOnlyWhenItIsSwitchedOn) {
    DebugConsole::Log("early");
    EXPECT_EQ(DebugConsole::count_msg_log, 0);
    DebugConsole::getInstance()->IsShow = true;
    DebugConsole::Log("a");
    DebugConsole::Log("b");
    EXPECT_EQ(DebugConsole::msg_log, "Log： b\nLog： a\n");
    DebugConsole::LogError("a");
    DebugConsole::LogError("b");
    EXPECT_EQ(DebugConsole::msg_error, "Error: a\nError: b\n");
    DebugConsole::LogWarning(std::string(12000, 'x'));
    EXPECT_EQ(DebugConsole::msg_warn.size(), std::string("Warn： \n").size() + 7000);
    Scene::Clear();
}

} // namespace client
