// Has the page of ranks follow the player, and lights its red dot as soon as he can rise.
#pragma once

#include "client/features/character/ranks/XTouxianPage.h"

namespace client {

class XUITouxianPage : public RolePage<XTouxianPage> {
    DESCRIBED(XUITouxianPage, XUTRolePage)

public:
    void RegisterEvent() override;

    void CheckRed() override;
    void CheckRedPoint(XDynamicAttrMgr& changes) override;
    void OnItemCheckIconTip(int itemId) override;
    void CheckFunctionOpen() override;

private:
    void OnProperty(int, Arguments args);
    void OnBag(int, Arguments) { LogicUI.ShowOwned(); }

    std::vector<int> touxianItemId; // what the next rise takes
};

} // namespace client
