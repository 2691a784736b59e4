/*
 * Checks where Grid, Table and ScreenAnchor put objects, in design pixels with y upwards. A layout
 * works at once on Reposition(), or in the next frame after RepositionLater() or its start, so the
 * tests step frames by hand and look before and after. The anchor places its object within the
 * call that changes its settings, the notch or the display.
 */
#include "engine/graphics/Camera.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/lists/Table.h"
#include "engine/widgets/ScreenAnchor.h"
#include "tests/engine/widgets/WidgetTest.h"

namespace engine {

namespace {

// Hidden children are listed too, and in child order, so sorting shows in the numbers and not in
// the order of the names.
std::string Places(const SceneObject& parent) {
    std::string places;
    for (const SceneObject* child : parent.Children())
        places += fmt::format("{}:{},{} ", child->Name(), child->LocalPosition().x, child->LocalPosition().y);
    return places;
}

} // namespace

TEST_F(WidgetTest, AGridPlacesItsCellsAlsoWhileHidden) {
    SceneObject* object = Make("grid", root);
    for (const char* name : {"item10", "item9", "off", "item1"})
        Make(name, object);
    object->Find("off")->SetActive(false);
    object->SetActive(false);
    auto* grid = object->AddComponent<Grid>();
    grid->cellWidth = 10;
    grid->cellHeight = 20;
    grid->limit = 2;
    // Two cells make a row. The hidden child takes none, so item1 is the third and starts the
    // second row at 0,-20.
    grid->Reposition();
    EXPECT_EQ(Places(*object), "item10:0,0 item9:10,0 off:0,0 item1:0,-20 ");
    // By name, digits count as numbers: item1, item9, item10. Letter by letter item10 would come
    // second, at 10,0.
    grid->order = LayoutOrder::ByName;
    object->SetActive(true);
    Frame::Step(0);
    EXPECT_EQ(Places(*object), "item10:0,-20 item9:10,0 off:0,0 item1:0,0 ") << "by itself when it starts";
    grid->skipInactive = false;
    grid->order = LayoutOrder::ByFunction;
    grid->isBefore = [](const SceneObject& a, const SceneObject& b) { return a.Name() > b.Name(); };
    grid->direction = GridDirection::Vertical;
    grid->RepositionLater();
    EXPECT_EQ(object->Child(0)->LocalPosition().y, -20) << "not yet";
    Frame::Step(0);
    EXPECT_EQ(Places(*object), "item10:10,0 item9:0,-20 off:0,0 item1:10,-20 ");
}

TEST_F(WidgetTest, ATableIsAsLargeAsItsWidgetsNeed) {
    SceneObject* object = Make("table", root);
    auto* table = object->AddComponent<Table>();
    table->columns = 2;
    table->padding = {5, 5};
    for (int i = 0; i < 3; ++i)
        Add(std::to_string(i), object)->SetSize(20 * (i + 1), 10 * (i + 1));
    // Column 0 is as wide as its widest widget, 60, plus 5 on both sides, so the second starts at
    // 70 + 5 = 75. The first row is 20 + 10 high, which puts the third widget's top at -30 - 5 =
    // -35.
    table->Reposition();
    std::string places;
    for (SceneObject* child : object->Children()) {
        Bounds box = WidgetBounds(*child, *object);
        places += fmt::format("{:.0f},{:.0f} ", box.min.x, box.max.y);
    }
    EXPECT_EQ(places, "5,-5 75,-5 5,-35 ");
}

TEST_F(WidgetTest, InnerLayoutsComeFirst) {
    SceneObject* outer = Make("outer", root);
    auto* table = outer->AddComponent<Table>();
    table->columns = 1;
    std::string order;
    table->onPlaced.Add([&](Layout*) { order += "outer "; });
    SceneObject* inner = Make("inner", outer);
    inner->AddComponent<Table>()->onPlaced.Add([&](Layout*) { order += "inner "; });
    Frame::Step(0);
    // Both tables placed themselves on starting, and those reports are dropped. The outer one is
    // then asked first, so the expected order can't come from the order of the calls.
    order.clear();
    table->RepositionLater();
    inner->GetComponent<Table>()->RepositionLater();
    Frame::Step(0);
    EXPECT_EQ(order, "inner outer ");
}

TEST_F(WidgetTest, AScreenAnchorLetsItsObjectMoveAfterwards) {
    SceneObject* object = Make("a", Make("group", root, 17, 0));
    auto* anchor = object->AddComponent<ScreenAnchor>();
    anchor->SetSide(ScreenSide::TopLeft);
    anchor->SetPixelOffset({88, -10});
    EXPECT_NEAR(object->LocalPosition().x, -640 + 88 - 17, 0.01f);
    EXPECT_NEAR(object->LocalPosition().y, 350, 0.01f);
    object->SetLocalPosition({0, 0, 0});
    Frame::Step(0);
    EXPECT_EQ(object->LocalPosition(), Vector3(0));
    // At this shape 1024 * 720 / 768 = 960 design pixels are visible, so the left edge lies at
    // -480.
    Display::SetSize(1024, 768);
    EXPECT_NEAR(object->LocalPosition().x, -480 + 88 - 17, 0.01f);
    Display::SetSize(1280, 720);
    anchor->SetEnabled(false);
    object->SetLocalPosition({0, 0, 0});
    anchor->SetEnabled(true);
    EXPECT_NEAR(object->LocalPosition().x, -640 + 88 - 17, 0.01f);

    // What hangs in something larger keeps its way to the edge as large; a notch takes the same from all.
    object->Parent()->SetLocalScale(Vector3(1.5f));
    // The offset of 88 grows with the parent to 132, the notch stays 40: -640 + 132 + 40 = -468.
    ScreenAnchor::SetNotch(40);
    Vector3 place = root->PointToLocal(object->Position());
    EXPECT_NEAR(place.x, -640 + 1.5f * 88 + 40, 0.01f);
    EXPECT_NEAR(place.y, 360 - 1.5f * 10, 0.01f);
    anchor->SetLeavesNotch(false);
    EXPECT_NEAR(root->PointToLocal(object->Position()).x, -640 + 1.5f * 88, 0.01f);
    ScreenAnchor::SetNotch(0);
    object->Parent()->SetLocalScale(Vector3(1));

    // A narrow screen shows the whole width of the design: its corner stays in the corner.
    Scene::FindComponents<Camera>().front()->halfHeight = 1.5f;
    // One unit is now 480 design pixels, so the camera shows 1.5 * 480 = 720 of them above the
    // middle instead of 480.
    root->GetComponent<UIRoot>()->SetManualHeight(960);
    anchor->SetPixelOffset({0, 0});
    EXPECT_NEAR(Scene::FindComponents<Camera>().front()->WorldToScreen(object->Position()).x, 0, 0.01f);
    EXPECT_NEAR(Scene::FindComponents<Camera>().front()->WorldToScreen(object->Position()).y, 720, 0.01f);
}

} // namespace engine
