// Keeps the wardrobe's red dot up to date, and shows its page in the character window.
#pragma once

#include "client/features/character/RolePages.h"
#include "client/features/wardrobe/XFashionEquipUI.h"

namespace client {

class XUTFashionEquip : public RolePage<XFashionEquipUI> {
    DESCRIBED(XUTFashionEquip, XUTRolePage)

public:
    XUTFashionEquip();

    void ResetLogicUI() override { LogicUI.Hide(); }
    void CheckRed() override;
    void CheckRedPoint(XDynamicAttrMgr&) override { CheckRed(); }
    void OnItemCheckIconTip(int) override { CheckRed(); }

private:
    void CheckIconRedPoint(int, Arguments) { CheckRed(); }
};

} // namespace client
