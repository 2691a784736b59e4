/*
 * Checks how SpreadOverHeight() fits a window drawn for one screen height to a taller one. Of the
 * extra height the frame and the clipped lists take all, other parts move up or down by half, and
 * some stay as they are. The window is read from a Lua template and copied for each run, and a
 * table gives the y and height expected at each path.
 */
#include "engine/widgets/TallLayout.h"

#include "engine/templates/TemplateText.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"
#include "tests/engine/widgets/WidgetTest.h"

namespace engine {

// Drawn for 720, on a screen of 960: 120 more above and below.
TEST_F(WidgetTest, AWindowTakesTheHeightOfTheScreen) {
    SceneObject* read = ReadTemplate(R"(
local function row(i, y) return object("Row" .. i) { position = { 0, y }, Widget { width = 300, height = 60 } } end
return object "Window" {
    object "Frame" { Sprite { kind = "Sliced", width = 900, height = 628 } },
    object "Picture" { Sprite { width = 400, height = 500 } },
    object "Title" { position = { -300, 260 }, Widget { width = 200, height = 48 } },
    object "Rows" { row(1, 180), row(2, -160), row(3, -230) },
    object "List" {
        position = { 0, 10 }, Panel { clips = true, clipSize = { 400, 400 } }, ScrollView {},
        object "Grid" { position = { 0, 170 } },
    },
    object "Points" {
        position = { 0, 210 }, scale = 2,
        Panel { clips = true, clipSize = { 200, 200 }, clipCenter = { 0, -100 } }, ScrollView {},
    },
    object "Sample" { active = false, Widget { width = 300, height = 60 } },
    object "Goods" {
        position = { 0, -150 }, object "List" { Panel { clips = true, clipSize = { 400, 300 } }, ScrollView {} },
        object "Sample" { active = false, Widget { width = 300, height = 200 } },
    },
    object "Heading" {
        object "Words" { position = { 300, -165 }, Widget { width = 200, height = 28 } },
        object "Line" { position = { 300, -182 }, Widget { width = 200, height = 2 } },
    },
    object "Buttons" { object "Go" { position = { 300, -250 }, Widget { width = 200, height = 68 } } },
    object "Price" { position = { 300, -190 }, HangsAt { side = "Top" }, Widget { width = 200, height = 32 } },
    object "Question" {
        active = false, Panel { depth = 30 }, object "Box" { Sprite { kind = "Sliced", width = 560, height = 420 } },
    },
})",
                                     "window.lua");
    // The template is copied and not spread itself, because the further copies below must start
    // from the drawn values.
    SceneObject* window = Copy(*read, root);
    SpreadOverHeight(*window, 720, 960);
    struct Case {
        const char* path;
        float y;
        int height;
    };
    // Of the 240 more, Frame takes all, 628 + 240 = 868, and Title rises by half, 260 + 120 = 380.
    // Rows and Heading rise as groups, so Row3 goes from -230 to -110 although it lies below the
    // middle. Go sinks to -370, while Price hangs at the top and rises to -70. A height of 0 means
    // that the height isn't checked.
    for (const Case& part : {Case{"Frame", 0, 868},
                             {"Picture", 0, 500},
                             {"Title", 380, 48},
                             {"Rows/Row1", 300, 60},
                             {"Rows/Row3", -110, 60},
                             {"List", 10, 0},
                             {"List/Grid", 290, 0},
                             {"Points", 330, 0},
                             {"Sample", 0, 60},
                             {"Goods/Sample", 0, 200},
                             {"Heading/Words", -45, 28},
                             {"Heading/Line", -62, 2},
                             {"Buttons/Go", -370, 68},
                             {"Price", -70, 32},
                             {"Question/Box", 0, 420}}) {
        // Find() has to reach hidden objects too, as Sample and Question are inactive.
        const SceneObject* object = window->Find(part.path);
        EXPECT_EQ(object->LocalPosition().y, part.y) << part.path;
        if (part.height)
            EXPECT_EQ(object->GetComponent<Widget>()->Height(), part.height) << part.path;
    }
    EXPECT_EQ(window->Find("List")->GetComponent<Panel>()->ClipSize().y, 640);
    // Points is scaled by 2, so 240 more are 120 of its own units and 200 becomes 320. The centre
    // sinks by half of that, from -100 to -160, which keeps the upper edge at -160 + 160 = 0.
    EXPECT_EQ(window->Find("Points")->GetComponent<Panel>()->ClipSize().y, 320);
    EXPECT_EQ(window->Find("Points")->GetComponent<Panel>()->ClipCenter().y, -160)
        << "its upper edge stays at its point";

    SceneObject* question = Copy(*read->Find("Question"), root);
    SpreadOverHeight(*question, 720, 960);
    EXPECT_EQ(question->Find("Box")->GetComponent<Widget>()->Height(), 420) << "no window";
    SceneObject* same = Copy(*read, root);
    // Equal heights leave nothing to share out, so the title keeps its drawn place.
    SpreadOverHeight(*same, 720, 720);
    EXPECT_EQ(same->Find("Title")->LocalPosition().y, 260);
    read->Destroy();
}

} // namespace engine
