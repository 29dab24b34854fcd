#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "platform/base/Log.h"

namespace platform {

// Keeps what is not needed just now. The one returned last is taken first; what is over the limit is
// destroyed. References whose objects have gone meanwhile are forgotten.
template <class T>
class Pool {
public:
    struct Steps {
        std::function<T()> make;
        std::function<void(T&)> take = nullptr;
        std::function<void(T&)> giveBack = nullptr;
        std::function<void(T&)> destroy = nullptr;
        size_t mostIdle = 10'000;
    };

    explicit Pool(Steps steps) : steps(std::move(steps)) {}

    T Take() {
        while (!idle.empty() && IsGone(idle.back())) {
            idle.pop_back();
            --all;
        }
        T item = idle.empty() ? Make() : TakeIdle();
        if (steps.take) steps.take(item);
        return item;
    }

    void Return(T item) {
        if (std::ranges::find(idle, item) != idle.end())
            return Log::Error("This was returned to its pool already.");
        if (steps.giveBack) steps.giveBack(item);
        if (idle.size() < steps.mostIdle) return idle.push_back(std::move(item));
        --all;
        if (steps.destroy) steps.destroy(item);
    }

    // Destroys the idle ones; those in use are left alone.
    void Clear() {
        all -= idle.size();
        for (T& item : std::exchange(idle, {}))
            if (steps.destroy && !IsGone(item)) steps.destroy(item);
    }

    size_t CountAll() const { return all; }
    size_t CountIdle() const { return idle.size(); }
    size_t CountActive() const { return all - idle.size(); }

private:
    static bool IsGone(const T& item) {
        if constexpr (requires { item == nullptr; }) return item == nullptr;
        return false;
    }

    T Make() {
        T item = steps.make();
        ++all;
        return item;
    }
    T TakeIdle() {
        T item = std::move(idle.back());
        idle.pop_back();
        return item;
    }

    Steps steps;
    std::vector<T> idle;
    size_t all = 0;
};

}  // namespace platform
