// Meshes out of bundles: for particles and for objects that templates describe the first one of a GLB file, whose
// material doesn't count; for large land that the packer makes a form of its own, a fraction as large and quickly read.
#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/bundles/AssetKind.h"
#include "engine/bundles/Columns.h"
#include "engine/data/Deflate.h"
#include "engine/graphics/meshes/Mesh.h"

namespace engine {

namespace {

// Moves the first mesh out of the parsed file. The pointer to void still deletes it as a
// `MeshData`, whoever holds it last.
std::shared_ptr<void> PrepareMesh(std::span<const uint8_t> bytes) {
    std::optional<ModelData> data = ReadGltf(bytes, "a mesh in a bundle");
    if (!data || data->meshes.empty())
        throw std::runtime_error("it is no GLB file with a mesh");
    return std::make_shared<MeshData>(std::move(data->meshes[0]));
}

// Empties the prepared data by moving it, so one preparation serves for one mesh. The caller takes
// over ownership of the result.
Object* MakeMesh(BundleContext&, std::span<const uint8_t>, std::shared_ptr<void> prepared) {
    return Mesh::Make(std::move(*static_cast<MeshData*>(prepared.get()))).release();
}

const AssetKind g_mesh("mesh", ClassOf<Mesh>(), PrepareMesh, MakeMesh);

constexpr float byteMost = 255, shortMost = 65535;

// How the coordinates of a light map that lies over level land follow from x and z: times the first two, plus the
// others.
Vector2 MapPlace(const Vector4& flat, const Vector3& position) {
    return Vector2(position.x, position.z) * Vector2(flat) + Vector2(flat.z, flat.w);
}

// None when the coordinates don't follow from anything.
std::optional<Vector4> FindFlatMap(const MeshData& data) {
    Vector4 flat(0);
    // Draws a straight line through the lowest and highest vertex on each axis. If x runs from 10
    // to 30 and the map from 0.2 to 0.6, the factor is 0.4 / 20 = 0.02 and the summand 0.2 - 10 *
    // 0.02 = 0. Without any width the factor is 0 and the summand is the map's value.
    for (int axis = 0; axis < 2 && !data.positions.empty(); ++axis) {
        int side = axis * 2; // x and z
        auto [low, high] =
            std::minmax_element(data.positions.begin(), data.positions.end(),
                                [side](const Vector3& a, const Vector3& b) { return a[side] < b[side]; });
        auto mapAt = [&](auto corner) {
            return data.lightMapCoordinates[static_cast<size_t>(corner - data.positions.begin())][axis];
        };
        float width = (*high)[side] - (*low)[side];
        flat[axis] = width > 0 ? (mapAt(high) - mapAt(low)) / width : 0;
        flat[axis + 2] = mapAt(low) - (*low)[side] * flat[axis];
    }
    constexpr float slack = 1e-4f;
    // Two vertices fix the line, so every vertex has to be tested against it. One that lies
    // further off than the slack rules out the short form.
    for (size_t i = 0; i < data.positions.size(); ++i) {
        if (glm::length(MapPlace(flat, data.positions[i]) - data.lightMapCoordinates[i]) > slack)
            return std::nullopt;
    }
    return flat;
}

// The half rounds to the nearest step, and x goes into the low 16 bits: (0.5, 1) becomes 32768 and
// 65535, together 0xFFFF8000.
uint32_t PackShorts(const Vector2& shares) {
    glm::uvec2 whole(glm::clamp(shares, 0.0f, 1.0f) * shortMost + 0.5f);
    return whole.x | whole.y << 16;
}

// Reads in exactly the order in which `Mesh::Pack` writes; a change to one needs the same change
// in the other.
std::shared_ptr<void> PrepareSurface(std::span<const uint8_t> packed) {
    std::optional<std::vector<uint8_t>> bytes = Inflate(packed);
    if (!bytes)
        throw BundleError("it is damaged");
    ByteReader reader(*bytes);
    auto data = std::make_shared<MeshData>();
    data->positions = ReadPoints(reader);
    size_t count = data->positions.size();
    data->colors.resize(count, Vector4(1));
    for (int part = 0; part < 4; ++part) {
        std::span<const uint8_t> column = reader.Take(count);
        uint8_t now = 0;
        for (size_t i = 0; i < count; ++i) {
            // Each byte is the difference to the one before and wraps at 256: 200, 0, 66 gives
            // 200, 200, 10, since 266 - 256 = 10. The sum starts at 0 again for each of the four
            // colour parts.
            now = static_cast<uint8_t>(now + column[i]);
            data->colors[i][part] = static_cast<float>(now) / byteMost;
        }
    }
    if (reader.Read<uint8_t>()) {
        Vector4 flat = reader.Read<Vector4>();
        for (const Vector3& position : data->positions)
            data->lightMapCoordinates.push_back(MapPlace(flat, position));
    } else {
        for (uint32_t both : ReadColumn<uint32_t>(reader))
            data->lightMapCoordinates.push_back(Vector2(both & 0xFFFF, both >> 16) / shortMost);
    }
    std::vector<uint32_t>& indices = data->parts.emplace_back().indices;
    indices = ReadColumn<uint32_t>(reader);
    // Light-map columns carry their own length, so it is compared with that of the positions. An
    // index past the vertices is refused here, before a mesh is made.
    if (data->lightMapCoordinates.size() != count ||
        std::any_of(indices.begin(), indices.end(), [count](uint32_t index) { return index >= count; }))
        throw BundleError("it is damaged");
    return data;
}

// Shares `MakeMesh` with the other kind because both preparations yield a `MeshData`.
const AssetKind g_surface("surface", ClassOf<Mesh>(), PrepareSurface, MakeMesh);

} // namespace

// Colours and light-map coordinates must be as many as the positions: the reader takes the length
// of the colour columns from the positions, and `FindFlatMap` looks up a coordinate for each of
// them.
std::vector<uint8_t> Mesh::Pack(const MeshData& data) {
    ByteWriter writer;
    WritePoints(writer, data.positions);
    for (int part = 0; part < 4; ++part) {
        uint8_t before = 0;
        for (const Vector4& color : data.colors) {
            auto now = static_cast<uint8_t>(std::clamp(color[part], 0.0f, 1.0f) * byteMost + 0.5f);
            // `exchange` hands out the previous value and keeps the new one. Equal neighbours give
            // 0, and such runs deflate well.
            writer.Write(static_cast<uint8_t>(now - std::exchange(before, now)));
        }
    }
    std::optional<Vector4> flat = FindFlatMap(data);
    writer.Write(static_cast<uint8_t>(flat.has_value()));
    if (flat) {
        writer.Write(*flat);
    } else {
        std::vector<uint32_t> column;
        for (const Vector2& place : data.lightMapCoordinates)
            column.push_back(PackShorts(place));
        WriteColumn<uint32_t>(writer, column);
    }
    // Joins the parts into one list, so the mesh comes back with a single part and the borders
    // between parts are gone.
    std::vector<uint32_t> indices;
    for (const MeshData::Part& part : data.parts)
        indices.insert(indices.end(), part.indices.begin(), part.indices.end());
    WriteColumn<uint32_t>(writer, indices);
    return Deflate(writer.bytes, 6);
}

} // namespace engine
