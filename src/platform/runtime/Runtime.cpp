#include "platform/runtime/Runtime.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <random>
#include <thread>

#include "platform/assets/Assets.h"
#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/objects/World.h"

namespace platform {

static Runtime* running = nullptr;

Runtime& Runtime::Running() {
    if (!running) throw StateError("No app is running.");
    return *running;
}

bool Runtime::IsRunning() { return running != nullptr; }

// Wide enough that no two devices make the same GUIDs.
static uint64_t NewSeed() {
    std::random_device chance;
    return uint64_t(chance()) << 32 | chance();
}

Runtime::Runtime(RuntimeSetup setup)
    : clock(setup.clock),
      random(setup.seed ? setup.seed : NewSeed()),
      facts(std::move(setup.facts)),
      dataFolder(std::move(setup.dataFolder)),
      preferences(dataFolder / "preferences.json") {
    if (running) throw StateError("An app is running already.");
    running = this;
    assets = std::make_unique<Assets>();
    world = std::make_unique<World>();

    notices.FocusChanged().Add(
        [this](bool focused) { world->TellAll("OnFocus", [=](Behaviour& b) { b.OnFocus(focused); }); });
    notices.PauseChanged().Add(
        [this](bool paused) { world->TellAll("OnPause", [=](Behaviour& b) { b.OnPause(paused); }); });
    notices.Quitting().Add([this] { world->TellAll("OnQuit", [](Behaviour& b) { b.OnQuit(); }); });
}

Runtime::~Runtime() {
    notices.TellQuitting();
    world->End();
    // Those who still wait hold objects and services; both may use the singles to the last.
    scheduler.TakeDownAll();
    while (!singlesInOrder.empty()) {
        auto [type, last] = std::move(singlesInOrder.back());
        singlesInOrder.pop_back();
        last = nullptr;  // may use those made before it
        singles.erase(type);
    }
    world = nullptr;
    assets = nullptr;
    running = nullptr;
}

std::filesystem::path Runtime::UserDataFolder() {
    const char* const data = std::getenv("XDG_DATA_HOME");
    if (data && *data) return std::filesystem::path(data) / "tindle";
    const char* const home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / ".local/share/tindle";
}

void Runtime::Step(double seconds) { Step(seconds, seconds); }

void Runtime::Step(double seconds, double scaledSeconds) {
    if (notices.IsPaused()) {
        clock.Pause(seconds);
        return Raise(Phase::Events);
    }
    clock.Begin(seconds, scaledSeconds);
    scheduler.BeginFrame();
    notices.TellOrientation();
    Raise(Phase::Events);
    RunPhysics();
    world->StartPending();
    world->Update();
    scheduler.RunTasks();
    Raise(Phase::Tweens);
    Raise(Phase::Animators);
    world->LateUpdate();
    Raise(Phase::CameraRigs);
    world->LastUpdate();
    Raise(Phase::Layout);
    Raise(Phase::Drawing);
    scheduler.RunEndOfFrameWaits();
    world->DestroyGoing();
}

void Runtime::RunPhysics() {
    while (clock.TakePhysicsStep()) {
        scheduler.physicsSteps.BeginRound();
        world->StepPhysics();
        scheduler.RunPhysicsWaits();
        Raise(Phase::PhysicsStep);
    }
}

void Runtime::SetTargetFrameRate(int framesPerSecond) {
    if (framesPerSecond < 1) throw ArgumentError("The target frame rate must be above 0.");
    targetFrameRate = framesPerSecond;
}

void Runtime::Run() {
    using Steady = std::chrono::steady_clock;
    Steady::time_point last = Steady::now();
    while (!isQuitting) {
        const bool wasPaused = notices.IsPaused();
        const std::chrono::duration<double> frame(1.0 / targetFrameRate);
        std::this_thread::sleep_until(last + std::chrono::duration_cast<Steady::duration>(frame));
        const Steady::time_point now = Steady::now();
        const double seconds = std::chrono::duration<double>(now - last).count();
        last = now;
        if (wasPaused)
            Step(frame.count());  // no time has gone by for the game
        else
            Step(seconds, std::min(seconds, Clock::longestFrame));
    }
}

}  // namespace platform
