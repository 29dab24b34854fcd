#pragma once

#include "activities/tracing/TracingSounds.h"

namespace Varrow::Tindle::Tracing::BathTime {

class BathTimeTracingAudioManager : public TracingSounds {
public:
    Task<> Initialise();  // loads what is said, then starts the music

    // These end with the clip.
    Task<> PlayIntro(CancellationToken token) { return Speak(introClips, std::move(token)); }
    Task<> PlayIntroPrompt(CancellationToken token) { return Speak(introPromptClips, std::move(token)); }
    Task<> ShapeCompletedVO(const std::string& shape) { return SpeakPayoff(shape, Lifetime()); }
    Task<> PlayStartInactivityClip() { return Speak(inactivityStartPromptClips, Lifetime()); }
    Task<> PlayPartialCompletionInactivityClip() {
        return Speak(inactivityPartialCompletionPromptClips, Lifetime());
    }

private:
    Voices intros;
    Voices introPrompts;
    Voices inactivityStartPrompts;
    Voices inactivityPartialCompletionPrompts;

    Clips introClips, introPromptClips;
    Clips inactivityStartPromptClips, inactivityPartialCompletionPromptClips;

    BOOST_DESCRIBE_CLASS(BathTimeTracingAudioManager, (TracingSounds), (), (),
                         (intros, introPrompts, inactivityStartPrompts, inactivityPartialCompletionPrompts))
};

}  // namespace Varrow::Tindle::Tracing::BathTime
