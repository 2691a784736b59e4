/*
 * Turns the text of a place into light maps, ground and water, placed models and a walk grid, and
 * makes a scene of them. Builder places the things and sorts them by cell, lights each cell into
 * m_ground and its things, cuts light maps from that, and makes the land with coordinates into
 * those maps. Cells are numbered column by column, and this numbering links the steps. Light,
 * pictures and ground go through the PlaceCache under digests of their input. MakeScene later
 * finds the finished assets by their names.
 */
#include "tools/places/PlaceBuilder.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <fstream>

#include <fmt/format.h>
#include <glm/gtc/matrix_transform.hpp>

#include "client/toolbox/scene/SceneTerrain.h"
#include "engine/bundles/ByteStream.h"
#include "engine/data/Digest.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "engine/graphics/textures/LightMaps.h"
#include "engine/objects/SceneObject.h"
#include "engine/physics/MeshCollider.h"
#include "tools/places/PlaceChecks.h"
#include "tools/places/WalkArea.h"
#include "tools/places/Workers.h"

namespace tools {

namespace fs = std::filesystem;

using client::ScenePlacement;
using client::WalkGrid;
using engine::Bounds;
using engine::BundleObject;
using engine::Matrix4;
using engine::MeshData;
using engine::Picture;
using engine::Vector4;

namespace {

constexpr float beyond = PlaceText::beyond;
constexpr int pixelsPerUnit = 10; // of the ground's light
constexpr int cellPixels = static_cast<int>(Land::cell) * pixelsPerUnit;
constexpr int cellsInMap = 7;        // a light map reaches over so many cells each way
constexpr int cornerMapWidth = 1024; // of the light on things, a pixel for each corner
constexpr int cornerMapMostRows = 128;
constexpr float shadeReach = 7; // nobody sees the shade of what is farther away

struct Thing {
    // Points into the things of Builder's m_text, which must not change while this is in use.
    const PlaceText::Thing* text;
    Standing standing;
    Vector3 position{0};
    Vector2 cell{0}; // where its light is made
    // Three bytes for each corner, piece after piece in the model's order; KeepLight fills it and
    // PlaceCorners reads it.
    std::vector<uint8_t> light;
    bool IsOnMap(const Vector2& size) const {
        return position.x >= 0 && position.z >= 0 && position.x < size.x && position.z < size.y;
    }
};

// As light maps hold it: 2 is the brightest.
uint8_t LightByte(float light, float step) {
    // The last limit is needed because rounding to a step can pass 255: light 2 with step 4 gives
    // 63.75, rounded to 64, and so 256, which does not fit a byte. Light 1 gives 128 with step 1
    // and with step 4.
    return static_cast<uint8_t>(std::min(std::round(std::clamp(light, 0.0f, 2.0f) * 127.5f / step) * step, 255.0f));
}

class Builder {
public:
    // The text is read first, then the heights are made from it, then the land from both. Content
    // and cache are kept as references and must outlive the builder.
    Builder(const fs::path& content, const std::string& file, PlaceCache& cache)
        : m_content(content), m_cache(cache), m_text(PlaceText::Read(content, file)), m_heights(m_text),
          m_land(m_text, m_heights) {
        Vector2 size = (m_text.size + 2 * beyond) / Land::cell;
        m_columns = static_cast<int>(std::ceil(size.x));
        m_rows = static_cast<int>(std::ceil(size.y));
    }

    // The order matters: PlaceThings fills the lamps and cells that MakeLight reads, MakeMaps
    // needs the finished light and sets m_mapRows for MakeLand, and MakeBlock reads the grid of
    // MakeGrid. A stage brings its own objects, so it gets a grid of one cell and neither road nor
    // block. The result is moved out at the end, so a builder runs only once.
    BuiltPlace Run() {
        m_result.files = m_text.files;
        CheckMusic();
        m_result.sun = m_text.sun;
        m_result.painting = m_text.painting;
        PlaceThings();
        MakeLight();
        MakeMaps();
        MakeLand();
        if (m_text.stage) {
            m_result.objects = m_text.stage->objects;
            m_result.grid = WalkGrid(1, 1);
        } else {
            MakeGrid();
            MakeRoad();
            MakeBlock();
        }
        return std::move(m_result);
    }

private:
    // The client takes it from the table.
    void CheckMusic() {
        const std::string table = "tables/SceneConfig.tsv";
        if (m_text.music == 0 || !fs::exists(m_content / table))
            return;
        // Counted among the files of the place even when both agree. A scene that the table does
        // not know is no error.
        m_result.files.insert(table);
        std::optional<int> music = MusicOf(m_content / "tables", PlaceText::SceneOf(m_text.file));
        if (music && *music != m_text.music)
            throw PlaceError(fmt::format("{}: this place has music {}, in the table SceneConfig it has {}",
                                         m_text.musicWhere, m_text.music, *music));
    }

