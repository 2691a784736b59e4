// Times of which only a part counts.
#pragma once

#include <ctime>

#include "client/core/Prelude.h"
#include "engine/objects/Frame.h"

namespace client {

// What this thread has had of the processor: other programs don't count.
inline double ThreadSeconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

// Of the last frame, drawing aside.
inline double FrameSeconds() {
    double seconds = 0;
    for (int stage = 0; stage < static_cast<int>(Stage::Count); ++stage) {
        if (stage != static_cast<int>(Stage::Draw))
            seconds += Frame::Duration(static_cast<Stage>(stage));
    }
    return seconds;
}

} // namespace client
