#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>

#include <boost/smart_ptr/intrusive_ptr.hpp>
#include <boost/smart_ptr/intrusive_ref_counter.hpp>

#include "platform/tasks/Scheduler.h"

namespace platform {

// How a task stands or has ended. A cancellation is no failure.
enum class TaskStatus { Running, Completed, Failed, Cancelled };

class OutcomeWait;

// What a task, those who hold it and those who wait for it share.
class TaskState : public boost::intrusive_ref_counter<TaskState, boost::thread_unsafe_counter> {
public:
    virtual ~TaskState();  // a failure that nobody has seen is logged

    TaskStatus Status() const { return status; }
    bool IsDone() const { return status != TaskStatus::Running; }

    // The first outcome counts. Those who wait are resumed on the spot.
    void Complete() { Finish(TaskStatus::Completed); }
    void Fail(std::exception_ptr error);

    // As Fail, for a cancellation from outside: those who wait learn it at their next turn.
    void CancelSoon();

    // There will be no outcome: those who wait are taken down.
    void Abandon();

    const std::exception_ptr& Error() const { return error; }
    void ThrowUnlessCompleted();
    void Ignore() { seen = true; }

private:
    friend class OutcomeWait;
    void Finish(TaskStatus outcome);
    OutcomeWait* TakeFirstWaiter();

    TaskStatus status = TaskStatus::Running;
    bool seen = false;
    std::exception_ptr error;
    OutcomeWait* firstWaiter = nullptr;
    OutcomeWait* lastWaiter = nullptr;
};

template <class T>
class ValueState : public TaskState {
public:
    // The value of a task that completes in a moment.
    template <class U>
    void Hold(U&& result) {
        value.emplace(std::forward<U>(result));
    }

    template <class U>
    void Complete(U&& result) {
        if (IsDone()) return;
        Hold(std::forward<U>(result));
        TaskState::Complete();
    }

    // A copy for each, the thing itself for whoever comes last.
    T Take() {
        if constexpr (std::is_copy_constructible_v<T>)
            if (use_count() > 1) return *value;
        return std::move(*value);
    }

private:
    std::optional<T> value;
};

template <>
class ValueState<void> : public TaskState {
public:
    void Take() {}
};

// Waits for the end of a task.
class OutcomeWait : public Wait {
public:
    OutcomeWait(boost::intrusive_ptr<TaskState> state, CancellationToken token)
        : Wait(std::move(token)), state(std::move(state)) {}
    OutcomeWait(OutcomeWait&&) = default;
    ~OutcomeWait() override;

    bool IsOver() const override { return state->IsDone(); }

    bool await_ready() const { return !state || state->IsDone() || token.IsCancelled(); }

    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> coroutine) {
        Begin(coroutine);
        Queue();
    }

protected:
    void ThrowUnlessCompleted() const {
        if (!state) return;
        if (!state->IsDone()) token.ThrowIfCancelled();
        state->ThrowUnlessCompleted();
    }

    boost::intrusive_ptr<TaskState> state;

private:
    friend class TaskState;
    void Queue();

    OutcomeWait* nextWaiter = nullptr;
    bool listed = false;
};

template <class T>
class TaskPromise;

// A plain function that waits. It starts at once, runs to its first real wait, and goes on whether or not
// somebody holds it; several may await it. A coroutine that is a member function keeps its object's memory
// until it ends.
//
// Parameters are taken by value, capturing lambdas are not coroutines, and `co_await` cannot stand in a
// `catch`.
template <class T = void>
class [[nodiscard]] Task {
public:
    using promise_type = TaskPromise<T>;
    using State = ValueState<T>;

    // Completed, for a task without a value.
    Task()
        requires std::is_void_v<T>
    = default;
    explicit Task(boost::intrusive_ptr<State> state) : state(std::move(state)) {}

    TaskStatus Status() const { return state ? state->Status() : TaskStatus::Completed; }
    bool IsDone() const { return Status() != TaskStatus::Running; }

    class Awaiter : public OutcomeWait {
    public:
        using OutcomeWait::OutcomeWait;
        T await_resume() {
            ThrowUnlessCompleted();
            if constexpr (!std::is_void_v<T>) return static_cast<State&>(*state).Take();
        }
    };

    Awaiter operator co_await() const& { return Awaiter(state, {}); }
    Awaiter operator co_await() && { return Awaiter(std::move(state), {}); }

