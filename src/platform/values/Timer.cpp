/*
 * Runs each start as a detached task, which shares the signal with the timer and ends once its own
 * source is cancelled.
 */
#include "platform/values/Timer.h"

#include "platform/tasks/Waits.h"

namespace platform {

static Task<> Tick(std::shared_ptr<Signal<>> ticked, std::shared_ptr<CancellationSource> run, double seconds,
                   Timer::Repeat repeat) {
    const CancellationToken token = run->Token();
    do {
        co_await Delay(seconds, token, TimeKind::Unscaled);
        // Comes before the tick, so that listeners find the timer stopped and can start it anew.
        if (repeat == Timer::Repeat::Once) run->Cancel();
        ticked->Raise();
    } while (!token.IsCancelled());
}

void Timer::Start(double seconds, Repeat repeat) {
    Stop();
    run = std::make_shared<CancellationSource>();
    Detach(Tick(ticked, run, seconds, repeat));
}

void Timer::Stop() {
    if (run) run->Cancel();
}

}  // namespace platform
