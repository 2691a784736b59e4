// Keeps the pages of the character window and tells them what happens, also those that nobody sees. Whoever opens it at
// a certain page says so before:
//
//     XEquipManager::SP().SetRolePropPage(static_cast<int>(RolePageType::Pack));
//     SendEvent(EEvent::UI_Show, EUIPanel::eRolePropUI);
#pragma once

#include <array>
#include <memory>

#include "client/features/character/RolePages.h"
#include "client/features/character/RolePreview.h"
#include "client/features/character/XRolePropUI.h"
#include "client/slots/money_bar/XUTTopCommonGold.h"

namespace client {

class XUTRoleProp : public Controller<XRolePropUI> {
    DESCRIBED(XUTRoleProp, XUICtrlTemplate)

public:
    static constexpr int RolePageCount = static_cast<int>(RolePageType::Count);

    XUTRoleProp();

    static bool IsShowBagPanel(int page); // it is about the player's things
    bool IsInBagPanel() const { return IsShowBagPanel(m_CurPage); }

    void Init() override;
    void Reset() override;
    void OnShow() override;
    void OnHide() override;
    void OnDestroy() override;
    void Breathe() override;

    // Shows him with other models, as when he tries something on; 0 is what he has.
    void UpdateUIModel(uint32_t modelId, uint32_t weaponId, uint32_t secondweaponId);

private:
    // In the order of their numbers.
    template <class Call>
    void ForEachPage(Call&& call) {
        for (const auto& page : PageArr) {
            if (page)
                call(*page);
        }
    }
    bool Has(RolePageType page) const { return static_cast<bool>(PageArr[static_cast<size_t>(page)]); }
    static int TakePageToOpen();
    void ShowMoney(const std::string& title);
    void RegisterEvent();

    void SelectPage(int page);
    void OnClickLeftBtn(int page);
    void OnPageChange(int page);
    void ShowEquipPanel(bool isShown);

    // --- What happens to him. Many changes come at once, and a red dot may wait: pages hear of them together. ---
    void OnModel(int, Arguments args);
    void OnProperty(int, Arguments args);
    void OnItem(int itemId);
    void TellProperties();
    void TellItems();
    void CheckRedPoint();
    void CheckFunctionOpen();

    std::array<std::unique_ptr<XUTRolePage>, RolePageCount> PageArr; // those that have been made known
    int m_CurPage = -1;
    XUTTopCommonGold TopCommonGold;
    RolePreview m_preview;
    Listening m_listening; // while the window is open
    XDynamicAttrMgr m_changes;
    std::vector<int> m_changedItems;
};

} // namespace client
