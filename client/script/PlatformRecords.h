// What passes between the client and the publishing platform: orders, what the platform is told of a character, and
// which of its pages shall open. Scripts can make and fill them, too.
#pragma once

#include <cstdint>
#include <string>

namespace engine {
template <class T>
class ClassBuilder;
}

namespace client {

// One order.
struct PlatformPayParams {
    std::string productId;
    std::string productName;
    std::string productDesc;
    int32_t price = 0;      // whole; 0 where the next one tells it
    std::string FloatPrice; // as the product list writes it
    int32_t buyNum = 0;
    int32_t coinNum = 0; // ingots that it brings
    std::string serverId;
    std::string serverName;
    std::string roleId;
    std::string roleName;
    int32_t roleLevel = 0;
    std::string vip; // "v3"
    std::string orderID;
    std::string extension;
    int32_t payType = 0;
    std::string sdkUsername;
    std::string spid;

    static void Describe(engine::ClassBuilder<PlatformPayParams>& self);
};

// A character, and what happened to it.
struct PlatformExtraGameData {
    // What has happened; 0 with the page of the customer service.
    static constexpr int32_t TYPE_SELECT_SERVER = 1;
    static constexpr int32_t TYPE_CREATE_ROLE = 2;
    static constexpr int32_t TYPE_ENTER_GAME = 3;
    static constexpr int32_t TYPE_LEVEL_UP = 4;
    static constexpr int32_t TYPE_EXIT_GAME = 5;
    static constexpr int32_t TYPE_PHP_STATUS = 6;
    static constexpr int32_t TYPE_REBIRTH_CIRCLE = 11;
    static constexpr int32_t TYPE_CHANGE_ACCOUNTS = 12;
    static constexpr int32_t TYPE_CHANGE_ACTOR = 13;
    static constexpr int32_t USER_PAYMENT_SUCCESS = 19;

    static constexpr int32_t LOGIN_STATUT_CONNECT_GATE = 2;
    static constexpr int32_t LOGIN_STATUT_CONNECT_GATE_SUCC = 3;
    static constexpr int32_t LOGIN_STATUT_CONNECT_GATE_DISCONNECT = 4;
    static constexpr int32_t LOGIN_STATUT_CONNECT_SEND_LOGIN_MSG = 5;
    static constexpr int32_t LOGIN_STATUT_CONNECT_RET_MSG = 16;
    static constexpr int32_t LOGIN_STATUT_CREATE_ACTOR = 17;
    static constexpr int32_t LOGIN_STATUT_SEND_CREATE_ACTOR = 18;
    static constexpr int32_t LOGIN_STATUT_START_ENTER = 21;
    static constexpr int32_t LOGIN_STATUT_LOGIN_SUCC = 28;

    int32_t dataType = 0;
    std::string roleID;
    std::string roleName;
    std::string roleLevel;
    int32_t serverID = 0;
    int32_t alisServerID = 0;
    int32_t VipLevel = 0;
    std::string serverName;
    int32_t moneyNum = 0;
    std::string dataTypeValue;
    std::string Gender;
    int32_t Professionid = 0;
    std::string Profession;
    int32_t Power = 0;
    std::string Partyid;
    std::string partyName;
    int32_t Partyroleid = 0;
    std::string Partyrolename;
    uint32_t roleCreateTime = 0;
    int64_t roleLevelUpTime = 0;
    int32_t auxId = 0;
    int32_t data_id = 0;
    std::string data_name;
};

struct PlatformSocialData {
    std::string type;
    std::string id;
    std::string content;
};

} // namespace client
