/*
 * Leads the use of a thing to a message, a window or a question. HanbleUseItem picks out timed
 * gifts, stacks and jades and passes the rest to UseItem, which checks permission, price, cooldown
 * and kind in that order. A thing that costs yuanbao waits in Item_temp and nCount_temp until the
 * player agrees and ConfirmUseItem sends it. Other code reaches UseItem by item id through
 * ask::useItem.
 */
#include "client/core/ask/Boxes.h"
#include "client/core/ask/Functions.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Things.h"
#include "client/core/ask/Vip.h"
#include "client/items/OwnThings.h"
#include "client/items/XEquipManager.h"
#include "client/presentation/audio/XAudioManager.h"
#include "client/slots/ItemFunc.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "engine/objects/Frame.h"
#include "protocol/Bag.h"
#include "protocol/Equip.h"
#include "protocol/Misc2.h"
#include "tables/XCfgItem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

using Item = ItemFunc::Item;

constexpr int costsYuanbaoText = 10109, noYuanbaoText = 3198;
constexpr int coolingText = 4019;
constexpr int closedText = 10104;
constexpr int replacesBuffText = 14223;
constexpr int jadeNotFullText = 3227, jadeLevelText = 3143;
constexpr int drinkSound = 10711;

// Tells the player itself, so callers just stop. An end tick equal to the present time counts as
// ready.
bool IsCooling(const XUserItem& item) {
    if (item.CDEndTick <= Frame::Time())
        return false;
    Tell(ENotice_Type::ENoitce_Type_CenterRight, coolingText);
    return true;
}

bool Drink(const Item& item, int count) {
    XAudioManager::SP().PlayAudio(drinkSound);
    BagFunction::SendUseItem(item->series, 0, 0, count);
    return true;
}

// The answer may come after UseItem has returned, so the lambda keeps its own copies of thing and
// count.
void AskToDrink(const Item& item, int count) {
    AskPlayer(ask::text(replacesBuffText), [item, count] { Drink(item, count); });
}

// --- Things that open a window ---

void OpenCharacterWindow(std::optional<int> page) {
    if (!page)
        return;
    // Hidden first and shown again only once the page is set, so that an open window changes page
    // too. Page 0 is passed on as 1.
    SendEvent(EEvent::UI_Hide, EUIPanel::eRolePropUI);
    XEquipManager::SP().SetRolePropPage(*page + 1);
    SendEvent(EEvent::UI_Show, EUIPanel::eRolePropUI);
}

void OpenForge(std::optional<int> page) {
    SendEvent(EEvent::UI_Show, EUIPanel::eStrengthenWindowUI);
    if (!page)
        return;
    SendEvent(EEvent::Strengthen_SelectPageFromItem, *page);
    SendEvent(EEvent::UI_Show, EUIPanel::eStrengthenWindowUI);
}

// "panel" or "panel:page".
void OpenWindow(std::string_view target) {
    // "12:3" gives panel 12 and page 3, "12" gives no page. A first part that isn't a number
    // becomes panel 0, which counts as closed.
    std::vector<std::string_view> parts = SplitAt(target, ":");
    int panel = engine::ParseNumber<int>(parts[0]).value_or(0);
    std::optional<int> page = parts.size() > 1 ? engine::ParseNumber<int>(parts[1]) : std::nullopt;
    bool isOpen = panel != 0 && XUtil::IsOpenPanel(panel);
    if (isOpen && panel == EUIPanel::eRolePropUI) {
        OpenCharacterWindow(page);
    } else if (isOpen && panel == EUIPanel::eStrengthenWindowUI) {
        OpenForge(page);
    } else if (isOpen && ask::isFunctionOpen(panel)) {
        XUIManager::SP().HideIfShown(EUIPanel::eRolePropUI);
        XUIManager::SP().OpenOtherUI(0, panel, page ? std::vector{*page} : std::vector<int>());
    } else {
        Tell(ENotice_Type::ENoitce_Type_CenterTip, closedText);
    }
}

// --- From the tip ---

// Filled in the fight; what it holds is told in two halves.
void UseJade(const XUserItem& jade, const XCfgItem& row) {
    // The count is split over two fields, wDuraMax holding the upper 16 bits: 1 there and 5 in
    // wDura make 65541.
    uint32_t stored = static_cast<uint32_t>(jade.wDuraMax) << 16 | jade.wDura;
    if (stored != row.Dura())
        Tell(ENotice_Type::ENoitce_Type_CenterTip, jadeNotFullText);
    else if (ask::ownAttribute(EPD::PROP_CREATURE_LEVEL) < row.UseLevel())
        Tell(ENotice_Type::ENoitce_Type_CenterTip, jadeLevelText);
    else
        SendEvent(EEvent::Bag_UseExpJade, jade.series);
}