    size_t CellCount() const { return static_cast<size_t>(m_columns * m_rows); }
    // Undoes column * m_rows + row. With 10 rows, cell 23 is column 2, row 3, and its corner lies
    // at (16, 24) less beyond on each axis.
    Vector2 CornerOf(size_t cell) const {
        return Vector2(static_cast<int>(cell) / m_rows, static_cast<int>(cell) % m_rows) * Land::cell - beyond;
    }

    // Whether any of it is ever seen.
    bool IsMade(size_t cell) const {
        constexpr float half = Land::cell / 2;
        Vector2 corner = CornerOf(cell);
        constexpr float southAndWest = -12; // players look north-east, and see no further back
        if (m_text.painting)                // the picture ends before the map does
            return std::min(corner.x, corner.y) + Land::cell > 0 && std::max(corner.x, corner.y) < m_text.size.x;
        // The far edge of the cell has to pass -12 on both axes: a corner at -16 ends at -8 and is
        // made, one at -24 ends at -16 and is not. North and east have no limit.
        if (!m_text.stage)
            return std::min(corner.x, corner.y) + Land::cell > southAndWest;
        for (Vector2 point : {Vector2(0), {half, half}, {0, Land::cell}, {Land::cell, 0}, Vector2(Land::cell)}) {
            if (m_text.stage->where->At(corner.x + point.x, corner.y + point.y) > 0)
                return true;
        }
        return false;
    }

    // --- Things ---

    std::shared_ptr<const SceneModel> ModelOf(const PlaceText::Thing& thing) {
        // A reference into the map, so the model read below is kept there and the next thing that
        // uses it finds it at once. A missing or empty file leaves it null and ends in the same
        // error as a file that is no model.
        std::shared_ptr<const SceneModel>& model = m_models[thing.model];
        if (model)
            return model;
        std::string file = fmt::format("scenemodel/scenemodel_{}.glb", thing.model);
        std::ifstream stream(m_content / file, std::ios::binary);
        std::vector<uint8_t> bytes{std::istreambuf_iterator<char>(stream), {}};
        if (!bytes.empty())
            model = SceneModel::Read(bytes, file);
        if (!model)
            throw PlaceError(fmt::format("{}: there is no model in content/{}", thing.where, file));
        m_result.files.insert(file);
        return model;
    }

    void PlaceThings() {
        for (const PlaceText::Thing& text : m_text.things) {
            Thing thing;
            thing.text = &text;
            thing.standing.model = ModelOf(text);
            // The height is that of the sunken model; MakeGrid adds the sink again to get back to
            // the ground.
            thing.position = {text.place.x, m_heights.At(text.place.x, text.place.y) - text.sink, text.place.y};
            Matrix4 pose = glm::translate(Matrix4(1), thing.position);
            pose = glm::rotate(pose, glm::radians(text.heading), Vector3(0, 1, 0));
            thing.standing.toWorld = glm::scale(pose, Vector3(text.size));
            thing.standing.bounds = thing.standing.model->bounds.Transformed(thing.standing.toWorld);
            if (text.lamp) {
                // A lamp is given in the model's space and moves with it, but its reach does not
                // grow with the size. It is kept even if its thing is erased below, so it can
                // still light cells nearby that are made.
                Lamp lamp = *text.lamp;
                lamp.position = Vector3(thing.standing.toWorld * Vector4(lamp.position, 1));
                m_lamps.push_back(lamp);
            }
            m_things.push_back(std::move(thing));
        }
        // Neighbours stand beside each other in the light maps, so that a change reaches few of them.
        auto cellOf = [this](const Thing& thing) {
            int column = static_cast<int>((thing.position.x + beyond) / Land::cell);
            int row = static_cast<int>((thing.position.z + beyond) / Land::cell);
            return static_cast<size_t>(std::clamp(column, 0, m_columns - 1) * m_rows + std::clamp(row, 0, m_rows - 1));
        };
        std::erase_if(m_things, [&](const Thing& thing) { return !IsMade(cellOf(thing)); });
        // Stable, so that things in one cell keep the order of the text, and the same text gives
        // the same bytes.
        std::stable_sort(m_things.begin(), m_things.end(),
                         [&](const Thing& a, const Thing& b) { return cellOf(a) < cellOf(b); });
        // From here on m_things must neither grow nor be sorted again: m_thingsOf, the blockers
        // and the barriers all point into it.
        m_thingsOf.resize(CellCount());
        for (Thing& thing : m_things)
            m_thingsOf[cellOf(thing)].push_back(&thing);
    }

