// The suits' page of the forge, on which pieces become parts of a suit.
#pragma once

#include "client/features/forge/suits/XUIStrengthenSuitPanel.h"

namespace client {

class XUTStrengthenSuitPanel : public XUTStrengthenPageBase {
    DESCRIBED(XUTStrengthenSuitPanel, XUTStrengthenPageBase)

public:
    XUTStrengthenSuitPanel();

    void OnShow() override;
    void OnHide() override;
    void Reset() override;
    void OnUpdateSeleItem(int BoxType, int nIndex) override;
    Items GetEquips() override { return GearForList(); }

    const XUIStrengthenSuitPanel& View() const { return m_view; }
    XUIStrengthenSuitPanel& View() { return m_view; }
    static XUTStrengthenSuitPanel* Current() { return s_current.Get(); } // none before he first comes here

protected:
    void OnViewShown() override { ChooseFirst(); }

private:
    void ChooseFirst();
    void OnForged(int, Arguments);

    XUIStrengthenSuitPanel m_view;
    static inline Ref<XUTStrengthenSuitPanel> s_current;
};

} // namespace client
