// The page about the player himself, with two tabs: what he can do, and his attribute points.
#pragma once

#include "client/features/character/attributes/XPropertyBasePage.h"
#include "client/features/character/attributes/XProperyAddPage.h"
#include "client/features/character/RolePages.h"
#include "client/features/character/RolePropTopButton.h"

namespace client {

class XPropertyPage : public XRolePage {
    DESCRIBED(XPropertyPage, XRolePage)

public:
    static inline bool opensAtPoints = false; // the next time, on the second tab

    void OnCreate(SceneObject* root) override;
    // Else on the first tab. The server is asked for what it alone knows.
    void Show() override;

    void AttrChanged(XDynamicAttrMgr& changes);
    void FlashProperty() { mBasePanel.FlashProperty(); }

private:
    void SetTopBtnState(bool isAdding);
    void ClickBase(SceneObject*) { SetTopBtnState(false); }
    void ClickAdd(SceneObject*);

    Ref<SceneObject> basicPanel, addattrPanel, showBaseBtn, showAddBtn;
    RolePropTopButton showBaseTopButton, showAddTopButton;
    XPropertyBasePage mBasePanel;
    XProperyAddPage mAddPanel;
};

} // namespace client
