// What the server tells about an entity in numbers: hit points, level, models, money. Each has an id
// (schema/core/EPD.txt), which also says what kind of number it is.
#pragma once

#include <span>
#include <string>
#include <unordered_map>

#include "client/core/data/PropertyType.h"
#include "client/core/Prelude.h"
#include "engine/objects/description/Class.h"

namespace client {

class XDynamicAttrMgr : public Object {
    DESCRIBED(XDynamicAttrMgr, Object)

public:
    using Attributes = std::unordered_map<int, Value>;

    // As messages carry them: entries of two bytes for the id and four for the value. Part of an entry doesn't count.
    void UpdateDynAttrs(std::span<const uint8_t> bytes);
    // Takes over all that the other one has.
    void UpdataDynAttrs(const XDynamicAttrMgr& other);

    void Clear() { m_AllAttr.clear(); }
    bool Has(int id) const { return m_AllAttr.contains(id); }
    template <class T>
    void Set(int id, T value) {
        m_AllAttr.insert_or_assign(id, Value(value));
    }

    // An attribute that was never told is 0, and is there from then on. One that doesn't fit the type reads as 0, with
    // an error in the log.
    template <class T = int>
    T Get(int id);
    uint32_t GetUInt(int id) { return Get<uint32_t>(id); }
    float GetFloat(int id) { return Get<float>(id); }
    // Large numbers are told in two halves, the lower one first.
    int64_t GetLong(int lowId, int highId);

    // As windows write it: shares as "12%".
    std::string GetPropShowStr(int id);
    const Attributes& AllAttr() const { return m_AllAttr; }

private:
    Attributes m_AllAttr;
};

} // namespace client
