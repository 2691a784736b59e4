/*
 * Checks in what order a camera draws renderers and batches, and what it leaves out.
 * Drawing::CallsOf gives the sorted draw calls of a camera, and NamesOf turns them into a line of
 * names that can be compared without a display. The last two tests draw real frames and look at
 * pixels, for what the list can't show: cameras that draw over one another, depth, and hidden
 * backs.
 */
#include "engine/graphics/Batch.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "tests/engine/graphics/GraphicsTest.h"

namespace engine {

namespace {

MeshData Square() {
    MeshData data;
    // Clockwise as seen by a camera that looks along +z, which makes this side the front. In the
    // opposite order the squares would show their back and not be drawn.
    data.positions = {{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}};
    data.parts = {{{0, 1, 2, 0, 2, 3}, 0}};
    return data;
}

MeshRenderer* MakeSquare(std::string_view name, std::string_view shader, float z = 0, const Color& color = {}) {
    auto* square = SceneObject::Make(name)->AddComponent<MeshRenderer>();
    square->Owner().SetPosition({0, 0, z});
    square->mesh = Mesh::Make(Square()).release();
    square->SetFirstMaterial(Material::Make(shader).release());
    square->FirstMaterial()->SetMainColor(color);
    return square;
}

std::string NamesOf(const std::vector<DrawCall>& calls) {
    std::string names;
    for (const DrawCall& call : calls) {
        const SceneObject* object = call.drawable->DrawnObject();
        names += (object ? object->Name() : "batch") + " ";
    }
    return names;
}

} // namespace

// Sorting order comes first, so back (-1) and front (1) enclose the rest. Between them the queue
// counts: early 100, wall 2000, the glasses 3000, late 3500. The glasses share a queue and blend,
// so they go from z 5 over 3 to 1, as blending needs what lies behind to be drawn already.
TEST_F(NullDisplayTest, DrawingGoesBySortingOrderThenQueueThenFarBeforeNearWhereItBlends) {
    Camera* camera = MakeFlatCamera();
    MakeSquare("nearGlass", "Unlit/Transparent", 1);
    MakeSquare("farGlass", "Unlit/Transparent", 5);
    MakeSquare("middleGlass", "Unlit/Transparent", 3);
    MakeSquare("wall", "Unlit/Texture", 8);
    MakeSquare("late", "Unlit/Texture", 9)->OwnMaterial()->SetRenderQueue(3500);
    MakeSquare("early", "Unlit/Transparent", 0)->OwnMaterial()->SetRenderQueue(100);
    MakeSquare("front", "Unlit/Texture", 9)->sortingOrder = 1;
    MakeSquare("back", "Unlit/Transparent", 0)->sortingOrder = -1;
    EXPECT_EQ(NamesOf(Drawing::CallsOf(*camera)), "back early wall farGlass middleGlass nearGlass late front ");
    EXPECT_EQ(Drawing::CallCount(), 8);

    // Whatever fades blends, so it comes after what is solid in its queue.
    SceneObject::FindActive("wall")->GetComponent<MeshRenderer>()->OwnMaterial()->SetRenderQueue(3000);
    EXPECT_EQ(NamesOf(Drawing::CallsOf(*camera)), "back early wall farGlass middleGlass nearGlass late front ");
    SceneObject::FindActive("wall")->GetComponent<MeshRenderer>()->OwnMaterial()->SetMainColor({1, 1, 1, 0.5f});
    // Now that the wall blends, distance places it: at 0.5 it is nearer than the glass at 1 and
    // comes last in queue 3000.
    SceneObject::FindActive("wall")->SetPosition({0, 0, 0.5f});
    EXPECT_EQ(NamesOf(Drawing::CallsOf(*camera)), "back early farGlass middleGlass nearGlass wall late front ");
}

TEST_F(NullDisplayTest, HiddenThingsAndOtherLayersAreNotDrawn) {
    Camera* camera = MakeFlatCamera(1 << 3);
    MakeSquare("shown", "Unlit/Texture")->Owner().SetLayer(3);
    MakeSquare("otherLayer", "Unlit/Texture");
    MakeSquare("hidden", "Unlit/Texture")->Owner().SetLayer(3);
    MakeSquare("disabled", "Unlit/Texture")->Owner().SetLayer(3);
    MakeSquare("outside", "Unlit/Texture", 50)->Owner().SetLayer(3);
    SceneObject::FindActive("disabled")->GetComponent<MeshRenderer>()->SetEnabled(false);
    SceneObject::FindActive("hidden")->SetActive(false);
    EXPECT_EQ(NamesOf(Drawing::CallsOf(*camera)), "shown ");
    SceneObject* parent = SceneObject::Make("parent");
    // The parent was not put on layer 3, so the child's own layer decides. Destroying the parent
    // must then take the child out of the drawing as well.
    SceneObject::FindActive("shown")->SetParentKeepLocal(parent);
    EXPECT_EQ(NamesOf(Drawing::CallsOf(*camera)), "shown ");
    parent->Destroy();
    EXPECT_EQ(NamesOf(Drawing::CallsOf(*camera)), "") << "though it stands until the end of the frame";
    camera->Owner().Destroy();
    EXPECT_TRUE(Camera::All().empty());
}

TEST_F(NullDisplayTest, AnEffectThatSetsNoOrderStandsJustInFrontOfItsPanel) {
    Camera* camera = MakeFlatCamera();
    Batch batches[2];
    // Corners at zero will do, since the test looks at nothing but the order of the calls.
    BatchVertex corners[4] = {};
    for (int i = 0; i < 2; ++i) {
        batches[i].Fill(corners);
        batches[i].renderQueue = 3000 + i;
    }
    MeshRenderer* effect = MakeSquare("effect", "Particles/Additive");
    // Every object is placed at order 0 and queue 3000, so the effect comes after the batch at
    // 3000 and before the one at 3001. What is set on the effect itself takes over: queue 2999
    // puts it first, sorting order 1 last.
    Drawing::SetPlacing([](const SceneObject&) { return Drawing::Place{0, 3000}; });
    EXPECT_EQ(NamesOf(Drawing::CallsOf(*camera)), "batch effect batch ");
    effect->OwnMaterial()->SetRenderQueue(2999);
    EXPECT_EQ(NamesOf(Drawing::CallsOf(*camera)), "effect batch batch ");
    effect->sortingOrder = 1;
    EXPECT_EQ(NamesOf(Drawing::CallsOf(*camera)), "batch batch effect ");
    // The placing is not part of the scene; left in place, it would point later tests' renderers
    // to queue 3000.
    Drawing::SetPlacing(nullptr);
}

TEST_F(DrawnTest, CamerasDrawByDepth) {
    Camera* late = MakeFlatCamera(1 << 1);
    Camera* early = MakeFlatCamera(1 << 2);
    MakeSquare("red", "Unlit/Texture", 0, {1, 0, 0, 1})->Owner().SetLayer(1);
    // Green is nearer, yet red must cover it at first: the later camera clears the depth and keeps
    // the picture, so distance doesn't count between cameras.
    MakeSquare("green", "Unlit/Texture", -5, {0, 1, 0, 1})->Owner().SetLayer(2);
    late->depth = 1;
    late->clear = early->clear = CameraClear::Depth;
    Frame::Step(0);
    EXPECT_EQ(ColorAt(32, 16), 0xff0000u);
    early->depth = 2;
    Frame::Step(0);
    EXPECT_EQ(ColorAt(32, 16), 0x00ff00u);
}

TEST_F(DrawnTest, SolidThingsHideWhatIsBehindAndShowOnlyTheirFront) {
    MakeFlatCamera();
    MakeSquare("near", "Unlit/Texture", 1, {1, 0, 0, 1});
    MeshRenderer* far = MakeSquare("far", "Unlit/Texture", 2, {0, 0, 1, 1});
    // Twice as wide, the blue square reaches to x -2. Pixel 10 lies at about -1.3 and sees it
    // beside the red one, which ends at -1.
    far->Owner().SetLocalScale({2, 1, 1});
    Frame::Step(0);
    EXPECT_EQ(ColorAt(32, 16), 0xff0000u);
    EXPECT_EQ(ColorAt(10, 16), 0x0000ffu);
    far->Owner().SetEuler({0, 180, 0});
    Frame::Step(0);
    EXPECT_EQ(ColorAt(10, 16), 0u) << "a back is not drawn";
    // A negative scale reverses the order of the corners on screen, so the renderer has to swap
    // what counts as front, or the square would vanish like the turned one above.
    far->Owner().SetLocalScale({-2, 1, 1});
    far->Owner().SetEuler({0, 0, 0});
    Frame::Step(0);
    EXPECT_EQ(ColorAt(10, 16), 0x0000ffu) << "a mirrored front is";
}

} // namespace engine
