// Looks at what comes out on the screen.
#include "engine/animation/Animation.h"
#include "engine/graphics/ImagePass.h"
#include "engine/graphics/materials/StandardShaders.h"
#include "engine/graphics/meshes/JointedMeshRenderer.h"
#include "engine/graphics/meshes/LineRenderer.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "engine/graphics/meshes/ModelTemplate.h"
#include "engine/graphics/meshes/ParticleSystem.h"
#include "engine/graphics/Quality.h"
#include "engine/graphics/RectangleBuffer.h"
#include "engine/graphics/textures/ScreenPicture.h"
#include "engine/graphics/textures/TextureData.h"
#include "tests/engine/graphics/GraphicsTest.h"
#include "tests/support/LogNotes.h"

namespace engine {

namespace {

// Makes a texture of one pixel, which gives the same colour wherever it is sampled. The colour
// becomes four bytes by way of a BatchVertex, so an alpha of 0.5 is stored as 128. The texture is
// released from its owner, and nothing here frees it.
Texture* MakePlain(const Color& color) {
    Picture picture(1, 1);
    BatchVertex vertex;
    vertex.SetColor(color);
    std::copy_n(vertex.color, 4, picture.At(0, 0));
    return Texture::Make(picture).release();
}

// Swaps red and green, as a pass that is easy to see.
class SwapPass : public ImagePass {
    DESCRIBED(SwapPass, ImagePass)

public:
    // Shared by all passes of this class and by all tests, so a test that counts has to set it to
    // zero first.
    static inline int calls = 0;

