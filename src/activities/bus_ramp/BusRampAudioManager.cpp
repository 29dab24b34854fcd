#include "activities/bus_ramp/BusRampAudioManager.h"

#include <boost/describe/enum_to_string.hpp>

#include "platform/tasks/Waits.h"

PLATFORM_REGISTER(Varrow::Tindle::BusRamp::WheelAudioData)
PLATFORM_REGISTER(Varrow::Tindle::BusRamp::BusRampAudioManager)
PLATFORM_REGISTER(Varrow::Tindle::BusRamp::AnimatorTriggerSetterEnumInput)

namespace Varrow::Tindle::BusRamp {

using Fenn::AudioManager::LocalisedVOLoader;

Task<> BusRampAudioManager::Initialisation(CancellationToken token) {
    const auto intro = LocalisedVOLoader::LoadAudioFileAsync(introVO, token);
    const auto placeWheels = LocalisedVOLoader::LoadAudioFileAsync(placeWheelsVO, token);
    const auto busTapTimeout = LocalisedVOLoader::LoadAudioFileAsync(busTapTimeoutVO, token);
    const auto restarts = LocalisedVOLoader::LoadAudioFilesAsync(restartClip, token);
    introClip = co_await intro;
    placeWheelsClip = co_await placeWheels;
    busTapTimeoutClip = co_await busTapTimeout;
    restartClips = co_await restarts;
    busReturnedToTableClips = co_await LocalisedVOLoader::LoadAudioFilesAsync(busReturnedToTableVO, token);
    for (const WheelAudioData& wheel : wheelSelectionAudioMap)
        wheelSelectionAudioClipMap.push_back(
            {co_await LocalisedVOLoader::LoadAudioFileAsync(wheel.VO, token), wheel.wheelShape});
    token.ThrowIfCancelled();
    audioManager->Play(music, AudioType::MUSIC, PlaybackType::LOOP);
    Detach(PlayIntro(token));
}

Task<> BusRampAudioManager::PlayIntro(CancellationToken token) {
    co_await audioManager->PlayAsync(introClip, AudioType::VO, PlaybackType::ONESHOT);
    co_await Delay(afterIntroDelaySeconds, token);
    audioManager->Play(placeWheelsClip, AudioType::VO);
}

void BusRampAudioManager::OnGameRestart(int index) {
    FadeOutWheels();
    if (size_t(index) < restartClips.size()) audioManager->Play(restartClips[index], AudioType::VO);
}

void BusRampAudioManager::OnGameRestarted() {
    if (didRestart && !busReturnedToTableClips.empty())
        audioManager->PlayRandom(busReturnedToTableClips, AudioType::VO, PlaybackType::ONESHOT);
    didRestart = true;
}

void BusRampAudioManager::OnWheelsSelected(WheelShape shape) {
    const auto line = std::ranges::find(wheelSelectionAudioClipMap, shape, &WheelAudioClipData::wheelShape);
    wheelSelectionSound.Stop();
    if (line != wheelSelectionAudioClipMap.end() && line->VO)
        wheelSelectionSound = audioManager->Play(line->VO, AudioType::VO);
}

void BusRampAudioManager::OnBusPressed(WheelShape shape) {
    fadeOutWheels = false;
    wheelSounds = audioManager->Play(IsRound(shape) ? roundWheelClip : polyWheelClip, AudioType::SFX);
}

void BusRampAudioManager::OnBusDragged(WheelShape shape) {
    if (dragSound.IsPlaying())
        dragSound.SetVolume(1);
    else
        dragSound = audioManager->Play(IsRound(shape) ? dragSoundRound : dragSoundPolygon, AudioType::SFX);
}

void BusRampAudioManager::OnUpdate() {
    const float step = The<Clock>().Delta();
    if (fadeOutWheels && wheelSounds) wheelSounds.SetVolume(std::max(wheelSounds.Volume() - step, 0.0f));
    if (!dragSound) return;
    dragSound.SetVolume(std::max(dragSound.Volume() - step, 0.0f));
    if (dragSound.Volume() == 0) dragSound.Stop();
}

void AnimatorTriggerSetterEnumInput::SetAnimationTriggerFromWheelShape(WheelShape shape) {
    animator->SetTrigger(boost::describe::enum_to_string(shape, ""));
}

}  // namespace Varrow::Tindle::BusRamp
