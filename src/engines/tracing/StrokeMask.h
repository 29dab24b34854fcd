#pragma once

#include <span>

#include "core/drawing/FastTexture.h"
#include "platform/drawing/SpriteMask.h"

namespace Tindle::Tracing {

// Where the finger has been, as the sprite of a mask: what the scene shows inside of masks comes out there.
// The mask's object stands at the world's origin, and its scale is 2 * texSize / (texRez / 100).
class StrokeMask : public Behaviour {
public:
    virtual void Reset();  // nothing is traced

    void DrawDot(Vector2 position) { DrawDots({&position, 1}); }
    void EraseDot(Vector2 position) { EraseDots({&position, 1}); }
    void DrawDots(std::span<const Vector2> positions);
    void EraseDots(std::span<const Vector2> positions);  // a bit wider than they were drawn
    void UpdateSprite() { fastTexture->Apply(); }
    void SetDrawParameters(int32_t newRadius, float newTexSize, int32_t newTexRez);  // for the next `Reset`

    int32_t TexRez() const { return texRez; }
    float TexSize() const { return texSize; }
    float DrawStepSize() const { return drawStepSize; }
    const Ref<SpriteMask>& Mask() const { return spriteMask; }

private:
    static constexpr float EraseScaleFactor = 1.2f;

    Ref<SpriteMask> spriteMask;
    Colour fillColour;
    Colour drawColour;
    int32_t drawRadius = 0;     // pixels
    bool hasSoftEdge = false;   // for a stroke that is not only a mask, but seen itself
    float drawStepSize = 0.5f;  // units, for those who draw lines of dots
    int32_t texRez = 512;       // pixels on each side
    float texSize = 3.85f;      // half of what it covers on each side, in units
    Vector2 drawOffset;         // pixels
    std::optional<Fenn::Foundation::FastTexture> fastTexture;

    BOOST_DESCRIBE_CLASS(StrokeMask, (Behaviour), (Reset), (),
                         (spriteMask, fillColour, drawColour, drawRadius, hasSoftEdge, drawStepSize, texRez,
                          texSize, drawOffset))
};

}  // namespace Tindle::Tracing
