/*
 * Runs the character window: it makes the pages, brings the chosen one forward and passes on what
 * happens to the player. A choice goes through SelectPage to the view, whose SetCurrPage is
 * followed by Role_PageChange; OnPageChange then hides the other pages and shows the chosen one.
 * What the constructor registers stays while the window is closed, so hidden pages still hear of
 * changes, whereas Reset ends what RegisterEvent added to m_listening. Changed attributes and
 * items gather in m_changes and m_changedItems until the delayed handlers hand them to the pages
 * together.
 */
#include "client/features/character/XUTRoleProp.h"

#include "client/core/ask/Functions.h"
#include "client/core/ask/Things.h"
#include "client/core/XEventManager.h"
#include "client/items/XEquipManager.h"
#include "client/ui/Window.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/AttributeChanges.h"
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

// Without a window the answer is yes. With one that is closed it is no, since OnHide sets
// m_CurPage to -1.
const Answers g_isAtBagPage(ask::isAtBagPage, [] {
    const auto* window = dynamic_cast<XUTRoleProp*>(XUIManager::SP().GetUIControl(EUIPanel::eRolePropUI));
    return !window || window->IsInBagPanel();
});

} // namespace

XUTRoleProp::XUTRoleProp() {
    // A page's number is its place in the array. Places without an entry stay null, which is why
    // ForEachPage and Has look before they use one.
    for (const RolePages::Entry& entry : RolePages::All())
        PageArr[static_cast<size_t>(entry.number)] = entry.Make();

    RegEventAgent_CheckCreated(EEvent::Role_SelectPage, Unpacked(this, &XUTRoleProp::SelectPage));
    constexpr int halfASecond = 15, aSecond = 30; // in frames
    XEventManager& events = XEventManager::SP();
    // All four events gather into the same m_changes, so the first TellProperties to run takes
    // everything and a later one that finds nothing new does nothing.
    for (auto [event, delay] : {std::pair(EEvent::Main_PropBase, aSecond),
                                {EEvent::Main_PropFight, halfASecond},
                                {EEvent::Main_PropLevel, halfASecond},
                                {EEvent::Main_PropNumber, halfASecond}}) {
        events.AddHandler({this, &XUTRoleProp::OnProperty}, {event});
        events.AddDelayHandler(Unpacked(this, &XUTRoleProp::TellProperties), event, delay);
    }
    events.AddHandler(Unpacked(this, &XUTRoleProp::OnItem), {EEvent::SetMineCount});
    events.AddDelayHandler(Unpacked(this, &XUTRoleProp::TellItems), EEvent::SetMineCount, aSecond);
    // With each sign-in, all dots begin anew.
    events.AddHandler(Unpacked(this, &XUTRoleProp::CheckRedPoint),
                      {EEvent::MainPlayer_EnterGame, EEvent::Bag_DataInit});
    events.AddHandler([](int, Arguments) { AlmirahSystemFunction::GetDressesListReq(); }, {EEvent::Main_Player_Inited});
    ask::awaitFunction(EUIPanel::eRolePropTouxian, {this, &XUTRoleProp::CheckFunctionOpen});
}

bool XUTRoleProp::IsShowBagPanel(int page) {
    return page == static_cast<int>(RolePageType::Pack) || page == static_cast<int>(RolePageType::StorageBank) ||
           page == static_cast<int>(RolePageType::BagShop);
}

// --- The window ---

void XUTRoleProp::Init() {
    ForEachPage([this](XUTRolePage& page) { page.Root = &BaseLogicUI->Owner(); });
    m_preview.ListenTo(*LogicUI()->ModelPanel);
}

void XUTRoleProp::OnShow() {
    // This must come before SelectPage: the page is shown by OnPageChange, which hears
    // Role_PageChange only once it is registered here.
    RegisterEvent();
    CheckRedPoint();
    XUICtrlTemplate::OnShow();
    int page = TakePageToOpen();
    SelectPage(page);
    if (LogicUI()->CurrPage() < 0) { // it is closed: he sees the first of its column, or at least himself
        constexpr int bag = static_cast<int>(RolePageType::Pack), himself = static_cast<int>(RolePageType::RoleProp);
        // If BagShop was asked for and is closed, he gets Pack, provided its button is open. In
        // the other cases RoleProp is tried.
        SelectPage(IsShowBagPanel(page) && LogicUI()->GetBtnState(bag) ? bag : himself);
    }
    ShowMoney(TitleOf(LogicUI()->CurrPage()));
    UpdateUIModel(0, 0, 0);
    if (const XMainPlayer* player = XMainPlayer::Get())
        LogicUI()->SetFightPower(player->BattlePower());
    SendEvent(EEvent::UI_HideMainUI);
    SendEvent(EEvent::Skill_IconTip);
}

