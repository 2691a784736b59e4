/*
 * Turns taps and drags on shop slots into events for buying and buying back. A tap runs through
 * ClickIcon to the virtual Offer, which the buy-back slot replaces; a drag leaves its goods in
 * XDragMgr, where DropIcon reads them.
 */
#include "client/slots/ShopSlots.h"

#include "client/core/XEventManager.h"
#include "client/slots/XDragMgr.h"
#include "ui/EUIPanel.h"

namespace client {

void XShopActionIcon::ClickIcon(SceneObject* icon) {
    XBaseActionIcon::ClickIcon(icon);
    Offer();
}

void XShopActionIcon::Offer() {
    SendEvent(EEvent::PopMenu_BuyItem, static_cast<uint32_t>(IconData), IconType);
}

void XShopBackActionIcon::Offer() {
    SendEvent(EEvent::PopMenu_BuyBackItem, static_cast<uint32_t>(IconData));
}

// Numbers of goods may need more than the 16 bits of a place.
void XShopActionIcon::OnStartDragIcon(SceneObject* icon, const Vector2& delta) {
    // The base goes first, so that the values set below are the ones that last.
    XBaseActionIcon::OnStartDragIcon(icon, delta);
    XDragMgr& drag = XDragMgr::SP();
    drag.IconType = IconType;
    drag.IconData = static_cast<uint32_t>(IconData);
    drag.SourceShopItem = this;
}

// Goes by what XDragMgr holds, not by its arguments. Only goods of type ActionIcon_Shop are passed
// to the bag.
void XShopActionIcon::DropIcon(SceneObject*, SceneObject*) {
    if (XActionIcon* icon = GetActionIcon())
        icon->DefaultAlpha = 1;
    ResetDragAlpha();
    const XDragMgr& drag = XDragMgr::SP();
    if (drag.IconType == ActionIcon_Type::ActionIcon_Shop)
        SendEvent(EEvent::Bag_SetSprite, EUIPanel::eBagWindow, static_cast<int>(drag.IconType),
                  static_cast<uint16_t>(drag.IconData));
}

DESCRIBE(XShopActionIcon) {
    self.Constructor<>();
}

DESCRIBE(XShopBackActionIcon) {
    self.Constructor<>();
}

} // namespace client
