#include "client/resources/helpers/loadtest.h"

#include "client/resources/AssetLoader.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/bundles/SceneLoader.h"
#include "engine/driver/WidgetDriver.h"
#include "engine/input/Input.h"
#include "engine/widgets/TextureWidget.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/PackedGame.h"

namespace client {

namespace {

class LoadTestTest : public testing::Test {
protected:
    LoadTestTest() { MobileUtil::SetDataPath({}); } // the folders are new for each test
    ~LoadTestTest() override { MobileUtil::SetDataPath({}); }

    static bool Shows(const std::string& things) {
        return StepUntil([&] {
            std::string shown;
            for (const char* name : {"Texture1", "Texture2"}) {
                if (WidgetDriver::Find(name).GetComponent<TextureWidget>()->GetTexture())
                    shown += std::string(name) + " ";
            }
            return shown + (SceneObject::FindActive("Avatar_101") ? "figure" : "") == things;
        });
    }

    CleanWorld world;
};

TEST_F(LoadTestTest, WhatButtonsAndKeysLoadTheyGiveBack) {
    UsePackedGame();
    ASSERT_TRUE(Bundle::Load(PackedGame() + "/assets/boot/art.asset"));
    ASSERT_TRUE(Bundle::Load(PackedGame() + "/assets/boot/start.asset"));
    SceneLoader::Load("LoadTest");
    StepFor(0.1);
    WidgetDriver::Tap("Corner/Load1");
    EXPECT_TRUE(Shows("Texture1 "));
    WidgetDriver::Tap("Corner/Load2");
    EXPECT_TRUE(Shows("Texture1 figure"));
    WidgetDriver::Tap("Corner/Release1");
    EXPECT_TRUE(Shows("figure"));
    WidgetDriver::Tap("Corner/Release2");
    EXPECT_TRUE(Shows(""));

    WidgetDriver::Find("LoadTest").Call("Load3");
    InputEvents::PressKey(Key('s'));
    InputEvents::ReleaseKey(Key('s'));
    EXPECT_TRUE(Shows("Texture1 Texture2 figure"));
    InputEvents::PressKey(Key('d'));
    EXPECT_TRUE(Shows(""));
    EXPECT_TRUE(StepUntil([] {
        return std::ranges::none_of(AssetLoader::All(), [](const auto& data) { return data->Bundle != nullptr; });
    })) << "the bundles are closed, too";
}

TEST_F(LoadTestTest, AManifestThatCannotBeReadIsTold) {
    world.Expect("read assetbundle bytes error");
    world.Expect("load AssetBundles.xml error");
    SceneObject::Make("LoadTest")->AddComponent<loadtest>();
    StepFor(0.1);
}

TEST_F(LoadTestTest, ItLeavesARunningGameAlone) {
    SceneObject* game = SceneObject::Make("Game");
    Scene::SetApplicationObject(game);
    auto* test = game->AddComponent<loadtest>();
    StepFor(0.1); // nor does it look for a manifest, which would be missed here
    EXPECT_FALSE(test->IsEnabled());
}

} // namespace

} // namespace client
