// What is drawn, and how little of it is filled again.
#include "engine/widgets/TextureWidget.h"
#include "tests/engine/widgets/WidgetTest.h"

namespace engine {

class DrawnWidgetTest : public WidgetTest {
protected:
    static void SetUpTestSuite() { ASSERT_TRUE(Display::Open(DisplayMode::Offscreen, 1280, 720)); }
    static void TearDownTestSuite() { Display::Close(); }

    DrawnWidgetTest() {
        Picture white(1, 1);
        std::fill_n(white.At(0, 0), 4, uint8_t(255));
        m_white = Texture::Make(white);
    }
    ~DrawnWidgetTest() override {
        Scene::Clear();
        DestroyNow(*m_white);
    }

    TextureWidget* AddBlock(const Color& color, SceneObject* parent, float x = 0, float y = 0) {
        auto* block = Add<TextureWidget>("block", parent, x, y);
        block->SetTexture(m_white);
        block->SetColor(color);
        return block;
    }

    static uint32_t ColorAt(float x, float y) {
        Picture picture = Display::Screenshot();
        Vector2 place = ToScreen(x, y);
        const uint8_t* pixel = picture.At(static_cast<int>(place.x), picture.height - 1 - static_cast<int>(place.y));
        return static_cast<uint32_t>(pixel[0] << 16 | pixel[1] << 8 | pixel[2]);
    }

    Texture* m_white;
};

TEST_F(DrawnWidgetTest, WidgetsShowByDepthWithinPanelsByOrder) {
    AddBlock({1, 0, 0, 1}, root)->SetDepth(2);
    AddBlock({0, 1, 0, 1}, root, 50)->SetDepth(1);
    auto* behind = Make("behind", root)->AddComponent<Panel>();
    behind->SetDepth(-1);
    AddBlock({0, 0, 1, 1}, &behind->Owner(), -50)->SetDepth(9);
    Frame::Step(0);
    EXPECT_EQ(ColorAt(25, 0), 0xff0000u);
    EXPECT_EQ(ColorAt(75, 0), 0x00ff00u);
    EXPECT_EQ(ColorAt(-25, 0), 0xff0000u);
    EXPECT_EQ(ColorAt(-75, 0), 0x0000ffu);
    behind->SetSortingOrder(1);
    Frame::Step(0);
    EXPECT_EQ(ColorAt(-25, 0), 0x0000ffu);
    behind->Owner().Destroy();
    Frame::Step(0);
    EXPECT_EQ(ColorAt(-75, 0), ColorAt(0, 200));
}

TEST_F(DrawnWidgetTest, OnlyWhatChangedIsFilledAgain) {
    Label* labels[2];
    for (int i = 0; i < 2; ++i) {
        labels[i] = Add<Label>("label", root);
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

// A green square in a material of its own.
class FilledByHand : public Widget {
    DESCRIBED(FilledByHand, Widget)

public:
    Ref<Material> material;
    int fills = 0;

    void Change() { MarkChanged(); }

protected:
    Surface GetSurface() const override { return {nullptr, material.Get()}; }
    void Fill(WidgetMesh& mesh) override {
        ++fills;
        for (const Vector2& corner : {Vector2(0, 0), Vector2(0, 10), Vector2(10, 10), Vector2(10, 0)})
            mesh.push_back({Vector3(corner, 0), {0, 0}, {0, 1, 0, 1}});
    }
};
DESCRIBE(FilledByHand) {}

TEST_F(DrawnWidgetTest, AMeshMadeByHandIsAskedForOnlyWhenItChanged) {
    Material* material = Material::Make("UI/Transparent Colored");
    FilledByHand* widgets[2];
    for (FilledByHand*& widget : widgets) {
        widget = Add<FilledByHand>("a", root, 20);
        widget->material = material;
    }
    Frame::Step(0);
    EXPECT_EQ(ColorAt(25, 5), 0x00ff00u);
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
    EXPECT_EQ(Panel::FilledCalls(), 0);
    window->SetActive(true);
    Frame::Step(0);
    EXPECT_EQ(Panel::FilledCalls(), 1);
}

TEST_F(DrawnWidgetTest, WhatIsFarOutsideTheClipRectangleHoldsNoLetters) {
    panel->SetClipRectangle({0, 0}, {200, 200});
    for (int i = 0; i < 40; ++i)
        Add<Label>("row", root, 0, static_cast<float>(-100 * i))->SetText(std::string(1, static_cast<char>('A' + i)));
    EXPECT_EQ(panel->DrawCallCount(), 1);
    Frame::Step(0);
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
    Texture* texture = Texture::Make(half);
    texture->SetFilter(TextureFilter::Point);
    atlas->SetTexture(texture);
    atlas->SetPictures({{"framed", 0, 0, 8, 8, 2}});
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

} // namespace engine
