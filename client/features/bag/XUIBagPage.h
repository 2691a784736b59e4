// The bag's controller: tells its page, XBagPage, what happens to the player's things while the character window is
// open.
#pragma once

#include "client/features/bag/XBagPage.h"

namespace client {

class XUIBagPage : public RolePage<XBagPage> {
    DESCRIBED(XUIBagPage, XUTRolePage)

public:
    void RegisterEvent() override;
    void Breathe() override { LogicUI.Update(); }

private:
    void OnChange(int, Arguments) { LogicUI.refreshCurShow(); }
    void OnArrange();
    void OnFilter() { LogicUI.ResetScroll(); }
    void OnStrengthReplaced();
};

} // namespace client
