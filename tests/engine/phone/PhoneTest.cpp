// The phone side and the services around it.
#include "engine/phone/Phone.h"

#include <thread>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/phone/Browser.h"
#include "engine/phone/Clipboard.h"
#include "engine/phone/CrashReports.h"
#include "engine/phone/Device.h"
#include "engine/phone/ScriptedPhone.h"
#include "engine/phone/VoiceStandIn.h"
#include "engine/phone/WebView.h"
#include "tests/support/TemporaryFolders.h"

namespace engine {

namespace {

// Plays the component that Phone::Tell reaches by name and keeps the calls in order of arrival.
class Receiver : public Component {
    DESCRIBED(Receiver, Component)

public:
    void OnLoginSuc(std::string json) { heard.push_back(json); }
    void OnLogout() { heard.emplace_back("logout"); }

    std::vector<std::string> heard;
};

DESCRIBE(Receiver) {
    METHOD(OnLoginSuc);
    METHOD(OnLogout);
}

class PhoneTest : public testing::Test {
protected:
    // The phone side, voice service, device profile, scene and frame are shared by the whole
    // process; what stayed set would leak into the next test.
    ~PhoneTest() override {
        Phone::SetSide(nullptr);
        VoiceService::Use(nullptr);
        TheDevice() = {};
        Scene::Clear();
        Frame::Reset();
    }
};

TEST_F(PhoneTest, TellsFailuresFromEmptyAnswers) {
    EXPECT_FALSE(Phone::HasActivity());
    EXPECT_TRUE(Phone::Call("login").Failed());

    auto phone = std::make_shared<ScriptedPhone>();
    // An answer of None is still an answer: Failed stays false and IsNone tells the rest.
    phone->Answer("login", [](Arguments) { return Value(); });
    phone->Answer("get_param", [](Arguments arguments) { return Value("[" + arguments[0].ToText() + "]"); });
    // What an answer throws reaches the caller as the error text of the result, not as an
    // exception.
    phone->Answer("install", [](Arguments) -> Value { throw std::runtime_error("no space"); });
    Phone::SetSide(phone);
    EXPECT_TRUE(Phone::HasActivity());
    EXPECT_FALSE(Phone::Call("login").Failed());
    EXPECT_TRUE(Phone::Call("login").value.IsNone());
    EXPECT_EQ(Phone::Call("get_param", {"3"}).value.ToText(), "[3]");
    EXPECT_EQ(Phone::CallClass("com.example.Install", "install", {"a.apk"}).error, "no space");
    EXPECT_TRUE(Phone::Call("unheardOf").Failed());

    // The login asked before SetSide went nowhere, so five calls remain, the unanswered one
    // included: two logins, get_param, install at index 3 and unheardOf.
    std::vector<ScriptedPhone::Asked> asked = phone->TakeAsked();
    ASSERT_EQ(asked.size(), 5);
    EXPECT_EQ(asked[3].className, "com.example.Install");
    EXPECT_EQ(asked[3].arguments, std::vector<Value>{"a.apk"});
}

TEST_F(PhoneTest, AnswersANamedObjectInTheNextFrame) {
    SceneObject* object = SceneObject::Make("(platform_callback)");
    auto* receiver = object->AddComponent<Receiver>();
    // The join puts this call in the queue before the next one, which fixes the order expected
    // below.
    std::thread([] { Phone::Tell("(platform_callback)", "OnLoginSuc", "{}"); }).join();
    Phone::Tell("(platform_callback)", "OnLogout");
    // An unknown method and an unknown object are dropped without holding up the calls that do
    // fit.
    Phone::Tell("(platform_callback)", "OnUnheardOf");
    Phone::Tell("nobody", "OnLogout");
    EXPECT_TRUE(receiver->heard.empty());
    Frame::Step(0);
    EXPECT_THAT(receiver->heard, testing::ElementsAre("{}", "logout"));
}

TEST_F(PhoneTest, ShowsTheDeviceProfileToBothSides) {
    Phone::SetSide(std::make_shared<ScriptedPhone>());
    EXPECT_TRUE(TheDevice().Set("battery", "35"));
    EXPECT_TRUE(TheDevice().Set("language", "Korean"));
    EXPECT_TRUE(TheDevice().Set("notch", "true"));
    EXPECT_FALSE(TheDevice().Set("battery", "full"));
    EXPECT_FALSE(TheDevice().Set("uniqueId", "1"));
    // No answer was scripted, so this one comes from the device profile.
    EXPECT_EQ(Phone::Call("getElectric").value, Value(35));
    EXPECT_EQ(Phone::Call("hasNotch").value, Value(true));
    EXPECT_EQ(TheDevice().LanguageName(), "Korean");
    EXPECT_EQ(static_cast<int>(TheDevice().language), 23);
    EXPECT_THAT(TheDevice().List(), testing::Contains(std::pair<std::string, std::string>("battery", "35")));
    EXPECT_THAT(TheDevice().List(), testing::Not(testing::Contains(testing::Key("uniqueId"))));
}

TEST_F(PhoneTest, CarriesVoiceMessages) {
    TemporaryFolders folders;
    auto voice = std::make_shared<VoiceStandIn>();
    VoiceService::Use(voice);
    std::vector<std::string> heard;
    std::string recording = Folders::Data() + "/1.amr", copy = Folders::Data() + "/2.amr", address;
    auto uploaded = [&](int result, std::string, std::string where) {
        heard.push_back("uploaded " + std::to_string(result));
        address = where;
    };

    VoiceService::Current().StartRecording(recording, "");
    Frame::Step(2);
    VoiceService::Current().StopRecording([&](std::string path) { heard.push_back(path); });
    // The first upload fails with 1, the second succeeds with 0 and its address replaces the first
    // one's, which Play needs below. The callbacks wait for the next frame.
    voice->failingUploads = 1;
    VoiceService::Current().Upload(recording, "1", uploaded);
    VoiceService::Current().Upload(recording, "1", uploaded);
    EXPECT_TRUE(heard.empty());
    Frame::Step(0);
    EXPECT_THAT(heard, testing::ElementsAre(recording, "uploaded 1", "uploaded 0"));

    heard.clear();
    auto played = [&](int result, std::string tag) { heard.push_back(tag + " " + std::to_string(result)); };
    VoiceService::Current().Play(copy, address, "2", played);
    VoiceService::Current().Play(Folders::Data() + "/3.amr", "http://voice.invalid/unknown", "3", played);
    // The recording lasted 2 seconds, so playing ends between 1.9 and 2.1. The unknown address
    // fails without waiting that long.
    Frame::Step(1.9);
    EXPECT_THAT(heard, testing::ElementsAre("3 1"));
    Frame::Step(0.2);
    EXPECT_THAT(heard, testing::ElementsAre("3 1", "2 0"));
}

TEST_F(PhoneTest, OpensOnlyWebAddresses) {
    EXPECT_TRUE(Browser::Open("https://a.example/"));
    // The last one names the right scheme but lacks the two slashes. Refused addresses do not
    // replace the last one opened.
    for (const char* address : {"file:///etc/passwd", "intent://x", "/bin/sh", "HTTPS:evil"})
        EXPECT_FALSE(Browser::Open(address)) << address;
    EXPECT_EQ(Browser::LastAddress(), "https://a.example/");

    auto* view = SceneObject::Make()->AddComponent<WebView>();
    view->showWhenLoaded = true;
    // Nothing is loaded from such an address, so showWhenLoaded takes no effect; a web address
    // shows the view one frame later.
    view->Load("javascript:1");
    Frame::Step(0);
    EXPECT_FALSE(view->IsShown());
    view->Load("https://a.example/");
    EXPECT_FALSE(view->IsShown());
    Frame::Step(0);
    EXPECT_TRUE(view->IsShown());
}

TEST_F(PhoneTest, CopiesAndPastes) {
    Clipboard::SetText("a name");
    EXPECT_EQ(Clipboard::Text(), "a name");
}

TEST_F(PhoneTest, ReportsExceptionsOnceStarted) {
    CrashReports::CatchExceptions();
    LogException("before", std::runtime_error("unreported"));
    CrashReports::Start("581");
    CrashReports::Start("582");
    // Calling this twice must not report an exception twice, just as the second Start leaves the
    // first id in place.
    CrashReports::CatchExceptions();
    CrashReports::SetUser("7;80");
    EXPECT_EQ(CrashReports::ApplicationId(), "581");
    LogException("a callback failed", std::runtime_error("text"));
    LogError("no exception");
    // The user, the logged context and the exception's text, in this order; an error without an
    // exception makes no report.
    EXPECT_THAT(CrashReports::Reports(), testing::ElementsAre("7;80: a callback failed: text"));
}

} // namespace

} // namespace engine
