// Colours, fading and the special ways to draw a model.
#include <cstdlib>
#include <ctime>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Display.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "engine/graphics/textures/RenderTexture.h"
#include "tests/client/presentation/Figures.h"

namespace client {

namespace {

using enum EBehaviourType;
using enum EXRayMatType;

class ModelLookTest : public FiguresTest {
protected:
    ModelLookTest() {
        // The made material is a temporary that dies with this statement, so the model class has
        // to take what it needs from the raw pointer during the call.
        X3dModel::InitXRayMaterial(Material::Make("Effects/Seen Through Walls").get());
        X3dModel::InitSelectMaterial(Material::Make("Lit/Rim Flash").get());
        // From z = -10 the camera has figures around the origin in view, while one at z = -30
        // stands behind it. The tests choose their positions by this.
        camera = SceneObject::Make("camera")->AddComponent<Camera>();
        camera->Owner().SetPosition({0, 1, -10});
    }

    // The materials of the renderers stand one after another in the order of RenderList. Comparing
    // two such lists therefore also tells whether a material has moved to another renderer.
    static std::vector<Ref<Material>> MaterialsOf(const X3dModel& model) {
        std::vector<Ref<Material>> materials;
        for (const Ref<Renderer>& renderer : model.RenderList())
            materials.insert(materials.end(), renderer->Materials().begin(), renderer->Materials().end());
        return materials;
    }
    // A frame of no length lets pending changes take effect without moving animations on. The
    // tests index the result as the order of drawing, so calls[0] is what is drawn first.
    std::vector<DrawCall> Calls() const {
        Frame::Step(0);
        return Drawing::CallsOf(*camera);
    }

