// What is drawn, and how little of it is filled again.
#include "engine/base/Unicode.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/meshes/ParticleSystem.h"
#include "engine/widgets/TextureWidget.h"
#include "tests/engine/widgets/WidgetTest.h"

namespace engine {

// Draws real frames into an offscreen display and looks at the result in two ways: by the colour
// of single pixels in a screenshot, and by how many draw calls had to be filled again in the last
// frame. The display is opened once and shared by the tests, while the scene and the white texture
// are renewed for each of them. Changes become visible with the next stepped frame, so a step
// stands between a change and its check; a time of 0 draws without letting time pass.
class DrawnWidgetTest : public WidgetTest {
protected:
    static void SetUpTestSuite() { ASSERT_TRUE(Display::Open(DisplayMode::Offscreen, 1280, 720)); }
    static void TearDownTestSuite() { Display::Close(); }

    DrawnWidgetTest() {
        Picture white(1, 1);
        std::fill_n(white.At(0, 0), 4, uint8_t(255));
        m_white = Texture::Make(white).release();
    }
    // The widgets use the white texture, so the scene has to be cleared before the texture is
    // destroyed. The base class would come too late for this, as its destructor runs after this
    // one.
    ~DrawnWidgetTest() override {
        Scene::Clear();
        DestroyNow(*m_white);
    }

    // Tinting a white texture gives exactly the set colour, which is what lets the tests compare
    // pixels without tolerance.
    TextureWidget* AddBlock(const Color& color, SceneObject* parent, float x = 0, float y = 0) {
        auto* block = Add<TextureWidget>("block", parent, x, y);
        block->SetTexture(m_white);
        block->SetColor(color);
        return block;
    }

    static uint32_t ColorAt(float x, float y) {
        Picture picture = Display::Screenshot();
        Vector2 place = ToScreen(x, y);
        // Screen places count y from the bottom, the picture's rows from the top. In a picture 720
        // high, y 0 is row 719.
        const uint8_t* pixel = picture.At(static_cast<int>(place.x), picture.height - 1 - static_cast<int>(place.y));
        // Packed as 0xRRGGBB, so full red reads 0xff0000. Alpha is left out.
        return static_cast<uint32_t>(pixel[0] << 16 | pixel[1] << 8 | pixel[2]);
    }

