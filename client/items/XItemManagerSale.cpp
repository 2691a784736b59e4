// What is sold, by hand and by itself.
#include <algorithm>

#include "client/core/ask/Vip.h"
#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/script/PlayerSettings.h"
#include "protocol/Bag.h"
#include "tables/enVipPrivilege.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

using Item = XItemManager::Item;

constexpr uint8_t soldByItself = 0, soldByHand = 2; // as the server tells them apart
constexpr int worthKeeping = 2;                     // quality from which nothing sells itself
constexpr int highestQuality = 5;                   // that can be marked
// Place in the result of GetSelectRecalaimVaule where ores are added up by the piece.
constexpr size_t oreEntry = 2;

// Gems count as equipment too, so they have to be taken out. True also means that the thing has a
// row, on which the callers rely.
bool IsGear(const XUserItem& item) {
    return item.isEquipment() && !item.isDiamond();
}

template <class Chosen>
void Sell(std::span<const Item> bag, uint8_t kind, Chosen chosen) {
    // All chosen things go into one message with their full counts, and none is sent when nothing
    // was chosen. The bag itself isn't touched here.
    std::vector<CBagSellItem::data_t> sold;
    for (const Item& item : bag) {
        if (item && chosen(*item))
            sold.push_back({.count = item->btCount, .itemGUID = item->series});
    }
    if (!sold.empty())
        BagFunction::SellItem(kind, sold);
}

} // namespace

bool XItemManager::CanSellItem(int boxType, int pos) const {
    Item item = GetItem(boxType, pos);
    return item && item->CanSell();
}

bool XItemManager::IsSoldByItself(const XUserItem& item) {
    const XCfgItem* row = item.CfgItem();
    // With a limit of 2, only qualities 0 and 1 go. The row is tested first because its quality is
    // read right after.
    return row && item.isEquipment() && row->QualityLevel() < worthKeeping && !item.IsWorked() &&
           ask::isSettingTicked(CheckFlag::AutoSell);
}

void XItemManager::AutoSellBagItem() {
    Sell(OwnItems().In(Bag), soldByItself, IsSoldByItself);
}

// --- What he marks ---

template <class Chosen>
void XItemManager::Mark(bool isMarked, Chosen chosen) {
    for (const Item& item : In(Bag)) {
        // The choice is asked only about things whose mark would change.
        if (item && item->ReclaimFlag != isMarked && chosen(*item))
            item->ReclaimFlag = isMarked;
    }
}

void XItemManager::SetLevelRecalaimSele(int nLeastLevel, int nMaxLevel, bool bFlag) {
    Mark(bFlag, [=, this](const XUserItem& item) {
        const XCfgItem* row = item.CfgItem();
        // The lower level is included and the upper one isn't, so 60 and 80 take 60 to 79. IsGear
        // must stay in front, since it is what rules out a missing row.
        return IsGear(item) && row->UseLevel() >= nLeastLevel && row->UseLevel() < nMaxLevel && row->UseCircle() == 0 &&
               !IsOfUseToMe(item);
    });
}

void XItemManager::SetCircleRecalaimSele(int nCircle, bool bFlag) {
    Mark(bFlag, [=, this](const XUserItem& item) {
        return IsGear(item) && item.CfgItem()->UseCircle() == nCircle && !IsOfUseToMe(item);
    });
}

void XItemManager::SetMineRecalaimSele(bool bFlag) {
    Mark(bFlag, [](const XUserItem& item) { return item.isMine(); });
}

void XItemManager::ChangeRecalaimSele(int slot) {
    Item item = GetItem(static_cast<uint32_t>(slot));
    // Ores can be marked whatever their quality, gear only up to the highest one.
    if (item && (item->isMine() || (IsGear(*item) && item->CfgItem()->QualityLevel() <= highestQuality)))
        item->ReclaimFlag = !item->ReclaimFlag;
}

void XItemManager::DoRecalaimHandle() {
    // The marks stay as they are; nothing here clears them.
    Sell(In(Bag), soldByHand, [](const XUserItem& item) { return item.ReclaimFlag; });
}

std::vector<int> XItemManager::GetSelectRecalaimVaule(const std::vector<uint8_t>& TypeArray) const {
    // One sum for each type asked for, and a last entry for the bonus.
    std::vector<int> values(TypeArray.size() + 1);
    for (const Item& item : In(Bag)) {
        const XCfgItem* row = item && item->ReclaimFlag ? item->CfgItem() : nullptr;
        if (!row)
            continue;
        // Ores pay for each piece, all else once.
        bool isPile = item->isMine() && oreEntry < values.size();
        // Thirty pieces at a price of 10 add 300, whatever type is asked for in that entry.
        if (isPile)
            values[oreEntry] += row->Price() * item->btCount;
        for (size_t i = 0; i < TypeArray.size(); ++i) {
            // Keeps the ore's first price from being added to the same entry a second time. Its
            // second price still counts, once for the pile.
            bool isCounted = isPile && i == oreEntry;
            values[i] += !isCounted && row->DealType() == TypeArray[i] ? row->Price() : 0;
            values[i] += row->DealType1() == TypeArray[i] ? row->Price1() : 0;
        }
    }
    // With just two types asked for, the ores were added up in this last entry, which has to hold
    // nothing but the bonus.
    values.back() = 0;
    if (values.front() >= 1) {
        float share = ask::vipPrivilege(enVipPrivilege::ReclaimItemAdd, ask::vipLevel());
        // The fraction is dropped: 999 with a share of 0.25 gives 249. The first entry then
        // becomes 1248 and already contains the bonus that the last one repeats.
        int bonus = static_cast<int>(static_cast<float>(values.front()) * share);
        values.front() += bonus;
        values.back() = bonus;
    }
    return values;
}

} // namespace client
