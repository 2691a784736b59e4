// Opens the gifts for the player's level.
#pragma once

#include "client/features/achievements/level_gifts/XLevelUpPageUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTLevelUpPage : public Controller<XLevelUpPageUI> {
    DESCRIBED(XUTLevelUpPage, XUICtrlTemplate)
};

} // namespace client
