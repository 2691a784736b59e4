// Keeps the pages of the forge, and hands on to the one that is seen what concerns it: the piece that the player
// chooses, what has changed about it, and what the server answers. Whoever opens the forge at a certain page, or with a
// certain piece, says so like this:
//
//     XStrengthenManager::SP().SetStrongItemInfo(box, index);
//     SendEvent(EEvent::UI_Show, EUIPanel::eStrengthenWindowUI);
//     SendEvent(EEvent::Strengthen_SelectPage, static_cast<int>(ForgePageType::Suit));
#pragma once

#include <array>
#include <memory>

#include "client/features/forge/window/ForgeDots.h"
#include "client/features/forge/window/XStrengthenWindowUI.h"
#include "client/features/forge/XUTStrengthenEquipPanel.h"

namespace client {

class XUTStrengthenWindow : public Controller<XStrengthenWindowUI> {
    DESCRIBED(XUTStrengthenWindow, XUICtrlTemplate)

public:
    static constexpr int PageCount = 6; // the last one is empty

    XUTStrengthenWindow();

    void Init() override;
    void Reset() override;
    void OnShow() override;
    void OnHide() override;

    int CurrPage() const { return m_CurPage; } // -1 while the window is closed
    void SetSelectItem(int nBox, int nIndex);  // for the page that is seen

private:
    XUTStrengthenPageBase* Page() const { return PageAt(m_CurPage); }
    XUTStrengthenPageBase* PageAt(int page) const {
        return static_cast<size_t>(page) < PageArr.size() ? PageArr[static_cast<size_t>(page)].get() : nullptr;
    }

    void OnSelectPage(int page);
    void OnSelectPageFromItem(int page);
    void OnClickLeftBtn(int page) { LogicUI()->SetCurrPage(page); }
    void OnPageChange(int page);
    void MakePage(int page);
    void TakeItemToOpen();
    void OnItemDataChange(int, Arguments args);
    void OnGearAnew();
    void OnResultBack(int, Arguments args);
    void RefreshDots();

    Listening m_listening; // while there is a view
    XUTStrengthenEquipPanel EquipPanel;
    std::array<std::unique_ptr<XUTStrengthenPageBase>, PageCount> PageArr; // those that he has come to
    int m_CurPage = -1;
    ForgeDots m_dots;
};

} // namespace client
