// What cameras do to their picture, without looking at it: when each begins and ends.
#include "client/core/XEventManager.h"
#include "client/presentation/screen/CameraBlur.h"
#include "client/presentation/screen/HitRimEffect.h"
#include "client/presentation/screen/MaskEffect.h"
#include "client/presentation/screen/MotionBlurEffects.h"
#include "client/presentation/screen/RenderQueueSetting.h"
#include "client/presentation/screen/WaterWaveEffect.h"
#include "client/presentation/screen/WaveTween.h"
#include "client/resources/MaterialAssetMannger.h"
#include "engine/graphics/meshes/ParticleSystem.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/client/presentation/Figures.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// Gives each test a camera that sees only layer 9, and has the materials of the screen effects in
// memory before the test begins.
class ScreenEffectsTest : public FiguresTest {
protected:
    ScreenEffectsTest() {
        camera->layers = 1 << 9;
        constexpr uint32_t materials[] = {4011, 4013, 4014};
        // Asks for all of them first and waits afterwards, so the loads can run side by side.
        for (uint32_t id : materials)
            MaterialAssetMannger::LoadMaterialAsset(id);
        for (uint32_t id : materials) // they may come in any order
            EXPECT_TRUE(StepUntil([id] { return MaterialAssetMannger::GetMaterialAsset(id) != nullptr; }));
    }

    // Initialised before the constructor's body runs, which already uses it.
    Camera* camera = SceneObject::Make("camera")->AddComponent<Camera>();
};

TEST_F(ScreenEffectsTest, MotionBlurEndsOnceItHasPassedItsGoal) {
    struct Case {
        float from, to, speed, seconds;
    };
    auto* blur = camera->Owner().AddComponent<MotionBlurEffects>();
    StepFor(0.1);
    EXPECT_FALSE(blur->IsEnabled()) << "nobody has started it";
    // The seconds are the way divided by the speed: (2 - 0.125) / 4 is about 0.47, and (0 - 2) /
    // -4 is 0.5. The second case runs downwards, so the goal has to be recognised from both sides.
    for (Case c : {Case{0.125f, 2, 4, 0.47f}, Case{2, 0, -4, 0.5f}}) {
        blur->DoStartEffect(c.from, c.to, c.speed);
        StepFor(c.seconds - 0.1);
        EXPECT_TRUE(blur->IsEnabled());
        EXPECT_FLOAT_EQ(blur->material()->Number("_Value"), blur->Intensity);
        StepFor(0.2);
        EXPECT_FALSE(blur->IsEnabled());
    }
    // At speed 0 the goal would never be reached, so the effect must not stay enabled at all.
    blur->DoStartEffect(0, 2, 0);
    EXPECT_FALSE(blur->IsEnabled());
}

TEST_F(ScreenEffectsTest, ARippleRunsForASecondAndCanBeginAnew) {
    auto* ripple = camera->Owner().AddComponent<WaterWaveEffect>();
    ripple->DoStartEffect();
    StepFor(0.8);
    // The wave travels 5 units a second, so it stands at 4 after 0.8 seconds.
    EXPECT_NEAR(ripple->material()->Number("_curWaveDis"), 4, 0.2);
    // Starting again while it runs must reset both the distance and the time: 0.9 seconds after
    // this call it still runs, and after 1.2 it has ended.
    ripple->DoStartEffect();
    StepFor(0.2);
    EXPECT_NEAR(ripple->material()->Number("_curWaveDis"), 1, 0.2);
    StepFor(0.7);
    EXPECT_TRUE(ripple->IsEnabled());
    StepFor(0.3);
    EXPECT_FALSE(ripple->IsEnabled());
}

TEST_F(ScreenEffectsTest, TheMaskFadesInEachTime) {
    auto* mask = camera->Owner().AddComponent<MaskEffect>();
    for (int time = 0; time < 2; ++time) {
        StepFor(0.5);
        EXPECT_NEAR(mask->UseMaterial->Number("_Rate"), 0.5, 0.05);
        StepFor(1);
        // After 1.5 seconds the rate stands at exactly 1, so it must be held there and not run
        // past it.
        EXPECT_EQ(mask->UseMaterial->Number("_Rate"), 1);
        // Switching it off and on must begin the fade at 0 again, which the second round checks.
        mask->SetEnabled(false);
        mask->SetEnabled(true);
    }
}

