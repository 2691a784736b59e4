/*
 * Turns the web gate's JSON list of goods into InitPhpCharge records, and one such record into an
 * order for the platform. A caller fetches ProductsAddress, hands the answer to ReadProducts,
 * picks a product and passes it to MakeOrder. That last step adds who is buying, which it gets
 * from the login and from the customer answer registered here. Nothing is remembered between
 * calls, so each order shows the player as they are at that moment.
 */
#include "client/features/vip/charge/Products.h"

#include "client/core/Helper.h"
#include "client/resources/start/AppLoader.h"
#include "client/script/Platform.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/Numbers.h"
#include "engine/data/Json.h"
#include "engine/data/Url.h"

namespace client {

namespace {

// All values of the list are texts; others count as absent.
std::string TextOf(const Json& product, std::string_view name) {
    return product[name].IsText() ? product[name].ToText() : std::string();
}

// None when it is no number; what is missing is 0.
std::optional<int32_t> NumberOf(const Json& product, std::string_view name) {
    std::string text = TextOf(product, name);
    // The 0 becomes an optional that holds 0, so an absent value differs from a failed parse. "15"
    // gives 15, "abc" gives none, and a bare 15 without quotes counts as absent and gives 0.
    return text.empty() ? 0 : ParseNumber<int32_t>(text);
}

// The texts are read first, so that the log can name the product by its ChargeShopID when one of
// its numbers is bad.
std::optional<InitPhpCharge> ReadProduct(const Json& product) {
    InitPhpCharge read;
    read.ChargeShopID = TextOf(product, "ChargeShopID");
    read.ChargeProductName = TextOf(product, "ChargeProductName");
    read.ChargeProductDesc = TextOf(product, "ChargeProductDesc");
    read.ChargePrice = TextOf(product, "ChargePrice");
    read.ChargeExtension = TextOf(product, "ChargeExtension");
    struct Number {
        const char* name;
        int InitPhpCharge::*field;
    };
    // Pairs each key of the gate with the member it fills, so one loop can parse and check them
    // alike. Keys and members may differ in name: GiftContentCfg goes to ChargeGiftItemConfig. A
    // further number needs only a row here.
    constexpr Number numbers[] = {{"ChargeType", &InitPhpCharge::m_nChargeType},
                                  {"ChargeBuyNum", &InitPhpCharge::ChargeBuyNum},
                                  {"InitChargeAchieveID", &InitPhpCharge::InitChargeAchieveID},
                                  {"InitChargeRewardType", &InitPhpCharge::InitChargeRewardType},
                                  {"InitChargeReward", &InitPhpCharge::InitChargeReward},
                                  {"InitChargeIcon", &InitPhpCharge::InitChargeIcon},
                                  {"InitChargeFirstChargeReward", &InitPhpCharge::InitChargeFirstChargeReward},
                                  {"GiftContentCfg", &InitPhpCharge::ChargeGiftItemConfig}};
    for (const Number& number : numbers) {
        std::optional<int32_t> value = NumberOf(product, number.name);
        // One bad number drops the whole product rather than leaving a 0 in it, which for some
        // fields has a meaning of its own: as a reward type, 0 is a gift.
        if (!value) {
            Helper::LogFormat("the product {0} is left out: its {1} is no number", read.ChargeShopID, number.name);
            return std::nullopt;
        }
        read.*number.field = *value;
    }
    return read;
}

// Before there is a player the answer is an empty customer, so those who ask need no null check,
// but may get an empty name.
const Answers g_customer(ask::customer, [] {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return ask::Customer{};
    return ask::Customer{.name = player->Name(),
                         .level = player->DynGet(EPD::PROP_CREATURE_LEVEL),
                         .vipLevel = player->DynGet(EPD::PROP_ACTOR_VIP_GRADE),
                         .ingots = player->DynGet(EPD::PROP_ACTOR_YUANBAO),
                         .battlePower = static_cast<int32_t>(player->BattlePower())};
});

} // namespace

// The gate's own path ends with a slash, too.
std::string ProductsAddress(const std::string& payType) {
    return AppLoader::m_phpGatePath + "/product.php?project=vkrt&language=" + EscapeUrl(AppLoader::m_language) +
           "&platform=Android&paytype=" + EscapeUrl(payType);
}

std::optional<std::vector<InitPhpCharge>> ReadProducts(std::string_view answer) {
    std::optional<Json> list = ReadJson(answer);
    // None means that the answer can't be used at all. An object whose products are all left out
    // still gives a list, an empty one, and callers treat the two differently.
    if (!list || !list->IsObject())
        return std::nullopt;
    std::vector<InitPhpCharge> products;
    for (const Json& product : (*list)["InitPhpCharge"].Items()) {
        // The gate's order is kept, which decides which of two products with the same type a
        // search from the front finds.
        if (std::optional<InitPhpCharge> read = ReadProduct(product))
            products.push_back(std::move(*read));
    }
    return products;
}

// Copies all it needs, so the product may go away afterwards. Besides the price, orderID stays
// unset here; Purchase::Pay fills it in once the gate has given a number.
PlatformPayParams MakeOrder(const InitPhpCharge& product) {
    PlatformPayParams order;
    order.productId = product.ChargeShopID;
    order.productName = product.ChargeProductName;
    order.productDesc = product.ChargeProductDesc;
    order.payType = product.m_nChargeType;
    order.extension = product.ChargeExtension;
    order.buyNum = product.ChargeBuyNum;
    order.coinNum = product.InitChargeReward;

    ask::Login login = ask::login();
    ask::Customer customer = ask::customer();
    order.serverId = NumberToText(login.serverId);
    order.serverName = login.serverName;
    order.roleId = NumberToText(login.actorId);
    order.roleName = customer.name;
    order.roleLevel = customer.level;
    // The platform gets the level as a text with a letter before it: level 3 becomes "v3".
    order.vip = "v" + NumberToText(customer.vipLevel);
    order.sdkUsername = login.sdkUsername;
    // The same spid goes into the request for the order number, so gate and platform are told the
    // same one.
    order.spid = AppLoader::m_defaultSpid;
    return order;
}

} // namespace client
