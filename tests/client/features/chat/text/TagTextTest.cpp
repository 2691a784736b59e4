/*
 * Tests two components that mix pictures with text. FaceLabel keeps one label and leaves room in
 * it for each face, while UIRichText cuts a tagged string into separate objects under contentGo.
 * Face and Tags build the widgets each needs below the root of ChatTextTest, and Read lists the
 * parts of a UIRichText in order. Positions are checked against the label's own measuring, so the
 * tests don't depend on the widths of single letters.
 */
#include "client/features/chat/text/FaceLabel.h"
#include "client/features/chat/text/UIRichText.h"
#include "tests/client/features/chat/text/ChatTextTest.h"

namespace client {

namespace {

using testing::ElementsAre;

class TagTextTest : public ChatTextTest {
protected:
    // A label in its bubble, after its start.
    FaceLabel& Face(const std::string& text, const char* name = "OtherMsgLabel") {
        SceneObject* parent = SceneObject::Make("message", root);
        // Each call makes a new message and points bubble and label to it; those of earlier calls
        // stay in the scene but can't be reached by these fields any more.
        bubble = Add<Sprite>("MsgBg", parent);
        label = Add<Label>(name, parent);
        label->SetPivot({0, 1});
        label->SetFontSize(20);
        label->SetFit(TextFit::GrowHeight);
        label->SetWidth(264);
        label->SetText(text);
        auto* face = label->Owner().AddComponent<FaceLabel>();
        Frame::Step(0.03);
        return *face;
    }

    UIRichText& Tags() {
        SceneObject* object = SceneObject::Make("tags", root);
        // The object stays inactive until contentGo, labelTrans and spriteTrans are set, so that
        // the component doesn't begin its work with null fields.
        object->SetActive(false);
        auto* tags = object->AddComponent<UIRichText>();
        tags->contentGo = SceneObject::Make("content", object);
        auto* text = Add<Label>("text", object);
        text->SetPivot({0, 1});
        tags->labelTrans = &text->Owner();
        tags->spriteTrans = &Add<Sprite>("picture", object)->Owner();
        object->SetActive(true);
        return *tags;
    }
    static std::vector<std::string> Read(const UIRichText& tags) {
        std::vector<std::string> parts;
        for (SceneObject* part : tags.contentGo->Children()) {
            auto* label = part->GetComponent<Label>();
            parts.push_back(label ? label->Text() : part->GetComponent<Sprite>()->PictureName());
        }
        return parts;
    }

