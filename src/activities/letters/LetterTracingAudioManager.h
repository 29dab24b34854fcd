#pragma once

#include "engines/tracing/PathTracer.h"
#include "presentation/audio_manager/AudioManager.h"
#include "presentation/audio_manager/LocalisedVOLoader.h"

namespace Varrow::Tindle::Tracing::Letter {

// The voice and the sounds of the letters.
class LetterTracingAudioManager : public Behaviour, public Fenn::TraceCore::ITraceAudioManager {
public:
    void OnUpdate() override;

    Task<> Initialise();  // loads what is said, then starts the music

    void OnPathProgress() override;
    void PathCompleted(int pathIndex) override;
    void PathFailed() override;

    // These end with the clip.
    Task<> PlayRandomIntroClip(CancellationToken token);
    Task<> PlayRandomIntroPrompt(CancellationToken token);
    Task<> ShapeCompletedVO(std::string shape, CancellationToken token);
    Task<> PlayInactivity();       // while the same letter goes on
    Task<> PlayStartInactivity();  // with a letter that was just picked

    void ShapePicked(const std::string& shape);

private:
    using Voices = Fenn::AudioManager::LocalisedVOLoader::References;
    using Clips = Fenn::AudioManager::AudioClips;
    using ShapeVO = Fenn::TraceCore::VO::ShapeVO;

    Task<> Speak(const Clips& clips, CancellationToken token);
    const ShapeVO* FindVO(const std::string& shape) const;  // in exactly this case

    std::shared_ptr<AudioClip> backgroundMusic;
    Voices intros;
    Voices introPrompts;
    Voices letterCompletedCelebrations;
    Voices sameLetterIdles;
    Voices inactivityStartPrompts;
    std::vector<ShapeVO> shapeVOs;
    std::shared_ptr<AudioClip> pathProgress;
    float pathProgressPlayRate = 0.05f;  // seconds between two of them at least
    Clips pathComplete;                  // by stroke, and round again
    std::shared_ptr<AudioClip> pathFailed;
    Service<Fenn::AudioManager::AudioManager> audioManager;

    Clips introClips, introPromptClips, letterCompletedCelebrationVOClips;
    Clips sameLetterIdleClips, inactivityStartPromptClips;
    float pathProgressPlayDelta = 0;  // seconds since the last one

    BOOST_DESCRIBE_CLASS(LetterTracingAudioManager, (Behaviour), (), (),
                         (backgroundMusic, intros, introPrompts, letterCompletedCelebrations, sameLetterIdles,
                          inactivityStartPrompts, shapeVOs, pathProgress, pathProgressPlayRate, pathComplete,
                          pathFailed, audioManager))
};

}  // namespace Varrow::Tindle::Tracing::Letter
