/*
 * Holds the fixed list of what is sold and writes it as JSON for clients. FindProduct looks up one
 * entry by its id. ListProducts picks the entries that suit a way to pay and has Describe turn
 * each into an object. The list is constant, so the span and the pointers handed out stay valid
 * throughout.
 */
#include "sandbox/web/Products.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/data/Json.h"
#include "sandbox/world/GameData.h"

namespace sandbox {

using engine::Json;

namespace {

// Gifts name their fields in order to skip yuanbao and goal, which stay 0. A gift number other
// than 0 is what tells the two kinds apart below, so yuanbao must leave it at 0.
constexpr Product products[] = {
    {"yuanbao.60", "60 yuanbao", "A handful", "0.99", 62931, 60, 2931},
    {"yuanbao.300", "300 yuanbao", "A purse", "4.99", 62932, 300, 2932},
    {"yuanbao.680", "680 yuanbao", "A heap", "9.99", 62933, 680, 2933},
    {"yuanbao.1280", "1,280 yuanbao", "A bowl", "19.99", 62934, 1280, 2934},
    {"yuanbao.3280", "3,280 yuanbao", "A box", "49.99", 62935, 3280, 2935},
    {"yuanbao.6480", "6,480 yuanbao", "A chest", "99.99", 62936, 6480, 2936},
    {.id = "gift.start",
     .name = "Starter gift",
     .description = "Starter gift",
     .price = "2",
     .picture = 62937,
     .gift = 1,
     .contents = 123},
    {.id = "gift.road",
     .name = "Traveller's gift",
     .description = "Traveller's gift",
     .price = "10",
     .picture = 62938,
     .gift = 2931,
     .contents = 2930},
};

Json Describe(const Product& product, int language) {
    // "yuanbao.300" is written with type 15 and 300 both as reward and as first reward. A gift has
    // type 0 and two zeros there; what it holds follows from its contents row.
    constexpr int yuanbaoReward = 15, giftReward = 0;
    auto number = [](int value) { return engine::NumberToText(value); };
    return Json::Object({{"ChargeShopID", product.id},
                         {"ChargeType", number(product.gift)},
                         {"ChargeProductName", GameData::Translated(product.name, {}, language)},
                         {"ChargeProductDesc", GameData::Translated(product.description, {}, language)},
                         {"ChargePrice", product.price},
                         {"ChargeExtension", ""},
                         {"ChargeBuyNum", "1"},
                         {"InitChargeAchieveID", number(product.goal)},
                         {"InitChargeRewardType", number(product.gift != 0 ? giftReward : yuanbaoReward)},
                         {"InitChargeReward", number(product.yuanbao)},
                         {"InitChargeIcon", number(product.picture)},
                         {"InitChargeFirstChargeReward", number(product.yuanbao)},
                         {"GiftContentCfg", number(product.contents)}});
}

} // namespace

std::span<const Product> Products() {
    return products;
}

const Product* FindProduct(std::string_view id) {
    auto found = std::ranges::find(products, id, [](const Product& product) { return std::string_view(product.id); });
    // Turns the end of the list into null, so callers must check before they use it.
    return found == std::end(products) ? nullptr : found;
}

std::string ListProducts(std::string_view payType, int language) {
    Json list = Json::List();
    for (const Product& product : products) {
        // Gifts are listed for each way to pay, yuanbao only where it doesn't end with 2: "12"
        // gets the two gifts, "11" or an empty text gets all eight.
        if (product.gift != 0 || !payType.ends_with('2'))
            list.Add(Describe(product, language));
    }
    return Json::Object({{"InitPhpCharge", list}}).Write();
}

} // namespace sandbox