// As it was asked for, or else the first one.
int XUTRoleProp::TakePageToOpen() {
    // -1 means that nobody asked, and becomes 0, the first page.
    int page = std::max(XEquipManager::SP().GetRolePropPage(), 0);
    // The request is used up here. Otherwise Breathe, which looks for a number of 0 or more, would
    // select the page again each time and undo the player's own choice.
    XEquipManager::SP().SetRolePropPage(-1);
    return page;
}

void XUTRoleProp::ShowMoney(const std::string& title) {
    auto leave = XTopCommonGold::Action(this, [] { SendEvent(EEvent::UI_Hide, EUIPanel::eRolePropUI); });
    TopCommonGold.SetShowConfig(0, &BaseLogicUI->Owner(), title, {}, leave, XUTTopCommonGold::TopShowGoldTypeCoinBind);
    TopCommonGold.SetTitleSprite(title);
    TopCommonGold.SetTexture1(ground, false);
    TopCommonGold.OnShow();
}

void XUTRoleProp::OnHide() {
    // Listening ends before the pages are hidden, so a Role_PageChange sent while the window
    // closes no longer brings one of them back.
    Reset();
    XUICtrlTemplate::OnHide();
    ForEachPage([](XUTRolePage& page) { page.OnHide(); });
    m_CurPage = -1;
    m_preview.End();
    TopCommonGold.OnHide();
}

void XUTRoleProp::OnDestroy() {
    XUICtrlTemplate::OnDestroy();
    // The pages themselves stay in PageArr when the view goes, and the constructor's handlers
    // still reach them.
    ForEachPage([](XUTRolePage& page) { page.ResetLogicUI(); });
}

void XUTRoleProp::Breathe() {
    XUICtrlTemplate::Breathe();
    // Some name the page only after they have opened the window.
    if (IsViewShow && XEquipManager::SP().GetRolePropPage() >= 0)
        SelectPage(TakePageToOpen());
    // Each page is asked, not just m_CurPage, because Pack is shown along with StorageBank.
    ForEachPage([](XUTRolePage& page) {
        if (page.IsShow())
            page.Breathe();
    });
}

// --- Pages ---

