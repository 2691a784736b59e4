// Brings the pages of the treasure window into sight. It also hears, while the window is closed, what lights its dots.
#pragma once

#include <array>
#include <memory>

#include "client/core/Listening.h"
#include "client/features/trade/treasure/XTreasureUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTTreasure : public Controller<XTreasureUI> {
    DESCRIBED(XUTTreasure, XUICtrlTemplate)

public:
    XUTTreasure();

    void Init() override;
    void OnShow() override;
    void OnHide() override;
    void Reset() override;
    void OnDestroy() override;

    int CurrPage() const { return m_CurPage; } // an ETreasurePage; -1 at first
    // The page for hunts stays behind the others.
    void SetCurrPage(int page);

private:
    void OnEnterGame();
    void OnAttributes(int, Arguments args);
    void OnPageChange(int page);
    void OnMoney(int, Arguments) { LogicUI()->ShowMoney(); }

    std::array<std::unique_ptr<XUICtrlBase>, 4> m_xutTreasurePage; // by ETreasurePage; none without a view
    int m_CurPage = -1;
    Listening m_listening;
};

} // namespace client
