/*
 * Writes archives with ZipWriter into a temporary folder and reads them back with ZipReader, with
 * and without a password. Calls report failure by their result and leave the reason in Error. A
 * reader is first opened, from a path or from bytes, and then gives content by an entry's index.
 */
#include "engine/data/Zip.h"

#include <gtest/gtest.h>

#include "engine/data/Base64.h"
#include "engine/files/Files.h"
#include "tests/support/TemporaryFolders.h"

namespace engine {

namespace {

class ZipTest : public testing::Test {
protected:
    // The order fixes the indexes used below: 0 is the folder, 1 the big file, 2 the empty one.
    // The second "empty" is refused but must not spoil the archive, so Finish still succeeds and
    // three entries are listed.
    void Write(const std::string& password) {
        ZipWriter writer(m_path, password);
        EXPECT_TRUE(writer.AddFolder("model"));
        EXPECT_TRUE(writer.Add("model/怪物.asset", m_content));
        EXPECT_TRUE(writer.Add("empty", {}));
        EXPECT_FALSE(writer.Add("empty", {}));
        EXPECT_TRUE(writer.Finish()) << writer.Error();
    }

    // Declared first because m_path asks it for its root while being built.
    TemporaryFolders m_folders;
    std::string m_path = m_folders.Root() + "/0.zip";
    std::vector<uint8_t> m_content = std::vector<uint8_t>(300'000, 'x');
};

TEST_F(ZipTest, ReadsWhatItWrote) {
    for (std::string password : {"", "sesame"}) {
        Write(password);
        ZipReader reader;
        ASSERT_TRUE(reader.OpenFile(m_path, password)) << reader.Error();
        ASSERT_EQ(reader.Entries().size(), 3);
        EXPECT_EQ(reader.Entries()[0].name, "model/");
        EXPECT_EQ(reader.Entries()[1].name, "model/怪物.asset");
        EXPECT_EQ(reader.Entries()[1].size, m_content.size());
        EXPECT_EQ(reader.Read(1), m_content) << reader.Error();
        EXPECT_EQ(reader.Read(2), std::vector<uint8_t>());
    }
}

TEST_F(ZipTest, SaysWhatIsWrong) {
    ZipReader missing;
    EXPECT_FALSE(missing.OpenFile(m_path));
    EXPECT_NE(missing.Error(), "");

    Write("sesame");
    ZipReader locked, wrong;
    // Opening works without the password or with a wrong one; the failure comes when content is
    // read.
    ASSERT_TRUE(locked.OpenFile(m_path));
    EXPECT_FALSE(locked.Read(1));
    ASSERT_TRUE(wrong.OpenFile(m_path, "open"));
    EXPECT_FALSE(wrong.Read(1));
    EXPECT_NE(wrong.Error(), "");

    Write("");
    std::vector<uint8_t> archive = *Files::Read(m_path);
    archive[150] ^= 0xff;
    ZipReader damaged, cut;
    ASSERT_TRUE(damaged.OpenBytes(archive));
    EXPECT_FALSE(damaged.Read(1));
    // The record that closes a zip takes 22 bytes when it has no comment, so cutting 30 removes
    // it, and without it the list of entries can't be found.
    archive.resize(archive.size() - 30);
    EXPECT_FALSE(cut.OpenBytes(archive));
}

// Made by another program, with the cipher that old archives use: the file `a.txt` with the text `hello`.
TEST_F(ZipTest, ReadsArchivesOfOtherPrograms) {
    const char* archive = "UEsDBAoACQAAAE0fl12GphA2EQAAAAUAAAAFAAAAYS50eHTQ442KK4qFoTbAtLPEWnzcNFBLBwiGphA2EQAAAAUAAA"
                          "BQSwECHgMKAAkAAABNH5ddhqYQNhEAAAAFAAAABQAAAAAAAAABAAAApIEAAAAAYS50eHRQSwUGAAAAAAEAAQAzAAAA"
                          "RAAAAAAA";
    ZipReader reader;
    ASSERT_TRUE(reader.OpenBytes(*FromBase64(archive), "sesame")) << reader.Error();
    std::optional<std::vector<uint8_t>> content = reader.Read(0);
    ASSERT_TRUE(content) << reader.Error();
    EXPECT_EQ(std::string(content->begin(), content->end()), "hello");
}

} // namespace

} // namespace engine
