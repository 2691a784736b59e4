/*
 * Keeps three lists of item copies (the bag, the player's offer, the partner's offer) and the sum
 * being typed, and draws them in the trade window. The player's input goes out as
 * DealSystemFunction calls; the answers come back as events whose handlers change the lists and
 * then call DrawItems. Handlers registered with RegEventAgent_CheckCreated may use LogicUI()
 * directly, while those added to XEventManager must be ready for it to be null. m_isTrading ties
 * the two together: it decides whether closing the window still has to send a cancel.
 */
#include "client/features/trade/exchange/XUTDealSystem.h"

#include "client/features/players/XPlayerListManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/Define.h"
#include "client/ui/Window.h"
#include "client/world/entities/XMainPlayer.h"
#include "core/EPD.h"
#include "protocol/DealSystem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTDealSystem, XDealSystemUI> g_window(EUIPanel::eDealSystemUI, EUIAnchor::eCenter, {UI_MODE_DYNAMIC});

constexpr int tradeWith = 951, howMuch = 952, partnerAgrees = 958; // texts
constexpr uint64_t mostMoney = INT32_MAX;                          // that a request can name

using Items = XUTDealSystem::Items;
using Item = XUTDealSystem::Item;

// Gives end() when no entry has this series. Entries must not be null, since the series is read
// from each one.
Items::iterator Find(Items& items, uint64_t series) {
    return std::ranges::find(items, series, [](const Item& item) { return item->series; });
}

// A separate object, so that changing btCount for the display leaves the item in the bag as it is.
Item CopyOf(const XUserItem& item) {
    auto copy = std::make_shared<XUserItem>();
    copy->CopyData(item);
    return copy;
}

// Pieces of one stack lie together.
void Add(Items& items, const Item& added) {
    // With 3 pieces of a stack in the list, adding 2 more of the same series leaves one entry of
    // 5. A new series stores the given pointer itself, so the caller hands over a copy, not the
    // bag's own item.
    auto same = Find(items, added->series);
    if (same == items.end())
        items.push_back(added);
    else
        (*same)->btCount = static_cast<uint16_t>((*same)->btCount + added->btCount);
}

// Taking 2 from an entry of 5 leaves 3; taking 5 or more erases it, so no entry with a count of 0
// stays behind. A series that isn't in the list changes nothing.
void Remove(Items& items, uint64_t series, uint16_t count) {
    auto item = Find(items, series);
    if (item == items.end())
        return;
    if (count < (*item)->btCount)
        (*item)->btCount = static_cast<uint16_t>((*item)->btCount - count);
    else
        items.erase(item);
}

Items Tradable() {
    Items items;
    // Empty places and bound items are passed over, so an index in the result is not a place in
    // the bag.
    for (int place = 0; XItemManager::IsPosValid(XItemManager::Bag, place); ++place) {
        Item item = OwnItems().GetItem(XItemManager::Bag, place);
        if (item && !item->IsBinding())
            items.push_back(CopyOf(*item));
    }
    return items;
}

void Fill(std::span<XItemActionIcon> slots, const Items& items, size_t first = 0) {
    // Slots beyond the last item get null, which clears what an earlier page or a longer list left
    // in them. With 5 items and first at 4, slot 0 gets the fifth and the rest are emptied.
    for (size_t i = 0; i < slots.size(); ++i)
        slots[i].SetItemData(first + i < items.size() ? items[first + i] : nullptr);
}

} // namespace

const std::vector<std::string> XUTDealSystem::m_moneyIcon{"Money0", "Money1", "Money2", "Money3"};

