/*
 * Drives a tool that fills a table with numbered copies of a template, either all at once or
 * spread over time, and keeps one of them selected. The fixture builds the table and its template,
 * and Seen turns the active items into a string that the tests compare after each call. Items that
 * are no longer needed are hidden and come back with a later, larger count.
 */
#include "client/ui/widgets/helpers/GridTool.h"
#include "engine/widgets/lists/Table.h"
#include "engine/widgets/WidgetTouches.h"
#include "tests/engine/widgets/WidgetTest.h"
#include "tests/support/CleanWorld.h"

namespace client {

class GridToolTest : public WidgetTest {
protected:
    GridToolTest() { tool = MakeTool(root); }

    static GridTool* MakeTool(SceneObject* parent) {
        SceneObject* object = Make("table", parent);
        auto* made = object->AddComponent<GridTool>();
        object->AddComponent<engine::Table>();
        made->m_Item = Make("item", object);
        made->m_Item->AddComponent<Widget>();
        // An item starts with "on" hidden and "off" shown, so it looks unselected; Seen demands
        // that exactly one of the two is active.
        Make("on", made->m_Item.Get())->SetActive(false);
        Make("off", made->m_Item.Get());
        made->m_NeedClick = true;
        made->m_SelectObjName = "on";
        made->m_UnSelectObjName = "off";
        return made;
    }

    // The items that are seen, by name; the selected ones with a star. No two of them stand at one place.
    std::string Seen() const {
        std::string seen;
        std::set<float> places;
        for (SceneObject* item : tool->Owner().Children()) {
            if (!item->IsActive())
                continue;
            EXPECT_NE(item->Find("on")->IsActive(), item->Find("off")->IsActive());
            EXPECT_TRUE(places.insert(item->LocalPosition().x).second) << item->Name();
            seen += item->Name() + (item->Find("on")->IsActive() ? "* " : " ");
        }
        return seen;
    }
    void Tap(int item) const { WidgetTouches::Click(*tool->Owner().Child(item)); }

    GridTool* tool;
    CleanWorld world;
};

TEST_F(GridToolTest, ItemsAreKeptForTheNextTime) {
    tool->CreateAll(0);
    EXPECT_EQ(Seen(), "");
    tool->CreateAll(5);
    EXPECT_EQ(Seen(), "0* 1 2 3 4 ");
    Tap(1);
    EXPECT_EQ(Seen(), "0 1* 2 3 4 ");
    tool->CreateAll(3);
    EXPECT_EQ(Seen(), "0* 1 2 ");
    tool->CreateAll(5);
    EXPECT_EQ(Seen(), "0* 1 2 3 4 ");
    // The template began as a child of the table, yet no sixth child is left beside the five
    // items.
    EXPECT_EQ(tool->Owner().ChildCount(), 5);
}

TEST_F(GridToolTest, OneByOneItEndsWithAllOfThem) {
    // Two items are there at once, the others follow with time. The steps add up to 0.021 + 0.009
    // = 0.03 seconds, which brings just one more.
    tool->CreateAsyn(0, 2, 6);
    EXPECT_EQ(Seen(), "0 1 ");
    Frame::Step(0.021);
    Frame::Step(0.009);
    EXPECT_EQ(Seen(), "0 1 2 ");
    root->SetActive(false);
    Frame::Step(1);
    root->SetActive(true);
    tool->CreateAsyn(0, 2, 6);
    Frame::Step(0.03);
    tool->CreateAsyn(0, 2, 6); // while the one before still goes on
    for (int i = 0; i < 10; ++i)
        Frame::Step(0.02);
    // The star appears only now that all six are made; overlapping runs must not leave doubles,
    // which Seen would notice by their names or places.
    EXPECT_EQ(Seen(), "0* 1 2 3 4 5 ");
    Tap(2);
    EXPECT_EQ(Seen(), "0 1 2* 3 4 5 ");
    // Nothing has to be made for four items, so the surplus is hidden at once and the tapped item
    // 2 stays selected.
    tool->CreateAsyn(0, 2, 4);
    EXPECT_EQ(Seen(), "0 1 2* 3 ") << "they were there already";
    root->SetActive(false);
    tool->CreateAsyn(0, 2, 8);
    root->SetActive(true);
    EXPECT_EQ(Seen(), "0* 1 2 3 4 5 6 7 ") << "a hidden window has them all when it opens";
}

TEST_F(GridToolTest, OnceGivenUpItMakesNoMore) {
    tool->CreateAsyn(0, 2, 6);
    tool->OnDestory();
    for (int i = 0; i < 10; ++i)
        Frame::Step(0.02);
    // The two items already made stay in the table, although the tool's own list is emptied.
    EXPECT_EQ(tool->Owner().ChildCount(), 2);
    EXPECT_TRUE(tool->ListGrid().empty());
}

TEST_F(GridToolTest, AnInnerToolEndsTheSelectionOfTheOuterOne) {
    tool->CreateAll(2);
    GridTool* inner = MakeTool(tool->Owner().Child(1));
    // The link to the outer table lets a click in the inner one clear the selection outside, so no
    // star is left there.
    inner->m_UpperGrid = tool->GetComponent<engine::Table>();
    inner->CreateAll(2);
    WidgetTouches::Click(*inner->Owner().Child(1));
    EXPECT_EQ(Seen(), "0 1 ");
    EXPECT_TRUE(inner->Owner().Child(1)->Find("on")->IsActive());

    tool->Reset();
    inner->Owner().Child(0)->Find("on")->Destroy();
    Frame::Step(0);
    world.Expect("没有找到子物体");
    WidgetTouches::Click(*inner->Owner().Child(0));
    EXPECT_EQ(Seen(), "0 1 ") << "also when the look is missing";
}

TEST_F(GridToolTest, WithoutATemplateItSaysSoAndMakesNothing) {
    tool->m_Item = nullptr;
    // Announced before the step and CreateAll, as either may be what raises the message.
    world.Expect("没有在面板集成模版=====");
    Frame::Step(0);
    tool->CreateAll(3);
    EXPECT_EQ(tool->ListGrid().size(), 0u);
}

} // namespace client
