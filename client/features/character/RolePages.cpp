#include "client/features/character/RolePages.h"

#include <algorithm>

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
    auto made = [this, &view] {
        isInit = true;
        view.SetShow(IsViewShow);
    };
    m_request.Make(view, {templateId, name, scriptName}, Root.Get(), {this, made});
}

DESCRIBE(XRolePage) {}
DESCRIBE(XUTRolePage) {}

} // namespace client
