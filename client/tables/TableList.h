// A list cell of a configuration table, read where it lies in the table.
#pragma once

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <iterator>

namespace client {

// An entry past the end reads as 0.
template <class T>
class TableList {
public:
    class Iterator;

    TableList() = default;
    // The cell may announce more elements than the table still holds; those read as 0 too.
    TableList(const uint8_t* elements, uint8_t size, uint8_t stored)
        : m_elements(elements), m_size(size), m_stored(stored) {}

    size_t size() const { return m_size; }
    bool empty() const { return m_size == 0; }

    T operator[](size_t index) const {
        T value{}; // the elements are not aligned
        if (index < m_stored)
            std::memcpy(&value, m_elements + index * sizeof(T), sizeof(T));
        return value;
    }

    Iterator begin() const { return {*this, 0}; }
    Iterator end() const { return {*this, m_size}; }

private:
    const uint8_t* m_elements = nullptr;
    uint8_t m_size = 0;
    uint8_t m_stored = 0;
};

template <class T>
class TableList<T>::Iterator {
public:
    using iterator_category = std::input_iterator_tag;
    using value_type = T;
    using difference_type = ptrdiff_t;
    using pointer = const T*;
    using reference = T;

    Iterator() = default;
    Iterator(const TableList& list, size_t index) : m_list(list), m_index(index) {}

    T operator*() const { return m_list[m_index]; }
    Iterator& operator++() {
        ++m_index;
        return *this;
    }
    Iterator operator++(int) { return {m_list, m_index++}; }
    bool operator==(const Iterator& other) const { return m_index == other.m_index; }

private:
    TableList m_list;
    size_t m_index = 0;
};

} // namespace client
