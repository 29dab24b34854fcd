#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <utility>

namespace platform {

class RoutineRun;

// A function that waits on behalf of a scene object, and ends with it: after it was stopped, no further line
// of it runs. Start it with `Behaviour::StartRoutine`. Routines can await each other, frame waits and tasks.
class [[nodiscard]] Routine {
public:
    class promise_type;

    explicit Routine(std::coroutine_handle<promise_type> coroutine) : coroutine(coroutine) {}
    Routine(Routine&& other) noexcept : coroutine(std::exchange(other.coroutine, nullptr)) {}
    ~Routine() {
        if (coroutine) coroutine.destroy();
    }

private:
    friend class RoutineRun;
    class Inner;

    std::coroutine_handle<promise_type> coroutine;
};

// A routine under way.
class RoutineRun : public std::enable_shared_from_this<RoutineRun> {
public:
    explicit RoutineRun(Routine routine) : routine(std::make_unique<Routine>(std::move(routine))) {}

    void Start();
    void Stop();
    bool IsRunning() const { return routine != nullptr; }

private:
    friend class Routine::promise_type;

    std::unique_ptr<Routine> routine;
    bool inside = false;  // one of its lines is being run
    bool stopped = false;
    std::shared_ptr<RoutineRun> itself;  // from being stopped inside until it stands still
};

class Routine::promise_type {
public:
    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }

    struct End {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> coroutine) noexcept;
        void await_resume() noexcept {}
    };
    End final_suspend() noexcept { return {}; }

    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    static void TakeDown(std::coroutine_handle<> coroutine);

    // Whatever a routine awaits: here it may turn out to have been stopped by one of its own lines.
    template <class Awaiter>
    struct Guarded {
        Awaiter awaiter;
        RoutineRun* run;

        bool await_ready() { return !run->stopped && awaiter.await_ready(); }
        void await_suspend(std::coroutine_handle<promise_type> coroutine) {
            if (EndIfStopped(run)) return;  // and this very memory with it
            run->inside = false;
            awaiter.await_suspend(coroutine);
        }
        decltype(auto) await_resume() {
            run->inside = true;
            return awaiter.await_resume();
        }
    };

    template <class Awaitable>
    auto await_transform(Awaitable&& awaitable) {
        if constexpr (requires { std::forward<Awaitable>(awaitable).operator co_await(); }) {
            using Awaiter = decltype(std::forward<Awaitable>(awaitable).operator co_await());
            return Guarded<Awaiter>{std::forward<Awaitable>(awaitable).operator co_await(), run};
        } else {
            return Guarded<std::decay_t<Awaitable>>{std::forward<Awaitable>(awaitable), run};
        }
    }

    Inner await_transform(Routine inner);

private:
    friend class RoutineRun;
    friend class Routine::Inner;
    static bool EndIfStopped(RoutineRun* run);

    RoutineRun* run = nullptr;
    std::coroutine_handle<> outer;
    std::exception_ptr error;
};

// A routine within another: it belongs to the outer one's memory and goes with it.
class Routine::Inner {
public:
    Inner(Routine routine, RoutineRun* run) : routine(std::move(routine)) {
        this->routine.coroutine.promise().run = run;
    }

    bool await_ready() const { return false; }
    std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> outer) {
        if (promise_type::EndIfStopped(outer.promise().run)) return std::noop_coroutine();
        routine.coroutine.promise().outer = outer;
        return routine.coroutine;
    }
    void await_resume() const {
        if (routine.coroutine.promise().error) std::rethrow_exception(routine.coroutine.promise().error);
    }

private:
    Routine routine;
};

inline Routine::Inner Routine::promise_type::await_transform(Routine inner) {
    return {std::move(inner), run};
}

}  // namespace platform
