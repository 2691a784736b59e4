// An item with the place in the bag where it lies, for lists of items.
#pragma once

#include <cstdint>
#include <memory>

namespace client {

struct XUserItem;

struct IndexItem {
    int32_t bagIndex = 0;
    std::shared_ptr<XUserItem> userItem;
};

} // namespace client
