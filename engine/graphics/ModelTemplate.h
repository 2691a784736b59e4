// Turns a model that was read from a file into a template that can be copied into the scene.
#pragma once

#include <string_view>

#include "engine/objects/SceneObject.h"
#include "engine/readers/Model.h"

namespace engine {

// Its nodes become objects with renderers, its clips those of an Animation on the root, which plays the first one by
// itself. The meshes, textures, materials and clips live as long as the program.
SceneObject* MakeModelTemplate(ModelData data, std::string_view name);

} // namespace engine
