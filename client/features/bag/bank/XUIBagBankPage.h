// Tells the bank's page what happens to what lies there, and fetches it when the player first looks.
#pragma once

#include "client/features/bag/bank/XBankBagPanel.h"

namespace client {

class XUIBagBankPage : public XUTRolePage {
    DESCRIBED(XUIBagBankPage, XUTRolePage)

public:
    void RegisterEvent() override;
    void OnShow() override;
    void OnHide() override;
    void Breathe() override { m_view.Update(); }

private:
    void OnChange(int, Arguments) { m_view.refreshCurShow(); }
    void OnTidyBank();
    void OnBankShowChange();

    XBankBagPanel m_view;
};

} // namespace client
