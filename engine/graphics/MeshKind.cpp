// Meshes out of bundles, for particles and for objects that templates describe: the first one of a GLB file. What
// material it has there doesn't count.
#include <stdexcept>

#include "engine/bundles/AssetKind.h"
#include "engine/graphics/Mesh.h"

namespace engine {

namespace {

std::shared_ptr<void> PrepareMesh(std::span<const uint8_t> bytes) {
    std::optional<ModelData> data = ReadGltf(bytes, "a mesh in a bundle");
    if (!data || data->meshes.empty())
        throw std::runtime_error("it is no GLB file with a mesh");
    return std::make_shared<MeshData>(std::move(data->meshes[0]));
}

Object* MakeMesh(BundleContext&, std::span<const uint8_t>, std::shared_ptr<void> prepared) {
    return Mesh::Make(std::move(*static_cast<MeshData*>(prepared.get()))).release();
}

const AssetKind g_mesh("mesh", ClassOf<Mesh>(), PrepareMesh, MakeMesh);

} // namespace

} // namespace engine
