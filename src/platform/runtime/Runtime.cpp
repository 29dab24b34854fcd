#include "platform/runtime/Runtime.h"

#include <random>

#include <malloc.h>

#include "platform/base/Errors.h"

namespace platform {

static Runtime* running = nullptr;

bool Runtime::IsRunning() { return running != nullptr; }

void Runtime::ThrowNotRunning() { throw StateError("No app is running."); }

void Runtime::Enlist(std::function<void()> end) { running->ends.push_back(std::move(end)); }

// Wide enough that no two devices make the same GUIDs.
static uint64_t NewSeed() {
    std::random_device chance;
    return uint64_t(chance()) << 32 | chance();
}

// Pictures and sounds come and go: each goes back to the system, and leaves no hole behind.
static void GiveLargeMemoryBack() {
    constexpr int large = 128 << 10;  // bytes; told, or it grows with what is freed
    mallopt(M_MMAP_THRESHOLD, large);
}

Runtime::Runtime(RuntimeSetup setup) {
    if (running) throw StateError("An app is running already.");
    GiveLargeMemoryBack();
    running = this;
    Keep(std::make_shared<Preferences>(setup.facts.dataFolder / "preferences.json"));
    Keep(std::make_shared<Facts>(std::move(setup.facts)));
    Keep(std::make_shared<Clock>(setup.clock));
    Keep(std::make_shared<Random>(setup.seed ? setup.seed : NewSeed()));
    Keep(std::make_shared<Notices>());
    Keep(std::make_shared<Phases>());
}

void Runtime::End() {
    if (running != this) return;
    while (!ends.empty()) {
        const std::function<void()> last = std::move(ends.back());
        ends.pop_back();
        last();  // may use, and even make, others
    }
    running = nullptr;
}

}  // namespace platform
