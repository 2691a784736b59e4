// Turns a model that was read from a file into a template that can be copied into the scene.
#pragma once

#include <span>
#include <string_view>

#include "engine/objects/SceneObject.h"
#include "engine/readers/Model.h"

namespace engine {

// Its nodes become objects with renderers, its clips those of an Animation on the root, which plays the first one by
// itself. The meshes, textures, materials and clips live as long as the template or any copy of it.
//
// Bundles hold models as the kind "model": the bytes of a GLB file. One that plays the clips of others, too, is of the
// kind "figure": their number and references, 32 bits each, stand before the GLB file.
SceneObject* MakeModelTemplate(ModelData data, std::string_view name, std::span<SceneObject* const> clipSources = {});

} // namespace engine
