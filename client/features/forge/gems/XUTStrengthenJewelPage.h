// The gems' page of the forge, on which the player sets gems into what he wears.
#pragma once

#include "client/core/Listening.h"
#include "client/features/forge/gems/XUIStrengthenJewelPage.h"
#include "client/features/forge/rules/Gems.h"

namespace client {

class XUTStrengthenJewelPage : public ForgePage<XUIStrengthenJewelPage> {
    DESCRIBED(XUTStrengthenJewelPage, XUTStrengthenPageBase)

public:
    void OnHide() override;
    void Reset() override;
    void OnUpdateSeleItem(int BoxType, int nIndex) override;
    void OnGearAnew() override;
    Items GetEquips() override { return GearForList(); }
    bool CheckRedPoint(const Item& item) override { return GemsInBag().HasUseFor(*item); }
    void ShowPiece(XEquipItemCell& cell, const XUserItem& item) override;

protected:
    void OnViewShown() override;

private:
    void OnAnswer(int, Arguments);

    Listening m_listening;
};

} // namespace client
