#include <gmock/gmock.h>

#include "client/resources/http/helpers/HttpService.h"
#include "client/resources/http/HttpClient.h"
#include "client/resources/http/HttpLoader.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/data/Digest.h"
#include "engine/files/Files.h"
#include "sandbox/web/WebServer.h"
#include "tests/support/CleanWorld.h"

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

    CleanWorld world;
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
    ASSERT_TRUE(StepUntil([] { return !HttpLoader::Instance().Working(); }));
    EXPECT_THAT(ends, ElementsAre("a3", "b1", "c1", "d3"));
    EXPECT_EQ(received["a"], 2);
    EXPECT_EQ(received["b"], 0) << "failed tries are taken back";
    EXPECT_EQ(Here("a") + Here("b") + Here("c") + Here("d"), "aadd");
    EXPECT_LE(server.Connections(), 4) << "one, and a new one after each that broke";
}

TEST_F(HttpTest, StoppingEndsAHangingDownloadAtOnce) {
    server.Answer("/a", {.body = "aa", .fault = WebServer::Fault::Stall});
    HttpLoader::Instance().Download({Task("a", "aa")}, [](auto...) {});
    ASSERT_TRUE(StepUntil([&] { return !server.TakeRequests().empty(); }));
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
        ASSERT_TRUE(StepUntil([&] { return file->IsWhole(); })) << method;
        EXPECT_EQ(Here("a"), method == std::string("part") ? "abcdef" : "ABCDEF");
    }
}

TEST_F(HttpTest, APartThatIsNoBeginningIsForgotten) {
    std::string path = MobileUtil::DataPath() + "a";
    server.Answer("/a", {.body = "abc"});
    Files::Write(path, "abcdef");
    auto file = std::make_shared<HttpClientFileStream>(path);
    world.Expect("416");
    HttpClient::Fetch(Url("/a"), file, file->Process());
    EXPECT_TRUE(StepUntil([&] { return file->Process() == 0; }));
}

TEST_F(HttpTest, SendsFilesAsFormsDo) {
    std::string content(300'000, 'x');
    Files::Write(MobileUtil::DataPath() + "logs/a.txt", content);
    server.Answer("/take", {.body = "thanks"});
    int64_t told = 0;
    auto send = [&](const std::string& url, const std::string& file) {
        std::optional<ELoadState> end;
        told = 0;
        HttpLoader::Instance().Upload({url, file, "", EHttpFileType::HFT_UNKNOWN},
                                      [&](ELoadState state, const HttpTask&, int64_t increment, double, int64_t) {
                                          told += increment;
                                          if (state != ELoadState::HS_LOADING)
                                              end = state;
                                      });
        StepUntil([&] { return !HttpLoader::Instance().Working(); });
        return end;
    };
    EXPECT_EQ(send(Url("/take"), "logs/a.txt"), ELoadState::HS_COMPLETED);
    std::vector<WebServer::Request> requests = server.TakeRequests();
    ASSERT_EQ(requests.size(), 1u);
    const std::string& body = requests[0].body;
    std::string type = requests[0].headers["content-type"];
    std::string boundary = type.substr(type.find('=') + 1);
    EXPECT_EQ(static_cast<int64_t>(body.size()), told);
    EXPECT_TRUE(
        body.starts_with("\r\n--" + boundary + "\r\nContent-Disposition: form-data; name=\"file\";filename=\""));
    EXPECT_TRUE(body.ends_with("\r\n\r\n" + content + "\r\n--" + boundary + "--\r\n"));

    world.Expect("404");
    EXPECT_EQ(send(Url("/none"), "logs/a.txt"), ELoadState::HS_FAILURE) << "what was refused has not arrived";
    EXPECT_EQ(send(Url("/take"), "logs/none.txt"), ELoadState::HS_FAILURE);
    EXPECT_EQ(send(Url("/take"), "../../package"), ELoadState::HS_FAILURE) << "only files of the data folder";
}

TEST_F(HttpTest, PostsFieldsAndKeepsCookies) {
    HttpLoader& loader = HttpLoader::Instance();
    server.AnswerBy("/login", [](const WebServer::Request& request) {
        return WebServer::Reply{.body = request.body, .headers = {{"Set-Cookie", "session=7"}}};
    });
    server.AnswerBy("/who", [](const WebServer::Request& request) {
        auto cookie = request.headers.find("cookie");
        return WebServer::Reply{.body = cookie == request.headers.end() ? "" : cookie->second};
    });
    HttpTask task(Url("/login"), "", "", EHttpFileType::HFT_UNKNOWN);
    Value fields[] = {"name", "a&b", "age", 7};
    task._args = HttpLoader::ToHashTable(fields);
    EXPECT_EQ(loader._DoPost(task), "age=7&name=a%26b");
    loader.AddCookie("device", "phone", "", "");
    task._url = Url("/who");
    std::string told = loader._DoGet(task).value_or("");
    EXPECT_NE(told.find("session=7"), std::string::npos) << told;
    EXPECT_NE(told.find("device=phone"), std::string::npos) << told;
    EXPECT_THROW(loader.AddCookie("a", "b; domain=x", "", ""), std::invalid_argument);

    EXPECT_EQ(HttpLoader::CombineUrl("http://x/y?a=1", std::span(fields).first(2)), "http://x/y?a=1&name=a%26b");
    EXPECT_THROW(HttpLoader::ToHashTable(std::span(fields).first(3)), std::invalid_argument);
    server.Answer("/a", {.body = "abc"});
    EXPECT_EQ(HttpLoader::GetFileLength(Url("/a")), 3);
    EXPECT_TRUE(HttpLoader::IsWebResourceAvailable(Url("/who")));
    EXPECT_FALSE(HttpLoader::IsWebResourceAvailable(Url("/none")));
}

TEST_F(HttpTest, CallersOfOneAddressShareTheRequest) {
    server.Answer("/a", {.body = "aa"});
    std::string heard;
    for (std::string caller : {"1", "2"})
        HttpService::Instance().Load(
            Url("/a"), [&heard, caller](const WebRequest* request) { heard += caller + std::string(request->Text()); });
    ASSERT_TRUE(StepUntil([&] { return heard.size() == 6; }));
    EXPECT_EQ(heard, "1aa2aa");
    EXPECT_EQ(server.TakeRequests().size(), 1u);

    std::optional<bool> complete;
    HttpWorker::Instance().StartDownload(
        {{"x/a.txt", Url("/a")}, {"b", Url("/none")}}, [&](bool success) { complete = success; }, {}, {}, true);
    ASSERT_TRUE(StepUntil([&] { return complete.has_value(); }));
    EXPECT_FALSE(*complete);
    EXPECT_EQ(Here("x/a.txt"), "aa");
}

} // namespace

} // namespace client
