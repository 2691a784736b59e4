/*
 * Packs small archives and unpacks them into a folder that does not exist at first, to check which
 * files are written, replaced or refused. Pack makes archives with the engine's own writer, so
 * that entries can have names and passwords ZipHelper::Zip would not give them.
 */
#include "client/resources/update/ZipHelper.h"

#include "engine/data/Zip.h"
#include "engine/files/Files.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

class ZipHelperTest : public testing::Test {
protected:
    void Pack(const std::vector<std::pair<std::string, std::string>>& entries, const std::string& password = {}) {
        ZipWriter writer(archive, password);
        for (const auto& [name, text] : entries)
            ASSERT_TRUE(writer.Add(name, {reinterpret_cast<const uint8_t*>(text.data()), text.size()}));
        ASSERT_TRUE(writer.Finish());
    }
    // A missing file and an empty one both read as empty, so tests that care ask for the size or
    // the existence as well.
    std::string Here(const std::string& name) {
        return Files::Exists(target + "/" + name) ? *Files::ReadText(target + "/" + name) : "";
    }

    // Has to stay first, as the two paths below are made from its folder.
    CleanWorld world;
    std::string archive = world.folders.Root() + "/0.zip";
    std::string target = world.folders.Root() + "/deep/target";
};

TEST_F(ZipHelperTest, WritesNothingOutsideItsFolder) {
    std::string outside = world.folders.Root() + "/evil";
    // Four ways out of the folder: up, up through a subfolder, with backslashes and by a full
    // path. They are skipped without failing the rest, and b\c still becomes a file in a folder b.
    Pack({{"../evil", "x"}, {"a/../../evil", "x"}, {"..\\evil", "x"}, {outside, "x"}, {"b\\c", "inside"}, {"d", ""}});
    EXPECT_TRUE(ZipHelper::UnZip(archive, target, true));
    EXPECT_FALSE(Files::Exists(outside) || Files::Exists(world.folders.Root() + "/deep/evil"));
    EXPECT_EQ(Here("b/c"), "inside");
    EXPECT_EQ(Files::Size(target + "/d"), 0u);
    // The third argument asks for the archive to be deleted afterwards.
    EXPECT_FALSE(Files::Exists(archive));
}

TEST_F(ZipHelperTest, ReplacesOrKeepsWhatIsThere) {
    Pack({{"a", "new"}, {"b", "new"}});
    // Longer than the new text, so a remainder would show if the file were overwritten without
    // being cut.
    Files::Write(target + "/a", "old and longer");
    // The last argument keeps files that are there; b is still added.
    EXPECT_TRUE(ZipHelper::UnZip(archive, target, false, {}, true));
    EXPECT_EQ(Here("a") + Here("b"), "old and longernew");
    EXPECT_TRUE(ZipHelper::UnZip(archive, target, false));
    EXPECT_EQ(Here("a"), "new");
}

TEST_F(ZipHelperTest, TellsWhatItCantRead) {
    Pack({{"a", "secret"}}, "willow");
    world.Expect("ex:");
    EXPECT_FALSE(ZipHelper::UnZip(archive, target, true, "oak"));
    EXPECT_EQ(Here("a"), "");
    // The archive goes even though it could not be read.
    EXPECT_FALSE(Files::Exists(archive));
    EXPECT_FALSE(ZipHelper::UnZip(archive, target, true)) << "there is none";

    Pack({{"a", std::string(10'000, 'a')}, {"b", "b"}});
    std::string bytes = *Files::ReadText(archive);
    world.Expect("ex:");
    // Half of the bytes lack the directory that a zip file keeps at its end.
    Files::Write(archive, std::string_view(bytes).substr(0, bytes.size() / 2));
    EXPECT_FALSE(ZipHelper::UnZip(archive, target, false));
}

TEST_F(ZipHelperTest, NamesFilesByTheirWayFromTheArchive) {
    Files::Write(world.folders.Root() + "/x/y/a", "a");
    Files::Write(world.folders.Root() + "/b", "b");
    // Names are taken relative to the archive's folder, so the file keeps x/y/ before its name and
    // the slash at the end does no harm.
    EXPECT_TRUE(ZipHelper::Zip(std::vector{world.folders.Root() + "/x/y/", world.folders.Root() + "/b"}, archive));
    EXPECT_TRUE(ZipHelper::UnZip(archive, target, false));
    EXPECT_EQ(Here("x/y/a") + Here("b"), "ab");
    EXPECT_FALSE(ZipHelper::Zip({}, archive));
    world.Expect("error path");
    EXPECT_FALSE(ZipHelper::Zip(std::vector{world.folders.Root() + "/none"}, archive));
}

} // namespace

} // namespace client
