// What the guild's pages do with parts of their templates. A template may leave some out.
#pragma once

#include <memory>
#include <string>

#include "engine/objects/SceneObject.h"
#include "engine/widgets/Label.h"

namespace client {

// What lies around that child (an XUIBase), made when it is first needed.
template <class Part>
Part& Made(std::unique_ptr<Part>& part, const Ref<SceneObject>& root) {
    if (!part) {
        part = std::make_unique<Part>();
        part->OnCreate(root.Get());
    }
    return *part;
}

} // namespace client
