/*
 * Controls which page of the treasure window is in sight. Init makes a controller for each page,
 * and SetCurrPage shows one and hides the others, except for the hunting page. Page changes arrive
 * as events from the buttons of the pages and are heard between OnShow and OnHide. The handlers
 * added in the constructor do not depend on that, so the dots are kept up to date while the window
 * is closed.
 */
#include "client/features/trade/treasure/XUTTreasure.h"

#include "client/features/trade/treasure/ScorePage.h"
#include "client/ui/Window.h"
#include "client/world/entities/AttributeChanges.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTTreasure, XTreasureUI> g_window(EUIPanel::eTreasureUI, EUIAnchor::eCenter);

// SetCurrPage compares the index in the array with the number of the page, so both must keep the
// same order.
constexpr size_t huntPage = 0, scorePage = 1, storePage = 2, findsPage = 3; // as ETreasurePage counts them

} // namespace

XUTTreasure::XUTTreasure() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler({this, &XUTTreasure::OnAttributes}, {EEvent::Main_PropFight, EEvent::Main_PropNumber});
    events.AddHandler(Unpacked(this, &XUTTreasure::OnEnterGame), {EEvent::MainPlayer_EnterGame});
}

void XUTTreasure::Init() {
    XTreasureUI& view = *LogicUI();
    m_xutTreasurePage[huntPage] = std::make_unique<XUTTreasurePage>(view.m_treasurePageUI);
    // This may give no page. The loops over the pages check for that, and the button to the shop
    // is hidden below.
    m_xutTreasurePage[scorePage] = ask::newScorePage(view.m_scoreRoot.Get());
    m_xutTreasurePage[storePage] = std::make_unique<XUTStoreHousePage>(view.m_storehousePageUI);
    m_xutTreasurePage[findsPage] = std::make_unique<XUTTreasureShowPage>(view.m_treasureShowUI);
    view.m_treasurePageUI.ShowWayToShop(m_xutTreasurePage[scorePage] != nullptr);
}

void XUTTreasure::OnShow() {
    XUICtrlTemplate::OnShow();
    if (!LogicUI())
        return;
    LogicUI()->ShowMoney();
    LogicUI()->ShowFreeTime();
    // The window opens on the hunting page, whatever was in sight before.
    SetCurrPage(static_cast<int>(ETreasurePage::TreasurePage));
    m_listening.Add(Unpacked(this, &XUTTreasure::OnPageChange), {EEvent::TreasurePageChange});
    m_listening.Add({this, &XUTTreasure::OnMoney}, {EEvent::Main_PropMoney, EEvent::Main_PropNumber});
}

void XUTTreasure::OnHide() {
    XUICtrlTemplate::OnHide();
    m_listening.End();
    // Here the hunting page is hidden too, which SetCurrPage never does.
    for (const auto& page : m_xutTreasurePage) {
        if (page)
            page->OnHide();
    }
}

void XUTTreasure::Reset() {
    for (const auto& page : m_xutTreasurePage) {
        if (page)
            page->Reset();
    }
    XUICtrlTemplate::Reset();
}

void XUTTreasure::OnDestroy() {
    // The controllers were built on pages that belong to the view, so they go before the base
    // class does its part.
    m_xutTreasurePage = {};
    XUICtrlTemplate::OnDestroy();
}

void XUTTreasure::SetCurrPage(int page) {
    m_CurPage = page;
    for (size_t i = 0; i < m_xutTreasurePage.size(); ++i) {
        if (!m_xutTreasurePage[i])
            continue;
        // For page 2 the store is shown, the shop and the finds are hidden, and the hunting page
        // is left alone behind them. For page 0 it is shown again and the other three are hidden.
        if (static_cast<int>(i) == page)
            m_xutTreasurePage[i]->OnShow();
        else if (i != huntPage)
            m_xutTreasurePage[i]->OnHide();
    }
}

void XUTTreasure::OnPageChange(int page) {
    SetCurrPage(page);
    LogicUI()->ShowFreeTime();
}

void XUTTreasure::OnEnterGame() {
    XTreasureManager::SP().ShowAllDots();
}

// What the points shop offers depends on them.
void XUTTreasure::OnAttributes(int, Arguments args) {
    auto* changes = ChangesIn(args);
    // If both attributes change at once, only InitialCfg is called. Arguments that carry no
    // changes are ignored.
    if (changes && changes->Has(EPD::PROP_ACTOR_CIRCLE))
        XTreasureManager::SP().InitialCfg();
    else if (changes && changes->Has(EPD::PROP_ACTOR_DMKJ_POINT))
        XTreasureManager::SP().ShowAllDots();
}

DESCRIBE(XUTTreasure) {
    METHOD(LogicUI);
    PROPERTY(CurrPage, CurrPage, SetCurrPage);
}

} // namespace client
