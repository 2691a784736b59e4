#include "client/features/character/titles/TitleCards.h"

#include <algorithm>

#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "tables/ItemType.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgTitle.h"

namespace client {

TitleCards::TitleCards() {
    for (const XItemManager::Item& item : OwnItems().GetItemListByType(ItemType::itTitleItem)) {
        const XCfgItem* row = item->CfgItem();
        if (row && XCfgTitleMgr::SP().GetConfig(row->ParamValue()))
            m_cards.push_back({row->ParamValue(), item});
    }
}

std::shared_ptr<XUserItem> TitleCards::Find(int titleId) const {
    auto found = std::ranges::find(m_cards, titleId, &Card::title);
    return found == m_cards.end() ? nullptr : found->item;
}

} // namespace client
