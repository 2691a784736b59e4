// What drives the pages of the treasure window: each begins when its page comes into sight and ends when it goes.
#pragma once

#include <memory>

#include "client/core/Listening.h"
#include "client/features/trade/treasure/XStoreHousePageUI.h"
#include "client/features/trade/treasure/XTreasurePageUI.h"
#include "client/features/trade/treasure/XTreasureShowUI.h"
#include "client/ui/XUICtrlBase.h"

namespace client {

class XUTTreasurePage : public XUICtrlBase {
    DESCRIBED(XUTTreasurePage, XUICtrlBase)

public:
    explicit XUTTreasurePage(XTreasurePageUI& view) : LogicUI(view) {}

    void OnShow() override;
    void OnHide() override;

private:
    void OnNumbers(int, Arguments) { LogicUI.ShowPrices(); }
    void OnNews() { LogicUI.UpdateNews(); }
    void OnMaps(bool hasMaps);

    XTreasurePageUI& LogicUI;
    Listening m_listening;
};

class XUTStoreHousePage : public XUICtrlBase {
    DESCRIBED(XUTStoreHousePage, XUICtrlBase)

public:
    explicit XUTStoreHousePage(XStoreHousePageUI& view) : LogicUI(view) {}

    void OnShow() override;
    void OnHide() override;

private:
    void OnPlace(int place);
    void OnAll(int, Arguments) { LogicUI.ShowAll(); }

    XStoreHousePageUI& LogicUI;
    Listening m_listening;
};

class XUTTreasureShowPage : public XUICtrlBase {
    DESCRIBED(XUTTreasureShowPage, XUICtrlBase)

public:
    explicit XUTTreasureShowPage(XTreasureShowUI& view) : LogicUI(view) {}

    void OnShow() override;
    void OnHide() override;

private:
    void OnMoney(int, Arguments) { LogicUI.ShowYuanbao(); }
    void OnMaps(int, Arguments) { LogicUI.ShowMaps(); }

    XTreasureShowUI& LogicUI;
    Listening m_listening;
};

} // namespace client
