#include "engine/files/Files.h"
#include "engine/widgets/TextureWidget.h"
#include "tests/client/boot/BootTest.h"

namespace client {

class BootWindows : public BootTest {
protected:
    void SetUp() override {
        WritePngFile(Picture(64, 64), Folders::Assets() + "/gameLoading.png");
        Boot({{EUpdateStatus::eUpdateReady}});
    }

    TinyUIManager& ui = TinyUIManager::Instance();
};

TEST_F(BootWindows, ABoxThatIsShownAgainHasOnlyItsNewCallbacks) {
    int first = 0, second = 0;
    ui.ShowMessageBox([&](SceneObject*) { ++first; }, {}, "one");
    ui.ShowMessageBox([&](SceneObject*) { ++second; }, {}, "two", "Go");
    EXPECT_EQ(WidgetDriver::Text("S_MessageBox/panel/confirmbtn/Label"), "Go");
    WidgetDriver::Tap("S_MessageBox/panel/confirmbtn");
    EXPECT_EQ(first, 0);
    EXPECT_EQ(second, 1);
    EXPECT_FALSE(ui.IsMessageBoxShown());
}

TEST_F(BootWindows, ABoxCanBeShownAgainByItsOwnButton) {
    ui.ShowMessageBox([&](SceneObject*) { ui.ShowMessageBox({}, {}, "again"); }, {}, "one");
    WidgetDriver::Tap("S_MessageBox/panel/confirmbtn");
    EXPECT_TRUE(ui.IsMessageBoxShown());
    EXPECT_EQ(WidgetDriver::Text("S_MessageBox/panel/tipslab"), "again");
}

TEST_F(BootWindows, ProgressIsWrittenWhereNoTextIsGiven) {
    Preferences::SetInt("GameLang", 10);
    MutilLanStringTable::SwitchLang();
    ui.SetLoadingProgress(0);
    EXPECT_EQ(WidgetDriver::Text("S_LoadScene/LoadPanel/progress"), "Resource Updating...0.0%");
    EXPECT_FALSE(WidgetDriver::IsVisible("S_LoadScene/LoadPanel/progressbar"));
    ui.SetLoadingProgress(0.456f);
    EXPECT_EQ(WidgetDriver::Text("S_LoadScene/LoadPanel/progress"), "Resource Updating...45.6%");
    EXPECT_TRUE(WidgetDriver::IsVisible("S_LoadScene/LoadPanel/progressbar"));
}

TEST_F(BootWindows, AWaitTipEndsAtTheFirstSecondAfterItsTime) {
    int called = 0;
    ui.ShowWaitTip(2.5f, [&] { ++called; });
    for (int i = 0; i < 18; ++i)
        Frame::Step(0.1);
    EXPECT_EQ(called, 0);
    for (int i = 0; i < 20; ++i)
        Frame::Step(0.1);
    EXPECT_EQ(called, 1);
    EXPECT_FALSE(WidgetDriver::Find("S_ReadTip").IsActive());
}

TEST_F(BootWindows, NothingIsLeftAfterHide) {
    ui.Hide();
    ui.ShowMessageBox({}, {}, "late");
    EXPECT_TRUE(log.Has("ShowMessageBox failure."));
    EXPECT_TRUE(ui.Startup());
    Frame::Step(0.1);
    EXPECT_EQ(WidgetDriver::Find("WeUIRoot/Center").ChildCount(), 0);
}

TEST_F(BootWindows, TheBackgroundGoesWithItsView) {
    ASSERT_TRUE(StepUntil([this] { return ui.LoadingUI()->HasBackground(); }));
    auto* widget = WidgetDriver::Find("S_LoadScene/Loadbg/loadscenebg").GetComponent<TextureWidget>();
    Ref<Texture> background = widget->GetTexture();
    ASSERT_TRUE(background);
    ASSERT_EQ(background->Width(), 64) << "the one from the file";
    ui.Hide();
    Frame::Step(0.1);
    EXPECT_FALSE(background);
}

} // namespace client
