#include "client/features/forge/suits/XUTStrengthenSuitPanel.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/text/WithLines.h"
#include "client/core/XEventManager.h"
#include "client/features/forge/XUTStrengthenEquipPanel.h"
#include "client/ui/Parts.h"
#include "tables/ItemType.h"
#include "tables/XCfgItem.h"
#include "ui/EUIPanel.h"
#include "ui/tagIconTip.h"

namespace client {

namespace {

const ForgePages::Known<XUTStrengthenSuitPanel> g_page(ForgePageType::Suit, {6020, "SuitPage", "StrengthenSuitPanel"},
                                                       {"suit", 13013, EUIPanel::eSuitPage, tagIconTip::enSuit});

} // namespace

XUTStrengthenSuitPanel::XUTStrengthenSuitPanel() {
    LogicUI.onChangeSuits = {this, &XUTStrengthenSuitPanel::ChooseFirst};
}

void XUTStrengthenSuitPanel::OnShow() {
    m_listening.Add({this, &XUTStrengthenSuitPanel::OnForged}, {EEvent::EQUIP_FORGE_SUCCESS});
    PageWith::OnShow();
}

void XUTStrengthenSuitPanel::OnHide() {
    m_listening.End();
    PageWith::OnHide();
}

void XUTStrengthenSuitPanel::Reset() {
    m_listening.End();
    XUTStrengthenPageBase::Reset();
}

// That belongs to a suit.
void XUTStrengthenSuitPanel::ChooseFirst() {
    LogicUI.ShowNothing();
    m_equipPanel->Show();
    Items worn = GetEquips();
    auto first = std::ranges::find_if(worn, [](const Item& piece) { return piece && SuitCostOf(*piece); });
    if (first != worn.end())
        m_equipPanel->ClickCell(static_cast<size_t>(first - worn.begin()));
}

void XUTStrengthenSuitPanel::OnUpdateSeleItem(int BoxType, int nIndex) {
    XUTStrengthenPageBase::OnUpdateSeleItem(BoxType, nIndex);
    SendEvent(EEvent::Strengthen_SelectedItem, BoxType, nIndex);
    if (Item piece = CurrItem(); piece && LogicUI.IsMade())
        LogicUI.refreshInfo(piece, GetEquips());
}

// All pieces of the suit count one more.
void XUTStrengthenSuitPanel::OnForged(int, Arguments) {
    Item piece = CurrItem();
    if (!piece || !LogicUI.IsMade())
        return;
    LogicUI.setChangeBtnFlag(false);
    m_equipPanel->UpdateEquipCell();
    SendEvent(EEvent::Strengthen_SelectedItem, CurrItemType, CurrItemIndex);
    LogicUI.equipForgeSuccess(piece, GetEquips());
}

// --- Cells of the list ---

// The next step may be among the other suits, where a mark leads.
bool XUTStrengthenSuitPanel::CheckRedPoint(const Item& item) {
    BagCounts bag;
    if (!CanForge(*item, bag))
        return false;
    bool isShown = (item->suitLevel == 0) == (LogicUI.curSuitType() == suitType::history);
    if (!isShown)
        LogicUI.setChangeBtnFlag(true);
    return isShown;
}

// Weapons belong to no suit.
void XUTStrengthenSuitPanel::ShowPiece(XEquipItemCell& cell, const XUserItem& item) {
    XUTStrengthenPageBase::ShowPiece(cell, item);
    int type = item.CfgItem()->ItemType();
    bool isWeapon = type == ItemType::itWeapon || type == ItemType::itSecondWeapon;
    const XCfgSuitUpCost* row = isWeapon ? nullptr : SuitCostOf(item);
    SetShown(cell.Root(), row);
    cell.ShowBlock(item.Name(), row ? StateOf(item, *row) : "", "");
    SetShown(cell.jewelListObj, false);
}

std::string XUTStrengthenSuitPanel::StateOf(const XUserItem& item, const XCfgSuitUpCost& row) const {
    enum Text { notOfOld = 13100, canBecomeLegend, needsStar = 13103, notOfLegend, needsTwoStars };
    bool isLegend = LogicUI.curSuitType() == suitType::legend;
    if (item.starLevel < (isLegend ? 2 : 1))
        return ask::text(isLegend ? needsTwoStars : needsStar);
    switch (item.suitLevel) {
    case 0:
        return ask::text(isLegend ? notOfLegend : notOfOld);
    case 1: {
        std::string canRise = item.starLevel >= 2 ? WithLines(ask::text(canBecomeLegend), "\\n") : "";
        return canRise + "[00dc00]" + CountOf(row.HistoryId(), item) + "[-]";
    }
    case 2:
        return CountOf(row.LegendId(), item);
    default:
        return "";
    }
}

// How many of a suit he wears: "(2/6)".
std::string XUTStrengthenSuitPanel::CountOf(int suitId, const XUserItem& item) const {
    constexpr int suitCount = 13102;
    return ask::text(suitCount) + std::to_string(getCountBySuitId(GearInOrder(), suitId)) + "/" +
           std::to_string(getSuitAllNumByItemId(item.wItemId, LogicUI.curSuitType()));
}

DESCRIBE(XUTStrengthenSuitPanel) {}

} // namespace client
