// The VIP window: tabs at the right for its two pages, one that sells and one about VIP levels, of which one at a time
// is seen. The page with all privileges has no tab; it comes in place of the second one.
#pragma once

#include <array>
#include <memory>

#include "client/features/vip/levels/VipPage.h"
#include "client/features/vip/levels/VipProgress.h"
#include "client/features/vip/window/VipPageItem.h"
#include "client/slots/money_bar/XUTTopCommonGold.h"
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

    // --- Investing: yuanbao, for a month, as a VIP ---
    // Whether the player still can.
    static bool IsCheckOpenJewelInvest();
    static bool IsCheckOpenMonthInvest();
    static bool IsCheckOpenVipInvest();
    // The page of one of them, counted from 1; none while he can't. No tab leads there: whoever offers one shows it.
    XUIBase* GetInvestPage(int investType);

    void UpdateVip();  // those who are none yet are invited
    void InvokeTime(); // how long he stays one; goes on by itself until that ends

private:
    enum Tab { ChargeTab, VipTab };

    void InitTopBtnList();
    void AddTab(Tab tab, const std::string& name, XUIBase* page);
    void ShowOnly(XUIBase* page);
    void onUpdateVip(int, Arguments args);
    void Exit();
    void EndPages();

    Ref<SceneObject> m_chargeRoot, m_vipRoot, m_welfareRoot, m_tabTemplate, m_tabs, m_titleSprite, m_progressRoot,
        m_closeBtn;
    Ref<TextureWidget> m_decoration;
    Ref<Label> titleLogo, m_invitation;

    std::unique_ptr<XUIBase> m_chargePage, m_welfarePage;
    VipPage m_vipPage;
    std::array<std::unique_ptr<XUIBase>, 3> m_investPages; // those that somebody has asked for
    VipProgress m_vipProgress;
    std::array<std::unique_ptr<VipPageItem>, VipPageCount> TopPageArr;
    int mCurrTopPage = -1;
    XUTTopCommonGold TopCommonGold;
    Listening m_listening;
};

} // namespace client
