#pragma once

#include <array>

#include "platform/drawing/Sprite.h"
#include "platform/ui/Graphic.h"

namespace platform {

// Shows a sprite, or a plain area when it has none. The sprite's borders keep their size, the rest stretches.
class Image : public Graphic {
public:
    const std::shared_ptr<Sprite>& GetSprite() const { return sprite; }
    void SetSprite(std::shared_ptr<Sprite> newSprite);

    // Touches go through where the sprite's alpha is smaller, for which its pixels must be readable. 0: they
    // never do.
    float SmallestHitAlpha() const { return smallestHitAlpha; }
    void SetSmallestHitAlpha(float alpha);

    bool IsHitAt(Vector2 place) const override;
    void Draw(Brush& brush, const Colour& shown) const override;

    // One unit for a pixel of a sprite with the usual 100 pixels per unit.
    float WishedWidth() const override { return NaturalSize().x; }
    float WishedHeight() const override { return NaturalSize().y; }
    Vector2 NaturalSize() const;

protected:
    void OnDataLoaded() override;

private:
    void CheckPixels() const;
    Rect Shown() const;  // of its rectangle

    // Where the borders cut it, in units and in pixels of the texture.
    struct Stretch {
        std::array<float, 4> x, y;
        std::array<float, 4> u, v;
    };
    Stretch StretchOver(const Rect& place) const;

    std::shared_ptr<Sprite> sprite;
    bool keepsShape = false;  // fits inside the rectangle and is not stretched
    float smallestHitAlpha = 0;

    BOOST_DESCRIBE_CLASS(Image, (Graphic), (SetSprite, SetSmallestHitAlpha), (),
                         (sprite, keepsShape, smallestHitAlpha))
};

}  // namespace platform
