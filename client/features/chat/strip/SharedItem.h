// A thing that a player shows to others, as its link tells it.
#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "client/items/XUserItem.h"

namespace client {

std::shared_ptr<XUserItem> ReadSharedItem(const std::vector<std::string_view>& entries);

} // namespace client
