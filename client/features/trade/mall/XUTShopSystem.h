// What the mall does: lists the goods of a class, knows which one is chosen and how many of it the player wants, and
// asks the server for them. The server decides; its answer is heard elsewhere.
#pragma once

#include <optional>
#include <vector>

#include "client/core/Listening.h"
#include "client/features/trade/mall/XShopSystemUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTShopSystem : public Controller<XShopSystemUI> {
    DESCRIBED(XUTShopSystem, XUICtrlTemplate)

public:
    // The good that whoever opens the mall next would like to see chosen, a row of XCfgShopItem; -1 is none.
    static inline int BuyWindow = -1;

    XUTShopSystem();

    void Init() override;
    void Reset() override;
    void OnShow() override;
    void OnHide() override;

    // A class of goods, as XCfgShopItem counts them; -1 at first.
    int CurrLabel() const { return m_CurLabel; }
    void SetCurrLabel(int classType);
    void ClickItemBtn(SceneObject* row);

    // How many of the chosen good. Players stand for "as many as possible" by 99.
    int BuyCount() const { return m_BuyCount; }
    void SetBuyCount(int count);

    static uint64_t GetOwnMoney(int money); // by eMoneyType
    static bool checkMoneyEnough(int money, uint64_t total) { return GetOwnMoney(money) >= total; }
    static uint64_t calcMaxBuyCount(int money, uint32_t price) { return price == 0 ? 0 : GetOwnMoney(money) / price; }

    // --- For controls that name goods by their place on a page of six. Pages count from 1. ---
    uint32_t PropPrice() const { return m_PropPrice; }
    void SetPropPrice(uint32_t price) { m_PropPrice = price; }
    int PageValue() const { return m_PageValue; }
    void SetPageValue(int page) { m_PageValue = page; }

private:
    using Good = XShopSystemUI::Good;

    void ReadRefreshStoreConfig(int classType);
    const Good* OnPage(int place) const;

    int MaxCount() const;
    int AsManyAsPossible() const;
    bool TellsSoldOut() const;                               // if the chosen good is
    const uint32_t* LeftOf(const XCfgShopItem& offer) const; // as the server told; none without a limit
    int CapByLimit(int64_t count) const;

    void OnOpens(int panel);
    void OnAskedFromOutside(int evt, Arguments args);
    void OnLabelChange(int evt, Arguments args);
    void LabelChangeOtherUI(int evt, Arguments args);
    void OnLoadItemLimitData();
    void OnMoney(int, Arguments) { SetBuyCount(m_BuyCount); } // he may be able to pay now, or no longer
    void OnBuyCountAdd(int evt, Arguments args);
    void OnBuyCountSub(int evt, Arguments args);
    void OnMaxBuyItem();
    void OnRequestBuyItem();
    void OnCloseBuyDetail();
    void OnChongZhi();
    void OnDressTryOnOff(int place);
    void OnItemBuy(int place);

    std::vector<Good> m_refreshstore;   // in the list, from the top
    Good refreshItem{nullptr, nullptr}; // the chosen one; what is bought
    int m_itemIndex = -1;               // its place
    int m_CurLabel = -1;
    int m_BuyCount = 1;
    uint32_t m_PropPrice = 0;
    int m_PageValue = 0;
    int ItemNumber = -1; // on the page
    // Whoever opened the mall last wants to see that class or that label of it, and it still loads.
    std::optional<int> m_awaitedClass, m_awaitedLabel;
    Listening m_listening;
};

} // namespace client
