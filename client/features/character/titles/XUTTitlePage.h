// Has the page of titles follow what the player has and wears, and lights its red dot while a card lies in his bag.
#pragma once

#include "client/features/character/titles/XTitlePage.h"

namespace client {

class XUTTitlePage : public RolePage<XTitlePage> {
    DESCRIBED(XUTTitlePage, XUTRolePage)

public:
    void RegisterEvent() override;
    void OnShow() override;
    void Breathe() override { LogicUI.Breathe(); }

    void CheckRed() override;
    void OnItemCheckIconTip(int itemId) override { CheckRed(); }

private:
    void OnChange(int, Arguments) { LogicUI.RefreshLater(); }
    void OnTitles(int, Arguments) { LogicUI.ShowOwn(); }
};

} // namespace client
