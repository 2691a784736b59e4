/*
 * Draws the mall's window and turns taps into events, while the listeners decide about goods,
 * counts and purchases. Init wires tabs, buttons and keys; Show chooses a tab and label and sends
 * the class of goods that belongs to them. The goods come back through ShowGoods, which fills rows
 * copied from one pattern. A tapped row goes out through onGood, and the choice returns through
 * ShowChosen and ShowCount.
 */
#include "client/features/trade/mall/XShopSystemUI.h"

#include "client/core/ask/GameText.h"
#include "client/core/XComponentUtil.h"
#include "client/core/XEventManager.h"
#include "client/features/trade/mall/Wares.h"
#include "client/ui/Parts.h"
#include "engine/widgets/Panel.h"
#include "protocol/ShopSystem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int tabsText = 11567, okText = 969;
constexpr int scriptsPage = 5479; // lies over the goods

// Makes a plain function of an event's number, so that the table of buttons can hold its address.
// The event goes out without arguments, which the listeners for the count take as one step up or
// down.
template <int event>
void Tell(SceneObject*) {
    SendEvent(event);
}

} // namespace

// --- The window ---

bool XShopSystemUI::Init() {
    XUIBaseLogic::Init();
    BuyDetail.OnCreate(m_detail.Get());
    m_quick.OnCreate(m_quickBox.Get());
    WireButtons();
    // Without a scroll view there is no clipParticle either; ShowGoods therefore checks m_scroll
    // before it uses it.
    if (m_scroll) {
        clipParticle = m_scroll->Owner().GetOrAddComponent<ClipParticle>();
        clipParticle->Init();
        if (auto* panel = m_scroll->Owner().GetComponent<Panel>())
            panel->SetClipRectangle({-0.5f, -214.5f}, {325, 235});
        m_scroll->onDragStart.Add(Callback<void(ScrollView*)>(this, [this](ScrollView*) { HideKeyboard(); }));
    }
    // The pattern only serves RowAt for copies; ShowGoods shows each copy that it fills.
    SetShown(m_pattern, false);
    BuyDetail.Show();

    auto onTab = MallTabs::Tap(this, [this](int tab) {
        HideKeyboard();
        SetRightCurrLabel(tab);
    });
    auto onLabel = MallTabs::Tap(this, [this](int label) {
        HideKeyboard();
        SetCurrLabel(label);
    });
    m_tabs.Create(MallTab::Parse(ask::text(tabsText)), m_tabList.Get(), ClassListLeftTop_GO.Get(), onTab, onLabel);
    SetRightCurrLabel(0);
    SendEvent(EEvent::OpenedShopUI, true);
    return true;
}

void XShopSystemUI::WireButtons() {
    struct Button {
        const char* path;
        void (*act)(SceneObject*);
    };
    // The last two have no event of their own: a tap on the background only puts the keyboard
    // away.
    constexpr Button buttons[] = {
        {"BuyDetail_UI/Detail_Item/Prop_Count/Sub_btn", &Tell<EEvent::Shop_BuyCountSub>},
        {"BuyDetail_UI/Detail_Item/Prop_Count/Add_btn", &Tell<EEvent::Shop_BuyCountAdd>},
        {"BuyDetail_UI/Detail_Item/Buy_btn", &Tell<EEvent::Shop_RequestBuyItem>},
        {"Buy_window/Prop_Count/Sub_btn", &Tell<EEvent::Shop_BuyCountSub>},
        {"Buy_window/Prop_Count/Add_btn", &Tell<EEvent::Shop_BuyCountAdd>},
        {"Buy_window/goumaiBtn", &Tell<EEvent::Shop_RequestBuyItem>},
        {"RootWin/BackGround/bg1", nullptr},
        {"blacklayer", nullptr},
    };
    for (const Button& button : buttons) {
        // The act is copied into the callback, since the table is gone when WireButtons returns
        // and a reference to its entry would dangle.
        OnTap(Owner().Find(button.path), {this, [this, act = button.act](SceneObject* object) {
                                              HideKeyboard();
                                              if (act)
                                                  act(object);
                                          }});
    }
    OnTap(Owner().Find("Buy_window/BG"), {this, &XShopSystemUI::DownBuyWindow});
    OnTap(Owner().Find("BuyDetail_UI/Detail_Item/Prop_Count/Count/Sprite"),
          {this, [this] { SetShown(m_keyboard, true); }});
    const SceneObject* keys = XComponentUtil::Find(m_keyboard.Get(), "Grid");
    if (!keys)
        return;
    for (SceneObject* key : keys->Children())
        OnTap(key, {this, &XShopSystemUI::OnKey});
    Write(m_keyboard, "Grid/qure/Label", ask::text(okText));
}

