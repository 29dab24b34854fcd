/*
 * Takes a mask's picture and proportions from the sprite that the object's renderer shows. Both
 * are read on enabling and at each call of UpdateTexture, and stay as they were if there is no
 * sprite.
 */
#include "colouring/daubery/LxMaskSprite.h"

PLATFORM_REGISTER(Daubery::LxMaskSprite)

namespace Daubery {

void LxMaskSprite::OnEnable() {
    LxMask::OnEnable();
    UpdateTexture();
}

std::shared_ptr<Sprite> LxMaskSprite::FindSprite() const {
    const Ref<SpriteRenderer> renderer = Object().Find<SpriteRenderer>();
    return renderer ? renderer->GetSprite() : nullptr;
}

bool LxMaskSprite::SpriteIsValid() const {
    const std::shared_ptr<Sprite> sprite = FindSprite();
    return sprite && !sprite->IsPacked();
}

void LxMaskSprite::UpdateTexture() {
    const std::shared_ptr<Sprite> sprite = FindSprite();
    if (!sprite) return;
    using LX::Common::LxHelper::Reciprocal;
    const Box bounds = sprite->Bounds();
    const Vector3 size = bounds.Size();
    // The right-hand factor works first: with a sprite 4 wide around x = 1, its edge at 3 moves to
    // 2 and shrinks to 0.5, so the sprite spans -0.5 to 0.5.
    spriteMatrix = platform::Matrix::Scaling({Reciprocal(size.x), Reciprocal(size.y), 1}) *
                   platform::Matrix::Translation(-bounds.centre);
    SetTexture(sprite->GetTexture());
}

}  // namespace Daubery
