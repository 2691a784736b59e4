/*
 * Runs the client's NetSession against a sandbox GameServer over a local socket. The session sends
 * and receives in the background, while the test thread takes turns: Step moves the frozen clock,
 * lets notify hand events to the Handler, then lets the server work. Tests therefore wait for
 * conditions with Until rather than count steps. Two times are in play: timeouts follow the frozen
 * clock, whereas the pauses between blocks follow real time. NetSession is a single shared
 * instance, so the fixture calls init before a test and Dispose after it.
 */
#include "client/net/NetSession.h"

#include <atomic>
#include <filesystem>
#include <functional>
#include <future>
#include <mutex>
#include <random>
#include <thread>

#include <gmock/gmock.h>

#include "engine/base/Clock.h"
#include "engine/net/TcpClient.h"
#include "engine/objects/Frame.h"
#include "sandbox/server/GameServer.h"
#include "tests/support/Steps.h"

namespace client {

namespace {

using namespace std::chrono_literals;
using engine::Clock;
using engine::Frame;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;
using Steady = std::chrono::steady_clock;

using Texts = std::vector<std::string>;

// Writes down what it hears.
class Handler : public IMessageHandler {
public:
    Texts events;
    std::vector<ByteBuffer::Bytes> bodies;
    // Runs after the event or body has been written down, so a hook already finds it in the lists.
    // The empty default spares tests from setting one.
    std::function<void(const std::string& event)> onEvent = [](const std::string&) {};

    void onConnected() override { Hear("connected"); }
    void onConnectionError() override { Hear("connection error"); }
    void onReadWriteError(const std::string& des) override { Hear(des); }
    void onEnterNormalSession() override { Hear("session"); }
    void onHeartBeat(bool tag) override { Hear(tag ? "long silence" : "silence"); }
    // Messages go into bodies and not into events, so the event lists in the tests stay free of
    // them. The bytes are copied out before the buffer is released.
    void handle(std::shared_ptr<ByteBuffer> msgBuffer) override {
        bodies.emplace_back(msgBuffer->Unread().begin(), msgBuffer->Unread().end());
        ByteBuffer::release(msgBuffer);
        onEvent("message");
    }

private:
    void Hear(const std::string& event) {
        events.push_back(event);
        onEvent(event);
    }
};

// The bytes go in without a header. Tests that aim at an exact packet size subtract
// PacketHeader::size themselves.
std::shared_ptr<ByteBuffer> Body(const ByteBuffer::Bytes& bytes) {
    std::shared_ptr<ByteBuffer> body = ByteBuffer::allocate();
    body->append(bytes);
    return body;
}

// Client and server take turns. The clock stands still unless a test moves it.
class NetSessionTest : public testing::Test {
protected:
    NetSessionTest() {
        // Frozen before the session starts, so that no timeout can run out merely because the
        // machine is slow.
        Clock::Freeze();
        Frame::Reset();
        server.Open();
        session.init(&handler);
    }
    ~NetSessionTest() override {
        // Must come first: the session holds a pointer to the handler and a callback that uses the
        // log and its lock, and these members die right after this body.
        session.Dispose();
        Clock::Reset();
    }

    void Connect() {
        session.connect("127.0.0.1", server.Port(), [this](const std::string& line) {
            // The line may come from a thread of the session while the test reads the log.
            std::lock_guard guard(m_logLock);
            m_log.push_back(line);
        });
    }

    void ConnectAndWait() {
        // An old "session" entry would satisfy the wait below before the new connection stands.
        handler.events.clear();
        Connect();
        ASSERT_TRUE(Until([&] { return Heard("session"); }));
        // The client can be through the handshake before the server has noticed, and tests use
        // Line() right away. A failed ASSERT in here leaves this helper, not the test that called
        // it.
        ASSERT_TRUE(Until([&] { return Line().IsReady(); }));
    }

    void Step(double seconds = 0) {
        // The time moves first, so notify judges timeouts by the new time. The server comes last,
        // so its answer to this step is seen in a later one at the earliest.
        Frame::Step(seconds);
        session.notify();
        server.Step();
    }

    bool Until(const std::function<bool()>& condition) {
        return engine::StepUntil(condition, [this] { Step(); });
    }

