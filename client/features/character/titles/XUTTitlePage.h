// Has the page of titles follow what the player has and wears, and lights its red dot while a card lies in his bag.
#pragma once

#include "client/features/character/titles/XTitlePage.h"

namespace client {

class XUTTitlePage : public XUTRolePage {
    DESCRIBED(XUTTitlePage, XUTRolePage)

public:
    void RegisterEvent() override;
    void OnShow() override;
    void OnHide() override;
    void Breathe() override { m_view.Breathe(); }

    void CheckRed() override;
    void OnItemCheckIconTip(int itemId) override { CheckRed(); }

private:
    void OnChange(int, Arguments) { m_view.RefreshLater(); }
    void OnTitles(int, Arguments) { m_view.ShowOwn(); }

    XTitlePage m_view;
};

} // namespace client
