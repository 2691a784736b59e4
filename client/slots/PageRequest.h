// Gives a page its object: a copy of its template below the window, fetched when the page is first needed.
//
//     if (view.IsMade())
//         return view.Show();
//     m_request.Make(view, {6017, "StrengPage", "StrengthenPage"}, window, {this, &ForgePage::OnMade});
//
// The template may come at once or later, when the player has gone on to another page: OnMade shows or hides the view.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "client/ui/XUIBase.h"

namespace client {

class PageRequest {
public:
    struct Template {
        uint32_t number;
        std::string object; // its name below the window
        std::string script; // by which scripts know it; without one they know it by its number
    };
    // Once only, as long as the template is on its way to that window. One that failed can be asked for again.
    void Make(XUIBase& view, const Template& from, SceneObject* window, const Callback<void()>& made);

private:
    std::weak_ptr<const Ref<SceneObject>> m_window; // for which it is fetched; lives until the answer
};

} // namespace client
