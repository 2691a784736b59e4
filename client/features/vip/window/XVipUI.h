// The VIP window: tabs at the right for its two pages, one that sells and one about VIP levels, of which one at a time
// is seen. The page with all privileges has no tab; it comes in place of the second one.
#pragma once

#include <array>
#include <memory>

#include "client/features/vip/levels/VipPage.h"
#include "client/features/vip/levels/VipProgress.h"
#include "client/features/vip/window/VipPageItem.h"
#include "client/hud/items/money_bar/XUTTopCommonGold.h"
#include "client/ui/XUIBaseLogic.h"

namespace client {

class XVipUI : public XUIBaseLogic {
    DESCRIBED(XVipUI, XUIBaseLogic)

public:
    static constexpr int VipPageCount = 5; // tabs that there is room for

    bool Init() override;
    void Show() override;
    void Hide() override;
    void Reset() override;

    // --- Pages ---
    int CurrTopPage() const { return mCurrTopPage; } // the chosen tab; -1 is none
    void SetCurrTopPage(int value);                  // nothing changes when there is no such tab
    void SetVipPageShow(bool isShown);
    VipPage* Levels() { return &m_vipPage; }
    void OtherUI_to_ChargeUI(int page) { SetCurrTopPage(page); }
    void OtherUI_to_WelfareUI();

    // --- Whether the player can still invest ---
    static bool IsCheckOpenJewelInvest();
    static bool IsCheckOpenMonthInvest();
    static bool IsCheckOpenVipInvest();

    void UpdateVip();  // those who are none yet are invited
    void InvokeTime(); // how long he stays one; goes on by itself until that ends

private:
    enum Tab { ChargeTab, VipTab };

    void InitTopBtnList();
    void AddTab(Tab tab, const std::string& name, XUIBase* page);
    void MakeInvestPages();
    void ShowOnly(XUIBase* page);
    void onUpdateVip(int, Arguments args);
    void OnVipInfoChange(int, Arguments args);
    void Exit();
    void ClickWenHao();
    void EndPages();

    Ref<SceneObject> m_chargeRoot, m_vipRoot, m_welfareRoot, m_tabTemplate, m_titleSprite, m_progressRoot, m_closeBtn;
    Ref<TextureWidget> m_decoration;
    Ref<Label> titleLogo, m_invitation;

    std::unique_ptr<XUIBase> m_chargePage, m_welfarePage;
    VipPage m_vipPage;
    std::unique_ptr<XUIBase> m_goldinvestPage, m_monthinvestPage, m_vipinvestPage;
    VipProgress m_vipProgress;
    std::array<std::unique_ptr<VipPageItem>, VipPageCount> TopPageArr;
    int mCurrTopPage = -1;
    XUTTopCommonGold TopCommonGold;
    Listening m_listening;
};

} // namespace client
