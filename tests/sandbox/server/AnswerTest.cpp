/*
 * Runs a server and a client session in one process and checks what bytes come back, both for
 * messages with an answer and for commands typed at the server. An answer is registered by a
 * global object, and its effect shows in the server's state and in the reply. Nothing moves by
 * itself: WaitForBodies steps the frame, the session and the server in turn until the player has
 * the expected number of bodies.
 */
#include "sandbox/server/Answer.h"

#include <gmock/gmock.h>

#include "client/net/NetSession.h"
#include "protocol/Bag.h"
#include "sandbox/server/Command.h"
#include "tests/support/Steps.h"

namespace sandbox {

namespace {

using client::ByteBuffer;
using testing::HasSubstr;

struct Visits {
    int count = 0;
    static void Describe(engine::ClassBuilder<Visits>& self);
};

DESCRIBE(Visits) {
    FIELD(count);
}

// Constructing this is all it takes to register the answer; no test mentions it by name.
const Answer<client::CBagSplit> g_split([](Visitor& visitor, const client::CBagSplit&) {
    ++visitor.server.state.Of<Visits>().count;
    visitor.Send(client::SBagDelItem());
});

class Player : public client::IMessageHandler {
public:
    std::vector<ByteBuffer::Bytes> bodies;

    void onConnected() override {}
    void onConnectionError() override {}
    void onReadWriteError(const std::string&) override {}
    void onEnterNormalSession() override {}
    void onHeartBeat(bool) override {}
    void handle(std::shared_ptr<ByteBuffer> body) override {
        // Copies the bytes first, because the buffer is given back on the next line.
        bodies.emplace_back(body->Unread().begin(), body->Unread().end());
        ByteBuffer::release(body);
    }
};

class AnswerTest : public testing::Test {
protected:
    // The server opens first, since its port is only then there to connect to.
    AnswerTest() {
        server.Open();
        session.init(&player);
        session.connect("127.0.0.1", server.Port(), {});
    }
    // The session is one for the whole process and knows this fixture's player, so it has to let
    // go before the player is destroyed.
    ~AnswerTest() override { session.Dispose(); }

    void Send(std::initializer_list<uint8_t> bytes) {
        std::shared_ptr<ByteBuffer> body = ByteBuffer::allocate();
        body->append(ByteBuffer::Bytes(bytes));
        session.send(std::move(body));
    }

    // Waits for exactly this many, counted since the start of the test. If one more came in the
    // same round, the wait would fail.
    bool WaitForBodies(size_t count) {
        return engine::StepUntil([=, this] { return player.bodies.size() == count; },
                                 [this] {
                                     engine::Frame::Step(0.001);
                                     session.notify();
                                     server.Step();
                                 });
    }

    GameServer server;
    Player player;
    client::NetSession& session = client::NetSession::Instance();
};

TEST_F(AnswerTest, MessagesFindTheirAnswer) {
    constexpr client::MessageId split = client::CBagSplit::messageId, deleted = client::SBagDelItem::messageId;
    Send({200, 200}); // nobody knows it
    // A body begins with the system and the type. That this one is answered also shows that the
    // unknown one before it did no harm to the connection.
    Send({split.systemId, split.subType});
    ASSERT_TRUE(WaitForBodies(1));
    EXPECT_EQ(player.bodies[0][0], deleted.systemId);
    EXPECT_EQ(player.bodies[0][1], deleted.subType);
    EXPECT_EQ(server.state.Of<Visits>().count, 1);
}

TEST_F(AnswerTest, CommandsRunTheServer) {
    EXPECT_EQ(RunCommand(server, "echo on"), "");
    Send({7, 7, 7});
    ASSERT_TRUE(WaitForBodies(1));
    // The bytes are hexadecimal and may stand together or apart: 09 0a0b arrives as 9, 10, 11.
    EXPECT_EQ(RunCommand(server, "send 09 0a0b"), "");
    ASSERT_TRUE(WaitForBodies(2));
    EXPECT_THAT(player.bodies, testing::ElementsAre(ByteBuffer::Bytes{7, 7, 7}, ByteBuffer::Bytes{9, 10, 11}));
    EXPECT_EQ(RunCommand(server, "lines"), "1 connected\n1 packets");

    EXPECT_EQ(RunCommand(server, R"(send SBagUseItemBack {"itemId": 258, "result": 1})"), "");
    ASSERT_TRUE(WaitForBodies(3));
    // 8 and 10 name the message. 258 is 1 * 256 + 2 and goes low byte first, as 2, 1; the last 1
    // is the result.
    EXPECT_EQ(player.bodies[2], (ByteBuffer::Bytes{8, 10, 2, 1, 1}));
    // A field that is left out is refused, not filled with a default.
    EXPECT_THAT(RunCommand(server, R"(send SBagUseItemBack {"itemId": 258})"), HasSubstr("result is missing"));
    EXPECT_THAT(RunCommand(server, "send SBag {}"), HasSubstr("no message SBag"));

    EXPECT_THAT(RunCommand(server, "help"), HasSubstr("rubbish BYTES"));
    EXPECT_THAT(RunCommand(server, "dance"), HasSubstr("no command dance"));
    EXPECT_THAT(RunCommand(server, "echo perhaps"), HasSubstr("usage: echo on|off"));
    EXPECT_EQ(RunCommand(server, "  "), "");
}

} // namespace

} // namespace sandbox
