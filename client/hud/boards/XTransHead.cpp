/*
 * Ties the gate's board to its controller under eTransHead and binds HeadName to the child "Name".
 */
#include "client/hud/boards/XTransHead.h"

#include "client/hud/boards/XUTObjectHead.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUITransHead, XTransHead> g_board(EUIPanel::eTransHead, EUIAnchor::eUnknow);

} // namespace

DESCRIBE(XTransHead) {
    CHILD(HeadName).At("Name").FirstBelow();
}

} // namespace client
