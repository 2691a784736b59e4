// Opens the gifts for the player's level.
#pragma once

#include "client/features/achievements/level_gifts/XLevelUpPageUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTLevelUpPage : public XUICtrlTemplate {
    DESCRIBED(XUTLevelUpPage, XUICtrlTemplate)

public:
    XLevelUpPageUI* LogicUI() const { return dynamic_cast<XLevelUpPageUI*>(BaseLogicUI.Get()); }
};

} // namespace client
