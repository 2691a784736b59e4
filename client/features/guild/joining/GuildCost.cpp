/*
 * Shows one cost as a picture and an amount, coloured by whether the player owns enough. The same
 * number can mean a money or an item, and IsMoney decides which purse getGoodCount looks into. The
 * static methods need no cell, so a cost can be checked without being drawn.
 */
#include "client/features/guild/joining/GuildCost.h"

#include "client/core/ask/GameText.h"
#include "client/features/trade/mall/Wares.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/slots/ItemFunc.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "tables/eMoneyType.h"

namespace client {

bool GuildCost::IsMoney(int costId) {
    return costId >= eMoneyType::mtBindCoin && costId <= eMoneyType::mtYuanbao;
}

int64_t GuildCost::getGoodCount(int costId) {
    if (IsMoney(costId))
        return static_cast<int64_t>(wares::OwnMoney(costId));
    return OwnItems().GetItemCountByDataID(static_cast<uint32_t>(costId));
}

void GuildCost::initUI(SceneObject* cell) {
    XUIItemBase::initUI(cell);
    FillFromChildren(*this, *cell);
    SetShown(_selectIcon, false);
}

void GuildCost::setData(int costId, int needed) {
    goodId = costId;
    // Hidden first because ShowThing never touches the lock, and a cell that showed a money before
    // would keep it.
    SetShown(_moneyLock, false);
    if (const XCfgItem* row = XCfgItemMgr::SP().GetConfig(costId))
        ShowThing(*row);
    else
        wares::ShowMoney(costId, _icon.Get(), _moneyLock.Get());
    // Comes after goodId is set, since the colour is worked out from that number.
    refershGoodNum(needed);
}

// A tap opens its tip.
void GuildCost::ShowThing(const XCfgItem& row) {
    if (!m_slot)
        return;
    auto* icon = m_slot->GetOrAddComponent<XActionIcon>();
    icon->BindParts();
    _itemActionIcon.NeedCompare = false;
    _itemActionIcon.SetUIIcon(icon);
    _itemActionIcon.SetItemData(ItemFunc::MakeItem(static_cast<uint32_t>(row.Index())));
}

void GuildCost::refershGoodNum(int needed) {
    constexpr int tenThousand = 10000, tenThousandsText = 3159;
    if (!_countLab)
        return;
    // A need of 25000 is written as 2 and the text for ten thousands, the rest being cut off by
    // the division. The colour still compares the full 25000. The "[-]" ends the colour before the
    // unit.
    bool isLarge = needed >= tenThousand;
    std::string elsewhere =
        fmt::format("{}[-]{}", isLarge ? needed / tenThousand : needed, isLarge ? ask::text(tenThousandsText) : "");
    _countLab->SetText((getGoodCount(goodId) < needed ? "[ff3600]" : "[00dc00]") +
                       UITools::Sum(static_cast<uint64_t>(needed), elsewhere));
}

DESCRIBE(GuildCost) {
    CHILD(_icon).At("icon/imageSprite");
    CHILD(_countLab).At("countLab");
    CHILD(m_slot).At("icon");
    CHILD(_selectIcon).At("SelectIcon").Optional();
    CHILD(_moneyLock).At("icon/moneyLock");
}

} // namespace client
