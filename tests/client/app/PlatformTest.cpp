#include "client/app/LoginHandlerImpl.h"
#include "client/app/PlatformSDKCallback.h"
#include "client/app/PlatformSDKInterface.h"
#include "client/core/XEventManager.h"
#include "engine/phone/ScriptedPhone.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

class PlatformTest : public testing::Test {
protected:
    PlatformTest() {
        for (const char* method : {"submitExtraData", "pay", "openActivity", "logout"})
            phone->Answer(method, [](Arguments) { return Value(); });
        Phone::SetSide(phone);
        PlatformSDKInterface::Instance().ClearLastTypeData();
    }
    ~PlatformTest() override {
        Phone::SetSide(nullptr);
        PlatformSDKInterface::Instance().OnLoginSuc = {};
    }

    // The texts that the method got since the last look.
    std::vector<Json> Told(std::string_view method) {
        std::vector<Json> texts;
        for (const ScriptedPhone::Asked& asked : phone->TakeAsked()) {
            if (asked.method == method)
                texts.push_back(*ReadJson(asked.arguments.at(0).ToText()));
        }
        return texts;
    }

    CleanWorld world;
    std::shared_ptr<ScriptedPhone> phone = std::make_shared<ScriptedPhone>();
    PlatformSDKInterface& platform = PlatformSDKInterface::Instance();
    PlatformSDKCallback& callback = PlatformSDKCallback::InitCallback();
};

TEST_F(PlatformTest, ReportsValuesThatRise) {
    platform.SDKCaiJiInfo(4, 10, "");
    platform.SDKCaiJiInfo(4, 10, "");
    platform.SDKCaiJiInfo(4, 9, "");
    platform.SDKCaiJiInfo(11, 5, "Lv50");
    std::vector<Json> told = Told("submitExtraData");
    ASSERT_EQ(told.size(), 3u);
    EXPECT_EQ(told[1]["dataTypeValue"].ToText(), "10");
    EXPECT_EQ(told[2]["dataTypeValue"].ToText(), "Lv50");
    platform.ClearLastTypeData();
    platform.SDKCaiJiInfo(4, 9, "");
    EXPECT_EQ(Told("submitExtraData").size(), 1u);
}

TEST_F(PlatformTest, WithoutAnActivityNothingHappens) {
    Phone::SetSide(nullptr);
    platform.Login();
    EXPECT_FALSE(platform.HasNotch());
    EXPECT_FALSE(platform.Logout());
    EXPECT_EQ(platform.GetElectric(), 0);
    EXPECT_EQ(platform.GetParamInfo(3, {}, {}), std::nullopt);
}

TEST_F(PlatformTest, PairsKeysWithValues) {
    phone->Answer("get_param", [](Arguments arguments) { return arguments[0]; });
    EXPECT_EQ(platform.GetParamInfo(4, {"upload_type", "url"}, {"login"}), R"({"type":4,"upload_type":"login"})");
}

TEST_F(PlatformTest, SignsInAsThePlatformSays) {
    std::string signedIn;
    platform.OnLoginSuc = [&](const PlatformLoginResult& result) {
        signedIn = result.username + "|" + result.spid + (result.isSuc ? "|yes" : "|no");
    };
    callback.OnLoginSuc(R"({"isSuc":"True","username":"ada","token":"s3cret"})");
    EXPECT_EQ(signedIn, "ada||yes");
    EXPECT_FALSE(world.log.Has("s3cret"));

    signedIn.clear();
    world.Expect("The data parse error.");
    callback.OnLoginSuc("[1]");
    world.Expect("isSuc is neither true nor false");
    world.Expect("The data parse error.");
    callback.OnLoginSuc(R"({"isSuc":"perhaps"})");
    EXPECT_EQ(signedIn, "");
}

TEST_F(PlatformTest, TakesEventsOfThePlatform) {
    LoginHandlerImpl& login = LoginHandlerImpl::SP();
    callback.OnCallbackData(R"({"Callback_type":"xogFunction","rateflag":"1"})");
    EXPECT_TRUE(login.IsOpenFiveStar);
    EXPECT_FALSE(login.IsShowSocial);

    world.Expect("platform event PostedArticle of 58 characters: articleId is no number");
    callback.OnCallbackData(R"({"Callback_type":"PostedArticle","guid":7,"articleId":"x"})");
    EXPECT_EQ(login.JoinedCommunityGuid, 7);
    EXPECT_EQ(login.PostedArticleArticleid, 0);

    std::string bound;
    XEventManager::SP().AddHandler([&](int, Arguments args) { bound = args[0].ToText(); },
                                   {EEvent::SendBindAccountInfo});
    callback.OnCallbackData(R"({"Callback_type":"binding","guest_id":"g1"})");
    EXPECT_EQ(bound, "g1||");
    world.Expect("Bad JSON");
    callback.OnCallbackData("no json at all");
    callback.OnCallbackData(R"({"Callback_type":"unknown"})");
}

} // namespace

} // namespace client
