#include "activities/tracing/TracingSounds.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::TracingSounds)

namespace Varrow::Tindle::Tracing {

Task<> TracingSounds::Initialise() {
    std::vector<SpokenLines*> more;
    for (ShapeVO& shape : shapeVOs) more.insert(more.end(), {&shape.shapeName, &shape.shapeCompletePayoff});
    co_await Fenn::AudioManager::LoadLines(*this, Lifetime(), std::move(more));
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
    if (vo && isLoaded) audioManager->Play(vo->shapeName.Clip(), AudioType::VO);
}

Task<> TracingSounds::SpeakPayoff(const std::string& shape, CancellationToken token) {
    const ShapeVO* const vo = FindVO(shape);
    if (!vo) return {};
    return audioManager->PlayAsync(vo->shapeCompletePayoff.Clip(), AudioType::VO, std::move(token), 1);
}

}  // namespace Varrow::Tindle::Tracing
