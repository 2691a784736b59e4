#include "client/protocol/XNetworkManager.h"

#include <gmock/gmock.h>

#include "client/core/ask/Places.h"
#include "client/core/XEventManager.h"
#include "client/net/NetSession.h"
#include "engine/scripts/ScriptRuntime.h"
#include "protocol/Bag.h"
#include "tests/client/protocol/AllMessages.h"
#include "tests/support/LogNotes.h"

namespace client {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class XNetworkManagerTest : public testing::Test {
protected:
    ~XNetworkManagerTest() override { NetSession::Instance().Dispose(); }

    void Receive(std::vector<uint8_t> body) {
        auto buffer = std::make_shared<ByteBuffer>();
        buffer->append(body);
        manager.handle(buffer);
    }

    void Script(const std::string& text) { scripts.Run("heard = '' manager = XNetworkManager.Sp() " + text); }
    std::string Heard() { return scripts.Global("heard").ToText(); }

    XNetworkManager manager;
    engine::ScriptRuntime scripts{[](std::string_view) { return std::nullopt; }};
    LogNotes log;
};

TEST_F(XNetworkManagerTest, EachSystemOfTheGameHasItsHandler) {
    manager.Init();
    for (int system : {0,  9,  6,  7,  8,  5,  26, 65,  15, 4,  24, 20,  23, 129, 13, 10,
                       12, 28, 71, 43, 66, 36, 70, 145, 61, 49, 54, 139, 74, 42,  51, 75}) {
        log.Clear();
        manager.Register(system, nullptr);
        EXPECT_THAT(log.All(), ElementsAre("[WARN] PacketGate.Register failed, nSystemId: " + std::to_string(system)));
    }
    log.Clear();
    for (int system : {1, 16, 41, 50, 72, 73, 78, 255})
        manager.Register(system, [](const std::shared_ptr<ByteBuffer>&, uint8_t) {});
    EXPECT_THAT(log.All(), IsEmpty());
}

uint64_t g_lost = 0;
const Hear<SBagDelItem> g_hearsLoss([](const SBagDelItem& message) { g_lost = message.itemGuid; });

TEST_F(XNetworkManagerTest, AFeatureHearsAMessageFromItsOwnFolder) {
    manager.Init();
    Receive({SBagDelItem::messageId.systemId, SBagDelItem::messageId.subType, 7, 0, 0, 0, 0, 0, 0, 0, 0, 0});
    EXPECT_EQ(g_lost, 7);
}

TEST_F(XNetworkManagerTest, ScriptsReadFromTheFirstFieldAfterTheGame) {
    std::string game;
    manager.Register(8, [&](const std::shared_ptr<ByteBuffer>& packet, uint8_t sType) {
        game = std::to_string(sType) + ":" + std::to_string(packet->readUshort());
    });
    Script("manager:LuaRegister(8, function(packet, sType)"
           "  heard = heard .. sType .. ':' .. packet:readUshort() .. ',' .. packet:readByte() .. ' ' end)"
           "manager:LuaRegister(8, function() heard = 'a second one' end)"
           "manager:LuaRegister(41, function(packet) heard = heard .. 'friends ' end)");
    Receive({8, 10, 42, 0, 1});
    Receive({41, 3});
    Receive({200, 1});
    EXPECT_EQ(game, "10:42");
    EXPECT_EQ(Heard(), "10:42,1 friends ");
    manager.ClearLuaRegister();
    Receive({41, 3});
    EXPECT_EQ(Heard(), "10:42,1 friends ");
    EXPECT_THAT(log.All(), IsEmpty());
}

TEST_F(XNetworkManagerTest, AFailedMessageIsOneLineAndNothingMore) {
    int handled = 0;
    manager.Register(8, [&](const std::shared_ptr<ByteBuffer>&, uint8_t sType) {
        if (sType == 1)
            throw std::runtime_error("no bag");
        ++handled;
    });
    Script("manager:LuaRegister(8, function(packet, sType) heard = heard .. sType end)");
    Receive({8, 1});
    Receive({8, 2});
    EXPECT_THAT(log.All(), ElementsAre("[WARN] Exception :  no bag"));
    EXPECT_EQ(handled, 1);
    EXPECT_EQ(Heard(), "2");
}

TEST_F(XNetworkManagerTest, ShortenedBodiesDoNoHarm) {
    SetLogToConsole(false); // one line for each broken message
    for (const std::shared_ptr<SystemHandler>& handler : allHandlers) {
        manager.Register(handler->SystemId(), [handler](const std::shared_ptr<ByteBuffer>& packet, uint8_t sType) {
            handler->onMessage(packet, sType);
        });
    }
    for (const MessageClass& message : allMessages) {
        std::vector<uint8_t> body = {message.id.systemId, message.id.subType};
        for (int length = 0; length < 80; ++length, body.push_back(static_cast<uint8_t>(length % 5)))
            Receive(body);
    }
    Receive({});
    SetLogToConsole(true);
    for (const std::string& line : log.All())
        EXPECT_THAT(line, testing::StartsWith("[WARN] Exception :  a list of "));
}

TEST_F(XNetworkManagerTest, TellsTheBusAboutTheConnection) {
    std::vector<std::string> events;
    XEventManager::XGlobalEventHandler hear = [&](int evt, Arguments args) {
        events.push_back(std::to_string(evt) + (args.empty() ? "" : args[0].ToText()));
    };
    XEventManager& bus = XEventManager::SP();
    bus.AddHandler(hear, {EEvent::Network_SessionStart, EEvent::Network_DisConnected, EEvent::Network_ConnectError,
                          EEvent::Network_SessionCheck});
    manager.onHeartBeat(true);
    manager.onEnterNormalSession();
    manager.onReadWriteError("");
    manager.onConnectionError();
    EXPECT_THAT(events, ElementsAre("1013", "1014", "1015"));
    bus.Breathe();
    EXPECT_EQ(events.back(), "1017True");
    bus.ClearAllHandler();
}

TEST_F(XNetworkManagerTest, ReconnectsUnlessThePlayerLeftOrASceneIsReadied) {
    static bool isReadying = false;
    ask::isReadyingScene.AnswerWith([] { return isReadying; });
    manager.Init();
    manager.onEnterNormalSession();
    EXPECT_TRUE(manager.ReConnectServer("127.0.0.1", 1));
    isReadying = true;
    EXPECT_FALSE(manager.ReConnectServer("127.0.0.1", 1));
    isReadying = false;
    manager.onConnected();
    EXPECT_TRUE(manager.CanSession());
    manager.DisconnectServer(false);
    EXPECT_FALSE(manager.CanSession());
    EXPECT_FALSE(manager.ReConnectServer("127.0.0.1", 1));
    ask::isReadyingScene.AnswerWith(nullptr);
}

} // namespace

} // namespace client
