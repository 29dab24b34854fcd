#pragma once

#include <array>
#include <filesystem>
#include <functional>
#include <memory>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "platform/base/Random.h"
#include "platform/base/Signal.h"
#include "platform/runtime/Clock.h"
#include "platform/runtime/Facts.h"
#include "platform/runtime/Notices.h"
#include "platform/runtime/Preferences.h"
#include "platform/tasks/Scheduler.h"

namespace platform {

class Assets;
class Container;
class World;

// Places in the frame where the senses join in. Between them run the steps of the objects and the waiting
// tasks.
enum class Phase {
    Events,       // window, focus and pointer events, transfers; also while the app is paused
    PhysicsStep,  // after the callbacks and waits of each step; contacts are told here
    Tweens,
    Animators,
    CameraRigs,  // just before the last of the late updates
    Layout,
    Drawing,
};
constexpr size_t phaseCount = 7;

struct RuntimeSetup {
    Facts facts;
    std::filesystem::path dataFolder;  // kept across starts, for this user alone
    Clock::Drive clock = Clock::Drive::ByItself;
    uint64_t seed = 0;  // 0: another one each time
};

// The running app: everything that lasts as long as it does. There is one at a time.
class Runtime {
public:
    explicit Runtime(RuntimeSetup setup);
    ~Runtime();
    Runtime(const Runtime&) = delete;

    static Runtime& Running();
    static bool IsRunning();

    // The user's folder for this app: $XDG_DATA_HOME/tindle, or the usual place.
    static std::filesystem::path UserDataFolder();

    // One frame, in the order that the architecture page tells. While the app is paused only events are
    // served.
    void Step(double seconds);

    // The app's own loop, at the target frame rate until somebody quits.
    void Run();
    void Quit() { isQuitting = true; }
    bool IsQuitting() const { return isQuitting; }

    int TargetFrameRate() const { return targetFrameRate; }
    void SetTargetFrameRate(int framesPerSecond);

    Listeners<> At(Phase phase) { return Listeners(phases[size_t(phase)]); }

    // The one T of this app: made on first use with its default constructor, gone with the app, the last made
    // first.
    template <class T>
    T& The() {
        void*& single = singles[typeid(T)];
        if (!single) {
            const auto made = std::make_shared<T>();
            single = made.get();
            singlesInOrder.emplace_back(typeid(T), made);
        }
        return *static_cast<T*>(single);
    }

    Clock clock;
    Random random;
    Scheduler scheduler;
    Notices notices;
    Facts facts;
    const std::filesystem::path dataFolder;
    Preferences preferences;

    World& GetWorld() { return *world; }
    Assets& GetAssets() { return *assets; }

private:
    void Step(double seconds, double scaledSeconds);
    void RunPhysics();
    void Raise(Phase phase) { phases[size_t(phase)].Raise(); }

    std::array<Signal<>, phaseCount> phases;
    int targetFrameRate = 60;
    bool isQuitting = false;
    std::unordered_map<std::type_index, void*> singles;
    std::vector<std::pair<std::type_index, std::shared_ptr<void>>> singlesInOrder;
    std::unique_ptr<Assets> assets;
    std::unique_ptr<World> world;
};

// The one T of the running app.
template <class T>
T& The() {
    return Runtime::Running().The<T>();
}

}  // namespace platform
