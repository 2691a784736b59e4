/*
 * Turns a request for a tip into an event for the windows that draw it. The slot methods fetch the
 * thing from its box, pick buttons and a thing to compare with, and end in ShowItemTip, which
 * corrects the kind and sends wardrobe pieces to a tip of their own. Skills and the hint on where
 * to get a thing have separate events. No state is kept between calls.
 */
#include "client/ui/services/XItemTip.h"

#include "client/core/ask/Guild.h"
#include "client/core/ask/Things.h"
#include "client/core/XEventManager.h"
#include "client/tables/ScriptRow.h"
#include "client/ui/XUIManager.h"

namespace client {

namespace {

enum Slot { Bag = 0, Worn = 1, Bank = 2, Shown = 7 };
constexpr int lastWornObject = 11;
constexpr int wardrobeLists = 4;
constexpr int fromBag = 2; // how a piece of the wardrobe is shown

// The first list that knows the piece decides, even if its count is 0; the counts are not added
// up. A piece that no list knows gives 0.
int CountInWardrobe(int itemId) {
    for (int list = 0; list < wardrobeLists; ++list) {
        if (std::optional<int> count = ask::wardrobeCount(list, itemId))
            return *count;
    }
    return 0;
}

} // namespace

// The type is a wish: what is no equipment becomes XProp unless XSoul was asked for. So callers
// may pass XEquip for whatever lies in a slot, and a thing that cannot be worn still gets the
// right tip.
void XItemTip::ShowItemTip(XTipType type, const Value& item, bool showButtons, ETips_BtnType buttons,
                           const Value& compared) {
    if (item.IsNone())
        return;
    ask::ItemFacts facts = ask::itemFacts(item);
    // The tip of the wardrobe has no buttons for what lies in a bank or a trade.
    bool isMoved = showButtons && (buttons == ETips_BtnType::Bag_BankIn || buttons == ETips_BtnType::Bag_BankOut);
    if (facts.isWardrobe && !isMoved) {
        ShowFashionEquipTip(facts.id, CountInWardrobe(facts.id), fromBag, false, item);
        return;
    }
    if (type != XTipType::XSoul && !facts.isEquipment)
        type = XTipType::XProp;
    // The event has showButtons last, unlike the parameters above; listeners depend on this order.
    SendEvent(EEvent::TipsShow, type, item, buttons, compared, showButtons);
}

// The meaning of slotIndex changes with the kind: a place in a box for 0, 1 and 2, but the number
// of an item for 7. Other kinds show nothing.
void XItemTip::ShowXItemTip(int slotType, uint32_t slotIndex, int objIndex) {
    switch (slotType) {
    case Bag:
        return ShowBagWindowItemTip(Bag, slotIndex);
    case Worn:
        return ShowCharInfoItemTip(Worn, slotIndex, objIndex);
    case Bank:
        return ShowStorageItemTip(Bank, slotIndex, objIndex);
    case Shown:
        return ShowBaseItemTip(slotIndex);
    default:
        return;
    }
}

void XItemTip::ShowBagWindowItemTip(int box, uint32_t slotIndex) {
    Value item = ask::itemInBox(box, static_cast<int>(slotIndex));
    if (item.IsNone())
        return;
    Value worn = ask::wornInstead(item);
    // Sent after the check for an empty slot, so tapping an empty one selects no cell.
    SendEvent(EEvent::Bag_SelectedCell, static_cast<int>(slotIndex));
    XTipType type = ask::itemFacts(item).isEquipment ? XTipType::XEquip : XTipType::XProp;
    // While the guild's window or store is open the tip offers to store the thing and compares it
    // with nothing; otherwise it is set beside what is worn in its place.
    if (XUIManager::SP().IsShow(EUIPanel::eGuildUI) || ask::isGuildStoreOpen())
        ShowItemTip(type, item, ETips_BtnType::Bag_BankIn, {});
    else
        ShowItemTip(type, item, ETips_BtnType::Null, worn);
}

void XItemTip::ShowCharInfoItemTip(int box, uint32_t slotIndex, int objIndex) {
    if (objIndex > lastWornObject)
        return;
    Value item = ask::itemInBox(box, static_cast<int>(slotIndex));
    if (!item.IsNone())
        ShowItemTip(XTipType::XEquip, item, ETips_BtnType::Null, {});
}

// While the guild's store is open, slotIndex counts in that store and box is ignored.
void XItemTip::ShowStorageItemTip(int box, uint32_t slotIndex, int) {
    bool isGuilds = ask::isGuildStoreOpen();
    Value item =
        isGuilds ? ask::guildStoreItem(static_cast<int>(slotIndex)) : ask::itemInBox(box, static_cast<int>(slotIndex));
    if (!item.IsNone())
        ShowItemTip(XTipType::XEquip, item, isGuilds ? ETips_BtnType::Exchange : ETips_BtnType::Bag_BankOut, {});
}

void XItemTip::ShowBaseItemTip(uint32_t itemId) {
    ShowSpecialSuitTip(ask::makeItem(static_cast<int>(itemId)));
}

void XItemTip::ShowXLuaItemTip(int slotType, const Value& item) {
    if (slotType == Shown)
        ShowSpecialSuitTip(item);
}

// The short overload gives neither buttons nor a comparison, which suits a thing the player may
// not own.
void XItemTip::ShowSpecialSuitTip(const Value& item) {
    if (!item.IsNone())
        ShowItemTip(XTipType::XEquip, item);
}

void XItemTip::ShowFashionEquipTip(int itemId, int putOnCount, int showType, bool isTakenOn, const Value& item) {
    SendEvent(EEvent::ShowFashionEquipTips, itemId, putOnCount, showType, isTakenOn, item);
}

void XItemTip::ShowSkillTip(const Value& skill, int level) {
    if (!skill.IsNone())
        SendEvent(EEvent::ToolTip_Skill, skill, level);
}

void XItemTip::ShowItemComFrom(const Value& item) {
    SendEvent(EEvent::GuideTextTip, item);
}

// PercentShow decides the form: 0.25 becomes 0.25 * 100 and "25%", while 120 without it stays
// "120". No attribute gives an empty text.
std::string XItemTip::GetAttrValue(const XCfgAttrID* attribute, float value) {
    if (!attribute)
        return {};
    return attribute->PercentShow() != 0 ? Value(value * 100).ToText() + "%" : Value(value).ToText();
}

std::string XItemTip::GetScriptAttrValue(const std::shared_ptr<XLuaRow>& attribute, float value) {
    return GetAttrValue(RowOf(XCfgAttrIDMgr::SP(), attribute, "AttrID"), value);
}

DESCRIBE_ENUM(XTipType) {
    MEMBER(XEquip);
    MEMBER(XCommon);
    MEMBER(XProp);
    MEMBER(XSkill);
    MEMBER(XSoul);
}

// Values add up from bits: Bag_UseItem is 4 + 1 = 5, and Bag_UseSplit is 32 + 4 + 1 = 37.
// Bag_OnlyUse and Bag_Gem are both 1, so a receiver cannot tell them apart.
DESCRIBE_ENUM(ETips_BtnType) {
    MEMBER(Null);
    MEMBER(Bag_OnlyUse);
    MEMBER(Bag_Gem);
    MEMBER(Bag_OnlySell);
    MEMBER(Bag_UseItem);
    MEMBER(Bag_Equip_2);
    MEMBER(Equip_TakeOff);
    MEMBER(Bag_Equip_1);
    MEMBER(Equip_Strengthen);
    MEMBER(Bag_UseSplit);
    MEMBER(Market_Buy);
    MEMBER(Exchange);
    MEMBER(Market_Sell);
    MEMBER(Prompt);
    MEMBER(Market_Cancle);
    MEMBER(Guild_BankIn);
    MEMBER(Bag_BankIn);
    MEMBER(Bag_BankOut);
}

DESCRIBE(XItemTip) {
    OVERLOAD(ShowItemTip, void (*)(XTipType, const Value&, bool, ETips_BtnType, const Value&));
    OVERLOAD(ShowItemTip, void (*)(XTipType, const Value&, ETips_BtnType, const Value&));
    OVERLOAD(ShowItemTip, void (*)(XTipType, const Value&));
    METHOD(ShowXItemTip);
    METHOD(ShowBagWindowItemTip);
    METHOD(ShowCharInfoItemTip);
    METHOD(ShowStorageItemTip);
    METHOD(ShowBaseItemTip);
    METHOD(ShowXLuaItemTip);
    METHOD(ShowSpecialSuitTip);
    METHOD(ShowFashionEquipTip);
    METHOD(ShowSkillTip);
    METHOD(ShowItemComFrom);
    // Scripts hold a row of their own kind, so under this name they get the version that converts
    // it first.
    self.Method<&XItemTip::GetScriptAttrValue>("GetAttrValue");
}

} // namespace client
