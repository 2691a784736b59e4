#include "client/core/helpers/FileUtil.h"

#include <gtest/gtest.h>

#include "client/core/helpers/XFileIoManager.h"
#include "engine/files/Files.h"
#include "tests/support/Steps.h"
#include "tests/support/TemporaryFolders.h"

namespace client {

class FileUtilTest : public testing::Test {
protected:
    FileUtilTest() {
        Files::Write(root + "/a/one.txt", "1");
        Files::Write(root + "/a/below/two.PNG", "2");
    }

    TemporaryFolders folders;
    std::string root = folders.Root();
};

TEST_F(FileUtilTest, FoldersAreCopiedMovedAndSearched) {
    Files::Write(root + "/to/a/old.txt", "old");
    EXPECT_TRUE(FileUtil::copyDirectory(root + "\\a", root + "/to"));
    EXPECT_EQ(Files::ReadText(root + "/to/a/below/two.PNG"), "2");
    EXPECT_FALSE(Files::Exists(root + "/to/a/old.txt"));
    EXPECT_EQ(FileUtil::serchImage(root + "/a/below"), std::vector<std::string>{"two.PNG"});
    Files::Write(root + "/b/one.txt", "kept");
    EXPECT_TRUE(FileUtil::moveFiles(root + "/a", root + "/b", false, true));
    EXPECT_EQ(Files::ReadText(root + "/b/one.txt"), "kept");
    EXPECT_TRUE(Files::Exists(root + "/a/one.txt"));
    EXPECT_TRUE(Files::ListFolders(root + "/a").empty());
}

TEST_F(FileUtilTest, AFolderNeverGoesOntoItself) {
    EXPECT_FALSE(FileUtil::copyDirectory(root + "/a", root));
    EXPECT_FALSE(FileUtil::copyDirectory(root + "/a", root + "/a/below"));
    EXPECT_FALSE(FileUtil::moveFiles(root + "/a", root + "/a/", true, true));
    EXPECT_FALSE(FileUtil::copyFiles(root + "/a", root + "/a/", true));
    EXPECT_EQ(Files::ReadText(root + "/a/one.txt"), "1");
    EXPECT_EQ(Files::ReadText(root + "/a/below/two.PNG"), "2");
}

TEST_F(FileUtilTest, FilesGoIntoAFolderInsideTheirs) {
    EXPECT_TRUE(FileUtil::copyFiles(root + "/a", root + "/a/inner", true));
    EXPECT_EQ(Files::ReadText(root + "/a/inner/one.txt"), "1");
}

TEST_F(FileUtilTest, AWrongPartLeavesTheFileAlone) {
    EXPECT_FALSE(FileUtil::savePartFile(std::vector<uint8_t>(4), root + "/a/one.txt", 2, 3));
    EXPECT_FALSE(FileUtil::savePartFile(std::vector<uint8_t>(4), root + "/a/one.txt", -1, 3));
    EXPECT_EQ(Files::ReadText(root + "/a/one.txt"), "1");
}

TEST_F(FileUtilTest, TheWorkerTakesUrgentTasksFirstAndStartsAgain) {
    XFileIoManager& worker = XFileIoManager::Instance();
    std::vector<XFileIoManager::IOCode>& done = worker.GetCallBackList();
    auto finish = [&](size_t count) {
        ASSERT_TRUE(StepUntil([&] { return done.size() == count; }, [&] { worker.OnTick(); }));
    };
    uint32_t key = 0;
    for (int priority : {1, 5, 3, 5})
        worker.AddReadTask(root + "/a/one.txt", key++, priority);
    worker.startIoThread();
    finish(4);
    std::vector<uint32_t> order;
    for (const auto& task : done) {
        EXPECT_TRUE(task.isSucc);
        order.push_back(task.nAssetKey);
    }
    EXPECT_EQ(order, (std::vector<uint32_t>{1, 3, 2, 0}));

    worker.StopIoThread();
    done.clear();
    worker.AddWriteTask(root + "/new/file.txt", 1, {'x'});
    worker.AddWriteTask(root + "/a/one.txt", 2, {});
    worker.startIoThread();
    finish(2);
    EXPECT_TRUE(done[0].isSucc && done[0].bytes.empty());
    EXPECT_FALSE(done[1].isSucc);
    EXPECT_EQ(Files::ReadText(root + "/new/file.txt"), "x");
    EXPECT_EQ(Files::ReadText(root + "/a/one.txt"), "1");
    worker.StopIoThread();
    done.clear();
}

} // namespace client
