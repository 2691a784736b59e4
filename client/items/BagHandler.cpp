// What the game server says about the things in the player's bag and in his bank.
#include "client/core/ask/Boxes.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Treasure.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XEquipManager.h"
#include "protocol/Bag.h"
#include "protocol/Misc2.h"
#include "protocol/Storage.h"
#include "tables/XCfgItem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

using Item = XItemManager::Item;

constexpr int expiredText = 10107, usedText = 4029;

// From the first place on. What the tables lack leaves no gap.
template <class Record>
void Fill(int box, const MessageList<Record>& records, MessageBytes Record::*data, std::string_view handler) {
    // The place moves on only when something is put there: if the second of three records can't be
    // read, the first and third land in places 0 and 1.
    int pos = 0;
    for (const Record& record : records) {
        Item item = XUserItem::Read(record.*data, handler);
        if (!item)
            continue;
        // Ends the whole filling, as later places would be no more valid. What was placed before
        // stays.
        if (!XItemManager::IsPosValid(box, pos)) {
            Helper::LogErrorFormat("{0} more items than fit into box {1}", handler, box);
            return;
        }
        OwnItems().SetItem(box, pos++, item);
    }
}

// --- The bag ---

void RedrawCell(int pos) {
    SendEvent(EEvent::Bag_SetSprite, EUIPanel::eBagWindow, int{XItemManager::Bag}, static_cast<uint16_t>(pos));
}

// Of that kind there are more or fewer than before.
void TellNumberOf(uint16_t itemId) {
    // The callers change OwnItems first, so whoever looks up the number on this event finds the
    // new one.
    SendEvent(EEvent::SetMineCount, itemId);
    ask::markTreasure();
}

void TellIfStone(uint16_t itemId) {
    if (itemId == XItemManager::StrengthenUpdateCostItem)
        SendEvent(EEvent::StrengthenStoneCountChange);
}

const Hear<SBagInitBag> g_bag([](const SBagInitBag& message) {
    // Fill only writes as many places as there are records, so without clearing, a shorter list
    // would leave old things behind it. The events follow once the bag is filled and tidied, so
    // that listeners read its final state.
    OwnItems().ClearAllItemData(XItemManager::Bag);
    Fill(XItemManager::Bag, message.ItemArr, &SBagInitBag::ItemArr_t::data, "HandleInitBag");
    OwnItems().doTidyBag(XItemManager::Bag);
    SendEvent(EEvent::Bag_Update, EUIPanel::eBagWindow);
    SendEvent(EEvent::Bag_DataInit);
    SendEvent(EEvent::GuildPackUpdate);
    SendEvent(EEvent::StrengthenStoneCountChange);
    ask::markTreasure();
    OwnItems().CheckHasGiftItem();
});

const Hear<SBagAddItem> g_added([](const SBagAddItem& message) {
    Item item = XUserItem::Read(message.userItemData, "HandleAddItem");
    if (!item)
        return;
    // A negative place means that there is no free one. Then the thing is neither stored nor
    // drawn, but the messages below still go out.
    if (int pos = OwnItems().GetEmptyPosNoPile(XItemManager::Bag); pos >= 0) {
        OwnItems().SetItem(XItemManager::Bag, pos, item);
        RedrawCell(pos);
        SendEvent(EEvent::Bag_AddItem);
        SendEvent(EEvent::GuildPackUpdate);
    }
    SendEvent(EEvent::Setting_DefaultUseItem, int{item->wItemId});
    // The whole pile is new here, so its full count is told, whereas g_counted tells only the
    // difference.
    ask::promptItem(item, true, item->btCount);
    TellNumberOf(item->wItemId);
    // Only equipment is marked as new, and not a piece whose series is in the unequip list of
    // XEquipManager.
    if (item->isEquipment() && !XEquipManager::SP().IsInUnEquipList(item->series)) {
        item->IsNewItem = true;
        SendEvent(EEvent::Show_NewItem, true);
    }
    TellIfStone(item->wItemId);
    SendEvent(EEvent::Bag_CountChange);
    if (item->IsTimedGift())
        SendEvent(EEvent::GiftStatusInfoShow, 1, item->series);
});

const Hear<SBagDelItem> g_removed([](const SBagDelItem& message) {
    // Looked up before it is deleted, because its id and kind are needed. For an unknown guid the
    // id stays 0, and the events at the end go out with that.
    Item item = OwnItems().GetItemByGUID(message.itemGuid);
    uint16_t itemId = item ? item->wItemId : 0;
    if (item && item->IsTimedGift())
        SendEvent(EEvent::GiftStatusInfoShow, 0);
    // DelItemByGUID gives the place that became free, or a negative number if nothing was deleted.
    // That cell is redrawn before the gap is closed.
    if (int pos = OwnItems().DelItemByGUID(message.itemGuid); pos >= 0) {
        RedrawCell(pos);
        OwnItems().CloseGapOf(XItemManager::Bag, message.itemGuid);
        SendEvent(EEvent::Bag_DeleteItem);
    }
    TellNumberOf(itemId);
    SendEvent(EEvent::Bag_UseItemSuccess, int{itemId});
    TellIfStone(itemId);
    SendEvent(EEvent::GuildPackUpdate);
    SendEvent(EEvent::Bag_CountChange);
});

const Hear<SBagitemCountChange> g_counted([](const SBagitemCountChange& message) {
    if (Item item = OwnItems().GetItemByGUID(message.guid)) {
        // Must come before btCount is overwritten, as it needs both counts: from 7 to 10 it tells
        // a gain of 3.
        ask::promptItem(item, message.newCount > item->btCount, message.newCount - item->btCount);
        item->btCount = message.newCount;
        RedrawCell(item->ItemIndex);
        TellNumberOf(item->wItemId);
        TellIfStone(item->wItemId);
        if (item->wItemId == XItemManager::WindGoodId)
            SendEvent(EEvent::WindIdGoodCountChange);
    }
    // Sent even if the guid is unknown.
    SendEvent(EEvent::Bag_CountChange);
});

