// A trade with another player, as the server tells it. Each step of the player is a request; what both have laid down
// changes only with the answers, and what is shown here are copies: the things stay in the bag until the trade is done.
//
// The trade ends with the window, however that is closed.
#pragma once

#include "client/features/trade/exchange/XDealSystemUI.h"
#include "client/slots/ShowSlots.h"
#include "client/ui/XUICtrlTemplate.h"
#include "tables/eMoneyType.h"

namespace client {

class XUTDealSystem : public Controller<XDealSystemUI> {
    DESCRIBED(XUTDealSystem, XUICtrlTemplate)

public:
    using Item = std::shared_ptr<XUserItem>;
    using Items = std::vector<Item>;

    static const std::vector<std::string> m_moneyIcon; // by eMoneyType

    XUTDealSystem();

    void Init() override;
    void OnHide() override;
    void OnDestroy() override;

private:
    // --- The course of the trade ---
    void onStartDeal(uint64_t handle, const std::string& name, int level);
    void onShowDealWin();
    void onLockStateChange(bool isMine, bool isCustom);
    void onConfirmDeal(bool isConfirmed);
    void onEnd();
    void Clear();
    void Cancel();

    // --- Things ---
    void onItemTipShow(const Item& item, ETips_BtnType buttons);
    void ChangeCount(int count);
    void onAddDealItem(const Item& item);
    void onMyselfAddDealItem(bool isDone, uint64_t series, uint16_t count);
    void onMyselfDeleteDealItem(bool isDone, uint64_t series);
    void onCustomAddDealItem(const Item& item);
    void onCustomDeleteDealItem(const Item& item);
    void onItemSelected(int, Arguments args);
    void DrawItems();
    void MarkSelected();

    // --- Money ---
    void onChangeDealMoney(int money);
    void onClickInputNumBtn(int key);
    void onInputConfirm();
    void onChangeDealMoneyBack(bool isDone, uint32_t count, uint8_t money);
    void onCustomChangeDealMoney(uint32_t count, uint8_t money);

    std::array<XItemActionIcon, XDealSystemUI::MAX_DEAL_BAG_COUNT> DealBagActionIcon;
    std::array<XItemActionIcon, XDealSystemUI::MAX_DEAL_ITEM_COUNT> CustomItemsActionIcon, MyItemsActionIcon;
    Items m_bagItemList; // what he could still lay down
    Items m_customDealItemList, m_myselfDealItemList;
    Item m_clickedUserItem;          // whose tip was opened last
    uint16_t m_addDealItemCount = 1; // how many of it he lays down
    Item m_selectedItem;
    ETips_BtnType m_selectedButtons = ETips_BtnType::Null; // tells on which side it lies

    int m_changeMoneyType = 0; // an eMoneyType; 0 before he has chosen one
    uint64_t m_inputMoneyNum = 0;
    uint32_t m_myTotalMoney = 0;

    bool m_isTrading = false; // until the server ends it or the player leaves
    std::string m_customName;
    uint64_t m_customHandle = 0;
    bool m_myselfIsLock = false, m_customIsLock = false;
};

} // namespace client
