#pragma once

#include "menu/main_menu/MainMenuConfig.h"
#include "presentation/audio/AudioService.h"

namespace Varrow::Tindle::UI::MainMenu {

// The menu's music, its greeting and the names of its categories.
class MainMenuAudioController : public Behaviour {
public:
    void PlayRandomOpeningAudio();
    void PlayMusic();  // goes on where it plays already

    // A line that still plays is heard to its end when the same category is picked again.
    void PlayCategoryAudio(const std::string& categoryTag, const std::string& openedCategoryTag);
    void PlayButtonClickSfx();
    void StopSpeaking();
    void StopAllAudio();

private:
    using AudioPlayTokenPointer = Olm_Core::Audio::AudioPlayTokenPointer;

    void Stop(AudioPlayTokenPointer& token);

    Service<Olm_Core::Audio::LocalizedAudioService> _audioService;
    std::shared_ptr<MainMenuConfig> _mainMenuConfig;
    AudioPlayTokenPointer _backgroundMusicToken;
    AudioPlayTokenPointer _backgroundVOToken;
    AudioPlayTokenPointer _categoryVOToken;

    BOOST_DESCRIBE_CLASS(MainMenuAudioController, (Behaviour), (), (), (_audioService, _mainMenuConfig))
};

}  // namespace Varrow::Tindle::UI::MainMenu