void XShopSystemUI::Show() {
    XUIBaseLogic::Show();
    // The strip is made at the first Show and kept for the later ones; only OnShow and OnHide run
    // each time.
    if (!_xutTopCommonGold) {
        auto leave = XTopCommonGold::Action(this, [this] { Exit(); });
        _xutTopCommonGold = std::make_unique<XUTTopCommonGold>(EUIPanel::eShopSystemUI, Owner().Find("RootWin"),
                                                               "title_shangc", XTopCommonGold::Action(), leave,
                                                               XUTTopCommonGold::TopShowGoldTypeCoinBind);
    }
    _xutTopCommonGold->OnShow();

    // CurIndex counts tabs from 1, the tabs themselves from 0: 3 means place 2, while nothing, 0
    // or a negative number means place 0. It is emptied afterwards, so it holds for one opening.
    int tab = std::max(CurIndex.To<int>().value_or(1), 1) - 1;
    CurIndex = Value();
    // Both wishes are taken out, so the next opening doesn't repeat them.
    std::optional<int> label = std::exchange(m_firstLabel, std::nullopt);
    std::optional<int> classType = std::exchange(m_firstClass, std::nullopt);
    // Each try runs only when the one before was refused: the wanted label, then the first label
    // of the same tab, then the first label of the first tab.
    if (!m_tabs.Choose(tab, label.value_or(0)) && !m_tabs.Choose(tab, 0))
        m_tabs.Choose(0, 0);
    // An awaited class overrules the tab chosen above: XUTShopSystem lights the place of that
    // class when it hears the event.
    if (classType)
        SendEvent(EEvent::Shop_LabelChange, *classType);
    else
        TellClass();
    ShopSystemFunction::GetBuyLitmitCount();
}

void XShopSystemUI::Hide() {
    XUIBaseLogic::Hide();
    if (_xutTopCommonGold)
        _xutTopCommonGold->OnHide();
    HideKeyboard();
    // Sent here as well as in Exit, since the window can also be hidden without its leave button.
    SendEvent(EEvent::UI_Destory, scriptsPage);
}

void XShopSystemUI::Exit() {
    SendEvent(EEvent::UI_Hide, EUIPanel::eShopSystemUI);
    SendEvent(EEvent::UI_Destory, scriptsPage);
}

// --- Tabs and labels ---

void XShopSystemUI::SetRightCurrLabel(int tab) {
    // When the tab is refused, nothing is sent and the goods on show stay.
    if (m_tabs.Choose(tab, 0))
        TellClass();
}

void XShopSystemUI::SetCurrLabel(int label) {
    if (m_tabs.Choose(m_tabs.Tab(), label))
        TellClass();
}

// Sends the class of the chosen place, not the place itself. A place without a class sends
// nothing.
void XShopSystemUI::TellClass() {
    if (std::optional<int> classType = m_tabs.ClassType())
        SendEvent(EEvent::Shop_LabelChange, *classType);
}

// --- Goods ---

void XShopSystemUI::ShowGoodsPage(bool isShown) {
    SetShown(m_scroll, isShown);
    BuyDetail.SetShow(isShown);
}

// Adds rows until the wanted place exists, so a row's place in ItemSells is also that of its good
// in the list shown. The reference outlives later growth, as the vector holds pointers to the
// rows.
XItemSell& XShopSystemUI::RowAt(size_t place) {
    while (place >= ItemSells.size()) {
        SceneObject* row = m_pattern && m_grid ? Copy(*m_pattern, &m_grid->Owner()) : nullptr;
        if (row) {
            row->SetName("Row" + std::to_string(ItemSells.size()));
            OnTap(row, {this, [this](SceneObject* tapped) { onGood(tapped); }});
        }
        // Added even when there was nothing to copy; otherwise the list would not grow and the
        // loop would not end.
        ItemSells.push_back(std::make_unique<XItemSell>());
        ItemSells.back()->OnCreate(row);
    }
    return *ItemSells[place];
}

