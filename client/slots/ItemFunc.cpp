/*
 * Carries out what a player wants to do with a thing: sell, share, take off, strengthen, store and
 * fetch back. The stores aren't changed here; requests go to the server and name the thing by its
 * `series`, except the guild's own goods, which go by their kind. PutItemInStorage and PutItemBack
 * pick the store by the same open windows and have to agree on their order. The Make functions
 * build things that nobody owns, for display or comparison. The description at the end offers all
 * this to the scripts, together with the uses and checks that are defined elsewhere.
 */
#include "client/slots/ItemFunc.h"

#include "client/core/ask/Chat.h"
#include "client/core/ask/Forge.h"
#include "client/core/ask/Functions.h"
#include "client/core/ask/Guild.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/Helper.h"
#include "client/core/text/ColorTable.h"
#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/ScriptRows.h"
#include "client/items/XEquipManager.h"
#include "client/items/XItemManager.h"
#include "client/items/XStrengthenManager.h"
#include "client/slots/Trades.h"
#include "client/tables/XStringManager.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/ui/XUIManager.h"
#include "core/EPD.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "protocol/Bag.h"
#include "protocol/DealSystem.h"
#include "protocol/Equip.h"
#include "protocol/Guild.h"
#include "protocol/Storage.h"
#include "tables/XCfgStrengthen.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int chatLevelText = 11270, chatBusyText = 11305;
constexpr int forgeClosedText = 3102;
constexpr uint8_t bankDepot = 1;
constexpr size_t wholeRecord = 25; // numbers from which a text tells more than the kind

} // namespace

// A stack opens the batch window with its count, a single thing is sold right away. The answer is
// true even for a null item or a count of 0, when nothing is sent, so it doesn't tell of a sale.
bool ItemFunc::SellItem(const Item& item) {
    if (item && item->btCount > 1) {
        SendEvent(EEvent::UI_Show, EUIPanel::eBatchUseItem);
        SendEvent(EEvent::Bag_BatchUseItem, item, static_cast<int>(item->btCount), EBatchItemType::Batch_SellItem);
    } else if (item && item->btCount == 1) {
        const CBagSellItem::data_t sold[] = {{.count = 1, .itemGUID = item->series}};
        BagFunction::SellItem(0, sold);
    }
    return true;
}

bool ItemFunc::ShareItem(const Item& item) {
    bool isOfLevel = ask::ownAttribute(EPD::PROP_CREATURE_LEVEL) >= ask::worldChatLevel();
    if (isOfLevel && item && ask::canTellWorld()) {
        BagFunction::ShareItem(item->series);
        return true;
    }
    // Only the level is told apart: a null item at a sufficient level gets the busy text as well.
    std::string_view reason = XStringManager::SP().GetString(isOfLevel ? chatBusyText : chatLevelText);
    Tell(ENotice_Type::ENoitce_Type_CenterTip, FormatText("[ff0000]{0}[-]", reason));
    return false;
}

bool ItemFunc::UnEquipItem(const Item& item) {
    if (!item)
        return false;
    // True means that the request went out, not that the server agreed.
    EquipFunction::TakeOffEquipByGuid(item->series);
    XEquipManager::SP().UnEquipList(item->series);
    return true;
}

bool ItemFunc::StrengthItem(const Item& item) {
    if (!ask::isFunctionOpen(EUIPanel::eStrengthenWindowUI)) {
        Tell(ENotice_Type::ENoitce_Type_CenterRight, forgeClosedText);
        return false;
    }
    XUIManager::SP().HideIfShown(EUIPanel::eRolePropUI);
    // No item counts as one that can be forged, so the window opens without a chosen thing. An
    // item with isTeShuEquip opens no window; the main UI is hidden all the same and the answer is
    // true.
    bool isForged = !item || !item->isTeShuEquip();
    int box = -1, index = -1;
    // Fills `box` and `index`. A thing that isn't among his own leaves the choice in the manager
    // as it was, and the window still opens.
    if (isForged && item && OwnItems().GetItemBoxIndex(item->series, box, index)) {
        ask::restartForge();
        XStrengthenManager::SP().SetStrongItemInfo(box, index); // the window takes it when it shows
    }
    if (isForged) {
        constexpr int strengthening = 0;
        SendEvent(EEvent::Strengthen_SelectPage, strengthening);
        SendEvent(EEvent::UI_Show, EUIPanel::eStrengthenWindowUI);
    }
    SendEvent(EEvent::UI_HideMainUI);
    return true;
}

// --- Into another store and back ---

void ItemFunc::PutItemInStorage(const Item& item) {
    if (!item)
        return;
    // A trade goes before the guild's store, and his own bank comes last. PutItemBack asks in the
    // same order, so a thing returns from the store it went into as long as neither state has
    // changed; a new store needs its place in both.
    if (ask::isTrading()) {
        SendEvent(EEvent::Deal_AddDealItem, item);
    } else if (ask::isGuildStoreOpen()) {
        const CGuildSaveItemToGuildDepot::data_t given[] = {{item->series}};
        GuildFunction::SaveItemToGuildDepot(0, 0, given);
    } else {
        StorageFunction::DoDeposit(bankDepot, item->series);
    }
}

void ItemFunc::PutItemBack(const Item& item) {
    if (!item)
        return;
    if (ask::isTrading()) {
        DealSystemFunction::cDeleteDealItem(item->series);
    } else if (!ask::isGuildStoreOpen()) {
        StorageFunction::GetOutItem(bankDepot, item->series);
    } else if (ask::isGuildsOwnGood(item->wItemId)) {
        // These goods are exchanged by their kind, so `series` plays no part; other things in the
        // guild's store are taken out by `series` below.
        ask::exchangeGuildGood(item->wItemId);
    } else {
        const CGuildRemoveItemToBag::data_t taken[] = {{.series = item->series, .num = 0}};
        GuildFunction::RemoveItemToBag(1, taken);
    }
}