    // --- Light ---

    void MakeLight() {
        m_ground = Picture(m_columns * cellPixels, m_rows * cellPixels);
        // Apart from the cache, each cell writes only its own square of m_ground and the light of
        // its own things, so the order in which cells are done does not matter.
        ForEach(CellCount(), [this](size_t cell) { LightCell(cell); });
    }

    // All that the light of a cell depends on.
    struct Surroundings {
        std::vector<float> heights; // of the ground, for each pixel
        std::vector<const Standing*> blockers;
        std::vector<Lamp> lamps;
        // The key in the cache. Whatever else LightOf comes to depend on must go into it, or old
        // light is found for changed input.
        std::string digest;
    };

    void LightCell(size_t cell) {
        if (!IsMade(cell))
            return;
        Surroundings around = SurroundingsOf(cell);
        KeepLight(cell, m_cache.Get("light " + around.digest, [&] { return LightOf(cell, around); }));
    }

    Vector2 MiddleOfPixel(size_t cell, int x, int z) const {
        return CornerOf(cell) + (Vector2(x, z) + 0.5f) / static_cast<float>(pixelsPerUnit);
    }

    Surroundings SurroundingsOf(size_t cell) const {
        Surroundings around;
        Bounds bounds;
        for (int z = 0; z < cellPixels; ++z) {
            for (int x = 0; x < cellPixels; ++x) {
                Vector2 place = MiddleOfPixel(cell, x, z);
                around.heights.push_back(m_heights.At(place.x, place.y));
                bounds.Add({place.x, around.heights.back(), place.y});
            }
        }
        // Things rise above the ground's box or reach out of it, and what shades those parts has
        // to be found as well.
        for (const Thing* thing : m_thingsOf[cell])
            bounds.Add(thing->standing.bounds);
        Bounds near = bounds;
        near.min -= Vector3(shadeReach);
        near.max += Vector3(shadeReach);

        engine::ByteWriter all;
        all.Put(around.heights.data(), around.heights.size() * sizeof(float));
        // The corners of these things are lit in this order, so their poses go in apart from the
        // blockers. The digests of their models follow in the next loop, since the things
        // themselves lie within near.
        for (const Thing* thing : m_thingsOf[cell])
            all.Write(thing->standing.toWorld);
        for (const Thing& thing : m_things) {
            if (!thing.standing.bounds.Overlaps(near))
                continue;
            around.blockers.push_back(&thing.standing);
            all.Put(thing.standing.model->digest.data(), thing.standing.model->digest.size());
            all.Write(thing.standing.toWorld);
        }
        for (const Lamp& lamp : m_lamps) {
            // Compared with the cell's own box, not the widened one, since LightOn gives nothing
            // beyond a lamp's reach.
            if (!Bounds::Around(lamp.position, Vector3(lamp.reach * 2)).Overlaps(bounds))
                continue;
            around.lamps.push_back(lamp);
            // Taken as raw bytes, so Lamp must stay plain numbers: a pointer in it could change
            // the key from run to run.
            all.Put(&lamp, sizeof(lamp));
        }
        const PlaceText::Sun& sun = m_text.sun;
        // These are the parts of the sun that LightOn reads. The depth is written as three equal
        // numbers only to fit the list.
        for (const Vector3& part : {sun.sun, sun.color, sun.sky, sun.bounce, Vector3(sun.depth)})
            all.Write(part);
        around.digest = engine::Md5(all.bytes);
        return around;
    }

