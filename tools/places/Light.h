// Light and shade that are painted into a place: a low warm sun, a cool sky, lamps. A part of the place is looked at
// from many directions; what a direction sees gets its light: a few directions close to each other for the sun, dozens
// for the sky.
#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Geometry.h"
#include "engine/readers/Model.h"
#include "tools/places/PlaceText.h"

namespace tools {

// A model that stands in places, with what its file tells about each corner.
struct SceneModel {
    struct Corner {
        Vector3 position{0}, normal{0, 1, 0};
        float shine = 0; // the share of its colour that needs no light
        // How far outside its shade is looked for: far for leaves, which would shade themselves in spots.
        float lift = 0.05f;
    };
    std::vector<std::vector<Corner>> pieces; // one for each renderer
    std::vector<Vector3> solid;              // triangles that throw shade and stand in the way
    engine::Bounds bounds;
    std::string digest;

    // None when the file is no model.
    static std::shared_ptr<const SceneModel> Read(const std::vector<uint8_t>& bytes, const std::string& file);
};

// One that stands somewhere.
struct Standing {
    std::shared_ptr<const SceneModel> model;
    engine::Matrix4 toWorld{1};
    engine::Bounds bounds;
};

struct LitPoint {
    Vector3 position{0}, normal{0, 1, 0};
    float lift = 0.04f;
    float wrap = 0.12f; // how far light reaches around the edge of its own shade
};

// The light on each point; 1 shows colours as they are.
std::vector<Vector3> LightOn(const std::vector<LitPoint>& points, const PlaceText::Sun& sun,
                             const std::vector<Lamp>& lamps, const std::vector<const Standing*>& blockers);

} // namespace tools
