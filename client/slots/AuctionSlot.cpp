/*
 * Takes a thing dropped on the auction's slot, found through XDragMgr and not through the
 * arguments of DropIcon, and announces it by Bag_SetSprite and then auction_DragPublish.
 */
#include "client/slots/AuctionSlot.h"

#include "client/core/XEventManager.h"
#include "client/slots/XDragMgr.h"
#include "ui/EUIPanel.h"

namespace client {

XAuctionSellIcon::XAuctionSellIcon() {
    IsCanDrag = IsCanPopMenu = IsCanDBClick = false;
    IsCanDrop = true;
}

void XAuctionSellIcon::DropIcon(SceneObject*, SceneObject*) {
    const XDragMgr& drag = XDragMgr::SP();
    // Drags from other kinds of slots end here without an event.
    if (drag.IconType != ActionIcon_Type::ActionIcon_Bag && drag.IconType != ActionIcon_Type::ActionIcon_Auction)
        return;
    auto source = static_cast<int>(drag.IconType);
    uint32_t place = drag.IconData; // the bag's answer may begin another drag
    SendEvent(EEvent::Bag_SetSprite, EUIPanel::eBagWindow, source, static_cast<uint16_t>(place));
    SendEvent(EEvent::auction_DragPublish, EUIPanel::eBagWindow, source, place);
}

void XAuctionSellIcon::OnStartDragIcon(SceneObject* icon, const Vector2& delta) {
    XBaseActionIcon::OnStartDragIcon(icon, delta);
    // Tells XDragMgr where the drag began, which DropIcon reads later.
    XDragMgr::SP().SetSource(IconType, IconData);
}

DESCRIBE(XAuctionSellIcon) {
    self.Constructor();
}

} // namespace client