    Texture* m_white;
};

TEST_F(DrawnWidgetTest, WidgetsShowByDepthWithinPanelsByOrder) {
    AddBlock({1, 0, 0, 1}, root)->SetDepth(2);
    AddBlock({0, 1, 0, 1}, root, 50)->SetDepth(1);
    auto* behind = Make("behind", root)->AddComponent<Panel>();
    behind->SetDepth(-1);
    // Blocks are 100 wide: red covers -50 to 50, green 0 to 100 and blue -100 to 0. At -25 red
    // wins although blue has depth 9, because the depth of the panels is compared before that of
    // the widgets.
    AddBlock({0, 0, 1, 1}, &behind->Owner(), -50)->SetDepth(9);
    Frame::Step(0);
    EXPECT_EQ(ColorAt(25, 0), 0xff0000u);
    EXPECT_EQ(ColorAt(75, 0), 0x00ff00u);
    EXPECT_EQ(ColorAt(-25, 0), 0xff0000u);
    EXPECT_EQ(ColorAt(-75, 0), 0x0000ffu);
    // The sorting order outweighs the panel's depth of -1, so blue now covers red where they
    // overlap.
    behind->SetSortingOrder(1);
    Frame::Step(0);
    EXPECT_EQ(ColorAt(-25, 0), 0x0000ffu);
    behind->Owner().Destroy();
    Frame::Step(0);
    EXPECT_EQ(ColorAt(-75, 0), ColorAt(0, 200));
}

TEST_F(DrawnWidgetTest, WhatACameraDrawsForAWindowIsNewInTheFrameInWhichItOpens) {
    auto* camera = SceneObject::Make("preview")->AddComponent<Camera>();
    // With no layers the camera draws nothing but its background, so the whole target has one
    // known colour.
    camera->layers = 0;
    camera->depth = -1;
    camera->background = {1, 0, 0, 1};
    camera->target = RenderTexture::Take(16, 16);
    SceneObject* window = Make("window", root);
    Add<TextureWidget>("figure", window)->SetTexture(camera->target.Get());
    Frame::Step(0);
    EXPECT_EQ(ColorAt(0, 0), 0xff0000u);
    window->SetActive(false);
    // While the window is shut the target may go stale. The background then turns green, and the
    // very first frame with the window open must show that and not the old red.
    for (int i = 0; i < 3; ++i)
        Frame::Step(0);
    camera->background = {0, 1, 0, 1};
    window->SetActive(true);
    Frame::Step(0);
    EXPECT_EQ(ColorAt(0, 0), 0x00ff00u);
    camera->target->GiveBack();
}

TEST_F(DrawnWidgetTest, OnlyWhatChangedIsFilledAgain) {
    Label* labels[2];
    for (int i = 0; i < 2; ++i) {
        labels[i] = Add<Label>("label", root);
        // Labels take depths 0 and 2, blocks 1 and 3. Neighbours never share a texture, so nothing
        // can be merged and there are four calls.
        labels[i]->SetDepth(i * 2);
        labels[i]->SetText("Text 文字");
        AddBlock({1, 1, 1, 1}, root)->SetDepth(i * 2 + 1);
    }
    Frame::Step(0);
    EXPECT_EQ(Panel::FilledCalls(), 4);
    Frame::Step(0);
    EXPECT_EQ(Panel::FilledCalls(), 0);
    labels[1]->SetText("Another");
    Frame::Step(0);
    EXPECT_EQ(Panel::FilledCalls(), 1);
    Frame::Step(0);
    EXPECT_EQ(Panel::FilledCalls(), 0);
    // These act on the panel as a whole, so the vertices already filled can stay as they are.
    panel->SetAlpha(0.5f);
    panel->SetClipRectangle({0, 0}, {100, 100});
    root->SetLocalPosition({0.1f, 0, 0});
    Frame::Step(0);
    EXPECT_EQ(Panel::FilledCalls(), 0) << "the whole panel moves, fades and is cut";
    // Another widget in between leaves the calls before and behind it alone.
    AddBlock({1, 1, 1, 1}, root)->SetDepth(2);
    Frame::Step(0);
    EXPECT_EQ(Panel::FilledCalls(), 1);
    Frame::Step(0);
    EXPECT_EQ(Panel::FilledCalls(), 0);
}

TEST_F(DrawnWidgetTest, WhatWasFoldedToNothingUnfoldsWhole) {
    // Folded flat in one direction and folded to a point. Neither scale can be inverted, so
    // nothing worked out from it while folded may survive the unfolding.
    for (Vector3 folded : {Vector3(1, 0, 1), Vector3(0)}) {
        SceneObject* list = Make("list", root);
        list->SetLocalScale(folded);
        auto* inner = Make("inner", list)->AddComponent<Panel>();
        inner->SetClipRectangle({0, 100}, {80, 80});
        AddBlock({1, 0, 0, 1}, &inner->Owner(), 0, 100);
        Frame::Step(0);
        list->SetLocalScale(Vector3(1));
        Frame::Step(0);
        EXPECT_EQ(ColorAt(0, 100), 0xff0000u);
        // The clip rectangle covers -40 to 40 across and 60 to 140 upwards. This place near its
        // corner shows that the full area is back, not just the middle.
        EXPECT_EQ(ColorAt(30, 70), 0xff0000u);
        list->Destroy();
        Frame::Step(0);
    }
}

// A green square in a material of its own.
class FilledByHand : public Widget {
    DESCRIBED(FilledByHand, Widget)

public:
    Ref<Material> material;
    // Counts how often the mesh was asked for.
    int fills = 0;

