#include "activities/soundboard/Soundboard.h"

#include <set>

#include "backend/analytics/SendEndEvent.h"

PLATFORM_REGISTER(Varrow::Tindle::SoundboardAudioPlayer)
PLATFORM_REGISTER(Varrow::Tindle::SoundboardEndEventLogger)
PLATFORM_REGISTER(Varrow::Tindle::StageCharacterAudioManager)
PLATFORM_REGISTER(Varrow::Tindle::TrainBackgroundAnimationController)
PLATFORM_REGISTER(Varrow::Tindle::IgnitionKeyToggle)
PLATFORM_REGISTER(Varrow::Tindle::TrainWhistle)
PLATFORM_REGISTER(Varrow::Tindle::MusicButtonManger)

namespace Varrow::Tindle {

using AudioType = Fenn::AudioManager::AudioManager::AudioType;
using PlaybackType = Fenn::AudioManager::AudioManager::PlaybackType;

Task<> SoundboardAudioPlayer::Load() {
    co_await Fenn::AudioManager::LoadLines(*this, Lifetime());
    PlayIntro();
}

void SoundboardAudioPlayer::PlayIntro() {
    audioManager->PlayRandom(introClips, AudioType::VO, PlaybackType::ONESHOT);
}

void SoundboardAudioPlayer::IncreaseInteractionCount() {
    if (repeatedInteractionClips.clips.empty()) return;
    if (++interactionCount != requiredNumberOfInteractions) return;
    audioManager->PlayRandom(repeatedInteractionClips, AudioType::VO, PlaybackType::ONESHOT);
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

void StageCharacterAudioManager::Play(const Fenn::AudioManager::AudioClips& clips) {
    if (!clips.empty()) audioManager->PlayRandom(clips, AudioType::VO, PlaybackType::ONESHOT);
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
