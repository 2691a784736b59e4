#include "client/features/forge/window/XStrengthenWindowUI.h"

#include "client/core/ask/Functions.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/XEventManager.h"
#include "client/features/forge/ForgePages.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/ui/widgets/LeftScrollUI.h"
#include "core/EPD.h"
#include "engine/widgets/Layout.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// In the order of ForgePageType. Behind each stands the function that must be open.
struct Page {
    const char* name;
    int text;
    int function;
    int redDot;
};
constexpr Page pages[] = {
    {"strengthen", 3206, EUIPanel::eStrengthenPage, tagIconTip::enStrengthenPage},
    {"jewel", 13108, EUIPanel::eJewelPage, tagIconTip::enGem},
    {"suit", 13013, EUIPanel::eSuitPage, tagIconTip::enSuit},
    {"washrefine", 13043, EUIPanel::eWashRefinPage, tagIconTip::enWashRefine},
    {"jingliang", 12968, EUIPanel::eJinlianPage, tagIconTip::enCompound},
};
static_assert(std::size(pages) == static_cast<size_t>(ForgePageType::Count));

constexpr int jewelPage = static_cast<int>(ForgePageType::Jewel);
constexpr int ground = 4071, decoration = 4074, corner = 4093; // pictures

} // namespace

bool IsCanShowCompound() {
    constexpr int leastLevel = 60;
    return ask::ownAttribute(EPD::PROP_CREATURE_LEVEL) >= leastLevel;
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
    for (int page = 0; page < static_cast<int>(std::size(pages)); ++page) {
        const Page& look = pages[page];
        std::string text = ask::text(look.text);
        SceneObject* object = list.AddItem(look.name, text);
        if (!object)
            continue;
        auto button = std::make_unique<StrengthenLeftPageItem>(object, page, text, look.redDot);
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
    return static_cast<size_t>(page) >= std::size(pages) || ask::isFunctionOpen(pages[page].function);
}

void XStrengthenWindowUI::SetCurrPage(int page) {
    if (page < 0)
        return;
    if (!GetBtnState(page))
        return ask::tellWhenFunctionOpens(pages[page].function);
    auto former = m_strengthenLeftPageDic.find(mCurrPage);
    if (former != m_strengthenLeftPageDic.end() && mCurrPage != page)
        former->second->SetSelect(false);
    mCurrPage = page;
    if (auto button = m_strengthenLeftPageDic.find(page); button != m_strengthenLeftPageDic.end())
        button->second->SetSelect(true);
    SendEvent(EEvent::Strengthen_PageChange, page);
}

void XStrengthenWindowUI::SetBtnState() {
    for (const auto& [page, button] : m_strengthenLeftPageDic) {
        bool isShown = ForgePages::Of(static_cast<ForgePageType>(page)) && (page != jewelPage || IsCanShowCompound());
        button->GetPageObject()->SetActive(isShown);
    }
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
