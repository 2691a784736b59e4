#include "client/features/forge/window/XUTStrengthenWindow.h"

#include "client/core/ask/Forge.h"
#include "client/core/Forgets.h"
#include "client/items/XEquipManager.h"
#include "client/items/XStrengthenManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/Window.h"
#include "protocol/Bag.h"
#include "tables/XCfgGodConfig.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTStrengthenWindow, XStrengthenWindowUI> g_window(EUIPanel::eStrengthenWindowUI, EUIAnchor::eCenter,
                                                                {UI_MODE_DYNAMIC});

// The page at which it opens: the last one that a thing has named, and another one, if not -1, once instead.
struct {
    int usual = 0, once = -1;
} g_opening;
const Forgets g_openingPage([] { g_opening = {}; });

bool HaveSuitsBegun() {
    auto&& rows = XCfgGodConfigMgr::SP().Rows();
    return !rows.empty() && GlobalData::OpenDay() >= static_cast<int>(rows.begin()->OpenDay());
}

// Links in the chat lead to three of its pages.
const Answers g_isForgePageOpen(ask::isForgePageOpen, [](int page) {
    switch (static_cast<ForgePageType>(page)) {
    case ForgePageType::Jewel:
        return IsCanShowCompound();
    case ForgePageType::Suit:
        return HaveSuitsBegun();
    case ForgePageType::JingLiang:
        return XEquipManager::SP().IsLegendEquipOpen() && IsCanShowCompound();
    default:
        return false;
    }
});
const Answers g_showForgePage(ask::showForgePage, [](int page) {
    SendEvent(EEvent::UI_Show, EUIPanel::eStrengthenWindowUI);
    SendEvent(EEvent::Strengthen_SelectPage, page);
});

} // namespace

XUTStrengthenWindow::XUTStrengthenWindow() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler(Unpacked(this, &XUTStrengthenWindow::OnSelectPage), {EEvent::Strengthen_SelectPage});
    events.AddHandler(Unpacked(this, &XUTStrengthenWindow::OnSelectPageFromItem),
                      {EEvent::Strengthen_SelectPageFromItem});
    m_dots.onChecked = {this, &XUTStrengthenWindow::RefreshDots};
    for (const ForgePages::Entry& entry : ForgePages::All())
        entry.prepare();
}

// --- The window ---

void XUTStrengthenWindow::Init() {
    EquipPanel.OnCreated(&LogicUI()->mEquipPanel);
    m_listening.Add(Unpacked(this, &XUTStrengthenWindow::OnPageChange), {EEvent::Strengthen_PageChange});
    m_listening.Add(Unpacked(this, &XUTStrengthenWindow::OnClickLeftBtn), {EEvent::Strengthen_ClickLeftBtn});
    m_listening.Add(Unpacked(this, &XUTStrengthenWindow::SetSelectItem),
                    {EEvent::Strengthen_ClickItem, EEvent::Strengthen_ChoosenGemItem});
    m_listening.Add(Unpacked(&EquipPanel, &XUTStrengthenEquipPanel::SetSeleCell), {EEvent::Strengthen_SelectedItem});
    m_listening.Add(Unpacked(&EquipPanel, &XUTStrengthenEquipPanel::UpdateEquipCell),
                    {EEvent::Strengthen_RefreshEquipPanel});
    m_listening.Add({this, &XUTStrengthenWindow::OnItemDataChange}, {EEvent::Item_ItemDataChange});
    m_listening.Add({this, &XUTStrengthenWindow::OnResultBack}, {EEvent::Strengthen_ResultBack});
    m_listening.Add(Unpacked(this, &XUTStrengthenWindow::OnGearAnew), {EEvent::Equip_UpdateEquip});
}

void XUTStrengthenWindow::Reset() {
    m_listening.End();
    EquipPanel.SetPage(nullptr);
    EquipPanel.Reset();
    for (auto& page : PageArr) {
        if (page)
            page->Reset();
        page.reset();
    }
    XUICtrlTemplate::Reset();
}

void XUTStrengthenWindow::OnShow() {
    XUICtrlTemplate::OnShow();
    int asked = std::exchange(g_opening.once, -1), usual = std::max(g_opening.usual, 0);
    if (asked < 0 || !LogicUI()->GetBtnState(asked))
        LogicUI()->SetCurrPage(LogicUI()->GetBtnState(usual) ? usual : 0);
    if (asked >= 0)
        LogicUI()->SetCurrPage(asked); // says so when it is closed
    TakeItemToOpen();
    SendEvent(EEvent::UI_HideMainUI);
}

