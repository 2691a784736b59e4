// The way from a tap to the payment: what is ordered, and that quick taps, slow gates and players who leave bring no
// payment too many.
#include <gmock/gmock.h>

#include "client/features/vip/charge/ChargePage.h"
#include "client/features/vip/charge/Purchase.h"
#include "client/resources/start/AppLoader.h"
#include "client/script/Platform.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/ui/XUIManager.h"
#include "engine/data/Json.h"
#include "engine/phone/ScriptedPhone.h"
#include "engine/scripts/ScriptRuntime.h"
#include "sandbox/web/WebServer.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

// For type 7 the first row is of another type and the second has a ChargeBuyNum that is no number,
// so "gift.a" is the first that can be sold. "gift.b" leaves out most fields.
constexpr const char* gifts = R"({"InitPhpCharge": [
    {"ChargeShopID": "gems", "ChargeType": "3", "ChargePrice": "1"},
    {"ChargeShopID": "broken", "ChargeType": "7", "ChargePrice": "1", "ChargeBuyNum": "two"},
    {"ChargeShopID": "gift.a", "ChargeType": "7", "ChargeProductName": "A gift", "ChargeProductDesc": "For a friend",
     "ChargePrice": "6.5", "ChargeExtension": "x", "ChargeBuyNum": "2", "InitChargeReward": "60", "InitChargeIcon": 5},
    {"ChargeShopID": "gift.b", "ChargeType": "7", "ChargePrice": "12"}]})";

// Joins a local web server, which gives out the gift list and the order numbers, with a scripted
// phone that records what it is told to pay. Each test begins with payment open and a character
// logged in.
class PurchaseTest : public testing::Test {
protected:
    PurchaseTest() {
        CoroutineManager::Init(*SceneObject::Make("app")->AddComponent<CoroutineBehaviour>());
        phone->Answer("pay", [](Arguments) { return Value(); });
        Phone::SetSide(phone);
        server.Start();
        AnswerList(gifts);
        AnswerOrder(R"({"orderId":"77","extension":"y"})");
        // These settings are static and would outlast the test, so the destructor puts them back.
        AppLoader::m_useSdk = true;
        AppLoader::m_phpGatePath = server.Address() + "/gate/";
        AppLoader::m_language = "GangTai";
        AppLoader::m_PayType = "A&b";
        ask::login.AnswerWith([] { return ask::Login{.actorId = 12, .accountName = "ada", .serverId = 3}; });
        ask::customer.AnswerWith([] { return ask::Customer{.name = "Ada", .level = 40, .vipLevel = 2, .ingots = 5}; });
    }
    ~PurchaseTest() override {
        // The phone side is taken away first, so that no later test talks to this one's phone.
        Phone::SetSide(nullptr);
        AppLoader::m_useSdk = false;
        AppLoader::m_closepay = false;
        AppLoader::m_phpGatePath = "";
        AppLoader::m_language = "zh-CN";
        AppLoader::m_PayType = "A";
    }

    // The doubled slash belongs to the path: the gate's address already ends with one, and the
    // list is asked for with another.
    void AnswerList(const std::string& list) { server.Answer("/gate//product.php", {.body = list}); }
    void AnswerOrder(const std::string& order, double delay = 0) {
        server.Answer("/gate/getOrderNumber.php", {.body = order, .delay = delay});
    }
    static void Order(const std::string& product) {
        // Begins at the page with a known product, so only an order number is asked for. Gift goes
        // through the scripts and needs the list of gifts first.
        CoroutineManager::StartCoroutine(ChargePage::ReqOrder({.productId = product, .FloatPrice = "0.99"}));
    }
    void Gift(int chargeType) { scripts.Run("LuaStaticTools.PayBuyGift(" + std::to_string(chargeType) + ")"); }
    static void Finish() {
        // No coroutine is left once a purchase has been paid or given up, so this waits for either
        // end.
        EXPECT_TRUE(StepUntil([] { return CoroutineManager::DebugGetCoroutineCount() == 0; }));
    }
    // What the platform was told since the last call.
    std::vector<Json> Payments() const {
        // The calls are taken from the phone, so a second call sees only what came later. Calls of
        // other methods are taken as well, but dropped.
        std::vector<Json> payments;
        for (const ScriptedPhone::Asked& asked : phone->TakeAsked()) {
            if (asked.method == "pay")
                payments.push_back(*ReadJson(asked.arguments[0].ToText()));
        }
        return payments;
    }
    // Which order the platform got; empty for none.
    std::string Paid() const {
        // Each number is closed by a semicolon, so two payments of order 77 read "77;77;" and
        // can't pass for one.
        std::string numbers;
        for (const Json& payment : Payments())
            numbers += payment["orderID"].ToText() + ";";
        return numbers;
    }

