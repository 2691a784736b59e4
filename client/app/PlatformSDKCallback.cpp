/*
 * Receives the platform's callbacks as JSON texts and turns them into changes of the login state,
 * events and calls of PlatformSDKInterface. Login results are parsed into a record and passed on,
 * while other events are looked up by their "Callback_type" in a table of reactions. Phone data
 * takes the opposite way: the client asks for it and parses the answer. Malformed input ends in a
 * log line or an empty result.
 */
#include "client/app/PlatformSDKCallback.h"

#include <map>

#include "client/app/LoginHandlerImpl.h"
#include "client/app/XLogicWorld.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "engine/base/Numbers.h"
#include "engine/objects/SceneObject.h"
#include "engine/phone/CrashReports.h"
#include "protocol/Misc2.h"

namespace client {

namespace {

// Absent members leave the field as it is.
void Take(const Json& json, const char* name, std::string& field) {
    if (json.Has(name))
        field = json[name].ToText();
}

// Throws when it is there but neither.
void Take(const Json& json, const char* name, bool& field) {
    if (!json.Has(name))
        return;
    std::optional<bool> value = ParseBool(json[name].ToText());
    if (!value)
        throw std::invalid_argument(std::string(name) + " is neither true nor false");
    // Written only after the text was understood, so a bad value leaves the field as it was.
    field = *value;
}

// The members of a platform event, as texts.
class EventData {
public:
    // Keeps a reference only, so the JSON must outlive this object.
    explicit EventData(const Json& json) : m_json(json) {}

