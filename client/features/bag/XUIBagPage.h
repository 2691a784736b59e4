// The bag's controller: tells its page, XBagPage, what happens to the player's things while the character window is
// open.
#pragma once

#include "client/features/bag/XBagPage.h"

namespace client {

class XUIBagPage : public XUTRolePage {
    DESCRIBED(XUIBagPage, XUTRolePage)

public:
    void RegisterEvent() override;
    void OnShow() override;
    void OnHide() override;
    void Breathe() override { m_view.Update(); }

private:
    void OnChange(int, Arguments) { m_view.refreshCurShow(); }
    void OnArrange();
    void OnFilter() { m_view.ResetScroll(); }
    void OnStrengthReplaced();

    XBagPage m_view;
};

} // namespace client
