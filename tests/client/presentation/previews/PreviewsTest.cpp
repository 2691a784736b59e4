/*
 * Shows models in widgets by way of cameras that draw into textures, and checks place, lens,
 * layers, ownership and cleaning up. A preview keeps its camera and its model under one corner
 * object, and the tests reach the scene through that corner. Models either come from the caller,
 * who also destroys them, or are loaded by the preview from a number. The last two tests go
 * through a shower that presents a character and a weapon in turn.
 */
#include "client/presentation/previews/XModelShower.h"
#include "client/toolbox/GlobalData.h"
#include "engine/graphics/meshes/ParticleSystem.h"
#include "tests/client/presentation/Figures.h"

namespace client {

namespace {

class PreviewsTest : public FiguresTest {
protected:
    // Widgets start inactive, so a test can see that showing a model switches them on.
    static TextureWidget* MakeWidget(const char* name) {
        auto* widget = SceneObject::Make(name)->AddComponent<TextureWidget>();
        widget->Owner().SetActive(false);
        return widget;
    }
    // Reads the digits after the first underscore of the corner's name. A name without a number
    // there makes std::stoi throw.
    static int NumberOf(const SceneObject& corner) {
        return std::stoi(corner.Name().substr(corner.Name().find('_') + 1));
    }
    static SceneObject* CornerOf(const X3dModelRTT& preview) { return preview.RTT_Camera()->Owner().Parent(); }

