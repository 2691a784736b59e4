// Whether what the tables put into places can stand there.
#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "client/world/grid/WalkGrid.h"

namespace tools {

// Mistakes as "file:line: what is wrong": people, gates and where they lead, where quests send players, and the
// rectangles in which monsters appear. A grid is open only where one gets to. Scenes without a grid are not looked at.
std::vector<std::string> MisplacedRows(const std::filesystem::path& tables,
                                       const std::map<int, client::WalkGrid>& grids);

// A place that players see as a painting: where its tiles begin among all that there are, and how many it has.
struct Painting {
    int firstTile = 0;
    int columns = 0;
    int rows = 0;

    // The number of a tile's picture.
    int TileAt(int column, int row) const { return firstTile + row * 256 + column; }
};

inline constexpr const char* paintings = "XCfgScene2D.tsv";

// From that table; none when the scene has no row there. Throws a TableError.
std::optional<Painting> PaintingOf(const std::filesystem::path& tables, int scene);

// The music that the table SceneConfig has for a scene; none when there is no such row.
std::optional<int> MusicOf(const std::filesystem::path& tables, int scene);

} // namespace tools
