// What the client asks of the publisher's account and payment platform. It answers later, through PlatformSDKCallback.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "client/core/Prelude.h"
#include "client/script/PlatformRecords.h"
#include "engine/data/Json.h"
#include "engine/objects/Callback.h"

namespace client {

// What the platform says about a login.
struct PlatformLoginResult {
    bool isSuc = false;
    bool isSwitchAccount = false;
    std::string userID, sdkUserID, username, sdkUsername;
    std::string token; // a secret: never written anywhere
    std::string tpUid, spid;
};

class PlatformSDKInterface : public Object {
    DESCRIBED(PlatformSDKInterface, Object)

public:
    static PlatformSDKInterface& Instance();

    // Sets of parameters for GetParamInfo.
    static constexpr int PARAM_ELECTRIC = 1;
    static constexpr int PARAM_MENIFECT = 2;
    static constexpr int PARAM_GET_PHONEINFO = 3;
    static constexpr int PARAM_POST_PHONEINFO = 4;

    // What the login window does when the platform answers; one each.
    Callback<void()> OnInitSuc;
    Callback<void(const PlatformLoginResult& result)> OnLoginSuc;
    Callback<void()> OnLogout;
    Callback<void()> OnMessageBoxLogout;

    virtual void Init() = 0;
    virtual void Login() = 0;
    virtual void LoginCustom(const std::string& customData) = 0;
    virtual void SwitchLogin() = 0;
    // These three are false when the platform has no way for it; then nothing happens.
    virtual bool Logout() = 0;
    virtual bool ShowAccountCenter() = 0;
    virtual bool SDKExit() = 0;
    virtual void SubmitGameData(const PlatformExtraGameData& data) = 0;
    virtual void Pay(const PlatformPayParams& order) = 0;
    virtual bool IsSupportExit() = 0;
    virtual bool IsSupportAccountCenter() = 0;
    virtual bool IsSupportLogout() = 0;
    virtual bool HasNotch() = 0;
    virtual void openActivity(const std::string& funName) = 0;
    virtual void openActivity(const PlatformSocialData& page) = 0;
    virtual bool isSupportChannelsAPI(const std::string& info) = 0;
    virtual void OpenCustomerServicePage(const PlatformExtraGameData& data) = 0;
    virtual void ShowThirdActivity(const std::string& activityName) = 0;
    virtual int GetElectric() = 0; // percent
    // None when the platform says nothing. Surplus keys or values are left out.
    virtual std::optional<std::string> GetParamInfo(int type, const std::vector<std::string>& keys,
                                                    const std::vector<Json>& values) = 0;

    // Reports a value that only rises, such as the level. An equal one is reported again, a lower one is not.
    virtual void SDKCaiJiInfo(int type, int value, const std::string& strValue);
    void ClearLastTypeData() { LastTypeData.clear(); }

private:
    std::map<int, int> LastTypeData; // by type
};

// Calls the methods of the phone's activity. Without one nothing happens, and questions get false, 0 or none.
class SDKInterfaceAndroid : public PlatformSDKInterface {
    DESCRIBED(SDKInterfaceAndroid, PlatformSDKInterface)

public:
    void Init() override {}
    void Login() override;
    void LoginCustom(const std::string& customData) override;
    void SwitchLogin() override;
    bool Logout() override;
    bool ShowAccountCenter() override;
    bool SDKExit() override;
    void SubmitGameData(const PlatformExtraGameData& data) override;
    void Pay(const PlatformPayParams& order) override;
    bool IsSupportExit() override;
    bool IsSupportAccountCenter() override;
    bool IsSupportLogout() override;
    bool HasNotch() override;
    void openActivity(const std::string& funName) override;
    void openActivity(const PlatformSocialData& page) override;
    bool isSupportChannelsAPI(const std::string& info) override;
    void OpenCustomerServicePage(const PlatformExtraGameData& data) override;
    void ShowThirdActivity(const std::string& activityName) override;
    int GetElectric() override;
    std::optional<std::string> GetParamInfo(int type, const std::vector<std::string>& keys,
                                            const std::vector<Json>& values) override;
};

// For builds without a platform: there is nothing to sign in to, and all that is asked for counts as done.
class SDKInterfaceDefault : public PlatformSDKInterface {
    DESCRIBED(SDKInterfaceDefault, PlatformSDKInterface)

public:
    void Init() override {}
    void Login() override {}
    void LoginCustom(const std::string&) override {}
    void SwitchLogin() override {}
    bool Logout() override { return true; }
    bool ShowAccountCenter() override { return true; }
    bool SDKExit() override { return true; }
    void SubmitGameData(const PlatformExtraGameData&) override {}
    void Pay(const PlatformPayParams&) override {}
    bool IsSupportExit() override { return true; }
    bool IsSupportAccountCenter() override { return true; }
    bool IsSupportLogout() override { return true; }
    bool HasNotch() override { return false; }
    void openActivity(const std::string&) override {}
    void openActivity(const PlatformSocialData&) override {}
    bool isSupportChannelsAPI(const std::string&) override { return false; }
    void OpenCustomerServicePage(const PlatformExtraGameData&) override {}
    void ShowThirdActivity(const std::string&) override {}
    int GetElectric() override { return 100; }
    std::optional<std::string> GetParamInfo(int, const std::vector<std::string>&, const std::vector<Json>&) override;
};

} // namespace client
