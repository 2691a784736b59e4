/*
 * Builds tabs and columns of buttons from plain scene objects and checks the pictures, sizes,
 * fonts and places they get. An item is wrapped around an existing tab, writes its caption and
 * then changes its look with each selection. The scroll part copies a "btn" child for each added
 * entry and places the copies itself or leaves that to a grid.
 */
#include "client/ui/widgets/LeftPageItem.h"
#include "client/ui/widgets/LeftScrollUI.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/WidgetTouches.h"
#include "tests/engine/widgets/WidgetTest.h"
#include "tests/support/CleanWorld.h"

namespace client {

class PageItemTest : public WidgetTest {
protected:
    // A hidden tab with a text in a child of "label" and a picture.
    Sprite* MakeTab(std::string_view picture) {
        Sprite* tab = Add("tab", root);
        text = Add<engine::Label>("inner", Make("label", &tab->Owner()));
        // Both the text and the tab start hidden, so a test sees whether the item itself shows
        // them.
        text->Owner().SetActive(false);
        icon = Add(picture, &tab->Owner());
        tab->Owner().SetActive(false);
        return tab;
    }

    engine::Label* text = nullptr;
    Sprite* icon = nullptr;
    CleanWorld world;
};

// As the windows make them: with an override of their own.
struct ClickedPageItem : LeftPageItem {
    using LeftPageItem::LeftPageItem;
    // The click reaches the item through this virtual method, and selecting is left to it.
    void OnClickItem(SceneObject*) override { SetSelect(true); }
};

TEST_F(PageItemTest, ALeftTabShowsWhetherItIsSelected) {
    Sprite* tab = MakeTab("sprite");
    ClickedPageItem item(&tab->Owner(), 2, "Skills");
    EXPECT_TRUE(text->Owner().IsActiveInTree());
    EXPECT_EQ(text->Text(), "Skills");
    EXPECT_EQ(text->FontSize(), 42);
    EXPECT_EQ(tab->PictureName(), "TitleNormal");
    // The picture name is a prefix with the item's index behind it: "Unselect" and 2.
    EXPECT_EQ(icon->PictureName(), "Unselect2");
    Color unselected = text->GetColor();

    // The first size is for the selected state, as the click below shows.
    item.SetLabelFont(30, 24);
    WidgetTouches::Click(tab->Owner());
    EXPECT_EQ(text->FontSize(), 30);
    EXPECT_EQ(tab->PictureName(), "TitleSelec");
    EXPECT_EQ(icon->PictureName(), "Select2");
    EXPECT_NE(text->GetColor(), unselected);
    item.SetSelectIcon("sword_on", "sword");
    EXPECT_EQ(icon->PictureName(), "sword_on") << "without the index";
    item.SetSpriteName("row_on", "row");
    item.SetSelect(false);
    EXPECT_EQ(tab->PictureName(), "row");
    EXPECT_EQ(icon->PictureName(), "sword");

    item.Destroy();
    // Destroying twice and selecting afterwards must both be harmless; the item has let go of its
    // object by then.
    item.Destroy();
    EXPECT_EQ(item.GetPageObject(), nullptr);
    item.SetSelect(true);
}

TEST_F(PageItemTest, ATopTabKeepsTheSizeItWasGiven) {
    Sprite* tab = MakeTab("icon");
    // The size for the selected state comes first, then the one for the unselected state.
    // Fractions are cut off, not rounded: 120.9 gives a width of 120.
    TopPageItem item(&tab->Owner(), 0, "VIP 1", {120.9f, 50.5f}, {100, 40});
    EXPECT_EQ(tab->Width(), 100);
    EXPECT_EQ(icon->PictureName(), "UnLightBtnIcon0");
    item.SetSpriteName("framed", "plain");
    item.SetSelect(true);
    EXPECT_EQ(tab->Width(), 120);
    EXPECT_EQ(tab->Height(), 50);
    EXPECT_EQ(tab->PictureName(), "framed");
    Atlas* coins = GetAtlas(3); // other tests share the first ones
    coins->SetPictures({{"Coin0", 0, 0, 12, 6}});
    icon->SetAtlas(coins);
    // Index 0 is added to the name, which gives "Coin0", the one picture in this atlas. Both
    // states get the same name, so the selection makes no difference here.
    item.SetIconName("Coin", "Coin");
    EXPECT_EQ(icon->Width(), 12) << "its icon has the picture's";
}

TEST_F(PageItemTest, AColumnIsMadeFromItsTemplate) {
    SceneObject* scroll = Make("scroll", root);
    auto* view = scroll->AddComponent<ScrollView>();
    LeftScrollUI empty(scroll, 0, 0);
    // There is no "btn" under the scroll object yet, so there is nothing to copy.
    EXPECT_EQ(empty.AddItem("0", "none"), nullptr);

    SceneObject* button = Make("btn", scroll);
    Add<engine::Label>("label", button);
    button->SetActive(false);
    LeftScrollUI column(scroll, 164, 66.5f);
    column.AddItem("first", "First");
    SceneObject* second = column.AddItem("second", "Second");
    EXPECT_TRUE(second->IsActiveInTree());
    // Without a grid the first entry's height is 164 and each next one is 66.5 lower: 164 - 66.5 =
    // 97.5.
    EXPECT_EQ(second->LocalPosition(), Vector3(0, 97.5f, 0));
    EXPECT_EQ(second->Find("label")->GetComponent<engine::Label>()->Text(), "Second");
    column.SetCanScroll(false);
    EXPECT_FALSE(view->IsEnabled());

    // A child named "grid" takes over the placing, so the start and the distance given to the row
    // no longer count. The second entry stands one cell along, at 70.
    Make("grid", scroll)->AddComponent<engine::Grid>()->cellWidth = 70;
    // With a "sprite" in the template, the first argument of AddItem becomes a picture name and
    // the caption stays empty.
    Add("sprite", button);
    LeftScrollUI row(scroll, 164, 66.5f);
    row.AddItem("plain", "First");
    SceneObject* last = row.AddItem("framed", "Second");
    Frame::Step(0);
    EXPECT_EQ(last->LocalPosition(), Vector3(70, 0, 0)) << "placed by the grid";
    EXPECT_EQ(last->Find("sprite")->GetComponent<Sprite>()->PictureName(), "framed");
    EXPECT_EQ(last->Find("label")->GetComponent<engine::Label>()->Text(), "") << "the picture says it";
}

} // namespace client
