/*
 * Follows the purchase of a gift from the script call to the order given to the platform. The
 * script starts a routine that fetches the product list from a local web server, picks an entry by
 * its type and places the order or shows a tip. Answers to the questions the code asks of the game
 * are set in the fixture, which also counts orders and tips. The settings in AppLoader decide
 * whether anything is asked at all.
 */
#include "client/resources/start/AppLoader.h"
#include "client/script/PlatformRecords.h"
#include "client/toolbox/CoroutineManager.h"
#include "engine/scripts/ScriptRuntime.h"
#include "sandbox/web/WebServer.h"
#include "tests/World.h"

namespace client {

namespace {

// Two entries share type 7, so the order shows which is taken. Numbers come both as text and bare,
// as in InitChargeIcon, and gift.b leaves out most fields.
constexpr const char* gifts = R"({"InitPhpCharge": [
    {"ChargeShopID": "gems", "ChargeType": "3", "ChargePrice": "1"},
    {"ChargeShopID": "gift.a", "ChargeType": "7", "ChargeProductName": "A gift", "ChargeProductDesc": "For a friend",
     "ChargePrice": "6.5", "ChargeExtension": "x", "ChargeBuyNum": "2", "InitChargeReward": "60", "InitChargeIcon": 5},
    {"ChargeShopID": "gift.b", "ChargeType": "7", "ChargePrice": "12"}]})";

class GiftTest : public testing::Test {
protected:
    // The server starts before its address goes into the gate path. Orders and tips are static and
    // outlive a test, so they are emptied here.
    GiftTest() {
        CoroutineManager::Init(*SceneObject::Make("app")->AddComponent<CoroutineBehaviour>());
        server.Start();
        Answer(gifts);
        AppLoader::m_useSdk = true;
        AppLoader::m_phpGatePath = server.Address() + "/gate/";
        AppLoader::m_language = "GangTai";
        AppLoader::m_PayType = "A&b";
        s_orders.clear();
        s_tips = 0;
        ask::placeOrder.AnswerWith([](const PlatformPayParams& order) { s_orders.push_back(order); });
        ask::centerTip.AnswerWith([](const std::string&) { ++s_tips; });
        ask::login.AnswerWith([] { return ask::Login{.actorId = 12, .accountName = "ada", .serverId = 3}; });
        ask::customer.AnswerWith([] { return ask::Customer{.name = "Ada", .level = 40, .vipLevel = 2, .ingots = 5}; });
    }
    // These settings are static too and are put back for the tests that follow.
    ~GiftTest() override {
        AppLoader::m_useSdk = false;
        AppLoader::m_closepay = false;
        AppLoader::m_phpGatePath = "";
        AppLoader::m_language = "zh-CN";
        AppLoader::m_PayType = "A";
    }

    void Answer(const std::string& list) { server.Answer("/gate/product.php", {.body = list}); }
    // The purchase goes on in a routine after the script has returned, so this waits until none is
    // left.
    void Buy(int chargeType) {
        scripts.Run("LuaStaticTools.PayBuyGift(" + std::to_string(chargeType) + ")");
        World::Until([] { return CoroutineManager::DebugGetCoroutineCount() == 0; });
    }

    static inline std::vector<PlatformPayParams> s_orders;
    static inline int s_tips = 0;
    World world;
    sandbox::WebServer server;
    ScriptRuntime scripts{{}};
};

TEST_F(GiftTest, TheFirstOfATypeIsOrdered) {
    Buy(7);
    ASSERT_EQ(s_orders.size(), 1u);
    const PlatformPayParams& order = s_orders[0];
    EXPECT_EQ(order.productId, "gift.a");
    // 6.5 is no whole number: price stays 0 and the text goes into FloatPrice.
    EXPECT_EQ(order.price, 0);
    EXPECT_EQ(order.FloatPrice, "6.5");
    EXPECT_EQ(order.buyNum, 2);
    EXPECT_EQ(order.coinNum, 60);
    EXPECT_EQ(order.payType, 7);
    EXPECT_EQ(order.roleId + order.roleName + order.serverId + order.vip, "12Ada3v2");
    std::vector<sandbox::WebServer::Request> requests = server.TakeRequests();
    ASSERT_EQ(requests.size(), 1u);
    // The ampersand has to arrive inside the value instead of beginning another parameter.
    EXPECT_EQ(requests[0].Parameter("paytype"), "A&b2");
    EXPECT_EQ(requests[0].Parameter("language"), "GangTai");
    EXPECT_EQ(s_tips, 0);

    Buy(8);
    EXPECT_EQ(s_tips, 1) << "there is none of that type";
}

TEST_F(GiftTest, ClosedPaymentAsksNobody) {
    AppLoader::m_closepay = true;
    Buy(7);
    // Opened again before the SDK is switched off, so that each setting is shown to stop the
    // purchase alone.
    AppLoader::m_closepay = false;
    AppLoader::m_useSdk = false;
    Buy(7);
    EXPECT_EQ(s_tips, 2);
    EXPECT_TRUE(server.TakeRequests().empty());
}

TEST_F(GiftTest, AWrongListOrdersNothing) {
    Answer("");
    Buy(7);
    EXPECT_TRUE(world.HasLogged("web.error is null or empty"));
    Answer("[]");
    Buy(7);
    EXPECT_TRUE(world.HasLogged("jsonParsed is Null or Empty"));
    // A broken list is only logged; the player gets no tip.
    EXPECT_EQ(s_tips, 0);
    // With this language the price has to be a whole number, so the 6.5 that was ordered under
    // GangTai is refused.
    AppLoader::m_language = "zh-CN";
    Answer(gifts);
    world.Expect("no whole number");
    Buy(7);
    EXPECT_TRUE(s_orders.empty());
}

TEST_F(GiftTest, TheCustomerServiceIsToldTheAccount) {
    static PlatformExtraGameData told;
    ask::openCustomerService.AnswerWith([](const PlatformExtraGameData& data) { told = data; });
    scripts.Run("LuaStaticTools.OpenCustomerServicePage()");
    // The name told is that of the account, ada, and not the Ada of the character.
    EXPECT_EQ(told.roleName, "ada");
    EXPECT_EQ(told.roleID, "12");
    EXPECT_EQ(told.moneyNum, 5);
}

} // namespace

} // namespace client
