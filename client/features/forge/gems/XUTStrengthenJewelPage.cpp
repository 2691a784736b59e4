#include "client/features/forge/gems/XUTStrengthenJewelPage.h"

#include <algorithm>

#include "client/core/XEventManager.h"
#include "client/features/forge/XUTStrengthenEquipPanel.h"

namespace client {

namespace {

const ForgePages::Known<XUTStrengthenJewelPage> g_page(ForgePageType::Jewel,
                                                       {6023, "JewelPage", "StrengthenJewelPage"});

// The server has set a gem, taken it out, or upgraded it.
constexpr int answers[] = {EEvent::EQUIP_SET_JEWEL_SUCCESS, EEvent::EQUIP_DOWN_JEWEL_SUCCESS,
                           EEvent::EQUIP_UPGRADE_JEWEL_SUCCESS};

} // namespace

void XUTStrengthenJewelPage::OnShow() {
    XUTStrengthenPageBase::OnShow();
    ShowView(m_view);
}

// Begins with the first piece that he could do something for.
void XUTStrengthenJewelPage::OnViewShown() {
    XEventManager::SP().AddHandler({this, &XUTStrengthenJewelPage::OnAnswer}, {std::begin(answers), std::end(answers)});
    m_view.ShowNothing();
    m_equipPanel->Show();
    Items worn = GearInOrder();
    auto first = std::ranges::find_if(worn, [bag = GemsInBag()](const Item& piece) { return bag.HasUseFor(*piece); });
    m_equipPanel->ClickCell(first == worn.end() ? 0 : static_cast<size_t>(first - worn.begin()));
}

void XUTStrengthenJewelPage::OnHide() {
    XUTStrengthenPageBase::OnHide();
    StopListening();
    m_view.Hide();
}

void XUTStrengthenJewelPage::Reset() {
    StopListening();
    XUTStrengthenPageBase::Reset();
}

void XUTStrengthenJewelPage::StopListening() {
    for (int event : answers)
        XEventManager::SP().DelHandler({this, &XUTStrengthenJewelPage::OnAnswer}, event);
}

void XUTStrengthenJewelPage::OnUpdateSeleItem(int BoxType, int nIndex) {
    XUTStrengthenPageBase::OnUpdateSeleItem(BoxType, nIndex);
    SendEvent(EEvent::Strengthen_SelectedItem, BoxType, nIndex);
    if (Item piece = CurrItem(); piece && m_view.IsMade())
        m_view.refreshInfo(piece);
}

void XUTStrengthenJewelPage::OnAnswer(int, Arguments) {
    m_view.ClosePanels();
    m_view.refreshJewelFrame();
    m_equipPanel->UpdateEquipCell();
    SendEvent(EEvent::Strengthen_SelectedItem, CurrItemType, CurrItemIndex);
}

DESCRIBE(XUTStrengthenJewelPage) {}

} // namespace client
