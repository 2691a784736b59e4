#include "client/features/forge/rules/Suits.h"

#include <algorithm>

#include "tables/ItemType.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

constexpr int top = 2; // of suitLevel

bool IsWeapon(const XUserItem& piece) {
    const XCfgItem* row = piece.CfgItem();
    return row && (row->ItemType() == ItemType::itWeapon || row->ItemType() == ItemType::itSecondWeapon);
}

} // namespace

int SuitForge::Missing(BagCounts& bag) const {
    for (size_t i = 0; i < goods.size(); ++i) {
        if (bag.Of(static_cast<uint32_t>(goods[i])) < numbers[i])
            return goods[i];
    }
    return 0;
}

const XCfgSuitUpCost* SuitCostOf(const XUserItem& piece) {
    return XCfgSuitUpCostMgr::SP().GetConfig(piece.wItemId);
}

SuitForge CostOf(const XCfgSuitUpCost& row, suitType type) {
    if (type == suitType::history)
        return {type, row.HistoryCostGoods(), row.HistoryCostNum()};
    return {type, row.LegendCostGoods(), row.LegendCostNum()};
}

std::optional<SuitForge> NextForge(const XUserItem& piece) {
    const XCfgSuitUpCost* row = SuitCostOf(piece);
    int starsNeeded = piece.suitLevel + 1;
    if (!row || piece.suitLevel >= top || piece.starLevel < starsNeeded)
        return std::nullopt;
    return CostOf(*row, piece.suitLevel == 0 ? suitType::history : suitType::legend);
}

bool CanForge(const XUserItem& piece, BagCounts& bag) {
    std::optional<SuitForge> next = IsWeapon(piece) ? std::nullopt : NextForge(piece);
    return next && next->Missing(bag) == 0;
}

int SuitIdOf(const XUserItem& piece, const XCfgSuitUpCost& row, suitType shown) {
    return shown == suitType::legend || piece.suitLevel == top ? row.LegendId() : row.HistoryId();
}

int getCountBySuitId(const XItemManager::Items& items, int suitId) {
    return static_cast<int>(std::ranges::count_if(items, [suitId](const XItemManager::Item& item) {
        const XCfgSuitUpCost* row = item ? SuitCostOf(*item) : nullptr;
        return row && ((item->suitLevel == 1 && row->HistoryId() == suitId) ||
                       (item->suitLevel == top && row->LegendId() == suitId));
    }));
}

int PiecesOf(const XCfgSuit& suit) {
    return suit.SuitNeedNum().empty() ? 0 : suit.SuitNeedNum()[suit.SuitNeedNum().size() - 1];
}

int getSuitAllNumByItemId(int itemId, suitType shown) {
    const XCfgSuitUpCost* row = XCfgSuitUpCostMgr::SP().GetConfig(itemId);
    int id = !row ? 0 : shown == suitType::legend ? row->LegendId() : row->HistoryId();
    const XCfgSuit* suit = XCfgSuitMgr::SP().GetConfig(id);
    return suit ? PiecesOf(*suit) : 0;
}

} // namespace client
