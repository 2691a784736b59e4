// How stand-ins of services answer.
#pragma once

#include <functional>

namespace engine {

// Calls at the start of the first frame after this much real time, never inside this call. Main thread only.
void AnswerLater(double seconds, std::function<void()> answer);

} // namespace engine
