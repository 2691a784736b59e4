/*
 * Turns a character's record into the JSON that the platform receives, fills a phone record for
 * when nothing is known, and lists the fields of two records by name.
 */
#include "client/app/PlatformRecords.h"

namespace client {

Json PlatformExtraGameData::ToJson() const {
    // Each key is spelled like its field. A field added to the struct reaches the platform only
    // when it is added here, too.
    return Json::Object({{"dataType", dataType},
                         {"roleID", roleID},
                         {"roleName", roleName},
                         {"roleLevel", roleLevel},
                         {"serverID", serverID},
                         {"serverName", serverName},
                         {"moneyNum", moneyNum},
                         {"alisServerID", alisServerID},
                         {"auxId", auxId},
                         {"dataTypeValue", dataTypeValue},
                         {"partyName", partyName},
                         {"roleCreateTime", roleCreateTime},
                         {"roleLevelUpTime", roleLevelUpTime}});
}

PlatformPhoneInfoResult PlatformPhoneInfoResult::Unknown() {
    PlatformPhoneInfoResult phone;
    // Goes through pointers to the fields, isIos among them because it is a text as well; a field
    // left off this list would stay empty.
    for (std::string* field : {&phone.model, &phone.release, &phone.imei, &phone.ip, &phone.mac, &phone.brand,
                               &phone.phonenumber, &phone.packName, &phone.channelID, &phone.sdkAppId, &phone.isIos})
        *field = "ignore";
    return phone;
}

// Wider than ToJson: VipLevel and Power, for instance, can be reached by name here but are not
// sent.
DESCRIBE(PlatformExtraGameData) {
    FIELD(dataType);
    FIELD(roleID);
    FIELD(roleName);
    FIELD(roleLevel);
    FIELD(serverID);
    FIELD(alisServerID);
    FIELD(VipLevel);
    FIELD(serverName);
    FIELD(moneyNum);
    FIELD(dataTypeValue);
    FIELD(Gender);
    FIELD(Professionid);
    FIELD(Profession);
    FIELD(Power);
    FIELD(Partyid);
    FIELD(partyName);
    FIELD(Partyroleid);
    FIELD(Partyrolename);
    FIELD(roleCreateTime);
    FIELD(roleLevelUpTime);
    FIELD(auxId);
    FIELD(data_id);
    FIELD(data_name);
}

DESCRIBE(PlatformSocialData) {
    FIELD(type);
    FIELD(id);
    FIELD(content);
}

} // namespace client
