// Requests of the game and of workers against a web server on this machine.
#include <filesystem>
#include <future>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/ThreadPool.h"
#include "engine/files/Files.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/web/WebRequest.h"
#include "engine/web/WebStream.h"
#include "sandbox/web/WebServer.h"
#include "tests/support/Steps.h"
#include "tests/support/TemporaryFolders.h"

namespace engine {

namespace {

using namespace std::chrono_literals;
using sandbox::WebServer;

// Sets up a local server with one path for each kind of answer, good or faulty, so that a test
// only names the path it needs.
class WebTest : public testing::Test {
protected:
    WebTest() {
        EXPECT_TRUE(m_server.Start());
        m_server.AnswerBy("/notice.php", [](const WebServer::Request& request) {
            return WebServer::Reply{.body = "type " + request.Parameter("type")};
        });
        m_server.Answer("/large", {.body = m_large, .headers = {{"Set-Cookie", "a=b"}}});
        m_server.Answer("/broken", {.status = 502});
        m_server.Answer("/silence", {.fault = WebServer::Fault::Silence});
        m_server.Answer("/half", {.body = m_large, .fault = WebServer::Fault::Break});
        m_server.Answer("/stall", {.body = m_large, .fault = WebServer::Fault::Stall});
        m_server.Answer("/moved", {.status = 302, .headers = {{"Location", "/notice.php?type=new"}}});
        // Redirects to a local file that really exists, so a failure cannot come from the file
        // being absent.
        m_server.Answer("/trap", {.status = 302, .headers = {{"Location", "file://" + Folders::Data() + "/secret"}}});
        Files::Write(Folders::Data() + "/secret", "secret");
    }
    // The body of the destructor runs before the members go, so the server and the folders still
    // exist during the reset.
    ~WebTest() override { Frame::Reset(); }

    WebQuery Query(std::string path) { return {.address = m_server.Address() + path}; }

    // Runs frames until the request is done. A failed ASSERT leaves only this function, and the
    // calling test goes on.
    static void WaitFor(const WebRequest& request) {
        ASSERT_TRUE(StepUntil([&] { return request.IsDone(); }));
    }