    // Three bytes for each pixel of the ground, then for each corner of the things.
    std::vector<uint8_t> LightOf(size_t cell, const Surroundings& around) const {
        std::vector<LitPoint> points;
        for (size_t i = 0; i < around.heights.size(); ++i) {
            // Undoes the loops of SurroundingsOf, where x runs fastest: entry 165 is x = 5, z = 2.
            Vector2 place = MiddleOfPixel(cell, static_cast<int>(i) % cellPixels, static_cast<int>(i) / cellPixels);
            points.push_back({{place.x, around.heights[i], place.y}, m_heights.NormalAt(place.x, place.y)});
        }
        std::vector<float> shines(points.size());
        for (const Thing* thing : m_thingsOf[cell])
            AddCorners(thing->standing, points, shines);
        std::vector<Vector3> lit = LightOn(points, m_text.sun, around.lamps, around.blockers);
        std::vector<uint8_t> bytes;
        for (size_t i = 0; i < lit.size(); ++i) {
            // Shine pulls the light towards 1, which shows the colour as it is; the ground has a
            // shine of 0 throughout.
            Vector3 value = lit[i] * (1 - shines[i]) + shines[i];
            // Between corners nobody sees steps, and coarse ones pack better.
            float step = i < around.heights.size() ? 1 : 4;
            for (int part = 0; part < 3; ++part)
                bytes.push_back(LightByte(value[part], step));
        }
        return bytes;
    }

    // Reads the bytes in the order LightOf wrote them: 80 rows of 80 pixels from the south, then
    // the corners of each thing. Both must change together. The picture counts its rows from the
    // top, so the south lands at the bottom.
    void KeepLight(size_t cell, std::span<const uint8_t> light) {
        int left = static_cast<int>(cell) / m_rows * cellPixels, bottom = static_cast<int>(cell) % m_rows * cellPixels;
        for (int z = 0; z < cellPixels; ++z) {
            for (int x = 0; x < cellPixels; ++x) {
                CopyLight(light, m_ground.At(left + x, m_ground.height - 1 - bottom - z));
                light = light.subspan(3);
            }
        }
        for (Thing* thing : m_thingsOf[cell]) {
            size_t size = 0;
            for (const auto& piece : thing->standing.model->pieces)
                size += piece.size() * 3;
            thing->light.assign(light.begin(), light.begin() + static_cast<ptrdiff_t>(size));
            light = light.subspan(size);
        }
    }

    static void CopyLight(std::span<const uint8_t> light, uint8_t* pixel) {
        std::copy_n(light.begin(), 3, pixel);
        pixel[3] = 255;
    }

    static void AddCorners(const Standing& thing, std::vector<LitPoint>& points, std::vector<float>& shines) {
        glm::mat3 turn(thing.toWorld);
        for (const auto& piece : thing.model->pieces) {
            for (const SceneModel::Corner& corner : piece) {
                // The matrix also holds the size, hence the normal is brought back to length 1.
                // Corners with a large lift, such as leaves, get a softer border between light and
                // shade. Their order must stay that of the pieces, as KeepLight counts on it.
                points.push_back({Vector3(thing.toWorld * Vector4(corner.position, 1)),
                                  engine::Normalized(turn * corner.normal), corner.lift,
                                  corner.lift > 0.2f ? 0.35f : 0.1f});
                shines.push_back(corner.shine);
            }
        }
    }

    // --- Light maps ---

    void AddAsset(std::string name, const char* kind, std::vector<uint8_t> bytes) {
        m_result.assets.push_back({std::move(name), kind, std::move(bytes)});
    }

    std::vector<uint8_t> MapBytes(const Picture& picture, engine::TextureFilter filter) {
        // The key can leave out the filter, because that stands in a byte before the PNG and not
        // in it: the same pixels share one PNG under either filter.
        std::span<const uint8_t> png =
            m_cache.Get("map " + engine::Md5(picture.pixels), [&] { return engine::WritePng(picture); });
        std::vector<uint8_t> bytes{static_cast<uint8_t>(filter), static_cast<uint8_t>(engine::TextureWrap::Clamp)};
        bytes.insert(bytes.end(), png.begin(), png.end());
        return bytes;
    }

