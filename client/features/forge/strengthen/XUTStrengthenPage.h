// The page where gear is strengthened. It opens with the first piece that can still grow, or rather with one that the
// player can pay for, and goes on to the next one when a piece is finished.
#pragma once

#include "client/core/Listening.h"
#include "client/features/forge/strengthen/XUIStrengthenPage.h"

namespace client {

class XUTStrengthenPage : public ForgePage<XUIStrengthenPage> {
    DESCRIBED(XUTStrengthenPage, XUTStrengthenPageBase)

public:
    XUTStrengthenPage();

    // False when the next opening keeps the piece that another window asks for.
    static inline bool isInit = true;

    void Reset() override;
    void OnUpdateSeleItem(int BoxType, int nIndex) override;
    void OnItemDataChange(int nBox, int nIndex, const Item& item) override;
    void OnResultback(const SBagEquipEnhanceRes& Res) override;
    Items GetEquips() override; // those that can grow come first
    bool CheckRedPoint(const Item& item) override;
    void ShowPiece(XEquipItemCell& cell, const XUserItem& item) override;
    std::vector<int> OrderOfMissing(bool) override { return PartsInOrder(); }

protected:
    void OnViewShown() override;

private:
    void ChooseEquipDefault();
    void AttackHanddle();
    void OnCoins();
    void OnAnswer() { LogicUI.CheckOneKeyStrong(); }

    Listening m_listening;
    bool isNeedPlaySlider = false; // the piece is the same as before
};

} // namespace client
