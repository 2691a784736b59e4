/*
 * Checks how a horn's text is cut into labels and pictures laid side by side, and how a reading
 * bar fills and hides. HornItem takes a text and a template label and puts its parts into the
 * template's row, where the tests read them back in order. The bar follows the time of the frames
 * and needs UpdateSlider after each one.
 */
#include "client/features/chat/horns/ChatReadSlider.h"
#include "client/features/chat/horns/HornItem.h"
#include "engine/widgets/ProgressBar.h"
#include "tests/client/features/chat/text/ChatTextTest.h"

namespace client {

namespace {

class Horns : public ChatTextTest {
protected:
    Horns() { label->SetFontSize(38); }

    // What stands beside the template; "*" is a picture.
    std::vector<std::string> Lay(const std::string& text) {
        // The item is used again for each text, so its earlier parts must go before new ones are
        // laid.
        item.Clear();
        item.ChangeTextFunc(text, label->Owner());
        std::vector<std::string> parts;
        for (SceneObject* part : row->Children()) {
            // The template lies in the same row and is no part of the text.
            if (part == &label->Owner())
                continue;
            auto* words = part->GetComponent<Label>();
            parts.push_back(words ? words->Text() : "*");
        }
        return parts;
    }

    SceneObject* row = SceneObject::Make("row", root);
    Label* label = Add<Label>("newlabel", row);
    HornItem item;
};

TEST_F(Horns, PicturesStandBetweenTheirWords) {
    using Parts = std::vector<std::string>;
    // Each label needs the open colour for itself, so the tag is set before every run of words.
    // The first run had it already and now bears it twice.
    EXPECT_EQ(Lay("[ffffff]Boars[kmg@1400.14000001.22.22][kmg@1400.14000002.22.22]again[-]"),
              (Parts{"[ffffff][ffffff]Boars", "*", "*", "[ffffff]again[-]"}));
    float end = 0;
    for (SceneObject* part : row->Children()) {
        if (part == &label->Owner())
            continue;
        auto* words = part->GetComponent<Label>();
        // Parts are placed by their middle, each one beginning where the last ended. A picture is
        // 30 wide after scaling, so in the row's own units it takes 30 / scale.
        float width = words ? words->PrintedSize().x : 30 / HornItem::scale;
        EXPECT_NEAR(part->LocalPosition().x, end + width / 2, 1.5f);
        end += width;
    }
    EXPECT_NEAR(item.Length(), end * HornItem::scale, 1);
}

TEST_F(Horns, WhatIsNoTokenStaysText) {
    using Parts = std::vector<std::string>;
    // A token that isn't closed or lacks its numbers is left as it was written.
    EXPECT_EQ(Lay("[ffffff]kmg@ [kmg@1400 [kmg@x.y][-]"), (Parts{"[ffffff][ffffff]kmg@ [kmg@1400 [kmg@x.y][-]"}));
    EXPECT_EQ(Lay("hi"), (Parts{"hi"}));
    EXPECT_TRUE(Lay("").empty());
}

TEST_F(Horns, TheReadBarFillsAndGoes) {
    SceneObject* bar = SceneObject::Make("ReadBar", root);
    ProgressBar* slider = Add<ProgressBar>("ReadSlider", bar);
    Add<Label>("ContentDesc", bar);
    ChatReadSlider read;
    read.OnCreate(bar);
    auto pass = [&read](double seconds) {
        Frame::Step(seconds);
        read.UpdateSlider();
    };
    read.SetReadParam(true, 5, "Opening", false);
    pass(2.5);
    // 2.5 of 5 seconds fill half the bar; 2.6 more make 5.1, and it hides.
    EXPECT_NEAR(slider->Value(), 0.5f, 0.01f);
    EXPECT_TRUE(bar->IsActive());
    pass(2.6);
    EXPECT_FALSE(bar->IsActive());

    // With the last argument true the bar stays after its time has run out, until it is told to
    // go.
    read.SetReadParam(true, 1, "Opening", true);
    pass(1.1);
    EXPECT_TRUE(bar->IsActive());
    read.SetReadParam(false, 0, "", true);
    EXPECT_FALSE(bar->IsActive());
}

} // namespace

} // namespace client
