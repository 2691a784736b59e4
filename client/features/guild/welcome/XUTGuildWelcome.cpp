/*
 * Ties the welcome window's controller and logic to its panel id and a place in the centre.
 */
#include "client/features/guild/welcome/XUTGuildWelcome.h"

#include "client/ui/Window.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTGuildWelcome, XGuildWelcomeUI> g_window(EUIPanel::eGuildWelcomeUI, EUIAnchor::eCenter);

} // namespace

DESCRIBE(XUTGuildWelcome) {
    METHOD(LogicUI);
}

} // namespace client
