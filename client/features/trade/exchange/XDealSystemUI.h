// The window in which two players trade: what each of them lays down, the player's bag beside it, and boxes that ask
// how much money or how many pieces. It turns taps into events for XUTDealSystem, which knows the trade.
#pragma once

#include <array>

#include "client/slots/XActionIcon.h"
#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/inputs/Button.h"

namespace client {

// Whose money, and which.
enum class Deal_Money_type {
    dcMyselfGold = 1,
    dcMyselfDiamond = 2,
    dcCustomGold = 3,
    dcCustomDiamond = 4,
    dcCount = 5
};

// The keys of the box for money.
enum class Deal_Input_Type {
    diNumber0 = 0,
    diNumber1 = 1,
    diNumber2 = 2,
    diNumber3 = 3,
    diNumber4 = 4,
    diNumber5 = 5,
    diNumber6 = 6,
    diNumber7 = 7,
    diNumber8 = 8,
    diNumber9 = 9,
    diDelete = 10,
    diMax = 11,
    diCount = 12
};

class XDealSystemUI : public XUIBaseLogic {
    DESCRIBED(XDealSystemUI, XUIBaseLogic)

public:
    static inline bool IsOpenDealSystem = false; // while it is seen
    static constexpr int MAX_DEAL_BAG_COUNT = 20;
    static constexpr int MAX_DEAL_ITEM_COUNT = 8; // of each of the two
    static constexpr int MAX_DEAL_BAG_PAGE = 5;
    static constexpr int MAX_INPUT_BTN_COUNT = 10;

    bool Init() override;
    void Show() override;
    void Hide() override;
    void OnDestroy() override; // the game can end before the trade does

    // --- Cells, for the slots of the controller ---
    std::array<Ref<XActionIcon>, MAX_DEAL_BAG_COUNT> BagItemArray;
    std::array<Ref<XActionIcon>, MAX_DEAL_ITEM_COUNT> CustomDealItemArray, MyDealItemArray;
    // Slots take all touches of their cells for themselves; this comes after them.
    void HearSwipes();
    // A frame around what was tapped last. It hangs on the cell, or on the window without one.
    void SetItemSelectedEffect(bool isActive, SceneObject* cell, const Vector3& position);

    // --- The bag's pages ---
    int CurPageID() const { return mCurrBagPageIndex; }
    void SetCurPageID(int page);
    int MaxDealBagPage() const { return m_maxDealBagPage; }
    void SetMaxDealBagPage(int pages);
    void SetBagIsEmpty(bool isEmpty) { m_emptyBag->SetActive(isEmpty); }

    // --- The trade ---
    void SetDealTitle(const std::string& title) { m_dealTitle->SetText(title); }
    void SetCustomDealGold(const std::string& amount) { m_customGold->SetText(amount); }
    void SetCustomDealDiamond(const std::string& amount) { m_customDiamond->SetText(amount); }
    void SetMyDealGold(const std::string& amount) { m_myselfGold->SetText(amount); }
    void SetMyDealDiamond(const std::string& amount) { m_myselfDiamond->SetText(amount); }
    void SetCustomIsLockDeal(bool isLocked);
    void SetMyselfIsLockDeal(bool isLocked);

    // --- How much money ---
    void SetShowInputWin(bool isShown) { m_inputWin->SetActive(isShown); }
    void SetInputWinTitle(const std::string& title) { m_inputTitle->SetText(title); }
    // Without a name, the money's sign stays.
    void SetInputDealMoney(const std::string& amount, const std::string& icon);
    void SetInputMyMoney(const std::string& amount, const std::string& icon);

    // --- How many pieces: stands in the item tip, and comes back before that can be destroyed ---
    void SetShowGoodsCountInputPanel(bool isShown);
    void SetDealItemCount(int count) { m_itemCountLabel->SetText(std::to_string(count)); }

private:
    void WireButtons();
    template <size_t count>
    void MakeCells(SceneObject& grid, std::array<Ref<XActionIcon>, count>& cells);
    void OnSwipe(SceneObject*);
    void onLockBtn(SceneObject*);
    void ChangeDealBtnStatus();
    void OpenUp(); // as before anybody has locked

    Ref<SceneObject> m_inputWin, m_customLockPanel, m_myselfLockPanel, m_inputItemCountPanel, m_Container, m_goodsItem;
    Ref<SceneObject> m_customGrid, m_myselfGrid, m_myBagGrid, m_emptyBag;
    Ref<Sprite> m_inputDealMoneyIcon, m_inputMyMoneyIcon, SelectedEff;
    Ref<Label> m_dealTitle, m_customGold, m_customDiamond, m_myselfGold, m_myselfDiamond;
    Ref<Label> m_inputTitle, m_inputDealMoney, m_inputMyMoney, m_itemCountLabel;
    Ref<SceneObject> m_closeBtn, m_addMyselfGoldBtn, m_addMyselfDiamondBtn;
    Ref<SceneObject> m_inputConfirmBtn, m_inputCancelBtn, m_inputDeleteBtn, m_inputMaxBtn;
    Ref<SceneObject> m_addItemPanelIncreaseBtn, m_addItemPanelDecreaseBtn, m_addItemPanelMaxBtn;
    Ref<Button> m_lockBtn, m_dealBtn;

    std::array<Ref<Sprite>, MAX_DEAL_BAG_PAGE> m_pageIcon;
    std::array<Vector3, MAX_DEAL_BAG_PAGE> m_pageIconPos{}; // as the template places them
    int m_maxDealBagPage = 0, mCurrBagPageIndex = 0;
};

} // namespace client
