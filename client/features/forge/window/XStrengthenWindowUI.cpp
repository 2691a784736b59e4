#include "client/features/forge/window/XStrengthenWindowUI.h"

#include "client/core/ask/Functions.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/XEventManager.h"
#include "client/features/forge/ForgePages.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/ui/widgets/LeftScrollUI.h"
#include "core/EPD.h"
#include "engine/base/FormatText.h"
#include "engine/widgets/Layout.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int jewelPage = static_cast<int>(ForgePageType::Jewel);
constexpr int leastLevelForGems = 60, fromLevelText = 639200;
constexpr int ground = 4071, decoration = 4074, corner = 4093; // pictures

} // namespace

bool IsCanShowCompound() {
    return ask::ownAttribute(EPD::PROP_CREATURE_LEVEL) >= leastLevelForGems;
}

bool XStrengthenWindowUI::Init() {
    XUIBaseLogic::Init();
    if (EquipPanel)
        mEquipPanel.OnCreate(EquipPanel.Get());
    MakeButtons();
    return true;
}

void XStrengthenWindowUI::MakeButtons() {
    constexpr float first = 0, step = 112;
    constexpr Color chosen{1, 1, 1, 1}, unchosen{166 / 255.0f, 145 / 255.0f, 104 / 255.0f, 1};
    constexpr int fontSize = 26;
    if (!LeftScroll)
        return;
    LeftScrollUI list(LeftScroll.Get(), first, step);
    for (const ForgePages::Entry* entry : ForgePages::InOrder()) {
        int page = static_cast<int>(entry->number);
        std::string text = ask::text(entry->tab.text);
        SceneObject* object = list.AddItem(entry->tab.picture, text);
        if (!object)
            continue;
        auto button = std::make_unique<StrengthenLeftPageItem>(object, page, text, entry->tab.redDot);
        button->SetSpriteName("selected_button", "no_select");
        button->SetLabelColor(chosen, unchosen);
        button->SetLabelFont(fontSize, fontSize);
        m_strengthenLeftPageDic[page] = std::move(button);
    }
    list.SetCanScroll(false); // they all fit
}

void XStrengthenWindowUI::Show() {
    SetBtnState();
    TopCommonGold.SetShowConfig(EUIPanel::eStrengthenWindowUI, &Owner(), "strengthen", {},
                                {this, &XStrengthenWindowUI::ClosePanel}, XUTTopCommonGold::TopShowGoldTypeCoinBind);
    TopCommonGold.SetTexture1(ground, false);
    TopCommonGold.SetTexture3(decoration, false);
    TopCommonGold.SetTexture4(corner, false);
    TopCommonGold.OnShow();
    XUIBaseLogic::Show();
}

void XStrengthenWindowUI::Hide() {
    XUIBaseLogic::Hide();
    TopCommonGold.OnHide();
}

void XStrengthenWindowUI::ClosePanel() {
    SendEvent(EEvent::UI_Destory, EUIPanel::eStrengthenWindowUI);
}

// --- Pages ---

bool XStrengthenWindowUI::GetBtnState(int page) const {
    const ForgePages::Entry* entry = ForgePages::Of(static_cast<ForgePageType>(page));
    return !entry || (HasButton(page) && ask::isFunctionOpen(entry->tab.function));
}

bool XStrengthenWindowUI::HasButton(int page) {
    return page != jewelPage || IsCanShowCompound();
}

void XStrengthenWindowUI::TellWhenOpen(int page) {
    if (!HasButton(page))
        return Tell(ENotice_Type::ENoitce_Type_CenterTip, FormatText(ask::text(fromLevelText), leastLevelForGems));
    ask::tellWhenFunctionOpens(ForgePages::Of(static_cast<ForgePageType>(page))->tab.function);
}

void XStrengthenWindowUI::SetCurrPage(int page) {
    if (page < 0)
        return;
    if (!GetBtnState(page))
        return TellWhenOpen(page);
    auto former = m_strengthenLeftPageDic.find(mCurrPage);
    if (former != m_strengthenLeftPageDic.end() && mCurrPage != page)
        former->second->SetSelect(false);
    mCurrPage = page;
    if (auto button = m_strengthenLeftPageDic.find(page); button != m_strengthenLeftPageDic.end())
        button->second->SetSelect(true);
    SendEvent(EEvent::Strengthen_PageChange, page);
}

void XStrengthenWindowUI::SetBtnState() {
    for (const auto& [page, button] : m_strengthenLeftPageDic)
        button->GetPageObject()->SetActive(HasButton(page));
    if (auto* grid = LeftScroll ? LeftScroll->GetComponentBelow<Layout>(true) : nullptr)
        grid->Reposition();
}

DESCRIBE(XStrengthenWindowUI) {
    CHILD(EquipPanel);
    CHILD(LeftScroll).At("RootWin/scrollbg/left-scroll").Optional();
    PROPERTY(CurrPage, CurrPage, SetCurrPage);
    METHOD(GetBtnState);
    METHOD(SetBtnState);
}

} // namespace client
