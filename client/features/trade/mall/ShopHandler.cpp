// What the game server says about what the player has bought in the game.
#include "client/core/XEventManager.h"
#include "client/features/trade/mall/XShopSystemManager.h"
#include "protocol/Misc.h"

namespace client {

namespace {

const Hear<SShopSystemSIsBuyStoreItemSuccess> g_bought([](const SShopSystemSIsBuyStoreItemSuccess& message) {
    XShopSystemManager::SP().EndPurchase();
    if (message.isSuccess == 1)
        SendEvent(EEvent::Shop_BuyItemResult, int{message.itemId}, message.nCount);
});
const Hear<SMiscRequestMysticShop> g_mysticShop([](const auto& message) {
    SendEvent(EEvent::CombineSheMiShop, message);
});

} // namespace

} // namespace client
