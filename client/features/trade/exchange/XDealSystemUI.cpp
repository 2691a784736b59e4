/*
 * Builds the trade window's cells, turns taps and swipes into events, and shows what it is told
 * through its setters. Init fills the three grids from one template cell and wires the buttons;
 * HearSwipes has to wait until the slots have taken their touches. The two shadow panels double as
 * the record of who has locked, and the deal button is worked out from them. The box for pieces
 * moves between this window and the item tip, so hiding must fetch it back before the tip closes.
 */
#include "client/features/trade/exchange/XDealSystemUI.h"

#include "client/core/XEventManager.h"
#include "client/slots/Trades.h"
#include "client/slots/XDragMgr.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/XWeUIRoot.h"
#include "engine/widgets/TouchListener.h"
#include "engine/widgets/WidgetTouches.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

enum Text { deal = 11239, waiting = 11240, gets = 11993, gives = 11995, lock = 11996, cancel = 11004 };
enum OwnText { nothingToTrade = 626300, youHave = 626301, offer = 626302, most = 626303, bag = 626305 };

// Reads a static flag, so the question can be answered even when no window exists.
const Answers g_isTrading(ask::isTrading, [] { return XDealSystemUI::IsOpenDealSystem; });

// Looked up anew on each call, since the tip comes and goes; null when it does not stand at the
// centre.
SceneObject* ItemTip() {
    const SceneObject* middle = XWeUIRoot::Anchor(EUIAnchor::eCenter);
    return middle ? middle->Find("ToolTip") : nullptr;
}

// Its buttons do one thing in a trade, and another with the bank.
void CloseItemTip() {
    // Closes the tip by the panel its own view names, and does nothing if there is no tip or no
    // view on it.
    const SceneObject* tip = ItemTip();
    if (auto* view = tip ? tip->GetComponent<XUIBaseLogic>() : nullptr)
        SendEvent(EEvent::UI_Hide, view->CurPanel);
}

// State and picture change together here, so a button never looks ready while it refuses taps.
void SetOn(Button& button, bool isOn) {
    button.SetEnabled(isOn);
    button.SetNormalPicture(isOn ? "green-btn-1" : "gray_btn_4");
}

void SetMoney(Label& label, Sprite& sign, const std::string& amount, const std::string& icon) {
    label.SetText(amount);
    if (!icon.empty())
        sign.SetPictureName(icon);
}

} // namespace

bool XDealSystemUI::Init() {
    XUIBaseLogic::Init();
    UITools::SetLabels(&Owner(), {{"leftWin/titlebg/DealTitle", deal},
                                  {"leftWin/customerbg/customtip", gets},
                                  {"leftWin/myselfbg/customtip", gives},
                                  {"leftWin/lockbtn/Label", lock},
                                  {"rightWin/name", bag},
                                  {"rightWin/empty", nothingToTrade},
                                  {"insertWin/leftbg/myItem/name", youHave},
                                  {"insertWin/leftbg/confirmBtn/Label", offer},
                                  {"insertWin/leftbg/cancelBtn/Label", cancel},
                                  {"insertWin/rightbg/grid/max/Label", most},
                                  {"input/max/Label", most}});
    // The grids are filled here, so the arrays hold icons before a controller sets its slots on
    // them.
    MakeCells(*m_customGrid, CustomDealItemArray);
    MakeCells(*m_myselfGrid, MyDealItemArray);
    MakeCells(*m_myBagGrid, BagItemArray);
    for (size_t i = 0; i < m_pageIcon.size(); ++i) {
        // The layout counts its marks from 1, the array from 0: page1 lands in m_pageIcon[0]. The
        // place is noted at once, because SetMaxDealBagPage moves the marks later.
        m_pageIcon[i] = Owner().Find("rightWin/pageNav/page" + std::to_string(i + 1))->GetComponent<Sprite>();
        m_pageIconPos[i] = m_pageIcon[i]->Owner().LocalPosition();
    }
    WireButtons();
    return true;
}

