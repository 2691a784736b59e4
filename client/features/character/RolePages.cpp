#include "client/features/character/RolePages.h"

#include <algorithm>

#include "client/hud/items/XActionIconManager.h"
#include "client/script/LuaCalls.h"

namespace client {

std::vector<RolePageEntry>& RolePageEntry::All() {
    static std::vector<RolePageEntry> all;
    return all;
}

bool RolePageEntry::Has(int page) {
    return std::ranges::find(All(), static_cast<RolePageType>(page), &RolePageEntry::page) != All().end();
}

// --- The view ---

void XRolePage::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    if (root)
        startPos = root->LocalPosition();
}

void XRolePage::Show() {
    XUIBase::Show();
    ShowMove();
}

// --- The controller ---

// As long as the window is open, whichever page is seen.
bool XUTRolePage::IsShow() const {
    return Root && Root->IsActive();
}

void XUTRolePage::Reset() {
    m_listening.End();
    XUICtrlTemplate::Reset();
}

void XUTRolePage::ShowView(XRolePage& view, uint32_t templateId, const std::string& name,
                           const std::string& scriptName) {
    if (view.IsMade())
        return view.Show();
    if (auto request = m_request.lock(); request && *request == Root)
        return; // it is on its way
    auto request = std::make_shared<const Ref<SceneObject>>(Root);
    m_request = request;
    auto begin = [this, &view, scriptName, request](SceneObject* page) {
        lua::UIManager::PrepareInitUI(scriptName, page);
        view.OnCreate(page);
        isInit = true;
        view.SetShow(IsViewShow);
    };
    XActionIconManager::MakeOf(templateId, Root.Get(), name, Callback<void(SceneObject*)>(this, begin));
}

DESCRIBE(XRolePage) {}
DESCRIBE(XUTRolePage) {}

} // namespace client
