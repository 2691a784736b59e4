// Long waits that read like ordinary code, as coroutines on a component:
//
//   Routine Door::CloseLater() {
//       co_await Seconds(0.5);
//       co_await Until([this] { return !m_blocked; });
//       Close();
//   }
//   ...
//   StartRoutine(CloseLater());
//
// Write routines as member functions or free functions with parameters by value: a lambda that captures is gone
// before its routine ends.
#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "engine/objects/Component.h"

namespace engine {

class RoutineRun;

// What a routine waits for: asked in every frame, at the latest stage that suits it.
struct Wait {
    std::function<bool()> isOver; // none: the next frame
    bool endOfFrame = false;
};

Wait NextFrame();
Wait EndOfFrame();
Wait Seconds(double gameTime); // 0 or less is the next frame
Wait RealSeconds(double realTime);
Wait Until(std::function<bool()> condition);

// A routine that was written but not yet started: handed to StartRoutine, or awaited by another routine, whose
// part it then is, errors included.
class [[nodiscard]] Routine {
public:
    struct promise_type {
        RoutineRun* run = nullptr;
        std::coroutine_handle<promise_type> awaitedBy;
        std::exception_ptr error;

        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        auto final_suspend() noexcept { return Final{}; }
        void return_void() {}
        void unhandled_exception() { error = std::current_exception(); }
    };
    using Handle = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : m_handle(std::exchange(other.m_handle, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(m_handle, other.m_handle);
        return *this;
    }
    ~Routine() {
        if (m_handle)
            m_handle.destroy();
    }

    // Awaited by another routine: runs at once, and the other goes on in the same moment in which this ends.
    bool await_ready() const { return !m_handle; }
    Handle await_suspend(Handle awaiting);
    void await_resume() {
        if (m_handle && m_handle.promise().error)
            std::rethrow_exception(m_handle.promise().error);
    }

private:
    friend class RoutineHandle;
    friend class RoutineRun;
    friend class RoutineRunner;

    struct Final {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(Handle ended) noexcept;
        void await_resume() noexcept {}
    };

    explicit Routine(Handle handle) : m_handle(handle) {}

    Handle m_handle;
};

// `co_await Seconds(1)` and its kin.
struct WaitAwaiter {
    Wait wait;

    bool await_ready() const { return false; }
    void await_suspend(Routine::Handle handle);
    void await_resume() {}
};
inline WaitAwaiter operator co_await(Wait wait) {
    return {std::move(wait)};
}

// A started routine. Another one can wait for its end.
class RoutineHandle {
public:
    RoutineHandle() = default;

    bool IsRunning() const;
    // Does nothing when it no longer runs. One that stops itself still finishes its step.
    void Stop();

    static void Describe(ClassBuilder<RoutineHandle>& self);

private:
    friend class RoutineRunner;

    explicit RoutineHandle(std::weak_ptr<RoutineRun> run) : m_run(std::move(run)) {}

    std::weak_ptr<RoutineRun> m_run;
};
inline WaitAwaiter operator co_await(RoutineHandle routine) {
    return {Until([routine] { return !routine.IsRunning(); })};
}

// An answer that arrives later: loads and web requests return one, `co_await answer` gives what arrived. Copies
// share the answer. It is given once, on the main thread.
template <class T>
class Answer {
public:
    bool HasArrived() const { return m_state->value.has_value(); }
    const T& Get() const { return *m_state->value; }
    void Give(T value) const {
        if (!m_state->value)
            m_state->value = std::move(value);
    }

private:
    struct State {
        std::optional<T> value;
    };

    std::shared_ptr<State> m_state = std::make_shared<State>();
};

template <class T>
struct AnswerAwaiter : WaitAwaiter {
    Answer<T> answer;

    bool await_ready() const { return answer.HasArrived(); }
    T await_resume() const { return answer.Get(); }
};
template <class T>
AnswerAwaiter<T> operator co_await(Answer<T> answer) {
    return {{Until([answer] { return answer.HasArrived(); })}, answer};
}

// Runs all started routines. Only the frame and the components use it.
class RoutineRunner {
public:
    static RoutineHandle Start(Component& host, Routine routine, std::string_view name);
    static void Stop(Component& host, std::string_view name);
    static void StopAll(Component& host);

    // Those that wait for the end of the frame, or all others that are due.
    static void Run(bool endOfFrame);

private:
    static void Resume(const std::shared_ptr<RoutineRun>& run);
};

} // namespace engine
