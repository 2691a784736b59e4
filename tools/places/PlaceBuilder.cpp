#include "tools/places/PlaceBuilder.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <fstream>

#include <fmt/format.h>
#include <glm/gtc/matrix_transform.hpp>

#include "client/toolbox/scene/SceneTerrain.h"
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
    const PlaceText::Thing* text;
    Standing standing;
    Vector3 position{0};
    Vector2 cell{0}; // where its light is made
    std::vector<uint8_t> light;
    bool IsOnMap(const Vector2& size) const {
        return position.x >= 0 && position.z >= 0 && position.x < size.x && position.z < size.y;
    }
};

void AddBytes(std::vector<uint8_t>& bytes, const void* data, size_t size) {
    auto* first = static_cast<const uint8_t*>(data);
    bytes.insert(bytes.end(), first, first + size);
}

// As light maps hold it: 2 is the brightest.
uint8_t LightByte(float light, float step) {
    return static_cast<uint8_t>(std::min(std::round(std::clamp(light, 0.0f, 2.0f) * 127.5f / step) * step, 255.0f));
}

class Builder {
public:
    Builder(const fs::path& content, const std::string& file, PlaceCache& cache)
        : m_content(content), m_cache(cache), m_text(PlaceText::Read(content, file)), m_heights(m_text),
          m_land(m_text, m_heights) {
        Vector2 size = (m_text.size + 2 * beyond) / Land::cell;
        m_columns = static_cast<int>(std::ceil(size.x));
        m_rows = static_cast<int>(std::ceil(size.y));
    }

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
            MakeColliders();
        }
        return std::move(m_result);
    }

