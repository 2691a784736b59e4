// Orders of any type, and a sort that keeps equal elements as they stand.
#pragma once

#include <cstddef>
#include <utility>

#include "client/core/Prelude.h"

namespace client {

// Below 0 when x comes before y, 0 when they are equal.
class Compare {
public:
    template <class T>
    static int Default(const T& x, const T& y) {
        return x < y ? -1 : y < x ? 1 : 0;
    }
    template <class T>
    static int Inverse(const T& x, const T& y) {
        return Default(y, x);
    }
    // By what `key` makes of each.
    template <class Key>
    static auto ByKey(Key key) {
        return [key = std::move(key)](const auto& x, const auto& y) { return Default(key(x), key(y)); };
    }
};

class SortUtils {
public:
    template <class List, class Comparison>
    static void InsertionSort(List& list, Comparison comparison) {
        for (size_t i = 1; i < list.size(); ++i) {
            auto element = std::move(list[i]);
            size_t place = i;
            for (; place > 0 && comparison(list[place - 1], element) > 0; --place)
                list[place] = std::move(list[place - 1]);
            list[place] = std::move(element);
        }
    }
};

} // namespace client
