#include "client/features/character/RolePages.h"

namespace client {

std::vector<RolePageEntry>& RolePageEntry::All() {
    static std::vector<RolePageEntry> all;
    return all;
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

DESCRIBE(XRolePage) {}
DESCRIBE(XUTRolePage) {}

} // namespace client
