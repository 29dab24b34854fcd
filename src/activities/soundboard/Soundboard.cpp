#include "activities/soundboard/Soundboard.h"

#include <set>

#include "backend/analytics/SendEndEvent.h"
#include "presentation/audio_manager/LocalisedVOLoader.h"

PLATFORM_REGISTER(Varrow::Tindle::SoundboardAudioPlayer)
PLATFORM_REGISTER(Varrow::Tindle::SoundboardEndEventLogger)
PLATFORM_REGISTER(Varrow::Tindle::StageCharacterAudioManager)
PLATFORM_REGISTER(Varrow::Tindle::TrainBackgroundAnimationController)
PLATFORM_REGISTER(Varrow::Tindle::IgnitionKeyToggle)
PLATFORM_REGISTER(Varrow::Tindle::TrainWhistle)
PLATFORM_REGISTER(Varrow::Tindle::MusicButtonManger)

namespace Varrow::Tindle {

using Fenn::AudioManager::LocalisedVOLoader;
using AudioType = Fenn::AudioManager::AudioManager::AudioType;
using PlaybackType = Fenn::AudioManager::AudioManager::PlaybackType;

Task<> SoundboardAudioPlayer::Load() {
    const auto rewards = LocalisedVOLoader::LoadAudioFilesAsync(repeatedInteractionClips, Lifetime());
    const auto intro = LocalisedVOLoader::LoadAudioFilesAsync(introClips, Lifetime());
    repeatedInteractionAudioClips = co_await rewards;
    introAudioClips = co_await intro;
    Lifetime().ThrowIfCancelled();
    PlayIntro();
}

void SoundboardAudioPlayer::PlayIntro() {
    audioManager->PlayRandom(introAudioClips, AudioType::VO, PlaybackType::ONESHOT);
}

void SoundboardAudioPlayer::IncreaseInteractionCount() {
    if (repeatedInteractionAudioClips.empty()) return;
    if (++interactionCount != requiredNumberOfInteractions) return;
    audioManager->PlayRandom(repeatedInteractionAudioClips, AudioType::VO, PlaybackType::ONESHOT);
    interactionCount = 0;
}

void SoundboardEndEventLogger::OnDestroy() {
    const std::set<const void*> sounds(soundPlayerIds.begin(), soundPlayerIds.end());
    const Fenn::Analytic::SoundboardEndEvent record = {
        .Theme = Fenn::Analytic::ThemeViewEventExtension::Value(theme),
        .SoundsPlayed = int32_t(soundPlayerIds.size()),
        .Sounds = int32_t(sounds.size())};
    Detach(Fenn::Analytic::SendEndEvent(analyticServiceFactory, record));
}

Task<> StageCharacterAudioManager::Load() {
    const auto teo = LocalisedVOLoader::LoadAudioFilesAsync(teoVO, Lifetime());
    const auto mira = LocalisedVOLoader::LoadAudioFilesAsync(miraVO, Lifetime());
    const auto garrin = LocalisedVOLoader::LoadAudioFilesAsync(garrinVO, Lifetime());
    const auto bodo = LocalisedVOLoader::LoadAudioFilesAsync(bodoVO, Lifetime());
    teoVOClips = co_await teo;
    miraVOClips = co_await mira;
    garrinVOClips = co_await garrin;
    bodoVOClips = co_await bodo;
    voInitialised = true;
}

void StageCharacterAudioManager::Play(const AudioClips& clips) {
    if (voInitialised) audioManager->PlayRandom(clips, AudioType::VO, PlaybackType::ONESHOT);
}

void TrainBackgroundAnimationController::Ignite() {
    isIgnited = true;
    MoveTo(GetMultiplierForDirection(currentDirection));
}

void TrainBackgroundAnimationController::Stop() {
    isIgnited = false;
    MoveTo(0);
}

void TrainBackgroundAnimationController::SetDirection(Direction direction) {
    currentDirection = direction;
    if (isIgnited) MoveTo(GetMultiplierForDirection(direction));
}

float TrainBackgroundAnimationController::GetMultiplierForDirection(Direction direction) const {
    if (direction == Direction::Forward) return forwardSpeed;
    return direction == Direction::Backward ? backwardSpeed : 0;
}

void TrainBackgroundAnimationController::MoveTo(float multiplier) {
    transition.Kill();
    transition = TweenValue(*this, animator->GetFloat(speedMultiplierParam), multiplier,
                            [this](float speed) { animator->SetFloat(speedMultiplierParam, speed); },
                            {.seconds = transitionDuration, .curve = transitionCurve});
}

void MusicButtonManger::onButtonToggled(bool) {
    animator->SetBool("IsMusicPlaying",
                      std::ranges::any_of(musicToggles, [](const auto& toggle) { return toggle->IsOn(); }));
}

}  // namespace Varrow::Tindle
