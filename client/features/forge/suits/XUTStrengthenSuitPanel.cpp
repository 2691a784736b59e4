#include "client/features/forge/suits/XUTStrengthenSuitPanel.h"

#include <algorithm>

#include "client/core/XEventManager.h"
#include "client/features/forge/rules/ShownSuits.h"
#include "client/features/forge/XUTStrengthenEquipPanel.h"

namespace client {

namespace {

const ForgePages::Known<XUTStrengthenSuitPanel> g_page(ForgePageType::Suit, {6020, "SuitPage", "StrengthenSuitPanel"});

const Answers g_shownSuits(ask::shownSuits, [] {
    const XUTStrengthenSuitPanel* page = XUTStrengthenSuitPanel::Current();
    return page ? page->View().curSuitType() : suitType::history;
});
const Answers g_markOtherSuits(ask::markOtherSuits, [] {
    if (XUTStrengthenSuitPanel* page = XUTStrengthenSuitPanel::Current())
        page->View().setChangeBtnFlag(true);
});

} // namespace

XUTStrengthenSuitPanel::XUTStrengthenSuitPanel() {
    s_current = this;
    m_view.onChangeSuits = {this, &XUTStrengthenSuitPanel::ChooseFirst};
}

void XUTStrengthenSuitPanel::OnShow() {
    XUTStrengthenPageBase::OnShow();
    XEventManager::SP().AddHandler({this, &XUTStrengthenSuitPanel::OnForged}, {EEvent::EQUIP_FORGE_SUCCESS});
    ShowView(m_view);
}

void XUTStrengthenSuitPanel::OnHide() {
    XUTStrengthenPageBase::OnHide();
    XEventManager::SP().DelHandler({this, &XUTStrengthenSuitPanel::OnForged}, EEvent::EQUIP_FORGE_SUCCESS);
    m_view.Hide();
}

void XUTStrengthenSuitPanel::Reset() {
    XEventManager::SP().DelHandler({this, &XUTStrengthenSuitPanel::OnForged}, EEvent::EQUIP_FORGE_SUCCESS);
    XUTStrengthenPageBase::Reset();
}

// That belongs to a suit.
void XUTStrengthenSuitPanel::ChooseFirst() {
    m_view.ShowNothing();
    m_equipPanel->Show();
    Items worn = GetEquips();
    auto first = std::ranges::find_if(worn, [](const Item& piece) { return piece && SuitCostOf(*piece); });
    if (first != worn.end())
        m_equipPanel->ClickCell(static_cast<size_t>(first - worn.begin()));
}

void XUTStrengthenSuitPanel::OnUpdateSeleItem(int BoxType, int nIndex) {
    XUTStrengthenPageBase::OnUpdateSeleItem(BoxType, nIndex);
    SendEvent(EEvent::Strengthen_SelectedItem, BoxType, nIndex);
    if (Item piece = CurrItem(); piece && m_view.IsMade())
        m_view.refreshInfo(piece, GetEquips());
}

// All pieces of the suit count one more.
void XUTStrengthenSuitPanel::OnForged(int, Arguments) {
    Item piece = CurrItem();
    if (!piece || !m_view.IsMade())
        return;
    m_view.setChangeBtnFlag(false);
    m_equipPanel->UpdateEquipCell();
    SendEvent(EEvent::Strengthen_SelectedItem, CurrItemType, CurrItemIndex);
    m_view.equipForgeSuccess(piece, GetEquips());
}

DESCRIBE(XUTStrengthenSuitPanel) {}

} // namespace client
