#include "client/features/character/RolePages.h"

namespace client {

// --- The view ---

void XRolePage::OnCreate(SceneObject* root) {
    XPageView::OnCreate(root);
    if (root)
        startPos = root->LocalPosition();
}

void XRolePage::Show() {
    XPageView::Show();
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

DESCRIBE(XRolePage) {}
DESCRIBE(XUTRolePage) {}

} // namespace client
