/*
 * Runs the VIP window: makes its pages and tabs, keeps one of the main pages in sight, and follows
 * the player's level and the time that is left. A choice goes through SetCurrTopPage, which hides
 * the pages and lets the tab show its own; ShowOnly puts up a page without touching the tabs. Init
 * builds pages and tabs before it listens to events. Reset takes it all down through EndPages.
 */
#include "client/features/vip/window/XVipUI.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Program.h"
#include "client/core/time/CMiniDateTime.h"
#include "client/features/vip/VipParts.h"
#include "client/features/vip/XVipManager.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/world/entities/AttributeChanges.h"
#include "client/world/entities/XMainPlayer.h"
#include "tables/XCfgGameParam.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int decoration = 2001, ground = 4064; // pictures
constexpr int investWindows[] = {EUIPanel::eSevenDaysInvestment, EUIPanel::eWelfareTouZhiUI, EUIPanel::eVipInvestment};

// Sent for each of them without asking whether it is open.
void CloseInvestWindows() {
    for (int panel : investWindows)
        SendEvent(EEvent::UI_Destory, panel);
}

} // namespace

bool XVipUI::Init() {
    constexpr int nameText = 11571, invitation = 629003;
    XUIBaseLogic::Init();
    InitTopBtnList();
    UITools::SetUITexture(m_decoration.Get(), decoration, false);
    if (titleLogo)
        titleLogo->SetText(ask::text(nameText));
    if (m_invitation)
        m_invitation->SetText(ask::text(invitation));
    OnTap(m_closeBtn, {this, &XVipUI::Exit});
    // There InitTopBtnList returns before it chooses a tab, so the VIP page is put up without one.
    if (ask::isOnReviewServer())
        ShowOnly(&m_vipPage);
    m_vipProgress.OnCreate(m_progressRoot.Get());
    m_listening.Add({this, &XVipUI::onUpdateVip}, {EEvent::Atrr_VipChange});
    m_listening.Add(OfAttribute(EPD::PROP_ACTOR_VIP_EXPIRETIME, {this, &XVipUI::InvokeTime}),
                    {EEvent::Main_PropNumber});
    // The events tell only of later changes, so the first state is fetched by hand. InvokeTime
    // also starts its own timer here.
    UpdateVip();
    InvokeTime();
    return true;
}

void XVipUI::Show() {
    XUIBaseLogic::Show();
    TopCommonGold.SetShowConfig(0, &Owner(), "title_vip", {}, XTopCommonGold::Action(this, &XVipUI::Exit),
                                XUTTopCommonGold::TopShowGoldTypeCoinBind);
    TopCommonGold.SetTexture1(ground, false);
    TopCommonGold.OnShow();
    m_vipPage.ScrollToChosen();
    CloseInvestWindows();
}

void XVipUI::Hide() {
    XUIBaseLogic::Hide();
    TopCommonGold.OnHide();
    CloseInvestWindows();
}

// Brings back the main UI that XUTVip::OnShow had hidden.
void XVipUI::Exit() {
    SendEvent(EEvent::UI_Destory, EUIPanel::eVipUI);
    SendEvent(EEvent::UI_ShowMainUI);
}

void XVipUI::Reset() {
    EndPages();
    XUIBaseLogic::Reset();
}

void XVipUI::EndPages() {
    m_listening.End();
    // A call still waiting would otherwise reach m_vipProgress after its end.
    NewCancelInvoke({this, &XVipUI::InvokeTime});
    // The tabs hold plain pointers to their pages, so they must go before the pages do.
    TopPageArr = {};
    for (std::unique_ptr<XUIBase>* page :
         {&m_chargePage, &m_welfarePage, &m_investPages[0], &m_investPages[1], &m_investPages[2]}) {
        if (*page)
            (*page)->Destroy();
        page->reset();
    }
    m_vipPage.Destroy();
    m_vipProgress.Destroy();
}

// --- Pages ---

void XVipUI::InitTopBtnList() {
    constexpr int chargeText = 11490;
    // The page comes from whoever answers the question. Without an answer the pointer stays null,
    // which the tab and ShowOnly both allow for. A page that is made starts hidden until it is
    // chosen.
    if (ask::newChargePage.IsAnswered()) {
        m_chargePage = ask::newChargePage();
        m_chargePage->OnCreate(m_chargeRoot.Get());
        m_chargePage->SetShow(false);
    }
    if (m_welfareRoot && ask::newWelfarePage.IsAnswered()) {
        m_welfarePage = ask::newWelfarePage();
        m_welfarePage->OnCreate(m_welfareRoot.Get());
        m_welfarePage->SetShow(false);
    }
    m_vipPage.OnCreate(m_vipRoot.Get());
    AddTab(ChargeTab, ask::text(chargeText), m_chargePage.get());
    if (ask::isOnReviewServer())
        return; // there, it only sells
    AddTab(VipTab, "VIP", &m_vipPage);
    // The levels are a column of tabs themselves. This one leads back to them.
    m_vipPage.onLevels =
        Callback<void(bool)>(this, [this](bool areSeen) { SetShown(Owner().Find(std::to_string(VipTab)), !areSeen); });
    // Choosing a tab that does not exist yet would do nothing, so this comes after AddTab.
    SetCurrTopPage(VipTab);
}

