// Meshes out of bundles: for particles and for objects that templates describe the first one of a GLB file, whose
// material doesn't count; for large land that the packer makes a form of its own, half as large and quickly read.
#include <algorithm>
#include <stdexcept>

#include "engine/bundles/AssetKind.h"
#include "engine/bundles/ByteStream.h"
#include "engine/data/Deflate.h"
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

struct PackedCorner {
    Vector3 position;
    glm::u8vec4 color;
    glm::u16vec2 lightMap;
};
constexpr float byteMost = 255, shortMost = 65535;

std::shared_ptr<void> PrepareSurface(std::span<const uint8_t> packed) {
    std::optional<std::vector<uint8_t>> bytes = Inflate(packed);
    if (!bytes)
        throw BundleError("it is damaged");
    ByteReader reader(*bytes);
    auto data = std::make_shared<MeshData>();
    size_t count = reader.ReadCount(sizeof(PackedCorner));
    std::span<const uint8_t> corners = reader.Take(count * sizeof(PackedCorner));
    for (size_t i = 0; i < count; ++i) {
        PackedCorner corner;
        std::memcpy(&corner, corners.data() + i * sizeof(corner), sizeof(corner));
        data->positions.push_back(corner.position);
        data->colors.push_back(Vector4(corner.color) / byteMost);
        data->lightMapCoordinates.push_back(Vector2(corner.lightMap) / shortMost);
    }
    std::vector<uint32_t>& indices = data->parts.emplace_back().indices;
    indices.resize(reader.ReadCount(sizeof(uint32_t)));
    std::span<const uint8_t> packedIndices = reader.Take(indices.size() * sizeof(uint32_t));
    std::copy(packedIndices.begin(), packedIndices.end(), reinterpret_cast<uint8_t*>(indices.data()));
    if (std::any_of(indices.begin(), indices.end(), [count](uint32_t index) { return index >= count; }))
        throw BundleError("it is damaged");
    return data;
}

const AssetKind g_surface("surface", ClassOf<Mesh>(), PrepareSurface, MakeMesh);

} // namespace

std::vector<uint8_t> Mesh::Pack(const MeshData& data) {
    ByteWriter writer;
    writer.WriteCount(data.positions.size());
    for (size_t i = 0; i < data.positions.size(); ++i) {
        PackedCorner corner{data.positions[i], glm::u8vec4(glm::clamp(data.colors[i], 0.0f, 1.0f) * byteMost + 0.5f),
                            glm::u16vec2(glm::clamp(data.lightMapCoordinates[i], 0.0f, 1.0f) * shortMost + 0.5f)};
        writer.Put(&corner, sizeof(corner));
    }
    size_t count = 0;
    for (const MeshData::Part& part : data.parts)
        count += part.indices.size();
    writer.WriteCount(count);
    for (const MeshData::Part& part : data.parts)
        writer.Put(part.indices.data(), part.indices.size() * sizeof(uint32_t));
    return Deflate(writer.bytes, 1); // there is much of it, and time is short
}

} // namespace engine
