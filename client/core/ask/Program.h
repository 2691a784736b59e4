// The running program and its build.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string_view>

#include "client/core/Question.h"
#include "engine/objects/Math.h"

namespace client::ask {

// Of the drawings of all windows.
inline constinit Question<Vector2()> designSize{"designSize"};
inline constinit Question<bool()> usesHotUpdate{"usesHotUpdate"};
// The scrambled bytes of a script, and the key that they are scrambled with.
inline constinit Question<std::optional<std::span<const uint8_t>>(std::string_view name)> script{"script"};
inline constinit Question<int32_t()> scriptKey{"scriptKey"};
// There the game shows as little as it can.
inline constinit Question<bool()> isOnReviewServer{"isOnReviewServer"};
// Asked in each frame before the login until it is true; the first time, loading begins.
inline constinit Question<bool()> hasItemIcons{"hasItemIcons", [] { return true; }};
inline constinit Question<void()> exitGame{"exitGame"};

} // namespace client::ask
