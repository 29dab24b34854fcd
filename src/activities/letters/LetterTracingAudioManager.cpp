#include "activities/letters/LetterTracingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Letter::LetterTracingAudioManager)

namespace Varrow::Tindle::Tracing::Letter {

using Fenn::AudioManager::LocalisedVOLoader;
using AudioType = Fenn::AudioManager::AudioManager::AudioType;
using PlaybackType = Fenn::AudioManager::AudioManager::PlaybackType;

Task<> LetterTracingAudioManager::Initialise() {
    Voices names, payoffs;
    for (const ShapeVO& shape : shapeVOs) {
        names.push_back(shape.shapeName);
        payoffs.push_back(shape.shapeCompletePayoff);
    }
    std::vector<Task<Clips>> loads;
    for (const Voices* voices : {&intros, &introPrompts, &names, &sameLetterIdles, &payoffs,
                                 &inactivityStartPrompts, &letterCompletedCelebrations})
        loads.push_back(LocalisedVOLoader::LoadAudioFilesAsync(*voices, Lifetime()));
    const std::vector<Clips> loaded = co_await WhenAll(std::move(loads));
    Lifetime().ThrowIfCancelled();

    introClips = loaded[0];
    introPromptClips = loaded[1];
    sameLetterIdleClips = loaded[3];
    inactivityStartPromptClips = loaded[5];
    letterCompletedCelebrationVOClips = loaded[6];
    for (size_t i = 0; i < shapeVOs.size(); ++i) {
        shapeVOs[i].shapeNameClip = loaded[2][i];
        shapeVOs[i].shapeCompletePayoffClip = loaded[4][i];
    }
    audioManager->Play(backgroundMusic, AudioType::MUSIC, PlaybackType::LOOP);
}

void LetterTracingAudioManager::OnUpdate() { pathProgressPlayDelta += The<Clock>().Delta(); }

void LetterTracingAudioManager::OnPathProgress() {
    if (pathProgressPlayDelta < pathProgressPlayRate) return;
    pathProgressPlayDelta = 0;
    if (pathProgress) audioManager->Play(pathProgress, AudioType::SFX);
}

void LetterTracingAudioManager::PathCompleted(int pathIndex) {
    if (!pathComplete.empty())
        audioManager->Play(pathComplete[size_t(pathIndex) % pathComplete.size()], AudioType::SFX);
}

void LetterTracingAudioManager::PathFailed() { audioManager->Play(pathFailed, AudioType::SFX); }

Task<> LetterTracingAudioManager::Speak(const Clips& clips, CancellationToken token) {
    return audioManager->PlayRandomAsync(clips, AudioType::VO, std::move(token));
}

Task<> LetterTracingAudioManager::PlayRandomIntroClip(CancellationToken token) {
    return Speak(introClips, std::move(token));
}

Task<> LetterTracingAudioManager::PlayRandomIntroPrompt(CancellationToken token) {
    return Speak(introPromptClips, std::move(token));
}

Task<> LetterTracingAudioManager::PlayInactivity() { return Speak(sameLetterIdleClips, Lifetime()); }

Task<> LetterTracingAudioManager::PlayStartInactivity() {
    return Speak(inactivityStartPromptClips, Lifetime());
}

const LetterTracingAudioManager::ShapeVO* LetterTracingAudioManager::FindVO(const std::string& shape) const {
    const auto found = std::ranges::find(shapeVOs, shape, &ShapeVO::shape);
    return found == shapeVOs.end() ? nullptr : &*found;
}

void LetterTracingAudioManager::ShapePicked(const std::string& shape) {
    if (const ShapeVO* const vo = FindVO(shape)) audioManager->Play(vo->shapeNameClip, AudioType::VO);
}

Task<> LetterTracingAudioManager::ShapeCompletedVO(std::string shape, CancellationToken token) {
    co_await Speak(letterCompletedCelebrationVOClips, token);
    if (const ShapeVO* const vo = FindVO(shape))
        co_await audioManager->PlayAsync(vo->shapeCompletePayoffClip, AudioType::VO, token, 1);
}

}  // namespace Varrow::Tindle::Tracing::Letter
