/*
 * Declares the traceable paths of one letter with the payoff that follows, and a switch that moves
 * a sprite between two mask settings. TracingMaskToggle must have started before its two settings
 * are of use, since the one to go back to is read then.
 */
#pragma once

#include "engines/tracing/PathTracer.h"
#include "platform/drawing/ParticleSystem.h"
#include "presentation/audio_manager/SoundPlayer.h"

namespace Varrow::Tindle::Tracing::Letter {

class TraceLetter : public Fenn::TraceCore::TracePaths {
public:
    std::string GetShapeIdentity() const override { return Letter; }
    void Hide() override;
    void RevealPayoff() override;

    // Matched with the letter of a button without regard to case; it is also the name in the end
    // event.
    std::string Letter;

private:
    Ref<SceneObject> payoff;  // what appears when the letter is done
    Ref<SoundPlayer> soundPlayer;
    Ref<ParticleSystem> particles;

    BOOST_DESCRIBE_CLASS(TraceLetter, (TracePaths), (Letter), (), (payoff, soundPlayer, particles))
};

// Lets a sprite show inside of masks, outside, or always, when scene events say so.
class TracingMaskToggle : public Behaviour {
public:
    // Remembers the setting from the scene for ResetMask. A SetMask that came earlier would be
    // remembered in its place.
    void OnStart() override { initialMaskInteraction = spriteRenderer->GetShows(); }
    void SetMask() { spriteRenderer->SetShows(maskInteraction); }
    void ResetMask() { spriteRenderer->SetShows(initialMaskInteraction); }

private:
    Ref<SpriteRenderer> spriteRenderer;
    Renderer::Shows maskInteraction = Renderer::Shows::Always;
    Renderer::Shows initialMaskInteraction = Renderer::Shows::Always;

    BOOST_DESCRIBE_CLASS(TracingMaskToggle, (Behaviour), (SetMask, ResetMask), (),
                         (spriteRenderer, maskInteraction))
};

}  // namespace Varrow::Tindle::Tracing::Letter
