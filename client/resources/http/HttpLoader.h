// Fetches files into the data folder on a worker thread: a batch of resources, or one new package. The old file stays
// until the new one is whole and its digest right.
#pragma once

#include <atomic>
#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>

#include "client/core/Singleton.h"

namespace engine {
class WebStream;
}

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

struct HttpTask {
    // A time-out of 0 becomes the usual one of a package or a resource file.
    HttpTask(std::string url, std::string relaPath, std::string md5, EHttpFileType type, float timeout = 0);

    std::string _url;
    std::string _relaPath; // below the data folder
    std::string _md5;      // of the whole file; empty when nobody knows it
    float _timeout;        // seconds without progress after which it is given up; 0 is never
    int _minReadSize = 0;  // bytes that are read at once; 0 leaves it to the loader
    EHttpFileType _type;
};

class HttpLoader : public XSingleton<HttpLoader> {
public:
    // Called on the worker's thread. `fIncrement` is how many bytes came since the last call: those of a successful
    // transfer add up to the file's size, and a transfer that begins anew first takes back what it had told.
    using HttpLoadEvent = std::function<void(ELoadState curState, const HttpTask& task, int64_t fIncrement,
                                             double nReadSpeed, int64_t nFilength)>;
    static constexpr int MaxTryTimes = 3;

    static HttpLoader& Instance() { return SP(); }
    HttpLoader() = default;
    ~HttpLoader() override;

    // One after the other over one connection. A file that the server doesn't have ends the batch.
    void Download(std::deque<HttpTask> workQueue, HttpLoadEvent callback);
    void Download(HttpTask task, HttpLoadEvent callback);

    // For good: ends what is under way at once and waits for the worker.
    void Stop();

    bool Working() const { return m_working; }
    // No byte has come for a whole round of the queue.
    bool IsStarved() const { return m_starved; }

    static EUrlType GetUrlType(std::string_view url);

private:
    struct Progress; // of one task

    void Start(std::function<void()> job);
    void RunBatch(std::deque<HttpTask>& queue);
    ELoadState Fetch(const HttpTask& task, int tries);
    ELoadState Try(const HttpTask& task, Progress& progress, const std::string& target);
    void Rest(double seconds);

    HttpLoadEvent m_callback;
    std::atomic<bool> m_shouldStop = false;
    std::atomic<bool> m_working = false;
    std::atomic<bool> m_starved = false;
    bool m_bytesCame = false; // since the last round began
    std::mutex m_streamMutex;
    engine::WebStream* m_stream = nullptr; // the one under way, for Stop
};

} // namespace client
