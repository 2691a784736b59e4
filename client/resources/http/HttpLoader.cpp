#include "client/resources/http/HttpLoader.h"

#include <chrono>
#include <fstream>
#include <thread>

#include <fmt/format.h>

#include "client/core/Helper.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/base/Clock.h"
#include "engine/base/ThreadPool.h"
#include "engine/data/Digest.h"
#include "engine/data/Url.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/web/Cookies.h"
#include "engine/web/WebStream.h"

namespace client {

namespace {

using SteadyClock = std::chrono::steady_clock;

constexpr float packageTimeout = 1200;
constexpr float simpleTimeout = 200;
constexpr double betweenReports = 0.5;
constexpr size_t usualReadSize = 64 * 1024;

double SecondsSince(SteadyClock::time_point start) {
    return std::chrono::duration<double>(SteadyClock::now() - start).count();
}

} // namespace

HttpTask::HttpTask(std::string url, std::string relaPath, std::string md5, EHttpFileType type, float timeout)
    : _url(std::move(url)), _relaPath(std::move(relaPath)), _md5(std::move(md5)), _timeout(timeout), _type(type) {
    if (_timeout == 0 && type == EHttpFileType::HFT_APK)
        _timeout = packageTimeout;
    if (_timeout == 0 && type == EHttpFileType::HFT_SIMPLE)
        _timeout = simpleTimeout;
}

struct HttpLoader::Progress {
    int64_t told = 0;    // bytes of this try that the receiver knows of
    int64_t pending = 0; // those that it doesn't know yet
    int64_t length = 0;
    double speed = 0; // bytes a second
    SteadyClock::time_point lastReport;

