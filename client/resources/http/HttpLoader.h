// Fetches files into the data folder on a worker thread: a batch of resources, or one new package. The old file stays
// until the new one is whole and its digest right. Nothing uploads, posts or sends cookies with it yet.
#pragma once

#include <atomic>
#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>

#include "client/core/Singleton.h"
#include "engine/objects/description/Value.h"

namespace engine {
class Cookies;
class WebStream;
} // namespace engine

namespace client {

enum class ELoadState {
    HS_SUCCESS = 0,
    HS_FAILURE = 1,
    HS_LOADING = 2,
    HS_COMPLETED = 3,
    HS_DECOMPRE = 4,
    HS_TIMEOUT = 5, // fetched again later, if it is part of a batch
    HS_NOFILE = 6,  // the server doesn't have it
    HS_FINISHED = 7
};

enum class EUrlType { URL_STREAM = 0, URL_LOCAL = 1, URL_HTTP = 2 };

enum class EHttpFileType { HFT_UNKNOWN = 0, HFT_ZIP = 1, HFT_APK = 2, HFT_SIMPLE = 3 };

// The fields of a form by their names.
using HttpForm = std::map<std::string, std::string>;

struct HttpTask {
    // A time-out of 0 becomes the usual one of a package or a resource file.
    HttpTask(std::string url, std::string relaPath, std::string md5, EHttpFileType type, float timeout = 0);

    std::string _url;
    std::string _relaPath; // below the data folder
    std::string _md5;      // of the whole file; empty when nobody knows it
    float _timeout;        // seconds without progress after which it is given up; 0 is never
    int _minReadSize = 0;  // bytes that are read at once; 0 leaves it to the loader
    EHttpFileType _type;
    HttpForm _args; // for _DoPost
};

class HttpLoader : public XSingleton<HttpLoader> {
    DESCRIBED(HttpLoader, Object)

public:
    // Called on the worker's thread. `fIncrement` is how many bytes came since the last call: those of a successful
    // transfer add up to the file's size, and a transfer that begins anew first takes back what it had told.
    using HttpLoadEvent = std::function<void(ELoadState curState, const HttpTask& task, int64_t fIncrement,
                                             double nReadSpeed, int64_t nFilength)>;
    static constexpr int MaxTryTimes = 3;

    static HttpLoader& Instance() { return SP(); }
    HttpLoader();
    ~HttpLoader() override;

    // One after the other over one connection. A file that the server doesn't have ends the batch.
    void Download(std::deque<HttpTask> workQueue, HttpLoadEvent callback);
    void Download(HttpTask task, HttpLoadEvent callback);

    // Sends a file of the data folder as a form does, on the worker's thread. A server that refuses it makes it a
    // failure.
    void Upload(HttpTask task, HttpLoadEvent callback);

    // For good: ends what is under way at once and waits for the worker.
    void Stop();

    bool Working() const { return m_working; }
    // No byte has come for a whole round of the queue.
    bool IsStarved() const { return m_starved; }

    static EUrlType GetUrlType(std::string_view url);
    static std::string GetFileName(std::string_view url);

    // --- For workers, since they wait for the server. A failure is none, with a line in the log. ---
    std::optional<std::string> _DoPost(const HttpTask& task); // the fields of the task
    std::optional<std::string> _DoGet(const HttpTask& task);
    static int64_t GetFileLength(const std::string& url); // 0 when the server doesn't tell
    static bool IsWebResourceAvailable(const std::string& address);

    // --- Cookies and fields for the two above. Arguments are names and values in turn. ---
    void AddCookie(const std::string& key, const std::string& value, const std::string& path,
                   const std::string& domain);
    static HttpForm ToHashTable(Arguments namesAndValues);
    static std::string GenParamsString(const HttpForm& table);
    static std::string CombineUrl(const std::string& url, Arguments namesAndValues);

private:
    struct Progress; // of one task

    void Start(std::function<void()> job);
    void RunBatch(std::deque<HttpTask>& queue);
    ELoadState Fetch(const HttpTask& task, int tries);
    ELoadState Try(const HttpTask& task, Progress& progress, const std::string& target);
    void TellProgress(const HttpTask& task, Progress& progress);
    void Rest(double seconds);
    void SendFile(const HttpTask& task);
    std::optional<std::string> Ask(const std::string& method, const std::string& url, const std::string& form);
    // While it lives, Stop ends the stream.
    class Stoppable;

    HttpLoadEvent m_callback;
    std::atomic<bool> m_shouldStop = false;
    std::atomic<bool> m_working = false;
    std::atomic<bool> m_starved = false;
    bool m_bytesCame = false; // since the last round began
    std::mutex m_streamMutex;
    engine::WebStream* m_stream = nullptr; // the one under way, for Stop
    std::shared_ptr<engine::Cookies> _cookie;
};

} // namespace client