void XVipUI::AddTab(Tab tab, const std::string& name, XUIBase* page) {
    constexpr float x = 557, top = 194, step = 86;
    const Vector2 selected{137, 48}, unselected{123, 43};
    const Color chosen{1, 247 / 255.0f, 227 / 255.0f, 1}, unchosen{144 / 255.0f, 132 / 255.0f, 124 / 255.0f, 1};
    // Without a template the tab's slot in TopPageArr stays empty; SetCurrTopPage and
    // SetVipPageShow check for that.
    if (!m_tabTemplate)
        return;
    SceneObject* object = XUtil::Instantiate(m_tabTemplate.Get());
    object->SetParentKeepLocal(&Owner());
    // The callback onLevels finds the tab's object by this name.
    object->SetName(std::to_string(tab));
    // A template may have a place of its own for them, where they stand as close as in other windows.
    constexpr float closeStep = 72;
    // The tab's number is its row. Tab 1 stands at 194 - 86 = 108, or 72 below m_tabs where the
    // template has that.
    auto row = static_cast<float>(tab);
    object->SetLocalPosition(m_tabs ? m_tabs->LocalPosition() - Vector3(0, closeStep * row, 0)
                                    : Vector3(x, top - step * row, 0));
    auto item = std::make_unique<VipPageItem>(object, tab, name, selected, unselected, page);
    item->SetSpriteName("selected_button", "no_select");
    item->SetLabelColor(chosen, unchosen);
    TopPageArr[tab] = std::move(item);
}

void XVipUI::SetCurrTopPage(int value) {
    // A number out of range goes to the nearest tab. If that tab was not made, the method leaves
    // before anything is hidden, and the page in sight stays.
    value = std::clamp(value, 0, VipPageCount - 1);
    VipPageItem* tab = TopPageArr[static_cast<size_t>(value)].get();
    if (!tab)
        return;
    // This also hides a page that was put up without its tab, such as the welfare page, which
    // deselecting the old tab would not reach.
    ShowOnly(nullptr);
    if (mCurrTopPage >= 0 && mCurrTopPage != value)
        TopPageArr[static_cast<size_t>(mCurrTopPage)]->SetSelect(false);
    mCurrTopPage = value;
    // Done even for the tab that is chosen already: after the welfare page, this is what shows the
    // levels again.
    tab->SetSelect(true);
}

void XVipUI::ShowOnly(XUIBase* page) {
    // The others are hidden before the page is shown, and null hides all three. The pages for
    // investing are not touched.
    for (XUIBase* other : {m_chargePage.get(), m_welfarePage.get(), static_cast<XUIBase*>(&m_vipPage)}) {
        if (other && other != page)
            other->SetShow(false);
    }
    if (page)
        page->SetShow(true);
}

void XVipUI::SetVipPageShow(bool isShown) {
    if (!isShown)
        return m_vipPage.SetShow(false);
    if (TopPageArr[VipTab])
        return SetCurrTopPage(VipTab);
    // Without a VIP tab the page has to stand alone. The chosen tab is let go first, which hides
    // its page, and -1 then records that none is chosen.
    if (mCurrTopPage >= 0)
        TopPageArr[static_cast<size_t>(mCurrTopPage)]->SetSelect(false);
    mCurrTopPage = -1;
    ShowOnly(&m_vipPage);
}

void XVipUI::OtherUI_to_WelfareUI() {
    // The order matters: this shows the VIP page and hides the rest, so the welfare page can only
    // come after it.
    SetVipPageShow(true); // its tab stays lit
    ShowOnly(m_welfarePage.get());
}

// --- Investing, which has windows of its own ---

bool XVipUI::IsCheckOpenJewelInvest() {
    // The shift drops the lowest eight bits and comes before the comparison: 0x0305 gives 3 and
    // passes, 0x0400 gives 4 and does not. The second attribute must be under its limit as well.
    return ask::ownAttribute(EPD::PROP_ACTOR_TOUZHI_TYPEANDDAY) >> 8 < 4 &&
           ask::ownAttribute(EPD::PROP_ACTOR_JEWEL_INVEST_STATE) < 1000;
}

