// A list of a fixed length that copies share: what is changed through one, all of them show. Scripts see it as a list,
// too; what they write into it fills the places that are there.
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/description/Class.h"

namespace client {

template <class T>
class SharedList {
public:
    using value_type = T;
    using iterator = T*;
    using const_iterator = const T*;

    SharedList() = default;
    explicit SharedList(size_t length) : m_values(std::make_shared<T[]>(length)), m_length(length) {}
    // Moving would leave one behind that has forgotten its places.
    SharedList(const SharedList&) = default;
    SharedList& operator=(const SharedList&) = default;

    size_t size() const { return m_length; }
    T* begin() { return m_values.get(); }
    T* end() { return begin() + m_length; }
    const T* begin() const { return m_values.get(); }
    const T* end() const { return begin() + m_length; }
    T& operator[](size_t index) { return m_values[index]; }
    const T& operator[](size_t index) const { return m_values[index]; }
    // For places that come from outside; those beyond the list are 0.
    T At(int index) const { return static_cast<size_t>(index) < m_length ? m_values[index] : T(); }

    // One without a length takes that of what is written first.
    bool Write(const Value& value) {
        auto values = value.To<std::vector<T>>();
        if (values && m_length == 0)
            *this = SharedList(values->size());
        if (!values || values->size() > m_length)
            return false;
        std::fill(std::move(values->begin(), values->end(), begin()), end(), T());
        return true;
    }

    static constexpr const ListAccess* Access() { return &s_access; }

private:
    static SharedList& Get(const void* list) { return *static_cast<SharedList*>(const_cast<void*>(list)); }
    static void* Place(void* list, size_t index) { return index < Get(list).m_length ? &Get(list)[index] : nullptr; }
    static bool Set(void* list, size_t index, const Value& value) {
        std::optional<T> element = value.To<T>();
        if (!element || index >= Get(list).m_length)
            return false;
        Get(list)[index] = std::move(*element);
        return true;
    }

    static constexpr ListAccess s_access{
        &TypeOf<T>(),
        [](const void* list) { return Get(list).m_length; },
        [](const void* list, size_t index) { return index < Get(list).m_length ? Value(Get(list)[index]) : Value(); },
        &Set,
        [](void*, size_t, const Value&) { return false; },
        [](void*, size_t) {},
        &Place,
        [](void*, size_t) {}};

    std::shared_ptr<T[]> m_values;
    size_t m_length = 0;
};

} // namespace client
