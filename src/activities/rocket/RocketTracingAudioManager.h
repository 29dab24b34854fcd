#pragma once

#include "activities/tracing/TracingSounds.h"

namespace Varrow::Tindle::Tracing::Rocket {

class RocketTracingAudioManager : public TracingSounds {
public:
    void Launch() { audioManager->PlayRandom(launchVO, AudioType::VO, PlaybackType::ONESHOT); }

    // These end with the clip.
    Task<> PlayIntro() { return Speak(intros, Lifetime()); }
    Task<> ShapeCompleted(const std::string& shape) { return PraiseShape(shape, Lifetime()); }
    Task<> PlayStartInactivity() { return Speak(inactivityStartPrompts, Lifetime()); }
    Task<> PlayPartialCompletionInactivity() { return Speak(inactivityPartialCompletionPrompts, Lifetime()); }
    Task<> LaunchIdleVO() { return Speak(launchIdleVO, Lifetime()); }

private:
    SpokenLines intros;
    SpokenLines launchVO;
    SpokenLines launchIdleVO;
    SpokenLines inactivityStartPrompts;
    SpokenLines inactivityPartialCompletionPrompts;

    BOOST_DESCRIBE_CLASS(RocketTracingAudioManager, (TracingSounds), (), (),
                         (intros, launchVO, launchIdleVO, inactivityStartPrompts,
                          inactivityPartialCompletionPrompts))
};

}  // namespace Varrow::Tindle::Tracing::Rocket
