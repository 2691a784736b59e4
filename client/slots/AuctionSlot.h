// The slot of an auction, onto which the player carries a thing out of his bag to offer it. The auction's script hears
// of it by auction_DragPublish.
#pragma once

#include "client/slots/XBaseActionIcon.h"

namespace client {

class XAuctionSellIcon : public XBaseActionIcon {
    DESCRIBED(XAuctionSellIcon, XBaseActionIcon)

public:
    XAuctionSellIcon();

    void DropIcon(SceneObject* icon, SceneObject* dragged) override;
    void OnStartDragIcon(SceneObject* icon, const Vector2& delta) override;
};

} // namespace client
