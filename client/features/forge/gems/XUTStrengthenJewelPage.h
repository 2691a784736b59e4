// The gems' page of the forge, on which the player sets gems into what he wears.
#pragma once

#include "client/features/forge/gems/XUIStrengthenJewelPage.h"

namespace client {

class XUTStrengthenJewelPage : public XUTStrengthenPageBase {
    DESCRIBED(XUTStrengthenJewelPage, XUTStrengthenPageBase)

public:
    void OnShow() override;
    void OnHide() override;
    void Reset() override;
    void OnUpdateSeleItem(int BoxType, int nIndex) override;
    Items GetEquips() override { return GearForList(); }

protected:
    void OnViewShown() override;

private:
    void OnAnswer(int, Arguments);
    void StopListening();

    XUIStrengthenJewelPage m_view;
};

} // namespace client
