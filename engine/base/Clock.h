// The clocks that move on within a frame, for any thread. The clocks of the frame itself are in Frame.h.
#pragma once

#include <cstdint>

namespace engine {

class Clock {
public:
    // Steady milliseconds since the program started.
    static int64_t Milliseconds();

    // Steady seconds since the program started, as precise as the machine has them.
    static double Seconds();

    // The wall clock in UTC, in 100 ns ticks since 0001-01-01. Never the same twice.
    static int64_t UtcTicks();

    // Minutes that local time is ahead of UTC at the given moment, by the rules of the device's time zone.
    static int OffsetMinutes(int64_t utcTicks);

    // Tests: freeze all clocks; from then on they move only by Step. SetUtcTicks sets the wall clock,
    // SetOffset the time zone. Reset returns to the machine's clocks.
    static void Freeze();
    static void Step(double seconds);
    static void SetUtcTicks(int64_t ticks);
    static void SetOffset(int minutes);
    static void Reset();
    static void StepIfFrozen(double seconds); // how the frame takes the clocks along

    // Benches: all clocks go on as usual, and from each frame to the next they leap over what is left of its time, so
    // that an hour of play takes minutes.
    static void LeapWithFrames();

    static constexpr int64_t ticksPerSecond = 10'000'000;
    static constexpr int64_t unixEpochTicks = 621'355'968'000'000'000;
};

} // namespace engine