    Sprite* bubble = nullptr;
    Label* label = nullptr;
};

TEST_F(TagTextTest, FacesLieInTheText) {
    FaceLabel& face = Face("Hello %14000005 you");
    ASSERT_EQ(face.Faces().size(), 1u);
    EXPECT_EQ(face.Faces()[0].faceID, "14000005");
    EXPECT_NEAR(face.Faces()[0].posX, label->Measure("Hello ").x + 1, 0.1f);
    EXPECT_EQ(face.Faces()[0].posY, -25);
    // The room for the face is made of characters that begin with a comma, in a color that the
    // "[-]" before " you" closes again.
    EXPECT_TRUE(WithoutMarkup(label->Text()).starts_with("Hello ,"));
    EXPECT_TRUE(label->Text().ends_with("[-] you"));
    EXPECT_EQ(label->Spacing().y, 10);
    EXPECT_EQ(bubble->Width(), label->Width() + 26);
    EXPECT_EQ(bubble->Height(), 30 + 7);
}

TEST_F(TagTextTest, AFaceThatDoesntFitBeginsTheNextLine) {
    // This empty message only provides a label with the right font to measure with.
    Face("");
    std::string line = "i";
    // The loop ends once the line is wider than 234, so the 30 that a face takes no longer fit
    // into 264.
    while (label->Measure(line).x + 30 <= 264)
        line += "i";
    FaceLabel& face = Face(line + "%14000005extraordinary words to all of you in this town, and%14000006");
    ASSERT_EQ(face.Faces().size(), 2u);
    EXPECT_EQ(face.Faces()[0].posX, 1);
    // One line of 30 below the -25 of a face in the first line.
    EXPECT_EQ(face.Faces()[0].posY, -55);
    EXPECT_LE(label->PrintedSize().x, 264 + 6);
    // The second one still lies over its room in the text.
    size_t room = label->Text().rfind("[ffffff00]");
    EXPECT_NEAR(face.Faces()[1].posX, label->GetLayout().CaretAt(room).x + 1, 0.1f);
    EXPECT_EQ(face.Faces()[1].posY, label->GetLayout().CaretAt(room).y - 25);
}

TEST_F(TagTextTest, OnlyEightDigitsAreAFace) {
    // The second text has seven digits, the third seven and a letter. Without a face the text
    // stays untouched and the bubble is 13 higher than the label.
    for (const char* text : {"50% discount today", "%1400000", "%1400000x", "plain"}) {
        EXPECT_TRUE(Face(text).Faces().empty()) << text;
        EXPECT_EQ(label->Text(), text);
        EXPECT_EQ(bubble->Height(), label->Height() + 13);
    }
    // The last label of the loop gives the place to compare with. One's own message is moved right
    // by what its bubble leaves of 264, less 24.
    float before = label->Owner().LocalPosition().x;
    Face("plain", "MyMsgLabel");
    EXPECT_EQ(label->Owner().LocalPosition().x - before, static_cast<float>(264 - bubble->Width() - 24));
}

TEST_F(TagTextTest, TagsBecomePicturesAndTextsToTap) {
    UIRichText& tags = Tags();
    tags.SetText("Bring <sprite=plain,20,60>to <labelclick=Mira,7,8>.");
    EXPECT_THAT(Read(tags), ElementsAre("Bring ", "plain", "to ", "Mira", "."));
    float right = 0;
    // The parts lie side by side, each beginning where the widths before it end. The 60 is the
    // height in the picture's tag: a part 60 high lies at 0, one 20 high at -40, so that all reach
    // down to the same line.
    for (const Ref<SceneObject>& part : tags.currentLineThing) {
        EXPECT_EQ(part->LocalPosition().x, right);
        EXPECT_EQ(part->LocalPosition().y, static_cast<float>(part->GetComponent<Widget>()->Height() - 60));
        right += static_cast<float>(part->GetComponent<Widget>()->Width());
    }
    auto* click = tags.contentGo->GetComponentBelow<UIRichTextClick>();
    click->OnClick();
    // The shown name counts as the first parameter, so "Mira,7,8" makes three.
    EXPECT_EQ(click->paramsNum, 3);
    EXPECT_THAT(click->currentParams, ElementsAre("Mira", "7", "8"));

    Vector3 first = tags.currentLineThing[0]->LocalPosition();
    // fillCharacter adds to what is there, with {0} and {1} taken from the list by position, while
    // SetText below replaces everything.
    tags.fillCharacter({"Tomas", "3"}, " {0} has {1}");
    EXPECT_EQ(Read(tags).size(), 6u) << "what was there isn't laid out again";
    EXPECT_EQ(Read(tags).back(), " Tomas has 3");
    EXPECT_EQ(tags.currentLineThing[0]->LocalPosition(), first);
    tags.SetText("anew");
    EXPECT_THAT(Read(tags), ElementsAre("anew"));
}

TEST_F(TagTextTest, MalformedTagsAreText) {
    // A "<" that is never closed stays in its text. Closed brackets that hold no valid tag are
    // taken off and their inside becomes a part of its own; empty ones only divide the text.
    // 2147483647 is the greatest 32-bit integer and is refused as a size, although it can be read
    // as a number.
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {"1 < 2", {"1 < 2"}},
        {"a<>b", {"a", "b"}},
        {"<sprite=plain,20>", {"sprite=plain,20"}},
        {"<sprite=plain,20,x>", {"sprite=plain,20,x"}},
        {"<sprite=plain,2147483647,1>", {"sprite=plain,2147483647,1"}},
        {"<b>bold", {"b", "bold"}},
    };
    UIRichText& tags = Tags();
    for (const auto& [text, parts] : cases) {
        tags.SetText(text);
        EXPECT_EQ(Read(tags), parts) << text;
    }
}

TEST_F(TagTextTest, LongTextsGoOnBelow) {
    UIRichText& tags = Tags();
    tags.MaxLineWidth = 200;
    tags.SetText("one two three four five six seven eight nine ten\neleven");
    // The line break alone would give two parts; more than two prove that the first line was
    // wrapped as well.
    ASSERT_GT(tags.currentLineThing.size(), 2u);
    EXPECT_EQ(Read(tags).back(), "eleven");
    for (const Ref<SceneObject>& part : tags.currentLineThing) {
        EXPECT_EQ(part->LocalPosition().x, 0);
        EXPECT_LE(part->GetComponent<Label>()->Width(), 206);
    }
    // Each line adds 40 to the height, so three lines would make 120.
    EXPECT_EQ(tags.cellHeight, 40 * static_cast<int>(tags.currentLineThing.size()));
}

} // namespace

} // namespace client
