// Turns the text of a place into all that the bundles hold. What lies far from a change is taken from a cache.
#pragma once

#include <functional>
#include <map>
#include <memory>

#include "client/world/grid/ScenePlacements.h"
#include "client/world/grid/WalkGrid.h"
#include "engine/bundles/Bundle.h"
#include "tools/pack/places/Land.h"
#include "tools/pack/places/Light.h"
#include "tools/pack/places/PlaceText.h"

namespace tools {

// Bytes that took long to make, by a digest of all that they were made from. Any thread.
class PlaceCache {
public:
    explicit PlaceCache(std::filesystem::path file);

    // What this run has not asked for is forgotten.
    void Save() const;
    std::vector<uint8_t> Get(const std::string& key, const std::function<std::vector<uint8_t>()>& make);

private:
    struct Entry {
        std::vector<uint8_t> bytes;
        bool isUsed = false;
    };

    std::filesystem::path m_file;
    std::map<std::string, Entry> m_entries;
};

struct BuiltPlace {
    std::vector<engine::BundleObject> assets; // of the scene
    client::WalkGrid grid;
    std::vector<client::ScenePlacement> placements;
    std::set<std::string> files; // all that it was made from, below the content folder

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

    // The scene as a template that belongs to the caller.
    engine::SceneObject* MakeScene(engine::Bundle& assets, const std::string& name) const;
};

// Throws a PlaceError. Only on the main thread, which waits for the workers.
BuiltPlace BuildPlace(const std::filesystem::path& content, const std::string& file, PlaceCache& cache);

} // namespace tools
