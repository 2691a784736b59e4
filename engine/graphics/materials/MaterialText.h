// Materials as text, one value a line:
//
//   shader Particles/Additive ScrollView
//   queue 3100
//   color _Color FFAA33FF
//   number _MinX -0.5
//   vector _RimColor 1 0.9 0.7 1
//   texture _MainTex spark
//   scale _MainTex 2 2
//
// Bundles hold them as the kind "material", with reference numbers in place of the textures' names.
#pragma once

#include <functional>
#include <string_view>

#include "engine/graphics/materials/Material.h"

namespace engine {

// None, with an error line that names the source, when a line can't be understood or there is no such shader.
Material* ReadMaterial(std::string_view text, std::string_view source,
                       const std::function<Texture*(std::string_view name)>& findTexture);

} // namespace engine
