// The forge's window: its pages' buttons, the list of gear beside the pages, and the money bar. XUTStrengthenWindow has
// the pages themselves. Which buttons there are is told in XStrengthenWindowUI.cpp.
#pragma once

#include <map>
#include <memory>

#include "client/features/forge/window/StrengthenLeftPageItem.h"
#include "client/features/forge/XUIStrengthenEquipPanel.h"
#include "client/slots/money_bar/XUTTopCommonGold.h"
#include "client/ui/XUIBaseLogic.h"

namespace client {

class XStrengthenWindowUI : public XUIBaseLogic {
    DESCRIBED(XStrengthenWindowUI, XUIBaseLogic)

public:
    bool Init() override;
    void Show() override;
    void Hide() override;

    // The page: ForgePageType; -1 is none. Strengthen_PageChange follows. A page that is closed says so, and the old
    // one stays.
    int CurrPage() const { return mCurrPage; }
    void SetCurrPage(int page);
    bool GetBtnState(int page) const; // it is open
    void SetBtnState();               // which buttons are seen

    XUIStrengthenEquipPanel mEquipPanel;

private:
    static bool HasButton(int page); // for whoever plays now
    static void TellWhenOpen(int page);
    void MakeButtons();
    void ClosePanel();

    Ref<SceneObject> EquipPanel, LeftScroll;
    std::map<int, std::unique_ptr<StrengthenLeftPageItem>> m_strengthenLeftPageDic;
    int mCurrPage = -1;
    XUTTopCommonGold TopCommonGold;
};

// Gems are for those who have come far.
bool IsCanShowCompound();

} // namespace client
