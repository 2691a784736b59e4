/*
 * Looks up rows of the game's tables and holds them against the walk grids of the scenes.
 * MisplacedRows runs a Checker, which first learns which scene borrows whose map, then goes
 * through people, gates, quests and monsters and gathers a line of text for each mistake.
 * PaintingOf and MusicOf are separate lookups that return the first row of a scene. All of them
 * read cells through TableRow.
 */
#include "tools/places/PlaceChecks.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include <fmt/format.h>

#include "tools/tables/TableError.h"
#include "tools/tables/TableText.h"

namespace tools {

namespace fs = std::filesystem;

using client::WalkGrid;

namespace {

// Reads a cell's raw bytes as a number. A column that isn't there, or a cell of another size than
// T, gives 0 and no error.
struct TableRow {
    const TableText& table;
    const TableText::Row& row;

    template <class T>
    T Get(std::string_view column) const {
        T value{};
        int place = table.Find(column);
        if (place >= 0 && row.cells[static_cast<size_t>(place)].size() == sizeof(T))
            std::memcpy(&value, row.cells[static_cast<size_t>(place)].data(), sizeof(T));
        return value;
    }
    int Whole(std::string_view column) const { return Get<int32_t>(column); }
    float Number(std::string_view column) const { return Get<float>(column); }
};

class Checker {
public:
    Checker(const fs::path& tables, const std::map<int, WalkGrid>& grids) : m_tables(tables), m_grids(grids) {}

    std::vector<std::string> Run() {
        // Has to come first: GridOf needs m_maps to find the grid for the checks below.
        ForEach("SceneConfig", [&](const Row& row) {
            int scene = row.Whole("ScenceId"), same = row.Whole("ConfigId");
            // A scene 12 with ConfigId 5 is checked on the grid of scene 5; with ConfigId 0 it has
            // its own.
            m_maps[scene] = same > 0 ? same : scene;
        });
        ForEach("RefreshNpc", [&](const Row& row) { CheckPoint(row, "SceneId", "Posx", "Posy", "this person"); });
        ForEach("RefreshTeleport", [&](const Row& row) {
            CheckPoint(row, "SceneId", "Posx", "Posy", "this gate");
            CheckPoint(row, "ToSceneId", "ToPosx", "ToPosy", "whoever comes out of this gate");
        });
        ForEach("XCfgQuest", [&](const Row& row) { CheckPoint(row, "place", "x", "z", "whoever has this quest"); });
        ForEach("RefreshMonster", [&](const Row& row) { CheckRectangle(row); });
        return std::move(m_mistakes);
    }

private:
    // Holds a reference to the checker's list, which lets the const checks add to it. It refers to
    // the table as well, so it must not outlive the step of ForEach that made it.
    struct Row : TableRow {
        std::vector<std::string>& mistakes;

        void Tell(const std::string& mistake) const {
            mistakes.push_back(fmt::format("{}:{}: {}", table.file.string(), row.line, mistake));
        }
    };

    template <class Check>
    void ForEach(const char* name, Check check) {
        fs::path file = m_tables / (std::string(name) + ".tsv");
        if (!fs::exists(file))
            return;
        TableText table = TableText::Read(file);
        for (const TableText::Row& row : table.rows)
            check(Row{{table, row}, m_mistakes});
    }

    // A scene that SceneConfig doesn't list stands for itself. Null means that there is no grid,
    // and the callers then skip the row.
    const WalkGrid* GridOf(int scene) const {
        auto map = m_maps.find(scene);
        auto grid = m_grids.find(map == m_maps.end() ? scene : map->second);
        return grid == m_grids.end() ? nullptr : &grid->second;
    }

    void CheckPoint(const Row& row, const char* sceneColumn, const char* xColumn, const char* zColumn,
                    const char* who) const {
        int scene = row.Whole(sceneColumn);
        float x = row.Number(xColumn), z = row.Number(zColumn);
        const WalkGrid* grid = GridOf(scene);
        if (grid && !grid->CanStand(x, z))
            row.Tell(fmt::format("{} would stand at {}, {} in {}, where nobody can walk", who, x, z, scene));
    }

    void CheckRectangle(const Row& row) const {
        constexpr int cellsForEach = 4;
        int scene = row.Whole("SceneId"), count = row.Whole("Count");
        const WalkGrid* grid = GridOf(scene);
        if (!grid)
            return;
        auto [left, right] = std::minmax({row.Number("Mapx1"), row.Number("Mapx2")});
        auto [low, high] = std::minmax({row.Number("Mapy1"), row.Number("Mapy2")});
        int cells = 0, open = 0;
        // Tests the middles of cells: from 10 to 13 these are 10.5, 11.5 and 12.5. A rectangle
        // without width, 10 to 10, still gets the column at 10.5. The corners may come in either
        // order.
        for (float x = std::floor(left) + 0.5f; x < std::max(right, left + 1); ++x) {
            for (float z = std::floor(low) + 0.5f; z < std::max(high, low + 1); ++z, ++cells)
                open += grid->CanStand(x, z);
        }
        // Both must hold: half of the cells are open, and each monster has four. In 36 cells, 18
        // open ones pass the first test, but 5 monsters need 20.
        if (open * 2 < cells || open < count * cellsForEach)
            row.Tell(fmt::format("{} monsters have {} free cells of {} in {}: too few", count, open, cells, scene));
    }

    const fs::path& m_tables;
    const std::map<int, WalkGrid>& m_grids;
    std::map<int, int> m_maps; // the scene whose map each scene uses
    std::vector<std::string> m_mistakes;
};

} // namespace

std::vector<std::string> MisplacedRows(const fs::path& tables, const std::map<int, WalkGrid>& grids) {
    return Checker(tables, grids).Run();
}

std::optional<Painting> PaintingOf(const fs::path& tables, int scene) {
    constexpr int tilesOfOne = 65536;
    if (!fs::exists(tables / paintings))
        return std::nullopt;
    TableText table = TableText::Read(tables / paintings);
    for (const TableText::Row& row : table.rows) {
        TableRow cells{table, row};
        if (cells.Whole("SceneId") != scene)
            continue;
        int columns = cells.Whole("MapWidth"), rows = cells.Whole("MapHeight");
        if (std::min(columns, rows) < 1 || std::max(columns, rows) > 256)
            throw TableError(
                fmt::format("{}:{}: a painting has 1 to 256 tiles each way", table.file.string(), row.line));
        // TileAt goes on by 256 with each row, so a painting of 256 by 256 just fills its 65536
        // numbers and can't run into the next ResId. ResId 2 begins at 131072, and its tile at
        // column 3, row 1 is 131331.
        return Painting{cells.Whole("ResId") * tilesOfOne, columns, rows};
    }
    return std::nullopt;
}

std::optional<int> MusicOf(const fs::path& tables, int scene) {
    TableText table = TableText::Read(tables / "SceneConfig.tsv");
    for (const TableText::Row& row : table.rows) {
        if (TableRow{table, row}.Whole("ScenceId") == scene)
            return TableRow{table, row}.Whole("Music");
    }
    return std::nullopt;
}

} // namespace tools
