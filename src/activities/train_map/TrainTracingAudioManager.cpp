/*
 * Gives the train its running noise and its voices. Progress along a track keeps a looped sound
 * going, which the end of a drag or a failed path stops; a completed track brings praise and,
 * after a pause, a line for the way on.
 */
#include "activities/train_map/TrainTracingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Train::TrainTracingAudioManager)

namespace Varrow::Tindle::Tracing::Train {

void TrainTracingAudioManager::OnEnable() {
    HearWhileEnabled(dragSampler->OnDragEnded(), &TrainTracingAudioManager::DragFinished);
}

void TrainTracingAudioManager::PlayProgress(float) {
    // The loop is requested from the manager while there is no lease; a lease that has merely
    // stopped is started again.
    if (!vehicleSource)
        vehicleSource = audioManager->Play(pathProgress, AudioType::SFX, PlaybackType::LOOP);
    else if (!vehicleSource.IsPlaying())
        vehicleSource.Play();
}

void TrainTracingAudioManager::PathFailed() {
    vehicleSource.Stop();
    TracingSounds::PathFailed();
}

// The last track is praised with the whole map.
void TrainTracingAudioManager::PathCompleted(int pathID, bool isLast) {
    // Comes before the early returns, so that a line still waiting from the track before is
    // dropped even when no praise follows.
    onTheWay.Cancel();
    if (pathComplete.empty()) return;
    TracingSounds::PathCompleted(pathID);
    if (isLast || pathCompleteVO.clips.empty() || pathCompleteSource.IsPlaying()) return;

    pathInProgressSource.Stop();
    pathCompleteSource = audioManager->PlayRandom(pathCompleteVO, AudioType::VO, PlaybackType::ONESHOT);
    onTheWay = CancellationSource({Lifetime()});
    Detach(PlayPathInProgress(onTheWay.Token()));
}

Task<> TrainTracingAudioManager::PlayPathInProgress(CancellationToken token) {
    co_await audioManager->WaitForSilence(token);
    co_await Delay(delayPathInProgressToPlay, token);
    // Asked twice, since another voice may have begun during the delay.
    co_await audioManager->WaitForSilence(token);
    pathInProgressSource = audioManager->PlayRandom(pathInProgressVO, AudioType::VO, PlaybackType::ONESHOT);
}

Task<> TrainTracingAudioManager::ShapeCompletedVO(std::string shape, CancellationToken token) {
    co_await audioManager->Praise(tracingCompletedCelebrations, token);
    co_await SpeakPayoff(shape, token);
}

}  // namespace Varrow::Tindle::Tracing::Train
