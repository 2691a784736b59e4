// Windows are written as Lua tables: every kind of widget must be reachable that way.
#include "engine/driver/WidgetDriver.h"
#include "engine/templates/TemplateText.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/inputs/DropDown.h"
#include "engine/widgets/inputs/Toggle.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/lists/ScrollView.h"
#include "tests/engine/widgets/WidgetTest.h"

namespace engine {

// Goes the whole way from text to a working window: the table is read into a template, copied
// under the root, given a frame, and then checked by its layout, its texts and a tap.
TEST_F(WidgetTest, AWindowIsWrittenAsText) {
    // The function cell writes one list row for each number, so the three rows differ only in name
    // and label.
    const std::string text = R"(
local function cell(i)
    return object("Cell" .. i) {
        Sprite { picture = "plain", kind = "Sliced", width = 100, height = 40, keepColliderFitted = true },
        DragScroll {},
        Button { pressedColor = { 1, 0, 0, 1 }, onClick = call("List", "ResetPosition") },
        object "Label" { Label { text = "Cell " .. i, fit = "GrowFreely", fontSize = 18, depth = 1,
                                 color = { 1, 0.8, 0.4, 1 }, effect = "Outline" } },
    }
end
return object "Window" {
    Panel { depth = 3, sortingOrder = 2 },
    Widget { width = 400, height = 300 },
    object "Frame" {
        Sprite { picture = "plain", leftEdge = { target = ref "Window", offset = 10 },
                 rightEdge = { target = ref "Window", share = 1, offset = -10 } },
    },
    object "List" {
        Panel { clips = true, clipSize = { 200, 100 } },
        ScrollView { axis = "Vertical" },
        object "Grid" { Grid { cellHeight = 50, limit = 1 }, cell(1), cell(2), cell(3) },
    },
    object "Choice" { DropDown { items = { { text = "one", value = 1 }, { text = "two", value = 2 } }, chosen = 1 } },
    object "Check" { position = { 0, 200 }, Widget { keepColliderFitted = true }, Toggle { group = 2, isOn = true } },
    object "Mover" { PositionTween { from = { 0, 0, 0 }, to = { 10, 0, 0 }, duration = 2, style = "PingPong" } },
})";
    SceneObject* read = ReadTemplate(text, "window.lua");
    SceneObject* window = Copy(*read, root);
    // The text names pictures but no atlas, so the sprites of the copy get theirs here.
    window->VisitComponentsBelow(ClassOf<Sprite>(), true,
                                 [&](Component& sprite) { static_cast<Sprite&>(sprite).SetAtlas(GetAtlas()); });
    // A frame without time lets edges and grid settle before sizes and places are read.
    Frame::Step(0);
    EXPECT_EQ(window->GetComponent<Panel>()->SortingOrder(), 2);
    // The edges hang on the window's, 10 inside on either side: 400 - 10 - 10.
    EXPECT_EQ(window->Find("Frame")->GetComponent<Sprite>()->Width(), 380);
    // One column of cells 50 high: the third lies two steps below the first.
    EXPECT_EQ(window->Find("List/Grid/Cell3")->LocalPosition().y, -100);
    EXPECT_EQ(WidgetDriver::Text("Window/List/Grid/Cell2"), "Cell 2");
    // chosen is a position counted from 0, not a value: the item with value 1 is "one".
    EXPECT_EQ(window->Find("Choice")->GetComponent<DropDown>()->ChosenText(), "two");
    EXPECT_TRUE(window->Find("Check")->GetComponent<Toggle>()->IsOn());
    int clicks = 0;
    // Added beside the call that the text put into the same list.
    window->Find("List/Grid/Cell1")->GetComponent<Button>()->onClick.Add([&](SceneObject*) { ++clicks; });
    WidgetDriver::Tap("Window/List/Grid/Cell1");
    EXPECT_EQ(clicks, 1);
    // The template is separate from the copy under the root and is destroyed by itself.
    read->Destroy();
}

} // namespace engine