bool XVipUI::IsCheckOpenMonthInvest() {
    return ask::ownAttribute(EPD::PROP_ACTOR_MONTH_INVEST_STATE) < 32;
}

bool XVipUI::IsCheckOpenVipInvest() {
    return ask::ownAttribute(EPD::PROP_ACTOR_VIP_INVEST_STATE) < 6;
}

XUIBase* XVipUI::GetInvestPage(int investType) {
    const bool isOpen[] = {IsCheckOpenJewelInvest(), IsCheckOpenMonthInvest(), IsCheckOpenVipInvest()};
    // Types count from 1. Type 0 becomes -1 and, unsigned, a huge number, so the one test against
    // the size turns away both ends. It must stand before isOpen[place] is read.
    auto place = static_cast<size_t>(investType - 1);
    if (place >= m_investPages.size() || !isOpen[place] || ask::isOnReviewServer())
        return nullptr;
    std::unique_ptr<XUIBase>& page = m_investPages[place];
    // Made when first asked for and kept until EndPages; the caller only borrows it. The tests
    // above run each time, so a page made earlier is no longer given out once its type has closed.
    if (!page && ask::newInvestPage.IsAnswered())
        page = ask::newInvestPage(investType);
    return page.get();
}

// --- The player ---

void XVipUI::onUpdateVip(int, Arguments args) {
    if (args.empty() || args[0].As<XCharacter*>() != XMainPlayer::Get())
        return;
    UpdateVip();
    m_vipPage.UpdateVip();
    m_vipProgress.UpdateVip();
}

void XVipUI::UpdateVip() {
    // The label with the invitation lies below this sprite, so both vanish from level 1 on.
    SetShown(m_titleSprite, ask::ownAttribute(EPD::PROP_ACTOR_VIP_GRADE) < 1);
}

void XVipUI::InvokeTime() {
    constexpr int timeText = 11512, daysOfCard = 42; // a text, and the game parameter that it names
    constexpr int minute = CMiniDateTime::SecOfMin, hour = CMiniDateTime::SecOfHour, day = CMiniDateTime::SecOfDay;
    // An event or the timer may lead here. Cancelling first keeps no more than one call waiting.
    NewCancelInvoke({this, &XVipUI::InvokeTime});
    int left = XVipManager::SP().GetVipSecondsLeft();
    // With no time left the text is emptied and no new call is set. A change of the expiry time
    // starts it again.
    if (left <= 0)
        return m_vipProgress.InvokeTime("");
    const XCfgGameParam* days = XCfgGameParamMgr::SP().GetConfig(daysOfCard);
    // Each remainder is taken before the next division: 93784 seconds are 1 day, 2 hours and 3
    // minutes, with 4 seconds over.
    m_vipProgress.InvokeTime(XStringManager::SP().Format(timeText, left / day, left % day / hour, left % hour / minute,
                                                         days ? days->Value() : 0));
    // With 4 seconds over, the next call comes after 5, when 2 minutes and 59 seconds are left and
    // the minutes have changed. Without the 1 it would come while they still read 3.
    NewInvoke({this, &XVipUI::InvokeTime}, static_cast<float>(left % minute + 1)); // when the text is another one
}

// Only the roots of the charge and VIP pages are not marked optional. Without a welfare root there
// is no welfare page, and without m_tabs the tabs take their fixed places.
DESCRIBE(XVipUI) {
    CHILD(m_chargeRoot).At("RootWin/charge-bg");
    CHILD(m_vipRoot).At("RootWin/vip-bg");
    CHILD(m_welfareRoot).At("RootWin/welfare-page").Optional();
    CHILD(m_tabTemplate).At("RootWin/page-btn").Optional();
    CHILD(m_tabs).At("RootWin/Tabs").Optional();
    CHILD(m_titleSprite).At("RootWin/title").Optional();
    CHILD(m_invitation).At("RootWin/title/Label").Optional();
    CHILD(m_progressRoot).At("RootWin/vip-bg/vipItemList/vipprogress").Optional();
    CHILD(m_closeBtn).At("RootWin/close-btn").Optional();
    CHILD(m_decoration).At("RootWin/BackGround/Sprite/Texture").FirstBelow().Optional();
    CHILD(titleLogo).At("RootWin/Logo").Optional();
    PROPERTY(CurrTopPage, CurrTopPage, SetCurrTopPage);
    METHOD(Levels);
    METHOD(GetInvestPage);
}

} // namespace client
