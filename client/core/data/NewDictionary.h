// A small map that keeps its pairs in order, as two lists side by side. Keys may be of any kind: 16-bit and 32-bit
// numbers of the same value are the same key.
#pragma once

#include <optional>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/Callback.h"

namespace client {

// Ready-made orders of keys: below 0 when a comes before b, 0 when they are equal.
class NewCompare {
public:
    using Comparefunc = Callback<int(const Value& a, const Value& b)>;

    static int ULONG(const Value& a, const Value& b);
    static int USHORT(const Value& a, const Value& b);
    static int INT(const Value& a, const Value& b);
    static int STRING(const Value& a, const Value& b); // 0 when either is none

    static void Describe(ClassBuilder<NewCompare>& self);
};

// Such an order as std::sort takes it.
class NewCompareClass {
public:
    explicit NewCompareClass(NewCompare::Comparefunc func) : m_compareFunc(std::move(func)) {}

    int Compare(const Value& x, const Value& y) const { return m_compareFunc ? m_compareFunc(x, y) : 0; }
    bool operator()(const Value& x, const Value& y) const { return Compare(x, y) < 0; }

private:
    NewCompare::Comparefunc m_compareFunc;
};

class NewDictionary {
public:
    static constexpr int badIdx = -1;

    // With an order, keys are matched by it and kept in it.
    explicit NewDictionary(NewCompare::Comparefunc func = nullptr) : m_keyCompareFunc(std::move(func)) {}

    int Count() const { return static_cast<int>(m_keys.size()); }

    // Replaces the value of a key that is there.
    void Add(const Value& key, Value value);
    void Remove(const Value& key);
    void Clear();

    // The position of a key, or badIdx. None is never found.
    int FindKeyIdx(const Value& key) const;
    bool ContainsKey(const Value& key) const { return FindKeyIdx(key) != badIdx; }
    // Only objects, lists and records are found, and only the very same one.
    bool ContainsValue(const Value& value) const;
    // A list comes out as the one that is stored, not as a copy.
    bool TryGetValue(const Value& key, Value& outValue) const;
    // None when the key is missing.
    Value operator[](const Value& key) const;

    // As they stand. Scripts may change them.
    const std::vector<Value>& Keys() const { return m_keys; }
    const std::vector<Value>& Values() const { return m_values; }

    static void Describe(ClassBuilder<NewDictionary>& self);

private:
    bool Matches(const Value& stored, const Value& key) const;
    std::optional<size_t> Find(const Value& key);
    // After whatever a script can do: the order may be its own, and it sees both lists.
    void Pair() { m_values.resize(m_keys.size()); }

    NewCompare::Comparefunc m_keyCompareFunc;
    std::vector<Value> m_keys;
    std::vector<Value> m_values;
};

} // namespace client
