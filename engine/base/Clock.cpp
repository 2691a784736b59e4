/*
 * Answers from the machine's clocks, or from stepped counters once the clocks are frozen. Leaps
 * add to the steady and the wall clock alike. The values that the clock readings use are atomic,
 * so any thread may ask; g_leaps and g_lastLeap are plain, so the calls that use them belong on
 * one thread.
 */
#include "engine/base/Clock.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <ctime>
#include <utility>

#include "engine/base/SleepClock.h"

namespace engine {

namespace {

using Steady = std::chrono::steady_clock;

// Beyond any real offset, so that 0 can be set and mean UTC.
constexpr int noOffset = 1'000'000;

const Steady::time_point g_start = Steady::now();
std::atomic<bool> g_frozen = false;
std::atomic<int64_t> g_steppedTicks = 0; // steady ticks while frozen
std::atomic<int64_t> g_utcShift = 0;     // what SetUtcTicks added to the machine's wall clock
std::atomic<int64_t> g_lastUtc = 0;
std::atomic<int> g_offset = noOffset;

int64_t MachineSteadyTicks() {
    return std::chrono::duration_cast<std::chrono::nanoseconds>(Steady::now() - g_start).count() / 100;
}

int64_t MachineUtcTicks() {
    auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    return Clock::unixEpochTicks + std::chrono::duration_cast<std::chrono::nanoseconds>(sinceEpoch).count() / 100;
}

std::atomic<int64_t> g_frozenUtc = 0;

bool g_leaps = false;
int64_t g_lastLeap = 0;               // by the machine's clock
std::atomic<int64_t> g_leaptOver = 0; // ticks since the program started

int64_t SteadyTicks() {
    return g_frozen ? g_steppedTicks.load() : MachineSteadyTicks() + g_leaptOver;
}

// Adds what the time already spent leaves of the frame: of 200,000 ticks with 50,000 spent,
// 150,000. A frame that took longer adds nothing.
void Leap(double seconds) {
    int64_t now = MachineSteadyTicks();
    int64_t left = static_cast<int64_t>(seconds * Clock::ticksPerSecond) - (now - std::exchange(g_lastLeap, now));
    g_leaptOver += std::max<int64_t>(left, 0);
}

} // namespace

int64_t Clock::Milliseconds() {
    return SteadyTicks() / 10'000;
}

double Clock::Seconds() {
    return static_cast<double>(SteadyTicks()) / ticksPerSecond;
}

// CLOCK_BOOTTIME also counts the time the device was suspended. It starts at boot, not with the
// program.
double SecondsWithSleep() {
    if (g_frozen)
        return Clock::Seconds();
    std::timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9 +
           static_cast<double>(g_leaptOver) / Clock::ticksPerSecond;
}

int64_t Clock::UtcTicks() {
    int64_t now = g_frozen ? g_frozenUtc.load() : MachineUtcTicks() + g_utcShift + g_leaptOver;
    int64_t last = g_lastUtc.load();
    int64_t next;
    do {
        // When the clock has not moved past the last answer, this goes one tick beyond it: 500
        // after 500 becomes 501. A failed exchange reloads `last`, so two threads can't get the
        // same tick.
        next = now > last ? now : last + 1;
    } while (!g_lastUtc.compare_exchange_weak(last, next));
    return next;
}

int Clock::OffsetMinutes(int64_t utcTicks) {
    if (int offset = g_offset; offset != noOffset)
        return offset;
    std::time_t seconds = static_cast<std::time_t>((utcTicks - unixEpochTicks) / ticksPerSecond);
    std::tm local{};
    localtime_r(&seconds, &local);
    return static_cast<int>(local.tm_gmtoff / 60);
}

void Clock::Freeze() {
    if (g_frozen)
        return;
    // The counters are filled before the flag goes up, so that a thread that sees the flag finds
    // them set.
    g_steppedTicks = MachineSteadyTicks();
    g_frozenUtc = MachineUtcTicks() + g_utcShift;
    g_frozen = true;
}

void Clock::Step(double seconds) {
    // Rounds to the nearest tick: 1/60 s is 166,667 ticks.
    int64_t ticks = static_cast<int64_t>(seconds * ticksPerSecond + 0.5);
    g_steppedTicks += ticks;
    g_frozenUtc += ticks;
}

void Clock::StepIfFrozen(double seconds) {
    if (g_frozen)
        Step(seconds);
    else if (g_leaps)
        Leap(seconds);
}

void Clock::LeapWithFrames() {
    g_leaps = true;
    g_lastLeap = MachineSteadyTicks();
}

void Clock::SetUtcTicks(int64_t ticks) {
    // Without this, a clock set back would only creep on from the last answer.
    g_lastUtc = 0;
    g_frozenUtc = ticks;
    g_utcShift = ticks - MachineUtcTicks();
}

void Clock::SetOffset(int minutes) {
    g_offset = minutes;
}

void Clock::Reset() {
    g_frozen = g_leaps = false;
    g_utcShift = g_leaptOver = 0;
    g_lastUtc = 0;
    g_offset = noOffset;
}

} // namespace engine
