/*
 * Fills slots with things and answers taps with a tip or an event. SetItemData turns a thing into
 * the look that SetSprite draws, and ClickIcon later works from the thing kept in the slot. The
 * answer to ask::showItem puts such a slot on an object that has none yet.
 */
#include "client/slots/ShowSlots.h"

#include "client/core/ask/Notices.h"
#include "client/core/ask/Things.h"
#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/slots/ItemFunc.h"
#include "client/toolbox/GlobalData.h"

namespace client {

namespace {

// As something that nobody has put on.
void ShowWardrobeTip(const XUserItem& item, const Value& value) {
    constexpr int plain = -1;
    XItemTip::ShowFashionEquipTip(item.wItemId, 0, plain, false, value);
}

} // namespace

void ItemDataSlot::SetItemData(const Item& item) {
    mItem = item;
    const XCfgItem* row = item ? item->CfgItem() : nullptr;
    if (!row)
        return Reset();
    // Look::Of fills in what the thing itself tells; the three lines below add what depends on the
    // slot and the player. A state of 0 shows no sign.
    XActionIcon::Look look = XActionIcon::Look::Of(*item);
    look.isTouchable = false;
    look.state = NeedCompare ? ItemFunc::CompareEquip(item) : 0;
    look.canUse = item->IsVocation();
    SetSprite(look);
    CreateStarEffect(*row);
    SetUserItem(item);
}

// A TipsBtnType other than Null wins over everything else, even for a wardrobe piece. Without one,
// a wardrobe piece gets the fashion tip and returns early, so Deal_ItemSelected isn't sent for it.
void XItemActionIcon::ClickIcon(SceneObject*) {
    if (!mItem)
        return;
    if (TipsBtnType == ETips_BtnType::Null && mItem->isAlmirah())
        return ShowWardrobeTip(*mItem, mItem);
    if (TipsBtnType != ETips_BtnType::Null) {
        XItemTip::ShowItemTip(XTipType::XEquip, mItem, true, TipsBtnType, {});
    } else if (NeedShowUserEquip) {
        XItemTip::ShowItemTip(XTipType::XEquip, mItem);
    } else {
        // ShowItemTip is given no such argument, so the value is put in place before the tip
        // opens.
        GlobalData::addequipmagic = addequipmagic;
        XItemTip::ShowItemTip(XTipType::XEquip, mItem, IsShowBtn, TipsBtnType, {});
    }
    SendEvent(EEvent::Deal_ItemSelected, mItem, TipsBtnType);
}

void XMarketActionIcon::ClickIcon(SceneObject*) {
    SendEvent(EEvent::MarketBagItemClick, static_cast<int>(IconType), IconData, userItem);
}

void XChatActionIcon::ClickIcon(SceneObject*) {
    SendEvent(EEvent::FriendChat_BagGoods_Click, static_cast<int>(IconType), IconData, userItem);
}

void XShowActionIcon::ClickIcon(SceneObject*) {
    if (IconType == ActionIcon_Type::ActionIcon_ComDef)
        return;
    // The thing itself counts only for wardrobe pieces and equipment. For others, and where item
    // is empty, kind and number are enough for the tip.
    if (item && item->isAlmirah())
        ShowWardrobeTip(*item, item);
    else if (item && item->isEquipment())
        XItemTip::ShowItemTip(XTipType::XEquip, item);
    else
        XItemTip::ShowXItemTip(static_cast<int>(IconType), static_cast<uint32_t>(IconData), ObjectIndex);
}

void XStrengthenActionIcon::SetIsActionIconOpen(bool isOpen, const std::string& tips) {
    IsActionIconOpen = isOpen;
    Tips = tips;
}

void XStrengthenActionIcon::ClickIcon(SceneObject*) {
    if (!IsActionIconOpen)
        return Tell(ENotice_Type::ENoitce_Type_CenterRight, Tips);
    auto box = static_cast<int>(IconType);
    // Sent for an empty place too, while Strengthen_ClickItem below needs a thing that the player
    // really has there.
    SendEvent(EEvent::Strengthen_ClickGemPageEquip, box, IconData, true);
    if (IconType != ActionIcon_Type::ActionIcon_ComDef && OwnItems().GetItem(box, IconData))
        SendEvent(EEvent::Strengthen_ClickItem, box, IconData);
}

// Scripts and tables of the game turn any object into a slot this way. It goes with the object.
class ShownItem : public Component {
    DESCRIBED(ShownItem, Component)

public:
    // Held by value, so the slot lasts as long as the component, and a later ask::showItem on the
    // same object fills it again.
    XItemActionIcon slot;
};

const Answers g_showItem(ask::showItem, [](SceneObject* object, const Value& item) {
    if (!object)
        return;
    auto* icon = object->GetOrAddComponent<XActionIcon>();
    // The parts must be bound before SetItemData, since XActionIcon::SetSprite draws nothing
    // without ItemIcon.
    icon->BindParts();
    XItemActionIcon& slot = object->GetOrAddComponent<ShownItem>()->slot;
    slot.NeedShowUserEquip = true;
    slot.SetUIIcon(icon);
    slot.SetItemData(item.As<XBaseActionIcon::Item>());
});

DESCRIBE(ShownItem) {}

// No constructor is described, as ItemDataSlot's own is protected; the classes derived from it
// describe theirs.
DESCRIBE(ItemDataSlot) {
    FIELD(mItem);
    FIELD(NeedCompare);
    PROPERTY(ItemData, ItemData, SetItemData);
}

DESCRIBE(XItemActionIcon) {
    self.Constructor<>();
    FIELD(IsShowBtn);
    FIELD(TipsBtnType);
    FIELD(NeedShowUserEquip);
    FIELD(addequipmagic);
    FIELD(gemdata);
}

void XItemActionIcon::GemData::Describe(ClassBuilder<GemData>& self) {
    // The types follow the order of GemData's constructor: gems, vocation, level, circle. Vocation
    // and circle share a type, so a mix-up of the two wouldn't show here.
    self.Constructor<std::vector<uint8_t>, uint8_t, int, uint8_t>();
    FIELD(gemdata);
    FIELD(vocation);
    FIELD(level);
    FIELD(circle);
}
const KnownClass<XItemActionIcon::GemData> g_gemData("XItemActionIcon.GemData");

DESCRIBE(XMarketActionIcon) {
    self.Constructor<>();
}

DESCRIBE(XChatActionIcon) {
    self.Constructor<>();
}

DESCRIBE(XShowActionIcon) {
    self.Constructor<>();
    FIELD(item);
}

DESCRIBE(XStrengthenActionIcon) {
    self.Constructor<>();
    FIELD(IsActionIconOpen);
    FIELD(Tips);
    METHOD(SetIsActionIconOpen);
}

} // namespace client