XUTDealSystem::XUTDealSystem() {
    using Self = XUTDealSystem;
    // What tells how the trade stands waits for the window.
    RegEventAgent_CheckCreated(EEvent::Deal_ShowDealWin, Unpacked(this, &Self::onShowDealWin));
    RegEventAgent_CheckCreated(EEvent::Deal_StartDeal, Unpacked(this, &Self::onStartDeal));
    RegEventAgent_CheckCreated(EEvent::Deal_LockStateChange, Unpacked(this, &Self::onLockStateChange));
    RegEventAgent_CheckCreated(EEvent::Deal_ConfirmDeal, Unpacked(this, &Self::onConfirmDeal));
    RegEventAgent_CheckCreated(EEvent::Deal_MyselfAddDealItem, Unpacked(this, &Self::onMyselfAddDealItem));
    RegEventAgent_CheckCreated(EEvent::Deal_MyselfDeleteDealItem, Unpacked(this, &Self::onMyselfDeleteDealItem));
    RegEventAgent_CheckCreated(EEvent::Deal_CustomAddDealItem, Unpacked(this, &Self::onCustomAddDealItem));
    RegEventAgent_CheckCreated(EEvent::Deal_CustomDeleteDealItem, Unpacked(this, &Self::onCustomDeleteDealItem));
    RegEventAgent_CheckCreated(EEvent::Deal_ChangeDealMoneyBack, Unpacked(this, &Self::onChangeDealMoneyBack));
    RegEventAgent_CheckCreated(EEvent::Deal_CustomChangeDealMoney, Unpacked(this, &Self::onCustomChangeDealMoney));

    // These are heard without a window too, so the ones that draw check LogicUI() first.
    auto hear = [](int event, XEventManager::XGlobalEventHandler handler) {
        XEventManager::SP().AddHandler(std::move(handler), {event});
    };
    // Drops the event's number and arguments, so that a plain function can serve as a handler.
    auto does = [this](auto act) { return Callback<void(int, Arguments)>(this, [act](int, Arguments) { act(); }); };
    // Set at once, although onStartDeal waits for the window: if the window is closed before it is
    // there, Cancel() must know that a trade is running.
    hear(EEvent::Deal_StartDeal, does([this] { m_isTrading = true; }));
    hear(EEvent::Deal_Lock, does(DealSystemFunction::cLockDeal));
    hear(EEvent::Deal_Confirm, does(DealSystemFunction::cConfimDeal));
    // The flag falls before the request goes out, so the closing of the window that follows
    // doesn't send a second cancel.
    hear(EEvent::Deal_Cancel, does([this] {
             m_isTrading = false;
             DealSystemFunction::cCancelDeal();
         }));
    hear(EEvent::Deal_DealSuccess, Unpacked(this, &Self::onEnd));
    hear(EEvent::Deal_DealCancel, Unpacked(this, &Self::onEnd));

    hear(EEvent::Deal_ChangeDealMoney, Unpacked(this, &Self::onChangeDealMoney));
    hear(EEvent::Deal_ClickInputNumBtn, Unpacked(this, &Self::onClickInputNumBtn));
    hear(EEvent::Deal_InpuConfirm, Unpacked(this, &Self::onInputConfirm));

    hear(EEvent::Deal_TurnDealBagPage, Unpacked(this, &Self::DrawItems));
    hear(EEvent::Deal_ItemSelected, {this, &Self::onItemSelected});
    hear(EEvent::ItemTipShow, Unpacked(this, &Self::onItemTipShow));
    hear(EEvent::TipsUI_Closed, does([this] {
             if (XDealSystemUI* view = LogicUI())
                 view->SetShowGoodsCountInputPanel(false);
         }));
    hear(EEvent::Deal_AddDealItem, Unpacked(this, &Self::onAddDealItem));
    // Stops at the size of the stack. The way down stops at 0, and for 0 onAddDealItem sends no
    // request.
    hear(EEvent::Deal_IncreaseItemCount, does([this] {
             if (m_clickedUserItem && m_addDealItemCount != m_clickedUserItem->btCount)
                 ChangeCount(m_addDealItemCount + 1);
         }));
    hear(EEvent::Deal_DecreaseItemCount, does([this] {
             if (m_addDealItemCount > 0)
                 ChangeCount(m_addDealItemCount - 1);
         }));
    hear(EEvent::Deal_MaxItemCount, does([this] {
             if (m_clickedUserItem)
                 ChangeCount(m_clickedUserItem->btCount);
         }));
}

// Ties each slot to its icon and gives each group its own button type. onItemSelected later stores
// such a type, and MarkSelected tells from it which group to search. There must be at least as
// many icons as slots, because the slots set the count.
void XUTDealSystem::Init() {
    auto bind = [](std::span<XItemActionIcon> slots, std::span<const Ref<XActionIcon>> icons, ETips_BtnType buttons) {
        for (size_t i = 0; i < slots.size(); ++i) {
            slots[i].TipsBtnType = buttons;
            slots[i].SetUIIcon(icons[i].Get());
        }
    };
    XDealSystemUI& view = *LogicUI();
    bind(DealBagActionIcon, view.BagItemArray, ETips_BtnType::Bag_BankIn);
    bind(MyItemsActionIcon, view.MyDealItemArray, ETips_BtnType::Bag_BankOut);
    bind(CustomItemsActionIcon, view.CustomDealItemArray, ETips_BtnType::Null);
    view.HearSwipes();
    if (!IsLogicShow) // another window was opened while this one was on its way
        Cancel();
}

