#pragma once

#include <functional>
#include <utility>

#include "platform/base/Signal.h"

namespace platform {

// A value that tells when it becomes another. Whoever listens is told the present one first.
template <class T>
class ObservableValue {
public:
    explicit ObservableValue(T value = {}) : value(std::move(value)) {}

    const T& Get() const { return value; }

    void Set(T next) {
        if (isComplete || next == value) return;
        value = std::move(next);
        changed.Raise(value);
    }

    template <class Owner, class Function>
    Subscription Watch(Owner* owner, Function function) {
        std::invoke(function, std::as_const(value));
        return Listeners(changed).Add(owner, std::move(function));
    }
    Listeners<const T&> Changed() { return Listeners(changed); }

    // There will be no other value.
    void Complete() {
        if (std::exchange(isComplete, true)) return;
        changed.RemoveAll();
        completed.Raise();
    }
    Listeners<> Completed() { return Listeners(completed); }

private:
    T value;
    bool isComplete = false;
    Signal<const T&> changed;
    Signal<> completed;
};

}  // namespace platform
