#include "client/ui/pages/PageRequest.h"

#include "client/script/LuaCalls.h"
#include "client/ui/XUIManager.h"

namespace client {

void MakeOf(uint32_t templateId, SceneObject* parent, const std::string& name,
            const Callback<void(SceneObject*)>& made) {
    const SceneObject* loaded = XUIManager::SP().GetUiPrefab(templateId, parent, name, made, false);
    SceneObject* copy = ResourceManager::CloneTemplate(loaded);
    if (!copy)
        return;
    copy->SetName(name);
    copy->SetParentKeepLocal(parent);
    made(copy);
}

void PageRequest::Make(XUIBase& view, const PageTemplate& from, SceneObject* window, const Callback<void()>& made) {
    if (auto underway = m_window.lock(); underway && underway->Get() == window)
        return;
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
    MakeOf(from.number, window, from.object, Callback<void(SceneObject*)>(&view, begin));
}

} // namespace client
