#include "client/world/grid/ScenePlacements.h"

#include "client/core/data/ByteBuffer.h"

namespace client {

namespace {

constexpr uint32_t smallest = 41; // bytes of one without lights
constexpr uint32_t lightSize = 17;
constexpr uint8_t noMap = 255;

template <class Vector>
Vector ReadVector(ByteBuffer& buffer) {
    Vector vector;
    for (int i = 0; i < Vector::length(); ++i)
        vector[i] = buffer.readFloat();
    return vector;
}

template <class Vector>
void WriteVector(ByteBuffer& buffer, const Vector& vector) {
    for (int i = 0; i < Vector::length(); ++i)
        buffer.writeFloat(vector[i]);
}

} // namespace

std::vector<ScenePlacement> ReadPlacements(std::span<const uint8_t> bytes) {
    ByteBuffer buffer({bytes.begin(), bytes.end()}, 0, static_cast<int32_t>(bytes.size()));
    std::vector<ScenePlacement> placements;
    for (int32_t left = buffer.readInt(); left > 0 && buffer.length() >= smallest; --left) {
        ScenePlacement placement;
        placement.modelID = buffer.readUint();
        placement.position = ReadVector<engine::Vector3>(buffer);
        placement.rotate = ReadVector<engine::Vector3>(buffer);
        placement.scale = ReadVector<engine::Vector3>(buffer);
        uint32_t lights = buffer.readByte();
        if (lights * lightSize > buffer.length())
            break;
        for (; lights > 0; --lights) {
            uint8_t index = buffer.readByte();
            placement.lights.push_back({index == noMap ? -1 : index, ReadVector<engine::Vector4>(buffer)});
        }
        placements.push_back(std::move(placement));
    }
    return placements;
}

std::vector<uint8_t> WritePlacements(std::span<const ScenePlacement> placements) {
    ByteBuffer buffer;
    buffer.writeInt(static_cast<int32_t>(placements.size()));
    for (const ScenePlacement& placement : placements) {
        buffer.writeUint(placement.modelID);
        WriteVector(buffer, placement.position);
        WriteVector(buffer, placement.rotate);
        WriteVector(buffer, placement.scale);
        buffer.writeByte(static_cast<uint8_t>(placement.lights.size()));
        for (const ScenePlacement::Light& light : placement.lights) {
            buffer.writeByte(light.index < 0 ? noMap : static_cast<uint8_t>(light.index));
            WriteVector(buffer, light.place);
        }
    }
    std::span<const uint8_t> bytes = buffer.Unread();
    return {bytes.begin(), bytes.end()};
}

} // namespace client
