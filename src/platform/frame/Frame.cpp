#include "platform/frame/Frame.h"

#include <algorithm>
#include <chrono>
#include <thread>

#include "platform/assets/Assets.h"
#include "platform/objects/World.h"
#include "platform/tasks/Scheduler.h"

namespace platform {

Frame::Frame(RuntimeSetup setup) : runtime(std::move(setup)) {
    // The first made go last, and use nothing that goes before them.
    The<Scheduler>();
    The<Assets>();
    World& world = The<World>();

    Notices& notices = The<Notices>();
    notices.FocusChanged().Add(
        [&world](bool focused) { world.TellAll("OnFocus", [=](Behaviour& b) { b.OnFocus(focused); }); });
    notices.PauseChanged().Add(
        [&world](bool paused) { world.TellAll("OnPause", [=](Behaviour& b) { b.OnPause(paused); }); });
    notices.Quitting().Add([&world] { world.TellAll("OnQuit", [](Behaviour& b) { b.OnQuit(); }); });
}

Frame::~Frame() {
    The<Notices>().TellQuitting();
    The<World>().End();
    // Those who still wait hold objects and services; both may use the singles to the last.
    The<Scheduler>().TakeDownAll();
}

void Frame::Step(double seconds, double scaledSeconds) {
    Clock& clock = The<Clock>();
    Notices& notices = The<Notices>();
    Phases& phases = The<Phases>();
    Scheduler& scheduler = The<Scheduler>();
    World& world = The<World>();

    if (notices.IsPaused()) {
        clock.Pause(seconds);
        return phases.Raise(Phase::Events);
    }
    clock.Begin(seconds, scaledSeconds);
    scheduler.BeginFrame();
    notices.TellOrientation();
    phases.Raise(Phase::Events);
    while (clock.TakePhysicsStep()) {
        scheduler.physicsSteps.BeginRound();
        world.StepPhysics();
        scheduler.RunPhysicsWaits();
        phases.Raise(Phase::PhysicsStep);
    }
    world.StartPending();
    world.Update();
    scheduler.RunTasks();
    phases.Raise(Phase::Tweens);
    phases.Raise(Phase::Animators);
    world.LateUpdate();
    phases.Raise(Phase::CameraRigs);
    world.LastUpdate();
    phases.Raise(Phase::Layout);
    phases.Raise(Phase::Drawing);
    scheduler.RunEndOfFrameWaits();
    world.DestroyGoing();
}

void Frame::Run() {
    using Steady = std::chrono::steady_clock;
    const Notices& notices = The<Notices>();
    Steady::time_point last = Steady::now();
    while (!notices.IsQuitting()) {
        const bool wasPaused = notices.IsPaused();
        const std::chrono::duration<double> frame(1.0 / The<Clock>().TargetFrameRate());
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
