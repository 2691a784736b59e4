/*
 * Tests the TCP client and listener against each other over the loopback addresses of the machine.
 * Listeners ask for port 0, so the system picks a free one and clients learn it from Port(). Names
 * are resolved by a service that a test puts in place for its own duration. Calls that would block
 * run on a second thread, where the test can watch whether a close or a wake ends them.
 */
#include "engine/net/TcpClient.h"

#include <algorithm>
#include <future>
#include <thread>

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <unistd.h>

#include "engine/net/TcpListener.h"

namespace engine {

namespace {

using namespace std::chrono_literals;

// Far longer than a test run, so a wait that returns was ended by data, a close or a wake and not
// by its time running out.
constexpr auto aLongTime = std::chrono::hours(1);

// Asks up to 1000 times with a pause of at least a millisecond, so for a second or more, and gives
// null when nobody came.
std::unique_ptr<TcpClient> AcceptOne(TcpListener& listener) {
    for (int i = 0; i < 1000; ++i) {
        if (auto accepted = listener.Accept())
            return accepted;
        std::this_thread::sleep_for(1ms);
    }
    return nullptr;
}

// Collects pieces of up to 16 bytes until at least the wanted size is there. TCP keeps no message
// borders, so one read may bring only a part. At the end of the connection it returns what came so
// far, which may be shorter.
std::string ReadText(TcpClient& client, size_t size) {
    std::string text;
    while (text.size() < size) {
        client.Wait(aLongTime);
        uint8_t room[16];
        std::optional<size_t> read = client.Read(room);
        if (!read)
            break;
        text.append(room, room + *read);
    }
    return text;
}

// The span only points into the text, which must outlive it.
std::span<const uint8_t> Bytes(std::string_view text) {
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}

// The service is set for the whole class, not for one client, so it has to be taken away again
// before the next test.
struct NameServiceForATest {
    explicit NameServiceForATest(TcpClient::NameService service) { TcpClient::SetNameService(std::move(service)); }
    ~NameServiceForATest() { TcpClient::SetNameService({}); }
};

TEST(TcpClient, TalksToAddressesOfBothKindsAndToNames) {
    // An empty answer means that the name is unknown.
    NameServiceForATest names([](const std::string& name) { return name == "game.test" ? "::1" : ""; });
    const std::pair<const char*, const char*> cases[] = {
        {"127.0.0.1", "127.0.0.1"}, {"::1", "::1"}, {"::1", "game.test"}};
    for (auto [address, host] : cases) {
        TcpListener listener;
        if (!listener.Listen(address, 0) && std::string_view(address) == "::1")
            GTEST_SKIP() << "this machine has no IPv6";
        TcpClient client;
        ASSERT_TRUE(client.Connect(host, listener.Port())) << host << ": " << client.Error();
        std::unique_ptr<TcpClient> peer = AcceptOne(listener);
        ASSERT_TRUE(peer);
        EXPECT_FALSE(client.IsReadable());
        EXPECT_EQ(peer->Write(Bytes("hello")), 5);
        EXPECT_EQ(ReadText(client, 5), "hello");
        client.Write(Bytes("good day"));
        EXPECT_EQ(ReadText(*peer, 8), "good day");
    }
}

TEST(TcpClient, SaysWhyItCanNotConnect) {
    NameServiceForATest names([](const std::string&) { return ""; });
    TcpListener listener;
    ASSERT_TRUE(listener.Listen("127.0.0.1", 0));
    // From here on nobody listens at that port, so the system itself refuses the connection.
    listener.Close();
    TcpClient refused, unknown;
    EXPECT_FALSE(refused.Connect("127.0.0.1", listener.Port()));
    EXPECT_EQ(refused.Error(), "Connection refused");
    EXPECT_FALSE(unknown.Connect("nobody.test", 80));
    EXPECT_EQ(unknown.Error(), "can't resolve host nobody.test");
}

TEST(TcpClient, AClosedPeerIsAnError) {
    TcpListener listener;
    ASSERT_TRUE(listener.Listen("127.0.0.1", 0));
    TcpClient client;
    ASSERT_TRUE(client.Connect("127.0.0.1", listener.Port()));
    // The accepted client is a temporary and dies at the end of this statement, which closes the
    // connection right after the text is sent.
    AcceptOne(listener)->Write(Bytes("bye"));
    EXPECT_EQ(ReadText(client, 3), "bye");
    // The end of a connection ends the wait and counts as readable, though no byte is available.
    // Only the read tells it apart from data, by returning nothing.
    client.Wait(aLongTime);
    EXPECT_TRUE(client.IsReadable());
    EXPECT_EQ(client.Available(), 0);
    uint8_t room[1];
    EXPECT_EQ(client.Read(room), std::nullopt);
    EXPECT_FALSE(client.IsConnected());
    // The system may still take bytes for a peer that has gone, until the peer's refusal arrives,
    // so the failure may need several tries.
    bool failed = false;
    for (int i = 0; i < 1000 && !failed; ++i, std::this_thread::sleep_for(1ms))
        failed = !client.Write(Bytes("anybody?"));
    EXPECT_TRUE(failed);
}

// For how many more files the process has room, until the test is over.
struct RoomForFiles {
    // A new file gets the lowest free number, and the limit is one above the highest number
    // allowed. If dup returns 7, a limit of 7 + 1 leaves room for number 7 alone.
    explicit RoomForFiles(rlim_t files) {
        getrlimit(RLIMIT_NOFILE, &usual);
        int next = dup(STDERR_FILENO);
        close(next);
        // The hard limit stays as it was, since without it the destructor could not raise the soft
        // one again.
        rlimit few{static_cast<rlim_t>(next) + files, usual.rlim_max};
        setrlimit(RLIMIT_NOFILE, &few);
    }
    ~RoomForFiles() { setrlimit(RLIMIT_NOFILE, &usual); }
    rlimit usual{};
};

TEST(TcpListener, GoesOnWhenNoFileIsLeftForWhoeverComes) {
    TcpListener listener;
    ASSERT_TRUE(listener.Listen("127.0.0.1", 0));
    TcpClient first, second;
    // This succeeds before anybody accepts, because the system completes connections while they
    // wait in the listener's queue.
    ASSERT_TRUE(first.Connect("127.0.0.1", listener.Port()));
    for (rlim_t files : {0, 1}) { // each takes two
        // With room for none the first of the two files fails, with room for one the second.
        RoomForFiles room(files);
        EXPECT_FALSE(listener.Accept());
    }
    first.Wait(aLongTime);
    uint8_t room[1];
    EXPECT_EQ(first.Read(room), std::nullopt) << "is sent away";
    ASSERT_TRUE(second.Connect("127.0.0.1", listener.Port()));
    EXPECT_TRUE(AcceptOne(listener));
}

// Runs a call that would wait for ever, closes the client meanwhile, and tells whether that ended the call.
bool EndsWhenClosed(TcpClient& client, std::function<void()> call) {
    // A future from std::async waits for its thread when it is destroyed, so the call is over once
    // this function returns, whatever it returns.
    auto waiting = std::async(std::launch::async, call);
    EXPECT_EQ(waiting.wait_for(20ms), std::future_status::timeout) << "it was not waiting";
    client.Close();
    return waiting.wait_for(10s) == std::future_status::ready;
}

TEST(TcpClient, ClosingEndsEveryWait) {
    TcpListener full;
    // With a queue of 0 there is place for one connection. Nobody accepts here, so the first
    // client keeps that place even after it is closed, and the second hangs in its connect.
    ASSERT_TRUE(full.Listen("127.0.0.1", 0, 0));
    TcpClient first, second, third;
    ASSERT_TRUE(first.Connect("127.0.0.1", full.Port())) << "takes the only place";
    EXPECT_TRUE(EndsWhenClosed(first, [&] { first.Wait(aLongTime); }));
    first.Wait(aLongTime); // a closed one waits no more
    EXPECT_TRUE(EndsWhenClosed(second, [&] { EXPECT_FALSE(second.Connect("127.0.0.1", full.Port())); }));

    std::promise<void> testIsOver;
    // The future is shared because a std::function must be copyable and a plain future is not. The
    // lookup hangs until the promise is kept, so the third client's connect has to return while
    // its lookup is still going on.
    NameServiceForATest names([over = testIsOver.get_future().share()](const std::string&) {
        over.wait();
        return "127.0.0.1";
    });
    EXPECT_TRUE(EndsWhenClosed(third, [&] { EXPECT_FALSE(third.Connect("slow.test", full.Port())); }));
    testIsOver.set_value();
}

TEST(TcpClient, AWakeIsNeverLost) {
    TcpClient client;
    // A wake that comes before the wait is kept for it, and one wait uses it up: the second wait
    // blocks until the second wake.
    client.Wake();
    client.Wait(aLongTime);
    auto waiting = std::async(std::launch::async, [&] { client.Wait(aLongTime); });
    EXPECT_EQ(waiting.wait_for(20ms), std::future_status::timeout);
    client.Wake();
    waiting.wait();
}

} // namespace

} // namespace engine
