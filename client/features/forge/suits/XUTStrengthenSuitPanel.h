// The suits' page of the forge, on which pieces become parts of a suit.
#pragma once

#include "client/core/Listening.h"
#include "client/features/forge/suits/XUIStrengthenSuitPanel.h"

namespace client {

class XUTStrengthenSuitPanel : public ForgePage<XUIStrengthenSuitPanel> {
    DESCRIBED(XUTStrengthenSuitPanel, XUTStrengthenPageBase)

public:
    XUTStrengthenSuitPanel();

    void OnShow() override;
    void OnHide() override;
    void Reset() override;
    void OnUpdateSeleItem(int BoxType, int nIndex) override;
    Items GetEquips() override { return GearForList(); }
    bool CheckRedPoint(const Item& item) override;
    void ShowPiece(XEquipItemCell& cell, const XUserItem& item) override;

protected:
    void OnViewShown() override { ChooseFirst(); }

private:
    void ChooseFirst();
    void OnForged(int, Arguments);

    // How far a piece has come among the suits that the page shows.
    std::string StateOf(const XUserItem& item, const XCfgSuitUpCost& row) const;
    std::string CountOf(int suitId, const XUserItem& item) const;

    Listening m_listening;
};

} // namespace client
