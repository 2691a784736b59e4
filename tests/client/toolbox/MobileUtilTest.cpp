#include "client/toolbox/MobileUtil.h"

#include <filesystem>

#include <gmock/gmock.h>
#include <unistd.h>

#include "engine/files/Files.h"
#include "engine/phone/Device.h"
#include "tests/support/LogNotes.h"

namespace client {

namespace {

using testing::HasSubstr;
using testing::Not;
using Bytes = MobileUtil::Bytes;

class MobileUtilTest : public testing::Test {
protected:
    MobileUtilTest() {
        std::filesystem::remove_all(folder);
        MobileUtil::SetDataPath(folder);
    }
    ~MobileUtilTest() override {
        std::filesystem::remove_all(folder);
        MobileUtil::SetDataPath("");
    }

    const std::string folder = std::filesystem::temp_directory_path() / ("mobile" + std::to_string(getpid()) + "/");
};

TEST_F(MobileUtilTest, WritesFilesBelowTheDataFolder) {
    EXPECT_TRUE(MobileUtil::WriteByteFile("a/b.bin", Bytes(100, 1)));
    EXPECT_TRUE(MobileUtil::WriteByteFile("a/b.bin", Bytes(10, 2)));
    EXPECT_EQ(MobileUtil::ReadFile(folder + "a/b.bin"), Bytes(10, 2));
    EXPECT_TRUE(MobileUtil::WriteStringFile("a/c.txt", "one\n"));
    EXPECT_TRUE(MobileUtil::WriteStringFile("a/c.txt", std::vector<std::string>{"two", "three"}));
    EXPECT_EQ(Files::ReadText(folder + "a/c.txt"), "one\ntwo\nthree\n");
    EXPECT_EQ(MobileUtil::ReadFile(folder + "none"), std::nullopt);

    LogNotes log;
    EXPECT_FALSE(MobileUtil::WriteStringFile("../escape.txt", "x"));
    EXPECT_FALSE(MobileUtil::WriteStringFile("/tmp/escape.txt", "x"));
    EXPECT_EQ(log.Errors().size(), 2u);
}

TEST_F(MobileUtilTest, ABareNameNeedsNoFolder) {
    EXPECT_TRUE(MobileUtil::EnsureFolder("name.txt"));
}

TEST_F(MobileUtilTest, CountsAndDeletesFiles) {
    for (const char* name : {"a", "b", "below/c"})
        MobileUtil::WriteByteFile(name, Bytes(1023));
    EXPECT_EQ(MobileUtil::GetAllFileSize(folder), 0);
    MobileUtil::WriteByteFile("below/d", Bytes(3000));
    EXPECT_EQ(MobileUtil::GetAllFileSize(folder), 2);
    MobileUtil::DeleteFiles(folder);
    EXPECT_FALSE(Files::Exists(folder + "a"));
    EXPECT_TRUE(Files::Exists(folder + "below/c"));
    MobileUtil::DeleteFiles(folder, true);
    EXPECT_TRUE(std::filesystem::is_empty(folder));
}

TEST_F(MobileUtilTest, ScramblesScriptsAndBack) {
    for (size_t size : {0, 3, 4, 7, 1000}) {
        Bytes plain(size);
        for (size_t i = 0; i < size; ++i)
            plain[i] = static_cast<uint8_t>(i * 7);
        Bytes scrambled = MobileUtil::Encode(plain, 0xDEADBEEF);
        EXPECT_EQ(MobileUtil::Decode(scrambled, 0xDEADBEEF), plain);
        EXPECT_EQ(scrambled != plain, size >= 4);
        EXPECT_TRUE(std::equal(plain.end() - static_cast<ptrdiff_t>(size % 4), plain.end(),
                               scrambled.end() - static_cast<ptrdiff_t>(size % 4)));
        if (size >= 4)
            EXPECT_NE(MobileUtil::Decode(scrambled, 0xDEADBEEE), plain);
    }
}

TEST_F(MobileUtilTest, HashesAndReports) {
    EXPECT_EQ(MobileUtil::GenMD5(Bytes{'a', 'b', 'c'}), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(MobileUtil::GenCheckSum({}), 0);
    EXPECT_EQ(MobileUtil::GenCheckSum(Bytes{'a', 'b'}), 97 * 65599 + 98);
    EXPECT_GE(MobileUtil::GenCheckSum(Bytes(9, 0xFF)), 0);
    EXPECT_EQ(MobileUtil::GetSubAssetPath("/home/x/Assets/ui/a.png"), "ui/a.png");

    std::string id = TheDevice().uniqueId;
    TheDevice().uniqueId = "359881234567890";
    EXPECT_THAT(MobileUtil::MobileInfo(), HasSubstr("  screen aspect: 1280-720\n"));
    EXPECT_THAT(MobileUtil::MobileInfo(), Not(HasSubstr("359881234567890")));
    TheDevice().uniqueId = id;
}

} // namespace

} // namespace client