// --- The course of the trade ---

void XUTDealSystem::onStartDeal(uint64_t handle, const std::string& name, int) {
    // The name has to be stored before Clear(), which puts it into the title by way of
    // onLockStateChange.
    m_customHandle = handle;
    m_customName = name;
    XPlayerListManager::SP().DealInviterName.clear();
    Clear();
}

// What the partner has done at once came before.
void XUTDealSystem::onShowDealWin() {
    if (m_isTrading)
        DrawItems();
    else
        Clear();
}

// Starts both offers from nothing and takes a new picture of the bag. It uses the window without a
// check, so it may be called only once that exists.
void XUTDealSystem::Clear() {
    m_bagItemList = Tradable();
    m_customDealItemList.clear();
    m_myselfDealItemList.clear();
    m_clickedUserItem = m_selectedItem = nullptr;
    XDealSystemUI& view = *LogicUI();
    // Before DrawItems, which reads the page from the window to know which part of the bag to
    // show.
    view.SetCurPageID(0);
    view.SetCustomDealGold("0");
    view.SetCustomDealDiamond("0");
    view.SetMyDealGold("0");
    view.SetMyDealDiamond("0");
    // Going through the handler resets the fields, both lock marks and the title together.
    onLockStateChange(false, false);
    DrawItems();
}

// When either side is open again the plain title comes back and replaces the agreement that
// onConfirmDeal has written. With both sides locked the title is left alone.
void XUTDealSystem::onLockStateChange(bool isMine, bool isCustom) {
    m_myselfIsLock = isMine;
    m_customIsLock = isCustom;
    XDealSystemUI& view = *LogicUI();
    view.SetCustomIsLockDeal(isCustom);
    view.SetMyselfIsLockDeal(isMine);
    if (!isMine || !isCustom) // whoever agreed, did so to something else
        view.SetDealTitle(XStringManager::SP().Format(tradeWith, m_customName));
}

void XUTDealSystem::onConfirmDeal(bool isConfirmed) {
    if (isConfirmed)
        LogicUI()->SetDealTitle(XStringManager::SP().Format(partnerAgrees, m_customName));
}

// The flag must fall before the window is told to go: closing it leads to Cancel(), which would
// otherwise ask to cancel a trade that is already over.
void XUTDealSystem::onEnd() {
    m_isTrading = false;
    SendEvent(EEvent::UI_Destory, EUIPanel::eDealSystemUI);
    XPlayerListManager::SP().DealInviterName.clear();
}

// Hiding and destroying the window both come here. The exchange lets only the first of them send
// the request.
void XUTDealSystem::Cancel() {
    if (std::exchange(m_isTrading, false))
        DealSystemFunction::cCancelDeal();
}

void XUTDealSystem::OnHide() {
    XUICtrlTemplate::OnHide();
    Cancel();
}

// Also when it was closed before it was there.
void XUTDealSystem::OnDestroy() {
    XUICtrlTemplate::OnDestroy();
    Cancel();
}

// --- Things ---

void XUTDealSystem::onItemTipShow(const Item& item, ETips_BtnType buttons) {
    // Tips are opened outside the trade as well; those must not change the count or the remembered
    // item.
    XDealSystemUI* view = LogicUI();
    if (!view || !XDealSystemUI::IsOpenDealSystem)
        return;
    m_clickedUserItem = item;
    // Each tip starts again at one piece. The count panel appears only for a stack of several on
    // the bag's side; a single item is laid down with this 1.
    ChangeCount(1);
    view->SetShowGoodsCountInputPanel(item && item->btCount > 1 && buttons == ETips_BtnType::Bag_BankIn);
}

// The count is kept even when there is no window to show it. The cast doesn't check the range, so
// callers stay between 0 and the size of a stack.
void XUTDealSystem::ChangeCount(int count) {
    m_addDealItemCount = static_cast<uint16_t>(count);
    if (XDealSystemUI* view = LogicUI())
        view->SetDealItemCount(count);
}

void XUTDealSystem::onAddDealItem(const Item& item) {
    if (!item)
        return;
    // The count may be larger than this stack: with 7 chosen and 5 there, 5 are asked for. The
    // lists stay as they are until onMyselfAddDealItem brings the answer.
    m_addDealItemCount = std::min(m_addDealItemCount, item->btCount);
    if (m_addDealItemCount > 0)
        DealSystemFunction::cAddDealItem(item->series, m_addDealItemCount);
}

