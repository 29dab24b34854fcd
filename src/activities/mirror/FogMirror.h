#pragma once

#include "platform/drawing/SpriteRenderer.h"

namespace Varrow::Tindle::Tracing::BathTime {

// The steam on a mirror: a sprite with a material whose "_Level" goes from 0, all steam, to 1, clear.
class FogMirror : public Behaviour {
public:
    void OnWake() override;

    // These end when the steam has settled; the seconds that it takes.
    Task<> FogUp(float duration);
    Task<> ClearUp(float duration) { return UpdateFogLevel(0, 1, duration); }
    Task<> UpdateFogLevel(float start, float end, float duration);

private:
    Ref<SpriteRenderer> spriteRenderer;

    BOOST_DESCRIBE_CLASS(FogMirror, (Behaviour), (), (), (spriteRenderer))
};

}  // namespace Varrow::Tindle::Tracing::BathTime
