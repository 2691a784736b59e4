// A story as text: `content/stories/1_arrival.story.lua` is story 1. The packer makes the records from it that the
// client plays (client/stories/records/StoryHeader.h).
//
// The text is Lua. Each word is a step, and they run one after another. Most end at once; the others say what they wait
// for. x runs to the east, z to the north. A POINT is { x, z } on the ground, or { x, y, z }:
//
//   again()                              it may be watched any number of times
//
//   hide_windows(), show_windows()       all that hangs at the edges of the screen
//   camera(FROM, AT, 2)                  glides to a point and looks at another one; waits those seconds. Without them
//                                        it is there at once
//   camera_back()                        to the player's side
//   shake()                              shakes the camera; waits 1.5 seconds
//   dark(1)                              a black screen, under which the next steps begin; waits those seconds
//   wait(2)                              seconds
//   talk(2101)                           a line of the table XCfgDialog and all that follow it there; the player taps
//                                        through them
//
//   actor("Rowan", 301, POINT, 90, 1.2)  comes in: model, place, heading, size; waits until he is there. Players read
//                                        his name; Translations.tsv has it in other languages
//   say("Rowan", 2102)                   a line over his head; waits as long as it stays
//   say { Rowan = 2102, Mira = 2103 }    both at once
//   walk("Rowan", POINT, 4, "Run")       at so many units a second, with a clip of EAnimName; waits until he is there
//   face("Rowan", POINT)
//   play("Rowan", "attack1", 2)          a clip of his model; waits those seconds
//   play_on("Rowan", "sit")              the same clip again and again
//   rest("Rowan")                        and no more
//   leave("Rowan")                       goes; at the end of the story all do
//
//   effect(24101, { at = POINT, wait = 1 })        plays once; `turn` are angles
//   effect(24201, { on = "Rowan", name = "aura" }) stays; `offset` is from his middle
//   effect_end("aura")                             at the end of the story all do
//
//   player_walk(POINT)                   waits until he is there
//   player_face(POINT)
//
// `play`, `play_on`, `rest` and `leave` take { "Rowan", "Mira" }, too. Windows that were hidden and a camera that has
// left the player must be brought back.
#pragma once

#include <filesystem>
#include <functional>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "client/stories/records/StoryHeader.h"
#include "tools/tables/Translations.h"

namespace tools {

// A mistake in a story, told as "file:line: what is wrong".
class StoryError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

struct StoryText {
    client::StoryHeader header;
    std::vector<client::StoryNodeHeader> nodes;

    // What must be there for it to play.
    struct Need {
        std::string bundle; // or, for a line, empty
        int dialog = 0;
        std::string where; // in the text
    };
    std::vector<Need> needs;

    // Throws a StoryError. With translations, the actors have their names out of those.
    static StoryText Read(std::string_view text, const std::string& file, const Translations* translations = nullptr);
    std::vector<uint8_t> Write() const;
    // Models, effects and lines that aren't there, as "file:line: what is wrong".
    std::vector<std::string> Missing(const std::filesystem::path& tables,
                                     const std::function<bool(const std::string& bundle)>& exists) const;
    // The same of boxes whose stories aren't there.
    static std::vector<std::string> IdleBoxes(const std::filesystem::path& tables, const std::set<int>& stories);

    static constexpr std::string_view ending = ".story.lua";
};

} // namespace tools