    // Lets real time pass while the game clock stands still. It serves the checks that something
    // does not happen, so the result of Until does not matter.
    void StepFor(std::chrono::milliseconds time) {
        Steady::time_point end = Steady::now() + time;
        Until([&] { return Steady::now() >= end; });
    }

    bool Heard(const std::string& event) const {
        return std::find(handler.events.begin(), handler.events.end(), event) != handler.events.end();
    }

    // The line of the newest visitor, which after a new connect is a different one. Needs at least
    // one visitor.
    sandbox::Line& Line() { return server.Visitors().back()->line; }

    // Returns a copy, so the caller can look through it without holding the lock.
    Texts Log() {
        std::lock_guard guard(m_logLock);
        return m_log;
    }

    sandbox::GameServer server;
    Handler handler;
    NetSession& session = NetSession::Instance();

private:
    std::mutex m_logLock;
    Texts m_log;
};

TEST_F(NetSessionTest, ShakesHandsAndCarriesMessagesBothWays) {
    server.isEcho = true;
    session.send(Body({9, 9})); // before any connect: dropped
    Connect();
    session.send(Body({1, 2})); // waits for the handshake
    // A size of exactly 1, with the body 1, 2 in it, also shows that 9, 9 was not kept for later.
    ASSERT_TRUE(Until([&] { return handler.bodies.size() == 1; }));
    session.send(Body({1, 3, 7}));
    ASSERT_TRUE(Until([&] { return handler.bodies.size() == 2; }));
    EXPECT_THAT(handler.bodies, ElementsAre(ByteBuffer::Bytes{1, 2}, ByteBuffer::Bytes{1, 3, 7}));
    EXPECT_THAT(handler.events, ElementsAre("connected", "session"));
    EXPECT_EQ(session.NetState(), EM_NET_NORMAL_COMM);
    session.disconnect();
    EXPECT_FALSE(session.IsAlive());
    EXPECT_TRUE(Until([&] { return server.Visitors().empty(); }));
    EXPECT_THAT(handler.events, ElementsAre("connected", "session")) << "nobody hears of a close that was asked for";
}

TEST_F(NetSessionTest, PacketsLeaveInBlocks) {
    constexpr size_t packets = 9; // two fit into a block, and blocks leave 30 ms apart
    Steady::time_point start = Steady::now();
    Connect();
    // The server has not shaken hands yet, so all are there when the first may leave.
    for (size_t i = 0; i < packets; ++i)
        session.send(Body(ByteBuffer::Bytes(4000 - PacketHeader::size)));
    bool hasComeAlone = false;
    ASSERT_TRUE(Until([&] {
        size_t count = server.Visitors().empty() ? 0 : Line().PacketCount();
        // An odd count means that a packet came without its partner. The ninth has none, so the
        // full count is left out.
        hasComeAlone |= count % 2 != 0 && count != packets;
        return count == packets;
    }));
    EXPECT_FALSE(hasComeAlone);
    // Nine packets make five blocks with four pauses between them: 9 / 2 is 4 in whole numbers,
    // times 30 ms gives 120 ms.
    EXPECT_GE(Steady::now() - start, packets / 2 * 30ms);
}

TEST_F(NetSessionTest, AQuietLineDoesNotWaitForTheCycle) {
    ConnectAndWait();
    bool leftAtOnce = false;
    for (int i = 0; i < 20 && !leftAtOnce; ++i) { // a cycle may end just when the message is sent
        size_t cycles = session.IdleCycles();
        ASSERT_TRUE(Until([&] { return session.IdleCycles() > cycles; })); // the next sleep begins
        cycles = session.IdleCycles();
        session.send(Body({1, 2}));
        ASSERT_TRUE(Until([&] { return !session.HasUnsent(); }));
        // If the cycle count has not moved by the time the queue is empty, the message did not
        // wait for the sleep to end. One such try out of twenty is enough.
        leftAtOnce = session.IdleCycles() == cycles;
    }
    EXPECT_TRUE(leftAtOnce);
}

TEST_F(NetSessionTest, WhatIsTooLargeIsRefusedAndHoldsNothingBack) {
    ConnectAndWait();
    // The header counts towards the limit: 10,240 bytes in total are refused, 10,239 are taken.
    EXPECT_FALSE(session.send(Body(ByteBuffer::Bytes(10240 - PacketHeader::size))));
    EXPECT_TRUE(session.send(Body(ByteBuffer::Bytes(10239 - PacketHeader::size))));
    ASSERT_TRUE(Until([&] { return Line().PacketCount() == 1 && !session.HasUnsent(); }));
    // Longer than the 30 ms between blocks, so a refused body that was queued after all would show
    // up as a second packet.
    StepFor(40ms);
    EXPECT_EQ(Line().PacketCount(), 1);
}

TEST_F(NetSessionTest, ALossIsNoticedAndWhatIsQueuedLeavesOverTheNextConnection) {
    ConnectAndWait();
    server.CutAll();
    ASSERT_TRUE(Until([&] { return Heard("DisConnect"); }));
    EXPECT_EQ(session.NetState(), EM_NET_NORMAL_COMM) << "stays until the next salt";
    // Sent after the loss but without a requested close, so they are kept for the next connection.
    for (uint8_t i = 0; i < 3; ++i)
        session.send(Body({1, i}));

    // The server takes the connection but leaves the handshake unanswered, which holds the session
    // between "connected" and "session".
    server.isSilent = true;
    handler.events.clear();
    Connect();
    ASSERT_TRUE(Until([&] { return Heard("connected"); }));
    StepFor(20ms);
    EXPECT_FALSE(Heard("session")) << "the new handshake has not been answered";
    EXPECT_TRUE(session.HasUnsent());
    server.CutAll();
    ASSERT_TRUE(Until([&] { return Heard("DisConnect"); })) << "also in the middle of a handshake";

    server.isSilent = false;
    ConnectAndWait();
    // The three have outlived two losses, and must arrive once and not twice.
    EXPECT_TRUE(Until([&] { return Line().PacketCount() == 3; }));

    session.disconnect();
    // Sent between two requested closes, so the second one has something to drop.
    session.send(Body({1, 1}));
    session.disconnect();
    ConnectAndWait();
    StepFor(40ms);
    EXPECT_EQ(Line().PacketCount(), 0) << "a requested close drops what is queued";
}

TEST_F(NetSessionTest, ChecksumsStayRightBeyondTheCountersEnd) {
    ConnectAndWait();
    // 70,000 packets go past the 65,536 values of the counter. The 100 on a new connection then
    // show that both sides begin to count afresh.
    for (size_t count : {70'000, 100}) {
        for (size_t i = 0; i < count; ++i)
            session.send(Body({1, static_cast<uint8_t>(i)}));
        ASSERT_TRUE(Until([&] { return Line().PacketCount() == count; }));
        EXPECT_THAT(Line().Faults(), ElementsAre());
        ConnectAndWait();
    }
}

TEST_F(NetSessionTest, FindsItsWayAfterForeignBytes) {
    server.isSplit = true;
    ConnectAndWait();
    std::vector<ByteBuffer::Bytes> sent;
    for (uint8_t i = 0; i < 20; ++i) {
        // The first byte looks like the start of a tag, but i stays below 20 and so is not the
        // 0xCC that would complete it.
        Line().SendRaw(ByteBuffer::Bytes{0xEE, i});
        // A complete tag at the end of a body must not be taken for the next packet.
        sent.push_back({5, i, 0xEE, 0xCC});
        Line().Send(sent.back());
    }
    // A last message as a mark: once it is there, the twenty before it have been handled. It is
    // taken off again before the comparison.
    Line().Send(ByteBuffer::Bytes{0, 0});
    ASSERT_TRUE(Until([&] { return handler.bodies.size() > 20; }));
    handler.bodies.pop_back();
    EXPECT_EQ(handler.bodies, sent);
    // One line for each pair of foreign bytes.
    EXPECT_THAT(Log(), Contains(testing::StartsWith("Error Data Start=")).Times(20));
}

TEST_F(NetSessionTest, ARefusedConnectIsALossAndAnUnansweredOneEndsAfterSevenSeconds) {
    server.Refuse();
    Connect();
    ASSERT_TRUE(Until([&] { return !handler.events.empty(); }));
    EXPECT_THAT(handler.events, ElementsAre("DisConnect"));

    handler.events.clear();
    server.LeaveUnanswered();
    Connect();
    // Exactly seven seconds are still in time, and the 0.1 after them ends the attempt.
    Step(7);
    EXPECT_THAT(handler.events, ElementsAre());
    Step(0.1);
    EXPECT_THAT(handler.events, ElementsAre("connection error"));
    // The attempt is over by now, so more waiting must not report it again.
    Step(10);
    EXPECT_THAT(handler.events, ElementsAre("connection error"));
}

TEST_F(NetSessionTest, ClosingWaitsForNoNameLookUp) {
    std::promise<void> testIsOver;
    // Stands for a look-up that hangs until the test lets it go. The future is shared because
    // std::function needs a callable that can be copied.
    engine::TcpClient::SetNameService([over = testIsOver.get_future().share()](const std::string&) {
        over.wait();
        return "";
    });
    session.connect("slow.test", server.Port(), {});
    Step();
    session.disconnect(); // would never return
    Connect();
    // EXPECT and not ASSERT, so that the test goes on to free the look-up and take the name
    // service away even if this fails.
    EXPECT_TRUE(Until([&] { return Heard("session"); }));
    testIsOver.set_value();
    engine::TcpClient::SetNameService({});
}

TEST_F(NetSessionTest, TellsOfSilence) {
    ConnectAndWait();
    handler.events.clear();
    // The limit lies between 31 and 33 seconds: nothing is heard here, and the two seconds that
    // follow bring the first report.
    Step(31);
    EXPECT_THAT(handler.events, ElementsAre());
    Step(2);
    EXPECT_THAT(handler.events, ElementsAre("silence"));
    Step(70); // the main thread stood still
    // One jump across 70 seconds gives one call, the one for a long silence, and no second
    // "silence" before it.
    EXPECT_THAT(handler.events, ElementsAre("silence", "long silence"));
    server.CutAll();
    ASSERT_TRUE(Until([&] { return Heard("DisConnect"); }));
    Step(33);
    EXPECT_EQ(handler.events.back(), "silence") << "also after a loss, until somebody connects";
}

TEST_F(NetSessionTest, AFrameHandlesMessagesFor40Milliseconds) {
    ConnectAndWait();
    // Each message costs one millisecond of the frozen clock, so the 40 ms of a frame are used up
    // after 40 messages however fast the machine is.
    handler.onEvent = [](const std::string& event) { Clock::Step(event == "message" ? 0.001 : 0); };
    for (uint8_t i = 0; i < 100; ++i)
        Line().Send(ByteBuffer::Bytes{1, i});
    // The server alone is stepped here. Without notify nothing reaches the handler, so the whole
    // hundred waits in the session.
    ASSERT_TRUE(engine::StepUntil([&] { return Line().Unsent() == 0 && session.Received() == Line().Sent(); },
                                  [&] { server.Step(); })); // all are there before the next frame
    // Totals after each frame: 40, 40 more, and the remaining 20.
    for (size_t handled : {40, 80, 100}) {
        session.notify();
        EXPECT_EQ(handler.bodies.size(), handled);
    }
    for (uint8_t i = 0; i < 100; ++i)
        EXPECT_EQ(handler.bodies[i][1], i);
}

TEST_F(NetSessionTest, ABacklogHoldsTheServerBack) {
    ConnectAndWait();
    constexpr size_t count = 400;
    // Together 24 million bytes, far more than the session should take in while nobody calls
    // notify.
    for (size_t i = 0; i < count; ++i)
        Line().Send(ByteBuffer::Bytes(60'000, static_cast<uint8_t>(i)));
    for (int i = 0; i < 50; ++i) { // while the main thread is busy
        server.Step();
        std::this_thread::sleep_for(10ms);
    }
    // More than 1 MiB is still with the server after half a second, so the client has stopped
    // reading instead of piling up messages.
    EXPECT_GT(Line().Unsent(), size_t{1} << 20);
    ASSERT_TRUE(Until([&] { return handler.bodies.size() == count; }));
    // The fill byte shows the order. It starts again at 0 after 255, on both sides of the
    // comparison.
    for (size_t i = 0; i < count; ++i)
        EXPECT_EQ(handler.bodies[i][0], static_cast<uint8_t>(i));
}

TEST_F(NetSessionTest, HandlersMayConnectCloseAndDispose) {
    // The hook runs inside notify, so this connects while the session is still handing out the
    // loss.
    handler.onEvent = [&](const std::string& event) {
        if (event == "DisConnect")
            Connect();
    };
    ConnectAndWait();
    server.CutAll();
    ASSERT_TRUE(Until([&] { return handler.events.size() == 5; }));
    EXPECT_THAT(handler.events, ElementsAre("connected", "session", "DisConnect", "connected", "session"));

    handler.events.clear();
    server.LeaveUnanswered();
    handler.onEvent = [&](const std::string& event) {
        if (event != "connection error")
            return;
        // The same port, because Connect asks the server for it again and the session must find it
        // open.
        server.Open(server.Port());
        Connect();
    };
    Connect();
    Step(7.1);
    ASSERT_TRUE(Until([&] { return Heard("session"); })) << "the attempt started inside the call survives";

    Handler next;
    // Replaces the handler from inside its own message call. The second message, 1, 2, may already
    // be waiting then and must reach neither handler.
    handler.onEvent = [&](const std::string&) {
        session.Dispose();
        session.init(&next);
        Connect();
    };
    Line().Send(ByteBuffer::Bytes{1, 1});
    Line().Send(ByteBuffer::Bytes{1, 2});
    ASSERT_TRUE(Until([&] { return next.events.size() == 2; }));
    EXPECT_EQ(handler.bodies.size(), 1) << "what was received before belongs to nobody any more";
    // The session still belongs to the other handler. Without a Dispose in between, init refuses a
    // new one.
    EXPECT_THROW(session.init(&handler), std::logic_error);
}

// Linux keeps one directory per thread of the process under this path, so the number of entries is
// the number of threads.
size_t ThreadCount() {
    namespace fs = std::filesystem;
    return static_cast<size_t>(std::distance(fs::directory_iterator("/proc/self/task"), fs::directory_iterator()));
}

TEST_F(NetSessionTest, SurvivesAThousandRandomTurns) {
    ConnectAndWait();
    // One connection has come and gone before the count, so threads that stay for good after first
    // use do not look like a leak at the end.
    session.disconnect();
    const size_t threads = ThreadCount();
    Connect();
    std::atomic<bool> isOver = false;
    std::thread sender([&] { // other threads may send at any time
        while (!isOver) {
            session.send(Body({2, 2}));
            std::this_thread::sleep_for(1ms);
        }
    });
    // A fixed seed gives the same order of turns in each run, although the timing of the threads
    // still differs.
    std::mt19937 chance(7);
    const std::function<void()> turns[] = {
        [&] { Connect(); },
        [&] { session.disconnect(); },
        [&] { server.CutAll(); },
        [&] { session.send(Body(ByteBuffer::Bytes(chance() % 9000))); },
        [&] { server.SendToAll(ByteBuffer::Bytes(chance() % 60000)); },
        [&] { server.isSilent = !server.isSilent; },
        [&] { session.connect("localhost", server.Port(), {}); },
        [&] { std::this_thread::sleep_for(2ms); },
    };
    for (int i = 0; i < 1000; ++i) {
        turns[chance() % std::size(turns)]();
        // A thousand turns cover 100 seconds of the frozen clock, so attempts can run out and
        // silences be reported in between.
        Step(0.1);
    }
    isOver = true;
    // The sender uses the session and a local flag, so it must have ended before either goes.
    sender.join();
    // The random turns may have left the switch in either position, and a silent server would not
    // let the last connect finish.
    server.isSilent = false;
    ConnectAndWait();
    session.disconnect();
    // Threads may end a little after disconnect returns, so they get about a second.
    for (int i = 0; i < 1000 && ThreadCount() > threads; ++i)
        std::this_thread::sleep_for(1ms);
    EXPECT_EQ(ThreadCount(), threads);
}

} // namespace

} // namespace client
