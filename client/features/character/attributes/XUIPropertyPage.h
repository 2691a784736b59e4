// Tells the attribute page what happens to the player, and knows how far the world has come.
#pragma once

#include "client/features/character/attributes/XPropertyPage.h"

namespace client {

class XUIPropertyPage : public RolePage<XPropertyPage> {
    DESCRIBED(XUIPropertyPage, XUTRolePage)

public:
    // The level of the world; below it one learns faster. -1 until the server has told it.
    static inline int worldLevel = -1;

    XUIPropertyPage();

    void RegisterEvent() override;
    void CheckRedPoint(XDynamicAttrMgr& changes) override;
    void CheckRed() override;

private:
    void OnPropChange(int, Arguments args);
    void OnExtentProp(int, Arguments args);
};

} // namespace client
