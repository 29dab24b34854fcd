#include "activities/train_map/TrainTracingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Train::TrainTracingAudioManager)

namespace Varrow::Tindle::Tracing::Train {

void TrainTracingAudioManager::OnEnable() {
    HearWhileEnabled(dragSampler->OnDragEnded(), &TrainTracingAudioManager::DragFinished);
}

void TrainTracingAudioManager::PlayProgress() {
    if (!vehicleSource)
        vehicleSource = audioManager->Play(pathProgress, AudioType::SFX, PlaybackType::LOOP);
    else if (!vehicleSource.IsPlaying())
        vehicleSource.Play();
}

void TrainTracingAudioManager::PathFailed() {
    vehicleSource.Stop();
    TracingSounds::PathFailed();
}

void TrainTracingAudioManager::PathCompleted(int pathID, bool isLast) {
    if (pathComplete.empty()) return;
    TracingSounds::PathCompleted(pathID);
    if (pathCompleteVO.clips.empty() || pathCompleteSource.IsPlaying()) return;

    pathInProgressSource.Stop();
    pathCompleteSource = audioManager->PlayRandom(pathCompleteVO, AudioType::VO, PlaybackType::ONESHOT);
    if (pathCompleteSource && !isLast) Detach(PlayPathInProgress(int(pathCompleteSource.Clip()->Length())));
}

Task<> TrainTracingAudioManager::PlayPathInProgress(int lastPathCompleteClipTime) {
    co_await Delay(lastPathCompleteClipTime + delayPathInProgressToPlay, Lifetime(), TimeKind::Real);
    if (pathInProgressSource.IsPlaying()) co_return;
    pathInProgressSource = audioManager->PlayRandom(pathInProgressVO, AudioType::VO, PlaybackType::ONESHOT);
}

Task<> TrainTracingAudioManager::ShapeCompletedVO(std::string shape, CancellationToken token) {
    co_await Speak(tracingCompletedCelebrations, token);
    co_await SpeakPayoff(shape, token);
}

}  // namespace Varrow::Tindle::Tracing::Train
