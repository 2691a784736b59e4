/*
 * Registers the gift page and its controller for the panel eLevelUpUI, in the centre of the
 * screen.
 */
#include "client/features/achievements/level_gifts/XUTLevelUpPage.h"

#include "client/ui/Window.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTLevelUpPage, XLevelUpPageUI> g_window(EUIPanel::eLevelUpUI, EUIAnchor::eCenter, {UI_MODE_DYNAMIC});

} // namespace

DESCRIBE(XUTLevelUpPage) {
    METHOD(LogicUI);
}

} // namespace client
