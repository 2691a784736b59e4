#include "client/features/trade/treasure/TreasurePages.h"

namespace client {

namespace {

constexpr uint8_t huntPage = 1; // as the server counts pages

} // namespace

// --- Hunts. The other pages lie over this one, so it may be shown twice in a row. ---

void XUTTreasurePage::OnShow() {
    m_listening.End();
    m_listening.Add({this, &XUTTreasurePage::OnNumbers}, {EEvent::Main_PropNumber});
    m_listening.Add(Unpacked(this, &XUTTreasurePage::OnNews), {EEvent::Treasure_NewsUpdae});
    m_listening.Add(Unpacked(this, &XUTTreasurePage::OnMaps), {EEvent::ShowHuntMapTip});
    IsViewShow = true;
    LogicUI.Show();
    XTreasureManager::SP().CheckShowIconTip();
    HuntTreasureFunction::EnterTreasureUI(huntPage, true);
}

void XUTTreasurePage::OnHide() {
    if (!std::exchange(IsViewShow, false))
        return;
    m_listening.End();
    HuntTreasureFunction::EnterTreasureUI(huntPage, false);
    LogicUI.Hide();
}

void XUTTreasurePage::OnMaps(bool hasMaps) {
    LogicUI.ShowHuntMapTip(hasMaps);
    LogicUI.UpdateHuntMap();
}

// --- The storehouse ---

void XUTStoreHousePage::OnShow() {
    m_listening.End();
    m_listening.Add(Unpacked(this, &XUTStoreHousePage::OnPlace), {EEvent::TreasureBank_Update});
    m_listening.Add({this, &XUTStoreHousePage::OnAll}, {EEvent::Bank_Update});
    LogicUI.Show();
}

void XUTStoreHousePage::OnHide() {
    m_listening.End();
    LogicUI.Hide();
}

void XUTStoreHousePage::OnPlace(int place) {
    LogicUI.ShowCell(place);
    LogicUI.ShowIfEmpty();
}

// --- What a hunt has brought ---

void XUTTreasureShowPage::OnShow() {
    m_listening.End();
    m_listening.Add({this, &XUTTreasureShowPage::OnMoney}, {EEvent::Main_PropMoney});
    m_listening.Add({this, &XUTTreasureShowPage::OnMaps}, {EEvent::ShowHuntMapTip});
    LogicUI.Show();
}

void XUTTreasureShowPage::OnHide() {
    m_listening.End();
    LogicUI.Hide();
}

DESCRIBE(XUTTreasurePage) {}
DESCRIBE(XUTStoreHousePage) {}
DESCRIBE(XUTTreasureShowPage) {}

} // namespace client
