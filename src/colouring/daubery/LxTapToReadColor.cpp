#include "colouring/daubery/LxTapToReadColor.h"

#include "platform/base/Maths.h"

PLATFORM_REGISTER(Daubery::LxTapToReadColor)

namespace Daubery {

static std::shared_ptr<PixelTexture> FindReadable(const std::shared_ptr<Texture>& texture) {
    const auto pixels = std::dynamic_pointer_cast<PixelTexture>(texture);
    return pixels && pixels->IsReadable() ? pixels : nullptr;
}

std::shared_ptr<Sprite> LxTapToReadColor::FindSprite() const {
    return cachedSpriteRenderer ? cachedSpriteRenderer->GetSprite() : nullptr;
}

bool LxTapToReadColor::SpriteIsValid() const {
    const std::shared_ptr<Sprite> sprite = FindSprite();
    return sprite && !sprite->IsPacked() && FindReadable(sprite->GetTexture());
}

void LxTapToReadColor::OnPointerDown(PointerEvent& event) {
    const std::shared_ptr<Sprite> sprite = FindSprite();
    if (!sprite) return;
    const std::shared_ptr<PixelTexture> texture = FindReadable(sprite->GetTexture());
    if (!texture) return Log::Error("Can't read color because this sprite's texture isn't readable.");
    const Vector3 place = Place().PointToLocal(event.pressWorld);
    const Vector3 min = sprite->Bounds().Min(), max = sprite->Bounds().Max();
    onColor.Raise(texture->Sample({InverseLerp(min.x, max.x, place.x), InverseLerp(min.y, max.y, place.y)}));
}

}  // namespace Daubery