void XDealSystemUI::WireButtons() {
    // These helpers return handlers that outlive this method, so they capture the event, key or
    // money by value; a reference would dangle.
    auto sends = [](int event) { return [event] { SendEvent(event); }; };
    auto types = [](int key) {
        return [key] { SendEvent(EEvent::Deal_ClickInputNumBtn, static_cast<Deal_Input_Type>(key)); };
    };
    auto asksFor = [this](Deal_Money_type money) {
        return [this, money] {
            CloseItemTip(); // it would lie on the keys
            SetShowInputWin(true);
            SendEvent(EEvent::Deal_ChangeDealMoney, money);
        };
    };
    // The trade is cancelled before the window is destroyed, so the cancelling goes out while the
    // window still stands.
    OnTap(m_closeBtn, [] {
        SendEvent(EEvent::Deal_Cancel);
        SendEvent(EEvent::UI_Destory, EUIPanel::eDealSystemUI);
    });
    OnTap(m_addMyselfGoldBtn, asksFor(Deal_Money_type::dcMyselfGold));
    OnTap(m_addMyselfDiamondBtn, asksFor(Deal_Money_type::dcMyselfDiamond));
    // The button's number is also its key: num7 sends 7, which is diNumber7. Delete and max follow
    // as 10 and 11.
    for (int i = 0; i < MAX_INPUT_BTN_COUNT; ++i)
        OnTap(m_inputWin->Find("rightbg/grid/num" + std::to_string(i)), types(i));
    OnTap(m_inputDeleteBtn, types(static_cast<int>(Deal_Input_Type::diDelete)));
    OnTap(m_inputMaxBtn, types(static_cast<int>(Deal_Input_Type::diMax)));
    OnTap(m_inputConfirmBtn, sends(EEvent::Deal_InpuConfirm));
    // Leaving the box sends no event; it is merely hidden.
    OnTap(m_inputCancelBtn, [this] { SetShowInputWin(false); });
    OnTap(m_addItemPanelIncreaseBtn, sends(EEvent::Deal_IncreaseItemCount));
    OnTap(m_addItemPanelDecreaseBtn, sends(EEvent::Deal_DecreaseItemCount));
    OnTap(m_addItemPanelMaxBtn, sends(EEvent::Deal_MaxItemCount));
    m_lockBtn->onClick.Add({this, &XDealSystemUI::onLockBtn});
    m_dealBtn->onClick.Add([](SceneObject*) { SendEvent(EEvent::Deal_Confirm); });
}

// The flag is set before the event goes out, so listeners that ask whether a trade is on hear yes.
// The buttons are put back last.
void XDealSystemUI::Show() {
    CloseItemTip();
    IsOpenDealSystem = true;
    SendEvent(EEvent::Deal_ShowDealWin);
    XUIBaseLogic::Show();
    OpenUp();
}

void XDealSystemUI::Hide() {
    XUIBaseLogic::Hide();
    // The exchange reads and clears the flag in one step, so the rest runs once for each showing.
    // A second Hide, or one before any Show, stops here.
    if (!std::exchange(IsOpenDealSystem, false))
        return;
    // Before CloseItemTip: the box hangs on the tip and could be destroyed with it.
    SetShowGoodsCountInputPanel(false);
    SetShowInputWin(false);
    CloseItemTip();
}

void XDealSystemUI::OnDestroy() {
    // The flag is static and outlives the window; left true, it would keep reporting a trade.
    IsOpenDealSystem = false;
    XUIBaseLogic::OnDestroy();
}

// --- Cells ---

template <size_t count>
void XDealSystemUI::MakeCells(SceneObject& grid, std::array<Ref<XActionIcon>, count>& cells) {
    // Each cell is a copy of m_goodsItem named by its index, and cells[i] is the icon on its inner
    // panel. The copy is switched on explicitly, so the template itself may stay hidden.
    for (size_t i = 0; i < count; ++i) {
        SceneObject* cell = Copy(*m_goodsItem, &grid);
        cell->SetName(std::to_string(i));
        cell->SetActive(true);
        Ref<SceneObject> panel = cell->Find("panel");
        auto* icon = panel->AddComponent<XActionIcon>();
        icon->SetIsUseDefaultBoardBg(false, "goods-item-bg2", "");
        icon->BindParts();
        cells[i] = icon;
    }
}