    // Declared first, so it is built before the other members and destroyed after them.
    CleanWorld world;
    ToldNotices notices;
    std::shared_ptr<ScriptedPhone> phone = std::make_shared<ScriptedPhone>();
    sandbox::WebServer server;
    ScriptRuntime scripts{{}};
};

TEST_F(PurchaseTest, QuickTapsPayOnce) {
    Order("a&b");
    Order("a&b");
    Gift(7);
    std::string paid;
    ASSERT_TRUE(StepUntil([&] { return !(paid = Paid()).empty(); }));
    EXPECT_EQ(paid, "77;");
    // The payment has gone out, but half of the rest that follows it is still to come, so both
    // taps are refused.
    Frame::Step(Purchase::rest / 2);
    Gift(7);
    Order("b");
    Finish();
    EXPECT_EQ(Paid(), "");
    std::vector<sandbox::WebServer::Request> requests = server.TakeRequests();
    // Refused taps don't even reach the server: neither a second order nor the list for Gift was
    // asked for.
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0].Parameter("productId"), "a&b");
    EXPECT_EQ(requests[0].Parameter("FloatPrice"), "0.99");
    // Finish has also waited for the rest to end, so this order is taken.
    Order("c");
    Finish();
    EXPECT_EQ(Paid(), "77;");
    // The second "a&b", the two gifts and "b" make four.
    EXPECT_EQ(notices.Count(), 4u) << "each other tap is told that one is under way";
}

TEST_F(PurchaseTest, AnOrderNumberIsReadInWhateverWayItIsWritten) {
    // Keys may lack their quotes, the last of two equal keys counts, and 12345678901234567890
    // keeps its digits although it is more than a signed 64-bit number holds. A key in other
    // letters, "orderid", isn't accepted.
    const struct {
        const char *answer, *number;
    } cases[] = {{R"({"orderId":"5","extension":"y"})", "5;"},
                 {"{orderId:6}", "6;"},
                 {R"({"orderId":"7","orderId":"8"})", "8;"},
                 {R"({"orderId":12345678901234567890})", "12345678901234567890;"},
                 {"{}", ""},
                 {"", ""},
                 {R"({"orderid":"9"})", ""},
                 {"orderId", ""}};
    for (const auto& [answer, number] : cases) {
        notices.Forget();
        AnswerOrder(answer);
        Order("a");
        Finish();
        EXPECT_EQ(Paid(), number) << answer;
        // An empty expected number begins with its closing zero, so the comparison gives 1: a
        // failed order is told once, a paid one not at all.
        EXPECT_EQ(notices.Count(), *number == 0) << answer;
    }
}

TEST_F(PurchaseTest, WhatComesTooLateIsDropped) {
    // The answer would take 60 seconds, but the purchase gives up after Purchase::patience, and
    // the number that comes later is not paid.
    AnswerOrder(R"({"orderId":"late"})", 60);
    double start = Frame::RealTime();
    Order("a");
    Finish();
    EXPECT_NEAR(Frame::RealTime() - start, Purchase::patience, 0.1);
    EXPECT_EQ(notices.Count(), 1u);
    AnswerOrder(R"({"orderId":"5"})");
    Order("a");
    Finish();
    // Only a payment is followed by a rest; after a failure nothing holds up the next order.
    EXPECT_EQ(Paid(), "5;") << "the next one can begin at once";
}

