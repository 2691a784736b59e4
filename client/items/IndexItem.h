// An item with the place in the bag where it lies, for lists of items.
#pragma once

#include <cstdint>
#include <memory>

#include "client/items/XUserItem.h"

namespace client {

struct IndexItem {
    int32_t bagIndex = 0;
    std::shared_ptr<XUserItem> userItem;

    static void Describe(ClassBuilder<IndexItem>& self);
};

} // namespace client
