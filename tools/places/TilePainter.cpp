/*
 * Turns a painted place into one PNG for each tile and then drops what those pictures have
 * replaced. PaintTiles sets up a Studio once, which holds the place and its things as a scene
 * before a camera, and moves that camera from tile to tile. The pictures are encoded only after
 * studio and display are gone, through a cache. The place is stripped last, because the Studio
 * builds its scene from the very assets and placements that are removed.
 */
#include "tools/places/TilePainter.h"

#include <fstream>
#include <list>

#include <fmt/format.h>

#include "client/world/grid/TileMap.h"
#include "engine/data/Digest.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Display.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "tools/places/Workers.h"

namespace tools {

namespace fs = std::filesystem;

using client::ScenePlacement;
using client::TileMap;
using engine::Bundle;
using engine::Camera;
using engine::Picture;
using engine::SceneObject;

namespace {

constexpr int tilePixels = 512;
// With 2, a tile is drawn 1024 pixels wide and high, and each block of 2 by 2 becomes one of its
// 512.
constexpr int fine = 2; // drawn so many times as large each way, which makes edges smooth

// A display for as long as pictures are taken, unless there is one.
class OpenDisplay {
public:
    // A display that already draws is used and left open at the end. If opening fails, the
    // constructor throws, so the destructor doesn't run and nothing is closed.
    OpenDisplay() : m_isOwn(!engine::Display::Draws()) {
        if (m_isOwn && !engine::Display::Open(engine::DisplayMode::Offscreen, 64, 64))
            throw PlaceError("nothing can be drawn here, so painted places have no pictures");
    }
    ~OpenDisplay() {
        if (m_isOwn)
            engine::Display::Close();
    }
    // A copy would close the same display a second time.
    OpenDisplay(const OpenDisplay&) = delete;
    OpenDisplay& operator=(const OpenDisplay&) = delete;

private:
    bool m_isOwn;
};

// Needs an open display from its constructor to the end of its destructor.
class Studio {
public:
    Studio(const BuiltPlace& place, const fs::path& content) {
        m_place = Open("place", place.assets);
        SceneObject* scene = place.MakeScene(*m_place, "Place");
        m_scene = engine::Copy(*scene);
        scene->Destroy();
        for (const ScenePlacement& placement : place.placements)
            AddThing(placement, content);
        m_camera = SceneObject::Make("Camera")->AddComponent<Camera>();
        m_camera->orthographic = true;
        // The camera stands at height 0 in the middle of its tile, so part of the scene lies
        // behind it. As it is orthographic, a near plane below 0 keeps that part in the picture.
        m_camera->nearClip = -60;
        m_camera->farClip = 60;
        m_camera->Owner().SetEuler(TileMap::cameraTurn);
        m_camera->target = engine::RenderTexture::Take(tilePixels * fine, tilePixels * fine, "Tile");
        // The outermost pixels lie with their middles on the tile's edges, where its neighbours have the same ones.
        constexpr float whole = tilePixels / (tilePixels - 1.0f);
        // Seen at a slant, the ground's depth shrinks by the sine of the camera's angle: at 45
        // degrees, 10 units look like 7.07.
        float seenDepth = TileMap::tile.y * std::sin(glm::radians(TileMap::cameraTurn.x));
        m_camera->halfHeight = seenDepth / 2 * whole;
        // The factor above has already widened the height, and the width follows from it by this
        // ratio, so both grow alike.
        m_camera->SetAspect(TileMap::tile.x / seenDepth);
    }
    ~Studio() {
        m_camera->target->GiveBack();
        for (auto& [name, model] : m_models)
            model->Unload(true);
        m_place->Unload(true);
        engine::Scene::Clear(); // meshes and textures, too, while they still have their display
    }

    Picture Take(const engine::Vector2& middle) {
        // The plane's y is the world's z. The camera must move before the frame is drawn, and the
        // frame must be drawn before the target is read.
        m_camera->Owner().SetPosition({middle.x, 0, middle.y});
        engine::Frame::Step(0);
        return Smaller(m_camera->target->Read());
    }

private:
    Bundle* Open(const std::string& name, const std::vector<engine::BundleObject>& objects) {
        std::vector<uint8_t>& bytes = m_bytes.emplace_back(engine::WriteBundle(name, objects, {}));
        return Bundle::Open(bytes, name);
    }