    // The ground's light is cut into squares with one more pixel all around, so that they blend into each other.
    void MakeMaps() {
        m_mapColumns = (m_columns + cellsInMap - 1) / cellsInMap;
        m_mapRows = (m_rows + cellsInMap - 1) / cellsInMap;
        auto groundMaps = static_cast<size_t>(m_mapColumns * m_mapRows);
        std::vector<Picture> maps(groundMaps);
        // Ground maps come first, still empty, and corner maps are added behind them, so the
        // number of a ground map is column * m_mapRows + row. MakeLand counts the same way.
        PlaceCorners(maps);
        if (maps.size() > 254)
            throw PlaceError(m_text.file + ":1: more stands here than 254 light maps can hold");
        std::vector<std::vector<uint8_t>> bytes(maps.size());
        ForEach(maps.size(), [&](size_t i) {
            if (i < groundMaps)
                maps[i] = GroundMap(static_cast<int>(i) / m_mapRows, static_cast<int>(i) % m_mapRows);
            // Corner maps are read without blending, since pixels side by side may belong to
            // corners that have nothing to do with each other.
            bytes[i] = MapBytes(maps[i], i < groundMaps ? engine::TextureFilter::Smooth : engine::TextureFilter::Point);
        });
        // Added one after the other once all are made, so that the number in each name is the
        // index that placements and parts hold.
        for (size_t i = 0; i < maps.size(); ++i)
            AddAsset(fmt::format("light_{}", i), "texture", std::move(bytes[i]));
        m_result.lightMaps = static_cast<int>(maps.size());
    }

    Picture GroundMap(int column, int row) const {
        constexpr int inner = cellsInMap * cellPixels;
        Picture map(inner + 2, inner + 2);
        for (int y = 0; y < map.height; ++y) {
            // The outermost pixels are the border. In map column 1, x = 0 reads column 559 of the
            // whole picture, the last one of the map before, and x = 1 reads 560, the first of its
            // own. At the rim of the land, clamping repeats the edge.
            int fromBottom = std::clamp(row * inner + map.height - 1 - y - 1, 0, m_ground.height - 1);
            for (int x = 0; x < map.width; ++x)
                std::copy_n(m_ground.At(std::clamp(column * inner + x - 1, 0, m_ground.width - 1),
                                        m_ground.height - 1 - fromBottom),
                            4, map.At(x, y));
        }
        return map;
    }

    // The light on things: the corners of one stand one after the other, from the bottom row upwards.
    void PlaceCorners(std::vector<Picture>& maps) {
        constexpr size_t most = static_cast<size_t>(cornerMapWidth) * cornerMapMostRows;
        // Counted as full, so that the first piece with corners opens a new map and is not written
        // into a ground map.
        size_t used = most;
        // The pointers stay good because each list in lights gets its size before one is taken
        // into it, and does not grow afterwards.
        std::vector<std::pair<ScenePlacement::Light*, size_t>> starts;
        std::vector<std::vector<ScenePlacement::Light>> lights(m_things.size());
        for (size_t n = 0; n < m_things.size(); ++n) {
            const Thing& thing = m_things[n];
            std::span<const uint8_t> rest = thing.light;
            lights[n].resize(thing.standing.model->pieces.size());
            for (size_t piece = 0; piece < lights[n].size(); ++piece) {
                size_t count = thing.standing.model->pieces[piece].size();
                if (count > most)
                    throw PlaceError(thing.text->where + ": this has more corners than a light map has room for");
                // A piece is never split between maps, as it has a single index and a single
                // start; the rest of the old map stays empty.
                if (used + count > most) {
                    if (!starts.empty())
                        CutCornerMap(maps.back(), used);
                    maps.emplace_back(cornerMapWidth, cornerMapMostRows);
                    used = 0;
                }
                lights[n][piece].index = static_cast<int>(maps.size()) - 1;
                starts.emplace_back(&lights[n][piece], used);
                for (; count > 0; --count, ++used, rest = rest.subspan(3))
                    CopyLight(rest, CornerPixel(maps.back(), used));
            }
        }
        if (!starts.empty())
            CutCornerMap(maps.back(), used);
        for (auto& [light, start] : starts) {
            // Worked out only now, because the offset upwards is a share of the height that is
            // left after cutting. A piece that starts at corner 2500 begins in row 2, column 452:
            // in a map of 4 rows, at 0.44 and 0.5.
            int height = maps[static_cast<size_t>(light->index)].height;
            light->place = {1, 1, static_cast<float>(start % cornerMapWidth) / cornerMapWidth,
                            static_cast<float>(start / cornerMapWidth) / static_cast<float>(height)};
        }
        for (size_t n = 0; n < m_things.size(); ++n)
            AddThing(m_things[n], std::move(lights[n]));
    }

    static uint8_t* CornerPixel(Picture& map, size_t corner) {
        return map.At(static_cast<int>(corner % cornerMapWidth),
                      map.height - 1 - static_cast<int>(corner / cornerMapWidth));
    }

