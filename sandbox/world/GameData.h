// What the server knows of the game besides its own state: the client's tables, and where one can walk.
#pragma once

#include <span>
#include <string>
#include <string_view>

#include "client/world/grid/WalkGrid.h"

namespace sandbox {

class GameData {
public:
    // Fills the tables from what the build has packed, unless a client in the same program has done so.
    static void LoadTables();

    // The ground of a place, by its row in SceneConfig. Where nobody has built the place yet, everything is free.
    static client::WalkGrid LoadGrid(int place);
    static bool IsBuilt(int place);
    static int DungeonOf(int place); // 0 is none
    static engine::Vector2 MiddleOf(int place);
    static engine::Vector2 EntranceOf(int place); // where a gate from outside leads, or else the middle

    // What players of that language read in place of an English text, or the text itself where nobody has translated
    // it, with the values in place of each {}.
    static std::string Translated(std::string_view text, std::span<const std::string> values, int language);
    // By the name that clients send to web gates; 0 when there is none.
    static int LanguageNamed(std::string_view name);
};

} // namespace sandbox
