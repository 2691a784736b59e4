// Tells the bank's page what happens to what lies there, and fetches it when the player first looks.
#pragma once

#include "client/features/bag/bank/XBankBagPanel.h"

namespace client {

class XUIBagBankPage : public RolePage<XBankBagPanel> {
    DESCRIBED(XUIBagBankPage, XUTRolePage)

public:
    void RegisterEvent() override;
    void Breathe() override { LogicUI.Update(); }

private:
    void OnChange(int, Arguments) { LogicUI.refreshCurShow(); }
    void OnTidyBank();
    void OnBankShowChange();
};

} // namespace client
