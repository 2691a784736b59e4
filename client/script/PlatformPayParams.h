// One order of a player with real money, as scripts fill it in and the publisher's platform gets it.
#pragma once

#include <string>

#include "client/core/Prelude.h"
#include "engine/objects/Class.h"

namespace client {

struct PlatformPayParams {
    std::string productId, productName, productDesc;
    int price = 0;          // 0 when it is no whole number
    std::string FloatPrice; // as the product list writes it
    int buyNum = 0;
    int coinNum = 0; // of the game's currency that it brings
    std::string serverId, serverName;
    std::string roleId, roleName;
    int roleLevel = 0;
    std::string vip;     // "v" and the level
    std::string orderID; // from the order service
    std::string extension;
    int payType = 0;
    std::string sdkUsername, spid;

    static void Describe(ClassBuilder<PlatformPayParams>& self);
};

} // namespace client
