// Slots of shops: goods, and what the player has sold there and can have back. He buys by a tap, or by carrying the
// thing into his bag.
#pragma once

#include "client/slots/XBaseActionIcon.h"

namespace client {

class XShopActionIcon : public XBaseActionIcon {
    DESCRIBED(XShopActionIcon, XBaseActionIcon)

public:
    void ClickIcon(SceneObject* icon) override;
    void DropIcon(SceneObject* icon, SceneObject* dragged) override;
    void OnStartDragIcon(SceneObject* icon, const Vector2& delta) override;

protected:
    virtual void Offer();
};

class XShopBackActionIcon : public XShopActionIcon {
    DESCRIBED(XShopBackActionIcon, XShopActionIcon)

protected:
    void Offer() override;
};

} // namespace client
