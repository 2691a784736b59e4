// The client's senders, scripts and handlers against the sandbox.
#include <gmock/gmock.h>

#include "client/net/NetSession.h"
#include "client/protocol/layout/MessageJson.h"
#include "client/protocol/XNetworkManager.h"
#include "engine/files/Files.h"
#include "engine/scripts/ScriptRuntime.h"
#include "protocol/Bag.h"
#include "protocol/Login.h"
#include "sandbox/server/Command.h"
#include "sandbox/server/GameServer.h"
#include "tests/support/LogNotes.h"
#include "tests/support/Steps.h"

namespace sandbox {

namespace {

using testing::Contains;
using testing::ElementsAre;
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
        return engine::StepUntil(condition, [this] {
            engine::Frame::Step(0.001);
            manager.Breathe();
            server.Step();
        });
    }
    bool IsLogged(const std::string& line) {
        return Until([&] { return log.Has(line); });
    }

    GameServer server;
    client::XNetworkManager manager;
    Login login;
    engine::LogNotes log;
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
    EXPECT_EQ(log.Errors().size(), 0u);
}

TEST_F(RequestsTest, WhatCannotBeSentRightIsNotSent) {
    std::vector<client::CBagSellItem::data_t> items(256);
    client::BagFunction::SellItem(1, items);
    EXPECT_TRUE(IsLogged("CBagSellItem is not sent: 256 records are more than the 255 that fit"));

    engine::ScriptRuntime scripts([](std::string_view) { return std::nullopt; });
    scripts.Run("local chat = LuaCommNetWriter(9, 3) chat:writeUTF(nil) chat:send()");
    EXPECT_THAT(log.All(), Contains(HasSubstr("a text of the message is nil")));
    EXPECT_EQ(log.Errors().size(), 2u);
}

// With the short words of the game's scripts.
class NamedMessagesTest : public RequestsTest {
protected:
    NamedMessagesTest() {
        scripts.Start("Basics");
        server.onMessage = [this](uint8_t systemId, uint8_t subType, std::span<const uint8_t> fields) {
            const client::MessageLayout& message = *client::MessageLayout::Find('C', systemId, subType);
            sent.push_back(std::string(message.name) + client::FieldsToText(message, fields, client::Secrets::Show));
        };
    }

    engine::ScriptRuntime scripts{
        [](std::string_view name) { return engine::Files::ReadText("content/luas/" + std::string(name) + ".lua"); }};
    std::vector<std::string> sent;
};

TEST_F(NamedMessagesTest, ScriptsAskByName) {
    scripts.SetGlobal("id", uint64_t(0xFFF8000000000102)); // as a number it would be none
    scripts.Run(R"(
        Request("CTeamExitTeam")
        Request("CTeamApplyJoinTeam", { isNeedCheck = true, name = "Ann" })
        Request("CBagSellItem", { oprType = 255, data = { { itemGUID = id, count = -3 }, { count = 4, itemGUID = id } } })
        Request("CBagSellItem", { oprType = 0, data = {} })
        Request("CSkillUseSkill", { skillID = 7, handle = id, targetXAxis = 0.5, targetYAxis = 2, lookAt = 0 }))");
    EXPECT_TRUE(Until([&] { return sent.size() == 5; }));
    EXPECT_THAT(sent, ElementsAre("CTeamExitTeam{}", R"(CTeamApplyJoinTeam{"name":"Ann","isNeedCheck":true})",
                                  R"(CBagSellItem{"oprType":255,"data":[{"count":-3,"itemGUID":18444492273895866626},)"
                                  R"({"count":4,"itemGUID":18444492273895866626}]})",
                                  R"(CBagSellItem{"oprType":0,"data":[]})",
                                  R"(CSkillUseSkill{"skillID":7,"handle":18444492273895866626,"targetXAxis":0.5,)"
                                  R"("targetYAxis":2.0,"lookAt":0})"));
    EXPECT_EQ(log.Errors().size(), 0u);
}

