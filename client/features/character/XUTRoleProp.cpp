#include "client/features/character/XUTRoleProp.h"

#include "client/core/XEventManager.h"
#include "client/items/XEquipManager.h"
#include "client/ui/Window.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "protocol/AlmirahSystem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTRoleProp, XRolePropUI> g_window(EUIPanel::eRolePropUI, EUIAnchor::eCenter, {UI_MODE_DYNAMIC});

constexpr int ground = 4064; // a picture

const char* TitleOf(int page) {
    return XUTRoleProp::IsShowBagPanel(page) ? "title_bag" : "title_role";
}

[[maybe_unused]] const bool g_answers = [] {
    ask::isAtBagPage.AnswerWith([] {
        const auto* window = dynamic_cast<XUTRoleProp*>(XUIManager::SP().GetUIControl(EUIPanel::eRolePropUI));
        return !window || window->IsInBagPanel();
    });
    return true;
}();

} // namespace

XUTRoleProp::XUTRoleProp() {
    for (const RolePageEntry& entry : RolePageEntry::All())
        PageArr[static_cast<size_t>(entry.page)] = entry.make();

    RegEventAgent_CheckCreated(EEvent::Role_SelectPage, Unpacked(this, &XUTRoleProp::SelectPage));
    // Many changes come at once, and a red dot may wait.
    constexpr int halfASecond = 15, aSecond = 30; // in frames
    XEventManager& events = XEventManager::SP();
    events.AddDelayHandler(Unpacked(this, &XUTRoleProp::OnManyChanges), EEvent::Main_PropBase, aSecond);
    events.AddDelayHandler(Unpacked(this, &XUTRoleProp::OnManyChanges), EEvent::Main_PropFight, halfASecond);
    events.AddDelayHandler({this, &XUTRoleProp::OnItem}, EEvent::SetMineCount, aSecond);
    events.AddHandler({this, &XUTRoleProp::OnItem}, {EEvent::Bag_DataInit});
    events.AddHandler([](int, Arguments) { AlmirahSystemFunction::GetDressesListReq(); }, {EEvent::Main_Player_Inited});
}

bool XUTRoleProp::IsShowBagPanel(int page) {
    return page == static_cast<int>(RolePageType::Pack) || page == static_cast<int>(RolePageType::StorageBank) ||
           page == static_cast<int>(RolePageType::BagShop);
}

// --- The window ---

void XUTRoleProp::Init() {
    ForEachPage([this](XUTRolePage& page) { page.Root = &BaseLogicUI->Owner(); });
}

void XUTRoleProp::OnShow() {
    RegisterEvent();
    ForEachPage([](XUTRolePage& page) { page.CheckRed(); });
    XUICtrlTemplate::OnShow();
    int page = TakePageToOpen();
    LogicUI()->SetLeftPageShow(IsShowBagPanel(page));
    ShowMoney(TitleOf(page));
    LogicUI()->SetCurrPage(page);
    if (XMainPlayer* player = XMainPlayer::Get())
        LogicUI()->AttrChanged(player->DynamicAttrs());
    SendEvent(EEvent::UI_HideMainUI);
    SendEvent(EEvent::Skill_IconTip);
}

// As it was asked for, or else the first one.
int XUTRoleProp::TakePageToOpen() const {
    int page = std::max(XEquipManager::SP().GetRolePropPage(), 0);
    XEquipManager::SP().SetRolePropPage(-1);
    bool isThere = page < RolePageCount && PageArr[static_cast<size_t>(page)];
    return isThere ? page : static_cast<int>(RolePageType::Pack);
}

void XUTRoleProp::ShowMoney(const std::string& title) {
    auto leave = XTopCommonGold::Action(this, [] { SendEvent(EEvent::UI_Hide, EUIPanel::eRolePropUI); });
    TopCommonGold.SetShowConfig(0, &BaseLogicUI->Owner(), title, {}, leave, XUTTopCommonGold::TopShowGoldTypeCoinBind);
    TopCommonGold.SetTitleSprite(title);
    TopCommonGold.SetTexture1(ground, false);
    TopCommonGold.OnShow();
}

void XUTRoleProp::OnHide() {
    Reset();
    XUICtrlTemplate::OnHide();
    ForEachPage([](XUTRolePage& page) { page.OnHide(); });
    m_CurPage = -1;
    TopCommonGold.OnHide();
}

void XUTRoleProp::OnDestroy() {
    XUICtrlTemplate::OnDestroy();
    ForEachPage([](XUTRolePage& page) {
        page.ResetLogicUI();
        page.isInit = false;
    });
}