void XDealSystemUI::SetItemSelectedEffect(bool isActive, SceneObject* cell, const Vector3& position) {
    SceneObject* panel = cell ? cell->Find("panel") : nullptr;
    SceneObject& mark = SelectedEff->Owner();
    // The frame moves to the new parent first and is then placed, because the position counts from
    // that parent. With no cell, or one without a panel, it hangs on the window.
    mark.SetParentKeepLocal(panel ? panel : &Owner());
    mark.SetLocalPosition(position);
    mark.SetActive(isActive);
}

// --- The bag's pages ---

void XDealSystemUI::HearSwipes() {
    Callback<void(SceneObject*)> swipe{this, &XDealSystemUI::OnSwipe};
    // The container's handler is set, but the cells' are added to, as the slots already listen
    // there and would lose theirs.
    TouchListener::Of(*m_Container).onDragEnd.Set(swipe);
    for (const Ref<XActionIcon>& icon : BagItemArray)
        TouchListener::Of(icon->Owner()).onDragEnd.Add(swipe);
}

void XDealSystemUI::OnSwipe(SceneObject*) {
    constexpr float shortest = 10; // pixels
    const WidgetTouch* touch = WidgetTouches::Current();
    // Without a current touch the way is 0, which falls under the shortest swipe and is ignored.
    float way = touch ? touch->wholeMovement.x : 0;
    if (XDragMgr::SP().IsDraging || std::abs(way) <= shortest)
        return;
    // A swipe to the left goes forward. On page 1 of 3, a movement of -40 gives page 2 and +40
    // gives page 0; from page 0, +40 gives -1, which is turned away below.
    int page = mCurrBagPageIndex + (way < 0 ? 1 : -1);
    if (page < 0 || page >= m_maxDealBagPage)
        return;
    // The page is changed before the event, so a listener reading CurPageID gets the new one.
    SetCurPageID(page);
    SendEvent(EEvent::Deal_TurnDealBagPage);
}

void XDealSystemUI::SetCurPageID(int page) {
    // Pages without a mark are passed over. The old mark is dimmed before the new one is lit, so
    // setting the same page again leaves it lit.
    auto mark = [this](int at, const char* picture) {
        if (at >= 0 && at < MAX_DEAL_BAG_PAGE)
            m_pageIcon[static_cast<size_t>(at)]->SetPictureName(picture);
    };
    mark(mCurrBagPageIndex, "yema-2");
    mark(page, "yema-1");
    mCurrBagPageIndex = page;
}

void XDealSystemUI::SetMaxDealBagPage(int pages) {
    // Places for one, two or three marks, so that few pages stand around the middle of the five.
    // With two pages, mark 0 goes to place 1 and mark 1 to place 3; four or five keep their own
    // places.
    constexpr std::array<size_t, 3> aroundTheMiddle[] = {{2}, {1, 3}, {1, 2, 3}};
    m_maxDealBagPage = pages;
    // Only the marks are limited to five. The number as given stays in m_maxDealBagPage, where
    // swipes find their bound.
    auto shown = static_cast<size_t>(std::clamp(pages, 0, MAX_DEAL_BAG_PAGE));
    for (size_t i = 0; i < m_pageIcon.size(); ++i) {
        // Being below shown also means shown is at least 1, so shown - 1 cannot wrap around when
        // there are no pages.
        bool isAround = i < shown && shown <= std::size(aroundTheMiddle);
        SceneObject& mark = m_pageIcon[i]->Owner();
        mark.SetActive(i < shown);
        mark.SetLocalPosition(m_pageIconPos[isAround ? aroundTheMiddle[shown - 1][i] : i]);
    }
}

