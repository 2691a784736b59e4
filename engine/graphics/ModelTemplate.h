// Turns a model that was read from a file into a template that can be copied into the scene.
#pragma once

#include <string_view>

#include "engine/objects/SceneObject.h"
#include "engine/readers/Model.h"

namespace engine {

// Its nodes become objects with renderers, its clips those of an Animation on the root, which plays the first one by
// itself. The meshes, textures, materials and clips live as long as the template or any copy of it.
//
// Bundles hold models as the kind "model": the bytes of a GLB file.
SceneObject* MakeModelTemplate(ModelData data, std::string_view name);

} // namespace engine