const Answers g_useItem(ask::useItem,
                        [](uint32_t itemId) { return ItemFunc::UseItem(OwnItems().GetItemByID(itemId), 1); });

} // namespace

// True means that the use was sent or handed to a window. False covers a refusal as well as a
// question still waiting for the player.
bool ItemFunc::UseItem(const Item& item, int nCount) {
    if (!item || !ask::vipAllowsItem(item->wItemId) || !GetCanUseUseItem(item, true))
        return false;
    // Only counts of -2 and below get this check; the usual 1 passes by.
    if (nCount <= -2 && CheckPlayerPropertyEnough(item)) {
        SendEvent(EEvent::NotifyEquipPropertyNotEnough, needData, item);
        return false;
    }
    const XCfgItem& row = *item->CfgItem();
    // One use can wait at a time: a later question replaces the thing and count of an earlier one.
    if (row.useNeedYB() >= 1) {
        Item_temp = item;
        nCount_temp = nCount;
        AskPlayer(XStringManager::SP().Format(costsYuanbaoText, row.useNeedYB()), &ConfirmUseItem);
        return false;
    }

    XMainPlayer::CancelReturnToCity();
    if (IsCooling(*item))
        return false;
    // Equipment is put on instead of used. Diamonds go on to the steps below.
    if (item->isEquipment() && !item->isDiamond()) {
        EquipFunction::TakeOnEquip(item->series, 0);
        SendEvent(EEvent::Bag_UseItemSuccess, static_cast<int>(row.Index()));
        return true;
    }
    // The window takes over from here; no use is sent for such a thing.
    if (!row.ShowWin().empty()) {
        OpenWindow(row.ShowWin());
        return true;
    }
    if (row.Index() == GlobalData::DigTreasureItemID)
        GlobalData::DigTreasureItem_series = item->series;
    if (!item->isMedicament()) {
        BagFunction::SendUseItem(item->series, 0, 0, nCount);
        return true;
    }
    // Only medicaments get this far. One whose buff is already running needs the player's consent,
    // as the new one replaces it.
    if (!HasItemBuff(item->wItemId))
        return Drink(item, nCount);
    AskToDrink(item, nCount);
    return false;
}

void ItemFunc::ConfirmUseItem(SceneObject*) {
    const XCfgItem* row = Item_temp ? Item_temp->CfgItem() : nullptr;
    const XMainPlayer* player = XMainPlayer::Get();
    if (!row || !player)
        return;
    // The balance is checked only now, after the consent. UseItem asks only for prices of 1 or
    // more, so the cast keeps the value.
    if (player->YuanBao() < static_cast<uint32_t>(row->useNeedYB())) {
        Tell(ENotice_Type::ENoitce_Type_CenterTip, noYuanbaoText);
        ask::guideToGet(AwardType::Yuanbao, EUIPanel::eTreasureUI, 0);
        return;
    }
    // Both fields are emptied as they are read, so a second confirmation finds no thing and
    // returns.
    BagFunction::SendUseItem(std::exchange(Item_temp, nullptr)->series, 0, 0, std::exchange(nCount_temp, -1));
}

// The order decides where several cases fit: a stack of jades whose row allows batches gets the
// batch window, a single one goes to UseJade.
void ItemFunc::HanbleUseItem(const Item& item) {
    const XCfgItem* row = item ? item->CfgItem() : nullptr;
    if (!row || IsCooling(*item))
        return;
    if (item->IsTimedGift()) {
        Misc2Function::GetGiftInfo(item->wItemId);
        SendEvent(EEvent::UI_Hide, EUIPanel::eRolePropUI);
        SendEvent(EEvent::GiftInfoShow, item);
    } else if (row->CanBatchUse() != 0 && item->btCount > 1) {
        SendEvent(EEvent::Bag_BatchUseItem, item, static_cast<int>(item->btCount), EBatchItemType::Batch_UseItem);
        SendEvent(EEvent::UI_Show, EUIPanel::eBatchUseItem);
    } else if (item->IsExpJade()) {
        UseJade(*item, *row);
    } else {
        // Goes out before UseItem has checked anything, so listeners also hear of uses that are
        // then refused.
        SendEvent(EEvent::Before_Use_Fun_Item, item, true, 1);
        UseItem(item, 1);
    }
}

} // namespace client
