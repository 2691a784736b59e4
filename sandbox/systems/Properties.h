// The attributes of a figure as clients read them: number and value, one after another.
#pragma once

#include <cstdint>
#include <vector>

#include "client/core/data/PropertyType.h"

namespace sandbox {

struct Player;

class Properties {
public:
    // As the kind that the attribute has.
    template <class Number>
    void Add(int id, Number value) {
        switch (client::PropertyType::getPropType(id)) {
        case client::EDT::DT_FLOAT:
            return Append(id, static_cast<float>(value));
        case client::EDT::DT_UNSIGNED_INT:
            return Append(id, static_cast<uint32_t>(value));
        default:
            return Append(id, static_cast<int32_t>(value));
        }
    }
    // Two attributes: the lower half, and the upper half right behind it.
    void AddLong(int id, int64_t value) {
        Append(id, static_cast<uint32_t>(value));
        Append(id + 1, static_cast<uint32_t>(value >> 32));
    }

    const std::vector<uint8_t>& Bytes() const { return m_bytes; }

private:
    template <class Value>
    void Append(int id, Value value) {
        auto number = static_cast<uint16_t>(id);
        Append(&number, sizeof number);
        Append(&value, sizeof value);
    }
    void Append(const void* value, size_t size) {
        auto* bytes = static_cast<const uint8_t*>(value);
        m_bytes.insert(m_bytes.end(), bytes, bytes + size);
    }

    std::vector<uint8_t> m_bytes;
};

// Attributes that a client learns of its own player alone, each in the file of the system that keeps them:
//
//   const OwnProperties g_told(Fighter::Level, [](const Player& player, Properties& properties) {
//       properties.Add(EPD::PROP_ACTOR_PROP_POINT, PointsOf(player).Left(player.level));
//   });
//   g_told.Tell(player); // some have been spent
//
// They are told when he comes, with those changes of his (Fighter::Change), and at once whenever their system says so.
class OwnProperties {
public:
    using Function = void (*)(const Player& player, Properties& properties);

    OwnProperties(uint32_t changes, Function add);
    void Tell(const Player& player) const;

    static void AddAll(const Player& player, uint32_t changes, Properties& properties);

private:
    uint32_t m_changes;
    Function m_add;
};

} // namespace sandbox