    // To the rows that have something in them.
    static void CutCornerMap(Picture& map, size_t used) {
        int rows = static_cast<int>((used + cornerMapWidth - 1) / cornerMapWidth);
        // Corners fill the picture from its bottom row, which comes last in memory, so the empty
        // rows are at the front. With 2500 corners, 3 rows stay. The starts count from the bottom
        // and are not shifted by this.
        map.pixels.erase(map.pixels.begin(), map.pixels.end() - static_cast<ptrdiff_t>(rows) * cornerMapWidth * 4);
        map.height = rows;
    }

    void AddThing(const Thing& thing, std::vector<ScenePlacement::Light> lights) {
        const PlaceText::Thing& text = *thing.text;
        if (!m_text.stage && thing.IsOnMap(m_text.size)) {
            m_result.placements.push_back({static_cast<uint32_t>(text.model),
                                           thing.position,
                                           {0, text.heading, 0},
                                           Vector3(text.size),
                                           std::move(lights)});
            return;
        }
        // Beyond the map nothing is streamed: the scene itself brings what stands there.
        std::string mesh = fmt::format("thing_{}", text.model);
        // The mesh goes in once for each model, however many things use it.
        if (m_ownModels.insert(text.model).second) {
            std::string file = fmt::format("scenemodel/scenemodel_{}.glb", text.model);
            std::ifstream stream(m_content / file, std::ios::binary);
            AddAsset(mesh, "mesh", {std::istreambuf_iterator<char>(stream), {}});
        }
        m_result.parts.push_back(
            {mesh, false, lights[0].index, lights[0].place, thing.position, text.heading, text.size});
    }

    // --- Land ---

    Vector3 LightAt(const Vector3& position) const {
        // Takes one pixel without blending, and needs MakeLight to be through. Dividing by 127.5
        // undoes LightByte, so 255 gives 2.
        int x = static_cast<int>((position.x + beyond) * pixelsPerUnit);
        int z = static_cast<int>((position.z + beyond) * pixelsPerUnit);
        const uint8_t* pixel = m_ground.At(std::clamp(x, 0, m_ground.width - 1),
                                           std::clamp(m_ground.height - 1 - z, 0, m_ground.height - 1));
        return Vector3(pixel[0], pixel[1], pixel[2]) / 127.5f;
    }

    void MakeLand() {
        std::vector<std::span<const uint8_t>> grounds(CellCount());
        std::vector<std::vector<uint8_t>> waters(CellCount());
        const std::string land = m_land.Digest();
        ForEach(CellCount(), [&](size_t cell) {
            if (!IsMade(cell))
                return;
            // Only the ground is cached under the land's digest. Water carries light in its
            // colours, which does not come from the land alone, so it is made anew each time. The
            // cache must keep the ground's bytes until they are copied below.
            grounds[cell] = m_cache.Get(fmt::format("land {} {}", land, cell), [&] { return GroundOf(cell); });
            waters[cell] = WaterOf(cell);
        });
        // Goes by the number of the cell, so that assets and parts come out in the same order each
        // time. An empty ground marks a cell that was not made.
        for (size_t cell = 0; cell < CellCount(); ++cell) {
            if (grounds[cell].empty())
                continue;
            auto [column, row] = MapOf(cell);
            std::string name = fmt::format("ground_{}", cell);
            AddAsset(name, "surface", {grounds[cell].begin(), grounds[cell].end()});
            m_result.parts.push_back({name, false, column * m_mapRows + row});
            if (waters[cell].empty())
                continue;
            name = fmt::format("water_{}", cell);
            AddAsset(name, "surface", std::move(waters[cell]));
            m_result.parts.push_back({name, true});
        }
        // Halos and other lights shine on the water, not below it.
        for (const char* material : {"land shader Lit/Texture\n", "water shader Unlit/Transparent\nqueue 2980\n"}) {
            std::string text = material;
            // The word before the first space is the name that MakeScene asks for, and the rest is
            // the material's own text.
            size_t space = text.find(' ');
            AddAsset(text.substr(0, space), "material", {text.begin() + static_cast<ptrdiff_t>(space) + 1, text.end()});
        }
    }

    // The column and row of its light map.
    std::pair<int, int> MapOf(size_t cell) const {
        return {static_cast<int>(cell) / m_rows / cellsInMap, static_cast<int>(cell) % m_rows / cellsInMap};
    }

