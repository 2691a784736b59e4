// The publishing platform: who is signed in there, what it is told of him, and its pages.
#pragma once

#include <cstdint>
#include <string>

#include "client/core/Question.h"

namespace client {

struct PlatformExtraGameData;
struct PlatformSocialData;

namespace ask {

// Who is signed in, and where.
struct Login {
    uint32_t actorId = 0;
    int32_t actorLevel = 0;
    std::string accountName;
    std::string sdkUsername; // the platform's name for the account
    int32_t serverId = 0;
    std::string serverName;
};
inline constinit Question<Login()> login{"login"};

// What orders and the customer service are told of the main player.
struct Customer {
    std::string name;
    int32_t level = 0;
    int32_t vipLevel = 0;
    int32_t ingots = 0;
    int32_t battlePower = 0;
};
inline constinit Question<Customer()> customer{"customer"};

inline constinit Question<bool(const std::string& page)> hasPlatformPage{"hasPlatformPage"};
inline constinit Question<void(const PlatformSocialData& page)> openPlatformPage{"openPlatformPage"};
inline constinit Question<void(const PlatformExtraGameData& customer)> openCustomerService{"openCustomerService"};

} // namespace ask

} // namespace client
