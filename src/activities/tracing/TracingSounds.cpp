#include "activities/tracing/TracingSounds.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::TracingSounds)

namespace Varrow::Tindle::Tracing {

Task<> TracingSounds::Load(std::vector<Lines> lines) {
    Voices names, payoffs;
    for (const ShapeVO& shape : shapeVOs) {
        names.push_back(shape.shapeName);
        payoffs.push_back(shape.shapeCompletePayoff);
    }
    Clips nameClips, payoffClips;
    lines.push_back({names, &nameClips});
    lines.push_back({payoffs, &payoffClips});

    std::vector<Task<Clips>> loads;
    for (const Lines& some : lines)
        loads.push_back(Fenn::AudioManager::LocalisedVOLoader::LoadAudioFilesAsync(some.voices, Lifetime()));
    const std::vector<Clips> loaded = co_await WhenAll(std::move(loads));
    Lifetime().ThrowIfCancelled();

    for (size_t i = 0; i < lines.size(); ++i) *lines[i].clips = loaded[i];
    for (size_t i = 0; i < shapeVOs.size(); ++i) {
        shapeVOs[i].shapeNameClip = nameClips[i];
        shapeVOs[i].shapeCompletePayoffClip = payoffClips[i];
    }
    isLoaded = true;
    audioManager->Play(backgroundMusic, AudioType::MUSIC, PlaybackType::LOOP);
}

void TracingSounds::OnPathProgress() {
    if (pathProgressPlayDelta < pathProgressPlayRate) return;
    pathProgressPlayDelta = 0;
    if (pathProgress) PlayProgress();
}

void TracingSounds::PlayProgress() { audioManager->Play(pathProgress, AudioType::SFX); }

void TracingSounds::PathCompleted(int pathIndex) {
    if (!pathComplete.empty())
        audioManager->Play(pathComplete[size_t(pathIndex) % pathComplete.size()], AudioType::SFX);
}

void TracingSounds::PathFailed() { audioManager->Play(pathFailed, AudioType::SFX); }

Task<> TracingSounds::Speak(const Clips& clips, CancellationToken token) {
    return audioManager->PlayRandomAsync(clips, AudioType::VO, std::move(token));
}

const TracingSounds::ShapeVO* TracingSounds::FindVO(const std::string& shape) const {
    const auto found = std::ranges::find(shapeVOs, shape, &ShapeVO::shape);
    return found == shapeVOs.end() ? nullptr : &*found;
}

void TracingSounds::ShapePicked(const std::string& shape) {
    const ShapeVO* const vo = FindVO(shape);
    if (vo && isLoaded) audioManager->Play(vo->shapeNameClip, AudioType::VO);
}

Task<> TracingSounds::SpeakPayoff(const std::string& shape, CancellationToken token) {
    const ShapeVO* const vo = FindVO(shape);
    if (!vo) return {};
    return audioManager->PlayAsync(vo->shapeCompletePayoffClip, AudioType::VO, std::move(token), 1);
}

}  // namespace Varrow::Tindle::Tracing