const Hear<SBagItemDataChange> g_changed([](const SBagItemDataChange& message) {
    Item item = XUserItem::Read(message.data, "HandleItemDataChange");
    if (!item)
        return;
    // Unlike a change of count, this sends neither a prompt nor a redraw of the cell from here.
    OwnItems().UpdateItemData(item);
    TellNumberOf(item->wItemId);
    TellIfStone(item->wItemId);
});

const Hear<SBagUseItemBack> g_used([](const SBagUseItemBack& message) {
    // A result of 0 means that the use failed. It is only logged, so no cooldown starts and no
    // notice appears.
    if (message.result == 0)
        return Helper::LogFormat("HandleUseItemBack fail  {0}", message.itemId);
    const XCfgItem* row = XCfgItemMgr::SP().GetConfig(message.itemId);
    if (!row)
        return Helper::LogErrorFormat("HandleUseItemBack item id not find  cfgitem{0}", message.itemId);
    // The cooldown is started for the group of the thing, not for this one alone. Times below 1
    // start none.
    if (row->CDTime() >= 1)
        OwnItems().doCoolItems(row->ColGroup(), row->CDTime());
    XItemManager::ShowNotice(usedText, *row);
    // Here the event carries the result after the id, while g_removed sends it with the id alone,
    // so a listener has to check for the second argument before reading it.
    SendEvent(EEvent::Bag_UseItemSuccess, int{message.itemId}, message.result);
});

const Hear<SBagItemTimeUp> g_expired([](const SBagItemTimeUp& message) {
    constexpr uint32_t inBag = 0, onHim = 1;
    // The place decides where to search. Any other value of nPos finds nothing, and then no box
    // appears. The thing itself isn't removed here.
    Item item = message.nPos == onHim   ? OwnItems().GetEquipByGUID(message.Guid)
                : message.nPos == inBag ? OwnItems().GetItemByGUID(message.Guid)
                                        : nullptr;
    if (const XCfgItem* row = item ? item->CfgItem() : nullptr)
        TellInBox(FormatText(ask::text(expiredText), row->Name()));
});

const Hear<SMisc2SendGiftInfo> g_giftContents([](const SMisc2SendGiftInfo& message) {
    SendEvent(EEvent::FlushGiftItemInfo, message);
});
const Hear<SBagSendEnlargeFee> g_cellPrice([](const SBagSendEnlargeFee& message) {
    // Without the flag the message is dropped and no listener hears of it.
    if (message.bFlag)
        SendEvent(EEvent::Bag_EnlargeInfo, message);
});
const Hear<SBagEquipEnhanceRes> g_enhanced([](const SBagEquipEnhanceRes& message) {
    SendEvent(EEvent::Strengthen_ResultBack, message);
});
const Hear<SBagSendZhuanGuRs> g_wings([](const SBagSendZhuanGuRs& message) {
    // Listeners get a bool for success, which only a result of 1 makes true.
    SendEvent(EEvent::ZhuanGu_UpResult, message.result == 1, message.exp);
});

const Hear<SMisc2BackFunItemRes> g_gains([](const auto& message) { SendEvent(EEvent::After_Use_Fun_Item, message); });

// --- The bank ---

void RedrawBankCell(int pos) {
    SendEvent(EEvent::Bank_SetSprite, static_cast<uint16_t>(pos));
}

// The first list counts; from then on each change is told.
const Hear<SStorageInitStorage> g_bank([](const SStorageInitStorage& message) {
    // exchange returns the old flag and sets it in one step, so the first list passes and later
    // ones are dropped before they can overwrite anything. The flag lives in OwnItems, and the
    // next list is read only after it has been cleared there.
    if (std::exchange(OwnItems().IsInitBankData, true))
        return;
    Fill(XItemManager::Bank, message.ItemArr, &SStorageInitStorage::ItemArr_t::userItemData, "HandleInitStorage");
    SendEvent(EEvent::Bank_Update);
});

const Hear<SStorageStorageAddItem> g_stored([](const SStorageStorageAddItem& message) {
    Item item = XUserItem::Read(message.userItemData, "HandleStorageAddItem");
    // An unreadable record and a full bank both end up as -1, and neither changes or redraws
    // anything.
    int pos = item ? OwnItems().GetEmptyPosNoPile(XItemManager::Bank) : -1;
    if (pos < 0)
        return;
    OwnItems().SetItem(XItemManager::Bank, pos, item);
    RedrawBankCell(pos);
});

const Hear<SStorageStorageDelItem> g_fetched([](const SStorageStorageDelItem& message) {
    Item item = OwnItems().GetItemByBinkGUID(message.ItemGuid);
    if (!item)
        return;
    // Setting null empties the place. It is redrawn while ItemIndex still names it, and only then
    // is the gap closed.
    OwnItems().SetItem(XItemManager::Bank, item->ItemIndex, nullptr);
    RedrawBankCell(item->ItemIndex);
    OwnItems().CloseGapOf(XItemManager::Bank, message.ItemGuid);
});

const Hear<SStoragesendItemChange> g_bankCounted([](const SStoragesendItemChange& message) {
    Item item = OwnItems().GetItemByBinkGUID(static_cast<uint64_t>(message.guid));
    if (!item)
        return;
    // The count is taken as it is, and even 0 leaves the thing in its place; g_fetched is what
    // takes it out. The whole bank is redrawn instead of one cell.
    item->btCount = message.count;
    SendEvent(EEvent::Bank_Update);
});

} // namespace

} // namespace client
