// What passes between the client and the publisher's platform.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "client/core/Prelude.h"
#include "engine/data/Json.h"
#include "engine/objects/Class.h"

namespace client {

// A character, and what happened to it.
struct PlatformExtraGameData {
    static constexpr int TYPE_SELECT_SERVER = 1;
    static constexpr int TYPE_CREATE_ROLE = 2;
    static constexpr int TYPE_ENTER_GAME = 3;
    static constexpr int TYPE_LEVEL_UP = 4;
    static constexpr int TYPE_EXIT_GAME = 5;
    static constexpr int TYPE_PHP_STATUS = 6;
    static constexpr int TYPE_REBIRTH_CIRCLE = 11;
    static constexpr int TYPE_CHANGE_ACCOUNTS = 12;
    static constexpr int TYPE_CHANGE_ACTOR = 13;
    static constexpr int USER_PAYMENT_SUCCESS = 19;

    static constexpr int LOGIN_STATUT_CONNECT_GATE = 2;
    static constexpr int LOGIN_STATUT_CONNECT_GATE_SUCC = 3;
    static constexpr int LOGIN_STATUT_CONNECT_GATE_DISCONNECT = 4;
    static constexpr int LOGIN_STATUT_CONNECT_SEND_LOGIN_MSG = 5;
    static constexpr int LOGIN_STATUT_CONNECT_RET_MSG = 16;
    static constexpr int LOGIN_STATUT_CREATE_ACTOR = 17;
    static constexpr int LOGIN_STATUT_SEND_CREATE_ACTOR = 18;
    static constexpr int LOGIN_STATUT_START_ENTER = 21;
    static constexpr int LOGIN_STATUT_LOGIN_SUCC = 28;

    PlatformExtraGameData() = default;
    PlatformExtraGameData(int type, std::string value) : dataType(type), dataTypeValue(std::move(value)) {}

    // All that the platform gets; what stands behind it is for the client alone.
    Json ToJson() const;

    int dataType = 0;
    std::string roleID, roleName, roleLevel;
    int serverID = 0;
    std::string serverName;
    int moneyNum = 0;
    int alisServerID = 0;
    int auxId = 0;
    std::string dataTypeValue, partyName;
    uint32_t roleCreateTime = 0;
    int64_t roleLevelUpTime = 0;

    int VipLevel = 0, Professionid = 0, Power = 0, Partyroleid = 0, data_id = 0;
    std::string Gender, Profession, Partyid, Partyrolename, data_name;

    static void Describe(ClassBuilder<PlatformExtraGameData>& self);
};

struct PlatformLoginResult {
    bool isSuc = false;
    bool isSwitchAccount = false;
    std::string userID, sdkUserID, username, sdkUsername;
    std::string token; // a secret: never written anywhere
    std::string tpUid, spid;
};

struct PlatformPhoneInfoResult {
    std::string model, release, imei, ip, mac, brand, phonenumber, packName, channelID, sdkAppId, isIos;

    // What servers are told when the platform says nothing.
    static PlatformPhoneInfoResult Unknown();
};

// One of the platform's social pages.
struct PlatformSocialData {
    std::string type, id, content;

    static void Describe(ClassBuilder<PlatformSocialData>& self);
};

} // namespace client
