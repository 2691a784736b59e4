#include <gmock/gmock.h>

#include "client/resources/http/HttpClient.h"
#include "client/resources/http/HttpLoader.h"
#include "client/resources/http/HttpService.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/data/Digest.h"
#include "engine/files/Files.h"
#include "sandbox/web/WebServer.h"
#include "tests/World.h"

namespace client {

namespace {

using sandbox::WebServer;
using testing::ElementsAre;

class HttpTest : public testing::Test {
protected:
    HttpTest() {
        MobileUtil::SetDataPath({});
        SetLogToConsole(false);
        EXPECT_TRUE(server.Start());
    }
    ~HttpTest() override {
        SetLogToConsole(true);
        MobileUtil::SetDataPath({});
    }

    std::string Url(const std::string& path) const { return server.Address() + path; }
    HttpTask Task(const std::string& name, const std::string& content) const {
        return {Url("/" + name), name, Md5(content), EHttpFileType::HFT_SIMPLE};
    }
    static std::string Here(const std::string& name) {
        std::string path = MobileUtil::DataPath() + name;
        return Files::Exists(path) ? *Files::ReadText(path) : "";
    }

    World world;
    WebServer server;
};

TEST_F(HttpTest, ABatchSharesItsConnectionAndGoesOnAfterAFailure) {
    server.Answer("/a", {.body = "aa"});
    server.Answer("/b", {.body = "bb", .fault = WebServer::Fault::Break});
    server.Answer("/c", {.body = "cc"});
    server.Answer("/d", {.body = "dd"});
    std::map<std::string, int64_t> received;
    std::vector<std::string> ends;
    world.Expect("try count:1");
    world.Expect("try count:2");
    world.Expect("try count:3");
    world.Expect("another digest");
    HttpLoader::Instance().Download({Task("a", "aa"), Task("b", "bb"), Task("c", "other"), Task("d", "dd")},
                                    [&](ELoadState state, const HttpTask& task, int64_t increment, double, int64_t) {
                                        received[task._relaPath] += increment;
                                        if (state != ELoadState::HS_LOADING)
                                            ends.push_back(task._relaPath + std::to_string(static_cast<int>(state)));
                                    });
    ASSERT_TRUE(World::Until([] { return !HttpLoader::Instance().Working(); }));
    EXPECT_THAT(ends, ElementsAre("a3", "b1", "c1", "d3"));
    EXPECT_EQ(received["a"], 2);
    EXPECT_EQ(received["b"], 0) << "failed tries are taken back";
    EXPECT_EQ(Here("a") + Here("b") + Here("c") + Here("d"), "aadd");
    EXPECT_LE(server.Connections(), 4) << "one, and a new one after each that broke";
}

TEST_F(HttpTest, StoppingEndsAHangingDownloadAtOnce) {
    server.Answer("/a", {.body = "aa", .fault = WebServer::Fault::Stall});
    HttpLoader::Instance().Download({Task("a", "aa")}, [](auto...) {});
    ASSERT_TRUE(World::Until([&] { return !server.TakeRequests().empty(); }));
    int64_t start = Clock::Milliseconds();
    Clock::Reset();
    HttpLoader::Instance().Stop();
    EXPECT_FALSE(HttpLoader::Instance().Working());
    EXPECT_LT(Clock::Milliseconds() - start, 5000);
}

TEST_F(HttpTest, GoesOnWithAFileOrStartsItAnew) {
    std::string path = MobileUtil::DataPath() + "a";
    server.Answer("/a", {.body = "abcdef"});
    for (const char* method : {"part", "whole"}) {
        Files::Write(path, "abc");
        if (method == std::string("whole")) // a server that knows nothing of parts
            server.AnswerBy(
                "/a", [](const WebServer::Request&) { return WebServer::Reply{.status = 203, .body = "ABCDEF"}; });
        auto file = std::make_shared<HttpClientFileStream>(path);
        HttpClient::Fetch(Url("/a"), file, file->Process());
        ASSERT_TRUE(World::Until([&] { return file->IsWhole(); })) << method;
        EXPECT_EQ(Here("a"), method == std::string("part") ? "abcdef" : "ABCDEF");
    }
}

TEST_F(HttpTest, CallersOfOneAddressShareTheRequest) {
    server.Answer("/a", {.body = "aa"});
    std::string heard;
    for (std::string caller : {"1", "2"})
        HttpService::Instance().Load(
            Url("/a"), [&heard, caller](const WebRequest* request) { heard += caller + std::string(request->Text()); });
    ASSERT_TRUE(World::Until([&] { return heard.size() == 6; }));
    EXPECT_EQ(heard, "1aa2aa");
    EXPECT_EQ(server.TakeRequests().size(), 1u);

    std::optional<bool> complete;
    HttpWorker::Instance().StartDownload(
        {{"x/a.txt", Url("/a")}, {"b", Url("/none")}}, [&](bool success) { complete = success; }, {}, {}, true);
    ASSERT_TRUE(World::Until([&] { return complete.has_value(); }));
    EXPECT_FALSE(*complete);
    EXPECT_EQ(Here("x/a.txt"), "aa");
}

} // namespace

} // namespace client