private:
    // The client takes it from the table.
    void CheckMusic() {
        const std::string table = "tables/SceneConfig.tsv";
        if (m_text.music == 0 || !fs::exists(m_content / table))
            return;
        m_result.files.insert(table);
        std::optional<int> music = MusicOf(m_content / "tables", PlaceText::SceneOf(m_text.file));
        if (music && *music != m_text.music)
            throw PlaceError(fmt::format("{}: this place has music {}, in the table SceneConfig it has {}",
                                         m_text.musicWhere, m_text.music, *music));
    }

    size_t CellCount() const { return static_cast<size_t>(m_columns * m_rows); }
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
            thing.position = {text.place.x, m_heights.At(text.place.x, text.place.y) - text.sink, text.place.y};
            Matrix4 pose = glm::translate(Matrix4(1), thing.position);
            pose = glm::rotate(pose, glm::radians(text.heading), Vector3(0, 1, 0));
            thing.standing.toWorld = glm::scale(pose, Vector3(text.size));
            thing.standing.bounds = thing.standing.model->bounds.Transformed(thing.standing.toWorld);
            if (text.lamp) {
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
        std::stable_sort(m_things.begin(), m_things.end(),
                         [&](const Thing& a, const Thing& b) { return cellOf(a) < cellOf(b); });
        m_thingsOf.resize(CellCount());
        for (Thing& thing : m_things)
            m_thingsOf[cellOf(thing)].push_back(&thing);
    }

    // --- Light ---

    void MakeLight() {
        m_ground = Picture(m_columns * cellPixels, m_rows * cellPixels);
        ForEach(CellCount(), [this](size_t cell) { LightCell(cell); });
    }

    void LightCell(size_t cell) {
        if (!IsMade(cell))
            return;
        Vector2 corner = CornerOf(cell);
        std::vector<float> heights;
        Bounds bounds;
        auto pixelAt = [&](int x, int z) {
            return corner + (Vector2(x, z) + 0.5f) / static_cast<float>(pixelsPerUnit);
        };
        for (int z = 0; z < cellPixels; ++z) {
            for (int x = 0; x < cellPixels; ++x) {
                Vector2 place = pixelAt(x, z);
                heights.push_back(m_heights.At(place.x, place.y));
                bounds.Add({place.x, heights.back(), place.y});
            }
        }
        for (const Thing* thing : m_thingsOf[cell])
            bounds.Add(thing->standing.bounds);
        Bounds near = bounds;
        near.min -= Vector3(shadeReach);
        near.max += Vector3(shadeReach);
        std::vector<const Standing*> blockers;
        std::vector<Lamp> lamps;
        std::vector<uint8_t> made; // all that the light depends on
        AddBytes(made, heights.data(), heights.size() * sizeof(float));
        for (const Thing* thing : m_thingsOf[cell])
            AddBytes(made, &thing->standing.toWorld, sizeof(Matrix4));
        for (const Thing& thing : m_things) {
            if (!thing.standing.bounds.Overlaps(near))
                continue;
            blockers.push_back(&thing.standing);
            AddBytes(made, thing.standing.model->digest.data(), thing.standing.model->digest.size());
            AddBytes(made, &thing.standing.toWorld, sizeof(Matrix4));
        }
        for (const Lamp& lamp : m_lamps) {
            if (!Bounds::Around(lamp.position, Vector3(lamp.reach * 2)).Overlaps(bounds))
                continue;
            lamps.push_back(lamp);
            AddBytes(made, &lamp, sizeof(lamp));
        }
        const PlaceText::Sun& sun = m_text.sun;
        for (const Vector3& part : {sun.sun, sun.color, sun.sky, sun.bounce, Vector3(sun.depth)})
            AddBytes(made, &part, sizeof(part));

        std::span<const uint8_t> light = m_cache.Get("light " + engine::Md5(made), [&] {
            std::vector<LitPoint> points;
            std::vector<float> shines;
            for (size_t i = 0; i < heights.size(); ++i) {
                Vector2 place = pixelAt(static_cast<int>(i) % cellPixels, static_cast<int>(i) / cellPixels);
                points.push_back({{place.x, heights[i], place.y}, m_heights.NormalAt(place.x, place.y)});
            }
            shines.resize(points.size());
            for (const Thing* thing : m_thingsOf[cell])
                AddCorners(thing->standing, points, shines);
            std::vector<Vector3> lit = LightOn(points, sun, lamps, blockers);
            std::vector<uint8_t> bytes;
            for (size_t i = 0; i < lit.size(); ++i) {
                Vector3 value = lit[i] * (1 - shines[i]) + shines[i];
                // Between corners nobody sees steps, and coarse ones pack better.
                float step = i < heights.size() ? 1 : 4;
                for (int part = 0; part < 3; ++part)
                    bytes.push_back(LightByte(value[part], step));
            }
            return bytes;
        });

        int left = static_cast<int>(cell) / m_rows * cellPixels, bottom = static_cast<int>(cell) % m_rows * cellPixels;
        size_t next = 0;
        for (int z = 0; z < cellPixels; ++z) {
            for (int x = 0; x < cellPixels; ++x, next += 3) {
                uint8_t* pixel = m_ground.At(left + x, m_ground.height - 1 - bottom - z);
                std::copy_n(&light[next], 3, pixel);
                pixel[3] = 255;
            }
        }
        for (Thing* thing : m_thingsOf[cell]) {
            size_t size = 0;
            for (const auto& piece : thing->standing.model->pieces)
                size += piece.size() * 3;
            thing->light.assign(light.begin() + static_cast<ptrdiff_t>(next),
                                light.begin() + static_cast<ptrdiff_t>(next + size));
            next += size;
        }
    }

    static void AddCorners(const Standing& thing, std::vector<LitPoint>& points, std::vector<float>& shines) {
        glm::mat3 turn(thing.toWorld);
        for (const auto& piece : thing.model->pieces) {
            for (const SceneModel::Corner& corner : piece) {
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
        PlaceCorners(maps);
        if (maps.size() > 254)
            throw PlaceError(m_text.file + ":1: more stands here than 254 light maps can hold");
        std::vector<std::vector<uint8_t>> bytes(maps.size());
        ForEach(maps.size(), [&](size_t i) {
            if (i < groundMaps)
                maps[i] = GroundMap(static_cast<int>(i) / m_mapRows, static_cast<int>(i) % m_mapRows);
            bytes[i] = MapBytes(maps[i], i < groundMaps ? engine::TextureFilter::Smooth : engine::TextureFilter::Point);
        });
        for (size_t i = 0; i < maps.size(); ++i)
            AddAsset(fmt::format("light_{}", i), "texture", std::move(bytes[i]));
        m_result.lightMaps = static_cast<int>(maps.size());
    }

    Picture GroundMap(int column, int row) const {
        constexpr int inner = cellsInMap * cellPixels;
        Picture map(inner + 2, inner + 2);
        for (int y = 0; y < map.height; ++y) {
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
        size_t used = most;
        // The last map is as high as it needs to be; it is filled from the bottom.
        auto cut = [&] {
            Picture& map = maps.back();
            int rows = static_cast<int>((used + cornerMapWidth - 1) / cornerMapWidth);
            map.pixels.erase(map.pixels.begin(), map.pixels.end() - static_cast<ptrdiff_t>(rows) * cornerMapWidth * 4);
            map.height = rows;
        };
        std::vector<std::pair<ScenePlacement::Light*, size_t>> starts;
        std::vector<std::vector<ScenePlacement::Light>> lights(m_things.size());
        for (size_t n = 0; n < m_things.size(); ++n) {
            const Thing& thing = m_things[n];
            lights[n].resize(thing.standing.model->pieces.size());
            size_t next = 0;
            for (size_t piece = 0; piece < lights[n].size(); ++piece) {
                size_t count = thing.standing.model->pieces[piece].size();
                if (count > most)
                    throw PlaceError(thing.text->where + ": this has more corners than a light map has room for");
                if (used + count > most) {
                    if (!starts.empty())
                        cut();
                    maps.emplace_back(cornerMapWidth, cornerMapMostRows);
                    used = 0;
                }
                Picture& map = maps.back();
                for (size_t i = 0; i < count; ++i, next += 3) {
                    size_t pixel = used + i;
                    uint8_t* at = map.At(static_cast<int>(pixel % cornerMapWidth),
                                         map.height - 1 - static_cast<int>(pixel / cornerMapWidth));
                    std::copy_n(&thing.light[next], 3, at);
                    at[3] = 255;
                }
                lights[n][piece].index = static_cast<int>(maps.size()) - 1;
                starts.emplace_back(&lights[n][piece], used);
                used += count;
            }
        }
        if (!starts.empty())
            cut();
        for (auto& [light, start] : starts) {
            int height = maps[static_cast<size_t>(light->index)].height;
            light->place = {1, 1, static_cast<float>(start % cornerMapWidth) / cornerMapWidth,
                            static_cast<float>(start / cornerMapWidth) / static_cast<float>(height)};
        }
        for (size_t n = 0; n < m_things.size(); ++n)
            AddThing(m_things[n], std::move(lights[n]));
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
        int x = static_cast<int>((position.x + beyond) * pixelsPerUnit);
        int z = static_cast<int>((position.z + beyond) * pixelsPerUnit);
        const uint8_t* pixel = m_ground.At(std::clamp(x, 0, m_ground.width - 1),
                                           std::clamp(m_ground.height - 1 - z, 0, m_ground.height - 1));
        return Vector3(pixel[0], pixel[1], pixel[2]) / 127.5f;
    }

    void MakeLand() {
        constexpr float mapSize = cellsInMap * Land::cell, mapPixels = mapSize * pixelsPerUnit + 2;
        std::vector<std::span<const uint8_t>> grounds(CellCount());
        std::vector<std::vector<uint8_t>> waters(CellCount());
        auto mapOf = [this](size_t cell) {
            return std::pair(static_cast<int>(cell) / m_rows / cellsInMap,
                             static_cast<int>(cell) % m_rows / cellsInMap);
        };
        const std::string land = m_land.Digest();
        ForEach(CellCount(), [&](size_t cell) {
            if (!IsMade(cell))
                return;
            grounds[cell] = m_cache.Get(fmt::format("land {} {}", land, cell), [&] {
                auto [column, row] = mapOf(cell);
                Vector2 low = Vector2(column, row) * mapSize - beyond;
                MeshData ground = m_land.Ground(CornerOf(cell));
                for (const Vector3& position : ground.positions)
                    ground.lightMapCoordinates.push_back(
                        ((Vector2(position.x, position.z) - low) * static_cast<float>(pixelsPerUnit) + 1.0f) /
                        mapPixels);
                return engine::Mesh::Pack(ground);
            });
            // Water lies above the ground's light and has its own in its colours.
            if (!m_land.HasWater(CornerOf(cell)))
                return;
            MeshData water = m_land.Water(CornerOf(cell));
            water.lightMapCoordinates.resize(water.positions.size());
            float shine = m_text.water->shine;
            for (size_t i = 0; i < water.positions.size(); ++i)
                water.colors[i] *= Vector4(LightAt(water.positions[i]) * (1 - shine) + shine, 1);
            if (!water.positions.empty())
                waters[cell] = engine::Mesh::Pack(water);
        });
        for (size_t cell = 0; cell < CellCount(); ++cell) {
            if (grounds[cell].empty())
                continue;
            auto [column, row] = mapOf(cell);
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
            size_t space = text.find(' ');
            AddAsset(text.substr(0, space), "material", {text.begin() + static_cast<ptrdiff_t>(space) + 1, text.end()});
        }
    }

    // --- Where one walks ---

    void MakeGrid() {
        std::vector<Barrier> barriers;
        for (const Thing& thing : m_things)
            barriers.push_back({&thing.standing, thing.position.y + thing.text->sink});
        m_result.grid = MakeWalkGrid(m_text, m_heights, m_land, barriers);
        m_result.terrainSize = {m_text.size.x, 0, m_text.size.y};
    }

    // The ground, which takes taps also beyond the map, and a lid over all cells on which nobody stands.
    void MakeColliders() {
        std::vector<Vector3> points;
        std::vector<uint32_t> indices;
        auto addSquare = [&](float x, float z, float width, auto heightAt) {
            auto first = static_cast<uint32_t>(points.size());
            for (Vector2 corner : {Vector2(x, z), {x, z + 1}, {x + width, z + 1}, {x + width, z}})
                points.emplace_back(corner.x, heightAt(corner.x, corner.y), corner.y);
            for (uint32_t corner : {0, 1, 2, 0, 2, 3})
                indices.push_back(first + corner);
        };
        auto columns = static_cast<uint32_t>(m_text.size.x + 2 * beyond),
             rows = static_cast<uint32_t>(m_text.size.y + 2 * beyond);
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
        points.clear();
        indices.clear();
        const WalkGrid& grid = m_result.grid;
        for (int k = 0; k < grid.Rows(); ++k) {
            for (int i = 0, end; i < grid.Columns(); i = end + 1) {
                float height = 0;
                for (end = i; grid.At(end, k).IsBlock(); ++end)
                    height = std::max(height, grid.At(end, k).Height + 1.5f);
                if (end > i)
                    addSquare(static_cast<float>(i), static_cast<float>(k), static_cast<float>(end - i),
                              [height](float, float) { return height; });
            }
        }
        AddAsset("block", "collision", engine::CollisionMesh::Pack(points, indices));
    }

    const fs::path& m_content;
    PlaceCache& m_cache;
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

std::vector<BundleObject> BuiltPlace::Placeholders() const {
    std::vector<uint8_t> texture = engine::WritePng(Picture(1, 1));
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
    Vector3 down = engine::Normalized(-sun.sun);
    light->SetEuler({glm::degrees(std::asin(-down.y)), glm::degrees(std::atan2(down.x, down.z)), 0});
    auto* maps = light->AddComponent<engine::LightMaps>();
    for (int i = 0; i < lightMaps; ++i)
        maps->maps.push_back(assets.Get<engine::Texture>(fmt::format("light_{}", i)));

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
