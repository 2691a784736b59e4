/*
 * Fetches an address in the background and hands the result to the main thread. Web addresses go
 * to the Worker, whose thread drives the transfers through one curl multi handle; paths on disk
 * are read by the thread pool. Both end in State::Answer, which fills in the State on the main
 * thread. Worker and pool keep only weak pointers to the State, so letting it go is how a request
 * is given up.
 */
#include "engine/web/WebRequest.h"

#include <algorithm>
#include <atomic>
#include <mutex>
#include <thread>

#include <curl/curl.h>

#include "engine/base/ThreadPool.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/web/Transfer.h"

namespace engine {

namespace {

constexpr size_t largestAnswer = size_t{512} << 20;

} // namespace

struct WebRequest::State {
    // Atomic, as the worker's thread writes it in Take while others may read it.
    std::atomic<double> progress = 0;
    // Main thread only.
    bool done = false;
    std::string error;
    std::vector<uint8_t> bytes;

    static void Answer(std::weak_ptr<State> asker, std::string error, std::vector<uint8_t> bytes) {
        RunOnMainThread([asker, error = std::move(error), bytes = std::move(bytes)]() mutable {
            if (std::shared_ptr<State> state = asker.lock()) {
                state->error = std::move(error);
                state->bytes = std::move(bytes);
                state->progress = 1;
                state->done = true;
            }
        });
    }
};

// The one thread on which all requests of the game run side by side.
class WebRequest::Worker {
public:
    static void Run(WebQuery query, const std::shared_ptr<State>& state) {
        static Worker worker;
        {
            std::lock_guard guard(worker.m_lock);
            worker.m_new.emplace_back(std::move(query), state);
        }
        curl_multi_wakeup(worker.m_multi);
    }

private:
    // Must stay at its address, since the sink holds `this`. The transfer is the last member and
    // so goes first, after the destructor has taken its handle out of the multi handle.
    struct Job {
        Job(void* multi, const WebQuery& query, std::weak_ptr<State> asker)
            : multi(multi), asker(std::move(asker)),
              transfer(query, [this](std::span<const uint8_t> part) { return Take(part); }) {
            curl_multi_add_handle(multi, transfer.Handle());
        }
        ~Job() { curl_multi_remove_handle(multi, transfer.Handle()); }

        // False ends the transfer: when nobody waits any more, or when the answer has grown past
        // 536870912 bytes. With 256 of 1024 bytes here the progress is 0.25; without a known
        // length it stays as it was.
        bool Take(std::span<const uint8_t> part) {
            bytes.insert(bytes.end(), part.begin(), part.end());
            std::shared_ptr<State> state = asker.lock();
            if (std::optional<uint64_t> length = transfer.Length(); state && length && *length > 0)
                state->progress = static_cast<double>(bytes.size()) / static_cast<double>(*length);
            return state && bytes.size() <= largestAnswer;
        }

        void* multi;
        std::weak_ptr<State> asker;
        std::vector<uint8_t> bytes;
        Transfer transfer;
    };

    Worker() : m_multi(curl_multi_init()), m_thread([this] { Work(); }) {}
    ~Worker() {
        // Work drops the jobs before it returns, so after the join no handle is left in m_multi
        // when that is cleaned up.
        m_stopped = true;
        curl_multi_wakeup(m_multi);
        m_thread.join();
        curl_multi_cleanup(m_multi);
    }

    void Work() {
        constexpr int millisecondsBetweenLooks = 100; // for a silence and requests that were given up
        while (!m_stopped) {
            StartNew();
            int running = 0;
            curl_multi_perform(m_multi, &running);
            EndFinished();
            std::erase_if(m_jobs, [](const std::unique_ptr<Job>& job) { return job->asker.expired(); });
            // Without jobs only a wakeup cuts this wait short. The library remembers one that
            // comes before the poll, so a query queued just after StartNew isn't left lying.
            curl_multi_poll(m_multi, nullptr, 0, m_jobs.empty() ? 1'000'000 : millisecondsBetweenLooks, nullptr);
        }
        m_jobs.clear();
    }

    void StartNew() {
        std::vector<std::pair<WebQuery, std::weak_ptr<State>>> queries;
        {
            std::lock_guard guard(m_lock);
            // Taken out in one go, so that Run needn't wait while the transfers are set up.
            queries.swap(m_new);
        }
        for (auto& [query, asker] : queries)
            m_jobs.push_back(std::make_unique<Job>(m_multi, query, std::move(asker)));
    }

    void EndFinished() {
        int left = 0;
        while (CURLMsg* message = curl_multi_info_read(m_multi, &left)) {
            auto job = std::find_if(m_jobs.begin(), m_jobs.end(), [&](const std::unique_ptr<Job>& candidate) {
                return candidate->transfer.Handle() == message->easy_handle;
            });
            // The result is read before the erase, which takes the handle out of m_multi and makes
            // the message invalid. The bytes go along with an error too, such as the page of a
            // 404.
            State::Answer((*job)->asker, (*job)->transfer.Error(message->data.result), std::move((*job)->bytes));
            m_jobs.erase(job);
        }
    }

    std::mutex m_lock;
    std::vector<std::pair<WebQuery, std::weak_ptr<State>>> m_new;
    std::atomic<bool> m_stopped = false;
    void* m_multi;
    std::vector<std::unique_ptr<Job>> m_jobs; // of the thread
    // Comes last because the thread starts at once and uses the members above.
    std::thread m_thread;
};

WebRequest::WebRequest(WebQuery query) : m_state(std::make_shared<State>()) {
    std::optional<std::string> path = PathOfFile(query.address);
    if (!path) {
        Worker::Run(std::move(query), m_state);
        return;
    }
    std::weak_ptr<State> asker = m_state;
    auto read = [path = *path, asker] {
        // An empty file gives an empty vector and no error; only a missing value is one.
        std::optional<std::vector<uint8_t>> bytes = Folders::Hold(path) ? Files::Read(path) : std::nullopt;
        State::Answer(asker, bytes ? "" : "There is no such file", bytes ? std::move(*bytes) : std::vector<uint8_t>());
    };
    ThreadPool::Run(read, [asker](const std::string& error) { State::Answer(asker, error, {}); });
}

bool WebRequest::IsDone() const {
    // Without a State a request counts as done, with an error.
    return !m_state || m_state->done;
}

double WebRequest::Progress() const {
    return m_state ? m_state->progress.load() : 1;
}

// Empty before the answer as well, so it means success only once IsDone is true.
const std::string& WebRequest::Error() const {
    static const std::string none = "Nothing was requested";
    return m_state ? m_state->error : none;
}

const std::vector<uint8_t>& WebRequest::Bytes() const {
    static const std::vector<uint8_t> none;
    return m_state ? m_state->bytes : none;
}

// Points into the State's bytes and is good only as long as they are.
std::string_view WebRequest::Text() const {
    return {reinterpret_cast<const char*>(Bytes().data()), Bytes().size()};
}

} // namespace engine