void XUTStrengthenWindow::OnHide() {
    XUICtrlTemplate::OnHide();
    for (const auto& page : PageArr) {
        if (page)
            page->OnHide();
    }
    m_CurPage = -1;
    SendEvent(EEvent::UI_ShowMainUI);
}

// Another window has asked for it.
void XUTStrengthenWindow::TakeItemToOpen() {
    XStrengthenManager& asked = XStrengthenManager::SP();
    int box = asked.GetStrongItemBox(), index = asked.GetStrongItemIndex();
    asked.SetStrongItemInfo(-1, -1);
    if (box == -1 || index == -1)
        return;
    SetSelectItem(box, index);
    EquipPanel.ShowSeleCell();
}

// --- Pages ---

void XUTStrengthenWindow::OnSelectPage(int page) {
    if (IsViewShow)
        LogicUI()->SetCurrPage(page);
    else
        g_opening.once = page;
}

// It often comes right after UI_Show, which shows a window at once that is in memory.
void XUTStrengthenWindow::OnSelectPageFromItem(int page) {
    g_opening.usual = page;
    OnSelectPage(page);
}

void XUTStrengthenWindow::OnPageChange(int page) {
    if (page == m_CurPage || !LogicUI()) // scripts may set it while the window is closed
        return;
    m_CurPage = page;
    MakePage(page);
    EquipPanel.SetPage(Page());
    bool hasRings = Page() && page != static_cast<int>(ForgePageType::Jewel); // that page has its own
    LogicUI()->mEquipPanel.SetShow(Page());
    for (int i = 0; i < PageCount; ++i) {
        if (XUTStrengthenPageBase* made = PageAt(i); made && i != page)
            made->OnHide();
    }
    if (XUTStrengthenPageBase* made = Page())
        made->OnShow();
    EquipPanel.StrengthenAnimatiom(hasRings);
    LogicUI()->mEquipPanel.ShowRings(hasRings);
}

void XUTStrengthenWindow::MakePage(int page) {
    const ForgePages::Entry* entry = ForgePages::Of(static_cast<ForgePageType>(page));
    if (!entry || PageAt(page))
        return;
    std::unique_ptr<XUTStrengthenPageBase> made = entry->Make();
    made->Root = &BaseLogicUI->Owner();
    made->m_equipPanel = &EquipPanel;
    PageArr[static_cast<size_t>(page)] = std::move(made);
}

// --- What goes on to the page ---

void XUTStrengthenWindow::SetSelectItem(int nBox, int nIndex) {
    if (XUTStrengthenPageBase* page = Page())
        page->OnUpdateSeleItem(nBox, nIndex);
}

void XUTStrengthenWindow::OnItemDataChange(int, Arguments args) {
    constexpr size_t needed = 2;
    if (args.size() < needed)
        return;
    int box = args[0].To<int>().value_or(-1), index = args[1].To<int>().value_or(-1);
    EquipPanel.OnItemDataChange(box, index);
    if (XUTStrengthenPageBase* page = Page())
        page->OnItemDataChange(box, index, args.size() > needed ? args[needed].As<XItemManager::Item>() : nullptr);
}

void XUTStrengthenWindow::OnGearAnew() {
    if (!Page())
        return;
    EquipPanel.UpdateEquipCell();
    Page()->OnGearAnew();
}

void XUTStrengthenWindow::OnResultBack(int, Arguments args) {
    if (args.empty() || !args[0].Is<SBagEquipEnhanceRes>() || !Page())
        return;
    constexpr int ofGems = 2; // such an answer
    auto result = args[0].As<SBagEquipEnhanceRes>();
    if (result.type == m_CurPage || (result.type == ofGems && m_CurPage == static_cast<int>(ForgePageType::Jewel)))
        Page()->OnResultback(result);
}

// In the list, too.
void XUTStrengthenWindow::RefreshDots() {
    for (size_t cell = 0; cell < EquipPanel.EquipActionIcon.size(); ++cell) {
        const XStrengthenActionIcon& slot = *EquipPanel.EquipActionIcon[cell];
        if (slot.IconType == ActionIcon_Type::ActionIcon_Equip)
            EquipPanel.SetCellDate(cell, XItemManager::Equip, slot.IconData);
    }
}

DESCRIBE(XUTStrengthenWindow) {
    FIELD(PageCount);
    PROPERTY(CurrPage, CurrPage, OnPageChange);
    METHOD(SetSelectItem);
}

} // namespace client