    // Reports a change without making one, so a test can ask for a refill by itself.
    void Change() { MarkChanged(); }

protected:
    Surface GetSurface() const override { return {nullptr, material.Get()}; }
    void Fill(WidgetMesh& mesh) override {
        ++fills;
        // The corners go round the square, starting at the widget's origin, so it covers 0 to 10
        // both ways.
        for (const Vector2& corner : {Vector2(0, 0), Vector2(0, 10), Vector2(10, 10), Vector2(10, 0)})
            mesh.push_back({Vector3(corner, 0), {0, 0}, {0, 1, 0, 1}});
    }
};
DESCRIBE(FilledByHand) {}

TEST_F(DrawnWidgetTest, AMeshMadeByHandIsAskedForOnlyWhenItChanged) {
    Material* material = Material::Make("UI/Transparent Colored").release();
    FilledByHand* widgets[2];
    for (FilledByHand*& widget : widgets) {
        widget = Add<FilledByHand>("a", root, 20);
        widget->material = material;
    }
    Frame::Step(0);
    EXPECT_EQ(ColorAt(25, 5), 0x00ff00u);
    // Both widgets use the same material and so share one call. When one of them changes, that
    // call is built anew, but the other's vertices are reused without asking for them again.
    EXPECT_EQ(panel->DrawCallCount(), 1);
    widgets[0]->Change();
    Frame::Step(0);
    EXPECT_EQ(widgets[0]->fills, 2);
    EXPECT_EQ(widgets[1]->fills, 1);
    DestroyNow(*material);
}

TEST_F(DrawnWidgetTest, HidingAWindowLeavesTheOthersAlone) {
    SceneObject* window = Make("window", root);
    window->AddComponent<Panel>();
    AddBlock({1, 1, 1, 1}, window);
    AddBlock({1, 1, 1, 1}, root);
    Frame::Step(0);
    window->SetActive(false);
    Frame::Step(0);
    // The window has a panel of its own, so closing it takes away that panel's call and leaves the
    // one of the root untouched. Opening it again costs one call.
    EXPECT_EQ(Panel::FilledCalls(), 0);
    window->SetActive(true);
    Frame::Step(0);
    EXPECT_EQ(Panel::FilledCalls(), 1);
}

TEST_F(DrawnWidgetTest, WhatIsFarOutsideTheClipRectangleHoldsNoLetters) {
    panel->SetClipRectangle({0, 0}, {200, 200});
    // Rows stand 100 apart, from 0 down to -3900, and the clip rectangle reaches from -100 to 100.
    // The last row is far outside until the clip offset follows it.
    for (int i = 0; i < 40; ++i)
        Add<Label>("row", root, 0, static_cast<float>(-100 * i))->SetText(std::string(1, static_cast<char>('A' + i)));
    EXPECT_EQ(panel->DrawCallCount(), 1);
    Frame::Step(0);
    // A render queue of 0 means that the label is in no draw call.
    EXPECT_EQ(root->Child(39)->GetComponent<Label>()->RenderQueue(), 0);
    EXPECT_NE(root->Child(0)->GetComponent<Label>()->RenderQueue(), 0);
    panel->SetClipOffset({0, -3900});
    Frame::Step(0);
    EXPECT_NE(root->Child(39)->GetComponent<Label>()->RenderQueue(), 0);
    EXPECT_EQ(root->Child(0)->GetComponent<Label>()->RenderQueue(), 0);
}

TEST_F(DrawnWidgetTest, FinePicturesKeepTheirSizeInTheDesign) {
    Picture half(8, 8); // red, with a green border of 2 at the left
    for (int y = 0; y < 8; ++y) {
        for (int x = 0; x < 8; ++x) {
            half.At(x, y)[x < 2 ? 1 : 0] = 255;
            half.At(x, y)[3] = 255;
        }
    }
    SceneObject* fine = SceneObject::MakeTemplate("fine");
    auto* atlas = fine->AddComponent<Atlas>();
    Texture* texture = Texture::Make(half).release();
    // Without blending between pixels the border keeps a sharp edge, and the colours beside it can
    // be compared exactly.
    texture->SetFilter(TextureFilter::Point);
    atlas->SetTexture(texture);
    atlas->SetPictures({{"framed", 0, 0, 8, 8, 2}});
    // One pixel now stands for 10 design units: 8 pixels give a width of 80, and the border of 2
    // gives 20. Stretched to 200, the sprite starts at -100 and is green up to -80.
    atlas->SetDensity(0.1f);
    auto* sprite = Add<Sprite>("sprite", root);
    sprite->SetAtlas(atlas);
    sprite->SetPictureName("framed");
    sprite->SetKind(SpriteKind::Sliced);
    sprite->TakeOwnSize();
    EXPECT_EQ(sprite->Width(), 80);
    sprite->SetWidth(200);
    Frame::Step(0);
    EXPECT_EQ(ColorAt(-85, 0), 0x00ff00u);
    EXPECT_EQ(ColorAt(-70, 0), 0xff0000u) << "the border is 20 wide";
    fine->Destroy();
    DestroyNow(*texture);
}

// Two windows, and particles in a scroll view of the one behind.
TEST_F(DrawnWidgetTest, ParticlesStandBetweenTwoWindowsAndEndWithTheirScrollView) {
    AddBlock({0, 0, 1, 1}, root)->SetSize(600, 600);
    auto* view = Make("view", root)->AddComponent<Panel>();
    view->SetDepth(1);
    view->SetClipRectangle({0, 0}, {400, 200});
    AddBlock({0, 0, 0.5f, 1}, &view->Owner())->SetSize(400, 400);
    auto* next = Make("next", root)->AddComponent<Panel>();
    next->SetDepth(2);
    AddBlock({0, 1, 0, 1}, &next->Owner(), 150)->SetSize(100, 400);

    Material* material = Material::Make("Particles/Additive ScrollView").release();
    // Corner 0 holds the smallest x and y and corner 2 the largest. The material is told the edges
    // in world units, because the particles are cut by their own shader numbers here.
    std::array<Vector3, 4> corners = view->WorldCorners();
    material->SetNumber("_MinX", corners[0].x);
    material->SetNumber("_MinY", corners[0].y);
    material->SetNumber("_MaxX", corners[2].x);
    material->SetNumber("_MaxY", corners[2].y);
    auto* particles = Make("particles", &view->Owner())->AddComponent<ParticleSystem>();
    particles->SetFirstMaterial(material);
    particles->burst = 1;
    particles->rate = 0;
    // A single particle that doesn't move stays in the middle, large enough to reach all three
    // places that are checked.
    particles->startSpeed = 0;
    particles->startSize = 1.5f; // most of the screen's height
    particles->startColor = particles->endColor = {1, 0, 0, 1};
    Frame::Step(0);
    Frame::Step(0.01);
    // The material adds its colour to what lies behind it: red over the half blue of the view
    // gives ff for red and 80 for blue.
    EXPECT_EQ(ColorAt(0, 0), 0xff0080u) << "in front of the pictures of its window";
    EXPECT_EQ(ColorAt(150, 0), 0x00ff00u) << "behind the next window";
    EXPECT_EQ(ColorAt(0, 150), 0x0000ffu) << "cut off at the edge of the view";
    DestroyNow(*material);
}

TEST_F(DrawnWidgetTest, TextsAreAsSharpWhereverTheirWindowComesToRest) {
    root->GetComponent<UIRoot>()->SetManualHeight(480); // 1.5 pixels each
    SceneObject* window = Make("window", root);
    window->AddComponent<Panel>();
    Add<Label>("text", window)->SetText("Sharp 文字");
    // The pixels of the text without the empty ones around them.
    auto printed = [] {
        Picture screen = Display::Screenshot();
        std::string rows;
        for (int y = 300; y < 420; ++y) {
            for (int x = 500; x < 780; ++x)
                rows += static_cast<char>(screen.At(x, y)[0]);
        }
        size_t first = rows.find_first_not_of(rows[0]);
        return rows.substr(first, rows.find_last_not_of(rows[0]) - first);
    };
    Frame::Step(0);
    std::string before = printed();
    // At 1.5 pixels a unit these are shifts of 1.5, 3, 3.45 and 16.05 pixels, so the text has to
    // be brought onto whole pixels.
    for (float x : {1.0f, 2.0f, 2.3f, 10.7f}) {
        window->SetLocalPosition({x, x, 0});
        Frame::Step(0);
        // The first frame sees the window move, the second sees it at rest. The count below
        // belongs to the second, in which nothing may be filled.
        Frame::Step(0);
        // Compared as a bool so that a failure doesn't print thousands of raw bytes.
        EXPECT_EQ(printed() == before, true) << "at " << x;
        EXPECT_EQ(Panel::FilledCalls(), 0);
    }
}

TEST_F(DrawnWidgetTest, AnEndlessChatNeverShowsAWrongLetter) {
    auto addLine = [this](float y) {
        Label* line = Add<Label>("line", root, -600, y);
        line->SetPivot({0, 0.5f});
        line->SetFit(TextFit::GrowFreely);
        line->SetFontSize(30);
        return line;
    };
    auto pictureOf = [](const Label& line) {
        Picture screen = Display::Screenshot();
        auto top = static_cast<int>(360 - line.Owner().LocalPosition().y) - 20;
        // Copies 40 full rows in one go, from the start of one row to the start of another, which
        // relies on rows lying next to each other in memory. The line at 300 gives rows 40 to 79.
        return std::vector<uint8_t>(screen.At(0, top), screen.At(0, top + 40));
    };
    Label* first = addLine(300);
    first->SetText("一直在这里的文字");
    Frame::Step(0);
    const std::vector<uint8_t> asItWas = pictureOf(*first);

    std::vector<Label*> lines;
    for (int i = 0; i < 12; ++i)
        lines.push_back(addLine(static_cast<float>(200 - i * 45)));
    char32_t next = 0x4E00;
    // 25 frames of 12 lines with 40 new characters make 12,000 different letters. Room for them
    // has to be taken from letters no longer shown, while the first line, which is never set
    // again, must keep its own.
    for (int frame = 0; frame < 25; ++frame) {
        for (Label* line : lines) {
            std::string text;
            for (int i = 0; i < 40; ++i)
                AppendCharacter(text, next++);
            line->SetText(text);
        }
        Frame::Step(0);
        if (frame % 5 == 4)
            ASSERT_EQ(pictureOf(*first), asItWas) << "after frame " << frame;
    }
    // Letters that had to make room come back as they were.
    Label* again = lines[3];
    again->SetText(first->Text());
    // The strips span the whole width of the screen, so the other lines are emptied to leave
    // nothing else in them. Both lines start at the same x with the same font size, which makes
    // their strips comparable.
    for (size_t i = 0; i < lines.size(); ++i) {
        if (lines[i] != again)
            lines[i]->SetText("");
    }
    Frame::Step(0);
    Frame::Step(0);
    EXPECT_EQ(pictureOf(*again), asItWas);
}

TEST_F(DrawnWidgetTest, StrangeTextsDoNoHarm) {
    const std::string strange[] = {
        "",
        "[",
        "[b",
        "[-][-][/u]",
        "[u][url=",
        "[ff0000",
        "[b][u][ff0000]",
        "\n\n\n",
        "\xff\xfe\xe4",
        std::string(10000, 'W'),
    };
    TextureWidget* block = AddBlock({0, 1, 0, 1}, root, 500);
    // Drawn in front, the block can't be hidden by the row of 10,000 letters. If its colour is
    // still there, the frame was drawn properly despite the text.
    block->SetDepth(9);
    Label* label = Add<Label>("label", root);
    label->SetEffect(TextEffect::Outline);
    for (TextFit fit : {TextFit::Shrink, TextFit::Clamp, TextFit::GrowHeight, TextFit::GrowFreely}) {
        label->SetFit(fit);
        for (const std::string& text : strange) {
            label->SetText(text);
            Frame::Step(0);
            // Unfinished tags and bytes that aren't valid UTF-8 are kept as they were set; only
            // the drawing has to cope with them.
            EXPECT_EQ(label->Text(), text);
            EXPECT_EQ(ColorAt(500, 0), 0x00ff00u);
        }
    }
}

} // namespace engine
