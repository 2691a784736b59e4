// Lets time pass in a test, frame by frame:
//
//     StepFor(0.5);
//     ASSERT_TRUE(StepUntil([&] { return isLoaded; }));
//
// A fixture whose steps are more than frames says once what they are:
//
//     void StepFor(double seconds) {
//         engine::StepFor(seconds, 0.05, [this] { wolf.Breathe(); });
//     }
#pragma once

#include <chrono>
#include <functional>
#include <thread>

#include "engine/objects/Frame.h"

namespace engine {

inline void StepFor(double seconds, double frame = 1.0 / 30, const std::function<void()>& afterEach = {}) {
    for (; seconds > 0.001; seconds -= frame) {
        Frame::Step(frame);
        if (afterEach)
            afterEach();
    }
}

// Steps until it holds, and gives other threads time in between. False when it never does.
inline bool StepUntil(
    const std::function<bool()>& condition, const std::function<void()>& step = [] { Frame::Step(1.0 / 30); }) {
    for (int i = 0; i < 2000; ++i) {
        if (condition())
            return true;
        step();
        std::this_thread::sleep_for(std::chrono::milliseconds(i < 100 ? 1 : 5));
    }
    return condition();
}

} // namespace engine
