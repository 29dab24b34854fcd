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

void TracingSounds::OnPathProgress(float share) {
    if (pathProgressPlayDelta < pathProgressPlayRate) return;
    pathProgressPlayDelta = 0;
    if (pathProgress) PlayProgress(share);
}

void TracingSounds::PlayProgress(float share) {
    constexpr std::array scale = {0, 2, 4, 5, 7, 9, 11, 12};  // semitones
    constexpr float volume = 0.5f;
    const size_t note = std::min(size_t(share * scale.size()), scale.size() - 1);
    if (std::exchange(lastNote, note) == note) return;
    audioManager->Play(pathProgress, AudioType::SFX, PlaybackType::ONESHOT, volume)
        .SetPitch(std::exp2(float(scale[note]) / 12));
}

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

Task<> TracingSounds::NameShape(std::string shape, CancellationToken token) {
    if (!isLoaded) co_return;
    co_await audioManager->WaitForSilence(token);
    if (const ShapeVO* const vo = FindVO(shape))
        co_await audioManager->PlayAsync(vo->shapeName.Clip(), AudioType::VO, token, 1);
}

Task<> TracingSounds::SpeakPayoff(const std::string& shape, CancellationToken token) {
    const ShapeVO* const vo = FindVO(shape);
    if (!vo) return {};
    return audioManager->PlayAsync(vo->shapeCompletePayoff.Clip(), AudioType::VO, std::move(token), 1);
}

Task<> TracingSounds::PraiseShape(const std::string& shape, CancellationToken token) {
    const ShapeVO* const vo = FindVO(shape);
    return vo ? audioManager->Praise(vo->shapeCompletePayoff, std::move(token)) : Task<>();
}

}  // namespace Varrow::Tindle::Tracing
