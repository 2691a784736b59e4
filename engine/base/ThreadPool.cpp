/*
 * Runs jobs on worker threads and collects calls for the main thread. Jobs pass through one locked
 * queue, from which the workers take them in order, and errors end in RunGuarded instead of ending
 * the thread. Calls for the main thread have a list and a mutex of their own, which
 * RunMainThreadCalls empties.
 */
#include "engine/base/ThreadPool.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/Log.h"

namespace engine {

namespace {

using Failed = std::function<void(const std::string& error)>;

void RunGuarded(const char* where, const std::function<void()>& call, const Failed& failed = {}) {
    std::string text = "unknown error";
    try {
        return call();
    } catch (const std::exception& error) {
        text = error.what();
        LogException(where, error);
    } catch (...) {
        LogError("{}: {}", where, text);
    }
    // The handler is guarded as well, but without a handler of its own, so an error in it is
    // logged and goes no further.
    if (failed)
        RunGuarded(where, [&] { failed(text); });
}

// The threads start with the first job and end with Finish or, at the latest, with the program.
class Pool {
public:
    ~Pool() { Finish(); }

    void Run(std::function<void()> job, Failed failed) {
        {
            std::lock_guard lock(m_mutex);
            if (!m_finished) {
                if (m_threads.empty())
                    StartThreads();
                m_jobs.push_back({std::move(job), std::move(failed)});
                m_wake.notify_one();
                return;
            }
        }
        // Reached only after Finish, with the lock released, so that the job may itself call Run.
        RunGuarded("thread pool job", job, failed);
    }

    void Wait(std::chrono::milliseconds longest) {
        std::unique_lock lock(m_mutex);
        // A job that calls this counts as running itself, and so waits until the time is over.
        m_idle.wait_for(lock, longest, [this] { return m_jobs.empty() && m_running == 0; });
    }

    void Finish() {
        std::vector<std::thread> threads;
        {
            std::lock_guard lock(m_mutex);
            m_finished = true;
            // Joining must happen outside the lock, which the workers need to finish their jobs.
            // The swap also leaves nothing to join for a second call, such as the destructor's.
            threads.swap(m_threads);
            m_wake.notify_all();
        }
        for (std::thread& thread : threads)
            thread.join();
    }

private:
    struct Job {
        std::function<void()> run;
        Failed failed;
    };

    void StartThreads() {
        // hardware_concurrency may return 0 when the number isn't known.
        unsigned count = std::max(2u, std::thread::hardware_concurrency());
        for (unsigned i = 0; i < count; ++i)
            m_threads.emplace_back([this] { Work(); });
    }

    void Work() {
        std::unique_lock lock(m_mutex);
        for (;;) {
            m_wake.wait(lock, [this] { return m_finished || !m_jobs.empty(); });
            // Woken with an empty queue means finished. As long as jobs are queued, m_finished
            // alone stops no worker.
            if (m_jobs.empty())
                return;
            Job job = std::move(m_jobs.front());
            m_jobs.pop_front();
            ++m_running;
            lock.unlock();
            RunGuarded("thread pool job", job.run, job.failed);
            // Frees what the job captured while the lock is open, since a destructor there may
            // call Run. It also comes before the count goes down, so Wait doesn't return while
            // captures are still alive.
            job = {};
            lock.lock();
            if (--m_running == 0 && m_jobs.empty())
                m_idle.notify_all();
        }
    }

    std::mutex m_mutex;
    std::condition_variable m_wake;
    std::condition_variable m_idle;
    std::deque<Job> m_jobs;
    std::vector<std::thread> m_threads;
    int m_running = 0;
    bool m_finished = false;
};

Pool& ThePool() {
    static Pool pool;
    return pool;
}

std::mutex g_callsMutex;
std::vector<std::function<void()>> g_calls;

} // namespace

void ThreadPool::Run(std::function<void()> job, std::function<void(const std::string& error)> failed) {
    ThePool().Run(std::move(job), std::move(failed));
}
void ThreadPool::Wait(std::chrono::milliseconds longest) {
    ThePool().Wait(longest);
}
void ThreadPool::Finish() {
    ThePool().Finish();
}

void RunOnMainThread(std::function<void()> call) {
    std::lock_guard lock(g_callsMutex);
    g_calls.push_back(std::move(call));
}

void RunMainThreadCalls() {
    std::vector<std::function<void()>> calls;
    {
        std::lock_guard lock(g_callsMutex);
        // Swapped out so that the calls run without the lock. A call handed over by one of them
        // waits for the next round.
        calls.swap(g_calls);
    }
    for (const auto& call : calls)
        RunGuarded("call for the main thread", call);
}

} // namespace engine