    // Ends as cancelled when the token is, while the task itself runs on.
    Awaiter OrCancelled(CancellationToken token) const { return Awaiter(state, std::move(token)); }

    // The failure that ended it, or none; whoever asks has seen it.
    std::exception_ptr Error() const {
        if (!state) return nullptr;
        state->Ignore();
        return state->Error();
    }

private:
    boost::intrusive_ptr<State> state;
};

// Lets a task go on by itself: a failure is logged once, a cancellation is silent.
template <class T>
void Detach(Task<T>) {}

// The same, and a failure is dropped, too.
template <class T>
void Ignore(Task<T> task) {
    static_cast<void>(task.Error());
}

template <class T>
Task<std::decay_t<T>> Completed(T&& value) {
    boost::intrusive_ptr state(new ValueState<std::decay_t<T>>);
    state->Complete(std::forward<T>(value));
    return Task<std::decay_t<T>>(std::move(state));
}

template <class T = void, class E>
Task<T> Failed(E error) {
    boost::intrusive_ptr state(new ValueState<T>);
    state->Fail(std::make_exception_ptr(std::move(error)));
    return Task<T>(std::move(state));
}

// An outcome that comes from elsewhere: the first one counts, later ones are ignored. Copies are the same
// source; whoever still waits when the last one goes is taken down.
template <class T = void>
class CompletionSource {
public:
    Task<T> Result() const { return Task<T>(producer->state); }
    bool IsDone() const { return producer->state->IsDone(); }

    template <class... U>
    void Complete(U&&... value) const {
        Keep()->Complete(std::forward<U>(value)...);
    }

    void Fail(std::exception_ptr error) const { Keep()->Fail(std::move(error)); }
    template <class E>
        requires std::derived_from<E, std::exception>
    void Fail(E error) const {
        Fail(std::make_exception_ptr(std::move(error)));
    }

    // The state changes at once; those who wait learn it at their next turn.
    void Cancel() const { Keep()->CancelSoon(); }

    // Cancelled when the token is, unless it is done by then.
    void CancelWith(const CancellationToken& token) const {
        producer->registration = token.Register([state = producer->state.get()] { state->CancelSoon(); });
    }

private:
    struct Producer {
        ~Producer() { state->Abandon(); }
        boost::intrusive_ptr<ValueState<T>> state{new ValueState<T>};
        CancellationRegistration registration;
    };

    // Those who are resumed may let go of this source.
    boost::intrusive_ptr<ValueState<T>> Keep() const { return producer->state; }

    std::shared_ptr<Producer> producer = std::make_shared<Producer>();
};

template <class T>
class TaskPromiseBase {
public:
    TaskPromiseBase() = default;

    // A member function: `self` is its object.
    template <class Self, class... Args>
    explicit TaskPromiseBase(Self& self, Args&...) {
        if constexpr (requires { self.weak_from_this(); }) object = self.weak_from_this().lock();
    }

    TaskPromiseBase(const TaskPromiseBase&) = delete;
    ~TaskPromiseBase() {
        if (state) state->Abandon();
    }

    Task<T> get_return_object() { return Task<T>(state); }
    std::suspend_never initial_suspend() noexcept { return {}; }

    // The coroutine's memory goes before those who wait for it are resumed.
    struct End {
        bool await_ready() noexcept { return false; }
        void await_suspend(std::coroutine_handle<TaskPromise<T>> coroutine) noexcept {
            const auto state = std::move(coroutine.promise().state);
            const auto object = std::move(coroutine.promise().object);
            const std::exception_ptr error = std::move(coroutine.promise().error);
            coroutine.destroy();
            error ? state->Fail(error) : state->TaskState::Complete();
        }
        void await_resume() noexcept {}
    };
    End final_suspend() noexcept { return {}; }

    void unhandled_exception() { error = std::current_exception(); }

protected:
    boost::intrusive_ptr<ValueState<T>> state{new ValueState<T>};

private:
    std::shared_ptr<const void> object;
    std::exception_ptr error;
};

template <class T>
class TaskPromise : public TaskPromiseBase<T> {
public:
    using TaskPromiseBase<T>::TaskPromiseBase;

    template <class U = T>
    void return_value(U&& value) {
        this->state->Hold(std::forward<U>(value));
    }
};

template <>
class TaskPromise<void> : public TaskPromiseBase<void> {
public:
    using TaskPromiseBase<void>::TaskPromiseBase;
    void return_void() {}
};

}  // namespace platform
