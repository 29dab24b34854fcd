#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/tasks/Cancellation.h"

namespace platform {

// Ticks every so many seconds of unscaled time, first after one period. Letting go of it stops it.
class Timer {
public:
    enum class Repeat { Once, Forever };

    Timer() = default;
    Timer(Timer&&) = default;
    Timer& operator=(Timer&& other) noexcept {
        Stop();
        ticked = std::move(other.ticked);
        run = std::move(other.run);
        return *this;
    }
    ~Timer() { Stop(); }

    // Begins a new period; one under way is dropped.
    void Start(double seconds, Repeat repeat = Repeat::Forever);
    void Stop();
    bool IsRunning() const { return run && !run->IsCancelled(); }

    Listeners<> Ticked() { return Listeners(*ticked); }

private:
    std::shared_ptr<Signal<>> ticked = std::make_shared<Signal<>>();
    std::shared_ptr<CancellationSource> run;
};

// Gathers items and hands them on together once nothing has come for a while. There are no empty batches.
template <class T>
class QuietBatches {
public:
    explicit QuietBatches(double quietSeconds) : quietSeconds(quietSeconds) {
        timer.Ticked().Add([state = state] {
            const std::vector<T> batch = std::exchange(state->items, {});
            if (!batch.empty()) state->closed.Raise(batch);
        });
    }

    void Add(T item) {
        state->items.push_back(std::move(item));
        timer.Start(quietSeconds, Timer::Repeat::Once);
    }

    Listeners<const std::vector<T>&> Closed() { return Listeners(state->closed); }

private:
    struct State {
        std::vector<T> items;
        Signal<const std::vector<T>&> closed;
    };
    double quietSeconds;
    std::shared_ptr<State> state = std::make_shared<State>();
    Timer timer;
};

}  // namespace platform
