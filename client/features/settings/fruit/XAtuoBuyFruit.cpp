#include "client/features/settings/fruit/XAtuoBuyFruit.h"

#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/slots/ItemFunc.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/objects/Frame.h"
#include "protocol/ShopSystem.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgShopItem.h"

namespace client {

namespace {

// Seconds. The server needs some to bring what was bought, and to take an effect away.
constexpr double betweenChecks = 0.5, betweenLooks = 5, afterPurchase = 15, beforeMeal = 6;

} // namespace

XAtuoBuyFruit::XAtuoBuyFruit() {
    XEventManager::SP().AddHandler(Unpacked(this, &XAtuoBuyFruit::OnBagInit), {EEvent::Bag_DataInit});
}

void XAtuoBuyFruit::OnBagInit() {
    m_lastBuyTime = m_lastUseTime = 0;
    m_hasInitBag = true;
}

bool XAtuoBuyFruit::HasBuff() const {
    const XMainPlayer* player = XMainPlayer::Get();
    return player && player->BuffOper().GetBuff(FruitBuffId);
}

std::shared_ptr<XUserItem> XAtuoBuyFruit::Fruit() const {
    return OwnItems().GetItemByID(FruitCfgId);
}

void XAtuoBuyFruit::AutoBuy() {
    const XMainPlayer* player = XMainPlayer::Get();
    bool isTime = m_hasInitBag && Frame::Time() - m_lastBuyTime >= m_MinInterval;
    if (!player || !isTime || HasBuff() || Fruit() || OwnItems().GetEmptyPosNum(XItemManager::Bag) < 1)
        return;
    const XCfgItem* fruit = XCfgItemMgr::SP().GetConfig(FruitCfgId);
    const XCfgShopItem* offer = XCfgShopItemMgr::SP().GetConfig(FruitShopId);
    if (!fruit || !offer || !XUtil::IsFunctionOpen(fruit->UseCircle(), fruit->UseLevel()))
        return;
    if (player->BindCoin() < int64_t{offer->Price()} * fruit->PileAmount())
        return;
    m_lastBuyTime = Frame::Time();
    ShopSystemFunction::BuyItemFromStore(FruitShopId, fruit->PileAmount());
}

Routine XAtuoBuyFruit::AutoUseFruit() {
    while (m_hasInitBag) {
        co_await Seconds(betweenChecks);
        if (Frame::Time() - m_lastUseTime <= betweenLooks)
            continue;
        if (HasBuff()) {
            m_lastUseTime = Frame::Time();
            continue;
        }
        if (!m_hasInitBag || !Fruit() || Frame::Time() - m_lastBuyTime <= afterPurchase)
            continue;
        co_await Seconds(beforeMeal);
        if (!m_hasInitBag || !Fruit() || HasBuff())
            continue;
        ItemFunc::UseItem(Fruit(), 1);
        m_lastUseTime = Frame::Time();
    }
}

void XAtuoBuyFruit::StartToUse() {
    if (!m_eats.IsRunning())
        m_eats = CoroutineManager::StartCoroutine(AutoUseFruit());
}

DESCRIBE(XAtuoBuyFruit) {
    METHOD(Sp);
    FIELD(FruitCfgId);
    FIELD(FruitShopId);
    FIELD(FruitBuffId);
    METHOD(OnBagInit);
    METHOD(Reset);
    METHOD(AutoBuy);
    self.Method<&XAtuoBuyFruit::StartToUse>("AutoUseFruit"); // scripts can't run a routine
    METHOD(EndUse);
}

} // namespace client
