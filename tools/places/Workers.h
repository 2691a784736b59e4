// Work on many parts of a place at once.
#pragma once

#include <functional>

namespace tools {

// Runs a job for each number below `count` on the workers and waits for all. The first mistake is thrown as a
// PlaceError. Only on the main thread.
void ForEach(size_t count, const std::function<void(size_t)>& job);

} // namespace tools
