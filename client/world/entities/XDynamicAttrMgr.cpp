#include "client/world/entities/XDynamicAttrMgr.h"

#include <bit>
#include <cmath>
#include <cstring>

#include "client/core/Helper.h"

namespace client {

namespace {

constexpr size_t entrySize = 6;

// Of the id's own kind, out of the four bytes that are sent for each.
Value MakeValue(int id, uint32_t bits) {
    switch (PropertyType::getPropType(id)) {
    case EDT::DT_FLOAT:
        return std::bit_cast<float>(bits);
    case EDT::DT_UNSIGNED_INT:
        return bits;
    default:
        return static_cast<int32_t>(bits);
    }
}

} // namespace

void XDynamicAttrMgr::UpdateDynAttrs(std::span<const uint8_t> bytes) {
    for (; bytes.size() >= entrySize; bytes = bytes.subspan(entrySize)) {
        int id = bytes[0] | bytes[1] << 8;
        uint32_t bits = 0;
        std::memcpy(&bits, &bytes[2], sizeof bits);
        m_AllAttr.insert_or_assign(id, MakeValue(id, bits));
    }
}

void XDynamicAttrMgr::UpdataDynAttrs(const XDynamicAttrMgr& other) {
    for (const auto& [id, value] : other.m_AllAttr)
        m_AllAttr.insert_or_assign(id, value);
}

template <class T>
T XDynamicAttrMgr::Get(int id) {
    const Value& value = m_AllAttr.try_emplace(id, MakeValue(id, 0)).first->second;
    std::optional<T> number = value.To<T>();
    if (!number && value.Is<float>())
        number = Value(std::nearbyint(value.As<float>())).To<T>();
    if (!number)
        Helper::LogErrorFormat("XDynamicAttrMgr  Get<T>: {0},error={1}", id, "error= it holds " + value.ToText());
    return number.value_or(T());
}
template int XDynamicAttrMgr::Get<int>(int id);
template uint32_t XDynamicAttrMgr::Get<uint32_t>(int id);
template float XDynamicAttrMgr::Get<float>(int id);

int64_t XDynamicAttrMgr::GetLong(int lowId, int highId) {
    auto half = [this](int id) {
        auto found = m_AllAttr.find(id);
        return found == m_AllAttr.end() ? 0 : static_cast<uint32_t>(found->second.Integer().value_or(0));
    };
    return static_cast<int64_t>(uint64_t{half(highId)} << 32 | half(lowId));
}

std::string XDynamicAttrMgr::GetPropShowStr(int id) {
    if (PropertyType::getPropType(id) != EDT::DT_FLOAT)
        return std::to_string(Get(id));
    bool isShare = id != EPD::PROP_CREATURE_MOVEONESLOTTIME;
    std::optional<int> shown = Value(std::trunc(GetFloat(id) * (isShare ? 100 : 1))).To<int>();
    return std::to_string(shown.value_or(0)) + (isShare ? "%" : "");
}

DESCRIBE(XDynamicAttrMgr) {
    METHOD(Has);
    self.Method<&XDynamicAttrMgr::Get<int>>("Get");
    METHOD(GetUInt);
    METHOD(GetFloat);
    self.Method<&XDynamicAttrMgr::Set<int>>("Set");
    METHOD(GetPropShowStr);
}

} // namespace client
