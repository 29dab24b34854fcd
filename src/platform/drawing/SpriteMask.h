#pragma once

#include "platform/drawing/Sprite.h"
#include "platform/objects/Component.h"

namespace platform {

class Painter;

// Renderers may show only where the masks are, or only where none is. A mask is where its sprite is opaque;
// the sprite's pixels may change at any time.
class SpriteMask : public Component {
public:
    const std::shared_ptr<Sprite>& GetSprite() const { return sprite; }
    void SetSprite(std::shared_ptr<Sprite> newSprite) { sprite = std::move(newSprite); }

    void Draw(Painter& painter) const;

private:
    std::shared_ptr<Sprite> sprite;
    float cutoff = 0.5f;  // the smallest alpha, 0 to 1, that counts as opaque

    BOOST_DESCRIBE_CLASS(SpriteMask, (Component), (SetSprite), (), (sprite, cutoff))
};

}  // namespace platform