TEST_F(PurchaseTest, ItEndsWhenTheCharacterLeaves) {
    server.Answer("/gate//product.php", {.body = gifts, .delay = 0.05});
    Gift(7);
    Frame::Step(0.1);
    // Reset is what happens when the character leaves. It comes once after the list was asked for
    // and once after the order number was.
    XUIManager::SP().Reset();
    Finish();
    AnswerOrder(R"({"orderId":"5"})", 0.05);
    Order("a");
    Frame::Step(0.1);
    XUIManager::SP().Reset();
    Finish();
    EXPECT_EQ(Paid(), "");
    // Leaving ends a purchase silently, unlike a failure, which brings a notice.
    EXPECT_EQ(notices.Count(), 0u);
}

TEST_F(PurchaseTest, ScriptsSellTheFirstGiftOfAType) {
    Gift(7);
    Finish();
    std::vector<Json> payments = Payments();
    ASSERT_EQ(payments.size(), 1u);
    const Json& order = payments[0];
    EXPECT_EQ(order.Members().size(), 18u);
    EXPECT_EQ(order["productId"].ToText(), "gift.a") << "the one with a wrong number isn't sold";
    // The price of 6.5 travels as text in FloatPrice, while the whole number is 0.
    EXPECT_EQ(order["price"].To<int>(), 0);
    EXPECT_EQ(order["FloatPrice"].ToText(), "6.5");
    EXPECT_EQ(order["buyNum"].To<int>(), 2);
    EXPECT_EQ(order["coinNum"].To<int>(), 60);
    EXPECT_EQ(order["payType"].To<int>(), 7);
    // This is the gift's own extension, not the "y" that came with the order number.
    EXPECT_EQ(order["extension"].ToText(), "x");
    // The role's name is the customer's "Ada", not the account's "ada", and the VIP level 2 is
    // written "v2".
    EXPECT_EQ(order["roleId"].ToText() + order["roleName"].ToText() + order["serverId"].ToText() +
                  order["vip"].ToText(),
              "12Ada3v2");
    std::vector<sandbox::WebServer::Request> requests = server.TakeRequests();
    // First the list, then the order number.
    ASSERT_EQ(requests.size(), 2u);
    // The ampersand must be escaped in the request, or what follows it would be read as another
    // parameter.
    EXPECT_EQ(requests[0].Parameter("paytype"), "A&b2");
    EXPECT_EQ(requests[0].Parameter("language"), "GangTai");
    EXPECT_EQ(notices.Count(), 0u);

    Gift(8);
    Finish();
    EXPECT_EQ(notices.Count(), 1u) << "there is none of that type";
}

TEST_F(PurchaseTest, ClosedPaymentAsksNobody) {
    // Payment can be closed in two ways, by m_closepay or by a missing SDK. Both bring a notice
    // before anything is asked of the server.
    AppLoader::m_closepay = true;
    Gift(7);
    AppLoader::m_closepay = false;
    AppLoader::m_useSdk = false;
    Gift(7);
    Finish();
    EXPECT_EQ(notices.Count(), 2u);
    EXPECT_TRUE(server.TakeRequests().empty());
}

TEST_F(PurchaseTest, AWrongListOrdersNothing) {
    // An empty body and a list without the expected object are logged differently, but the player
    // gets one notice for each.
    AnswerList("");
    Gift(7);
    Finish();
    EXPECT_TRUE(world.log.Has("web.error is null or empty"));
    AnswerList("[]");
    Gift(7);
    Finish();
    EXPECT_TRUE(world.log.Has("jsonParsed is Null or Empty"));
    EXPECT_EQ(notices.Count(), 2u) << "he hears that it can't be bought now";
    // The list that sells "gift.a" under "GangTai" leads to no payment in this language; a number
    // that isn't whole is logged instead.
    AppLoader::m_language = "zh-CN";
    AnswerList(gifts);
    world.Expect("no whole number");
    Gift(7);
    Finish();
    EXPECT_EQ(Paid(), "");
}

} // namespace

} // namespace client