    // Members are destroyed in reverse order, so the server goes before the folders it may be
    // serving.
    TemporaryFolders m_folders;
    WebServer m_server;
    std::string m_large = std::string(3'000'000, 'x');
};

struct Reader : Component {
    DESCRIBED(Reader, Component)
public:
    // The query is taken by value because the routine outlives the call: a reference to the
    // caller's temporary would dangle after the first suspension.
    Routine Read(WebQuery query) {
        WebRequest request(query);
        co_await request;
        text = request.Text();
    }
    std::string text;
};
DESCRIBE(Reader) {}

TEST_F(WebTest, AnswersTheGameInALaterFrame) {
    auto* reader = SceneObject::Make()->AddComponent<Reader>();
    reader->StartRoutine(reader->Read(Query("/notice.php?type=ver%26")));
    // Waits for the server without running a frame, so the routine must have sent its request
    // within StartRoutine.
    while (m_server.TakeRequests().empty())
        std::this_thread::sleep_for(1ms);
    // Gives the answer time to arrive. The text must stay empty all the same, as no frame has run.
    std::this_thread::sleep_for(20ms);
    EXPECT_EQ(reader->text, "") << "nothing arrives within a frame";
    StepUntil([&] { return !reader->text.empty(); });
    EXPECT_EQ(reader->text, "type ver&");
    Scene::Clear();
}

TEST_F(WebTest, TellsFailuresApart) {
    struct Case {
        WebQuery query;
        const char* error; // a part of it
    };
    // A server that has been started and stopped leaves an address where nobody listens.
    WebServer gone;
    gone.Start();
    std::string deserted = gone.Address();
    gone.Stop();
    const Case cases[] = {
        {Query("/nothing"), "404"},
        {Query("/broken"), "502"},
        {Query("/silence"), "returned nothing"},
        {Query("/half"), "partial"},
        {{.address = m_server.Address() + "/stall", .silenceLimit = 0.2}, "silent"},
        {Query("/trap"), "protocol"},
        {{.address = deserted}, "connect to host"},
        {{.address = "http://a..b/"}, "resolve host"},
        {{.address = "ftp://127.0.0.1/"}, "protocol"},
        {{.address = "file:///etc/passwd"}, "no such file"},
        {{.address = "file:///"}, "no such file"},
        {{.address = ""}, "URL"},
        {{.address = "file://" + Folders::Data() + "/../../../etc/passwd"}, "no such file"},
        {{.address = Folders::Data() + "/missing"}, "no such file"},
    };
    // All requests are started before the first wait, so they run side by side.
    std::vector<WebRequest> requests;
    for (const Case& each : cases)
        requests.emplace_back(each.query);
    for (size_t i = 0; i < requests.size(); ++i) {
        WaitFor(requests[i]);
        EXPECT_THAT(requests[i].Error(), testing::HasSubstr(cases[i].error)) << cases[i].query.address;
        // The same query goes through a blocking stream, which must report the same error as the
        // request.
        WebStream stream(cases[i].query);
        std::vector<uint8_t> room(100'000);
        std::optional<size_t> read = 0;
        // An error may show in Open or only while reading. Read gives nullopt for an error and 0
        // for a proper end, so a broken body must end with nullopt.
        if (stream.Open()) {
            while ((read = stream.Read(room)) && *read > 0)
                ;
            EXPECT_EQ(read, std::nullopt) << cases[i].query.address;
        }
        EXPECT_THAT(stream.Error(), testing::HasSubstr(cases[i].error)) << cases[i].query.address;
    }
}

TEST_F(WebTest, ReadsFilesOfTheClientByEveryKindOfAddress) {
    // The percent sign and the blank stand in the address as they are and must not be decoded.
    Files::Write(Folders::Assets() + "/100% new.txt", "7");
    for (std::string address : {Folders::Assets(), "file://" + Folders::Assets(), "file:///" + Folders::Assets(),
                                "jar:file:///" + Folders::Package() + "/!/assets"}) {
        WebRequest request({.address = address + "/100% new.txt"});
        // Even a file is never there at once: like an answer from the web it comes in a later
        // frame.
        EXPECT_FALSE(request.IsDone());
        WaitFor(request);
        EXPECT_EQ(request.Error(), "") << address;
        EXPECT_EQ(request.Text(), "7");
    }
}

TEST_F(WebTest, SendsWhatIsAsked) {
    // No method is given, and the body alone makes this a POST.
    WebRequest post({.address = m_server.Address() + "/notice.php", .headers = {{"X-Name", "a"}}, .body = "a=1"});
    WaitFor(post);
    WebRequest head({.address = m_server.Address() + "/large", .method = "HEAD"});
    WaitFor(head);
    WebRequest rest({.address = m_server.Address() + "/moved"});
    WaitFor(rest);
    EXPECT_EQ(rest.Text(), "type new");
    std::vector<WebServer::Request> asked = m_server.TakeRequests();
    // Three requests were made, but the redirect from /moved causes a fourth, to /notice.php.
    ASSERT_EQ(asked.size(), 4);
    EXPECT_EQ(asked[0].method, "POST");
    EXPECT_EQ(asked[0].body, "a=1");
    // The server keeps header names in lower case.
    EXPECT_EQ(asked[0].headers["x-name"], "a");
    EXPECT_EQ(asked[1].method, "HEAD");
    EXPECT_EQ(head.Error(), "");
    EXPECT_EQ(head.Text(), "");

    m_server.KeepRequests(false);
    WaitFor(WebRequest(Query("/notice.php")));
    EXPECT_TRUE(m_server.TakeRequests().empty());
}

TEST_F(WebTest, ShowsProgressAndForgetsWhatIsGivenUp) {
    WebRequest request(Query("/stall"));
    // /stall sends half of its body and then falls silent, so the progress stops at 0.5.
    StepUntil([&] { return request.Progress() >= 0.5; });
    EXPECT_EQ(request.Progress(), 0.5);
    // Giving a request up leaves an empty one, which counts as done and has an error, so waiting
    // for it would end.
    request = {};
    EXPECT_TRUE(request.IsDone());
    EXPECT_NE(request.Error(), "");
}

TEST_F(WebTest, GivesWorkersStatusAndLengthBeforeTheBody) {
    // The body of /stall never gets complete, so status and length have to come from the head of
    // the answer.
    WebStream stream(Query("/stall"));
    ASSERT_TRUE(stream.Open()) << stream.Error();
    EXPECT_EQ(stream.Status(), 200);
    EXPECT_EQ(stream.Length(), m_large.size());

    WebStream whole(Query("/large"));
    ASSERT_TRUE(whole.Open());
    EXPECT_EQ(whole.Header("set-cookie"), "a=b");
    EXPECT_EQ(whole.Header("absent"), "");
    std::string text;
    std::vector<uint8_t> room(1024);
    // Ends on nullopt for an error and on 0 at the end of the body. The empty Error below tells
    // the two apart. A read may fill only part of room, so just the bytes it reports are appended.
    while (std::optional<size_t> read = whole.Read(room)) {
        if (*read == 0)
            break;
        text.append(room.begin(), room.begin() + static_cast<ptrdiff_t>(*read));
    }
    EXPECT_EQ(whole.Error(), "");
    EXPECT_EQ(text, m_large);
}

TEST_F(WebTest, EndsAWaitingWorkerAtOnce) {
    WebStream stream(Query("/stall"));
    // Declared after the stream and so destroyed first: the future of std::async waits for its
    // thread, which uses the stream until then.
    auto worker = std::async(std::launch::async, [&] {
        stream.Open();
        std::vector<uint8_t> room(m_large.size());
        while (stream.Read(room).value_or(0) > 0)
            ;
    });
    // Gives the worker time to get stuck in a read, from which Close has to wake it.
    std::this_thread::sleep_for(50ms);
    stream.Close();
    EXPECT_EQ(worker.wait_for(5s), std::future_status::ready);
}

TEST_F(WebTest, AWorkersRequestsShareTheirConnection) {
    int before = m_server.Connections();
    std::vector<uint8_t> room(1024);
    for (int i = 0; i < 3; ++i) {
        WebStream stream(Query("/notice.php?type=" + std::to_string(i)));
        ASSERT_TRUE(stream.Open());
        EXPECT_EQ(stream.Read(room), 6u);
        // Reads up to the end of the answer, after the six bytes of "type 0". The stream goes with
        // each round, but the connection must outlast it.
        EXPECT_EQ(stream.Read(room), 0u);
    }
    EXPECT_EQ(m_server.Connections() - before, 1);
}

TEST_F(WebTest, GoesOnWhereItStopped) {
    m_server.Answer("/letters", {.body = "abcdef"});
    WebQuery rest = Query("/letters");
    // Skips the first four of six bytes, which leaves "ef". Status 206 stands for partial content.
    rest.from = 4;
    WebStream stream(rest);
    ASSERT_TRUE(stream.Open());
    EXPECT_EQ(stream.Status(), 206);
    EXPECT_EQ(stream.Length(), 2u);
}

TEST_F(WebTest, ServesFolders) {
    Files::Write(m_folders.Root() + "/resources/model/a.asset", "model");
    m_server.ServeFolder("/resources", m_folders.Root() + "/resources");
    WebRequest file(Query("/resources/model/a.asset?r=1"));
    // %2e%2e is an encoded "..", so this path leads out of the served folder and gets a 404. The
    // "?r=1" of the other address plays no part in finding the file.
    WebRequest outside(Query("/resources/%2e%2e/data/secret"));
    WaitFor(file);
    WaitFor(outside);
    EXPECT_EQ(file.Text(), "model");
    EXPECT_THAT(outside.Error(), testing::HasSubstr("404"));
}

} // namespace

} // namespace engine
