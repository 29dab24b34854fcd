/*
 * Plays the menu's sounds through the audio service and keeps a token for the music, the greeting
 * and the category line, so that these can be stopped later. A category tap clicks first and then
 * speaks its line, after silencing the greeting and the line before it. Button clicks keep no
 * token.
 */
#include "menu/main_menu/MainMenuAudioController.h"

#include "app/services/AudioAliases.h"
#include "app/services/AudioServiceExtensions.h"

PLATFORM_REGISTER(Varrow::Tindle::UI::MainMenu::MainMenuAudioController)

namespace Varrow::Tindle::UI::MainMenu {

using Utils::AudioServiceExtensions::PlayRandom;

static bool IsPlaying(const Olm_Core::Audio::AudioPlayTokenPointer& token) {
    return token && token->IsValid();
}

void MainMenuAudioController::PlayRandomOpeningAudio() {
    _backgroundVOToken = PlayRandom(*_audioService, _mainMenuConfig->OpeningAudioDatas());
}

void MainMenuAudioController::PlayMusic() {
    if (IsPlaying(_backgroundMusicToken)) return;
    constexpr bool isLoop = true;
    _backgroundMusicToken = PlayRandom(*_audioService, _mainMenuConfig->MainMenuMusics(), isLoop);
}

void MainMenuAudioController::PlayButtonClickSfx() {
    _audioService->PlayAudio(Audio::AudioAliases::MainMenu_SFX::Audio_MainMenu_Settings);
}

void MainMenuAudioController::PlayCategoryAudio(const std::string& categoryTag,
                                                const std::string& openedCategoryTag) {
    PlayButtonClickSfx();
    const auto& lines = _mainMenuConfig->OnThemeClickAudioDatas();
    const auto line = std::ranges::find(lines, categoryTag, &ThemeAudioPair::categoryTag);
    // With no line to say it returns before StopSpeaking, so a voice already running goes on.
    if (line == lines.end() || line->audioData.Line().IsEmpty()) return;

    // With "cars" open and speaking, a tap on "boats" cuts the line short, but another tap on
    // "cars" does not.
    if (IsPlaying(_categoryVOToken) && openedCategoryTag == categoryTag) return;
    StopSpeaking();  // one voice at a time
    _categoryVOToken = _audioService->PlayAudio(line->audioData);
}

void MainMenuAudioController::StopSpeaking() {
    Stop(_backgroundVOToken);
    Stop(_categoryVOToken);
}

void MainMenuAudioController::StopAllAudio() {
    StopSpeaking();
    Stop(_backgroundMusicToken);
}

void MainMenuAudioController::Stop(AudioPlayTokenPointer& token) {
    if (IsPlaying(token)) _audioService->StopAudio(token);
    // With the token cleared, a second stop does nothing.
    token = nullptr;
}

}  // namespace Varrow::Tindle::UI::MainMenu
