/*
 * Checks what labels report about themselves: size, wrapping, colours, caret and links. Most of it
 * is read straight after the setter, without a frame in between, because layout code relies on the
 * numbers being right at once. The expected sizes rest on a letter being as wide and as high as
 * the font size, 20 unless a test sets another, which holds for the Chinese characters used here.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/Palette.h"
#include "engine/widgets/text/PictureLabel.h"
#include "tests/engine/widgets/WidgetTest.h"

namespace engine {

TEST_F(WidgetTest, ALabelsSizeIsRightInTheCallThatSetsTheText) {
    SceneObject* hidden = Make("hidden", root);
    hidden->SetActive(false);
    Label* label = Add<Label>("a", hidden);
    label->SetFit(TextFit::GrowFreely);
    label->SetText("中文[b][u]");
    // Two letters of 20 give 40. The tags take no room but stay part of the text.
    EXPECT_EQ(label->Width(), 40);
    EXPECT_EQ(label->Height(), 20);
    EXPECT_EQ(label->PrintedSize(), Vector2(40, 20));
    EXPECT_EQ(label->Text(), "中文[b][u]");
    label->SetKeepColliderFitted(true);
    hidden->SetActive(true);
    label->SetText("中文中文");
    EXPECT_EQ(label->Owner().GetComponent<BoxCollider>()->Size().x, 80);
    label->SetText("");
    EXPECT_EQ(label->Height(), 0);

    label->SetFit(TextFit::GrowHeight);
    label->SetWidth(40);
    label->SetText("中文中文");
    EXPECT_EQ(label->Width(), 40);
    // Only two letters fit into 40, so four make two lines. At font size 10 the same four fit into
    // one line again.
    EXPECT_EQ(label->Height(), 40);
    label->SetFontSize(10);
    EXPECT_EQ(label->Height(), 10);
    label->SetText("");
    EXPECT_EQ(label->Height(), 0);
}

TEST_F(WidgetTest, LabelsShowThePalettesColours) {
    const Color hard{0, 1, 0, 1}, soft{0.5f, 0.8f, 0.4f, 1}, ink{0.2f, 0.1f, 0, 1}, faint{0.5f, 0.5f, 0.5f, 1};
    SceneObject* object = Make("palette", root);
    // The object is off while the lists are filled, so they are complete when it is switched on.
    object->SetActive(false);
    auto* palette = object->AddComponent<Palette>();
    palette->colors = {{soft, {hard}}};
    palette->letters = {{ink, {"plain"}}, {faint, {"framed"}}};
    object->SetActive(true);

    Label* label = Add<Label>("a", root);
    label->SetText("[00FF00]a[00FF0080]b[FF0000]c");
    label->SetColor(hard);
    // Entry 0 is the label's own colour, and the three tags follow in the order of the text.
    const std::vector<Color>& colors = label->GetLayout().colors;
    ASSERT_EQ(colors.size(), 4u);
    EXPECT_EQ(colors[1], soft);
    // The tag's colour is looked up without its alpha: 00FF00 is replaced by the soft colour, and
    // hex 80, which is 128, stays as the alpha.
    EXPECT_EQ(colors[2], (Color{soft.r, soft.g, soft.b, 128 / 255.0f}));
    EXPECT_EQ(colors[3], (Color{1, 0, 0, 1})) << "nobody replaces it";
    EXPECT_EQ(label->GetColor(), hard) << "as it was set";

    // Words on a button can be read whatever it looks like; those beside it are no concern of its.
    auto* ground = Add("button", root);
    auto* button = ground->Owner().AddComponent<Button>();
    button->disabledPicture = "framed";
    Label* on = Add<Label>("on", &ground->Owner());
    // At -80 this label lies below the button, whose lower edge is at -50. It is a child like the
    // other one but keeps its default colour, so place decides and not parentage.
    Label* below = Add<Label>("below", &ground->Owner(), 0, -80);
    ground->Owner().AddComponent<ReadableLetters>();
    EXPECT_EQ(on->GetColor(), ink);
    button->SetEnabled(false);
    Frame::Step(0);
    EXPECT_EQ(on->GetColor(), faint);
    EXPECT_EQ(below->GetColor(), Color());

    palette->colors.clear();
    palette->letters.clear();
    // Called by hand so that the emptied lists take effect.
    palette->OnEnable();
}

TEST_F(WidgetTest, ACopiedLabelKnowsItsTextBeforeItIsShown) {
    SceneObject* prefab = SceneObject::MakeTemplate("prefab");
    auto* label = prefab->AddComponent<Label>();
    label->SetFit(TextFit::GrowHeight);
    label->SetWidth(60);
    label->SetText("中文中文");
    SceneObject* copy = Copy(*prefab, root);
    EXPECT_EQ(copy->GetComponent<Label>()->Height(), 40);
    // Three letters fit into 60, so four need two lines. The copy knows this before a frame has
    // run.
    EXPECT_EQ(copy->GetComponent<Label>()->PrintedSize(), Vector2(60, 40));
    prefab->Destroy();
}

TEST_F(WidgetTest, ALabelFitsTextsPieceByPiece) {
    Label* label = Add<Label>("a", root);
    label->SetFit(TextFit::GrowHeight);
    label->SetMaxLines(1);
    label->SetWidth(45);
    // With one line of 45 there is room for two letters, 40 wide. The cut keeps the colour tag in
    // front of the second letter, as tags don't count towards the width.
    label->SetText("中[ff0000]文中[-]文");
    EXPECT_EQ(label->ShownText(), "中[ff0000]文");
    EXPECT_EQ(label->PrintedSize(), Vector2(40, 20));
    label->SetWidth(-3);
    EXPECT_EQ(label->ShownText(), "中") << "at least one character";
    EXPECT_EQ(label->Measure("中文").x, 40);
    label->SetWidth(45);
    EXPECT_EQ(label->CountLines("中文中"), 2);
    EXPECT_EQ(label->FitOneLine("中文中", 45), "中文");
    EXPECT_EQ(label->Wrap("中文中", 45), "中文\n中");
}

TEST_F(WidgetTest, ACaretStandsWhereTheNextLetterWillBe) {
    Label* label = Add<Label>("a", root);
    for (Vector2 pivot : {Vector2(0, 1), Vector2(0.5f, 0.5f), Vector2(1, 0)}) {
        label->SetPivot(pivot);
        label->SetText("");
        Vector2 empty = label->CaretAt(0);
        label->SetText("中");
        EXPECT_EQ(label->CaretAt(0).y, empty.y);
        // An empty label has its caret at the pivot. One letter of 20 moves the start of the line
        // left by its share: 0, 10 or 20 for the three pivots.
        EXPECT_EQ(label->CaretAt(0).x, empty.x - 20 * pivot.x);
    }
}

TEST_F(WidgetTest, LinksAreFoundWhereTheyAreSeen) {
    Label* label = Add<Label>("a", root);
    label->SetFit(TextFit::GrowFreely);
    label->SetText("中[url=npc/7]文[/url]中");
    auto linkAt = [&](float x, float y) { return label->LinkAt(label->Owner().PointToWorld({x, y, 0})); };
    // Three letters span -30 to 30, so the link covers -10 to 10. With the pivot at the top left
    // it covers 20 to 40, from 0 down to -20.
    EXPECT_EQ(linkAt(0, 0), "npc/7") << "the pivot is in the middle";
    EXPECT_EQ(linkAt(-20, 0), "");
    label->SetPivot({0, 1});
    EXPECT_EQ(linkAt(30, -5), "npc/7");
    EXPECT_EQ(linkAt(30, 5), "");
}

TEST_F(WidgetTest, TheLettersOfALabelMayBePictures) {
    auto* atlas = SceneObject::MakeTemplate("digits")->AddComponent<Atlas>();
    atlas->SetTexture(Texture::Make(Picture(16, 16)).release());
    atlas->SetPictures({{"n1", 0, 0, 8, 8}, {"n!", 8, 0, 8, 4}, {"m1", 0, 8, 4, 8}});
    auto* label = Add<PictureLabel>("number", root);
    label->SetFit(TextFit::GrowFreely);
    label->SetFontSize(20);
    label->SetAtlas(atlas);
    label->SetPrefix("n");
    label->SetText("!11?");
    // A letter's picture is found by prefix plus letter and scaled to the font size in height:
    // "n!" is 8 by 4 and becomes 40 wide, "n1" is square and becomes 20.
    EXPECT_EQ(label->Width(), 40 + 20 + 20) << "a letter without a picture takes no room";
    EXPECT_EQ(label->Height(), 20);
    label->SetPrefix("m");
    // Only "m1" exists under this prefix. At 4 by 8 it becomes 10 wide, and it occurs twice.
    EXPECT_EQ(label->Width(), 20);
}

} // namespace engine
