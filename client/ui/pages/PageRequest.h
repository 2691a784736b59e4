// Fetches what a page shows: a copy of its template below the window.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "client/ui/XUIBase.h"

namespace client {

struct PageTemplate {
    uint32_t number = 0;
    std::string object; // its name below the window
    std::string script; // by which scripts know it; without one they know it by its number
};

// A copy of a small template below the parent: at once when it is loaded, else when it has come.
void MakeOf(uint32_t templateId, SceneObject* parent, const std::string& name,
            const Callback<void(SceneObject*)>& made);

class PageRequest {
public:
    // Once only, as long as the template is on its way to that window. One that failed can be asked for again.
    void Make(XUIBase& view, const PageTemplate& from, SceneObject* window, const Callback<void()>& made);

private:
    std::weak_ptr<const Ref<SceneObject>> m_window; // for which it is fetched; lives until the answer
};

} // namespace client
