#include "sandbox/phone/AccountPhone.h"

#include "engine/data/Json.h"
#include "engine/data/Url.h"
#include "engine/phone/Device.h"
#include "sandbox/phone/WhenDone.h"

namespace sandbox {

using engine::Arguments;
using engine::Json;
using engine::Phone;
using engine::Value;
using engine::WebRequest;

namespace {

constexpr const char* receiver = "(platform_callback)";

std::string TextOf(Arguments arguments) {
    return arguments.empty() ? "" : arguments[0].ToText();
}

std::string DeviceInformation() {
    const engine::Device& device = engine::TheDevice();
    return Json::Object({{"model", device.model},
                         {"release", device.system},
                         {"imei", device.uniqueId},
                         {"ip", "127.0.0.1"},
                         {"mac", ""},
                         {"brand", device.model},
                         {"phonenumber", ""},
                         {"packName", "client"},
                         {"channelID", "0"},
                         {"sdkAppId", "0"},
                         {"isIos", device.kind == engine::DeviceKind::Iphone ? "1" : "0"}})
        .Write();
}

std::string AnswerParameters(const std::string& question) {
    constexpr int deviceInformation = 3;
    std::optional<Json> json = engine::ReadJson(question);
    return json && (*json)["type"].To<int>() == deviceInformation ? DeviceInformation() : "";
}

} // namespace

AccountPhone::AccountPhone() {
    auto tell = [this](const char* method, const char* message) {
        Answer(method, [message](Arguments) {
            Phone::Tell(receiver, message);
            return Value();
        });
    };
    tell("switchLogin", "OnSwitchLogin");
    tell("logout", "OnGamePopExitDialog"); // it has no screen of its own, so the client asks the player

    for (const char* method : {"login", "loginCustom"}) {
        Answer(method, [this](Arguments) {
            SignIn();
            return Value();
        });
    }
    Answer("pay", [this](Arguments arguments) {
        Pay(TextOf(arguments));
        return Value();
    });
    Answer("get_param", [](Arguments arguments) { return Value(AnswerParameters(TextOf(arguments))); });

    for (const char* method : {"isSupportExit", "isSupportAccountCenter", "isSupportChannelsAPI"})
        Answer(method, [](Arguments) { return Value(false); });
    Answer("isSupportLogout", [](Arguments) { return Value(true); });
    for (const char* method : {"submitExtraData", "openActivity", "OpenCustomerServicePage", "showThirdActivity",
                               "showAccountCenter", "exit", "install", "initSDK"})
        Answer(method, [](Arguments) { return Value(); });
}

void AccountPhone::SignIn() {
    Json result = Json::Object({{"isSuc", !refusesLogin}, {"isSwitchAccount", false}});
    if (!refusesLogin) {
        for (const char* name : {"userID", "sdkUserID", "username", "sdkUsername"})
            result.Add(name, account);
        result.Add("token", "sandbox");
        result.Add("tpUid", "0");
        result.Add("spid", platformServer);
    }
    Phone::Tell(receiver, "OnLoginSuc", result.Write());
}

void AccountPhone::Pay(const std::string& order) const {
    std::optional<Json> json = engine::ReadJson(order);
    std::string number = json ? (*json)["orderID"].ToText() : "";
    if (number.empty())
        throw std::invalid_argument("that is no order");
    if (payments.empty())
        return;
    WebRequest payment({.address = payments + "?order=" + engine::EscapeUrl(number), .method = "POST"});
    WhenDone(payment, [order](const WebRequest& answer) {
        if (answer.Error().empty())
            Phone::Tell(receiver, "OnPaySuc", order);
    });
}

} // namespace sandbox
