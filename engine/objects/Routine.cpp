/*
 * Runs coroutines as routines of components. Start runs a routine up to its first wait; after that
 * Run, called for the frame or for its end, resumes those whose wait is over. Awaiting another
 * routine moves the leaf of the run inwards, and its end moves it back out. Stopping merely marks
 * a run, and Run takes the marked ones out after its round.
 */
#include "engine/objects/Routine.h"

#include <vector>

#include "engine/base/Log.h"
#include "engine/objects/Frame.h"
#include "engine/objects/SceneObject.h"

namespace engine {

// A started routine with all that it awaits: `leaf` is the innermost one, which holds the wait.
class RoutineRun {
public:
    // The parameter has been moved from by the time `leaf` is set, hence this->routine. The member
    // order matters too: `routine` must stand before `leaf`.
    RoutineRun(Component& host, Routine routine, std::string_view name)
        : host(&host), name(name), routine(std::move(routine)), leaf(this->routine.m_handle) {
        // The promise keeps this address, so a run must stay where it was made; g_runs therefore
        // holds pointers.
        leaf.promise().run = this;
    }

    Ref<Component> host;
    std::string name;
    Routine routine;
    Routine::Handle leaf;
    Wait wait;
    int64_t waitsSince = 0; // frame number
    // Keeps Run from resuming a routine that is in the middle of its step.
    bool isInStep = false;
    bool isStopped = false;
};

namespace {

std::vector<std::shared_ptr<RoutineRun>> g_runs;

} // namespace

Wait NextFrame() {
    return {};
}
Wait EndOfFrame() {
    return {nullptr, true};
}
Wait Until(std::function<bool()> condition) {
    return {std::move(condition)};
}

Wait Seconds(double gameTime) {
    if (gameTime <= 0)
        return NextFrame();
    // The end is fixed when the wait is made: 0.5 seconds asked at time 10 are over at the first
    // check that finds 10.5 or more.
    return Until([end = Frame::Time() + gameTime] { return Frame::Time() >= end; });
}

Wait RealSeconds(double realTime) {
    if (realTime <= 0)
        return NextFrame();
    return Until([end = Frame::RealTime() + realTime] { return Frame::RealTime() >= end; });
}

// Hands the run on to the awaited routine and makes that the leaf. Returning its handle starts it
// at once, without waiting for a frame.
Routine::Handle Routine::await_suspend(Handle awaiting) {
    RoutineRun* run = awaiting.promise().run;
    m_handle.promise().run = run;
    m_handle.promise().awaitedBy = awaiting;
    run->leaf = m_handle;
    return m_handle;
}

std::coroutine_handle<> Routine::Final::await_suspend(Handle ended) noexcept {
    promise_type& promise = ended.promise();
    // The outermost routine has nobody waiting for it, so control goes back to Resume.
    if (!promise.awaitedBy)
        return std::noop_coroutine();
    promise.run->leaf = promise.awaitedBy;
    return promise.awaitedBy;
}

// Leaves the wait in the run, where Run finds it, along with the frame in which it began.
void WaitAwaiter::await_suspend(Routine::Handle handle) {
    RoutineRun& run = *handle.promise().run;
    run.wait = std::move(wait);
    run.waitsSince = Frame::Number();
}

bool RoutineHandle::IsRunning() const {
    std::shared_ptr<RoutineRun> run = m_run.lock();
    return run && !run->isStopped && !run->routine.m_handle.done();
}

// Takes effect between steps: a step in progress still goes on to its next wait or its end.
void RoutineHandle::Stop() {
    if (std::shared_ptr<RoutineRun> run = m_run.lock())
        run->isStopped = true;
}

void RoutineRunner::Resume(const std::shared_ptr<RoutineRun>& run) {
    run->isInStep = true;
    run->leaf.resume();
    run->isInStep = false;
    // Asks the outermost routine, not the leaf: the run is over only when that one is done.
    if (!run->routine.m_handle.done())
        return;
    run->isStopped = true;
    if (std::exception_ptr error = run->routine.m_handle.promise().error) {
        try {
            std::rethrow_exception(error);
        } catch (const std::exception& failure) {
            LogException("a routine failed", failure);
        }
    }
}

RoutineHandle RoutineRunner::Start(Component& host, Routine routine, std::string_view name) {
    if (!routine.m_handle)
        return {};
    if (!host.Owner().IsActiveInTree()) {
        LogError("\"{}\" is not active and can't run a routine", host.Owner().Name());
        return {};
    }
    auto run = std::make_shared<RoutineRun>(host, std::move(routine), name);
    // Tells UpdateRunning that there is something to stop when the component goes inactive.
    host.m_hasRoutines = true;
    // Listed before the first step, so that a stop called from within that step finds it.
    g_runs.push_back(run);
    Resume(run);
    return RoutineHandle(run);
}

void RoutineRunner::Stop(Component& host, std::string_view name) {
    // Marks without removing, since Run may be walking this list right now.
    for (const auto& run : g_runs) {
        if (run->host == &host && run->name == name)
            run->isStopped = true;
    }
}

void RoutineRunner::StopAll(Component& host) {
    host.m_hasRoutines = false;
    for (const auto& run : g_runs) {
        if (run->host == &host)
            run->isStopped = true;
    }
}

void RoutineRunner::Run(bool endOfFrame) {
    // Routines started during the round have had their first step in Start and are not visited
    // until the next call.
    size_t count = g_runs.size();
    for (size_t i = 0; i < count; ++i) {
        // A pointer of its own keeps the run alive and stays valid when the list grows during the
        // step.
        std::shared_ptr<RoutineRun> run = g_runs[i];
        if (run->isStopped || !run->host || run->isInStep || run->wait.endOfFrame != endOfFrame)
            continue;
        bool waitsForNextFrame = !endOfFrame && !run->wait.isOver;
        // A plain wait begun in frame 7 is passed over for the rest of frame 7 and goes on in 8.
        // Waits with a condition are not held back like this.
        if (waitsForNextFrame && run->waitsSince == Frame::Number())
            continue;
        try {
            if (run->wait.isOver && !run->wait.isOver())
                continue;
        } catch (const std::exception& error) {
            LogException("the condition of a routine failed", error);
            run->isStopped = true;
            continue;
        }
        // Cleared before the step, which may set the next wait.
        run->wait = {};
        Resume(run);
    }
    // Ending a routine destroys what it holds, which may start or stop others: take them out first.
    std::vector<std::shared_ptr<RoutineRun>> ended;
    for (auto& run : g_runs) {
        if (run->isStopped || !run->host)
            ended.push_back(std::move(run));
    }
    // The entries moved from are null now. `ended` lets go of its runs when the function returns,
    // and by then the list is in order for whatever their destructors do.
    std::erase(g_runs, nullptr);
}

RoutineHandle Component::StartRoutine(Routine routine, std::string_view name) {
    return RoutineRunner::Start(*this, std::move(routine), name);
}

RoutineHandle Component::StartRoutine(Routine routine) {
    return StartRoutine(std::move(routine), {});
}

void Component::StopRoutines(std::string_view name) {
    RoutineRunner::Stop(*this, name);
}
void Component::StopAllRoutines() {
    RoutineRunner::StopAll(*this);
}

DESCRIBE(RoutineHandle) {
    METHOD(IsRunning);
    METHOD(Stop);
}

} // namespace engine
