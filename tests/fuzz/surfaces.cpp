// Land out of downloaded bundles. It is packed here, since made-up data would never unpack.
#include "engine/data/Deflate.h"
#include "engine/graphics/meshes/Mesh.h"
#include "tests/fuzz/Bundles.h"
#include "tests/fuzz/Fuzz.h"

namespace fuzz {

std::vector<std::string> Seeds() {
    engine::MeshData data;
    data.positions = {{0, 0, 0}, {1, 0, 0}, {0, 0, 1}};
    data.colors.resize(3);
    data.lightMapCoordinates.resize(3);
    data.parts.push_back({.indices = {0, 1, 2}});
    std::vector<uint8_t> bytes = *engine::Inflate(engine::Mesh::Pack(data));
    return {{bytes.begin(), bytes.end()}};
}

void Read(std::span<const uint8_t> input) {
    UseObject("surface", engine::Deflate(input));
}

} // namespace fuzz
