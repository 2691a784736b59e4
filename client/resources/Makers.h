// Who makes models for those who stand below.
#pragma once

#include <cstdint>

#include "client/core/Question.h"
#include "engine/objects/Callback.h"

namespace engine {
class SceneObject;
}

namespace client {

class X3dAsset;

namespace ask {

// By its number, below a parent; none as long as nobody can show models.
inline constinit Question<X3dAsset*(uint32_t id, SceneObject* parent, Callback<void(X3dAsset* asset)> loadDone)> model{
    "model"};

} // namespace ask

} // namespace client
