/*
 * Fetches a page's template and, when it arrives, runs the script's preparation, the view's
 * OnCreate and then made, in that order.
 */
#include "client/slots/PageRequest.h"

#include "client/script/LuaCalls.h"
#include "client/slots/XActionIconManager.h"

namespace client {

void PageRequest::Make(XUIBase& view, const Template& from, SceneObject* window, const Callback<void()>& made) {
    if (auto underway = m_window.lock(); underway && underway->Get() == window)
        return;
    // After Make returns only the callback owns this, so m_window expires with the callback and a
    // new request can pass.
    auto request = std::make_shared<const Ref<SceneObject>>(window);
    m_window = request;
    auto begin = [&view, from, made, request](SceneObject* page) {
        if (from.script.empty())
            lua::UIManager::PrepareInitUI(static_cast<int>(from.number), page);
        else
            lua::UIManager::PrepareInitUI(from.script, page);
        view.OnCreate(page);
        made();
    };
    XActionIconManager::MakeOf(from.number, window, from.object, Callback<void(SceneObject*)>(&view, begin));
}

} // namespace client
