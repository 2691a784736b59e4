/*
 * Offers the engine's own shader descriptions, which `Shader::Find` registers when first called.
 */
#pragma once

#include <vector>

#include "engine/graphics/materials/Shader.h"

namespace engine {

std::vector<ShaderSource> StandardShaders();

} // namespace engine
