/*
 * Plays the part of the game towards AccountPhone: it calls the phone by method name and text, and
 * reads what comes back on a scene object. A receiver component notes each answer in the order it
 * comes, so one list shows both content and sequence. Answers are only looked for after a frame
 * has been stepped. The phone's side and the device are shared by the whole process, so a test
 * that changes them puts them back at its end.
 */
#include "sandbox/phone/AccountPhone.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/data/Json.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/phone/Device.h"
#include "sandbox/web/WebServer.h"
#include "tests/support/Steps.h"

namespace sandbox {

namespace {

using engine::Frame;
using engine::Json;
using engine::Phone;

// Each method puts its own word before the text it gets, so that answers of different kinds can be
// compared in one list.
class PlatformReceiver : public engine::Component {
    DESCRIBED(PlatformReceiver, engine::Component)

public:
    void OnLoginSuc(std::string json) { heard.push_back("login " + json); }
    void OnPaySuc(std::string json) { heard.push_back("paid " + json); }
    void OnGamePopExitDialog() { heard.emplace_back("asks to leave"); }

    std::vector<std::string> heard;
};

// Describing the methods lets them be found by name.
DESCRIBE(PlatformReceiver) {
    METHOD(OnLoginSuc);
    METHOD(OnPaySuc);
    METHOD(OnGamePopExitDialog);
}

TEST(AccountPhone, SignsInAndTakesPayments) {
    auto phone = std::make_shared<AccountPhone>();
    Phone::SetSide(phone);
    auto* receiver = engine::SceneObject::Make("(platform_callback)")->AddComponent<PlatformReceiver>();

    phone->account = "lin";
    Phone::Call("login");
    Frame::Step(0);
    ASSERT_EQ(receiver->heard.size(), 1);
    // "login " has six characters; what follows them is the JSON.
    std::optional<Json> login = engine::ReadJson(receiver->heard[0].substr(6));
    ASSERT_TRUE(login);
    EXPECT_EQ((*login)["isSuc"].ToBool(), true);
    EXPECT_EQ((*login)["userID"].ToText(), "lin");

    // The & in the order's number would split a query if it were sent as it is, so it shows
    // whether the order is escaped.
    std::string order = R"({"productId":"gold60","coinNum":60,"orderID":"a&7"})";
    EXPECT_TRUE(Phone::Call("pay", {"{}"}).Failed());
    WebServer service;
    service.Start();
    service.Answer("/pay", {.body = "paid"});
    phone->payments = service.Address() + "/pay";
    EXPECT_FALSE(Phone::Call("pay", {order}).Failed());
    // The payment goes to a web service and back, which can take more than one frame.
    ASSERT_TRUE(engine::StepUntil([&] { return receiver->heard.size() == 2; }));
    std::vector<WebServer::Request> requests = service.TakeRequests();
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0].Parameter("order"), "a&7");
    EXPECT_EQ(requests[0].query.size(), 1u) << "the service is told nothing else";
    // From here on signing in fails, but an answer still comes, with isSuc false.
    phone->refusesLogin = true;
    Phone::Call("login");
    Phone::Call("logout");
    Frame::Step(0);
    EXPECT_THAT(receiver->heard,
                testing::ElementsAre(testing::_, "paid " + order, R"(login {"isSuc":false,"isSwitchAccount":false})",
                                     "asks to leave"));
    Phone::SetSide(nullptr);
    engine::Scene::Clear();
}

TEST(AccountPhone, KnowsTheDevice) {
    Phone::SetSide(std::make_shared<AccountPhone>());
    engine::TheDevice().model = "Test phone";
    std::optional<Json> information = engine::ReadJson(Phone::Call("get_param", {R"({"type":3})"}).value.ToText());
    ASSERT_TRUE(information);
    EXPECT_EQ((*information)["model"].ToText(), "Test phone");
    EXPECT_EQ(information->Members().size(), 11);
    EXPECT_EQ(Phone::Call("get_param", {R"({"type":4,"upload_type":"login"})"}).value.ToText(), "");
    Phone::SetSide(nullptr);
    engine::TheDevice() = {};
}

} // namespace

} // namespace sandbox
