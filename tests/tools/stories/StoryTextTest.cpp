/*
 * Turns short story scripts into lists of steps and compares these, or the mistakes told, with
 * what is expected. StoryText::Read does the parsing and needs no file on disk, as it gets the
 * text and the name apart. Missing and IdleBoxes then hold a story against tables and bundles, for
 * which the last test writes tables into a temporary folder.
 */
#include "tools/stories/StoryText.h"

#include <gtest/gtest.h>

#include "engine/files/Files.h"
#include "tests/support/TemporaryFolders.h"

namespace tools {

namespace {

// Number and name of the story are taken from this: 7 and "test".
constexpr const char* file = "stories/7_test.story.lua";

TEST(StoryText, EachWordIsAStep) {
    StoryText story = StoryText::Read(R"(again()
hide_windows()
actor("Rowan", 301, { 1, 2 }, 90)
camera({ 0, 5, 0 }, { 5, 0, 0 }, 2)
say { Rowan = 11 }
walk("Rowan", { 1, 0.5, 2 })
effect(24, { on = "Rowan", name = "glow" })
effect_end("glow")
leave("Rowan")
dark(0.5)
camera_back()
show_windows())",
                                      file);
    // again() sets the loop in the header and leaves no step of its own.
    EXPECT_EQ(story.header.id, 7);
    EXPECT_EQ(story.header.name, "test");
    EXPECT_TRUE(story.header.loop);
    std::string steps;
    for (const client::StoryNodeHeader& node : story.nodes)
        steps += node.type + " " + node.text + "\n";
    // A point of two numbers gets height 0, so { 1, 2 } becomes 1,0,2. The camera looks from 0,5,0
    // to 5,0,0, as far down as along x, which gives 45 and 90 degrees. Steps without text keep the
    // blank after their type.
    EXPECT_EQ(steps, R"(ST_UI_Close 
ST_Model_Create Rowan|301|1,0,2|0,90,0|0
ST_Camera_Move 0,5,0|45,90,0|2|2
ST_Model_Speaking Rowan|11
ST_Model_Move Rowan|1,0.5,2|4|Run
ST_Fx_Once glow|24|false|true|Rowan|0,0,0|0,0,0|0,0,0|0
ST_Fx_Destroy glow
ST_Model_Destroy Rowan
ST_FadeBlack 0.5
ST_Camera_Normal 
ST_UI_Open 
)");
}

TEST(StoryText, MistakesAreToldWithTheirPlace) {
    struct {
        const char *text, *mistake;
    } cases[] = {
        {"wait(1)\nwaltz(2)", ":2: stories know no word 'waltz'"},
        {"wait()", ":1: bad argument #1 to 'wait' (number expected, got no value)"},
        {"wait(-1)", ":1: -1 is too little or too much here"},
        {"say(\"Rowan\", 1)", ":1: there is no actor 'Rowan' on the stage"},
        {"say {}", ":1: nobody says anything here"},
        {"actor(\"Rowan\", 301, { 1 })", ":1: here goes a point, { x, z } or { x, y, z }"},
        {"actor(\"R|n\", 301, { 1, 1 })", ":1: 'R|n' is no name: it is empty or has a comma or a bar"},
        {"actor(\"A\", 1, { 1, 1 })\nleave(\"A\")\nrest(\"A\")", ":3: there is no actor 'A' on the stage"},
        {"actor(\"A\", 1, { 1, 1 })\nwalk(\"A\", { 1, 1 }, 3, \"Waltz\")", ":2: there is no clip 'Waltz' in EAnimName"},
        {"effect(24, { glows = true })", ":1: effects have at, on, offset, turn, name and wait, but no 'glows'"},
        {"effect_end(\"glow\")", ":1: there is no effect 'glow' to end"},
        {"wait(1)\nhide_windows()\nwait(1)", ":2: no show_windows() brings the windows back"},
        {"camera({ 0, 1, 0 }, { 1, 0, 0 }, 1)", ":1: no camera_back() brings the camera back"},
        {"", ":1: nothing happens in this story"},
    };
    // The whole message is compared, file name included. A mistake about something left open is
    // told at the line that opened it, such as 2 for hide_windows(), not at the end of the text.
    for (const auto& [text, mistake] : cases) {
        try {
            StoryText::Read(text, file);
            ADD_FAILURE() << text;
        } catch (const StoryError& error) {
            EXPECT_EQ(error.what(), std::string(file) + mistake);
        }
    }
    // The text is fine here; it is the file name without a number that is refused.
    EXPECT_THROW(StoryText::Read("wait(1)", "stories/arrival.story.lua"), StoryError);
}

TEST(StoryText, WhatItNeedsMustBeThere) {
    engine::TemporaryFolders folders;
    engine::Files::Write(folders.Root() + "/XCfgDialog.tsv", "id int\tcontent string\n11\tHello.\n");
    StoryText story = StoryText::Read("actor(\"A\", 301, { 1, 1 })\nsay(\"A\", 11)\ntalk(12)\neffect(5, {})", file);
    std::vector<std::string> missing =
        story.Missing(folders.Root(), [](const std::string& bundle) { return bundle == "model/model_301"; });
    EXPECT_EQ(missing, (std::vector<std::string>{std::string(file) + ":3: XCfgDialog has no line 12",
                                                 std::string(file) + ":4: there is no effect/effect_5"}));
    // Row 2 triggers story 7, which is in the given set; row 3 asks for 8, which isn't.
    engine::Files::Write(folders.Root() + "/XCfgStoryTrigger.tsv", "sceneid int\tid int\n1003\t7\n1003\t8\n");
    EXPECT_EQ(StoryText::IdleBoxes(folders.Root(), {7}),
              std::vector{folders.Root() + "/XCfgStoryTrigger.tsv:3: there is no story 8"});
}

} // namespace

} // namespace tools