    std::vector<uint8_t> GroundOf(size_t cell) const {
        // The map is 562 pixels wide with its border, which the added 1 below steps over: a point
        // on the western edge gets 1 / 562, one on the eastern edge, 56 units on, gets 561 / 562.
        // This must fit the way GroundMap cuts.
        constexpr float mapSize = cellsInMap * Land::cell, mapPixels = mapSize * pixelsPerUnit + 2;
        auto [column, row] = MapOf(cell);
        Vector2 low = Vector2(column, row) * mapSize - beyond;
        MeshData ground = m_land.Ground(CornerOf(cell));
        for (const Vector3& position : ground.positions)
            ground.lightMapCoordinates.push_back(
                ((Vector2(position.x, position.z) - low) * static_cast<float>(pixelsPerUnit) + 1.0f) / mapPixels);
        return engine::Mesh::Pack(ground);
    }

    // It lies above the ground's light and has its own in its colours.
    std::vector<uint8_t> WaterOf(size_t cell) const {
        if (!m_land.HasWater(CornerOf(cell)))
            return {};
        MeshData water = m_land.Water(CornerOf(cell));
        water.lightMapCoordinates.resize(water.positions.size());
        float shine = m_text.water->shine;
        // The fourth factor is 1, so that how much the water hides stays untouched. Light is mixed
        // with shine as in LightOf: at a shine of 1 the water keeps its full colour in the shade.
        for (size_t i = 0; i < water.positions.size(); ++i)
            water.colors[i] *= Vector4(LightAt(water.positions[i]) * (1 - shine) + shine, 1);
        return water.positions.empty() ? std::vector<uint8_t>() : engine::Mesh::Pack(water);
    }

    // --- Where one walks ---

    void MakeGrid() {
        std::vector<Barrier> barriers;
        for (const Thing& thing : m_things)
            barriers.push_back({&thing.standing, thing.position.y + thing.text->sink});
        m_result.grid = MakeWalkGrid(m_text, m_heights, m_land, barriers);
        m_result.terrainSize = {m_text.size.x, 0, m_text.size.y};
    }

    // The ground, which takes taps also beyond the map.
    void MakeRoad() {
        std::vector<Vector3> points;
        std::vector<uint32_t> indices;
        auto columns = static_cast<uint32_t>(m_text.size.x + 2 * beyond),
             rows = static_cast<uint32_t>(m_text.size.y + 2 * beyond);
        // A point for each unit, with rows + 1 points to a column, so the neighbour to the east
        // comes rows + 1 later. With 2 rows, i = 1 and k = 1 give first 4 and next 7, and the
        // triangles 4, 5, 8 and 4, 8, 7. The last row and column only close the squares before
        // them.
        for (uint32_t i = 0; i <= columns; ++i) {
            for (uint32_t k = 0; k <= rows; ++k) {
                float x = static_cast<float>(i) - beyond, z = static_cast<float>(k) - beyond;
                points.emplace_back(x, WalkHeightAt(m_text, m_heights, x, z), z);
                if (i == columns || k == rows)
                    continue;
                uint32_t first = i * (rows + 1) + k, next = first + rows + 1;
                indices.insert(indices.end(), {first, first + 1, next + 1, first, next + 1, next});
            }
        }
        AddAsset("road", "collision", engine::CollisionMesh::Pack(points, indices));
    }

    // A lid over all cells on which nobody stands.
    void MakeBlock() {
        std::vector<Vector3> points;
        std::vector<uint32_t> indices;
        const WalkGrid& grid = m_result.grid;
        for (int k = 0; k < grid.Rows(); ++k) {
            // Blocked cells side by side in a row share one rectangle, 1.5 above the highest of
            // them. Cells 3 to 5 give a lid from 3 to 6, and the search goes on at 7, as cell 6 is
            // known to be open.
            for (int i = 0, end; i < grid.Columns(); i = end + 1) {
                float height = 0;
                for (end = i; grid.At(end, k).IsBlock(); ++end)
                    height = std::max(height, grid.At(end, k).Height + 1.5f);
                if (end == i)
                    continue;
                auto first = static_cast<uint32_t>(points.size());
                auto left = static_cast<float>(i), right = static_cast<float>(end), near = static_cast<float>(k);
                points.insert(
                    points.end(),
                    {{left, height, near}, {left, height, near + 1}, {right, height, near + 1}, {right, height, near}});
                indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
            }
        }
        AddAsset("block", "collision", engine::CollisionMesh::Pack(points, indices));
    }

