// What the guild's pages do with parts of their templates. A template may leave some out.
#pragma once

#include <memory>
#include <string>

#include "engine/objects/SceneObject.h"
#include "engine/widgets/Label.h"

namespace client {

inline void Write(const Ref<Label>& label, const std::string& text) {
    if (label)
        label->SetText(text);
}

// What lies around that child (an XUIBase), made when it is first needed.
template <class Part>
Part& Made(std::unique_ptr<Part>& part, const Ref<SceneObject>& root) {
    if (!part) {
        part = std::make_unique<Part>();
        part->OnCreate(root.Get());
    }
    return *part;
}

constexpr Color OfBytes(int red, int green, int blue) {
    return {static_cast<float>(red) / 255, static_cast<float>(green) / 255, static_cast<float>(blue) / 255, 1};
}

} // namespace client
