// Where the VIP window could have a tab for investing: it opens one of three windows of their own, and closes it when
// the player leaves the tab.
#pragma once

#include "client/ui/XUIBase.h"

namespace client {

class InvestPage : public XUIBase {
    DESCRIBED(InvestPage, XUIBase)

public:
    int InvestType = 0; // 1 yuanbao, 2 for a month, 3 for VIPs; others open nothing

    void SetShow(bool isShown) override;
    void Hide() override;
};

} // namespace client
