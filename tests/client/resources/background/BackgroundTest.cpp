#include <gtest/gtest.h>

#include "client/resources/background/AutoUpdateManager.h"
#include "client/resources/background/XDownloadManager.h"
#include "client/resources/update/FileHashManager.h"
#include "client/resources/update/UpdateManager.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/data/Digest.h"
#include "engine/files/Files.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

class BackgroundTest : public testing::Test {
protected:
    BackgroundTest() { MobileUtil::SetDataPath({}); }
    ~BackgroundTest() override {
        AutoUpdateManager::AutoUpdate = false;
        MobileUtil::SetDataPath({});
    }

    CleanWorld world;
};

TEST_F(BackgroundTest, NobodyWaitsWhereNothingWasLeftOut) {
    bool called = false;
    UpdateStateManager::AddUpdateState({"a.asset", 1, "x"}, [&](bool isThere) { called = isThere; });
    EXPECT_TRUE(called);
}

TEST_F(BackgroundTest, WhoNeedsAFileThatCannotBeHadIsToldAfterThreeTries) {
    AutoUpdateManager& manager = AutoUpdateManager::SP();
    AutoUpdateManager::AutoUpdate = true;
    manager.AllFiles = {{"a.asset", {"a.asset", 1, "x"}}, {"b.asset", {"b.asset", 1, "y"}}};
    FileHashManager::WriteLine("b.asset", "y");
    manager.Init();
    EXPECT_EQ(manager.UpdateFiles.size(), 1u);
    for (int i = 0; i < 3; ++i) {
        world.Expect("OnResponse Exception"); // there is no server
        world.Expect("auto update error:a.asset");
    }
    int told = 0;
    for (int i = 0; i < 2; ++i)
        UpdateStateManager::AddUpdateState({"a.asset", 1, "x"}, [&](bool isThere) { told += isThere ? 100 : 1; });
    Frame::Join(Stage::Calls, [] { AutoUpdateManager::SP().Breathe(); });
    ASSERT_TRUE(StepUntil([&] { return told > 0; }));
    EXPECT_EQ(told, 2);
    EXPECT_TRUE(manager.UpdateFiles.empty());
}

TEST_F(BackgroundTest, PackagedFilesLoadAFewAtATime) {
    int done = 0;
    for (int i = 0; i < 12; ++i) {
        Files::Write(Folders::Assets() + "/" + std::to_string(i), "x");
        XDownloadManager::GetDownload(std::to_string(i), 1, 0, [&](DownloadItem& item) { done += !item.hasError; });
    }
    Frame::Join(Stage::Calls, XDownloadManager::Update);
    EXPECT_TRUE(StepUntil([&] { return done == 12; }));
}

} // namespace

} // namespace client
