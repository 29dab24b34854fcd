/*
 * Holds the player at one x and slides it to the height of the lane last tapped. A tap only
 * changes targetPos, and OnUpdate moves towards it while isMoving is set, so a tap before the
 * start takes effect once the run begins. Items met and changes of the running state go out as
 * signals; RunnerParticles follows the latter.
 */
#include "activities/lane_runner/EndlessRunnerPlayer.h"

PLATFORM_REGISTER(Fenn::EndlessRunner::EndlessRunnerPlayer)
PLATFORM_REGISTER(Fenn::EndlessRunner::RunnerParticles)

namespace Fenn::EndlessRunner {

void EndlessRunnerPlayer::OnWake() {
    // Derived from the camera's view, so that the player keeps its share of the screen width on
    // different screens.
    const float x = Camera::Main()->ViewportToWorld({playerScreenPosX, 0.5f}).x;
    targetPos = {x, Place().Position().y, Place().Position().z};
    Place().SetPosition(targetPos);
    StopRunning();
}

void EndlessRunnerPlayer::OnEnable() {
    HearWhileEnabled(laneInput->LaneTapped(), &EndlessRunnerPlayer::OnLaneTapped);
}

void EndlessRunnerPlayer::SetMoving(bool moves) {
    animator->SetBool("Running", moves);
    isMoving = moves;
    isRunning.Raise(moves);
}

void EndlessRunnerPlayer::OnLaneTapped(const std::string& lane) {
    if (lane == "top")
        targetPos.y = topLanePos;
    else if (lane == "mid")
        targetPos.y = midLanePos;
    else if (lane == "bot")
        targetPos.y = botLanePos;
    else
        Log::Error("Unexpected lane " + lane);
}

void EndlessRunnerPlayer::OnUpdate() {
    if (!isMoving) return;
    Place().SetPosition(MoveTowards(Place().Position(), targetPos, speed * The<Clock>().Delta()));
}

void EndlessRunnerPlayer::OnTriggerEnter(Collider& other) {
    if (const auto item = other.Object().Find<EndlessRunnerItem>()) itemCollected.Raise(*item);
}

void RunnerParticles::ToggleParticles(bool isRunning) {
    particleEffect->SetEmitting(isRunning);
    if (isRunning) particleEffect->Play();
}

}  // namespace Fenn::EndlessRunner