TEST_F(NamedMessagesTest, MistakesAreToldWithTheirLineAndNothingIsSent) {
    const std::pair<const char*, const char*> mistakes[] = {
        {"Request('CTeamSing')", "the client sends no message CTeamSing"},
        {"Request('STeamTeamInfo')", "the client sends no message STeamTeamInfo"},
        {"Request('CTeamInviteJoinTeam')", "CTeamInviteJoinTeam is not sent: the field name is missing"},
        {"Request('CTeamInviteJoinTeam', { name = nil })",
         "CTeamInviteJoinTeam is not sent: the field name is missing"},
        {"Request('CTeamInviteJoinTeam', { name = 'Ann', level = 3 })",
         "CTeamInviteJoinTeam is not sent: there is no field level"},
        {"Request('CTeamInviteJoinTeam', { name = 5 })", "CTeamInviteJoinTeam is not sent: name takes a text, not 5"},
        {"Request('CTeamExitTeam', 'now')", "CTeamExitTeam is not sent: fields must be an object with the fields"},
        {"Request('CTeamReplyJoinTeam', { actorID = 1, result = 256 })",
         "CTeamReplyJoinTeam is not sent: result takes a whole number from 0 to 255, not 256"},
        {"Request('CTeamReplyJoinTeam', { actorID = 0.5, result = 1 })",
         "CTeamReplyJoinTeam is not sent: actorID takes a whole number from 0 to 4294967295, not 0.5"},
        {"Request('CTeamApplyJoinTeam', { name = 'Ann', isNeedCheck = 1 })",
         "CTeamApplyJoinTeam is not sent: isNeedCheck takes true or false, not 1"},
        {"Request('CBagSellItem', { oprType = 0, data = { { count = 1 } } })",
         "CBagSellItem is not sent: the field data[0].itemGUID is missing"},
        {"HearServer('STeamSing', print)", "the server leaves no message STeamSing to scripts"},
        {"HearServer('SBagDelItem', print)", "the server leaves no message SBagDelItem to scripts"},
        {"HearServer('SBagGetNewItem', print) HearServer('SBagGetNewItem', print)",
         "another script hears SBagGetNewItem"},
    };
    for (const auto& [script, mistake] : mistakes) {
        log.Clear();
        scripts.Run("local first\n" + std::string(script), "Shop");
        EXPECT_THAT(log.All(), Contains("Shop:2: " + std::string(mistake)).Times(1));
        EXPECT_EQ(log.Errors().size(), 1u);
    }
    scripts.Run("Request('CTeamExitTeam')");
    EXPECT_TRUE(Until([&] { return !sent.empty(); }));
    EXPECT_THAT(sent, ElementsAre("CTeamExitTeam{}"));
}

TEST_F(NamedMessagesTest, ScriptsHearByName) {
    scripts.Run(R"(
        heard = ""
        local function hear(name, act)
            HearServer(name, function(message) heard = heard .. act(message) .. " " end)
        end
        hear("SHuntTreasureHuntTreasureNews", function(message) return #message.data .. message.data[1].name end)
        hear("SHuntTreasureSendFreeHuntTreasure", function(message) return message.FreeCount end)
        hear("SBagGetNewItem", function(message) return message.ItemID end))");
    ASSERT_TRUE(Until([&] { return manager.IsConnect(); }));
    const char* messages[] = {
        R"(SHuntTreasureHuntTreasureNews {"data":[{"date":"","name":"Ann","id":1},{"date":"","name":"Eve","id":2}]})",
        R"(SHuntTreasureDeleteItem {"itemGuid":5})", // which nobody hears
        R"(SHuntTreasureSendFreeHuntTreasure {"FreeCount":3})",
        R"(SBagGetNewItem {"ItemID":40001,"nCount":1,"Flag":0})",
    };
    for (const char* message : messages)
        EXPECT_EQ(RunCommand(server, "send " + std::string(message)), "");
    EXPECT_TRUE(Until([&] { return scripts.Global("heard").ToText() == "2Eve 3 40001 "; }))
        << scripts.Global("heard").ToText();
}

} // namespace

} // namespace sandbox
