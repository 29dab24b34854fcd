/*
 * Gives the mirror activity its spoken lines by handing a set of them to Speak, or the key of a
 * shape to SpeakPayoff. The two intro methods run under the caller's token, the others under this
 * object's own lifetime.
 */
#pragma once

#include "activities/tracing/TracingSounds.h"

namespace Varrow::Tindle::Tracing::BathTime {

class BathTimeTracingAudioManager : public TracingSounds {
public:
    // These end with the clip.
    Task<> PlayIntro(CancellationToken token) { return Speak(intros, std::move(token)); }
    Task<> PlayIntroPrompt(CancellationToken token) { return Speak(introPrompts, std::move(token)); }
    Task<> ShapeCompletedVO(const std::string& shape) { return SpeakPayoff(shape, Lifetime()); }
    Task<> PlayStartInactivityClip() { return Speak(inactivityStartPrompts, Lifetime()); }
    // BathTimeTracingManager chooses this one once ShapePartiallyComplete() holds, and the start
    // prompts before that.
    Task<> PlayPartialCompletionInactivityClip() {
        return Speak(inactivityPartialCompletionPrompts, Lifetime());
    }

private:
    SpokenLines intros;
    SpokenLines introPrompts;
    SpokenLines inactivityStartPrompts;
    SpokenLines inactivityPartialCompletionPrompts;

    BOOST_DESCRIBE_CLASS(BathTimeTracingAudioManager, (TracingSounds), (), (),
                         (intros, introPrompts, inactivityStartPrompts, inactivityPartialCompletionPrompts))
};

}  // namespace Varrow::Tindle::Tracing::BathTime
