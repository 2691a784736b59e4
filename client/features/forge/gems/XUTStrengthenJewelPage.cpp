#include "client/features/forge/gems/XUTStrengthenJewelPage.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/text/ColorTable.h"
#include "client/core/XEventManager.h"
#include "client/features/forge/XUTStrengthenEquipPanel.h"
#include "client/slots/ItemFunc.h"
#include "client/ui/Parts.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgJewelCost.h"
#include "ui/EUIPanel.h"
#include "ui/tagIconTip.h"

namespace client {

namespace {

const ForgePages::Known<XUTStrengthenJewelPage> g_page(ForgePageType::Jewel, {6023, "JewelPage", "StrengthenJewelPage"},
                                                       {"jewel", 13108, EUIPanel::eJewelPage, tagIconTip::enGem});

} // namespace

// Begins with the first piece that he could do something for.
void XUTStrengthenJewelPage::OnViewShown() {
    m_listening.Add(
        {this, &XUTStrengthenJewelPage::OnAnswer},
        {EEvent::EQUIP_SET_JEWEL_SUCCESS, EEvent::EQUIP_DOWN_JEWEL_SUCCESS, EEvent::EQUIP_UPGRADE_JEWEL_SUCCESS});
    LogicUI.ShowNothing();
    m_equipPanel->Show();
    Items worn = GearInOrder();
    auto first = std::ranges::find_if(worn, [bag = GemsInBag()](const Item& piece) { return bag.HasUseFor(*piece); });
    m_equipPanel->ClickCell(first == worn.end() ? 0 : static_cast<size_t>(first - worn.begin()));
}

void XUTStrengthenJewelPage::OnHide() {
    m_listening.End();
    PageWith::OnHide();
}

void XUTStrengthenJewelPage::Reset() {
    m_listening.End();
    XUTStrengthenPageBase::Reset();
}

void XUTStrengthenJewelPage::OnUpdateSeleItem(int BoxType, int nIndex) {
    XUTStrengthenPageBase::OnUpdateSeleItem(BoxType, nIndex);
    SendEvent(EEvent::Strengthen_SelectedItem, BoxType, nIndex);
    if (Item piece = CurrItem(); piece && LogicUI.IsMade())
        LogicUI.refreshInfo(piece);
}

void XUTStrengthenJewelPage::OnGearAnew() {
    if (LogicUI.IsMade())
        LogicUI.ClosePanels(); // they tell of the former gem, and its price
    XUTStrengthenPageBase::OnGearAnew();
}

// The server has set a gem, taken it out, or upgraded it.
void XUTStrengthenJewelPage::OnAnswer(int, Arguments) {
    LogicUI.ClosePanels();
    LogicUI.refreshJewelFrame();
    m_equipPanel->UpdateEquipCell();
    SendEvent(EEvent::Strengthen_SelectedItem, CurrItemType, CurrItemIndex);
}

// --- Cells of the list ---

// Gems from the left, locked sockets from the right.
void XUTStrengthenJewelPage::ShowPiece(XEquipItemCell& cell, const XUserItem& item) {
    constexpr int suitOfOld = 13098, suitOfLegend = 13099; // texts
    constexpr int emerald = 2;                             // a kind of gem
    XUTStrengthenPageBase::ShowPiece(cell, item);
    const XCfgItem& row = *item.CfgItem();
    std::string suit = item.suitLevel == 0 ? "" : ask::text(item.suitLevel == 1 ? suitOfOld : suitOfLegend);
    cell.ShowBlock(ItemFunc::GetItemQualityName(row, PlusLevel(item.btStrong)), "",
                   XGameColorDefine::OfQuality(row.QualityLevel()) + suit + "[-]");
    SetShown(cell.jewelListObj, true);
    size_t mark = 0;
    for (uint16_t gem : item.wHoles) {
        if (gem == 0 || mark == cell.jewelList.size())
            continue;
        const XCfgJewelCost* kind = XCfgJewelCostMgr::SP().GetConfig(gem);
        cell.jewelList[mark++].ShowGem(!kind ? "" : kind->GemType() == emerald ? "greenbs" : "redbs");
    }
    size_t open = cell.jewelList.size();
    for (int socket = 0; socket < static_cast<int>(item.wHoles.size()); ++socket)
        open -= StateOfSocket(item, socket) != SocketState::Open;
    for (; mark < cell.jewelList.size(); ++mark)
        cell.jewelList[mark].ShowEmpty(mark >= open);
}

DESCRIBE(XUTStrengthenJewelPage) {}

} // namespace client
