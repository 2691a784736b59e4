/*
 * Exercises Files, which reads and changes files, and Folders, which knows where data, cache and
 * package lie and what paths belong to them. Reads give an optional, so that an empty file and an
 * absent one stay apart; changes answer with a bool. Several tests look at what a failed or
 * interrupted write leaves behind, others at paths that are spelled oddly or lead out of their
 * folder.
 */
#include "engine/files/Files.h"

#include <atomic>
#include <filesystem>
#include <thread>

#include <fmt/format.h>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "tests/support/TemporaryFolders.h"

namespace engine {

namespace {

class FilesTest : public testing::Test {
protected:
    // Has to stand before m_file, whose initializer already asks for Folders::Data().
    TemporaryFolders m_folders;
    std::string m_file = Folders::Data() + "/a/b/file.txt";
};

TEST_F(FilesTest, ReplacesAndAppends) {
    EXPECT_FALSE(Files::ReadText(m_file));
    EXPECT_TRUE(Files::Write(m_file, "a long first content"));
    EXPECT_TRUE(Files::Write(m_file, "short"));
    EXPECT_TRUE(Files::Append(m_file, ", longer"));
    EXPECT_EQ(Files::ReadText(m_file), "short, longer");
    // 5 characters of "short" and 8 appended; nothing of the longer first content is left.
    EXPECT_EQ(Files::Size(m_file), 13);
    EXPECT_TRUE(Files::Write(m_file, ""));
    EXPECT_EQ(Files::Read(m_file), std::vector<uint8_t>());
    EXPECT_EQ(Files::List(Folders::Data() + "/a/b"), std::vector<std::string>{"file.txt"});
    EXPECT_EQ(Files::ListFolders(Folders::Data() + "/a"), std::vector<std::string>{"b"});
}

TEST_F(FilesTest, NeverShowsHalfAFile) {
    // The two differ in length and letter, so a read that is cut off or mixed equals neither. One
    // of them is written before the thread starts, so that the first read finds a file.
    std::string odd(300'000, 'a'), even(200'000, 'b');
    ASSERT_TRUE(Files::Write(m_file, odd));
    std::atomic<bool> done = false;
    std::thread writer([&] {
        for (int i = 0; i < 100; ++i)
            Files::Write(m_file, i % 2 ? odd : even);
        done = true;
    });
    while (!done) {
        std::optional<std::string> read = Files::ReadText(m_file);
        ASSERT_TRUE(read == odd || read == even);
    }
    writer.join();
}

TEST_F(FilesTest, AFailedWriteLeavesTheOldContent) {
    ASSERT_TRUE(Files::Write(Folders::Data() + "/a/b/folder/x", "x"));
    EXPECT_FALSE(Files::Write(Folders::Data() + "/a/b/folder", "a folder stands there"));
    EXPECT_FALSE(Files::Write(Folders::Data() + "/a/b/folder/x/y", "a file stands in the way"));
    EXPECT_EQ(Files::ReadText(Folders::Data() + "/a/b/folder/x"), "x");
    // List leaves out folders, so zero means that the failed write onto "folder" left no temporary
    // file beside it.
    EXPECT_EQ(Files::List(Folders::Data() + "/a/b").size(), 0);
}

TEST_F(FilesTest, ClearsAwayWhatAKilledProgramWasWriting) {
    std::string own = Files::Unfinished(m_file);
    pid_t killed = fork();
    if (killed == 0)
        _exit(0);
    // Once waited for, the child no longer exists, so the file that carries its id in the name
    // counts as abandoned. The name from Files::Unfinished belongs to the running program and must
    // survive, while the old form without an id is cleared away too.
    waitpid(killed, nullptr, 0);
    std::string left = fmt::format("{}.{}.1.part", m_file, killed), old = m_file + ".part";
    for (const std::string& path : {m_file, own, left, old})
        Files::Write(path, "half");
    Files::DeleteUnfinished(Folders::Data());
    EXPECT_TRUE(Files::Exists(m_file) && Files::Exists(own));
    EXPECT_FALSE(Files::Exists(left) || Files::Exists(old));
}

TEST_F(FilesTest, CopiesMovesAndDeletes) {
    Files::Write(m_file, "text");
    std::string copy = Folders::Cache() + "/copy", moved = Folders::Cache() + "/deep/moved";
    EXPECT_TRUE(Files::Copy(m_file, copy));
    EXPECT_TRUE(Files::Move(copy, moved));
    EXPECT_FALSE(Files::Exists(copy));
    EXPECT_EQ(Files::ReadText(moved), "text");
    // The source was moved away above; a copy that fails must leave its target as it was.
    EXPECT_FALSE(Files::Copy(copy, moved));
    EXPECT_EQ(Files::ReadText(moved), "text");
    EXPECT_TRUE(Files::Delete(Folders::Cache()));
    EXPECT_TRUE(Files::Delete(Folders::Cache()));
    EXPECT_FALSE(Files::Exists(moved));
}

TEST_F(FilesTest, FindsFilesOfThePackageByThePathsOfAPhone) {
    Files::Write(Folders::Assets() + "/Version.txt", "1");
    // Missing and extra slashes around the "!" make no difference: the three spellings lead to the
    // same file below Folders::Assets(). Locate hands back other paths unchanged, also one that
    // merely begins with the same letters as the package.
    for (std::string address :
         {Folders::Package() + "!assets/Version.txt", "jar:file:///" + Folders::Package() + "/!/assets//Version.txt",
          "jar:file:" + Folders::Package() + "!/assets/Version.txt"})
        EXPECT_EQ(Files::ReadText(address), "1") << address;
    EXPECT_EQ(Folders::Locate("/elsewhere!assets/x"), "/elsewhere!assets/x");
    EXPECT_EQ(Folders::Locate(Folders::Package() + "s/x"), Folders::Package() + "s/x");
}

TEST_F(FilesTest, KnowsWhatLiesInItsFolders) {
    Files::Write(Folders::Data() + "/x", "x");
    std::filesystem::create_symlink("/etc", Folders::Data() + "/link");
    // Links and ".." are followed before comparing: data/../cache/x lies in the cache folder,
    // while link leads out to /etc. The file needn't exist, and a folder named like the data
    // folder with a 2 behind it is a different one.
    const std::pair<std::string, bool> cases[] = {
        {Folders::Data() + "/x", true},
        {Folders::Assets() + "/not/there", true},
        {Folders::Data() + "/../cache/x", true},
        {Folders::Data() + "/../x", false},
        {Folders::Data() + "2/x", false},
        {Folders::Data() + "/link/passwd", false},
        {"/etc/passwd", false},
    };
    for (const auto& [path, held] : cases)
        EXPECT_EQ(Folders::Hold(path), held) << path;
}

TEST_F(FilesTest, AFolderThatCantBeLookedIntoIsEmpty) {
    std::string loop = m_folders.Root() + "/loop";
    // The link points to itself, so a path through it can't be resolved. Data and cache are then
    // set to lie there: questions about them must answer no or empty instead of throwing, and the
    // package has to go on working.
    std::filesystem::create_symlink("loop", loop);
    Files::Write(Folders::Assets() + "/x", "x");
    Folders::Set(loop + "/data", loop, Folders::Package());
    EXPECT_FALSE(Folders::Hold(Folders::Data() + "/x"));
    EXPECT_TRUE(Folders::Hold(Folders::Assets() + "/x"));
    EXPECT_FALSE(Files::Exists(Folders::Data() + "/x"));
    EXPECT_FALSE(Files::Write(Folders::Data() + "/x", "x"));
    EXPECT_TRUE(Files::List(Folders::Data()).empty());
    EXPECT_TRUE(Files::ListFolders(m_folders.Root()) == std::vector<std::string>{"package"}) << "a loop is no folder";
}

TEST_F(FilesTest, KeepsNamesFromOutsideBelowTheirFolder) {
    // Backslashes count as separators, so "a\..\..\b" climbs out just as "a/../../b" does. Dots
    // inside a longer name are ordinary characters: "a..b/..." passes. A folder given with a slash
    // at its end must lead to the same path.
    const std::pair<const char*, std::optional<std::string>> cases[] = {
        {"model/a.asset", "/f/model/a.asset"},
        {"model\\a.asset", "/f/model/a.asset"},
        {"a..b/...", "/f/a..b/..."},
        {"", std::nullopt},
        {"/etc/passwd", std::nullopt},
        {"\\etc", std::nullopt},
        {"a/../../b", std::nullopt},
        {"a\\..\\..\\b", std::nullopt},
        {"..", std::nullopt},
    };
    for (const auto& [name, path] : cases) {
        EXPECT_EQ(Folders::Inside("/f", name), path) << name;
        EXPECT_EQ(Folders::Inside("/f/", name), path) << name;
    }
}

} // namespace

} // namespace engine
