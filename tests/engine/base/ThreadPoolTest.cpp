/*
 * Checks that pool jobs run to their end, that a failure reaches only the handler of its own job,
 * and that calls for the main thread wait until RunMainThreadCalls.
 */
#include "engine/base/ThreadPool.h"

#include <atomic>

#include <gtest/gtest.h>

namespace engine {

TEST(ThreadPool, RunsEveryJobAndSurvivesAFailingOne) {
    std::atomic<int> done = 0;
    for (int i = 0; i < 100; ++i)
        ThreadPool::Run([&done, i] {
            // Counted before the throw, so the failing job is among the 100; atomic because jobs
            // may run on several threads at once.
            ++done;
            if (i == 50)
                throw std::runtime_error("job 50");
        });
    ThreadPool::Wait();
    EXPECT_EQ(done, 100);
}

TEST(ThreadPool, TellsWhoWaitsThatAJobFailed) {
    std::string told;
    ThreadPool::Run([] { throw std::runtime_error("no room"); }, [&told](const std::string& error) { told = error; });
    ThreadPool::Run([] {}, [&told](const std::string&) { told = "wrong"; });
    // Wait returns only after the jobs and the error handler are through, so told can be read
    // without a lock.
    ThreadPool::Wait();
    EXPECT_EQ(told, "no room");
}

TEST(ThreadPool, HandsCallsToTheMainThreadInOrder) {
    std::string order;
    ThreadPool::Run([&order] {
        RunOnMainThread([&order] { order += 'a'; });
        RunOnMainThread([&order] { order += 'b'; });
    });
    ThreadPool::Wait();
    // The job is done, but its calls have only been queued.
    EXPECT_EQ(order, "");
    RunMainThreadCalls();
    EXPECT_EQ(order, "ab");
}

} // namespace engine
