// Compiles shaders before figures need them.
#pragma once

#include <initializer_list>

#include "engine/graphics/materials/Material.h"

namespace engine {

// Has the display make ready, now, all ways in which bending figures are drawn with these materials: alone, many at
// once, faded. Else the first of each stops the game for a tenth of a second. It belongs behind a loading screen.
void PrepareFigureShaders(std::initializer_list<const Material*> materials);

} // namespace engine