    void Apply(RenderTexture& source, RenderTexture& destination) override {
        ++calls;
        EXPECT_EQ(source.Width(), Display::Width());
        // Made at the first call and kept for all later ones, so the shader is added just once
        // however many passes and frames there are.
        static Material* material = Material::Make(Shader::Add({"Test/Swap",
                                                                0,
                                                                ShaderBlend::Solid,
                                                                ShaderDepth::None,
                                                                true,
                                                                {{"_MainTex", ShaderProperty::Kind::Texture}},
                                                                "return Texel_MainTex().grba;"}))
                                        .release();
        DrawImage(source, destination, material);
    }
};

// Keeps the image that it is given.
class SilentPass : public ImagePass {
    DESCRIBED(SilentPass, ImagePass)

public:
    // Leaves the destination untouched. Whoever runs the passes has to notice this and hand the
    // source on to the next one.
    void Apply(RenderTexture&, RenderTexture&) override {}
};

DESCRIBE(SwapPass) {}
DESCRIBE(SilentPass) {}

// Position and size are in pixels of the camera's target, counted from the lower left corner. The
// picture stays on its object's first layer until the caller moves it to another.
ScreenPicture* ShowPicture(const Color& color, const Vector2& position, const Vector2& size) {
    auto* picture = SceneObject::Make("picture")->AddComponent<ScreenPicture>();
    picture->texture = MakePlain(color);
    picture->position = position;
    picture->size = size;
    return picture;
}

} // namespace

TEST_F(DrawnTest, EveryShaderDraws) {
    MakeFlatCamera();
    // Has to exist before the first shader is made, so that errors from building any of them are
    // caught and shown at the end.
    LogNotes log;
    SceneObject* arm = MakeModelTemplate(*ReadGltfFile("tests/engine/readers/data/arm.gltf"), "arm");
    for (const ShaderSource& source : StandardShaders()) {
        SceneObject* figure = Copy(*arm);
        auto* jointed = figure->GetComponentBelow<JointedMeshRenderer>();
        jointed->SetFirstMaterial(Material::Make(source.name).release());
        auto* plain = SceneObject::Make("plain")->AddComponent<MeshRenderer>();
        // The same mesh and materials are drawn once with joints and once without, so both forms
        // of each shader are tried.
        plain->mesh = jointed->mesh;
        plain->SetMaterials(jointed->Materials());
        // A light map has to be there before the index 0 below means anything. With it the plain
        // figure also takes the path for baked light.
        Drawing::SetLightMaps({MakePlain({})});
        plain->lightMap = 0;
        Frame::Step(0.01);
        // One call for the jointed figure and one for the plain one: they share mesh and materials
        // but can't be drawn together.
        EXPECT_EQ(Drawing::CallCount(), 2) << source.name;
        figure->Destroy();
        plain->Owner().Destroy();
        // Lets the destroyed objects go before the next shader's figures are counted.
        Frame::Step(0);
    }
    // The light maps belong to Drawing and not to the scene, so they are taken away by hand.
    Drawing::SetLightMaps({});
    EXPECT_TRUE(log.Errors().empty()) << log;
}

TEST_F(DrawnTest, JointedModelsBendWithTheirNodes) {
    Camera* camera = MakeFlatCamera();
    // The picture is 32 pixels high and now shows 5 units, so a unit is 6.4 pixels. The point 10
    // pixels above the middle lies about 1.56 units up the arm.
    camera->halfHeight = 2.5f;
    SceneObject* arm = Copy(*MakeModelTemplate(*ReadGltfFile("tests/engine/readers/data/arm.gltf"), "arm"));
    // An unlit shader shows the texture's red unchanged, which allows exact comparisons.
    arm->GetComponentBelow<JointedMeshRenderer>()->FirstMaterial()->SetShaderName("Unlit/Texture");
    arm->SetEuler({0, 180, 0});
    Frame::Step(0);
    EXPECT_EQ(ColorAt(32, 16 + 10), 0xff0000u) << "the upper arm stands upright";
    EXPECT_EQ(ColorAt(32 - 5, 16 + 6), 0u);
    // Sets the pose by hand. The step of zero seconds that follows applies it without moving the
    // animation on.
    arm->GetComponent<Animation>()->State("wave")->SetTime(0.5f);
    Frame::Step(0);
    EXPECT_EQ(ColorAt(32, 16 + 10), 0u);
    EXPECT_EQ(ColorAt(32 - 5, 16 + 6), 0xff0000u) << "and is bent to the left, as it was modelled";
    // The bounds have to follow the pose: bent, the arm ends at about 1.2, below the 1.56 at which
    // it was seen while straight.
    Bounds bounds = arm->GetComponentBelow<JointedMeshRenderer>()->WorldBounds();
    EXPECT_NEAR(bounds.min.x, -1, 0.3);
    EXPECT_NEAR(bounds.max.y, 1.2, 0.3);
}

TEST_F(DrawnTest, EqualMeshesAreDrawnAtOnceEachInItsPlace) {
    Camera* camera = MakeFlatCamera();
    camera->halfHeight = 5;
    SceneObject* arm = MakeModelTemplate(*ReadGltfFile("tests/engine/readers/data/arm.gltf"), "arm");
    Owned<Mesh> square =
        Mesh::Make({.positions = {{0, 0, 0}, {0, 1, 0}, {1, 1, 0}, {1, 0, 0}}, .parts = {{{0, 1, 2, 0, 2, 3}}}});
    // One material for all six renderers. Figures can be drawn in one call when they share mesh
    // and material, so each copy's own material is replaced by this one. The renderers get bare
    // pointers, and the Owned variables keep mesh and material alive until the test ends.
    Owned<Material> plain = Material::Make("Unlit/Texture");
    std::vector<SceneObject*> arms;
    for (int i = 0; i < 3; ++i) {
        SceneObject* copy = arms.emplace_back(Copy(*arm));
        copy->SetEuler({0, 180, 0});
        copy->SetPosition({i * 2 - 2, 0, 0});
        copy->GetComponentBelow<JointedMeshRenderer>()->SetFirstMaterial(plain.get());
        auto* renderer = SceneObject::Make("square")->AddComponent<MeshRenderer>();
        renderer->mesh = square.get();
        renderer->SetFirstMaterial(plain.get());
        renderer->Owner().SetPosition({i * 2 - 2, -4, 0});
    }
    // Bends the middle arm alone, so one call has to carry a different pose for each figure.
    arms[1]->GetComponent<Animation>()->State("wave")->SetTime(0.5f);
    Frame::Step(0);
    // One call for the three arms and one for the three squares.
    EXPECT_EQ(Drawing::CallCount(), 2);
    // A unit is 3.2 pixels.
    auto isSeen = [](float x, float y) {
        return ColorAt(32 + static_cast<int>(x * 3.2f), 16 + static_cast<int>(y * 3.2f)) != 0;
    };
    for (int i = 0; i < 3; ++i) {
        float x = static_cast<float>(i * 2 - 2);
        // Each square reaches from x to x + 1 and from -4 to -3 in height, so the first point is
        // its middle and the second lies in the gap to the next.
        EXPECT_TRUE(isSeen(x + 0.5f, -3.5f)) << i;
        EXPECT_FALSE(isSeen(x + 1.5f, -3.5f)) << i;
    }
    EXPECT_TRUE(isSeen(-2, 0.3f));
    EXPECT_NE(isSeen(-2, 1.4f), isSeen(0, 1.4f)) << "each is bent in its own way";
    // The outer two arms have the same pose, so they have to agree at the height where the middle
    // one differs.
    EXPECT_EQ(isSeen(-2, 1.4f), isSeen(2, 1.4f));
}

TEST_F(DrawnTest, WhatBlendsKeepsItsOrderWhenEqualOnesAreDrawnAtOnce) {
    MakeFlatCamera();
    Owned<Mesh> square =
        Mesh::Make({.positions = {{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}}, .parts = {{{0, 1, 2, 0, 2, 3}}}});
    Owned<Material> red = Material::Make("Unlit/Transparent"), spark = Material::Make("Particles/Alpha Blended");
    red->SetMainColor({1, 0, 0, 0.5f});
    auto makeGlass = [&](float distance) {
        auto* glass = SceneObject::Make("glass")->AddComponent<MeshRenderer>();
        glass->mesh = square.get();
        glass->SetFirstMaterial(red.get());
        glass->Owner().SetPosition({0, 0, distance});
    };
    auto makeSpark = [&](float distance, const Color& color) {
        auto* sparks = SceneObject::Make("spark")->AddComponent<ParticleSystem>();
        sparks->SetFirstMaterial(spark.get());
        sparks->Owner().SetPosition({0, 0, distance});
        // With neither rate nor speed there is a single particle from the burst, and it stays
        // where its object is.
        sparks->rate = sparks->startSpeed = 0;
        sparks->burst = 1;
        sparks->startSize = 1;
        sparks->startColor = sparks->endColor = color;
    };
    makeSpark(8, {0, 0, 1, 1});
    makeSpark(7, {0, 1, 0, 1}); // hides the blue one
    makeGlass(6);
    makeGlass(5);
    Frame::Step(0.01);
    // One call for each of the two sparks and one for both panes, which lie next to each other in
    // the order from far to near.
    EXPECT_EQ(Drawing::CallCount(), 3) << "the two panes at once";
    // Each pane mixes half red into what is behind it. Green 255 becomes 127.5 and then 64 (0x40),
    // while red rises to 127.5 and then to 191 (0xbf).
    EXPECT_NEAR(ColorAt(32, 16) >> 16, 0xbf, 2) << "red over red over green";
    EXPECT_NEAR(ColorAt(32, 16) >> 8 & 0xff, 0x40, 2);
    // Now something lies between the panes at 6 and 5, so drawing them together would put one on
    // the wrong side of it. The new spark hides the farther pane, and a single half of red over
    // green remains: 0x80 and 0x7f.
    makeSpark(5.5f, {0, 1, 0, 1});
    Frame::Step(0.01);
    EXPECT_NEAR(ColorAt(32, 16) >> 16, 0x80, 2) << "between the panes";
    EXPECT_NEAR(ColorAt(32, 16) >> 8 & 0xff, 0x7f, 2);
}

TEST_F(DrawnTest, FiguresShowThroughWallsAndFade) {
    MakeFlatCamera()->background = {0, 0, 1, 1};
    SceneObject* figure = Copy(*MakeModelTemplate(*ReadGltfFile("tests/engine/readers/data/arm.gltf"), "arm"));
    figure->SetEuler({0, 180, 0});
    figure->SetPosition({0, 0, 2});
    auto* renderer = figure->GetComponentBelow<JointedMeshRenderer>();
    renderer->FirstMaterial()->SetShaderName("Unlit/Texture");
    Material* outline = Material::Make("Effects/Seen Through Walls").release();
    outline->SetMainColor({0, 1, 0, 1});
    outline->SetNumber("_Modul", 1);
    // Puts the figure's own material one place behind the outline in the queue, so the body is
    // drawn over it. The first check wants plain red with no green while nothing stands in front.
    renderer->FirstMaterial()->SetRenderQueue(outline->RenderQueue() + 1);
    renderer->SetMaterials({renderer->FirstMaterial(), outline});
    Frame::Step(0);
    EXPECT_EQ(ColorAt(32, 24), 0xff0000u);

    // The wall stands at z = 0, nearer to the camera than the figure at z = 2.
    auto* wall = SceneObject::Make("wall")->AddComponent<MeshRenderer>();
    wall->mesh =
        Mesh::Make({.positions = {{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}}, .parts = {{{0, 1, 2, 0, 2, 3}}}})
            .release();
    wall->SetFirstMaterial(Material::Make("Unlit/Texture").release());
    Frame::Step(0);
    EXPECT_EQ(ColorAt(32, 24), 0x00ff00u);
    // A place beside the figure: the wall is white there, so the outline shows where the figure is
    // and nowhere else.
    EXPECT_EQ(ColorAt(20, 24), 0xffffffu);

    wall->Owner().Destroy();
    renderer->SetMaterials({renderer->FirstMaterial()});
    // An alpha below one makes the figure blend although its shader is a solid one. Half of red
    // over the blue background gives 128 and 127.
    renderer->OwnMaterial()->SetMainColor({1, 0, 0, 0.5f});
    Frame::Step(0);
    Frame::Step(0);
    EXPECT_NEAR(ColorAt(32, 24) >> 16, 128, 2);
    EXPECT_NEAR(ColorAt(32, 24) & 0xff, 127, 2);
}

TEST_F(DrawnTest, FadedFiguresLetWhatIsBehindThemShine) {
    MakeFlatCamera();
    SceneObject* figure = Copy(*MakeModelTemplate(*ReadGltfFile("tests/engine/readers/data/arm.gltf"), "arm"));
    figure->SetEuler({0, 180, 0});
    auto* renderer = figure->GetComponentBelow<JointedMeshRenderer>();
    Owned<Material> plain = Material::Make("Unlit/Texture");
    renderer->SetFirstMaterial(plain.get());
    auto* water = SceneObject::Make("water")->AddComponent<MeshRenderer>();
    Owned<Mesh> square =
        Mesh::Make({.positions = {{-2, -2, 2}, {-2, 2, 2}, {2, 2, 2}, {2, -2, 2}}, .parts = {{{0, 1, 2, 0, 2, 3}}}});
    Owned<Material> blue = Material::Make("Unlit/Transparent");
    // The water is opaque in effect but is drawn among the things that blend. It lies at z = 2,
    // behind the figure, so it shows through only if the faded figure is drawn after it.
    blue->SetMainColor({0, 0, 1, 1});
    water->mesh = square.get();
    water->SetFirstMaterial(blue.get());

    // The tint belongs to the renderer and leaves the shared material as it is.
    renderer->SetColor({0, 1, 0, 1});
    Frame::Step(0);
    EXPECT_EQ(ColorAt(32, 24), 0x00ff00u);
    EXPECT_EQ(plain->MainColor(), Color()) << "others that share it keep their colour";
    renderer->Fade(0.5f);
    Frame::Step(0);
    EXPECT_NEAR(ColorAt(32, 24) >> 8 & 0xff, 128, 2);
    EXPECT_NEAR(ColorAt(32, 24) & 0xff, 127, 2);
    // Fading adds up: after 0.5 twice nothing is left. If it multiplied, a quarter of the green
    // would remain.
    renderer->Fade(0.5f);
    Frame::Step(0);
    EXPECT_EQ(ColorAt(32, 24), 0x0000ffu);
    // Just the water. A figure that has faded wholly is left out instead of being drawn unseen.
    EXPECT_EQ(Drawing::CallCount(), 1);
}

TEST_F(DrawnTest, AFlashLightsUpOneFigureAndNotThoseThatShareItsMaterial) {
    MakeFlatCamera();
    SceneObject* arm = MakeModelTemplate(*ReadGltfFile("tests/engine/readers/data/arm.gltf"), "arm");
    Owned<Material> dark = Material::Make("Unlit/Texture");
    dark->SetMainColor({0, 0, 0, 1});
    JointedMeshRenderer* figures[2];
    for (int i = 0; i < 2; ++i) {
        SceneObject* figure = Copy(*arm);
        figure->SetEuler({0, 180, 0});
        // The two stand at x = -0.6 and 0.6. At 16 pixels a unit that is 9.6 pixels to either side
        // of the middle, near columns 22 and 42.
        figure->SetPosition({i * 1.2f - 0.6f, 0, 0});
        figures[i] = figure->GetComponentBelow<JointedMeshRenderer>();
        figures[i]->SetFirstMaterial(dark.get());
    }
    // The material is black, so any red that shows comes from the flash. Like the tint, it is a
    // value of the renderer and doesn't split the two figures into separate calls.
    figures[0]->flash = 1;
    Frame::Step(0);
    EXPECT_EQ(Drawing::CallCount(), 1) << "still drawn at once";
    EXPECT_GT(ColorAt(22, 24) >> 16, 0x20u);
    EXPECT_EQ(ColorAt(42, 24), 0u);
    figures[0]->flash = 0;
    Frame::Step(0);
    EXPECT_EQ(ColorAt(22, 24), 0u);
}

TEST_F(DrawnTest, ACameraMayBringItsOwnLight) {
    Camera* camera = MakeFlatCamera();
    auto* night = SceneObject::Make("night")->AddComponent<Light>();
    night->ambient = {0, 0, 0, 1};
    // With neither ambient light nor strength the wall is black, so any light seen later comes
    // from the camera's own values.
    night->strength = 0;
    auto* wall = SceneObject::Make("wall")->AddComponent<MeshRenderer>();
    Owned<Mesh> square =
        Mesh::Make({.positions = {{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}}, .parts = {{{0, 1, 2, 0, 2, 3}}}});
    Owned<Material> lit = Material::Make("Lit/Texture");
    wall->mesh = square.get();
    wall->SetFirstMaterial(lit.get());
    Frame::Step(0);
    EXPECT_EQ(ColorAt(32, 16), 0u);
    // Takes the place of the scene's light for what this camera draws. The light object stays
    // dark.
    camera->light = Light::Values{{0, 0, 1}, Vector3(0), Vector3(1)};
    Frame::Step(0);
    EXPECT_EQ(ColorAt(32, 16), 0xffffffu);
}

TEST_F(DrawnTest, ImagePassesRunOneAfterTheOther) {
    Camera* camera = MakeFlatCamera();
    camera->background = {1, 0, 0, 1};
    Frame::Step(0);
    EXPECT_EQ(ColorAt(3, 3), 0xff0000u);
    camera->Owner().AddComponent<SwapPass>();
    camera->Owner().AddComponent<SilentPass>();
    Frame::Step(0);
    // Red swapped once is green. The silent pass wrote nothing, so the swapped image has to get
    // past it unharmed.
    EXPECT_EQ(ColorAt(3, 3), 0x00ff00u);
    camera->Owner().AddComponent<SwapPass>();
    Frame::Step(0);
    // A second swap brings red back, with the silent pass between the two. Had the new pass been
    // left out, it would still be green.
    EXPECT_EQ(ColorAt(3, 3), 0xff0000u);
}

TEST_F(NullDisplayTest, ImagePassesAreAskedWithoutADisplay) {
    MakeFlatCamera()->Owner().AddComponent<SwapPass>();
    SwapPass::calls = 0;
    Frame::Step(0);
    EXPECT_EQ(SwapPass::calls, 1);
}

TEST_F(DrawnTest, RenderTexturesKeepTheirAlphaAndShowItElsewhere) {
    // Layers are a mask of bits, so this camera sees layer 4 alone, where the picture inside the
    // preview is put below.
    Camera* camera = MakeFlatCamera(1 << 4);
    camera->background = {0, 0, 0, 0};
    camera->target = RenderTexture::Take(8, 8, "preview");
    ScreenPicture* inside = ShowPicture({1, 0, 0, 0.5f}, {0, 0}, {4, 8});
    inside->Owner().SetLayer(4);
    Camera* screen = MakeFlatCamera(1 << 0);
    screen->background = {0, 0, 1, 1};
    // Draws after the preview's camera, whose texture has to be ready by then.
    screen->depth = 1;
    ScreenPicture* shown = ShowPicture({}, {0, 0}, {0, 0});
    shown->texture = camera->target;
    shown->size = {64, 32};
    Frame::Step(0);
    Picture picture = camera->target->Read();
    // The picture covers the left four of eight columns. Alpha is kept at 128 while red stays at
    // 255, not multiplied by it; to the right the clear background remains.
    EXPECT_EQ(picture.At(1, 1)[3], 128);
    EXPECT_EQ(picture.At(1, 1)[0], 255);
    EXPECT_EQ(picture.At(6, 1)[3], 0);
    // The preview is stretched from 8 to 64 pixels in width, so column 10 shows its column 1: half
    // of red over blue. Column 60 shows column 7, which is empty.
    EXPECT_EQ(ColorAt(10, 10), 0x80007fu);
    EXPECT_EQ(ColorAt(60, 10), 0x0000ffu);

    Ref<RenderTexture> target = camera->target;
    target->GiveBack();
    EXPECT_FALSE(target) << "whoever still holds it sees none";
    // Moves this camera behind the other one. If it did turn to the screen, it would now paint
    // over the blue and be noticed.
    camera->depth = 2;
    Frame::Step(0);
    EXPECT_EQ(ColorAt(10, 10), 0x0000ffu) << "the preview's camera doesn't turn to the screen instead";
}

TEST_F(DrawnTest, ACameraRestsWhileNobodyLooksAtItsTexture) {
    Camera* camera = MakeFlatCamera(1 << 4);
    Camera* second = MakeFlatCamera(1 << 5); // draws into the same one
    // Clears depth alone, so that the first camera's picture stays under what this one adds.
    second->clear = CameraClear::Depth;
    second->depth = 1;
    camera->target = second->target = RenderTexture::Take(8, 8, "preview");
    ScreenPicture* inside = ShowPicture({1, 0, 0, 1}, {0, 0}, {8, 8});
    inside->Owner().SetLayer(4);
    ScreenPicture* before = ShowPicture({0, 0, 1, 1}, {4, 0}, {4, 8});
    before->Owner().SetLayer(5);
    Frame::Step(0);
    // One picture for each camera. A new texture is drawn even though nobody has looked at it yet.
    EXPECT_EQ(Drawing::CallCount(), 2);
    Frame::Step(0);
    EXPECT_EQ(Drawing::CallCount(), 0);
    // Reading counts as looking, so these two lines are what wakes both cameras for the next
    // frame.
    EXPECT_EQ(ColorAt(camera->target->Read(), 1, 1), 0xff0000u) << "it keeps its picture";
    EXPECT_EQ(ColorAt(camera->target->Read(), 6, 1), 0x0000ffu);
    Frame::Step(0);
    EXPECT_EQ(Drawing::CallCount(), 2) << "somebody has looked";
    camera->target->GiveBack();
}

TEST_F(DrawnTest, PicturesMayStandOverEverything) {
    MakeFlatCamera(1 << 0);
    ShowPicture({0, 1, 0, 1}, {0, 0}, {64, 32})->sortingOrder = 50;
    ScreenPicture* top = ShowPicture({1, 0, 0, 1}, {10, 10}, {20, 10});
    // The camera draws layer 0 alone, so at first the picture isn't shown at all.
    top->Owner().SetLayer(7);
    Frame::Step(0);
    EXPECT_EQ(ColorAt(20, 15), 0x00ff00u);
    // Now neither the layer nor the other picture's higher sorting order matters.
    top->overEverything = true;
    Frame::Step(0);
    EXPECT_EQ(ColorAt(20, 15), 0xff0000u);
    // The picture covers columns 10 to 29 and rows 10 to 19, so these two points lie just outside
    // its left and upper edges.
    EXPECT_EQ(ColorAt(9, 15), 0x00ff00u);
    EXPECT_EQ(ColorAt(20, 20), 0x00ff00u);
}

TEST_F(DrawnTest, LinesAndParticlesShowTheirBroadSide) {
    MakeFlatCamera();
    auto* line = SceneObject::Make("line")->AddComponent<LineRenderer>();
    line->SetFirstMaterial(Material::Make("Particles/Alpha Blended").release());
    // One end lies 5 units deeper than the other. The flat camera has no perspective, so the line
    // keeps its height and width on the screen.
    line->points = {{-1, -0.5f, 0}, {1, -0.5f, 5}};
    line->startWidth = line->endWidth = 0.4f;
    line->startColor = line->endColor = {1, 0, 0, 1};
    auto* glow = SceneObject::Make("glow")->AddComponent<ParticleSystem>();
    glow->SetFirstMaterial(Material::Make("Particles/Additive").release());
    glow->Owner().SetPosition({0, 0.5f, 0});
    // Turned away on purpose: the particle has to face the camera whichever way its object looks.
    glow->Owner().SetEuler({30, 70, 0});
    glow->rate = 0;
    glow->burst = 1;
    glow->startSpeed = 0;
    glow->startSize = 0.5f;
    glow->startColor = glow->endColor = {0, 1, 0, 1};
    Frame::Step(0.01);
    EXPECT_EQ(ColorAt(32, 8), 0xff0000u);
    // The line is 0.4 units or 6.4 pixels wide around row 8, so it ends near row 11. The glow is 8
    // pixels high around row 24 and ends at row 28.
    EXPECT_EQ(ColorAt(32, 13), 0u);
    EXPECT_EQ(ColorAt(32, 24), 0x00ff00u);
    EXPECT_EQ(ColorAt(32, 30), 0u);
}

TEST_F(DrawnTest, WeakDevicesDrawRougherWithSmallerTextures) {
    Camera* camera = MakeFlatCamera();
    for (int level : {0, 1}) {
        // Set before the target is taken, so that the texture is made under the level being tried.
        Quality::SetLevel(level);
        camera->target = RenderTexture::Take(32, 32);
        auto* slope = SceneObject::Make("slope")->AddComponent<MeshRenderer>();
        slope->mesh =
            Mesh::Make({.positions = {{-1, -1, 0}, {-1, 1, 0}, {1, 0.7f, 0}}, .parts = {{{0, 1, 2}}}}).release();
        slope->SetFirstMaterial(Material::Make("Unlit/Texture").release());
        Frame::Step(0);
        Picture picture = camera->target->Read();
        int between = 0;
        // Looks at the red byte of each pixel. Values between black and white appear along the
        // slanting edge when it is smoothed, which level 0 doesn't do.
        for (size_t i = 0; i < picture.pixels.size(); i += 4)
            between += picture.pixels[i] > 0 && picture.pixels[i] < 255;
        EXPECT_EQ(between > 0, level > 0);
        slope->Owner().Destroy();
        camera->target->GiveBack();
    }

    Quality::SetHalvesTextures(true);
    Picture picture(4, 2);
    picture.pixels.assign(picture.pixels.size(), 255);
    Texture* texture = Texture::Make(picture).release();
    // This one is told not to shrink and keeps its width of 4 while halving is on.
    EXPECT_EQ(TextureData(picture, false).MakeTexture("sharp")->Read().width, 4);
    Quality::SetHalvesTextures(false);
    EXPECT_EQ(texture->Width(), 4) << "nobody needs to know";
    // The halving was settled when the texture was made, so turning it off afterwards changes
    // nothing. Width still tells the size asked for, while 4 by 2 pixels have become 2 by 1, or 8
    // bytes.
    EXPECT_EQ(texture->Read().width, 2);
    EXPECT_EQ(texture->Read().pixels, std::vector<uint8_t>(8, 255));
}

TEST(DisplayTest, SizeChangesAreTold) {
    Display::Open(DisplayMode::Null, 100, 50);
    static int calls = 0;
    Display::OnResize([] { ++calls; });
    Display::SetSize(200, 80);
    // The same size again is no change, so the callback isn't called a second time.
    Display::SetSize(200, 80);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(Display::Width(), 200);
    EXPECT_EQ(Display::Screenshot().height, 80);
    Display::Close();
    // Once closed, the display falls back to its default width.
    EXPECT_EQ(Display::Width(), 1280);
}

} // namespace engine
