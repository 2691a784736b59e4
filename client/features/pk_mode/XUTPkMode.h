// Whom the player attacks: asks the server for the rule that he has chosen. XMainPlayer::SelectPkMode has the one that
// holds.
#pragma once

#include "client/features/pk_mode/XPkModeUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTPkMode : public XUICtrlTemplate {
    DESCRIBED(XUTPkMode, XUICtrlTemplate)

public:
    XUTPkMode();

private:
    void OnShowPkModeList();
    void sendPkMode(uint8_t mode);
};

} // namespace client
