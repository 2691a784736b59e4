// The mall's window: tabs and labels, the goods below them, the chosen good with the keys for its number, and the strip
// with money at the top. It turns taps into events for XUTShopSystem.
#pragma once

#include <memory>
#include <optional>

#include "client/features/trade/mall/MallTabs.h"
#include "client/features/trade/mall/PurchasePanels.h"
#include "client/features/trade/mall/XItemSell.h"
#include "client/presentation/effects/ClipParticle.h"
#include "client/slots/money_bar/XUTTopCommonGold.h"
#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/lists/ScrollView.h"

namespace client {

class XShopSystemUI : public XUIBaseLogic {
    DESCRIBED(XShopSystemUI, XUIBaseLogic)

public:
    bool Init() override;
    void Show() override;
    void Hide() override;

    // --- Tabs and labels, by their places. Whoever sets one asks for its goods. ---
    int RightCurrLabel() const { return m_tabs.Tab(); }
    void SetRightCurrLabel(int tab);
    void SelectedRightGridBtn(int tab) { SetRightCurrLabel(tab); }
    int CurrLabel() const { return m_tabs.Label(); }
    void SetCurrLabel(int label);
    void HideCurPage() { SetCurrLabel(0); }
    // Lights them for goods that are shown already.
    void LightClass(int classType) { m_tabs.ChooseClass(classType); }
    // What the next Show begins with, instead of the first label.
    void BeginWithClass(int classType) { m_firstClass = classType; }
    void BeginWithLabel(int label) { m_firstLabel = label; }

    // --- Goods ---
    // One page belongs to scripts.
    void ShowGoodsPage(bool isShown);
    struct Good {
        const XCfgShopItem* offer;
        const XCfgItem* item;
    };
    void ShowGoods(const std::vector<Good>& goods, int vipGrade);
    int PlaceOf(const SceneObject* row) const;         // -1 when it shows no good
    std::vector<std::unique_ptr<XItemSell>> ItemSells; // rows; those behind the last good are hidden
    CallbackList<void(SceneObject*)> onGood;           // its row was tapped

    // --- The chosen good ---
    void ShowChosen(const Good& good);
    void ShowCount(int count, uint64_t total, bool isAffordable);
    XBUYDetail BuyDetail;
    void OpenBuyWindow();
    void DownBuyWindow() { m_quick.Hide(); }
    void HideKeyboard();

    // --- For controls that a template may have besides ---
    void OnMaxBuyItem(SceneObject*);
    void Chongzhi(SceneObject*);
    void OnBroadcastChange(SceneObject*);
    void Exit_Buy_Detail(SceneObject*) { BuyDetail.Hide(); }

private:
    void WireButtons();
    void OnKey(SceneObject* key);
    void TellClass();
    XItemSell& RowAt(size_t place);
    void Exit();

    MallTabs m_tabs;
    std::optional<int> m_firstClass, m_firstLabel;
    Good m_chosen{nullptr, nullptr};
    QuickPurchase m_quick;
    std::unique_ptr<XUTTopCommonGold> _xutTopCommonGold;

    Ref<SceneObject> m_tabList, ClassListLeftTop_GO, m_detail, m_quickBox, m_keyboard, m_pattern;
    Ref<ScrollView> m_scroll;
    Ref<Grid> m_grid;
    Ref<ClipParticle> clipParticle;
};

} // namespace client
