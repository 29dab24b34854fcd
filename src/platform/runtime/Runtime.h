#pragma once

#include <functional>
#include <memory>
#include <type_traits>
#include <vector>

#include "platform/runtime/Clock.h"
#include "platform/runtime/Facts.h"
#include "platform/runtime/Notices.h"
#include "platform/runtime/Phases.h"
#include "platform/runtime/Preferences.h"
#include "platform/runtime/Random.h"

namespace platform {

struct RuntimeSetup {
    Facts facts;
    Clock::Drive clock = Clock::Drive::ByItself;
    uint64_t seed = 0;  // 0: another one each time
};

// Keeps what there is one of in the running app, which `The` finds. There is one at a time.
class Runtime {
public:
    explicit Runtime(RuntimeSetup setup);
    ~Runtime() { End(); }
    Runtime(const Runtime&) = delete;

    static bool IsRunning();

    // All that it keeps goes, the last made first.
    void End();

private:
    template <class T>
    friend T& The();

    template <class T>
    static inline T* only = nullptr;

    template <class T>
    static void Keep(std::shared_ptr<T> made) {
        only<T> = made.get();
        Enlist([made = std::move(made)]() mutable {
            made = nullptr;  // may still ask for itself
            only<T> = nullptr;
        });
    }
    static void Enlist(std::function<void()> end);
    [[noreturn]] static void ThrowNotRunning();

    std::vector<std::function<void()>> ends;
};

// The one T of the running app: made on first use with its default constructor, gone with the app.
template <class T>
T& The() {
    if (!Runtime::only<T>) {
        if (!Runtime::IsRunning()) Runtime::ThrowNotRunning();
        if constexpr (std::is_default_constructible_v<T>) Runtime::Keep(std::make_shared<T>());
    }
    return *Runtime::only<T>;
}

}  // namespace platform
