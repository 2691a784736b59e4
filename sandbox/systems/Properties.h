// The attributes of a figure as clients read them: number and value, one after another.
#pragma once

#include <cstdint>
#include <vector>

#include "client/core/data/PropertyType.h"

namespace sandbox {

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

} // namespace sandbox
