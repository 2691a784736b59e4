/*
 * Turns taps and drops on the slots of the bag, the bank and the worn gear into requests,
 * questions and tips. A slot mostly knows just its kind and its index, and the thing is looked up
 * by these at the moment of the tap or drop; an empty cell gives a null item, which the paths have
 * to bear. Drops learn from XDragMgr where the carried thing comes from. Single and double taps
 * are told apart by TapOrTwo, whose pending tip is all that is remembered between two taps.
 */
#include "client/slots/BagSlots.h"

#include "client/core/ask/Boxes.h"
#include "client/core/ask/Guild.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Things.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/slots/ItemFunc.h"
#include "client/slots/Trades.h"
#include "client/slots/XDragMgr.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/services/XItemTip.h"
#include "client/ui/XUIManager.h"
#include "core/EPD.h"
#include "protocol/Bag.h"
#include "protocol/HuntTreasure.h"
#include "protocol/Storage.h"
#include "tables/ItemType.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgShopItem.h"

namespace client {

namespace {

using Item = XBaseActionIcon::Item;

constexpr uint8_t bankDepot = 1;

// The slot's kind serves as the number of the box, so this fits the kinds 0 to 3 only.
Item OwnItem(ActionIcon_Type type, int index) {
    return OwnItems().GetItem(static_cast<int>(type), index);
}
Item OwnItem(const XBaseActionIcon& slot) {
    return OwnItem(slot.IconType, slot.IconData);
}

void Store(const Item& item) {
    if (item)
        StorageFunction::DoDeposit(bankDepot, item->series);
}
void FetchBack(const Item& item) {
    if (item)
        StorageFunction::GetOutItem(bankDepot, item->series);
}

// The store of a guild has slots of the same kind.
bool IsOwnBank(ActionIcon_Type type) {
    return type == ActionIcon_Type::ActionIcon_Bank && !ask::isGuildStoreOpen();
}

void ShowTip(const XBaseActionIcon& slot) {
    XItemTip::ShowXItemTip(static_cast<int>(slot.IconType), static_cast<uint32_t>(slot.IconData), slot.ObjectIndex);
}

// Works on a copy, so the caller's look keeps its level.
XActionIcon::Look WithoutLevel(XActionIcon::Look look) {
    look.strengthenLevel = 0;
    return look;
}

// --- Closed cells ---

struct Extension {
    int ware;           // the parameter that names the row of the shop which sells what opens them
    uint32_t freeCells; // the parameter that tells how many are open from the start
    int question;       // the text
    void (*open)(uint8_t cells);
};
constexpr Extension bag{27, 119, 11375, &BagFunction::SendEnlargeBag};
constexpr Extension bank{117, 120, 14275, [](uint8_t cells) { StorageFunction::SendEnlargeDepot(cells, bankDepot); }};

// All up to the one that was tapped.
void OfferCells(const Extension& extension, int index, int size) {
    const XCfgGameParam* ware = XCfgGameParamMgr::SP().GetConfig(extension.ware);
    if (!ware || ware->ID() == 0)
        return;
    // The parameter's value names the row of the shop. Without that row the player gets a notice
    // instead of the question.
    if (!XCfgShopItemMgr::SP().GetConfig(static_cast<int>(ware->Value()))) {
        Tell(ENotice_Type::ENoitce_Type_CenterTip, "策划加个配制~");
        return;
    }
    // Callers come here with index >= size, so this is at least 1. With 40 open cells, a tap on
    // index 44 asks for 44 + 1 - 40 = 5 cells, the tapped one included. The request carries the
    // number in 8 bits, so it has to stay within 255.
    auto cells = static_cast<uint8_t>(index + 1 - size);
    int needed = XUtil::GetBagEnlargeNeedItemCount(cells, size, extension.freeCells);
    // The request goes out only once he agrees. The lambda holds copies, since it may run when
    // this function has long returned.
    AskPlayer(XStringManager::SP().Format(extension.question, needed, cells),
              [open = extension.open, cells] { open(cells); });
}

} // namespace

// --- Taps ---

bool TapOrTwo::IsSecond(XBaseActionIcon& slot) {
    // A tip that is still running means that the first tap was less than 0.2 seconds ago. A tap at
    // 0 s starts it, one at 0.15 s stops it and is the second, and another at 0.18 s counts as a
    // first again, because nothing runs any more.
    if (m_tip.IsRunning()) {
        m_tip.Stop();
        return true;
    }
    m_tip = CoroutineManager::StartCoroutine(ShowTipLater(&slot));
    return false;
}

Routine TapOrTwo::ShowTipLater(Ref<XBaseActionIcon> slot) {
    co_await Seconds(0.2);
    // The slot may be gone after the wait, so the Ref is tested here and not before.
    const XActionIcon* icon = slot ? slot->GetActionIcon() : nullptr;
    if (icon && icon->Owner().IsActiveInTree()) // the window may have closed meanwhile
        ShowTip(*slot);
}

// --- In the bag ---

void XBagActionIcon::ClickIcon(SceneObject*) {
    Item item = OwnItem(*this);
    // The mark of a new thing goes with the first tap, whatever else that tap leads to.
    if (item && item->IsNewItem) {
        item->IsNewItem = false;
        SendEvent(EEvent::Bag_SetSprite, EUIPanel::eBagWindow, 0, item->ItemIndex);
    }
    int size = ask::ownAttribute(EPD::PROP_ACTOR_BAG_GRID_COUNT);
    // Indices count from 0: with 40 open cells, 39 is the last open one and 40 the first closed
    // one.
    if (IconData >= size)
        return OfferCells(bag, IconData, size);
    const XCfgItem* row = item ? item->CfgItem() : nullptr;
    if (!row)
        return;
    // The first case that fits wins. Only the last one goes through TapOrTwo, so there the tip
    // waits for a possible second tap, while the others answer at once.
    if (row->ItemType() == ItemType::itTitleItem) {
        SendEvent(EEvent::UI_Show, EUIPanel::eTitleTipsPanel);
        SendEvent(EEvent::TitleTipPanel, row->ParamValue(), item);
    } else if (item->isAlmirah()) {
        XItemTip::ShowItemTip(XTipType::XEquip, item); // that of the wardrobe
    } else if (ask::isGuildStoreOpen()) {
        ShowTip(*this); // it offers the thing to the guild; his own bank isn't there
    } else if (DoubleClickDeny.IsSecond(*this)) {
        Store(item);
    }
}

void XBagActionIcon::DbClickIcon(SceneObject*) {
    if (Item item = OwnItem(*this))
        ItemFunc::UseItem(item, 1);
}

void XBagActionIcon::DropIcon(SceneObject*, SceneObject*) {
    using enum ActionIcon_Type;
    XDragMgr& drag = XDragMgr::SP();
    auto source = static_cast<int>(drag.IconData);
    switch (drag.IconType) {
    case ActionIcon_Bag:
        SendEvent(EEvent::Bag_SetSprite, EUIPanel::eBagWindow, static_cast<int>(drag.IconType),
                  static_cast<uint16_t>(source));
        // A swap needs both ends in the bag. On a slot of another kind only the event above goes
        // out.
        if (IconType == ActionIcon_Bag)
            XItemManager::CharSwapItem(XItemManager::Bag, source, XItemManager::Bag, IconData);
        return;
    case ActionIcon_Bank:
        // Slots of the guild's store have the bank's kind too; without this test their index would
        // be looked up in his own bank.
        if (IsOwnBank(drag.IconType))
            FetchBack(OwnItem(drag.IconType, source));
        return;
    case ActionIcon_Shop:
    case ActionIcon_SWShop:
        ask::buyIntoCell(source, IconData, drag.IconType);
        break;
    case ActionIcon_ShopBuyBack:
        ask::buyBackIntoCell(source, IconData);
        break;
    default:
        return;
    }
    // Only the purchases get here, as the other cases return. The reference is emptied before it
    // is used, so the goods are reset once and no later drop finds them again.
    if (XBaseActionIcon* goods = std::exchange(drag.SourceShopItem, nullptr).Get())
        goods->ResetDragAlpha();
}

void XBagActionIcon::SetSprite(const XActionIcon::Look& look) {
    XBaseActionIcon::SetSprite(WithoutLevel(look));
}

// --- In the bank ---

void XBankActionIcon::ClickIcon(SceneObject*) {
    // Here a single tap takes the thing out, with neither a tip nor a second tap.
    if (IconType == ActionIcon_Type::ActionIcon_TreasureBank) {
        if (Item item = ask::huntedItem(IconData))
            HuntTreasureFunction::GetOutItem(item->series);
        else
            Helper::LogError("物品不存在");
        return;
    }
    if (ask::isGuildStoreOpen())
        return ShowTip(*this);
    int size = ask::ownAttribute(EPD::PROP_ACTOR_DEPORT_GRID_COUNT);
    if (IconData >= size)
        return OfferCells(bank, IconData, size);
    if (DoubleClick.IsSecond(*this))
        FetchBack(OwnItem(*this));
}

void XBankActionIcon::DropIcon(SceneObject*, SceneObject*) {
    const XDragMgr& drag = XDragMgr::SP();
    // Both kinds count: that of this slot and that of the carried thing. While the guild's store
    // is open, IsOwnBank is false and the drop does nothing.
    if (IsOwnBank(IconType) && drag.IconType == ActionIcon_Type::ActionIcon_Bag)
        Store(OwnItem(drag.IconType, static_cast<int>(drag.IconData)));
}

// --- On somebody ---

void XRoleActionIcon::ClickIcon(SceneObject*) {
    // While the window about another player is open, the slot shows its own `userItem`, because
    // OwnItem would look into this player's boxes.
    if (XUIManager::SP().IsShow(EUIPanel::eQueryPlayerInfoUI))
        XItemTip::ShowItemTip(XTipType::XEquip, userItem);
    else if (ask::isAtBagPage())
        ShowTip(*this);
    else
        XItemTip::ShowItemTip(XTipType::XEquip, OwnItem(*this), ETips_BtnType::Null, {});
}

void XRoleActionIcon::SetSprite(const XActionIcon::Look& look) {
    XBaseActionIcon::SetSprite(WithoutLevel(look));
}

DESCRIBE(XBagActionIcon) {
    self.Constructor<>();
}

DESCRIBE(XBankActionIcon) {
    self.Constructor<>();
}

DESCRIBE(XRoleActionIcon) {
    self.Constructor<>();
}

} // namespace client
