/*
 * Advances the program frame by frame. Step moves the clocks first, then walks the stages in the
 * order of the enum, running the engine's own part of each before the calls that joined it. Run
 * repeats Step with measured time until Quit sets a flag. Timers made by CallAfter wait in the
 * shared state until the Calls stage. The state is global and has no locks, so it belongs to one
 * thread.
 */
#include "engine/objects/Frame.h"

#include <array>
#include <chrono>
#include <map>
#include <thread>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/ThreadPool.h"
#include "engine/objects/description/NamedCalls.h"
#include "engine/objects/LifeCycle.h"
#include "engine/objects/Routine.h"

namespace engine {

namespace {

constexpr size_t stageCount = static_cast<size_t>(Stage::Count);

struct Timer {
    int64_t frame;
    Callback<void()> callback;
};

// Reset replaces all of this in one assignment. The joined calls and the target rate stand outside
// and survive it.
struct State {
    double time = 0;
    double delta = 0;
    double realTime = 0;
    double realDelta = 0;
    int64_t number = 0;
    double timeScale = 1;
    double measuredRate = 0;
    std::array<double, stageCount> durations{};
    std::map<int, Timer> timers; // by their number, so that they run in the order they were made
    int lastTimer = 0;
};

State g_state;
std::array<std::vector<std::function<void()>>, stageCount> g_joined;
int g_targetRate = 60;
bool g_quitting = false;
int g_exitCode = 0;

// A call that throws a std::exception is logged and the next one still runs; anything else thrown
// passes through.
template <class Call>
void Guarded(std::string_view where, Call&& call) {
    try {
        call();
    } catch (const std::exception& error) {
        LogException(where, error);
    }
}

void RunTimers() {
    // The numbers are gathered first because a callback may add or cancel timers, which would
    // change the map under a running loop.
    std::vector<int> due;
    for (const auto& [number, timer] : g_state.timers) {
        if (timer.frame <= g_state.number)
            due.push_back(number);
    }
    for (int number : due) {
        // An earlier one may have cancelled it.
        auto found = g_state.timers.find(number);
        if (found == g_state.timers.end())
            continue;
        // Taken out of the map before the call, so that the callback can cancel its own number or
        // reset the frame without destroying itself while it runs.
        Callback<void()> callback = std::move(found->second.callback);
        g_state.timers.erase(found);
        Guarded("a frame timer failed", callback);
    }
}

void RunOwnPart(Stage stage) {
    switch (stage) {
    case Stage::Answers:
        RunMainThreadCalls();
        break;
    case Stage::Starts:
        LifeCycle::RunStarts();
        break;
    case Stage::Steps:
        LifeCycle::RunFrameSteps();
        break;
    case Stage::Calls:
        RunTimers();
        NamedCalls::Run(g_state.time);
        RoutineRunner::Run(false);
        break;
    case Stage::LateSteps:
        LifeCycle::RunStarts();
        LifeCycle::RunLateSteps();
        break;
    case Stage::Layout:
    case Stage::Draw:
        LifeCycle::RunStarts();
        break;
    case Stage::End:
        RoutineRunner::Run(true);
        break;
    case Stage::Destroys:
        LifeCycle::RunDestroys();
        break;
    default:
        break;
    }
}

} // namespace

void Frame::Step(double seconds) {
    using Steady = std::chrono::steady_clock;
    Clock::StepIfFrozen(seconds);
    ++g_state.number;
    g_state.realDelta = seconds;
    g_state.realTime += seconds;
    // Only game time is scaled: 0.02 seconds at a scale of 0.5 add 0.01 to time and 0.02 to
    // realTime.
    g_state.delta = seconds * g_state.timeScale;
    g_state.time += g_state.delta;
    // A running average that moves a tenth of the way each frame: from 60, a frame of 0.02 seconds
    // (a rate of 50) gives 59. A frame of no length would divide by zero and is left out.
    if (seconds > 0)
        g_state.measuredRate += (1 / seconds - g_state.measuredRate) * 0.1;
    Steady::time_point begin = Steady::now();
    for (size_t i = 0; i < stageCount; ++i) {
        RunOwnPart(static_cast<Stage>(i));
        for (size_t n = 0; n < g_joined[i].size(); ++n)
            Guarded("a part of the frame failed", g_joined[i][n]);
        Steady::time_point end = Steady::now();
        g_state.durations[i] = std::chrono::duration<double>(end - begin).count();
        // Each stage begins where the last one ended, so a duration includes the joined calls.
        begin = end;
    }
}

void Frame::Run() {
    using Steady = std::chrono::steady_clock;
    Steady::time_point last = Steady::now();
    while (!g_quitting) {
        Steady::time_point now = Steady::now();
        Step(std::chrono::duration<double>(now - last).count());
        last = now;
        // The deadline counts from the frame's beginning, so work shortens the sleep: at a rate of
        // 60, 10 ms of work leave about 6.7 ms. If it has passed already, the next frame follows
        // at once.
        std::this_thread::sleep_until(
            now + std::chrono::duration_cast<Steady::duration>(std::chrono::duration<double>(1.0 / g_targetRate)));
    }
    LifeCycle::TellQuit();
}

void Frame::Quit(int exitCode) {
    // Only a flag: the current frame still runs all its stages before Run leaves its loop.
    g_quitting = true;
    g_exitCode = exitCode;
}

bool Frame::IsQuitting() {
    return g_quitting;
}
int Frame::ExitCode() {
    return g_exitCode;
}

void Frame::Join(Stage stage, std::function<void()> call) {
    g_joined[static_cast<size_t>(stage)].push_back(std::move(call));
}

double Frame::Time() {
    return g_state.time;
}
double Frame::Delta() {
    return g_state.delta;
}
double Frame::RealTime() {
    return g_state.realTime;
}
double Frame::RealDelta() {
    return g_state.realDelta;
}
int64_t Frame::Number() {
    return g_state.number;
}
double Frame::TimeScale() {
    return g_state.timeScale;
}
void Frame::SetTimeScale(double scale) {
    g_state.timeScale = std::max(0.0, scale);
}
int Frame::TargetRate() {
    return g_targetRate;
}
void Frame::SetTargetRate(int framesPerSecond) {
    // At least 1, because Run divides by it.
    g_targetRate = std::max(1, framesPerSecond);
}
double Frame::MeasuredRate() {
    return g_state.measuredRate;
}
double Frame::Duration(Stage stage) {
    return g_state.durations[static_cast<size_t>(stage)];
}

int Frame::CallAfter(int frames, Callback<void()> callback) {
    // Called in frame 10 with 3, it is due in frame 13; 0 or less counts as 1. Numbers start at 1
    // and rise until Reset.
    g_state.timers[++g_state.lastTimer] = {g_state.number + std::max(1, frames), std::move(callback)};
    return g_state.lastTimer;
}

void Frame::Cancel(int number) {
    g_state.timers.erase(number);
}

void Frame::Reset() {
    g_state = {};
    g_quitting = false;
    g_exitCode = 0;
}

} // namespace engine
