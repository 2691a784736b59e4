// The client's senders, scripts and handlers against the sandbox.
#include <thread>

#include <gmock/gmock.h>

#include "client/net/NetSession.h"
#include "client/protocol/layout/MessageJson.h"
#include "client/protocol/XNetworkManager.h"
#include "engine/objects/Frame.h"
#include "engine/scripts/ScriptRuntime.h"
#include "protocol/Bag.h"
#include "protocol/Login.h"
#include "sandbox/server/GameServer.h"
#include "tests/client/core/LogLines.h"

namespace sandbox {

namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

class Login : public client::LoginHandler {
public:
    std::optional<client::SLoginRetActors> characters;
    void HandleRetActors(const client::SLoginRetActors& message) override { characters = message; }
};

class RequestsTest : public testing::Test {
protected:
    RequestsTest() {
        server.Open();
        manager.Init();
        manager.Register(login.SystemId(), [&](const std::shared_ptr<client::ByteBuffer>& packet, uint8_t sType) {
            login.onMessage(packet, sType);
        });
        manager.ConnectServer("127.0.0.1", server.Port());
    }
    ~RequestsTest() override { client::NetSession::Instance().Dispose(); }

    bool Until(const std::function<bool()>& condition) {
        for (int i = 0; i < 5000 && !condition(); ++i) {
            engine::Frame::Step(0.001);
            manager.Breathe();
            server.Step();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return condition();
    }
    bool IsLogged(const std::string& line) {
        return Until([&] { return log.Count(line) > 0; });
    }

    GameServer server;
    client::XNetworkManager manager;
    Login login;
    client::LogLines log;
};

TEST_F(RequestsTest, AnAccountHasNoCharactersYet) {
    client::LoginFunction::CheckPassword("ada", "sesame", 1, 1, "", "", "", "", "", "");
    ASSERT_TRUE(Until([&] { return login.characters.has_value(); }));
    EXPECT_EQ(login.characters->errorCode, 0);
    EXPECT_TRUE(login.characters->actorList.empty());
}

TEST_F(RequestsTest, UnansweredOnesAreLoggedAndSecretsNever) {
    client::LoginFunction::CheckPassword("ada", "sesame", 1, 1, "", "", "", "", "", "");
    client::LoginFunction::cReconnect(5, 6, 1234567890123, 0);
    client::LoginFunction::UploadDeviceInfo("a phone");
    EXPECT_TRUE(IsLogged(R"--(CLoginUploadDeviceInfo {"info":"a phone"})--"));
    EXPECT_THAT(log.All(), Not(Contains(testing::AnyOf(HasSubstr("1234567890123"), HasSubstr("sesame")))));
    std::vector<uint8_t> fields(20);
    EXPECT_EQ(client::FieldsToText(*client::MessageLayout::Find('C', 255, 9), fields, client::Secrets::Hide),
              R"--({"nAccountID":0,"nActorID":0,"nPassWord":"(secret)","ExamineFlag":0})--");
}

TEST_F(RequestsTest, ScriptsSendIdsOf64Bits) {
    engine::ScriptRuntime scripts([](std::string_view) { return std::nullopt; });
    scripts.SetGlobal("id", uint64_t(0xFFF8000000000102)); // as a number it would be none
    scripts.Run("local writer = LuaCommNetWriter(8, 5)"
                "writer:writeLuaUint64(id) writer:writeUshort(3) writer:send()"
                "local empty = LuaCommNetWriter(0, 0) empty:send()"
                "local chat = LuaCommNetWriter(9, 3) chat:writeUTF('hi') chat:writeInt(-1) chat:send() chat:send()");
    EXPECT_TRUE(IsLogged(R"(CBagSplit {"itemGuid":18444492273895866626,"nCount":3})"));
    std::string chat = R"(CChatGmBroadCast {"BCContent":"hi","BCPosition":-1})";
    EXPECT_TRUE(Until([&] { return log.Count(chat) == 2; }));
    EXPECT_EQ(log.Errors(), 0);
}

TEST_F(RequestsTest, WhatCannotBeSentRightIsNotSent) {
    std::vector<client::CBagSellItem::data_t> items(256);
    client::BagFunction::SellItem(1, items);
    EXPECT_TRUE(IsLogged("CBagSellItem is not sent: 256 records are more than the 255 that fit"));

    engine::ScriptRuntime scripts([](std::string_view) { return std::nullopt; });
    scripts.Run("local chat = LuaCommNetWriter(9, 3) chat:writeUTF(nil) chat:send()");
    EXPECT_THAT(log.All(), Contains(HasSubstr("a text of the message is nil")));
    EXPECT_EQ(log.Errors(), 2);
}

} // namespace

} // namespace sandbox
