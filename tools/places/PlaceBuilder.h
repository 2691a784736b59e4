// Turns the text of a place into all that the bundles hold. What lies far from a change is taken from a cache.
#pragma once

#include <functional>
#include <map>
#include <memory>

#include "client/world/grid/ScenePlacements.h"
#include "client/world/grid/WalkGrid.h"
#include "engine/bundles/Bundle.h"
#include "tools/places/Land.h"
#include "tools/places/Light.h"
#include "tools/places/PlaceCache.h"
#include "tools/places/PlaceText.h"

namespace tools {

struct BuiltPlace {
    std::vector<engine::BundleObject> assets; // of the scene
    client::WalkGrid grid;
    std::vector<client::ScenePlacement> placements;
    std::set<std::string> files; // all that it was made from, below the content folder
    std::string objects;         // of a stage: the template that joins the scene

    // What the scene's template holds, once the assets can be found by name.
    struct Part {
        std::string mesh;
        bool isWater = false;
        int lightMap = -1;
        engine::Vector4 lightMapPlace{1, 1, 0, 0};
        engine::Vector3 position{0};
        float heading = 0;
        float size = 1;
    };
    std::vector<Part> parts;
    int lightMaps = 0;
    engine::Vector3 terrainSize{0};
    PlaceText::Sun sun;
    std::optional<Painting> painting;
    std::vector<std::vector<uint8_t>> tiles; // its pictures as PNG, row by row; PaintTiles makes them

    // Assets with the same names and nothing in them: the scene only refers to them, and the real ones take long to
    // open.
    std::vector<engine::BundleObject> Placeholders() const;
    // The scene as a template that belongs to the caller.
    engine::SceneObject* MakeScene(engine::Bundle& assets, const std::string& name) const;
};

// Throws a PlaceError. Only on the main thread, which waits for the workers.
BuiltPlace BuildPlace(const std::filesystem::path& content, const std::string& file, PlaceCache& cache);

} // namespace tools
