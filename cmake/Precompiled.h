// What nearly every file needs, parsed once for the whole build: the standard library and the engine's core. Each
// file still includes what it uses.
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/Log.h"
#include "engine/objects/SceneObject.h"