void ItemFunc::SelectItem(const Item& item) {
    if (item)
        OwnItems().ChangeRecalaimSele(item->ItemIndex);
}

// --- Things that he doesn't own ---

ItemFunc::Item ItemFunc::MakeItem(uint32_t nItemID) {
    // The table is asked first, so an unknown kind gives null and not a thing without a row. The
    // thing keeps its kind in 16 bits, so kinds have to stay within 65535.
    return XCfgItemMgr::SP().GetConfig(nItemID) ? std::make_shared<XUserItem>(static_cast<uint16_t>(nItemID)) : nullptr;
}

ItemFunc::Item ItemFunc::MakeItemEx(uint32_t nItemID, int starLevel, int legend1, int legend2, int legend3) {
    Item item = MakeItem(nItemID);
    if (!item)
        return nullptr;
    // Stars have to fit into 8 bits: -1 becomes 0 and 12 stays 12, but 256 would wrap to 0.
    item->starLevel = static_cast<uint8_t>(std::max(0, starLevel));
    // The three fill legendAttrs[0] to [2] in the order of the parameters. A 0 is written too, so
    // the later ones don't move up.
    for (size_t i = 0; int legend : {legend1, legend2, legend3})
        item->legendAttrs[i++] = legend;
    return item;
}

ItemFunc::Item ItemFunc::MakeItemByStr(std::string_view itemData) {
    std::vector<std::string_view> parts = SplitAt(itemData, ",");
    std::optional<uint32_t> id = engine::ParseNumber<uint32_t>(parts[0]);
    if (!id) {
        Helper::LogErrorFormat("an item begins with its kind, not with \"{0}\"", parts[0]);
        return nullptr;
    }
    Item item = MakeItem(*id);
    // With fewer than 25 parts, only the first is used: "1001,7" gives a plain thing of kind 1001.
    // From 25 on, InitByStr gets the whole text, the kind included.
    if (item && parts.size() >= wholeRecord)
        item->InitByStr(itemData);
    return item;
}

// --- What the tables say ---

// The line tells it all: each belongs to one class.
const XCfgStrengthen* ItemFunc::GetStrengthenCfg(const XCfgItem&, uint32_t strengthenID, uint8_t strengthenLevel) {
    return XStrengthenManager::SP().GetStrengthenCfg(0, strengthenID, strengthenLevel);
}

std::string ItemFunc::GetItemQualityName(const XCfgItem& row, std::string_view szExt) {
    // The colour begins before the name and lasts to the closing [-], so `szExt` is coloured too.
    return XGameColorDefine::OfQuality(row.QualityLevel()) + std::string(row.Name()) + std::string(szExt) + "[-]";
}

DESCRIBE_ENUM(EBatchItemType) {
    MEMBER(Batch_UseItem);
    MEMBER(Batch_SellItem);
}

DESCRIBE_ENUM(CanotEquipReason) {
    MEMBER(Other);
    MEMBER(PropertyNotEnough);
}

DESCRIBE(ItemFunc) {
    using Row = std::shared_ptr<XLuaRow>;

    METHOD(UseItem);
    METHOD(HanbleUseItem);
    METHOD(ConfirmUseItem);
    FIELD(Item_temp);
    FIELD(nCount_temp);
    OVERLOAD(GetCanUseUseItem, bool (*)(const Item&, bool));
    OVERLOAD(GetCanUseUseItem, bool (*)(const Item&, int, int, int, bool));
    METHOD(GetCanEquip);
    METHOD(CheckPlayerPropertyEnough);
    // Scripts hold an XLuaRow, so the lambda finds the table's own row by "Index" first.
    // CanUseItem answers false to a null row.
    self.Function("CanUseItem", [](const Row& row) { return CanUseItem(RowOf(XCfgItemMgr::SP(), row, "Index")); });
    OVERLOAD(CanUseItem, bool (*)(int, int));
    FIELD(Reason);
    FIELD(needData);
    METHOD(HasItemBuff);
    METHOD(HasItemBuffId);
    METHOD(SellItem);
    METHOD(ShareItem);
    METHOD(UnEquipItem);
    METHOD(StrengthItem);
    METHOD(PutItemInStorage);
    METHOD(PutItemBack);
    METHOD(SelectItem);
    METHOD(CompareEquipPower);
    METHOD(CompareEquip);
    METHOD(GetItemCanUpgrade);
    METHOD(GetBasicFightPower);
    // Scripts reach ScriptAttrFight under this name, not the C++ GetAttrFight, which takes an
    // XCfgAttrID.
    self.Method<&ScriptAttrFight>("GetAttrFight");
    METHOD(MakeItem);
    METHOD(MakeItemEx);
    METHOD(MakeItemByStr);
    self.Function("GetStrengthenCfg", [](const Row& row, uint32_t strengthenID, uint8_t strengthenLevel) {
        const XCfgItem* item = RowOf(XCfgItemMgr::SP(), row, "Index");
        return MakeScriptRow(XCfgStrengthenMgr::SP(),
                             item ? GetStrengthenCfg(*item, strengthenID, strengthenLevel) : nullptr);
    });
    self.Function("GetItemQualityName", [](const Row& row, const std::string& szExt) {
        const XCfgItem* item = RowOf(XCfgItemMgr::SP(), row, "Index");
        // Without a row the extension comes back alone, with neither colour nor [-].
        return item ? GetItemQualityName(*item, szExt) : szExt;
    });
}

} // namespace client
