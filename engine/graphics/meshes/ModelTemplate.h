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
// `hung` are the templates that `data.hung` names, in that order.
//
// Bundles hold models as the kind "model": the bytes of a GLB file. One that needs other assets is of the kind
// "figure": before the GLB file stand their number and references, 32 bits each, first those whose clips it plays, then
// those that hang on it. A single clip, for an Animation of another template, is of the kind "clip": a GLB file, too.
// The Animation's own object moves as the outermost node does.
SceneObject* MakeModelTemplate(ModelData data, std::string_view name, std::span<SceneObject* const> clipSources = {},
                               std::span<SceneObject* const> hung = {});

} // namespace engine