    const fs::path& m_content;
    PlaceCache& m_cache;
    // Must stay declared before m_heights and m_land, which are built from it in this order.
    PlaceText m_text;
    Heights m_heights;
    Land m_land;
    int m_columns, m_rows; // of cells, with those beyond the map
    BuiltPlace m_result;

    std::map<int, std::shared_ptr<const SceneModel>> m_models;
    std::set<int> m_ownModels;
    std::vector<Thing> m_things;
    std::vector<std::vector<Thing*>> m_thingsOf; // by cell
    std::vector<Lamp> m_lamps;
    Picture m_ground; // its light
    int m_mapColumns = 0, m_mapRows = 0;
};

} // namespace

BuiltPlace BuildPlace(const fs::path& content, const std::string& file, PlaceCache& cache) {
    return Builder(content, file, cache).Run();
}

// Gives each asset's name with empty contents, except for materials, which go in whole. Assets of
// the kind mesh come out as empty surfaces.
std::vector<BundleObject> BuiltPlace::Placeholders() const {
    std::vector<uint8_t> texture = engine::WritePng(Picture(1, 1));
    // Takes the place of the two bytes for filter and wrap that MapBytes puts before a PNG.
    texture.insert(texture.begin(), {0, 0});
    std::vector<uint8_t> surface = engine::Mesh::Pack({});
    std::vector<uint8_t> collision = engine::CollisionMesh::Pack({}, {});
    std::vector<BundleObject> result;
    for (const BundleObject& asset : assets) {
        if (asset.kind == "texture")
            result.push_back({asset.name, asset.kind, texture});
        else if (asset.kind == "collision")
            result.push_back({asset.name, asset.kind, collision});
        else if (asset.kind == "material")
            result.push_back(asset);
        else
            result.push_back({asset.name, "surface", surface});
    }
    return result;
}

engine::SceneObject* BuiltPlace::MakeScene(engine::Bundle& assets, const std::string& name) const {
    using engine::SceneObject;
    SceneObject* root = SceneObject::MakeTemplate(name);
    SceneObject* light = SceneObject::Make("Light", root);
    auto* lamp = light->AddComponent<engine::Light>();
    Vector3 color = sun.figures ? *sun.figures : sun.color * 1.04f, ambient = sun.sky * 0.98f + 0.03f;
    lamp->color = {color.x, color.y, color.z, 1};
    lamp->ambient = {ambient.x, ambient.y, ambient.z, 1};
    lamp->strength = 1;
    // The sun is given as the way up to it, while the lamp's angles follow its rays down. A sun at
    // (-1, 1, 0) gives a tilt of 45 degrees and a turn of 90.
    Vector3 down = engine::Normalized(-sun.sun);
    light->SetEuler({glm::degrees(std::asin(-down.y)), glm::degrees(std::atan2(down.x, down.z)), 0});
    auto* maps = light->AddComponent<engine::LightMaps>();
    for (int i = 0; i < lightMaps; ++i)
        maps->maps.push_back(assets.Get<engine::Texture>(fmt::format("light_{}", i)));

    // Builder fills objects only from a stage; other places get their terrain here, with the
    // collision meshes of MakeRoad and MakeBlock under the tags Road and Block.
    if (objects.empty()) {
        SceneObject* terrain = SceneObject::Make("TerrainData", root);
        terrain->AddComponent<client::SceneTerrain>()->TerrainSize = terrainSize;
        for (const char* tag : {"Road", "Block"}) {
            SceneObject* part = SceneObject::Make(tag, terrain);
            part->SetTag(tag);
            part->AddComponent<engine::MeshCollider>()->SetMesh(
                assets.Get<engine::CollisionMesh>(tag == std::string_view("Road") ? "road" : "block"));
        }
    }

    SceneObject* land = SceneObject::Make("Land", root);
    for (const Part& part : parts) {
        SceneObject* object = SceneObject::Make(part.mesh, land);
        object->SetPosition(part.position);
        object->SetEuler({0, part.heading, 0});
        object->SetLocalScale(Vector3(part.size));
        auto* renderer = object->AddComponent<engine::MeshRenderer>();
        renderer->mesh = assets.Get<engine::Mesh>(part.mesh);
        renderer->SetFirstMaterial(assets.Get<engine::Material>(part.isWater ? "water" : "land"));
        renderer->lightMap = part.lightMap;
        renderer->lightMapPlace = part.lightMapPlace;
    }
    return root;
}

} // namespace tools
