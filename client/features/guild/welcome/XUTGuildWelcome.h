// Opens the list of those who have just joined the player's guild. The heart on the status bar leads there.
#pragma once

#include "client/features/guild/welcome/XGuildWelcomeUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTGuildWelcome : public Controller<XGuildWelcomeUI> {
    DESCRIBED(XUTGuildWelcome, XUICtrlTemplate)
};

} // namespace client