    void AddThing(const ScenePlacement& placement, const fs::path& content) {
        std::string name = fmt::format("scenemodel_{}", placement.modelID);
        // A reference into the map: the first thing of a model finds null here and fills it, and
        // later ones share that bundle.
        Bundle*& model = m_models[name];
        if (!model) {
            std::ifstream stream(content / "scenemodel" / (name + ".glb"), std::ios::binary);
            model = Open(name, {{name, "model", {std::istreambuf_iterator<char>(stream), {}}}});
        }
        SceneObject* thing = engine::Copy(*model->Get<SceneObject>(name), m_scene);
        thing->SetPosition(placement.position);
        thing->SetEuler(placement.rotate);
        thing->SetLocalScale(placement.scale);
        std::vector<engine::Renderer*> renderers = thing->GetComponentsBelow<engine::Renderer>(true);
        // Lights and renderers are matched by their order alone. The shorter list ends the loop,
        // and renderers beyond it keep the light map they had.
        for (size_t i = 0; i < std::min(renderers.size(), placement.lights.size()); ++i) {
            renderers[i]->lightMap = placement.lights[i].index;
            renderers[i]->lightMapPlace = placement.lights[i].place;
        }
    }

    static Picture Smaller(const Picture& drawn) {
        Picture picture(drawn.width / fine, drawn.height / fine);
        for (int y = 0; y < picture.height; ++y) {
            for (int x = 0; x < picture.width; ++x) {
                int sum[3] = {};
                for (int i = 0; i < fine * fine; ++i) {
                    const uint8_t* from = drawn.At(x * fine + i % fine, y * fine + i / fine);
                    for (int part = 0; part < 3; ++part)
                        sum[part] += from[part];
                }
                uint8_t* to = picture.At(x, y);
                // Adding half the divisor rounds to the nearest: a sum of 10 over four pixels
                // gives 12 / 4 = 3, a sum of 9 gives 2.
                for (int part = 0; part < 3; ++part)
                    to[part] = static_cast<uint8_t>((sum[part] + fine * fine / 2) / (fine * fine));
                to[3] = 255;
            }
        }
        return picture;
    }

    // A list leaves each buffer at its address when another is added. As members they go after the
    // destructor's body, when the bundles are already unloaded.
    std::list<std::vector<uint8_t>> m_bytes; // of the bundles
    Bundle* m_place = nullptr;
    std::map<std::string, Bundle*> m_models;
    SceneObject* m_scene = nullptr;
    Camera* m_camera = nullptr;
};

} // namespace

// The place must have a painting. Its tiles end up row by row: with 3 columns, column 2 of row 1
// is tile 5.
void PaintTiles(BuiltPlace& place, const fs::path& content, PlaceCache& cache) {
    const Painting& painting = *place.painting;
    TileMap map = TileMap::InSquare(painting.columns, painting.rows);
    std::vector<Picture> pictures;
    {
        // Declared before the studio and therefore destroyed after it, which the studio's clearing
        // up relies on.
        OpenDisplay display;
        Studio studio(place, content);
        for (int row = 0; row < painting.rows; ++row) {
            for (int column = 0; column < painting.columns; ++column)
                pictures.push_back(studio.Take(map.MiddleOf(column, row)));
        }
    }
    // Sized beforehand, so that each call below writes to its own element and none moves the
    // others.
    place.tiles.resize(pictures.size());
    ForEach(pictures.size(), [&](size_t i) {
        // The key comes from the pixels, so tiles that look the same share one PNG, wherever they
        // lie.
        std::span<const uint8_t> png =
            cache.Get("tile " + engine::Md5(pictures[i].pixels), [&] { return engine::WritePng(pictures[i]); });
        place.tiles[i].assign(png.begin(), png.end());
    });
    std::erase_if(place.assets, [](const engine::BundleObject& asset) { return asset.kind != "collision"; });
    place.placements.clear();
    place.parts.clear();
    place.lightMaps = 0;
}

} // namespace tools
