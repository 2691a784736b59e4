// Models out of glTF files, as plain data in the engine's own space: left-handed, front faces clockwise, texture
// coordinates from the bottom left.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/description/Value.h"
#include "engine/objects/Math.h"
#include "engine/readers/Picture.h"

namespace engine {

// Each list is empty or has one entry for each vertex.
struct MeshData {
    std::string name;
    std::vector<Vector3> positions;
    std::vector<Vector3> normals;
    std::vector<Vector2> coordinates;
    std::vector<Vector2> lightMapCoordinates;
    std::vector<Vector4> colors;
    std::vector<glm::u8vec4> joints; // four that move the vertex
    std::vector<Vector4> weights;

    // One for each joint, for the shape in which the mesh was made.
    std::vector<Matrix4> meshToJoint;

    // Triangles that share a material.
    struct Part {
        std::vector<uint32_t> indices;
        int material = -1;
    };
    std::vector<Part> parts;
};

struct ModelData {
    struct Node {
        std::string name;
        int parent = -1; // stands before its children
        int mesh = -1;
        std::vector<int> joints; // nodes that bend the mesh, in the order of its `meshToJoint`
        Vector3 position{0};
        Quaternion rotation{1, 0, 0, 0};
        Vector3 scale{1};
    };

    struct Material {
        std::string name;
        Color color;
        int picture = -1;
        bool transparent = false;
        bool unlit = false;
    };

    enum class Target { Position, Rotation, Scale };

    // The values of one node over time. A rotation is x, y, z, w.
    struct Track {
        int node = 0;
        Target target = Target::Position;
        bool steps = false; // holds each value until the next one
        std::vector<float> times;
        std::vector<Vector4> values;
    };

    // A method to be called while the clip plays.
    struct Event {
        float time = 0;
        std::string method;
        std::string argument;
    };

    // Events and "loop" come from the clip's `extras`: {"loop": true, "events": [{"time": 0.4, "method": "OnHit"}]}.
    struct Clip {
        std::string name;
        float length = 0;
        bool loop = false;
        std::vector<Track> tracks;
        std::vector<Event> events;
    };

    // What the whole model carries, by the names of the class and its described fields. Where a field holds an object,
    // the value is the name of a node.
    struct Component {
        std::string name;
        std::vector<std::pair<std::string, Value>> fields;
    };

    // A template of which each copy of the model has one on this node: sparks, a shadow.
    struct Hung {
        std::string node;
        std::string source;
    };

    // These come from the scene's `extras`: {"components": {"CapsuleCollider": {"height": 1.9}},
    // "clips": ["model/clips/person"], "hangs": {"Hand": "effects/glow"}}. A component of which no field is set is
    // written as true.
    std::vector<Component> components;
    std::vector<std::string> clipSources; // models whose clips it plays, too; the last of equal names counts
    std::vector<Hung> hung;

    std::vector<Node> nodes;
    std::vector<MeshData> meshes;
    std::vector<Material> materials;
    std::vector<Picture> pictures;
    std::vector<Clip> clips;
};

// Text or binary form. Files that it names are taken from the folder; without one it must hold all itself. None,
// with an error line that names the source, when it can't be read.
std::optional<ModelData> ReadGltf(std::span<const uint8_t> bytes, std::string_view source,
                                  const std::string& folder = {});
std::optional<ModelData> ReadGltfFile(const std::string& path);

} // namespace engine