void XUTRoleProp::Breathe() {
    XUICtrlTemplate::Breathe();
    // Some name the page only after they have opened the window.
    if (IsViewShow && XEquipManager::SP().GetRolePropPage() >= 0)
        SelectPage(TakePageToOpen());
    ForEachPage([](XUTRolePage& page) {
        if (page.IsShow())
            page.Breathe();
    });
}

// --- Pages ---

void XUTRoleProp::SelectPage(int page) {
    if (!IsViewShow) {
        if (IsLogicShow) // it is on its way
            XEquipManager::SP().SetRolePropPage(page);
        return;
    }
    LogicUI()->SetCurrPage(page);
    int current = LogicUI()->CurrPage(); // the old one, when that page is closed
    LogicUI()->SetLeftPageShow(IsShowBagPanel(current));
    TopCommonGold.SetTitleSprite(TitleOf(current));
}

void XUTRoleProp::OnClickLeftBtn(int page) {
    LogicUI()->SetCurrPage(page);
}

void XUTRoleProp::OnPageChange(int chosen) {
    m_CurPage = chosen;
    bool isBank = chosen == static_cast<int>(RolePageType::StorageBank);
    for (int i = 0; i < RolePageCount; ++i) {
        XUTRolePage* page = PageArr[static_cast<size_t>(i)].get();
        if (page && i != chosen)
            page->OnHide();
        if (i != chosen)
            continue;
        constexpr int bag = static_cast<int>(RolePageType::Pack);
        if (isBank && Has(RolePageType::Pack))
            PageArr[bag]->OnPageShow(bag); // things go from one to the other
        if (page)
            page->OnPageShow(chosen);
        LogicUI()->SetItem(chosen);
    }
    SendEvent(EEvent::Role_ModelPos, !isBank);
}

// Where the bank is open, there is no room for the player.
void XUTRoleProp::ShowEquipPanel(bool isShown) {
    LogicUI()->SetEquipPanelShow(isShown && m_CurPage != static_cast<int>(RolePageType::StorageBank));
}

// --- Events ---

void XUTRoleProp::RegisterEvent() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler(Unpacked(this, &XUTRoleProp::OnPageChange), {EEvent::Role_PageChange});
    events.AddHandler(Unpacked(this, &XUTRoleProp::ShowEquipPanel),
                      {EEvent::RolePorp_ShowEquipList, EEvent::Role_ModelPos});
    events.AddHandler(Unpacked(this, &XUTRoleProp::OnClickLeftBtn), {EEvent::RolePorp_ClickLeftBtn});
    events.AddHandler({this, &XUTRoleProp::OnProperty}, {EEvent::Main_PropNumber});
    ForEachPage([](XUTRolePage& page) { page.RegisterEvent(); });
}

void XUTRoleProp::Reset() {
    XEventManager& events = XEventManager::SP();
    events.DelHandler(Unpacked(this, &XUTRoleProp::OnPageChange), EEvent::Role_PageChange);
    events.DelHandler(Unpacked(this, &XUTRoleProp::ShowEquipPanel), EEvent::RolePorp_ShowEquipList);
    events.DelHandler(Unpacked(this, &XUTRoleProp::ShowEquipPanel), EEvent::Role_ModelPos);
    events.DelHandler(Unpacked(this, &XUTRoleProp::OnClickLeftBtn), EEvent::RolePorp_ClickLeftBtn);
    events.DelHandler({this, &XUTRoleProp::OnProperty}, EEvent::Main_PropNumber);
    ForEachPage([](XUTRolePage& page) { page.Reset(); });
}

void XUTRoleProp::OnProperty(int, Arguments args) {
    if (auto* changes = args.empty() ? nullptr : args[0].As<XDynamicAttrMgr*>())
        Tell(*changes);
}

// What the first of them brought is gone by now.
void XUTRoleProp::OnManyChanges() {
    if (XMainPlayer* player = XMainPlayer::Get())
        Tell(player->DynamicAttrs());
}

void XUTRoleProp::Tell(XDynamicAttrMgr& attributes) {
    if (XRolePropUI* view = LogicUI())
        view->AttrChanged(attributes);
    ForEachPage([&](XUTRolePage& page) { page.CheckRedPoint(attributes); });
}

void XUTRoleProp::OnItem(int, Arguments args) {
    if (args.empty())
        return;
    int item = args[0].To<int>().value_or(0);
    ForEachPage([item](XUTRolePage& page) { page.OnItemCheckIconTip(item); });
}

DESCRIBE(XUTRoleProp) {
    METHOD(IsInBagPanel);
    METHOD(IsShowBagPanel);
}

} // namespace client
