#include "platform/frame/Frame.h"

#include <algorithm>
#include <chrono>
#include <thread>

#include "platform/assets/Assets.h"
#include "platform/frame/Pace.h"
#include "platform/objects/World.h"
#include "platform/runtime/Rest.h"
#include "platform/tasks/Scheduler.h"
#include "platform/window/Window.h"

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

// Without a limit the display sets the pace.
static double FrameSeconds(double beat) {
    const int rate = The<Clock>().TargetFrameRate();
    const double frame = rate != Clock::unlimited ? 1.0 / rate : beat > 0 ? beat : 1.0 / 60;
    return std::max(frame, The<Rest>().Frame());
}

void Frame::Run() {
    using Steady = std::chrono::steady_clock;
    using Seconds = std::chrono::duration<double>;
    const auto now = [] { return Seconds(Steady::now().time_since_epoch()).count(); };
    const Notices& notices = The<Notices>();
    Clock& clock = The<Clock>();
    Pace pace(now() - FrameSeconds(0));  // the first frame is due at once
    while (!notices.IsQuitting()) {
        const bool wasPaused = notices.IsPaused();
        const double beat = clock.TakeBeat();
        const double frame = FrameSeconds(beat);
        const double wait = pace.EndFrame(now(), frame, beat);
        if (wait > 0 && The<Rest>().Frame() > 0)
            Window::WaitForEvent(wait);
        else if (wait > 0)
            std::this_thread::sleep_for(Seconds(wait));
        const double seconds = pace.BeginFrame(now());
        if (wasPaused)
            Step(frame);  // no time has gone by for the game
        else
            Step(seconds, std::min(seconds, Clock::longestFrame));
    }
}

}  // namespace platform
