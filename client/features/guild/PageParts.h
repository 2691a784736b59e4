// Parts of the guild's pages are made when they are first needed.
#pragma once

#include <memory>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

// What lies around that child, an XUIBase.
template <class Part>
Part& Made(std::unique_ptr<Part>& part, const Ref<SceneObject>& root) {
    if (!part) {
        part = std::make_unique<Part>();
        part->OnCreate(root.Get());
    }
    return *part;
}

} // namespace client