// --- The trade ---

void XDealSystemUI::onLockBtn(SceneObject*) {
    // The buttons change at the tap, without waiting for an answer. A later
    // SetMyselfIsLockDeal(true) settles the deal button by whether the other has locked too.
    SetOn(*m_lockBtn, false);
    SetOn(*m_dealBtn, true);
    SendEvent(EEvent::Deal_Lock);
}

void XDealSystemUI::SetCustomIsLockDeal(bool isLocked) {
    m_customLockPanel->SetActive(isLocked);
    ChangeDealBtnStatus();
}

void XDealSystemUI::SetMyselfIsLockDeal(bool isLocked) {
    // Read before the panel is switched, since the panel is the only record of the former state.
    // Only a step from locked to unlocked opens the buttons again; a repeated false leaves them
    // alone.
    bool wasLocked = m_myselfLockPanel->IsActive();
    m_myselfLockPanel->SetActive(isLocked);
    if (wasLocked && !isLocked)
        OpenUp();
    else
        ChangeDealBtnStatus();
}

void XDealSystemUI::ChangeDealBtnStatus() {
    // Until the player has locked, the other's lock changes nothing on the button. After that, a
    // partner still open gives a grey button with the waiting text, and one who has locked a green
    // one with the deal text.
    if (!m_myselfLockPanel->IsActive())
        return;
    bool isReady = m_customLockPanel->IsActive();
    SetOn(*m_dealBtn, isReady);
    UITools::SetLabel(&m_dealBtn->Owner(), "Label", isReady ? deal : waiting);
}

// Touches the two buttons only; the shadow panels keep what the lock setters gave them.
void XDealSystemUI::OpenUp() {
    SetOn(*m_lockBtn, true);
    SetOn(*m_dealBtn, false);
    UITools::SetLabel(&m_dealBtn->Owner(), "Label", deal);
}

// --- Boxes ---

void XDealSystemUI::SetInputDealMoney(const std::string& amount, const std::string& icon) {
    SetMoney(*m_inputDealMoney, *m_inputDealMoneyIcon, amount, icon);
}

void XDealSystemUI::SetInputMyMoney(const std::string& amount, const std::string& icon) {
    SetMoney(*m_inputMyMoney, *m_inputMyMoneyIcon, amount, icon);
}

void XDealSystemUI::SetShowGoodsCountInputPanel(bool isShown) {
    // Shown, the box belongs to the tip; hidden, it goes home to the window. If there is no tip to
    // hold it, the call changes nothing.
    SceneObject* parent = isShown ? ItemTip() : &Owner();
    if (!parent || !m_inputItemCountPanel)
        return;
    m_inputItemCountPanel->SetParentKeepLocal(parent);
    m_inputItemCountPanel->SetActive(isShown);
}

DESCRIBE_ENUM(Deal_Money_type) {
    MEMBER(dcMyselfGold);
    MEMBER(dcMyselfDiamond);
    MEMBER(dcCustomGold);
    MEMBER(dcCustomDiamond);
    MEMBER(dcCount);
}

// The digits' values must stay equal to the digits, because WireButtons casts the button's number
// straight to this enum.
DESCRIBE_ENUM(Deal_Input_Type) {
    MEMBER(diNumber0);
    MEMBER(diNumber1);
    MEMBER(diNumber2);
    MEMBER(diNumber3);
    MEMBER(diNumber4);
    MEMBER(diNumber5);
    MEMBER(diNumber6);
    MEMBER(diNumber7);
    MEMBER(diNumber8);
    MEMBER(diNumber9);
    MEMBER(diDelete);
    MEMBER(diMax);
    MEMBER(diCount);
}