TEST_F(ScreenEffectsTest, TheCameraSeesAllAgainWhetherTheStillWasShownOrNot) {
    auto* blur = camera->Owner().AddComponent<CameraBlur>();
    std::vector<std::pair<int, int>> heard;
    XEventManager::SP().AddHandler(
        [&heard](int evt, Arguments args) { heard.emplace_back(evt, args[0].To<int>().value()); },
        {EEvent::UI_Show, EEvent::UI_Hide});
    // True only with the layers from the constructor. Layers 8 and 12 are checked as well, so a
    // camera that was simply set to see everything fails.
    auto seesPeople = [&] { return camera->SeesLayer(9) && !camera->SeesLayer(8) && !camera->SeesLayer(12); };

    blur->startDraw(camera); // no window comes
    StepFor(1);
    EXPECT_TRUE(blur->IsEnabled());
    // While the still is being prepared, the camera sees only layers 0 and 10.
    EXPECT_EQ(camera->layers, 1u << 0 | 1u << 10);
    auto* other = SceneObject::Make("other camera")->AddComponent<Camera>();
    // Beginning with another camera must first give the old one its layers back, since nobody
    // calls endDraw for it.
    blur->startDraw(other);
    EXPECT_TRUE(seesPeople());
    blur->endDraw();
    EXPECT_TRUE(other->SeesLayer(9));

    ScriptRuntime scripts{{}};
    SceneObject* window = SceneObject::Make("window");
    auto* still = window->AddComponent<TextureWidget>();
    auto* mask = SceneObject::Make("mask", window)->AddComponent<Sprite>();
    scripts.SetGlobal("still", Value(still));
    scripts.SetGlobal("mask", Value(mask));
    // Plays the part of the window: the blur gets the widget for the still and its mask through
    // these two functions.
    scripts.Run("BlurBgUI = { getUITexture = function() return still end, getMask = function() return mask end }");
    blur->startDraw(camera);
    StepFor(0.1);
    ASSERT_TRUE(still->GetTexture());
    EXPECT_EQ(still->GetTexture()->name, "BlurTexture");
    EXPECT_FALSE(seesPeople());
    // The still arrives first, and the camera and the blur component go back to normal a little
    // later. The still itself remains until endDraw.
    StepFor(0.3);
    EXPECT_TRUE(seesPeople());
    EXPECT_FALSE(blur->IsEnabled());
    EXPECT_TRUE(mask->IsEnabled()) << "the still stays";
    blur->endDraw();
    EXPECT_FALSE(still->GetTexture() || still->IsEnabled() || mask->IsEnabled());
    // Three starts and two ends: changing the camera sends a second UI_Show without a UI_Hide
    // between them.
    EXPECT_EQ(heard, (std::vector<std::pair<int, int>>{{EEvent::UI_Show, EUIPanel::eBlurBgUI},
                                                       {EEvent::UI_Show, EUIPanel::eBlurBgUI},
                                                       {EEvent::UI_Hide, EUIPanel::eBlurBgUI},
                                                       {EEvent::UI_Show, EUIPanel::eBlurBgUI},
                                                       {EEvent::UI_Hide, EUIPanel::eBlurBgUI}}));
}

