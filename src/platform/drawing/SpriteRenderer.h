#pragma once

#include "platform/base/Colour.h"
#include "platform/drawing/Renderer.h"
#include "platform/drawing/Sprite.h"

namespace platform {

// Shows a sprite at its object's place. A negative scale, or half a turn about x or y, mirrors it.
class SpriteRenderer : public Renderer {
public:
    const std::shared_ptr<Sprite>& GetSprite() const { return sprite; }
    void SetSprite(std::shared_ptr<Sprite> newSprite) { sprite = std::move(newSprite); }

    // Multiplied with the sprite's own; above 1 it brightens.
    const Colour& GetColour() const { return colour; }
    void SetColour(const Colour& newColour) { colour = newColour; }

    // Moves the texture under the sprite, by parts of its size; what leaves on one side comes back on the
    // other. Sprites that are packed in an atlas cannot be scrolled.
    Vector2 TextureOffset() const { return textureOffset; }
    void SetTextureOffset(Vector2 offset) { textureOffset = offset; }

    Box LocalBounds() const;  // in units of its object; empty without a sprite
    Box Bounds() const override;

    void Draw(Painter& painter) override;

private:
    std::shared_ptr<Sprite> sprite;
    Colour colour;
    Vector2 textureOffset;

    BOOST_DESCRIBE_CLASS(SpriteRenderer, (Renderer), (SetSprite, SetColour), (),
                         (sprite, colour, textureOffset))
};
extern template const ValueForm& FormOf<Ref<SpriteRenderer>>();

}  // namespace platform