    // The fallback is taken by value and doubles as the result: Take overwrites it when the member
    // is there.
    std::string Text(const char* name, std::string otherwise = "") const {
        Take(m_json, name, otherwise);
        return otherwise;
    }
    // An absent member counts as 0, but one that is there and unreadable throws: no "guid" gives
    // 0, "12" gives 12, "abc" throws. OnCallbackData catches it.
    int Number(const char* name) const {
        std::string text = Text(name, "0");
        std::optional<int> number = ParseNumber<int>(text);
        if (!number)
            throw std::invalid_argument(std::string(name) + " is no number");
        return *number;
    }
    const Json& Member(const char* name) const { return m_json[name]; }

private:
    const Json& m_json;
};

// Only the ids in "data" count, not the names they stand under. All of them are parsed before
// anything is sent, so a single bad id keeps the whole invitation from going out.
void InviteFriends(const EventData& data) {
    std::vector<CMisc2InviteID::playerList_t> players;
    for (const auto& [name, id] : data.Member("data").Members()) {
        std::optional<uint64_t> player = ParseNumber<uint64_t>(id.ToText());
        if (!player)
            throw std::invalid_argument("an invited player has no number");
        players.push_back({*player});
    }
    Misc2Function::InviteID(players);
}

using Reaction = void (*)(LoginHandlerImpl& login, const EventData& data);
// Maps the type of an event to what it does. The keys are views of literals, which live as long as
// the program. A reaction may throw on bad data, as its one caller catches that.
const std::map<std::string_view, Reaction> g_reactions{
    {"Joined", [](LoginHandlerImpl& login, const EventData& data) { login.JoinedCommunityGuid = data.Number("guid"); }},
    {"PostedArticle",
     [](LoginHandlerImpl& login, const EventData& data) {
         login.JoinedCommunityGuid = data.Number("guid");
         login.PostedArticleArticleid = data.Number("articleId");
     }},
    {"PostedComment",
     [](LoginHandlerImpl& login, const EventData& data) {
         login.JoinedCommunityGuid = data.Number("guid");
         login.PostedCommentMenuid = data.Number("menuId");
     }},
    {"xogFunction",
     [](LoginHandlerImpl& login, const EventData& data) {
         // Only 1 switches a feature on, and an absent flag reads as 0: an event with nothing but
         // "socialflag" 1 turns IsShowSocial on and the other two off.
         login.IsShowSocial = data.Number("socialflag") == 1;
         login.IsOpenFiveStar = data.Number("rateflag") == 1;
         login.IsThreePayMent = data.Number("paymentflag") == 1;
     }},
    {"social_invite", [](LoginHandlerImpl&, const EventData& data) { InviteFriends(data); }},
    {"social_Bind", [](LoginHandlerImpl& login, const EventData&) { login.IsBindIdplayer = true; }},
    {"binding",
     [](LoginHandlerImpl&, const EventData& data) {
         // Both ids travel in one text: guest "12" and account "34" become "12||34". An absent id
         // leaves its side empty, but the bars stay.
         SendEvent(EEvent::SendBindAccountInfo, data.Text("guest_id") + "||" + data.Text("account_id"));
     }},
};

} // namespace

PlatformPhoneInfoResult PlatformPhoneInfoResult::Unknown() {
    PlatformPhoneInfoResult phone;
    for (std::string* field : {&phone.model, &phone.release, &phone.imei, &phone.ip, &phone.mac, &phone.brand,
                               &phone.phonenumber, &phone.packName, &phone.channelID, &phone.sdkAppId, &phone.isIos})
        *field = "ignore";
    return phone;
}

// Later calls return the remembered component. The first one uses an active object of that name if
// the scene has one and otherwise makes it; GetOrAddComponent keeps a second component from being
// added to an object that has one.
PlatformSDKCallback& PlatformSDKCallback::InitCallback() {
    if (_instance)
        return *_instance;
    Helper::Log("SDKCallback init");
    SceneObject* object = SceneObject::FindActive(objectName);
    if (!object) {
        object = SceneObject::Make(objectName);
        object->SurviveSceneLoads();
    }
    _instance = object->GetOrAddComponent<PlatformSDKCallback>();
    return *_instance;
}

void PlatformSDKCallback::OnInitSuc() {
    Helper::Log("Callback->OnInitSuc");
}

void PlatformSDKCallback::OnLoginSuc(const std::string& json) {
    Helper::Log("Callback->OnLoginSuc");
    std::optional<PlatformLoginResult> result = parseLoginResult(json);
    if (!result) {
        Helper::LogError("The data parse error.");
        return;
    }
    // Crash reports keep their previous user when the platform sends no ID.
    if (!result->userID.empty())
        CrashReports::SetUser(result->userID);
    if (result->isSwitchAccount)
        LoginHandlerImpl::SP().ChangeAccount(); // while the old name is still known
    PlatformSDKInterface::Instance().OnLoginSuc(*result);
}

void PlatformSDKCallback::OnGamePopExitDialog() {
    Helper::Log("Callback->OnGamePopExitDialog");
    PlatformSDKInterface::Instance().OnMessageBoxLogout();
}

void PlatformSDKCallback::OnLogout() {
    Helper::Log("Callback->OnLogout");
    // Comes before the interface hears of the logout, so that the login is still there to report
    // on.
    LoginHandlerImpl::SP().BeforLogout(false);
    PlatformSDKInterface::Instance().OnLogout();
}

void PlatformSDKCallback::OnSwitchLogin() {
    Helper::Log("Callback->OnSwitchLogin");
    XLogicWorld::SP().ReStartAccount();
    Helper::Log("Callback->OnSwitchLoginEnd");
}

// The text itself may hold secrets, so the log only learns how long it is.
void PlatformSDKCallback::OnCallbackData(const std::string& json) {
    // Text that cannot be read, or that is no JSON object, is dropped without a word in the log.
    std::optional<Json> event = ReadJson(json);
    if (!event || !event->IsObject())
        return;
    std::string type = EventData(*event).Text("Callback_type");
    if (type.empty())
        Helper::Log("Callback_type is NullorEmpty");
    auto reaction = g_reactions.find(type);
    // Types without a reaction are ignored, and so is an empty one, which has no entry in the
    // table.
    if (reaction == g_reactions.end())
        return;
    // Number and InviteFriends throw on malformed members. The exception must end here, since the
    // caller is the platform and not the client's own code.
    try {
        reaction->second(LoginHandlerImpl::SP(), EventData(*event));
    } catch (const std::exception& error) {
        Helper::LogErrorFormat("platform event {0} of {1} characters: {2}", type, json.size(), error.what());
    }
}

// Gives none when the text is no JSON object or one of the two flags is unreadable. Absent members
// keep their defaults: with only "userID" in the text, isSuc stays false and the token empty.
std::optional<PlatformLoginResult> PlatformSDKCallback::parseLoginResult(const std::string& json) {
    std::optional<Json> read = ReadJson(json);
    if (!read || !read->IsObject())
        return std::nullopt;
    PlatformLoginResult result;
    try {
        Take(*read, "isSuc", result.isSuc);
        Take(*read, "isSwitchAccount", result.isSwitchAccount);
    } catch (const std::invalid_argument& error) {
        // The message names the member but not its content, so nothing of the login data gets into
        // the log.
        Helper::LogError(error.what());
        return std::nullopt;
    }
    Take(*read, "userID", result.userID);
    Take(*read, "sdkUserID", result.sdkUserID);
    Take(*read, "username", result.username);
    Take(*read, "sdkUsername", result.sdkUsername);
    Take(*read, "token", result.token);
    Take(*read, "tpUid", result.tpUid);
    Take(*read, "spid", result.spid);
    return result;
}

// Gives none for a missing answer, an unreadable one, and an interface that throws, as
// SDKInterfaceDefault does. Callers such as LoginLog therefore need only test the result and never
// catch.
std::optional<PlatformPhoneInfoResult> PlatformSDKCallback::GetPhoneInfo() {
    try {
        std::optional<std::string> json =
            PlatformSDKInterface::Instance().GetParamInfo(PlatformSDKInterface::PARAM_GET_PHONEINFO, {}, {});
        if (!json)
            Helper::Log("PlatformSDKCallback.GetPhoneInfo: null");
        return parsePhoneInfoResult(json);
    } catch (const std::exception& error) {
        Helper::LogFormat("GetPhoneInfo: {0}", error.what());
        return std::nullopt;
    }
}

std::optional<PlatformPhoneInfoResult>
PlatformSDKCallback::parsePhoneInfoResult(const std::optional<std::string>& json) {
    if (!json)
        return std::nullopt;
    // An empty answer is treated as unreadable without being handed to the parser.
    std::optional<Json> read = json->empty() ? std::nullopt : ReadJson(*json);
    if (!read) {
        Helper::Log("parsePhoneInfoResult Deserialize null ");
        return std::nullopt;
    }
    // Members that the platform leaves out stay empty here, unlike in Unknown, which fills in
    // "ignore". Callers have to test single fields for emptiness.
    PlatformPhoneInfoResult phone;
    Take(*read, "model", phone.model);
    Take(*read, "release", phone.release);
    Take(*read, "imei", phone.imei);
    Take(*read, "ip", phone.ip);
    Take(*read, "mac", phone.mac);
    Take(*read, "brand", phone.brand);
    Take(*read, "phonenumber", phone.phonenumber);
    Take(*read, "packName", phone.packName);
    Take(*read, "channelID", phone.channelID);
    Take(*read, "sdkAppId", phone.sdkAppId);
    Take(*read, "isIos", phone.isIos);
    return phone;
}

// The platform finds these by name, so renaming one also means changing the side that calls it.
// The parsing helpers are for C++ callers and are not listed.
DESCRIBE(PlatformSDKCallback) {
    METHOD(OnInitSuc);
    METHOD(OnLoginSuc);
    METHOD(OnGamePopExitDialog);
    METHOD(OnLogout);
    METHOD(OnSwitchLogin);
    METHOD(OnPaySuc);
    METHOD(OnCallbackData);
}

} // namespace client
