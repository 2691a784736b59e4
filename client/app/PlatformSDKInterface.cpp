/*
 * Carries the client's requests to the platform through named calls of the phone's activity, with
 * records written as JSON text. Tell is for calls without a result and Ask for those with one;
 * both cope with a missing activity and log failures, so the methods above them need no error
 * handling of their own. The file also answers questions that other parts of the client ask about
 * the login and the platform's pages.
 */
#include "client/app/PlatformSDKInterface.h"

#include <stdexcept>

#include "client/app/LoginHandlerImpl.h"
#include "client/core/Helper.h"
#include "client/script/Platform.h"
#include "engine/phone/Phone.h"

namespace client {

namespace {

void Tell(const char* method, std::vector<Value> arguments = {}) {
    // Without an activity the call is silently dropped; the caller learns neither of this nor of a
    // failure.
    if (!Phone::HasActivity())
        return;
    PhoneAnswer answer = Phone::Call(method, std::move(arguments));
    if (answer.Failed())
        Helper::LogError(answer.error);
}

// None when there is nobody to ask or the call fails.
template <class T>
std::optional<T> Ask(const char* method, std::vector<Value> arguments = {}) {
    if (!Phone::HasActivity()) {
        Helper::Log("Android-jo      null");
        return std::nullopt;
    }
    PhoneAnswer answer = Phone::Call(method, std::move(arguments));
    if (answer.Failed()) {
        Helper::LogError(answer.error);
        return std::nullopt;
    }
    return answer.value.To<T>();
}

// All that the platform learns; the record's other fields are for the client alone.
Json ToJson(const PlatformExtraGameData& data) {
    return Json::Object({{"dataType", data.dataType},
                         {"roleID", data.roleID},
                         {"roleName", data.roleName},
                         {"roleLevel", data.roleLevel},
                         {"serverID", data.serverID},
                         {"serverName", data.serverName},
                         {"moneyNum", data.moneyNum},
                         {"alisServerID", data.alisServerID},
                         {"auxId", data.auxId},
                         {"dataTypeValue", data.dataTypeValue},
                         {"partyName", data.partyName},
                         {"roleCreateTime", data.roleCreateTime},
                         {"roleLevelUpTime", data.roleLevelUpTime}});
}

Json ToJson(const PlatformPayParams& order) {
    // The keys are what the platform reads, so they have to stay as they are even if a field is
    // renamed.
    return Json::Object({{"productId", order.productId},
                         {"productName", order.productName},
                         {"productDesc", order.productDesc},
                         {"price", order.price},
                         {"FloatPrice", order.FloatPrice},
                         {"buyNum", order.buyNum},
                         {"coinNum", order.coinNum},
                         {"serverId", order.serverId},
                         {"serverName", order.serverName},
                         {"roleId", order.roleId},
                         {"roleName", order.roleName},
                         {"roleLevel", order.roleLevel},
                         {"vip", order.vip},
                         {"orderID", order.orderID},
                         {"extension", order.extension},
                         {"sdkUsername", order.sdkUsername},
                         {"spid", order.spid},
                         {"payType", order.payType}});
}

// These constants register their answers while the program starts. The login is read anew at each
// question, so the answer is current. Its values are given by position and must keep the order of
// ask::Login's members.
const Answers g_login(ask::login, [] {
    const LoginHandlerImpl& login = LoginHandlerImpl::SP();
    return ask::Login{login.ActorID,     login.ActorLevel, login.AccountName,
                      login.SdkUsername, login.ServerID,   login.ServerName};
});
const Answers g_openPlatformPage(ask::openPlatformPage, [](const PlatformSocialData& page) {
    // The interface is fetched when the question comes and not at registration, so it is not
    // created during static initialisation.
    PlatformSDKInterface::Instance().openActivity(page);
});
const Answers g_openCustomerService(ask::openCustomerService, [](const PlatformExtraGameData& customer) {
    PlatformSDKInterface::Instance().OpenCustomerServicePage(customer);
});
const Answers g_hasPlatformPage(ask::hasPlatformPage, [](const std::string& page) {
    return PlatformSDKInterface::Instance().isSupportChannelsAPI(page);
});

} // namespace

PlatformSDKInterface& PlatformSDKInterface::Instance() {
    // Made at the first call and never deleted, so it can still be used while other static objects
    // are destroyed at exit.
    static auto* instance = new SDKInterfaceAndroid;
    return *instance;
}

// Reports a value unless a higher one was already reported for the same type. With type 4, the
// values 10, 9, 10, 12 send 10, drop 9, then send 10 again and 12, because only a lower value is
// held back.
void PlatformSDKInterface::SDKCaiJiInfo(int type, int value, const std::string& strValue) {
    // An existing entry is left untouched by emplace. A new type is entered with the value itself,
    // which then is not lower than itself and passes.
    auto [last, isFirst] = LastTypeData.emplace(type, value);
    if (value < last->second)
        return;
    last->second = value;
    const LoginHandlerImpl& login = LoginHandlerImpl::SP();
    PlatformExtraGameData data;
    data.dataType = type;
    // A text replaces the number in the report only; the comparison above still goes by the
    // number.
    data.dataTypeValue = strValue.empty() ? std::to_string(value) : strValue;
    data.roleID = std::to_string(login.ActorID);
    data.roleLevel = std::to_string(login.ActorLevel);
    data.roleName = login.LoginActorname;
    data.serverID = login.ServerID;
    data.serverName = login.ServerName;
    data.moneyNum = login.ActorRechangeMoney;
    data.VipLevel = ask::customer().vipLevel;
    data.partyName = login.GuildName;
    SubmitGameData(data);
}

void SDKInterfaceAndroid::Login() {
    Tell("login");
}

void SDKInterfaceAndroid::LoginCustom(const std::string& customData) {
    Tell("loginCustom", {customData});
}

void SDKInterfaceAndroid::SwitchLogin() {
    Tell("switchLogin");
}

// False means that the platform has no logout, or could not be asked, and that nothing was sent.
// True means only that the request went out; its outcome is not known here.
bool SDKInterfaceAndroid::Logout() {
    if (!IsSupportLogout())
        return false;
    Tell("logout");
    return true;
}

bool SDKInterfaceAndroid::ShowAccountCenter() {
    if (!IsSupportAccountCenter())
        return false;
    Tell("showAccountCenter");
    return true;
}

// Works like Logout: the platform is asked first, and false leaves the exit to the caller.
bool SDKInterfaceAndroid::SDKExit() {
    if (!IsSupportExit())
        return false;
    Tell("exit");
    return true;
}

void SDKInterfaceAndroid::SubmitGameData(const PlatformExtraGameData& data) {
    // Logs the type alone and leaves the character's data out.
    Helper::LogFormat("SDKInterfaceAndroid::SubmitGameData,type {0}", data.dataType);
    Tell("submitExtraData", {ToJson(data).Write()});
}

void SDKInterfaceAndroid::Pay(const PlatformPayParams& order) {
    Tell("pay", {ToJson(order).Write()});
}

bool SDKInterfaceAndroid::IsSupportExit() {
    // No activity or a failed call counts as not supported, so SDKExit then returns false.
    return Ask<bool>("isSupportExit").value_or(false);
}

bool SDKInterfaceAndroid::IsSupportAccountCenter() {
    return Ask<bool>("isSupportAccountCenter").value_or(false);
}

bool SDKInterfaceAndroid::IsSupportLogout() {
    return Ask<bool>("isSupportLogout").value_or(false);
}

bool SDKInterfaceAndroid::HasNotch() {
    return Ask<bool>("hasNotch").value_or(false);
}

void SDKInterfaceAndroid::openActivity(const std::string& funName) {
    Tell("openActivity", {funName});
}

void SDKInterfaceAndroid::openActivity(const PlatformSocialData& page) {
    // Packs the page into one JSON text and hands it to the overload for texts, so the platform
    // sees the same method for both.
    openActivity(Json::Object({{"type", page.type}, {"content", page.content}, {"id", page.id}}).Write());
}

bool SDKInterfaceAndroid::isSupportChannelsAPI(const std::string& info) {
    return Ask<bool>("isSupportChannelsAPI", {info}).value_or(false);
}

void SDKInterfaceAndroid::OpenCustomerServicePage(const PlatformExtraGameData& data) {
    Tell("OpenCustomerServicePage", {ToJson(data).Write()});
}

void SDKInterfaceAndroid::ShowThirdActivity(const std::string& activityName) {
    Tell("showThirdActivity", {activityName});
}

int SDKInterfaceAndroid::GetElectric() {
    // 0 also stands for no answer, so callers cannot tell the two apart.
    return Ask<int>("getElectric").value_or(0);
}

std::optional<std::string> SDKInterfaceAndroid::GetParamInfo(int type, const std::vector<std::string>& keys,
                                                             const std::vector<Json>& values) {
    // The type is in every question; without keys, as GetPhoneInfo asks, it is the only member.
    Json question = Json::Object({{"type", type}});
    // Keys and values belong together by position, and what the longer list has beyond the shorter
    // is left out: three keys with two values add two members.
    for (size_t i = 0; i < std::min(keys.size(), values.size()); ++i)
        question.Add(keys[i], values[i]);
    return Ask<std::string>("get_param", {question.Write()});
}

std::optional<std::string> SDKInterfaceDefault::GetParamInfo(int, const std::vector<std::string>&,
                                                             const std::vector<Json>&) {
    // GetPhoneInfo catches this and reports no phone data; another caller has to be ready for it.
    throw std::logic_error("there is no platform to ask");
}

DESCRIBE(PlatformSDKInterface) {
    METHOD(Instance);
    METHOD(Login);
    METHOD(LoginCustom);
    METHOD(SwitchLogin);
    METHOD(Logout);
    METHOD(ShowAccountCenter);
    METHOD(SDKExit);
    METHOD(Pay);
    METHOD(HasNotch);
    // The name alone would not say which overload is meant, so each is picked by its full
    // signature.
    OVERLOAD(openActivity, void(PlatformSDKInterface::*)(const std::string&));
    OVERLOAD(openActivity, void(PlatformSDKInterface::*)(const PlatformSocialData&));
    METHOD(isSupportChannelsAPI);
    METHOD(ShowThirdActivity);
    METHOD(GetElectric);
    METHOD(SDKCaiJiInfo);
    METHOD(ClearLastTypeData);
}
DESCRIBE(SDKInterfaceAndroid) {}
DESCRIBE(SDKInterfaceDefault) {}

} // namespace client