// The paths start at the window's own object and must match the layout's names. Init already uses
// the grids, the template and the buttons, so they have to be found by then.
DESCRIBE(XDealSystemUI) {
    FIELD(IsOpenDealSystem);
    FIELD(MAX_DEAL_BAG_COUNT);
    FIELD(MAX_DEAL_ITEM_COUNT);
    FIELD(MAX_DEAL_BAG_PAGE);
    FIELD(MAX_INPUT_BTN_COUNT);
    CHILD(m_dealTitle).At("leftWin/titlebg/title");
    CHILD(m_customLockPanel).At("leftWin/customerbg/shadowbg");
    CHILD(m_customGold).At("leftWin/customerbg/gold/Label");
    CHILD(m_customDiamond).At("leftWin/customerbg/diamond/Label");
    CHILD(m_customGrid).At("leftWin/customerbg/grid");
    CHILD(m_myselfLockPanel).At("leftWin/myselfbg/shadowbg");
    CHILD(m_myselfGold).At("leftWin/myselfbg/gold/Label");
    CHILD(m_myselfDiamond).At("leftWin/myselfbg/diamond/Label");
    CHILD(m_myselfGrid).At("leftWin/myselfbg/grid");
    CHILD(m_addMyselfGoldBtn).At("leftWin/myselfbg/gold/bg");
    CHILD(m_addMyselfDiamondBtn).At("leftWin/myselfbg/diamond/bg");
    // These two are bound as Button, not as plain objects like the other buttons, because SetOn
    // changes their state and picture.
    CHILD(m_lockBtn).At("leftWin/lockbtn");
    CHILD(m_dealBtn).At("leftWin/dealbtn");
    CHILD(m_closeBtn).At("rightWin/closebtn");
    CHILD(m_Container).At("rightWin/Container");
    CHILD(m_myBagGrid).At("rightWin/bagScrollview/grid");
    CHILD(m_emptyBag).At("rightWin/empty");
    // The one template for the cells of all three grids.
    CHILD(m_goodsItem).At("goodsItem");
    CHILD(SelectedEff).At("SelectedEff");
    CHILD(m_inputWin).At("insertWin");
    CHILD(m_inputTitle).At("insertWin/leftbg/title");
    CHILD(m_inputDealMoney).At("insertWin/leftbg/item/Label");
    CHILD(m_inputDealMoneyIcon).At("insertWin/leftbg/item/icon");
    CHILD(m_inputMyMoney).At("insertWin/leftbg/myItem/Label");
    CHILD(m_inputMyMoneyIcon).At("insertWin/leftbg/myItem/icon");
    CHILD(m_inputConfirmBtn).At("insertWin/leftbg/confirmBtn");
    CHILD(m_inputCancelBtn).At("insertWin/leftbg/cancelBtn");
    CHILD(m_inputDeleteBtn).At("insertWin/rightbg/grid/delete");
    CHILD(m_inputMaxBtn).At("insertWin/rightbg/grid/max");
    CHILD(m_inputItemCountPanel).At("input");
    CHILD(m_itemCountLabel).At("input/bg/Label");
    CHILD(m_addItemPanelIncreaseBtn).At("input/increase");
    CHILD(m_addItemPanelDecreaseBtn).At("input/decrease");
    CHILD(m_addItemPanelMaxBtn).At("input/max");
    // Written through the setter, so the page marks follow a change made by name as well.
    PROPERTY(CurPageID, CurPageID, SetCurPageID);
    PROPERTY(MaxDealBagPage, MaxDealBagPage, SetMaxDealBagPage);
    METHOD(SetItemSelectedEffect);
    METHOD(SetDealTitle);
    METHOD(SetCustomDealGold);
    METHOD(SetCustomDealDiamond);
    METHOD(SetMyDealGold);
    METHOD(SetMyDealDiamond);
    METHOD(SetCustomIsLockDeal);
    METHOD(SetMyselfIsLockDeal);
    METHOD(SetShowInputWin);
    METHOD(SetInputWinTitle);
    METHOD(SetInputDealMoney);
    METHOD(SetInputMyMoney);
    METHOD(SetShowGoodsCountInputPanel);
    METHOD(SetDealItemCount);
}

} // namespace client
