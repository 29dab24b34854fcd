#pragma once

#include "activities/tracing/TracingSounds.h"

namespace Varrow::Tindle::Tracing::Rocket {

class RocketTracingAudioManager : public TracingSounds {
public:
    Task<> Initialise();  // loads what is said, then starts the music

    void Launch() { audioManager->PlayRandom(launchVOClips, AudioType::VO, PlaybackType::ONESHOT); }

    // These end with the clip.
    Task<> PlayIntro() { return Speak(introClips, Lifetime()); }
    Task<> ShapeCompleted(const std::string& shape) { return SpeakPayoff(shape, Lifetime()); }
    Task<> PlayStartInactivity() { return Speak(inactivityStartPromptClips, Lifetime()); }
    Task<> PlayPartialCompletionInactivity() {
        return Speak(inactivityPartialCompletionPromptClips, Lifetime());
    }
    Task<> LaunchIdleVO() { return Speak(launchIdleVOClips, Lifetime()); }

private:
    Voices intros;
    Voices launchVO;
    Voices launchIdleVO;
    Voices inactivityStartPrompts;
    Voices inactivityPartialCompletionPrompts;

    Clips introClips, launchVOClips, launchIdleVOClips;
    Clips inactivityStartPromptClips, inactivityPartialCompletionPromptClips;

    BOOST_DESCRIBE_CLASS(RocketTracingAudioManager, (TracingSounds), (), (),
                         (intros, launchVO, launchIdleVO, inactivityStartPrompts,
                          inactivityPartialCompletionPrompts))
};

}  // namespace Varrow::Tindle::Tracing::Rocket
