// Worker threads for jobs that own their data. Results go back to the main thread with RunOnMainThread.
#pragma once

#include <chrono>
#include <functional>
#include <string>

namespace engine {

class ThreadPool {
public:
    // Queues a job. An error that leaves it is logged and told to `failed`, on the same thread, so that whoever waits
    // for the job gets an answer. After Finish it runs inside this call.
    static void Run(std::function<void()> job, std::function<void(const std::string& error)> failed = {});

    // Waits until no job is queued or running, or the time is over.
    static void Wait(std::chrono::milliseconds longest = std::chrono::hours(24));

    // Runs what is queued to its end and stops the threads; called once, at the end of the program.
    static void Finish();
};

// Hands a call to the main thread, which runs it at the start of its next frame. Any thread may call it.
void RunOnMainThread(std::function<void()> call);

// Runs what other threads handed over. Only the frame calls this.
void RunMainThreadCalls();

} // namespace engine
