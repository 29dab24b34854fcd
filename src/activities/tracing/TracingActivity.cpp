#include "activities/tracing/TracingActivity.h"

#include "core/app/ActivityRoundCompletedSignal.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::TracingActivity)

namespace Varrow::Tindle::Tracing {

void TracingActivity::OnWake() {
    PathTracer::OnWake();
    const auto isActive = [this] {
        const bool isShapeDone = !PeekPoint();  // there is nothing to help with
        return isShapeDone || IsChildBusy();
    };
    inactivityHandler = std::make_shared<Fenn::Utils::Inactivity::ActionBasedInactivityHandler>(
        isActive, [this] { return TriggerInactivityAudio(); }, inactivityTimeout);
}

void TracingActivity::OnUpdate() {
    inactivityHandler->Tick(The<Clock>().Delta());
    PathTracer::OnUpdate();
}

Task<> TracingActivity::TriggerInactivityAudio() {
    StartTutorial();
    return PlayInactivity();
}

void TracingActivity::EndRound() {
    signalBus->Fire(Fenn::Foundation::Signals::ActivityRoundCompletedSignal());
    StopTutorial();
    inactivityHandler->Stop();
}

}  // namespace Varrow::Tindle::Tracing
