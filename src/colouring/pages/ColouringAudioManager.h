#pragma once

#include "presentation/audio_manager/ColouringAudioPlayer.h"
#include "presentation/audio_manager/LocalisedVOLoader.h"

namespace Fenn::Colouring {

// The music, voices and sounds of the colouring-in pages, in the child's language.
class ColouringAudioManager : public AudioManager::ColouringAudioPlayer {
public:
    Task<> Initialize();  // starts the music and loads what is said

    void PlayPageInitClip(int page) { PlayVoice(pageInitAudioClips, page); }
    void PlayColourClip(int index) { PlayVoice(colorsAudioClips, index); }
    void PlayColourSelectClip() { PlaySound(colourSelectClip); }
    void PlayPaintFillClip() { PlaySound(paintFillClip); }

private:
    using Voices = AudioManager::LocalisedVOLoader::References;
    using Clips = AudioManager::AudioClips;

    void PlayVoice(const Clips& clips, int index);  // nothing beyond their number
    void PlaySound(const std::shared_ptr<AudioClip>& clip);

    Voices inactivityAudios;
    Voices colourSelectionRequiredAudios;
    Voices colourFillRequiredAudios;
    Voices repeatedColourFillsAudios;
    Voices colorsAudios;    // in the order of the palette
    Voices pageInitAudios;  // in the order of the pages
    std::shared_ptr<AudioClip> backgroundMusic;
    std::shared_ptr<AudioClip> paintFillClip;
    std::shared_ptr<AudioClip> colourSelectClip;

    Clips colorsAudioClips, pageInitAudioClips;

    BOOST_DESCRIBE_CLASS(ColouringAudioManager, (ColouringAudioPlayer), (), (),
                         (inactivityAudios, colourSelectionRequiredAudios, colourFillRequiredAudios,
                          repeatedColourFillsAudios, colorsAudios, pageInitAudios, backgroundMusic,
                          paintFillClip, colourSelectClip))
};

}  // namespace Fenn::Colouring
