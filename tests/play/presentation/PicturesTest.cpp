// What cameras do to their picture, and figures in windows, as developers and players see them.
#include "client/app/LogicApp.h"
#include "client/presentation/screen/WaterWaveEffect.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/graphics/meshes/JointedMeshRenderer.h"
#include "engine/widgets/TextureWidget.h"
#include "tests/play/Play.h"

namespace client {

namespace {

constexpr int pictures = 62100;

class PicturesPlay : public Play {
protected:
    void OpenPictures() {
        Enter("ada");
        OpenWindow(pictures);
    }
    static Camera& MainCamera() { return *LogicApp::SP()->MainCamera; }
};

TEST_F(PicturesPlay, TheWorldRipplesWhereverThePlayerArrives) {
    Enter("ada");
    auto* ripple = MainCamera().GetComponent<WaterWaveEffect>();
    ASSERT_TRUE(ripple);
    StepFor(2);
    EXPECT_FALSE(ripple->IsEnabled());
    Run("go 2001");
    EXPECT_TRUE(StepUntil([&] { return ripple->IsEnabled(); }));
}

TEST_F(PicturesPlay, AMonsterFlashesWhenItIsHit) {
    Enter("ada");
    Run("go 95 60");
    Run("spawn 101");
    const auto& monsters = XObjectManager::SP().GetEntityList(tagEntityType::enMonster);
    ASSERT_TRUE(StepUntil([&] { return !monsters.empty() && monsters.begin()->second->LoadDone; }));
    XGameObject& slime = *monsters.begin()->second;
    auto* skin = slime.Avatar()->Master()->RealModel()->GetComponentBelow<JointedMeshRenderer>();
    slime.FlyHitEffect(300002, false, ESkeleton::eCapsuleHalf);
    EXPECT_EQ(skin->flash, 1);
    StepFor(0.6);
    EXPECT_EQ(skin->flash, 0);
}

TEST_F(PicturesPlay, TheWorldBehindAWindowIsBlurredUntilItCloses) {
    OpenPictures();
    uint32_t layers = MainCamera().layers;
    WidgetDriver::Tap("Pictures/Play/Blur");
    ASSERT_TRUE(Shows(EUIPanel::eBlurBgUI));
    StepFor(0.1);
    auto* still = WidgetDriver::Find("BlurBgUI/Still").GetComponent<TextureWidget>();
    ASSERT_TRUE(still->GetTexture());
    EXPECT_EQ(still->Width(), 1280);
    StepFor(0.3);
    EXPECT_EQ(MainCamera().layers & layers, layers) << "it sees people again";
    WidgetDriver::Tap("Pictures/Close");
    StepFor(0.5);
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eBlurBgUI));
    EXPECT_FALSE(still->GetTexture());
}

TEST_F(PicturesPlay, FiguresTurnInWindowsAndGoWithThem) {
    Enter("ada");
    size_t cameras = Camera::All().size();
    OpenWindow(pictures);
    ASSERT_TRUE(StepUntil([&] { return Camera::All().size() == cameras + 2; })) << "both have loaded their figure";
    for (const char* path : {"Pictures/Shower/Figure", "Pictures/Preview/Figure"})
        EXPECT_TRUE(WidgetDriver::Find(path).GetComponent<TextureWidget>()->GetTexture()) << path;
    const SceneObject* figure = SceneObject::FindActive("ModelRTT_Model");
    ASSERT_TRUE(figure);
    float heading = figure->Euler().y;
    WidgetDriver::Tap("Pictures/Preview/Buttons/Left");
    EXPECT_NEAR(figure->Euler().y, heading + 5, 0.01);
    WidgetDriver::Tap("Pictures/Close");
    EXPECT_TRUE(StepUntil([&] { return Camera::All().size() == cameras; }));
}

} // namespace

} // namespace client
