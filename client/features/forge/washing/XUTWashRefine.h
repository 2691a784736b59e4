// The washing page of the forge: opens slots, keeps what the player likes, and rolls the others anew.
#pragma once

#include "client/core/Listening.h"
#include "client/features/forge/washing/XUIWashRefine.h"

namespace client {

class XUTWashRefine : public ForgePage<XUIWashRefine> {
    DESCRIBED(XUTWashRefine, XUTStrengthenPageBase)

public:
    XUTWashRefine();

    // Hears how many free washes he has used, from the start of the client on.
    static void Watch();

    void OnShow() override;
    void OnHide() override;
    void Reset() override;
    void OnUpdateSeleItem(int BoxType, int nIndex) override;
    void OnItemDataChange(int nBox, int nIndex, const Item& item) override;
    Items GetEquips() override; // those that he can wash come first
    bool CheckRedPoint(const Item& item) override;
    void ShowPiece(XEquipItemCell& cell, const XUserItem& item) override;
    std::vector<int> OrderOfMissing(bool wearsAny) override; // those that are open come first
    void ShowMissing(XEquipItemCell& cell, int part) override;

protected:
    void OnViewShown() override;

private:
    std::vector<int> Washed() const; // the values of the chosen piece
    void Refresh();
    void OnWashed(int, Arguments args);
    void ShowPower();

    void OnKeep(int slot, bool isKept);
    void OnOpen();
    void OnWash();

    Listening m_listening;
    // What the next wash keeps: from his tap on, not only when the server has agreed.
    int Lockproperty = 0;
    int m_locksOnTheWay = 0;
    std::vector<int> m_washed; // as the server told them last
};

} // namespace client