void XUTDealSystem::onMyselfAddDealItem(bool isDone, uint64_t series, uint16_t count) {
    // The original still lies in the bag and is looked up there for its data; only the count comes
    // from the answer. With 4 of a stack of 10 laid down, the offer shows 4 and the bag list keeps
    // 6. A refusal or an unknown series changes neither.
    Item item = isDone ? OwnItems().GetItemByGUID(series) : nullptr;
    if (!item)
        return;
    Item offered = CopyOf(*item);
    offered->btCount = count;
    Add(m_myselfDealItemList, offered);
    Remove(m_bagItemList, series, count);
    DrawItems();
}

void XUTDealSystem::onMyselfDeleteDealItem(bool isDone, uint64_t series) {
    auto offered = Find(m_myselfDealItemList, series);
    if (!isDone || offered == m_myselfDealItemList.end())
        return;
    // The whole entry goes back and joins what was left of its stack: 6 in the bag list and 4
    // offered make 10 again. It is added before the erase, which would make the iterator invalid.
    Add(m_bagItemList, *offered);
    m_myselfDealItemList.erase(offered);
    DrawItems();
}

void XUTDealSystem::onCustomAddDealItem(const Item& item) {
    if (!item)
        return;
    // Copied because a later Add to the same stack raises the count of the stored entry, and that
    // must not reach the event's own item.
    Add(m_customDealItemList, CopyOf(*item));
    DrawItems();
}

void XUTDealSystem::onCustomDeleteDealItem(const Item& item) {
    if (!item)
        return;
    // The count in the event's item says how many pieces go, so a part of a stack can be taken
    // back.
    Remove(m_customDealItemList, item->series, item->btCount);
    DrawItems();
}

void XUTDealSystem::onItemSelected(int, Arguments args) {
    // Too few arguments or one of another type count as no selection, and MarkSelected then only
    // puts the old mark out.
    m_selectedItem = args.size() < 2 ? nullptr : args[0].To<Item>().value_or(nullptr);
    if (m_selectedItem)
        m_selectedButtons = args[1].To<ETips_BtnType>().value_or(ETips_BtnType::Null);
    MarkSelected();
}

void XUTDealSystem::DrawItems() {
    XDealSystemUI* view = LogicUI();
    if (!view)
        return;
    constexpr int cells = XDealSystemUI::MAX_DEAL_BAG_COUNT;
    // Rounds up, and an empty bag still has one page. If a page had 20 cells, 41 items would need
    // (41 + 19) / 20 = 3 pages.
    int pages = std::max(1, (static_cast<int>(m_bagItemList.size()) + cells - 1) / cells);
    view->SetMaxDealBagPage(pages);
    // Laying down the last item of the last page makes that page vanish, so the view steps back to
    // one that exists. Pages count from 0.
    if (view->CurPageID() >= pages)
        view->SetCurPageID(pages - 1);
    view->SetBagIsEmpty(m_bagItemList.empty());
    Fill(DealBagActionIcon, m_bagItemList, static_cast<size_t>(view->CurPageID() * cells));
    Fill(MyItemsActionIcon, m_myselfDealItemList);
    Fill(CustomItemsActionIcon, m_customDealItemList);
    // The items may have moved to other slots, so the mark has to be looked for again.
    MarkSelected();
}

void XUTDealSystem::MarkSelected() {
    XDealSystemUI* view = LogicUI();
    if (!view)
        return;
    view->SetItemSelectedEffect(false, nullptr, Vector3(0));
    if (!m_selectedItem)
        return;
    auto mark = [&](std::span<XItemActionIcon> slots) {
        for (XItemActionIcon& slot : slots) {
            const Item& item = slot.ItemData();
            // Compared by series and item number, not by pointer, because the lists are rebuilt
            // from copies.
            if (item && item->series == m_selectedItem->series && item->wItemId == m_selectedItem->wItemId)
                view->SetItemSelectedEffect(true, slot.GetActionIcon()->Owner().Parent(), Vector3(0));
        }
    };
    // A stack that is laid down in part has the same series in the bag and in the offer. Only the
    // side where it was selected is searched, or both would be marked.
    if (m_selectedButtons == ETips_BtnType::Bag_BankIn)
        mark(DealBagActionIcon);
    else if (m_selectedButtons == ETips_BtnType::Bag_BankOut)
        mark(MyItemsActionIcon);
    else if (m_selectedButtons == ETips_BtnType::Null)
        mark(CustomItemsActionIcon);
}

