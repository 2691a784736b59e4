/*
 * Builds a place out of packed assets and tables and shows it through a stage in a widget. Open
 * clears the old place, copies the scene, and hangs things, painted tiles, blocked cells and spawn
 * areas below m_world, so that destroying this one object removes them. Names are widgets outside
 * that world; OnLateFrame moves them to where the camera sees their places. The camera follows
 * from m_place, m_distance and m_tiles, and whatever changes the first two ends in UpdateCamera.
 */
#include "tools/gallery/PlaceView.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "client/toolbox/scene/SceneTerrain.h"
#include "client/world/grid/ScenePlacements.h"
#include "client/world/grid/WalkGrid.h"
#include "engine/base/Log.h"
#include "engine/bundles/SceneLoader.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "tables/XCfgMonster.h"
#include "tables/XCfgNpcData.h"
#include "tables/XCfgRefreshMonster.h"
#include "tables/XCfgRefreshNpc.h"
#include "tables/XCfgRefreshTeleport.h"
#include "tables/XCfgScene2D.h"
#include "tables/XCfgSceneConfig.h"
#include "tools/gallery/Packed.h"

namespace tools {

using engine::Color;
using engine::SceneObject;
using engine::Vector2;
using engine::Vector3;
using engine::Vector4;

namespace {

// The x and z parts are equal, so the view runs diagonally over the ground; Drag relies on this
// with its turn by 45 degrees.
constexpr Vector3 eyeFromPlayer{-8.5f, 11.7f, -8.5f};

// A scene can borrow the map of another: a row with scene 12 and config 3 gives 3. Without such a
// row, or with a config of 0, a scene is its own map.
int MapOf(int scene) {
    for (const client::XCfgSceneConfig& row : RowsOf<client::XCfgSceneConfigMgr>("SceneConfig")) {
        if (row.ScenceId() == scene && row.ConfigId() > 0)
            return row.ConfigId();
    }
    return scene;
}

// Level squares of one colour, for what can't be seen in the place itself.
class Squares {
public:
    // Two triangles share four corners. The second square starts at corner 4 and gets the indices
    // 4, 5, 6 and 4, 6, 7. The corner's y becomes the world's z.
    void Add(float left, float low, float right, float high, float height, const Color& color) {
        auto first = static_cast<uint32_t>(m_mesh.positions.size());
        for (Vector2 corner : {Vector2(left, low), {left, high}, {right, high}, {right, low}}) {
            m_mesh.positions.emplace_back(corner.x, height, corner.y);
            m_mesh.colors.emplace_back(color.r, color.g, color.b, color.a);
        }
        for (uint32_t corner : {0, 1, 2, 0, 2, 3})
            m_mesh.parts[0].indices.push_back(first + corner);
    }

