/*
 * Sells goods of the shop table. A request names a row and a count; the purchase checks limit,
 * level and money, hands over the item and takes the price. The client hears whether it worked,
 * but an ID without a row gets no answer.
 */
#include "protocol/ShopSystem.h"
#include "sandbox/systems/Belongings.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgShopItem.h"

namespace sandbox {

namespace {

using namespace client;

bool Buy(Session& session, const XCfgShopItem& goods, int count) {
    Player& player = *session.player;
    // A limit of 0 means that any count from 1 on may be bought.
    int limit = static_cast<int>(goods.SingleBuyLimit());
    if (count < 1 || (limit > 0 && count > limit) || player.level < static_cast<int>(goods.NeedLevel()))
        return false;
    // Widened before the multiplication, so that a high price times a large count doesn't overflow
    // an int.
    int64_t price = static_cast<int64_t>(goods.Price()) * count;
    const int64_t* purse = player.Kept().Money(goods.Type());
    if (!purse || *purse < price) {
        session.IsTold("You have too little money for that.");
        return false;
    }
    // The order matters: Pay runs only after Give has succeeded, so goods that can't be handed
    // over cost nothing.
    return session.world.Give(player, goods.Item(), count, goods.Bind() != 0) && Pay(session, goods.Type(), price);
}

const Request<CShopSystemBuyItemFromStore> g_buy([](Session& session, const CShopSystemBuyItemFromStore& request) {
    const XCfgShopItem* goods = XCfgShopItemMgr::SP().GetConfig(request.ID);
    if (!goods)
        return;
    bool isBought = Buy(session, *goods, request.count);
    session.Send(SShopSystemSIsBuyStoreItemSuccess{
        .itemId = static_cast<uint16_t>(goods->Item()), .isSuccess = isBought, .nCount = request.count});
});

} // namespace

} // namespace sandbox