void XShopSystemUI::ShowGoods(const std::vector<Good>& goods, int vipGrade) {
    for (size_t i = 0; i < goods.size(); ++i) {
        XItemSell& row = RowAt(i);
        row.ShowGood(*goods[i].offer, *goods[i].item, vipGrade);
        SetShown(row.Row(), true);
    }
    // Surplus rows are hidden and kept: with 8 rows and 5 goods, places 5 to 7 wait for a longer
    // list.
    for (size_t i = goods.size(); i < ItemSells.size(); ++i)
        SetShown(ItemSells[i]->Row(), false);
    if (goods.empty() || !m_grid || !m_scroll)
        return;
    // The rows take their places first, since the scroll's start and the clipping go by where they
    // stand.
    m_grid->Reposition();
    m_scroll->ResetPosition();
    clipParticle->ClipParticleInThis(&m_grid->Owner());
    clipParticle->Refresh(0.1f); // effects begin a little later
}

// Hidden rows are found too, so the caller has to compare the place with the number of its goods,
// as ClickItemBtn does.
int XShopSystemUI::PlaceOf(const SceneObject* row) const {
    auto found = std::ranges::find_if(ItemSells, [row](const auto& good) { return good->Row() == row; });
    return found == ItemSells.end() ? -1 : static_cast<int>(found - ItemSells.begin());
}

// --- The chosen good ---

void XShopSystemUI::ShowChosen(const Good& good) {
    m_chosen = good;
    HideKeyboard();
    BuyDetail.ShowGood(*good.offer, *good.item);
}

void XShopSystemUI::ShowCount(int count, uint64_t total, bool isAffordable) {
    BuyDetail.ShowCount(count, total, isAffordable);
    m_quick.ShowCount(count, total);
}

void XShopSystemUI::OpenBuyWindow() {
    if (!m_chosen.offer)
        return;
    m_quick.Show();
    // The quick window learns of the good only here, as ShowChosen fills the detail alone. A good
    // chosen while it is open doesn't reach it.
    m_quick.ShowGood(*m_chosen.offer, *m_chosen.item);
}

void XShopSystemUI::HideKeyboard() {
    SetShown(m_keyboard, false);
}

// The key's object is named after what it types.
void XShopSystemUI::OnKey(SceneObject* key) {
    Label* count = BuyDetail.Prop_Count.Get();
    // Confirming needs no event, since each key before has already sent the number as it stood.
    if (key->Name() == "qure" || !count)
        return HideKeyboard();
    std::string text = count->Text();
    bool isBack = key->Name() == "back";
    // Works on the text that the label shows: "1" and the key "2" give "12"; back makes "1" of
    // "12" and "0" of "1", so the text doesn't become empty.
    if (!isBack)
        text += key->Name();
    else if (text.size() > 1)
        text.pop_back();
    else
        text = "0";
    count->SetText(text);
    // The argument is the whole number, not the change, which sets it apart from a tap on the plus
    // or minus button.
    SendEvent(isBack ? EEvent::Shop_BuyCountSub : EEvent::Shop_BuyCountAdd, text);
}

// --- Other controls ---

void XShopSystemUI::OnMaxBuyItem(SceneObject*) {
    SendEvent(EEvent::Shop_MaxBuyItem);
}

void XShopSystemUI::Chongzhi(SceneObject*) {
    SendEvent(EEvent::Shop_ChongZhi);
}

void XShopSystemUI::OnBroadcastChange(SceneObject*) {
    SendEvent(EEvent::Shop_BroadcastChange);
}

DESCRIBE(XShopSystemUI) {
    CHILD(m_tabList).At("ClassListRight");
    CHILD(ClassListLeftTop_GO).At("ClassListLeftTop");
    CHILD(m_scroll).At("ItemPage/Scroll");
    CHILD(m_grid).At("ItemPage/Scroll/Grid").FirstBelow();
    CHILD(m_pattern).At("ItemPage/ItemSell");
    CHILD(m_detail).At("BuyDetail_UI");
    // Without this box Init hands a null object to m_quick.
    CHILD(m_quickBox).At("Buy_window").Optional();
    CHILD(m_keyboard).At("keybord");
    PROPERTY(CurrLabel, CurrLabel, SetCurrLabel);
    PROPERTY(RightCurrLabel, RightCurrLabel, SetRightCurrLabel);
    METHOD(SelectedRightGridBtn);
    METHOD(HideCurPage);
    METHOD(OpenBuyWindow);
    METHOD(DownBuyWindow);
    METHOD(OnMaxBuyItem);
    METHOD(Chongzhi);
    METHOD(OnBroadcastChange);
    METHOD(Exit_Buy_Detail);
}

} // namespace client
