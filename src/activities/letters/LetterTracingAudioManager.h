#pragma once

#include "activities/tracing/TracingSounds.h"

namespace Varrow::Tindle::Tracing::Letter {

// The voice and the sounds of the letters.
class LetterTracingAudioManager : public TracingSounds {
public:
    // These end with the clip.
    Task<> PlayRandomIntroClip(CancellationToken token) { return Speak(intros, std::move(token)); }
    Task<> PlayRandomIntroPrompt(CancellationToken token) { return Speak(introPrompts, std::move(token)); }
    Task<> ShapeCompletedVO(std::string shape, CancellationToken token);
    Task<> PlayInactivity() { return Speak(sameLetterIdles, Lifetime()); }  // the same letter goes on
    Task<> PlayStartInactivity() { return Speak(inactivityStartPrompts, Lifetime()); }  // just picked

private:
    SpokenLines intros;
    SpokenLines introPrompts;
    SpokenLines letterCompletedCelebrations;
    SpokenLines sameLetterIdles;
    SpokenLines inactivityStartPrompts;

    BOOST_DESCRIBE_CLASS(LetterTracingAudioManager, (TracingSounds), (), (),
                         (intros, introPrompts, letterCompletedCelebrations, sameLetterIdles,
                          inactivityStartPrompts))
};

}  // namespace Varrow::Tindle::Tracing::Letter