    TextureWidget* widget = MakeWidget("figure");
    TextureWidget* second = MakeWidget("reflection");
};

TEST_F(PreviewsTest, EachHasACornerOfItsOwnAndIsLitAlikeEverywhere) {
    X3dModelRTT first, next;
    EXPECT_EQ(NumberOf(*CornerOf(next)), NumberOf(*CornerOf(first)) + 1);
    EXPECT_FALSE(first.Visible());
    Ref<X3dModel> one = Load(warrior), other = Load(mage);
    // Place, direction and scale are set before there is a model, so the preview has to keep them
    // and apply them in ShowModel.
    first.SetPosition({0, -1, 2});
    first.SetDirection({0, 180, 0});
    first.SetScale(Vector3(0.5f));
    // Setting CameraSize gives a camera without perspective with this half height, while setting
    // FOV on the other preview gives one with perspective.
    first.CameraSize = 1.2f;
    first.ShowModel(one.Get(), widget, second, false);
    next.FOV = 30;
    next.ShowModel(other.Get(), second, false);

    EXPECT_TRUE(first.Visible());
    EXPECT_TRUE(widget->Owner().IsActive());
    EXPECT_TRUE(IsNear(one->SelfObject->LocalPosition(), {0, -1, 2}));
    EXPECT_TRUE(IsNear(one->Direction(), {0, 180, 0}));
    EXPECT_EQ(one->Scale(), Vector3(0.5f));
    EXPECT_EQ(one->Layer(), Global3dDefine::Layer_ModelRTT);
    EXPECT_EQ(widget->GetTexture()->name, "Rtt_61001");
    EXPECT_EQ(widget->GetTexture(), first.RTT_Camera()->target.Get());
    EXPECT_TRUE(first.RTT_Camera()->orthographic);
    EXPECT_EQ(first.RTT_Camera()->halfHeight, 1.2f);
    EXPECT_FALSE(next.RTT_Camera()->orthographic);
    EXPECT_EQ(next.RTT_Camera()->fieldOfView, 30);
    // Corners with neighbouring numbers lie 10 units apart, so figures shown at the same time have
    // separate places.
    EXPECT_FLOAT_EQ(glm::distance(CornerOf(first)->Position(), CornerOf(next)->Position()), 10);
    EXPECT_TRUE(first.RTT_Camera()->light);

    // Three turns left and one right leave two to the left. With 5 degrees each, 180 becomes 190.
    for (int i = 0; i < 3; ++i)
        first.RotLeft();
    first.RotRight();
    EXPECT_NEAR(one->Direction().y, 190, 1e-3);

    // The texture must be gone right after Destory, but the corner only after the next frame.
    Ref<SceneObject> corner = CornerOf(first);
    Ref<Texture> texture = widget->GetTexture();
    first.Destory();
    // Ending a preview twice must be harmless, and the calls further down must not bring an ended
    // one back.
    first.Destory();
    EXPECT_FALSE(widget->Owner().IsActive());
    EXPECT_FALSE(texture);
    one->DestroyObject(true); // as its window does now
    Frame::Step(0);
    EXPECT_FALSE(corner);
    first.ShowModel(other.Get(), widget, false);
    first.RotLeft();
    first.AdjustRttCamera();
    EXPECT_FALSE(widget->Owner().IsActive()) << "it has ended";
}

TEST_F(PreviewsTest, TheCameraMakesRoomForAllOfALargeFigure) {
    X3dModelRTT preview;
    preview.SetPosition({0, 0, 5});
    Ref<X3dModel> mount = Load(horse, EBehaviourType::e_BehaviourType_Mount);
    preview.ShowModel(mount.Get(), widget, true);
    Bounds bounds = mount->SelfObject->GetComponentBelow<JointedMeshRenderer>()->WorldBounds();
    float half = preview.RTT_Camera()->halfHeight;
    // Compares heights in the world with the half height directly, which takes the middle of the
    // picture to be at height 0.
    EXPECT_LE(bounds.max.y, half + 0.05f);
    EXPECT_GE(bounds.min.y, -half - 0.05f);
    // A figure without any extent would pass the two checks above, so the picture must also have a
    // real size.
    EXPECT_GT(half, 0.5f);
}

TEST_F(PreviewsTest, AModelThatItLoadsItselfGoesWithItOrWithTheNext) {
    auto figures = [] { return Scene::FindComponents<JointedMeshRenderer>().size(); };
    {
        X3dModelRTT preview;
        preview.SetPosition({0, 0, 4});
        preview.ShowModel(warrior, widget);
        // The warrior may still be loading. It must neither appear beside the mage nor replace her
        // when it arrives late, and the extra 0.2 seconds below give it time to try.
        preview.ShowModel(mage, widget); // meanwhile the player has chosen again
        ASSERT_TRUE(StepUntil([&] { return preview.Visible(); }));
        StepFor(0.2);
        EXPECT_EQ(widget->GetTexture()->name, "Rtt_61002");
        size_t one = figures();
        EXPECT_GT(one, 0u);
        SceneObject* figure = CornerOf(preview)->Find("ModelRTT_Model");
        ASSERT_TRUE(figure);
        EXPECT_LT(figure->LocalPosition().y, -0.5f) << "the camera looks into its face";

        Ref<X3dModel> guest = Load(mage);
        preview.ShowModel(guest.Get(), widget, false);
        StepFor(0.1);
        // The guest takes the place of the mage that the preview loaded itself, so the number of
        // meshes stays the same.
        EXPECT_EQ(figures(), one);
        // The owner destroys the guest while it is on show, and the preview must cope with that
        // when the next model is asked for.
        guest->DestroyObject(true);
        preview.ShowModel(warrior, widget);
        StepFor(0.5);
    }
    StepFor(0.1);
    EXPECT_EQ(figures(), 0u);
}

TEST_F(PreviewsTest, PeopleOfAPlaceAreSeenWithItsLayers) {
    // The second argument is the camera's layer mask, here bits 0 and 18.
    X3dModelRTT preview(true, 1 << 0 | 1 << 18);
    Ref<X3dModel> elder = Load(mage, EBehaviourType::e_BehaviourType_Npc);
    preview.ShowNpcModel(elder.Get(), widget, 40, true);
    // Searching backwards from position 0 can only match there, so this tests how the name begins.
    EXPECT_EQ(CornerOf(preview)->Name().rfind("NpcModelRTT_", 0), 0u);
    EXPECT_EQ(CornerOf(preview)->LocalPosition(), Vector3(0));
    EXPECT_EQ(preview.RTT_Camera()->layers, 1u << 0 | 1u << 18);
    EXPECT_EQ(preview.RTT_Camera()->fieldOfView, 40);
    EXPECT_EQ(elder->Layer(), Global3dDefine::Layer_NpcModelRTT);
    EXPECT_EQ(widget->GetTexture()->name.rfind("NpcRTTTexture_", 0), 0u);
}

TEST_F(PreviewsTest, TheFirstCallShowsTheCharacterAndTheNextOneHisWeapon) {
    struct Case {
        std::vector<float> numbers;
        Vector3 place;
    };
    // With seven numbers the last three give the place, but the depth is adjusted: 4.5 becomes 10
    // and 12.7 becomes 12. With none or only three, the default place holds.
    for (const Case& c : {Case{{}, {0, -1.1f, 2}}, Case{{0, 0, 90, 0, 1, 2, 4.5f}, {1, 2, 10}},
                          Case{{0, 0, 90, 0, 1, 2, 12.7f}, {1, 2, 12}}, Case{{0, 0, 90}, {0, -1.1f, 2}}}) {
        XModelShower shower;
        shower.ModelTexture = widget;
        shower.UpdateUIModel(warrior, sword, 24201, c.numbers);
        ASSERT_TRUE(StepUntil([&] { return widget->GetTexture() && widget->GetTexture()->name == "Rtt_61001"; }));
        // Relies on the order under the corner, where the body is the second child.
        SceneObject* body = SceneObject::FindActive("Camera")->Parent()->Child(1);
        EXPECT_TRUE(IsNear(body->LocalPosition(), c.place)) << c.numbers.size();
        // Waits a little so that a weapon shown without a second call would be noticed.
        StepFor(0.2);
        EXPECT_EQ(widget->GetTexture()->name, "Rtt_61001") << "no weapon yet";
        shower.UpdateUIModel(warrior, sword, 24201, c.numbers);
        ASSERT_TRUE(StepUntil([&] { return widget->GetTexture()->name == "Rtt_61011"; }));
        // Only the cases with numbers wait for the effect's particles. The empty one goes on to
        // Clear without them.
        ASSERT_TRUE(c.numbers.empty() || StepUntil([] { return !Scene::FindComponents<ParticleSystem>().empty(); }));
        shower.Clear();
        Frame::Step(0);
        EXPECT_EQ(SceneObject::FindActive("Camera"), nullptr);
        EXPECT_TRUE(Scene::FindComponents<JointedMeshRenderer>().empty());
        EXPECT_TRUE(Scene::FindComponents<ParticleSystem>().empty());
    }
}

TEST_F(PreviewsTest, AWeaponThatNeverComesMakesRoomForTheNext) {
    constexpr uint32_t missing = 99999;
    world.Expect("model_99999");
    XModelShower shower;
    shower.ModelTexture = widget;
    // With 0 for the character, the first call already asks for the weapon. The second must
    // replace that load instead of waiting for a model that never arrives.
    shower.UpdateUIModel(0, missing, 0, {});
    shower.UpdateUIModel(0, sword, 0, {});
    EXPECT_TRUE(StepUntil([&] { return widget->GetTexture() && widget->GetTexture()->name == "Rtt_61011"; }));
}

} // namespace

} // namespace client
