#pragma once

#include "activities/tracing/TracingSounds.h"

namespace Varrow::Tindle::Tracing::Letter {

// The voice and the sounds of the letters.
class LetterTracingAudioManager : public TracingSounds {
public:
    Task<> Initialise();  // loads what is said, then starts the music

    // These end with the clip.
    Task<> PlayRandomIntroClip(CancellationToken token) { return Speak(introClips, std::move(token)); }
    Task<> PlayRandomIntroPrompt(CancellationToken token) {
        return Speak(introPromptClips, std::move(token));
    }
    Task<> ShapeCompletedVO(std::string shape, CancellationToken token);
    Task<> PlayInactivity() { return Speak(sameLetterIdleClips, Lifetime()); }  // the same letter goes on
    Task<> PlayStartInactivity() { return Speak(inactivityStartPromptClips, Lifetime()); }  // just picked

private:
    Voices intros;
    Voices introPrompts;
    Voices letterCompletedCelebrations;
    Voices sameLetterIdles;
    Voices inactivityStartPrompts;

    Clips introClips, introPromptClips, letterCompletedCelebrationVOClips;
    Clips sameLetterIdleClips, inactivityStartPromptClips;

    BOOST_DESCRIBE_CLASS(LetterTracingAudioManager, (TracingSounds), (), (),
                         (intros, introPrompts, letterCompletedCelebrations, sameLetterIdles,
                          inactivityStartPrompts))
};

}  // namespace Varrow::Tindle::Tracing::Letter