    // Moves the collected mesh out, so call it once, after the last Add.
    SceneObject* Make(std::string_view name, SceneObject& parent) {
        SceneObject* object = SceneObject::Make(name, &parent);
        auto* renderer = object->AddComponent<engine::MeshRenderer>();
        renderer->mesh = engine::Mesh::Make(std::move(m_mesh)).release();
        // One material serves all squares, since their colours are in the corners of the mesh.
        static engine::Ref<engine::Material> material;
        if (!material)
            material = engine::Material::Make("Unlit/Transparent").release();
        renderer->SetFirstMaterial(material.Get());
        return object;
    }

private:
    // Starts with one part, because Add writes to parts[0] without a test.
    engine::MeshData m_mesh{.parts = std::vector<engine::MeshData::Part>(1)};
};

} // namespace

std::string PlaceView::NameOf(int scene) {
    for (const client::XCfgSceneConfig& row : RowsOf<client::XCfgSceneConfigMgr>("SceneConfig")) {
        if (row.ScenceId() == scene)
            return std::string(row.ScenceName());
    }
    return std::to_string(scene);
}

// Call it before Open: names are made only while Open reads the tables, and only when there is a
// holder for them.
void PlaceView::ShowIn(SceneObject* widget, SceneObject* names) {
    m_widget = widget;
    m_nameHolder = names;
}

bool PlaceView::Open(int scene) {
    // Comes before the search, so a failed Open leaves no place rather than the old one.
    Clear();
    auto* asset = FindPacked<engine::SceneAsset>("scene", scene);
    if (!asset) {
        engine::LogError("the place {} isn't packed", scene);
        return false;
    }
    m_world = Copy(*asset->root);
    // Without a terrain the size stays zero, and LookAt then holds every spot at the origin.
    m_size = {0, 0};
    if (auto* terrain = m_world->GetComponentBelow<client::SceneTerrain>())
        m_size = {terrain->TerrainSize.x, terrain->TerrainSize.z};
    AddThings(scene);
    AddTiles(scene);
    AddGrid(scene);
    AddTables(scene);
    // Has to follow all the Add calls, to reach what they hung below the world.
    m_world->SetLayerOfAll(Stage::layer);
    // Starts in the middle. It comes after AddTiles because m_tiles decides which kind of camera
    // is set.
    LookAt(m_size / 2.0f);
    return true;
}

void PlaceView::AddThings(int scene) {
    auto* data = FindPacked<engine::DataAsset>("scenemodelsdata", scene);
    if (!data)
        return;
    for (const client::ScenePlacement& placement : client::ReadPlacements(data->Bytes())) {
        auto* model = FindPacked<SceneObject>("scenemodel", static_cast<int>(placement.modelID));
        if (!model)
            continue;
        SceneObject* thing = Copy(*model, m_world.Get());
        thing->SetPosition(placement.position);
        thing->SetEuler(placement.rotate);
        thing->SetLocalScale(placement.scale);
        // Light maps are matched by order alone: the first renderer visited takes the first entry,
        // and so on. With two entries and three renderers, the third keeps what it has.
        size_t next = 0;
        thing->VisitComponentsBelow(engine::ClassOf<engine::Renderer>(), true, [&](engine::Component& component) {
            if (next >= placement.lights.size())
                return;
            auto& renderer = static_cast<engine::Renderer&>(component);
            renderer.lightMap = placement.lights[next].index;
            // Counts on only here, so that index and place come from the same entry.
            renderer.lightMapPlace = placement.lights[next++].place;
        });
    }
}

void PlaceView::AddTiles(int scene) {
    constexpr int tile = 10013; // of the effects
    auto rows = RowsOf<client::XCfgScene2DMgr>("XCfgScene2D");
    auto row = std::ranges::find(rows, scene, &client::XCfgScene2D::SceneId);
    // A scene without a row isn't painted; m_tiles stays as Clear left it, and the camera keeps
    // its perspective.
    if (row == rows.end())
        return;
    m_tiles = client::TileMap::InSquare(row->MapWidth(), row->MapHeight());
    // FindPacked needs the bundles that an asset refers to open beforehand, so this comes before
    // the tile's effect is loaded.
    engine::Bundle::Load(engine::Folders::Assets() + "/effects/parts.asset");
    for (int i = 0; i < m_tiles.columns * m_tiles.rows; ++i) {
        // Tiles run row by row: with 5 columns, number 7 is x 2, z 1.
        int x = i % m_tiles.columns, z = i / m_tiles.columns;
        // Packs picture set, row and column into one number: set 3, z 2, x 5 give 196608 + 512 + 5
        // = 197125. Column and row must stay below 256 to keep numbers apart.
        auto* png = FindPacked<engine::DataAsset>("scene2d", row->ResId() * 65536 + z * 256 + x);
        std::optional<engine::Picture> picture = png ? engine::ReadPng(png->Bytes(), "a tile") : std::nullopt;
        // A tile that is absent or unreadable leaves a gap; the others still appear.
        if (!picture)
            continue;
        SceneObject* object = Copy(*FindPacked<SceneObject>("effect", tile), m_world.Get());
        object->SetPosition({m_tiles.MiddleOf(x, z).x, 0, m_tiles.MiddleOf(x, z).y});
        object->SetLocalScale({m_tiles.tile.x, 0, m_tiles.tile.y});
        // m_pictures owns the texture, and the material is handed a plain pointer. Each tile has
        // its own material, as a shared one would show one picture everywhere.
        m_pictures.push_back(engine::Texture::Make(*picture));
        object->GetComponentBelow<engine::Renderer>()->OwnMaterial()->SetMainTexture(m_pictures.back().get());
    }
}

void PlaceView::AddGrid(int scene) {
    auto* data = FindPacked<engine::DataAsset>("terrain", scene);
    std::optional<client::WalkGrid> grid = data ? client::WalkGrid::Read(data->Bytes()) : std::nullopt;
    if (!grid)
        return;
    // The gap on both sides leaves squares 0.9 wide, so neighbours stay distinct. The lift keeps
    // them from sinking into the ground.
    constexpr float gap = 0.05f, above = 0.08f;
    Squares squares;
    for (int i = 0; i < grid->Columns(); ++i) {
        for (int k = 0; k < grid->Rows(); ++k) {
            auto x = static_cast<float>(i), z = static_cast<float>(k);
            if (!grid->CanStand(x, z))
                squares.Add(x + gap, z + gap, x + 1 - gap, z + 1 - gap, grid->HeightAt(x, z) + above,
                            {0.95f, 0.2f, 0.15f, 0.45f});
        }
    }
    m_grid = squares.Make("Grid", *m_world);
    // The switch outlives a change of place, so a new grid starts as the last ShowGrid left it.
    m_grid->SetActive(m_areGridsShown);
}

void PlaceView::AddTables(int scene) {
    // Rows name scenes, not maps, so those of every scene that uses this map count as here.
    auto isHere = [scene](int other) { return MapOf(other) == scene; };
    for (const client::XCfgRefreshNpc& row : RowsOf<client::XCfgRefreshNpcMgr>("RefreshNpc")) {
        if (!isHere(row.SceneId()))
            continue;
        // Stands in when the table has no such person.
        std::string name = fmt::format("Person {}", row.Id());
        for (const client::XCfgNpcData& person : RowsOf<client::XCfgNpcDataMgr>("XCfgNpcData")) {
            if (person.id() == row.Id())
                name = person.name();
        }
        AddName(name, {row.Posx(), 2.2f, row.Posy()}, {1, 0.9f, 0.6f, 1});
    }
    for (const client::XCfgRefreshTeleport& row : RowsOf<client::XCfgRefreshTeleportMgr>("RefreshTeleport")) {
        if (isHere(row.SceneId()))
            AddName(std::string(row.Name()), {row.Posx(), 2.6f, row.Posy()}, {0.55f, 0.95f, 0.9f, 1});
    }
    Squares squares;
    for (const client::XCfgRefreshMonster& row : RowsOf<client::XCfgRefreshMonsterMgr>("RefreshMonster")) {
        if (!isHere(row.SceneId()))
            continue;
        std::string name = fmt::format("Monster {}", row.EntityId());
        for (const client::XCfgMonster& monster : RowsOf<client::XCfgMonsterMgr>("XCfgMonster")) {
            if (static_cast<int>(monster.Entityid()) == row.EntityId())
                name = monster.Name();
        }
        // The table's corners may come in either order. The braces make std::minmax return values,
        // not references to temporaries.
        auto [left, right] = std::minmax({row.Mapx1(), row.Mapx2()});
        auto [low, high] = std::minmax({row.Mapy1(), row.Mapy2()});
        constexpr float rim = 0.3f, above = 0.7f;
        const Color inner{0.45f, 0.3f, 0.9f, 0.18f}, outer{0.75f, 0.6f, 1, 0.8f};
        // The fill comes first, then four strips along the edges. From left 10 to right 20, the
        // side strips cover 10 to 10.3 and 19.7 to 20.
        squares.Add(left, low, right, high, above, inner);
        squares.Add(left, low, right, low + rim, above, outer);
        squares.Add(left, high - rim, right, high, above, outer);
        squares.Add(left, low, left + rim, high, above, outer);
        squares.Add(right - rim, low, right, high, above, outer);
        // The last argument ties the label to ShowSpawns instead of ShowNames.
        AddName(fmt::format("{} {}, level {}", row.Count(), name, row.EntityLevel()),
                {(left + right) / 2, above, (low + high) / 2}, {0.85f, 0.75f, 1, 1}, true);
    }
    m_spawns = squares.Make("Spawns", *m_world);
    m_spawns->SetActive(m_areSpawnsShown);
}

void PlaceView::AddName(std::string text, const Vector3& place, const Color& color, bool isSpawn) {
    if (!m_nameHolder)
        return;
    SceneObject* object = Copy(*m_nameHolder->Child(0), m_nameHolder.Get()); // the first one shows how they look
    auto* label = object->GetComponent<engine::Label>();
    label->SetText(text);
    label->SetColor(color);
    m_names.push_back({place, object, isSpawn});
}

void PlaceView::OnLateFrame() {
    auto* widget = m_widget ? m_widget->GetComponent<engine::TextureWidget>() : nullptr;
    if (!widget || !m_nameHolder)
        return;
    m_stage.DrawInto(*widget);
    for (const Name& name : m_names) {
        if (!name.label)
            continue;
        // Viewport coordinates run from 0 to 1 across the picture, and z is positive in front of
        // the camera. Without the test of z, places behind it could show up mirrored.
        Vector3 at = GetCamera().WorldToViewport(name.place);
        constexpr float edge = 0.03f;
        bool isShown = (name.isSpawn ? m_areSpawnsShown : m_areNamesShown) && at.z > 0 && at.x > edge && at.y > edge &&
                       at.x < 1 - edge && at.y < 1 - edge;
        name.label->SetActive(isShown);
        // Labels are placed from the middle of the widget: 0.75 across a width of 800 is 200 to
        // the right.
        if (isShown)
            name.label->SetLocalPosition({(at.x - 0.5f) * static_cast<float>(widget->Width()),
                                          (at.y - 0.5f) * static_cast<float>(widget->Height()), 0});
    }
}

void PlaceView::LookAt(const Vector2& place) {
    m_place = glm::clamp(place, Vector2(0), m_size);
    UpdateCamera();
}

void PlaceView::Drag(const Vector2& way) {
    constexpr float unitsPerPixel = 0.0135f, turn = 0.7071f, flattened = 1.4f; // the ground lies aslant
    // Farther away a pixel covers more ground, hence the distance. Upward ways are stretched
    // because the slanted view shortens the ground.
    Vector2 seen = way * (unitsPerPixel * m_distance) * Vector2(1, flattened);
    // Turns the way by 45 degrees and subtracts it, so the ground follows the finger. At distance
    // 1, 10 pixels to the right are 0.135 units: the place moves by about -0.095 in x and +0.095
    // in z.
    LookAt(m_place - Vector2(seen.x + seen.y, seen.y - seen.x) * turn);
}

void PlaceView::SetDistance(float distance) {
    m_distance = std::clamp(distance, 0.5f, 8.0f);
    UpdateCamera();
}

void PlaceView::ShowGrid(bool isShown) {
    m_areGridsShown = isShown;
    if (m_grid)
        m_grid->SetActive(isShown);
}

void PlaceView::ShowNames(bool isShown) {
    // Nothing else to do, as OnLateFrame reads the switch for each label.
    m_areNamesShown = isShown;
}

void PlaceView::ShowSpawns(bool isShown) {
    m_areSpawnsShown = isShown;
    if (m_spawns)
        m_spawns->SetActive(isShown);
}

void PlaceView::UpdateCamera() {
    Vector3 player(m_place.x, 0, m_place.y);
    engine::Camera& camera = GetCamera();
    camera.background = {0.03f, 0.04f, 0.09f, 1};
    // Only a painted place has columns; its flat tiles are seen without perspective.
    camera.orthographic = m_tiles.columns > 0;
    if (camera.orthographic) {
        Vector2 seen = m_tiles.CameraFor(m_place, camera.Aspect());
        camera.Owner().SetPosition({seen.x, 0, seen.y});
        camera.Owner().SetEuler(m_tiles.cameraTurn);
        // Without perspective, moving away changes no sizes, so distance widens the visible part
        // instead.
        camera.halfHeight = m_tiles.cameraHalfHeight * m_distance;
        // This camera sits at ground height, so the near plane lies behind it to take in what is
        // on both sides.
        camera.nearClip = -10 * m_distance;
        camera.farClip = 10 * m_distance;
        return;
    }
    camera.Owner().SetPosition(player + eyeFromPlayer * m_distance);
    camera.Owner().LookAt(player);
    camera.fieldOfView = 33;
    camera.nearClip = 1;
    // Grows with the distance but never falls below 80: 8 gives 640, and 0.5 still gives 80.
    camera.farClip = 80 * std::max(1.0f, m_distance);
}

void PlaceView::Clear() {
    // The world goes before m_pictures, whose textures its tiles use.
    if (m_world)
        m_world->Destroy();
    // Labels hang below the name holder, so destroying the world doesn't take them along.
    for (const Name& name : m_names) {
        if (name.label)
            name.label->Destroy();
    }
    m_names.clear();
    m_pictures.clear();
    // Otherwise the next place would get the camera of a painted one.
    m_tiles = {};
}

void PlaceView::OnDestroy() {
    Clear();
}

DESCRIBE(PlaceView) {
    METHOD(Scenes);
    METHOD(NameOf);
    METHOD(ShowIn);
    METHOD(Open);
    METHOD(LookAt);
    METHOD(Place);
    METHOD(Drag);
    METHOD(SetDistance);
    METHOD(ShowGrid);
    METHOD(ShowNames);
    METHOD(ShowSpawns);
}

} // namespace tools
