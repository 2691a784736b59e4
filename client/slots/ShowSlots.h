// Slots that show a thing without letting anybody take it, and those that hand it on to a window.
#pragma once

#include "client/slots/XBaseActionIcon.h"
#include "client/ui/services/XItemTip.h"

namespace client {

// Shows whatever thing it is given, also one that the player doesn't own.
class ItemDataSlot : public XBaseActionIcon {
    DESCRIBED(ItemDataSlot, XBaseActionIcon)

public:
    bool NeedCompare = true; // with what the player wears

    const Item& ItemData() const { return mItem; }
    void SetItemData(const Item& item); // none empties it

protected:
    ItemDataSlot() { IsCanDrag = IsCanToolTip = IsCanDrop = false; }

    Item mItem;
};

// A tap opens the thing's tip, and tells the window (Deal_ItemSelected).
class XItemActionIcon : public ItemDataSlot {
    DESCRIBED(XItemActionIcon, ItemDataSlot)

public:
    bool IsShowBtn = false;
    ETips_BtnType TipsBtnType = ETips_BtnType::Null;
    bool NeedShowUserEquip = false; // without buttons
    std::vector<uint8_t> addequipmagic;

    // Of a piece that another player wears.
    struct GemData {
        GemData(std::vector<uint8_t> gems, uint8_t vocation, int level, uint8_t circle)
            : gemdata(std::move(gems)), vocation(vocation), level(level), circle(circle) {}

        std::vector<uint8_t> gemdata;
        uint8_t vocation;
        int level;
        uint8_t circle;

        static void Describe(ClassBuilder<GemData>& self);
    };
    std::shared_ptr<GemData> gemdata;

    void ClickIcon(SceneObject* icon) override;
};

// For the market's window.
class XMarketActionIcon : public ItemDataSlot {
    DESCRIBED(XMarketActionIcon, ItemDataSlot)

public:
    XMarketActionIcon() { IsCanToolTip = true; }
    void ClickIcon(SceneObject* icon) override;
};

// For the chat, into which things can be linked.
class XChatActionIcon : public ItemDataSlot {
    DESCRIBED(XChatActionIcon, ItemDataSlot)

public:
    void ClickIcon(SceneObject* icon) override;
};

// Rewards and goods: a tap opens the tip.
class XShowActionIcon : public XBaseActionIcon {
    DESCRIBED(XShowActionIcon, XBaseActionIcon)

public:
    XShowActionIcon() { IsCanDrag = IsCanToolTip = IsCanDrop = false; }

    Item item; // the very one, where its kind isn't enough

    void ClickIcon(SceneObject* icon) override;
};

// Of the forge. It may be closed, and says why.
class XStrengthenActionIcon : public XBaseActionIcon {
    DESCRIBED(XStrengthenActionIcon, XBaseActionIcon)

public:
    XStrengthenActionIcon() { IsCanDrag = IsCanToolTip = IsCanDrop = false; }

    void SetIsActionIconOpen(bool isOpen, const std::string& tips);
    void ClickIcon(SceneObject* icon) override;

private:
    bool IsActionIconOpen = false;
    std::string Tips;
};

} // namespace client
