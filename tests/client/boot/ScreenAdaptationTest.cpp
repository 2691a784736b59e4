#include "tests/client/boot/BootTest.h"

namespace client {

class ScreenAdaptation : public BootTest {
protected:
    void BootAt(int width, int height) {
        Display::SetSize(width, height);
        update->told = 0;
        Boot({{EUpdateStatus::eUpdateReady}});
    }
};

TEST_F(ScreenAdaptation, FullScreenWidgetsMeetTheEdgesOfEveryScreen) {
    struct {
        int width, height, manualHeight, realWidth, realHeight, backgroundWidth, backgroundHeight;
        double windowScale;
    } cases[] = {
        {1280, 720, 720, 1280, 720, 1280, 720, 1},
        {1920, 1080, 720, 1280, 720, 1280, 720, 1},
        {1024, 768, 960, 1280, 960, 1707, 960, 1},
        {2340, 1080, 876, 1898, 876, 1898, 1068, 1.217},
    };
    for (const auto& screen : cases) {
        SCOPED_TRACE(std::to_string(screen.width) + " x " + std::to_string(screen.height));
        BootAt(screen.width, screen.height);
        EXPECT_EQ(GameEntry::_UIRoot->ManualHeight(), screen.manualHeight);
        EXPECT_NEAR(GameEntry::WindowScale(), screen.windowScale, 0.001);
        auto* widget = SceneObject::Make("widget")->AddComponent<Widget>();
        GameEntry::AdaptiveFullScreenUI(widget);
        EXPECT_EQ(widget->Width(), screen.realWidth);
        EXPECT_EQ(widget->Height(), screen.realHeight);
        widget->SetSize(10, 10);
        GameEntry::AdaptiveBackgroundUI(widget);
        EXPECT_EQ(widget->Width(), screen.backgroundWidth);
        EXPECT_EQ(widget->Height(), screen.backgroundHeight);
    }
}

TEST_F(ScreenAdaptation, ATextureCanTakeTheWidthOfTheScreen) {
    BootAt(1280, 720);
    auto* widget = SceneObject::Make("widget")->AddComponent<TextureWidget>();
    Texture* texture = Texture::Make(1024, 512).release();
    const std::pair<int, int> sizes[] = {{1024, 512}, {1280, 512}, {1280, 640}};
    for (int type = 0; type < 3; ++type) {
        GameEntry::AdaptiveUITexture(widget, texture, type);
        EXPECT_EQ(std::pair(widget->Width(), widget->Height()), sizes[type]) << type;
    }
    DestroyNow(*texture);
}

TEST_F(ScreenAdaptation, ABlackCameraStandsBehindFullScreenWindows) {
    BootAt(1280, 720);
    GameEntry& boot = GameEntry::Instance();
    ASSERT_TRUE(boot.BlackCamera);
    EXPECT_FALSE(boot.BlackCamera->IsEnabled());
    boot.AdaptiveBlackScreenCamera(true, 5);
    boot.AdaptiveBlackScreenCamera(true, 7);
    EXPECT_TRUE(boot.BlackCamera->IsEnabled());
    EXPECT_EQ(boot.BlackCamera->depth, 5);
    boot.AdaptiveBlackScreenCamera(false, 0);
    EXPECT_FALSE(boot.BlackCamera->IsEnabled());
}

} // namespace client
