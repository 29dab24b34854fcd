#pragma once

#include "presentation/audio_manager/ColouringAudioPlayer.h"
#include "presentation/audio_manager/SpokenLines.h"

namespace Fenn::Colouring {

// The music, voices and sounds of the colouring-in pages, in the child's language.
class ColouringAudioManager : public AudioManager::ColouringAudioPlayer {
public:
    Task<> Initialize();  // starts the music and loads what is said

    void PlayPageInitClip(int page) { PlayVoice(pageInitAudios, page); }
    void PlayColourClip(int index) { PlayVoice(colorsAudios, index); }
    void PlayColourSelectClip() { PlaySound(colourSelectClip); }
    void PlayPaintFillClip() { PlaySound(paintFillClip); }

private:
    using SpokenLines = AudioManager::SpokenLines;
    using Clips = AudioManager::AudioClips;

    void PlayVoice(const Clips& clips, int index);  // nothing beyond their number
    void PlaySound(const std::shared_ptr<AudioClip>& clip);

    SpokenLines inactivityAudios;
    SpokenLines colourSelectionRequiredAudios;
    SpokenLines colourFillRequiredAudios;
    SpokenLines repeatedColourFillsAudios;
    SpokenLines colorsAudios;    // in the order of the palette
    SpokenLines pageInitAudios;  // in the order of the pages
    std::shared_ptr<AudioClip> backgroundMusic;
    std::shared_ptr<AudioClip> paintFillClip;
    std::shared_ptr<AudioClip> colourSelectClip;

    BOOST_DESCRIBE_CLASS(ColouringAudioManager, (ColouringAudioPlayer), (), (),
                         (inactivityAudios, colourSelectionRequiredAudios, colourFillRequiredAudios,
                          repeatedColourFillsAudios, colorsAudios, pageInitAudios, backgroundMusic,
                          paintFillClip, colourSelectClip))
};

}  // namespace Fenn::Colouring
