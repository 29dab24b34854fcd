/*
 * Chooses the voice prompt that suits the state of a colouring page, and restarts the inactivity
 * count whenever the child gets a step further. Selecting a colour sets a flag and filling clears
 * it; the later prompts depend on that flag. The base class calls in through OnInactivity.
 */
#include "presentation/audio_manager/ColouringAudioPlayer.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::AudioManager::ColouringAudioPlayer)

namespace Fenn::AudioManager {

void ColouringAudioPlayer::Reset() {
    colourSelected = false;
    playedInactivityVO = false;
    CountAnew();
}

void ColouringAudioPlayer::OnColourSelected() {
    colourSelected = true;
    CountAnew();
}

void ColouringAudioPlayer::OnColourFilled() {
    colourSelected = false;
    CountAnew();
}

void ColouringAudioPlayer::IncreaseColourFillCount() {
    // With 3 required, two calls return here and the third plays praise and starts again from 0.
    if (++colourFillsCount != requiredNumberOfColourFills) return;
    PlayRandomClip(repeatedColourFillsAudioClips);
    colourFillsCount = 0;
}

void ColouringAudioPlayer::PlayAudioClip() {
    // The exchange gives the old value, so the first call after Reset plays the general prompt and
    // later ones the specific prompts.
    if (!std::exchange(playedInactivityVO, true))
        PlayRandomClip(inactivityAudioClips);
    else
        PlayRandomClip(colourSelected ? colourFillRequiredAudioClips : colourSelectionRequiredAudioClips);
}

void ColouringAudioPlayer::PlayStrokeDraw() {
    // There is room for one lease, so the running loop is given back before another begins.
    StopStrokeDraw();
    if (!audioManager) return;
    strokeVfx = audioManager->Play(strokeDrawAudioClip, AudioManager::AudioType::SFX,
                                   AudioManager::PlaybackType::LOOP);
}

}  // namespace Fenn::AudioManager
