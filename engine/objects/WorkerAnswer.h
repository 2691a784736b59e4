// Work that takes too long for a frame, as a routine waits for it:
//
//   Answer<Comparison> comparing = AskWorker([=] { return Compare(a, b); });
//   Comparison result = co_await comparing;
#pragma once

#include <type_traits>
#include <utility>

#include "engine/base/ThreadPool.h"
#include "engine/objects/Routine.h"

namespace engine {

// What the job gives, or an empty value when an error leaves it, which is logged.
template <class Job>
auto AskWorker(Job job) {
    using Result = std::invoke_result_t<Job&>;
    Answer<Result> answer;
    auto give = [answer](Result result) {
        RunOnMainThread([answer, result = std::move(result)]() mutable { answer.Give(std::move(result)); });
    };
    ThreadPool::Run([job = std::move(job), give]() mutable { give(job()); },
                    [give](const std::string&) { give(Result()); });
    return answer;
}

} // namespace engine