    int64_t Received() const { return told + pending; }
};

class HttpLoader::Stoppable {
public:
    Stoppable(HttpLoader& loader, WebStream& stream) : m_loader(loader) { Set(&stream); }
    ~Stoppable() { Set(nullptr); }

private:
    void Set(WebStream* stream) {
        std::lock_guard lock(m_loader.m_streamMutex);
        m_loader.m_stream = stream;
    }
    HttpLoader& m_loader;
};

HttpLoader::HttpLoader() : _cookie(std::make_shared<Cookies>()) {}

HttpLoader::~HttpLoader() {
    Stop();
}

EUrlType HttpLoader::GetUrlType(std::string_view url) {
    return url.starts_with("file")   ? EUrlType::URL_STREAM
           : url.starts_with("http") ? EUrlType::URL_HTTP
                                     : EUrlType::URL_LOCAL;
}

void HttpLoader::Download(std::deque<HttpTask> workQueue, HttpLoadEvent callback) {
    if (workQueue.empty())
        return Helper::LogError("HttpLoader.Download workQueue.Count==0");
    m_callback = std::move(callback);
    Start([this, queue = std::move(workQueue)]() mutable { RunBatch(queue); });
}

void HttpLoader::Download(HttpTask task, HttpLoadEvent callback) {
    m_callback = std::move(callback);
    Start([this, task = std::move(task)] { Fetch(task, 1); });
}

void HttpLoader::Start(std::function<void()> job) {
    m_working = true;
    ThreadPool::Run(
        [this, job = std::move(job)] {
            job();
            m_working = false;
        },
        [this](const std::string&) { m_working = false; });
}

void HttpLoader::Stop() {
    m_shouldStop = true;
    while (m_working) {
        {
            std::lock_guard lock(m_streamMutex);
            if (m_stream)
                m_stream->Close();
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

void HttpLoader::Rest(double seconds) {
    SteadyClock::time_point start = SteadyClock::now();
    while (!m_shouldStop && SecondsSince(start) < seconds)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
}

void HttpLoader::RunBatch(std::deque<HttpTask>& queue) {
    Helper::Log("-----http download thread startup.");
    ELoadState state = ELoadState::HS_SUCCESS;
    size_t leftInRound = queue.size();
    while (!queue.empty() && !m_shouldStop) {
        state = Fetch(queue.front(), MaxTryTimes);
        if (state == ELoadState::HS_TIMEOUT)
            queue.push_back(queue.front()); // again, after the others
        queue.pop_front();
        if (state == ELoadState::HS_NOFILE)
            break;
        if (--leftInRound == 0) {
            if (!m_bytesCame && !queue.empty()) {
                m_starved = true;
                Rest(1);
            }
            m_bytesCame = false;
            leftInRound = queue.size();
        }
    }
    Helper::LogFormat("-----http download thread stop, curState = {0}", static_cast<int>(state));
}

ELoadState HttpLoader::Fetch(const HttpTask& task, int tries) {
    if (m_shouldStop)
        return ELoadState::HS_TIMEOUT;
    if (GetUrlType(task._url) == EUrlType::URL_LOCAL) { // nothing to fetch
        m_callback(ELoadState::HS_COMPLETED, task, 1, 1, 1);
        return ELoadState::HS_SUCCESS;
    }
    std::optional<std::string> target = Folders::Inside(MobileUtil::DataPath(), task._relaPath);
    Progress progress;
    ELoadState state = ELoadState::HS_FAILURE;
    for (int attempt = 1; target && attempt <= tries; ++attempt) {
        state = Try(task, progress, *target);
        if (state == ELoadState::HS_SUCCESS) {
            m_callback(ELoadState::HS_COMPLETED, task, progress.pending, progress.speed, progress.length);
            return state;
        }
        if (progress.told > 0)
            m_callback(ELoadState::HS_LOADING, task, -std::exchange(progress.told, 0), 0, progress.length);
        progress.pending = 0;
        if (m_shouldStop)
            return ELoadState::HS_TIMEOUT;
        if (state != ELoadState::HS_LOADING) // worth another try
            break;
        Helper::LogErrorFormat("Http download:{0}, try count:{1}:", task._url, attempt);
        state = ELoadState::HS_FAILURE;
        if (attempt < tries)
            Rest(0.2);
    }
    m_callback(state, task, 0, 0, progress.length);
    return state;
}

// Not after each piece, since the receiver may be busy.
void HttpLoader::TellProgress(const HttpTask& task, Progress& progress) {
    double passed = SecondsSince(progress.lastReport);
    if (passed < betweenReports)
        return;
    progress.speed = static_cast<double>(progress.pending) / passed;
    progress.lastReport = SteadyClock::now();
    progress.told += progress.pending;
    m_callback(ELoadState::HS_LOADING, task, std::exchange(progress.pending, 0), progress.speed, progress.length);
}

// HS_LOADING when another try may help.
ELoadState HttpLoader::Try(const HttpTask& task, Progress& progress, const std::string& target) {
    WebStream stream({.address = task._url, .silenceLimit = task._type == EHttpFileType::HFT_APK ? task._timeout : 30});
    Stoppable stoppable(*this, stream);

    if (!stream.Open()) {
        if (!m_shouldStop)
            Helper::LogErrorFormat("load exception : {0}", stream.Error());
        return stream.Error().find("404") != std::string::npos ? ELoadState::HS_NOFILE : ELoadState::HS_TIMEOUT;
    }
    progress.length = static_cast<int64_t>(stream.Length().value_or(0));
    if (stream.Status() != 200 || progress.length < 1)
        return ELoadState::HS_LOADING;

    std::string unfinished = Files::Unfinished(target);
    Files::MakeFolder(target.substr(0, target.rfind('/')));
    std::ofstream file(unfinished, std::ios::binary | std::ios::trunc);
    std::vector<uint8_t> room(task._minReadSize > 0 ? static_cast<size_t>(task._minReadSize) : usualReadSize);
    Md5Sum sum;
    progress.lastReport = SteadyClock::now();
    ELoadState state = ELoadState::HS_LOADING;
    while (file && progress.Received() < progress.length) {
        std::optional<size_t> read = stream.Read(room);
        if (m_shouldStop || read.value_or(0) == 0)
            break;
        file.write(reinterpret_cast<const char*>(room.data()), static_cast<std::streamsize>(*read));
        sum.Add(std::span(room).first(*read));
        progress.pending += static_cast<int64_t>(*read);
        m_bytesCame = true;
        m_starved = false;
        if (task._timeout > 0 && SecondsSince(progress.lastReport) > task._timeout) {
            state = ELoadState::HS_TIMEOUT;
            break;
        }
        TellProgress(task, progress);
    }
    file.close();
    if (!file)
        Helper::LogErrorFormat("Can't write {0}", unfinished); // most likely the disk is full
    if (file && progress.Received() == progress.length) {
        if (progress.speed == 0)
            progress.speed = static_cast<double>(progress.pending) / std::max(SecondsSince(progress.lastReport), 1e-3);
        bool isRight = task._md5.empty() || sum.Take() == task._md5;
        if (isRight && Files::Move(unfinished, target))
            return ELoadState::HS_SUCCESS;
        if (!isRight)
            Helper::LogErrorFormat("{0} has another digest than it should", task._url);
        state = ELoadState::HS_FAILURE;
    }
    Files::Delete(unfinished);
    return state;
}

// --- Sending ---

void HttpLoader::Upload(HttpTask task, HttpLoadEvent callback) {
    m_callback = std::move(callback);
    Start([this, task = std::move(task)] { SendFile(task); });
}

void HttpLoader::SendFile(const HttpTask& task) {
    if (m_shouldStop)
        return;
    std::optional<std::string> path = Folders::Inside(MobileUtil::DataPath(), task._relaPath);
    std::optional<uint64_t> size = path && Files::Exists(*path) ? Files::Size(*path) : std::nullopt;
    if (!size)
        return m_callback(ELoadState::HS_FAILURE, task, 0, 0, 0);

    std::string boundary = fmt::format("----------------------------{:x}", Clock::UtcTicks());
    std::string name = *path;
    for (size_t quote = 0; (quote = name.find('"', quote)) != std::string::npos;)
        name.replace(quote, 1, "%22");
    std::string head = fmt::format("\r\n--{}\r\nContent-Disposition: form-data; name=\"file\";filename=\"{}\"\r\n "
                                   "Content-Type: application/octet-stream\r\n\r\n",
                                   boundary, name);
    std::string tail = fmt::format("\r\n--{}--\r\n", boundary);
    std::ifstream file(*path, std::ios::binary);

    Progress progress{.length = static_cast<int64_t>(head.size() + *size + tail.size())};
    progress.lastReport = SteadyClock::now();
    auto give = [&](std::span<char> room) {
        size_t given = 0;
        if (!head.empty()) {
            given = head.copy(room.data(), room.size());
            head.erase(0, given);
        } else if (file.read(room.data(), static_cast<std::streamsize>(room.size())), file.gcount() > 0) {
            given = static_cast<size_t>(file.gcount());
        } else {
            given = tail.copy(room.data(), room.size());
            tail.erase(0, given);
        }
        progress.pending += static_cast<int64_t>(given);
        TellProgress(task, progress);
        return given;
    };
    WebStream stream({.address = task._url,
                      .headers = {{"Content-Type", "multipart/form-data; boundary=" + boundary}},
                      .upload = give,
                      .uploadSize = static_cast<uint64_t>(progress.length),
                      .silenceLimit = task._timeout});
    Stoppable stoppable(*this, stream);
    if (stream.Open())
        return m_callback(ELoadState::HS_COMPLETED, task, progress.pending, progress.speed, progress.length);
    if (m_shouldStop)
        return;
    Helper::LogErrorFormat("upload exception : {0}", stream.Error());
    m_callback(stream.Status() ? ELoadState::HS_FAILURE : ELoadState::HS_TIMEOUT, task, 0, 0, 0);
}

std::optional<std::string> HttpLoader::_DoPost(const HttpTask& task) {
    return Ask("POST", task._url, GenParamsString(task._args));
}

std::optional<std::string> HttpLoader::_DoGet(const HttpTask& task) {
    return Ask("GET", task._url, "");
}

std::optional<std::string> HttpLoader::Ask(const std::string& method, const std::string& url, const std::string& form) {
    WebQuery query{.address = url, .method = method, .body = form, .cookies = _cookie};
    if (method == "POST")
        query.headers = {{"Content-Type", "application/x-www-form-urlencoded;charset=utf8"}};
    WebStream stream(query);
    std::string answer;
    std::optional<size_t> read = stream.Open() ? std::optional<size_t>(0) : std::nullopt;
    for (std::vector<uint8_t> room(usualReadSize); read && (read = stream.Read(room)).value_or(0) > 0;)
        answer.append(room.begin(), room.begin() + static_cast<ptrdiff_t>(*read));
    if (read)
        return answer;
    Helper::LogErrorFormat("load exception : {0}", stream.Error());
    return std::nullopt;
}

int64_t HttpLoader::GetFileLength(const std::string& url) {
    WebStream stream({.address = url});
    return stream.Open() ? static_cast<int64_t>(stream.Length().value_or(0)) : 0;
}

bool HttpLoader::IsWebResourceAvailable(const std::string& address) {
    constexpr double longest = 1;
    WebStream stream({.address = address, .method = "HEAD", .connectLimit = longest, .silenceLimit = longest});
    return stream.Open() && stream.Status() == 200;
}

std::string HttpLoader::GetFileName(std::string_view url) {
    return std::string(url.substr(url.rfind('/') + 1));
}

void HttpLoader::AddCookie(const std::string& key, const std::string& value, const std::string& path,
                           const std::string& domain) {
    _cookie->Add(key, value, path, domain);
}

HttpForm HttpLoader::ToHashTable(Arguments namesAndValues) {
    if (namesAndValues.size() % 2 != 0)
        throw std::invalid_argument("Hash table requires an even number of arguments!");
    HttpForm table;
    for (size_t i = 0; i < namesAndValues.size(); i += 2)
        table[namesAndValues[i].ToText()] = namesAndValues[i + 1].ToText();
    return table;
}

std::string HttpLoader::GenParamsString(const HttpForm& table) {
    std::string text;
    for (const auto& [name, value] : table)
        text += (text.empty() ? "" : "&") + EscapeUrl(name) + "=" + EscapeUrl(value);
    return text;
}

std::string HttpLoader::CombineUrl(const std::string& url, Arguments namesAndValues) {
    std::string whole = url + (url.find('?') == std::string::npos ? "?" : "");
    return whole + (whole.ends_with('&') ? "" : "&") + GenParamsString(ToHashTable(namesAndValues));
}

DESCRIBE(HttpLoader) {}

} // namespace client
