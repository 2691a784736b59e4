#include "client/core/data/NewDictionary.h"

#include <algorithm>
#include <cmath>

#include "client/core/data/SortUtils.h"
#include "client/core/Helper.h"

namespace client {

namespace {

// Scripts have no whole numbers: theirs come as doubles.
template <class T>
T WholeNumber(const Value& value) {
    if (std::optional<int64_t> number = value.Integer())
        return static_cast<T>(*number);
    double number = value.Is<double>() ? value.As<double>() : value.Is<float>() ? value.As<float>() : 0;
    return std::abs(number) < 9e18 ? static_cast<T>(static_cast<int64_t>(number)) : T();
}

template <class T>
int OrderAs(const Value& a, const Value& b) {
    return Compare::Default(WholeNumber<T>(a), WholeNumber<T>(b));
}

bool IsAtMost32Bits(ValueKind kind) {
    return (kind >= ValueKind::Int8 && kind <= ValueKind::UInt32) || kind == ValueKind::Enum;
}

} // namespace

int NewCompare::ULONG(const Value& a, const Value& b) {
    return OrderAs<uint64_t>(a, b);
}

int NewCompare::USHORT(const Value& a, const Value& b) {
    return OrderAs<uint16_t>(a, b);
}

int NewCompare::INT(const Value& a, const Value& b) {
    return OrderAs<int32_t>(a, b);
}

int NewCompare::STRING(const Value& a, const Value& b) {
    return a.IsNone() || b.IsNone() ? 0 : Compare::Default(a.ToText(), b.ToText());
}

// Without an order, -1 and the unsigned number of the same 32 bits are one key too.
bool NewDictionary::Matches(const Value& stored, const Value& key) const {
    if (m_keyCompareFunc)
        return m_keyCompareFunc(stored, key) == 0;
    if (IsAtMost32Bits(stored.Kind()) && IsAtMost32Bits(key.Kind()))
        return static_cast<uint32_t>(*stored.Integer()) == static_cast<uint32_t>(*key.Integer());
    return stored.SameKey(key);
}

int NewDictionary::FindKeyIdx(const Value& key) const {
    for (size_t i = 0; i < m_keys.size() && !key.IsNone(); ++i) {
        if (Matches(m_keys[i], key))
            return static_cast<int>(i);
    }
    return badIdx;
}

void NewDictionary::Add(const Value& key, Value value) {
    if (int index = FindKeyIdx(key); index != badIdx) {
        m_values[static_cast<size_t>(index)] = std::move(value);
        return;
    }
    auto place = m_keys.end();
    if (m_keyCompareFunc) {
        place = std::find_if(m_keys.begin(), m_keys.end(),
                             [&](const Value& stored) { return m_keyCompareFunc(stored, key) > 0; });
    }
    m_values.insert(m_values.begin() + (place - m_keys.begin()), std::move(value));
    m_keys.insert(place, key);
}

void NewDictionary::Remove(const Value& key) {
    int index = FindKeyIdx(key);
    if (index == badIdx) {
        Helper::Log("不存在键");
        return;
    }
    m_keys.erase(m_keys.begin() + index);
    m_values.erase(m_values.begin() + index);
}

void NewDictionary::Clear() {
    m_keys.clear();
    m_values.clear();
}

bool NewDictionary::ContainsValue(const Value& value) const {
    return value.Kind() >= ValueKind::Object && std::find(m_values.begin(), m_values.end(), value) != m_values.end();
}

bool NewDictionary::TryGetValue(const Value& key, Value& outValue) const {
    int index = FindKeyIdx(key);
    outValue = index == badIdx ? Value() : m_values[static_cast<size_t>(index)];
    return index != badIdx;
}

Value NewDictionary::operator[](const Value& key) const {
    Value value;
    TryGetValue(key, value);
    return value;
}

} // namespace client
