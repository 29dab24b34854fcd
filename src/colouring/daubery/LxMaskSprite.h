#pragma once

#include "colouring/painting/LxMask.h"
#include "platform/drawing/SpriteRenderer.h"

namespace Daubery {

// A mask as large as the sprite on its object, shaped by that sprite's picture.
class LxMaskSprite : public Smearcore::LxMask {
public:
    platform::Matrix Matrix() const override { return spriteMatrix * Place().ToLocal(); }
    bool SpriteIsValid() const;
    void UpdateTexture();  // whenever the renderer shows another sprite

    void OnEnable() override;

private:
    std::shared_ptr<Sprite> FindSprite() const;

    platform::Matrix spriteMatrix;

    BOOST_DESCRIBE_CLASS(LxMaskSprite, (Smearcore::LxMask), (UpdateTexture), (), ())
};

}  // namespace Daubery
