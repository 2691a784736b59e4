// Gifts that scripts sell, the platform's pages, and what they ask of the build's settings.
#include "client/core/Helper.h"
#include "client/resources/start/AppLoader.h"
#include "client/script/Offer.h"
#include "client/script/PlatformRecords.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "engine/base/Numbers.h"
#include "engine/data/Json.h"
#include "engine/data/Url.h"
#include "engine/web/WebRequest.h"

namespace client {

namespace {

constexpr int closedText = 3390;
constexpr int unknownGiftText = 14680;

void ShowTip(int textId) {
    ask::centerTip(std::string(XStringManager::SP().GetString(textId)));
}

std::string ProductList() {
    std::string gate = AppLoader::m_phpGatePath;
    if (gate.ends_with('/'))
        gate.pop_back();
    return gate + "/product.php?project=vkrt&language=" + EscapeUrl(AppLoader::m_language) +
           "&platform=Android&paytype=" + EscapeUrl(AppLoader::m_PayType + "2");
}

// All values of the list are texts; others count as absent.
std::string TextOf(const Json& product, std::string_view name) {
    return product[name].IsText() ? product[name].ToText() : std::string();
}

int32_t NumberOf(const Json& product, std::string_view name) {
    std::string text = TextOf(product, name);
    std::optional<int32_t> number = text.empty() ? 0 : ParseNumber<int32_t>(text);
    if (!number)
        throw ValueError(std::string(name) + " of the product list is no number: " + text);
    return *number;
}

PlatformPayParams OrderFor(const Json& product, int chargeType) {
    PlatformPayParams order;
    order.productId = TextOf(product, "ChargeShopID");
    order.productName = TextOf(product, "ChargeProductName");
    order.productDesc = TextOf(product, "ChargeProductDesc");
    if (!AppLoader::IsChinese())
        order.FloatPrice = TextOf(product, "ChargePrice");
    else if (std::optional<int32_t> price = ParseNumber<int32_t>(TextOf(product, "ChargePrice")))
        order.price = *price;
    else
        throw ValueError("the price of " + order.productId + " is no whole number");
    order.payType = chargeType;
    order.buyNum = NumberOf(product, "ChargeBuyNum");
    order.extension = TextOf(product, "ChargeExtension");
    order.coinNum = NumberOf(product, "InitChargeReward");

    ask::Login login = ask::login();
    ask::Customer customer = ask::customer();
    order.serverId = NumberToText(login.serverId);
    order.serverName = login.serverName;
    order.roleId = NumberToText(login.actorId);
    order.roleName = customer.name;
    order.roleLevel = customer.level;
    order.vip = "v" + NumberToText(customer.vipLevel);
    order.sdkUsername = login.sdkUsername;
    order.spid = AppLoader::m_defaultSpid;
    return order;
}

Routine BuyGift(int chargeType) {
    if (!AppLoader::m_useSdk || AppLoader::m_closepay) {
        ShowTip(closedText);
        co_return;
    }
    std::string address = ProductList();
    Helper::Log("GetPhpProductFilepath 请求的网址是：" + address);
    WebRequest request({.address = address});
    co_await request;
    if (!request.Error().empty() || request.Text().empty()) {
        Helper::Log("GetPhpProductFilepath:web.error is null or empty " + request.Error());
        co_return;
    }
    std::optional<Json> answer = ReadJson(request.Text());
    if (!answer || !answer->IsObject()) {
        Helper::Log("jsonParsed is Null or Empty");
        co_return;
    }
    for (const Json& product : (*answer)["InitPhpCharge"].Items()) {
        std::string type = TextOf(product, "ChargeType");
        if ((type.empty() ? 0 : ParseNumber<int32_t>(type)) != chargeType)
            continue;
        PlatformPayParams order = OrderFor(product, chargeType);
        Helper::Log("data.productId    " + order.productId);
        if (AppLoader::IsChinese())
            Helper::Log("data.price    " + NumberToText(order.price));
        else
            Helper::Log("data.FloatPrice    " + order.FloatPrice);
        Helper::Log("ReqOrder  data is finish");
        ask::placeOrder(order);
        co_return;
    }
    ShowTip(unknownGiftText);
}

const Offer<LuaStaticTools::RealPayBuyGift> g_makePurchase([](int chargeType) { return BuyGift(chargeType); });
const Offer<LuaStaticTools::PayBuyGift> g_purchase([](int chargeType) {
    CoroutineManager::StartCoroutine(BuyGift(chargeType));
});

const Offer<LuaStaticTools::OpenActivity> g_page([](const std::string& type, const std::string& content) {
    ask::openPlatformPage({.type = type, .id = {}, .content = content});
});

const Offer<LuaStaticTools::OpenCustomerServicePage> g_customerService([] {
    ask::Login login = ask::login();
    ask::Customer customer = ask::customer();
    PlatformExtraGameData data;
    data.roleID = NumberToText(login.actorId);
    data.roleLevel = NumberToText(login.actorLevel);
    data.roleName = login.accountName; // the service looks players up by their accounts
    data.serverID = login.serverId;
    data.serverName = login.serverName;
    data.moneyNum = customer.ingots;
    data.Power = customer.battlePower;
    data.VipLevel = customer.vipLevel;
    ask::openCustomerService(data);
});

const Offer<LuaStaticTools::IsSupportChannelsAPI> g_hasPage([](const std::string& page) {
    return ask::hasPlatformPage(page);
});

const Offer<LuaStaticTools::LuaIsChinese> g_chinese([] { return AppLoader::IsChinese(); });
const Offer<LuaStaticTools::LuaIsKorean> g_korean([] { return AppLoader::IsKorean(); });
const Offer<LuaStaticTools::LuaIsGangTai> g_gangTai([] { return AppLoader::IsGangTai(); });
const Offer<LuaStaticTools::LuaMlanguage> g_language([] { return AppLoader::m_language; });

} // namespace

DESCRIBE(PlatformPayParams) {
    self.Constructor<>();
    FIELD(productId);
    FIELD(productName);
    FIELD(productDesc);
    FIELD(price);
    FIELD(FloatPrice);
    FIELD(buyNum);
    FIELD(coinNum);
    FIELD(serverId);
    FIELD(serverName);
    FIELD(roleId);
    FIELD(roleName);
    FIELD(roleLevel);
    FIELD(vip);
    FIELD(orderID);
    FIELD(extension);
    FIELD(payType);
    FIELD(sdkUsername);
    FIELD(spid);
}

} // namespace client
