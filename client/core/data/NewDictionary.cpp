/*
 * Looks keys up by walking the key list from the front and keeps each value at its key's position
 * in a second list. Doubles that are whole are turned into integers, both for storing and for
 * searching. The order function may be a script's and may change the lists in the middle of a
 * search, so Add and Remove search first, then bring both lists to one length, and use a position
 * only after that. The const lookups can't mend the lengths and check against the value list
 * instead.
 */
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
    // Fractions are cut off, so 7.9 gives 7. NaN and anything of 9e18 or more either way become 0,
    // because casting a double outside the 64-bit range is undefined.
    return std::abs(number) < 9e18 ? static_cast<T>(static_cast<int64_t>(number)) : T();
}

// 7.0 becomes the integer 7. 7.5 stays a double, since its whole part 7 is not equal to it.
Value AsKey(const Value& key) {
    int64_t whole = key.Is<double>() ? WholeNumber<int64_t>(key) : 0;
    return key.Is<double>() && static_cast<double>(whole) == key.As<double>() ? Value(whole) : key;
}

template <class T>
int OrderAs(const Value& a, const Value& b) {
    return Compare::Default(WholeNumber<T>(a), WholeNumber<T>(b));
}

bool IsAtMost32Bits(ValueKind kind) {
    return (kind >= ValueKind::Int8 && kind <= ValueKind::UInt32) || kind == ValueKind::Enum;
}

} // namespace

// Here -1 turns into the highest 64-bit number and comes after the positive keys, while INT puts
// it before 0.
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
    // The cast makes the sign irrelevant: -1 and 4294967295 both become 0xFFFFFFFF.
    if (IsAtMost32Bits(stored.Kind()) && IsAtMost32Bits(key.Kind()))
        return static_cast<uint32_t>(*stored.Integer()) == static_cast<uint32_t>(*key.Integer());
    return stored.SameKey(key);
}

int NewDictionary::FindKeyIdx(const Value& key) const {
    const Value wanted = AsKey(key);
    // The size is read anew in each round, because Matches may run a script that shortens the
    // list.
    for (size_t i = 0; i < m_keys.size() && !key.IsNone(); ++i) {
        if (Matches(m_keys[i], wanted))
            return static_cast<int>(i);
    }
    return badIdx;
}

std::optional<size_t> NewDictionary::Find(const Value& key) {
    // badIdx turns into the largest size_t, so the one comparison below rejects both a missing key
    // and a position that has gone.
    auto index = static_cast<size_t>(FindKeyIdx(key));
    Pair();
    return index < m_keys.size() ? std::optional(index) : std::nullopt;
}

void NewDictionary::Add(const Value& key, Value value) {
    if (std::optional<size_t> known = Find(key)) {
        m_values[*known] = std::move(value);
        return;
    }
    size_t place = 0;
    // Stops at the first key that comes after the new one: with INT, 5 goes between 3 and 9.
    // Without an order the new key goes to the end.
    while (place < m_keys.size() && !(m_keyCompareFunc && m_keyCompareFunc(m_keys[place], key) > 0))
        ++place;
    // The order has run again since Find, so lengths and place are checked once more before
    // inserting.
    Pair();
    place = std::min(place, m_keys.size());
    m_keys.insert(m_keys.begin() + static_cast<ptrdiff_t>(place), AsKey(key));
    m_values.insert(m_values.begin() + static_cast<ptrdiff_t>(place), std::move(value));
}

void NewDictionary::Remove(const Value& key) {
    std::optional<size_t> known = Find(key);
    if (!known) {
        Helper::Log("不存在键");
        return;
    }
    m_keys.erase(m_keys.begin() + static_cast<ptrdiff_t>(*known));
    m_values.erase(m_values.begin() + static_cast<ptrdiff_t>(*known));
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
    // A key whose value a script has taken away still answers true, with None as its value.
    outValue = static_cast<size_t>(index) < m_values.size() ? m_values[static_cast<size_t>(index)] : Value();
    return index != badIdx;
}

Value NewDictionary::operator[](const Value& key) const {
    Value value;
    TryGetValue(key, value);
    return value;
}

void NewCompare::Describe(ClassBuilder<NewCompare>& self) {
    METHOD(ULONG);
    METHOD(USHORT);
    METHOD(INT);
    METHOD(STRING);
}
const KnownClass<NewCompare> g_compare("NewCompare");

void NewDictionary::Describe(ClassBuilder<NewDictionary>& self) {
    self.Constructor<>();
    self.Constructor<NewCompare::Comparefunc>();
    FIELD(badIdx);
    self.Property<&NewDictionary::Count>("Count");
    self.Method<&NewDictionary::Count>("op_Len"); // #dictionary
    METHOD(Add);
    METHOD(Remove);
    METHOD(Clear);
    METHOD(FindKeyIdx);
    METHOD(ContainsKey);
    METHOD(ContainsValue);
    METHOD(TryGetValue);
    constexpr auto item = &NewDictionary::operator[];
    self.Method<item>("Item");
    self.Method<item>("getItem"); // dictionary[7]
    self.Property<&NewDictionary::Keys>("Keys");
    self.Property<&NewDictionary::Values>("Values");
}
const KnownClass<NewDictionary> g_dictionary("NewDictionary");

} // namespace client
