/*
 * Hands out a list of shader sources by value, for its caller to keep.
 */
#pragma once

#include <vector>

#include "engine/graphics/Shader.h"

namespace engine {

std::vector<ShaderSource> StandardShaders();

} // namespace engine
