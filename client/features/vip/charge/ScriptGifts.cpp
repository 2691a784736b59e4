// Gifts that scripts sell for real money.
#include "client/core/ask/Notices.h"
#include "client/core/Helper.h"
#include "client/features/vip/charge/Products.h"
#include "client/features/vip/charge/Purchase.h"
#include "client/resources/start/AppLoader.h"
#include "client/script/Offer.h"
#include "client/toolbox/CoroutineManager.h"
#include "engine/base/Numbers.h"

namespace client {

namespace {

constexpr int closedText = 3390, unknownGiftText = 14680;

// With the price as a number where that is usual, else as a text.
PlatformPayParams OrderOf(const InitPhpCharge& gift) {
    // MakeOrder leaves both prices open and just one is filled: "30" becomes the number 30 in the
    // Chinese edition, while elsewhere "4.99" stays a text.
    PlatformPayParams order = MakeOrder(gift);
    if (!AppLoader::IsChinese())
        order.FloatPrice = gift.ChargePrice;
    else if (std::optional<int32_t> price = ParseNumber<int32_t>(gift.ChargePrice))
        order.price = *price;
    else
        throw ValueError("the price of " + gift.ChargeShopID + " is no whole number");
    Helper::Log("data.productId    " + order.productId);
    if (AppLoader::IsChinese())
        Helper::Log("data.price    " + NumberToText(order.price));
    else
        Helper::Log("data.FloatPrice    " + order.FloatPrice);
    return order;
}

// One Purchase spans both the fetching of the list and the payment. The slot is thus taken before
// the first request, so a second tap during the fetch is turned away, and both requests share one
// time limit.
Routine BuyGift(int chargeType) {
    if (!AppLoader::m_useSdk || AppLoader::m_closepay) {
        Tell(ENotice_Type::ENoitce_Type_CenterTip, closedText);
        co_return;
    }
    Purchase purchase;
    if (!purchase.IsGoingOn())
        co_return Purchase::TellBusy();
    std::string address = ProductsAddress(AppLoader::m_PayType + "2");
    Helper::Log("GetPhpProductFilepath 请求的网址是：" + address);
    WebRequest request({.address = address});
    co_await purchase.AnswerTo(request);
    if (!purchase.IsGoingOn())
        co_return;
    if (!request.Error().empty() || request.Text().empty()) {
        Helper::Log("GetPhpProductFilepath:web.error is null or empty " + request.Error());
        co_return purchase.Refuse();
    }
    std::optional<std::vector<InitPhpCharge>> products = ReadProducts(request.Text());
    if (!products) {
        Helper::Log("jsonParsed is Null or Empty");
        co_return purchase.Refuse();
    }
    // Finds the first product of that type. The iterator points into the list, which must
    // therefore live until the order has been made.
    auto gift = std::ranges::find(*products, chargeType, &InitPhpCharge::m_nChargeType);
    if (gift == products->end()) {
        // Refuse isn't used here, as it would show a different text; the destructor frees the slot
        // on return.
        Tell(ENotice_Type::ENoitce_Type_CenterTip, unknownGiftText);
        co_return;
    }
    // This throws when a price that must be a whole number isn't one. Leaving the routine that way
    // destroys the purchase, so the next one can begin.
    PlatformPayParams order = OrderOf(*gift);
    Helper::Log("ReqOrder  data is finish");
    co_await purchase.Pay(std::move(order));
}

// The first offer returns the routine, so that its caller can wait for the end; the second starts
// it by itself and returns at once.
const Offer<LuaStaticTools::RealPayBuyGift> g_makePurchase([](int chargeType) { return BuyGift(chargeType); });
const Offer<LuaStaticTools::PayBuyGift> g_purchase([](int chargeType) {
    CoroutineManager::StartCoroutine(BuyGift(chargeType));
});

} // namespace

} // namespace client
