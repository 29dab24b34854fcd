/*
 * Sources, tokens and registrations share one state, which holds the flag and the callbacks.
 * Cancelling sets the flag and runs the callbacks at once, in the order they were registered.
 * Registrations and running timers hold the state weakly, so they do not keep it alive.
 */
#include "platform/tasks/Cancellation.h"

#include <map>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/tasks/Waits.h"

namespace platform {

struct CancellationState {
    bool cancelled = false;
    size_t lastNumber = 0;
    std::map<size_t, std::function<void()>> callbacks;

    void Cancel() {
        // Set before the callbacks run, so that one registered meanwhile is called at once and
        // does not join the list.
        cancelled = true;
        while (!callbacks.empty()) {
            // Taken out before it is called, so a callback may end its own registration or others;
            // those ended in time do not run.
            const auto next = callbacks.extract(callbacks.begin());
            try {
                next.mapped()();
            } catch (...) {
                Log::CurrentException("A cancellation callback failed");
            }
        }
    }
};

CancellationRegistration& CancellationRegistration::operator=(CancellationRegistration&& other) noexcept {
    // Takes back the callback held so far, which would otherwise stay registered with nobody to
    // end it.
    End();
    state = std::move(other.state);
    number = other.number;
    return *this;
}

void CancellationRegistration::End() {
    if (const auto held = state.lock()) held->callbacks.erase(number);
    state.reset();
}

bool CancellationToken::IsCancelled() const { return state && state->cancelled; }

void CancellationToken::ThrowIfCancelled() const {
    if (IsCancelled()) throw OperationCancelled();
}

CancellationRegistration CancellationToken::Register(std::function<void()> callback) const {
    if (!state) return {};
    if (state->cancelled) {
        callback();
        return {};
    }
    state->callbacks.emplace(++state->lastNumber, std::move(callback));
    return {state, state->lastNumber};
}

CancellationSource::CancellationSource() : state(std::make_shared<CancellationState>()) {}

CancellationSource::CancellationSource(std::initializer_list<CancellationToken> linked)
    : CancellationSource() {
    for (const CancellationToken& token : linked)
        links->push_back(token.Register([weak = std::weak_ptr(state)] {
            // Held weakly, so that a long-lived token does not keep this source's state alive.
            const auto held = weak.lock();
            if (held && !held->cancelled) held->Cancel();
        }));
}

void CancellationSource::Cancel() const {
    const auto held = state;  // a callback may destroy this source
    if (!held->cancelled) held->Cancel();
}

static Task<> CancelLater(std::weak_ptr<CancellationState> state, std::weak_ptr<void> timer, double seconds) {
    co_await Delay(seconds);
    const auto held = state.lock();
    if (held && !timer.expired() && !held->cancelled) held->Cancel();
}

void CancellationSource::CancelAfter(double seconds) {
    // A new timer replaces the old one, whose wait then finds it expired, unless a copy of this
    // source still holds it.
    timer = std::make_shared<char>();
    Detach(CancelLater(state, timer, seconds));
}

}  // namespace platform