    Camera* camera;
};

// Of this thread, which compiles shaders, too; others may have the machine meanwhile.
double ProcessorTimeOfFrame() {
    // Seconds and nanoseconds become one number: 2 s and 500000000 ns give 2.5.
    auto now = [] {
        timespec time;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
    };
    double begin = now();
    Frame::Step(0.01);
    Display::Screen().Read(); // waits for the drawing
    return now() - begin;
}

} // namespace

TEST_F(ModelLookTest, AfterTheLoadingScreenTheFirstFadeTakesNoLongerThanTheSecond) {
    // With Mesa's cache on disk, a shader compiled in an earlier run would come back almost for
    // free, and the test would pass without measuring anything. The variable is set before the
    // display opens, so that the driver finds it when it starts.
    setenv("MESA_SHADER_CACHE_DISABLE", "true", 1);
    ASSERT_TRUE(Display::Open(DisplayMode::Offscreen, 64, 36));
    // The fixture has done this already, but before there was a display. Only a call made after
    // Open can prepare shaders for it.
    X3dModel::InitXRayMaterial(Material::Make("Effects/Seen Through Walls").get()); // as the loading screen does
    Ref<X3dModel> first = Load(warrior);
    Ref<X3dModel> second = Load(mage);
    second->SetPosition({1, 0, 0});
    // This frame shows both figures in their plain look, which keeps the cost of their first
    // drawing out of the two measurements.
    ProcessorTimeOfFrame(); // reading has a first time, too
    // Two frames are measured and added up: one with the figure half faded, one with its colour
    // restored and the outline added. Each may need a shader that has not been used before.
    auto change = [](X3dModel& model) {
        model.FadeOut(0.5f);
        double fade = ProcessorTimeOfFrame();
        model.ChangeMatColor({1, 1, 1, 1});
        model.SetMaterial(EXRayMatType_MainPlayer);
        return fade + ProcessorTimeOfFrame();
    };
    double firstTime = change(*first);
    // One shader compiled too late would put the first time about 0.06 above the second, twice the
    // margin. Smaller differences of up to 0.03 count as noise.
    EXPECT_LT(firstTime, change(*second) + 0.03) << "a shader takes 0.06 seconds";
    Display::Close();
}

TEST_F(ModelLookTest, EveryRendererGetsItsOwnMaterialsBack) {
    Ref<X3dModel> body = Load(warrior);
    std::vector<Ref<Material>> loaded = MaterialsOf(*body);
    ASSERT_FALSE(loaded.empty());
    // Each special look starts from the original one, so a list that comes back incomplete or in
    // another order is noticed right after the type that caused it.
    for (EXRayMatType type : {EXRayMatType_MainPlayer, EXRayMatType_Select, EXRayMatType_MainPlayerWeapon}) {
        body->SetMaterial(type);
        EXPECT_EQ(body->XRayType(), type);
        EXPECT_NE(MaterialsOf(*body), loaded);
        body->SetMaterial(EXRayMatType_Original);
        EXPECT_EQ(MaterialsOf(*body), loaded);
    }
    body->SetMaterial(EXRayMatType_MainPlayer);
    // The outline is one more material at the end of the list, while the figure keeps its own. Its
    // lower queue has it drawn before the figure, although it stands behind it in the list.
    EXPECT_EQ(MaterialsOf(*body).size(), loaded.size() + 1);
    EXPECT_EQ(MaterialsOf(*body).back()->ShaderName(), "Effects/Seen Through Walls");
    EXPECT_GT(MaterialsOf(*body).front()->RenderQueue(), MaterialsOf(*body).back()->RenderQueue());
    body->SetMaterial(EXRayMatType_Select);
    // Selecting replaces materials instead of adding one. It follows the outline directly, without
    // a return to the original, so the outline has to go as well.
    EXPECT_EQ(MaterialsOf(*body).size(), 1u);
    // This request leaves the type of the last change at Select.
    body->SetMaterial(EXRayMatType_Hit);
    EXPECT_EQ(body->LastMatType, EXRayMatType_Select);
    EXPECT_EQ(loaded.front()->ShaderName(), "Lit/Texture") << "what others share stays as it is";
}

TEST_F(ModelLookTest, ColourAndOpacityBelongToTheFigureAndReachWhatItCarries) {
    Ref<X3dModel> first = Load(warrior);
    Ref<X3dModel> blade = Load(sword, e_BehaviourType_Weapon);
    Ref<X3dModel> second = Load(warrior);
    first->Attach3dModel(ESkeleton::eWeapon, blade.Get(), ESkeleton::eMainObject);
    second->SetPosition({2, 0, 0});
    // Three models make two calls: both warriors share one, the blade has its own.
    ASSERT_EQ(Calls().size(), 2u) << "equal figures are drawn at once";
    std::vector<Ref<Material>> loaded = MaterialsOf(*first);

    first->ChangeMatColor({1, 0, 0, 1});
    // The colour is kept apart from the material. If the figure got a copy of its own instead,
    // this list would differ and the warriors could no longer share a call.
    EXPECT_EQ(MaterialsOf(*first), loaded);
    EXPECT_EQ(Calls().size(), 2u) << "also in another colour";

    // Opacity is reckoned on from its last value, so a NaN taken in here would spoil each later
    // fade. The next step must still arrive at 1 - 0.7 = 0.3.
    first->FadeOut(std::numeric_limits<float>::quiet_NaN()); // a script divided 0 by 0
    first->FadeOut(0.7f);
    std::vector<DrawCall> calls = Calls();
    // The warriors part now: the second one is drawn first and opaque, then come the faded one and
    // its blade, both with an opacity of 0.3.
    ASSERT_EQ(calls.size(), 3u);
    EXPECT_FALSE(calls[0].blends);
    for (size_t i = 1; i < 3; ++i) {
        EXPECT_TRUE(calls[i].blends);
        EXPECT_NEAR(calls[i].opacity, 0.3f, 1e-4f);
        EXPECT_EQ(calls[i].renderQueue, 3000) << "among water and effects";
    }
    // Fades add up: 0.7 and 0.5 make more than 1, so nothing of the figure or its blade is left to
    // draw. Only the second warrior remains.
    first->FadeOut(0.5f);
    EXPECT_EQ(Calls().size(), 1u) << "what has faded away hides nothing";
    // An alpha of 1 takes back the fading too, and the warriors share a call again.
    first->ChangeMatColor({1, 1, 1, 1});
    EXPECT_EQ(Calls().size(), 2u);
}

TEST_F(ModelLookTest, AFadingFigureBehindAWallStaysBehindItsOwnOutline) {
    Ref<X3dModel> body = Load(warrior);
    body->SetMaterial(EXRayMatType_MainPlayer);
    body->FadeOut(0.5f);
    std::vector<DrawCall> calls = Calls();
    // Fading moves the body to a late place in the drawing. The outline must still come before it,
    // or it would be drawn over the half transparent body.
    ASSERT_EQ(calls.size(), 2u);
    EXPECT_EQ(calls.front().material->ShaderName(), "Effects/Seen Through Walls");
}

TEST_F(ModelLookTest, HeShinesThroughWallsButNotThroughHisWingsOrOthers) {
    auto* wall = SceneObject::Make("wall")->AddComponent<MeshRenderer>();
    // Two triangles form a wall 2 wide and 2 high at z = -1, between the camera and the player at
    // the origin. The renderer gets plain pointers, so mesh and material are held here while it
    // draws.
    Owned<Mesh> square =
        Mesh::Make({.positions = {{-1, 0, -1}, {-1, 2, -1}, {1, 2, -1}, {1, 0, -1}}, .parts = {{{0, 1, 2, 0, 2, 3}}}});
    Owned<Material> plaster = Material::Make("Unlit/Texture");
    wall->mesh = square.get();
    wall->SetFirstMaterial(plaster.get());
    Ref<X3dModel> player = Load(warrior, e_BehaviourType_MainPlayer);
    Ref<X3dModel> wings = Load(640, e_BehaviourType_Wing);
    Ref<X3dModel> other = Load(wolf, e_BehaviourType_Monster);
    // The wolf stands between wall and player, nearer to the camera than he is, and would bring
    // out his outline if it were drawn before it.
    other->SetPosition({0, 0, -0.5f});
    player->Attach3dModel(ESkeleton::eWing, wings.Get(), ESkeleton::eMainObject);
    player->SetMaterial(EXRayMatType_MainPlayer);
    std::vector<DrawCall> calls = Calls();
    // The five are the wall, the outline, the player, his wings and the wolf. With the outline in
    // second place, only the wall can cover him at that moment.
    ASSERT_EQ(calls.size(), 5u);
    EXPECT_EQ(calls[0].drawable, wall);
    EXPECT_EQ(calls[1].material->ShaderName(), "Effects/Seen Through Walls") << "only what comes before it hides him";
}

TEST_F(ModelLookTest, AUsedInstanceServesAnewWithTheLookOfItsTemplate) {
    Ref<X3dModel> first = Load(wolf, e_BehaviourType_Monster, 1);
    Ref<SceneObject> instance = first->RealModel();
    std::vector<Ref<Material>> loaded = MaterialsOf(*first);
    // Both changes would show on the next user if the instance went back as it is: a second
    // material and an opacity of 0.
    first->SetMaterial(EXRayMatType_MainPlayer);
    first->FadeOut(1);
    EXPECT_TRUE(Calls().empty());
    first->DestroyObject(true);
    Frame::Step(0);
    Ref<X3dModel> second = Load(wolf, e_BehaviourType_Monster, 1);
    // The checks of the look mean something only if the pool has handed out the very same
    // instance.
    ASSERT_EQ(second->RealModel(), instance.Get());
    EXPECT_EQ(MaterialsOf(*second), loaded);
    std::vector<DrawCall> calls = Calls();
    ASSERT_EQ(calls.size(), 1u);
    EXPECT_EQ(calls[0].opacity, 1);
}

TEST_F(ModelLookTest, WhoStandsBehindTheCameraTakesNoPoseUntilSomebodyAsksForABone) {
    Ref<X3dModel> body = Load(warrior);
    body->PlayAnimation(EAnimName::Run, 1, false);
    // This is 20 behind the camera, so the figure is not drawn and its pose can wait.
    body->SetPosition({0, 0, -30});
    Ref<X3dModel> blade = Load(sword, e_BehaviourType_Weapon);
    body->Attach3dModel(ESkeleton::eWeapon, blade.Get(), ESkeleton::eMainObject);
    Frame::Step(0.1);
    EXPECT_TRUE(Drawing::CallsOf(*camera).empty());
    EXPECT_TRUE(body->RealModel()->WaitingPose());

    // The blade hangs on a bone, so asking for its place forces the pose that was put off.
    Vector3 before = blade->Position();
    EXPECT_FALSE(body->RealModel()->WaitingPose());
    Frame::Step(0.2);
    // Animation time has to run on while the pose waits. Otherwise the hand would stand still
    // here.
    EXPECT_GT(glm::distance(blade->Position(), before), 0.01f) << "the hand swings on";
    body->SetPosition({0, 0, 0});
    EXPECT_EQ(Calls().size(), 2u);
}

} // namespace client
