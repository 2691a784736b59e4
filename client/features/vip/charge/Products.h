// What the web gate sells for real money: the charge page shows one list, scripts buy gifts out of another.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/script/PlatformRecords.h"

namespace client {

struct InitPhpCharge {
    static constexpr int gift = 0, yuanbao = 15; // InitChargeRewardType; others bring nothing special

    std::string ChargeShopID; // by which gate and platform know it
    int m_nChargeType = 0;    // by which the game server tells whether a gift is bought
    std::string ChargeProductName, ChargeProductDesc;
    std::string ChargePrice; // as it is shown
    std::string ChargeExtension;
    int ChargeBuyNum = 0;
    int InitChargeAchieveID = 0; // reached with the first purchase, which brings a bonus; 0 is none
    int InitChargeRewardType = 0;
    int InitChargeReward = 0; // yuanbao
    int InitChargeIcon = 0;
    int InitChargeFirstChargeReward = 0; // the bonus
    int ChargeGiftItemConfig = 0;        // the row of XCfgGameParam with what a gift holds; 0 is none
};

// The list for a way to pay.
std::string ProductsAddress(const std::string& payType);
// None when the answer is no list. A product with a wrong number is left out.
std::optional<std::vector<InitPhpCharge>> ReadProducts(std::string_view answer);

// All that the platform is told of a product and the player, but for the price, which the two lists tell in their own
// ways.
PlatformPayParams MakeOrder(const InitPhpCharge& product);

} // namespace client
