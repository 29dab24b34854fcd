#pragma once

#include "presentation/audio_manager/AudioManager.h"

namespace Fenn::LetterTracing {

// Speaks and sounds for letters that are traced, without a tracer of its own: scene events tell it.
class TracingAudioManager : public Behaviour {
public:
    void OnUpdate() override;

    void OnPathProgress();
    void PathCompleted(int pathID);
    void PathFailed() { Tell(pathFailed); }
    void LetterPicked(std::string letter);
    Task<> LetterCompleted(std::string letter);

    Task<> PlayIntroClips();
    void PlaySecondaryClips() { PlayRandomClip(secondaryIntroClips); }

private:
    using Clip = std::shared_ptr<AudioClip>;

    void Tell(const Clip& clip);
    void Queue(const Clip& clip);
    void PlayRandomClip(const AudioManager::AudioClips& clips);
    Clip NameOfLetter(const std::string& letter) const;

    Service<AudioManager::AudioManager> audioManager;
    AudioManager::AudioClips introClips;
    AudioManager::AudioClips secondaryIntroClips;
    Clip pathProgress;
    AudioManager::AudioClips pathComplete;  // by stroke
    Clip pathFailed;
    Clip letterPicked;
    Clip letterCompleted;
    AudioManager::AudioClips letterCompletedRandomVO;
    AudioManager::AudioClips noNewLetterIdleClips;
    int32_t noNewLetterIdleTimeout = 4;    // seconds
    float letterDelay = 0;                 // times 0.35 seconds
    AudioManager::AudioClips letterNames;  // "a" first

    double lastActivityTime = 0;
    bool didTraceLetter = false;
    std::string currentLetter;

    BOOST_DESCRIBE_CLASS(TracingAudioManager, (Behaviour),
                         (OnPathProgress, PathCompleted, PathFailed, LetterPicked, LetterCompleted,
                          PlayIntroClips, PlaySecondaryClips),
                         (),
                         (audioManager, introClips, secondaryIntroClips, pathProgress, pathComplete,
                          pathFailed, letterPicked, letterCompleted, letterCompletedRandomVO,
                          noNewLetterIdleClips, noNewLetterIdleTimeout, letterDelay, letterNames))
};

}  // namespace Fenn::LetterTracing
