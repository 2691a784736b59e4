// The lines that tell what a VIP level brings.
#pragma once

#include <string_view>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

class PrivilegeLines {
public:
    struct Places {
        float left, first, step; // from one line down to the next
    };
    explicit constexpr PrivilegeLines(const Places& places) : m_places(places) {}

    // One for each part of the text, which "|" divides. They stand beside the template.
    void Show(const SceneObject* lineTemplate, std::string_view text);

private:
    Places m_places;
    std::vector<Ref<SceneObject>> m_goList;
};

} // namespace client
