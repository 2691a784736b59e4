// Whether what the tables put into places can stand there.
#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "client/world/grid/WalkGrid.h"

namespace tools {

// Mistakes as "file:line: what is wrong": people, gates and where they lead, and the rectangles in which monsters
// appear. Scenes without a grid are not looked at.
std::vector<std::string> MisplacedRows(const std::filesystem::path& tables,
                                       const std::map<int, client::WalkGrid>& grids);

// The music that the table SceneConfig has for a scene; none when there is no such row.
std::optional<int> MusicOf(const std::filesystem::path& tables, int scene);

} // namespace tools
