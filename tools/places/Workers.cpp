#include "tools/places/Workers.h"

#include <mutex>
#include <string>

#include "engine/base/ThreadPool.h"
#include "tools/places/PlaceText.h"

namespace tools {

void ForEach(size_t count, const std::function<void(size_t)>& job) {
    std::mutex mutex;
    std::string mistake;
    for (size_t i = 0; i < count; ++i)
        engine::ThreadPool::Run([&job, i] { job(i); },
                                [&](const std::string& error) {
                                    std::lock_guard lock(mutex);
                                    if (mistake.empty())
                                        mistake = error;
                                });
    engine::ThreadPool::Wait();
    if (!mistake.empty())
        throw PlaceError(mistake);
}

} // namespace tools
