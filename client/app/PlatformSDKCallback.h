// Hears what the publisher's platform says: it calls the methods of the scene object "(platform_callback)" by name.
#pragma once

#include <optional>
#include <string>

#include "client/app/PlatformSDKInterface.h"
#include "engine/objects/Component.h"

namespace client {

struct PlatformPhoneInfoResult {
    std::string model, release, imei, ip, mac, brand, phonenumber, packName, channelID, sdkAppId, isIos;

    // What servers are told when the platform says nothing.
    static PlatformPhoneInfoResult Unknown();
};

class PlatformSDKCallback : public Component {
    DESCRIBED(PlatformSDKCallback, Component)

public:
    static constexpr const char* objectName = "(platform_callback)";

    // Makes the object at the first call; it survives scene loads.
    static PlatformSDKCallback& InitCallback();

    void OnInitSuc();
    void OnLoginSuc(const std::string& json);
    void OnGamePopExitDialog();
    void OnLogout();
    void OnSwitchLogin();
    void OnPaySuc(const std::string&) {} // the game server tells it, too
    void OnCallbackData(const std::string& json);

    // None when the platform says nothing that can be read.
    static std::optional<PlatformPhoneInfoResult> GetPhoneInfo();
    static std::optional<PlatformPhoneInfoResult> parsePhoneInfoResult(const std::optional<std::string>& json);
    static std::optional<PlatformLoginResult> parseLoginResult(const std::string& json);

private:
    static inline Ref<PlatformSDKCallback> _instance;
};

} // namespace client