TEST_F(ScreenEffectsTest, AHitFlashAlwaysEnds) {
    Ref<X3dModel> monster = Load(wolf, EBehaviourType::e_BehaviourType_Monster, 2);
    // The monster is pooled, so its body outlives it, and this Ref can follow it to the next
    // monster.
    Ref<SceneObject> instance = monster->RealModel();
    auto* skin = instance->GetComponentBelow<JointedMeshRenderer>();
    auto* flash = instance->AddComponent<HitRimEffect>();
    flash->Init(monster.Get(), monster->XRayType());
    flash->GenerateEffect(0.35f, Color(), 0.1f);
    StepFor(0.3);
    EXPECT_EQ(skin->flash, 1);
    // The second hit comes at 0.3 seconds, and the check after it at 0.6. A flash that still ran
    // on the first hit's time of 0.35 would be over by then.
    flash->GenerateEffect(0.35f, Color(), 0.1f);
    StepFor(0.3);
    EXPECT_EQ(skin->flash, 1) << "hit again";
    StepFor(0.2);
    EXPECT_EQ(skin->flash, 0);

    flash->GenerateEffect(0.35f, Color(), 0.1f);
    monster->DestroyObject(true);
    // Checked without a frame in between: the flash must be taken back in DestroyObject itself,
    // before the body can be handed out again.
    EXPECT_EQ(skin->flash, 0) << "the next wolf gets this body";
    EXPECT_EQ(Load(wolf, EBehaviourType::e_BehaviourType_Monster, 2)->RealModel(), instance);

    auto* nothing = SceneObject::Make("stone")->AddComponent<HitRimEffect>();
    // With no model and no mesh to colour, starting and running a flash must still be harmless.
    nothing->Init(nullptr, EXRayMatType::EXRayMatType_None);
    nothing->GenerateEffect(1, Color(), 1);
    StepFor(0.1);
}

TEST_F(ScreenEffectsTest, TheOrderOfDrawingChangesForOneObjectAlone) {
    SceneObject* lamp = SceneObject::Make("lamp");
    auto* order = lamp->AddComponent<RenderQueueSetting>();
    order->UpdateQueue(); // nothing to be seen yet
    Owned<Material> shared = Material::Make("Particles/Additive");
    auto* glow = SceneObject::Make("glow", lamp)->AddComponent<ParticleSystem>();
    glow->SetFirstMaterial(shared.get());
    // The child is switched off, but the change must reach it too, or it would be drawn in the
    // wrong order once it is shown.
    glow->Owner().SetActive(false);
    order->SortOrder = 1;
    order->RenderQueue = 99999;
    order->UpdateQueue();
    EXPECT_EQ(glow->sortingOrder, 1);
    EXPECT_EQ(glow->FirstMaterial()->RenderQueue(), 99999);
    // The lamp's glow must get a material of its own. Changing the shared one would move
    // everything else that uses it.
    EXPECT_EQ(shared->RenderQueue(), 3000);
}

TEST_F(ScreenEffectsTest, ARowHopsOneAfterTheOtherAndEachComesBackToItsPlace) {
    SceneObject* row = SceneObject::Make("row");
    SceneObject* tween = SceneObject::Make("tween", row);
    for (int i = 1; i <= 8; ++i)
        SceneObject::Make(std::to_string(i), tween)->SetPosition({i, 1, 0});
    row->AddComponent<WaveTween>();
    std::vector<int> hopped;
    // 90 steps of 1/30 second give the row three seconds, in which all eight must have hopped.
    for (int step = 0; step < 90; ++step) {
        Frame::Step(1.0 / 30);
        for (int i = 0; i < 8; ++i) {
            float height = tween->Child(i)->LocalPosition().y;
            EXPECT_LE(height, 8.001f);
            // Notes each child once, when it first rises clearly above its resting height of 1, so
            // the list shows the order in which the hops begin.
            if (height > 1.1f && std::find(hopped.begin(), hopped.end(), i) == hopped.end())
                hopped.push_back(i);
        }
    }
    EXPECT_EQ(hopped, (std::vector<int>{0, 1, 2, 3, 4, 5, 6, 7}));
    // Switching the tween off must not leave a child hanging in the air: within a second all are
    // back at height 1.
    row->GetComponent<WaveTween>()->SetEnabled(false);
    StepFor(1);
    for (SceneObject* child : tween->Children())
        EXPECT_NEAR(child->LocalPosition().y, 1, 1e-4);
}

} // namespace

} // namespace client