void XUTRoleProp::SelectPage(int page) {
    // While the window is still opening, the number is kept for TakePageToOpen. If it isn't
    // opening at all, the request is dropped.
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

// The column holds buttons of one kind, his things or the others, so a click there changes neither
// the column nor the title, as SelectPage has to.
void XUTRoleProp::OnClickLeftBtn(int page) {
    LogicUI()->SetCurrPage(page);
}

void XUTRoleProp::OnPageChange(int chosen) {
    // Set before Role_ModelPos is sent below: ShowEquipPanel hears that event and reads m_CurPage,
    // and with the bank still in it he would stay hidden.
    m_CurPage = chosen;
    bool isBank = chosen == static_cast<int>(RolePageType::StorageBank);
    for (int i = 0; i < RolePageCount; ++i) {
        XUTRolePage* page = PageArr[static_cast<size_t>(i)].get();
        if (page && i != chosen)
            page->OnHide();
        if (i != chosen)
            continue;
        constexpr int bag = static_cast<int>(RolePageType::Pack);
        // This relies on Pack having a lower number than StorageBank: the loop has then already
        // hidden it and doesn't come by again. With a higher number it would be hidden right after
        // being shown.
        if (isBank && Has(RolePageType::Pack))
            PageArr[bag]->OnPageShow(bag); // things go from one to the other
        if (page)
            page->OnPageShow(chosen);
        LogicUI()->SetItem(chosen);
    }
    if (isBank)
        ShowEquipPanel(false); // there is no room for him
    else
        SendEvent(EEvent::Role_ModelPos, true);
}

// --- The player ---

void XUTRoleProp::ShowEquipPanel(bool isShown) {
    // The bank overrules a request to show him, whoever sends the event. The panel and the preview
    // follow the same condition, so that neither is left without the other.
    bool hasRoom = m_CurPage != static_cast<int>(RolePageType::StorageBank);
    LogicUI()->SetEquipPanelShow(isShown && hasRoom);
    m_preview.SetVisible(isShown && hasRoom);
}

void XUTRoleProp::UpdateUIModel(uint32_t modelId, uint32_t weaponId, uint32_t secondweaponId) {
    const XRolePropUI* view = LogicUI();
    if (XMainPlayer::Get() && view && IsViewShow)
        m_preview.Show(RolePreview::Gear::TriedOn(modelId, weaponId, secondweaponId), view->ModelTexture.Get(),
                       view->ModeTextureDown.Get());
}

// --- Events ---

void XUTRoleProp::RegisterEvent() {
    m_listening.Add(Unpacked(this, &XUTRoleProp::OnPageChange), {EEvent::Role_PageChange});
    m_listening.Add(Unpacked(this, &XUTRoleProp::ShowEquipPanel),
                    {EEvent::RolePorp_ShowEquipList, EEvent::Role_ModelPos});
    m_listening.Add(Unpacked(this, &XUTRoleProp::OnClickLeftBtn), {EEvent::RolePorp_ClickLeftBtn});
    m_listening.Add(Unpacked(this, &XUTRoleProp::UpdateUIModel), {EEvent::UpdateAlmarchShow});
    m_listening.Add({this, &XUTRoleProp::OnModel}, {EEvent::Main_PropModel, EEvent::Main_PropNumber});
    ForEachPage([](XUTRolePage& page) { page.RegisterEvent(); });
}

void XUTRoleProp::Reset() {
    m_listening.End();
    ForEachPage([](XUTRolePage& page) { page.Reset(); });
}

void XUTRoleProp::OnModel(int, Arguments args) {
    constexpr int gear[] = {EPD::PROP_ENTITY_MODELID, EPD::PROP_ACTOR_WEAPONAPPEARANCE,
                            EPD::PROP_ACTOR_SECONDWEAPONAPPEARANCE, EPD::PROP_ACTOR_SWINGAPPEARANCE,
                            EPD::PROP_ACTOR_WING_ID_USE};
    auto* changes = ChangesIn(args);
    // Three zeros stand for his own gear, so a change to one of these attributes also ends the
    // trying on of something else.
    if (changes && std::ranges::any_of(gear, [changes](int attribute) { return changes->Has(attribute); }))
        SendEvent(EEvent::UpdateAlmarchShow, 0u, 0u, 0u);
}

void XUTRoleProp::OnProperty(int, Arguments args) {
    auto* changes = ChangesIn(args);
    if (!changes)
        return;
    // The view hears of the change at once, the pages only through TellProperties.
    m_changes.UpdataDynAttrs(*changes);
    if (XRolePropUI* view = LogicUI())
        view->AttrChanged(*changes);
}

void XUTRoleProp::TellProperties() {
    XDynamicAttrMgr changes;
    // Copied and cleared before the pages are told, so that a change arriving during their work
    // waits for the next round and isn't cleared with the old ones.
    changes.UpdataDynAttrs(m_changes);
    m_changes.Clear();
    if (!changes.AllAttr().empty())
        ForEachPage([&](XUTRolePage& page) { page.CheckRedPoint(changes); });
}

void XUTRoleProp::OnItem(int itemId) {
    // An item whose count changes three times before TellItems runs is listed once, and the pages
    // check it once.
    if (std::ranges::find(m_changedItems, itemId) == m_changedItems.end())
        m_changedItems.push_back(itemId);
}

void XUTRoleProp::TellItems() {
    // The list is taken out before the loop. OnItem may then add to the member while the pages
    // work without disturbing the loop, and those items wait for the next round.
    for (int item : std::exchange(m_changedItems, {}))
        ForEachPage([item](XUTRolePage& page) { page.OnItemCheckIconTip(item); });
}

void XUTRoleProp::CheckRedPoint() {
    ForEachPage([](XUTRolePage& page) { page.CheckRed(); });
}

void XUTRoleProp::CheckFunctionOpen() {
    ForEachPage([](XUTRolePage& page) { page.CheckFunctionOpen(); });
}

DESCRIBE(XUTRoleProp) {
    METHOD(IsInBagPanel);
    METHOD(IsShowBagPanel);
    METHOD(UpdateUIModel);
}

} // namespace client
