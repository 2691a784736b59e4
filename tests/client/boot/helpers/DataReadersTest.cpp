#include <array>
#include <sstream>

#include <gtest/gtest.h>

#include "client/boot/helpers/BuffDataReader.h"
#include "client/boot/helpers/LArchiveBin.h"
#include "client/boot/helpers/TabFile.h"
#include "tests/support/LogNotes.h"
#include "tests/support/TemporaryFolders.h"

namespace client {

TEST(TabFile, RowsAreReadByIndexAndTitle) {
    TabFile file("items", "Id\tName\tPrice\r\n\r\n7\tred\nfox\t1.5\r\n8\tblue\r\n\r\n");
    EXPECT_THROW(file.GetInt32(0), std::out_of_range) << "before the first row";
    ASSERT_TRUE(file.Next());
    EXPECT_EQ(file.GetInt32("Id"), 7);
    EXPECT_EQ(file.GetString("Name"), "red\nfox");
    EXPECT_EQ(file.GetFloat("Price"), 1.5f);
    EXPECT_EQ(file.GetUInt32("Name"), 0u) << "no number";
    ASSERT_TRUE(file.Next());
    EXPECT_EQ(file.Get<int>("Id"), 8);
    EXPECT_EQ(file.GetString("Price"), std::nullopt) << "a short row";
    EXPECT_EQ(file.GetString("Color"), std::nullopt) << "no such title";
    EXPECT_FALSE(file.Next());
}

TEST(LArchiveBin, ValuesComeBackAsTheyWereWritten) {
    LArchiveBin archive(std::make_shared<std::stringstream>());
    EXPECT_EQ(archive.WriteString("a中b"), 7);
    EXPECT_EQ(archive.WriteString("a中b", true), 10);
    EXPECT_EQ(archive.WriteBool(true), 1);
    EXPECT_EQ(archive.WriteDouble(0.1), 8);
    EXPECT_EQ(archive.WriteUInt16(7), 2);
    std::string narrow, wide;
    EXPECT_EQ(archive.ReadString(narrow), 3);
    EXPECT_EQ(archive.ReadString(wide, true), 6);
    EXPECT_EQ(narrow, "a?b");
    EXPECT_EQ(wide, "a中b");
    bool flag;
    double number;
    int32_t cut;
    archive.ReadBool(flag);
    archive.ReadDouble(number);
    EXPECT_TRUE(flag);
    EXPECT_EQ(number, 0.1);
    EXPECT_EQ(archive.ReadInt32(cut), 4);
    EXPECT_EQ(cut, 7) << "missing bytes are 0";
}

TEST(LArchiveBin, DamagedLengthsAllocateNothing) {
    for (int32_t length : {-1, 5, 0x7FFFFFFF}) {
        LArchiveBin archive(std::make_shared<std::stringstream>());
        archive.WriteInt32(length);
        archive.WriteInt32(0);
        std::string text;
        EXPECT_THROW(archive.ReadString(text), std::length_error) << length;
    }
}

TEST(LArchiveBin, FilesOpenInEveryMode) {
    TemporaryFolders folders;
    std::string path = folders.Root() + "/data.bin";
    LArchiveBinFile file;
    EXPECT_FALSE(file.Open(path, LArchiveBinFile::OpenExisting, LArchiveBinFile::ReadOnly));
    ASSERT_TRUE(file.Open(path, LArchiveBinFile::CreateNew, LArchiveBinFile::WriteOnly));
    file.WriteInt32(5);
    ASSERT_TRUE(file.Open(path, LArchiveBinFile::Append, LArchiveBinFile::WriteOnly));
    file.WriteInt32(6);
    EXPECT_FALSE(file.Open(path, LArchiveBinFile::CreateNew, LArchiveBinFile::ReadWrite));
    EXPECT_EQ(file.WriteInt32(7), 0) << "a failed opening leaves it closed";
    ASSERT_TRUE(file.Open(path, LArchiveBinFile::OpenOrCreate, LArchiveBinFile::ReadOnly));
    int32_t first, second;
    file.ReadInt32(first);
    file.ReadInt32(second);
    EXPECT_EQ(first, 5);
    EXPECT_EQ(second, 6);
    EXPECT_TRUE(file.Close());
    EXPECT_FALSE(file.Close());
    std::string text;
    EXPECT_EQ(file.ReadString(text), 0);
    EXPECT_THROW(file.ReadInt32(first), std::logic_error);
}

TEST(LArchiveBin, EachFailedOpenWritesItsLine) {
    LogNotes log;
    LArchiveBinFile file;
    EXPECT_FALSE(file.Open("", LArchiveBinFile::Create, LArchiveBinFile::ReadWrite));
    EXPECT_FALSE(file.Open("/nowhere/a", LArchiveBinFile::OpenExisting, LArchiveBinFile::ReadOnly));
    EXPECT_EQ(log.Errors().size(), 2u);
}

TEST(BuffDataReader, CollectsAndHandsOn) {
    BuffDataReader buffer(0);
    EXPECT_EQ(BuffDataReader(5).Data().size(), 8u);
    buffer.append(std::vector<uint8_t>(1500, 3), 0, 1500);
    EXPECT_EQ(buffer.Data().size(), 2048u);
    std::array<uint8_t, 10> taken{};
    buffer.copyBytesTo(taken, 0, 10);
    EXPECT_EQ(taken[9], 3);
    buffer.SkipReadData();
    EXPECT_EQ(buffer.length(), 1490);
    EXPECT_THROW(buffer.copyBytesTo(taken, 5, 6), std::out_of_range);
    EXPECT_THROW(buffer.copyBytesTo(taken, -1, 2), std::out_of_range);
    EXPECT_THROW(buffer.append(taken, 5, 6), std::out_of_range);
    EXPECT_EQ(buffer.length(), 1490);
    buffer.seekWrite(2048);
    EXPECT_EQ(buffer.space(), 1);
}

} // namespace client