// --- Money ---

void XUTDealSystem::onChangeDealMoney(int money) {
    XDealSystemUI* view = LogicUI();
    if (!view)
        return;
    // Without a player the total stays 0, and then no amount above 0 can be typed.
    m_inputMoneyNum = m_myTotalMoney = 0;
    auto choose = [&](int kind, int attribute, const std::string& name) {
        m_changeMoneyType = kind;
        if (XMainPlayer* player = XMainPlayer::Get())
            m_myTotalMoney = player->DynamicAttrs().GetUInt(attribute);
        view->SetInputWinTitle(XStringManager::SP().Format(howMuch, name));
    };
    if (money == static_cast<int>(Deal_Money_type::dcMyselfGold))
        choose(eMoneyType::mtCoin, EPD::PROP_ACTOR_COIN, Define::GoldName());
    else if (money == static_cast<int>(Deal_Money_type::dcMyselfDiamond))
        choose(eMoneyType::mtYuanbao, EPD::PROP_ACTOR_YUANBAO, Define::DiamondName());
    // A request for neither gold nor diamonds keeps the kind chosen before. The kind is used as an
    // index, so it must stay within the list of icon names.
    const std::string& icon = m_moneyIcon[static_cast<size_t>(m_changeMoneyType)];
    view->SetInputDealMoney("0", icon);
    view->SetInputMyMoney(std::to_string(m_myTotalMoney), icon);
}

// Digits are added at the end: 12 and then 3 gives 12 * 10 + 3 = 123, and delete turns that back
// into 12.
void XUTDealSystem::onClickInputNumBtn(int key) {
    if (key >= 0 && key < XDealSystemUI::MAX_INPUT_BTN_COUNT)
        m_inputMoneyNum = m_inputMoneyNum * 10 + static_cast<uint64_t>(key);
    else if (key == static_cast<int>(Deal_Input_Type::diDelete))
        m_inputMoneyNum /= 10;
    else if (key == static_cast<int>(Deal_Input_Type::diMax))
        m_inputMoneyNum = m_myTotalMoney;
    // Cut after each key, so someone with 500 who types 5, 0, 6 sees 500. It also keeps the next
    // multiplication by ten far from overflowing.
    m_inputMoneyNum = std::min({m_inputMoneyNum, uint64_t{m_myTotalMoney}, mostMoney});
    if (XDealSystemUI* view = LogicUI())
        view->SetInputDealMoney(std::to_string(m_inputMoneyNum), "");
}

void XUTDealSystem::onInputConfirm() {
    // The cast to int32_t keeps the value because onClickInputNumBtn holds it at or below
    // mostMoney. The sum in the offer is not touched here; onChangeDealMoneyBack writes it.
    DealSystemFunction::cChangeDealCoin(static_cast<int32_t>(m_inputMoneyNum), static_cast<uint8_t>(m_changeMoneyType));
}

// After a refusal the old sum stands and the input window stays open, so another amount can be
// tried.
void XUTDealSystem::onChangeDealMoneyBack(bool isDone, uint32_t count, uint8_t money) {
    if (!isDone)
        return;
    if (money == eMoneyType::mtYuanbao)
        LogicUI()->SetMyDealDiamond(std::to_string(count));
    else if (money == eMoneyType::mtCoin)
        LogicUI()->SetMyDealGold(std::to_string(count));
    LogicUI()->SetShowInputWin(false);
}

// The count is the partner's new sum, not a difference, and replaces what was shown. Other kinds
// of money are ignored.
void XUTDealSystem::onCustomChangeDealMoney(uint32_t count, uint8_t money) {
    if (money == eMoneyType::mtYuanbao)
        LogicUI()->SetCustomDealDiamond(std::to_string(count));
    else if (money == eMoneyType::mtCoin)
        LogicUI()->SetCustomDealGold(std::to_string(count));
}

DESCRIBE(XUTDealSystem) {
    FIELD(m_moneyIcon);
    FIELD(m_bagItemList);
    FIELD(m_customDealItemList);
    FIELD(m_myselfDealItemList);
    FIELD(m_clickedUserItem);
    FIELD(m_addDealItemCount);
    FIELD(m_changeMoneyType);
    FIELD(m_inputMoneyNum);
    FIELD(m_myTotalMoney);
    FIELD(m_customName);
    FIELD(m_customHandle);
    FIELD(m_myselfIsLock);
    FIELD(m_customIsLock);
}

} // namespace client
