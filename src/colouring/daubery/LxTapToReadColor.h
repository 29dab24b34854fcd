#pragma once

#include "core/Words.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/graphics/PixelTexture.h"
#include "platform/ui/PointerEvents.h"

namespace Daubery {

// A paint box: tells the colour of its picture where it is touched. The picture must be packed as readable,
// and in no atlas.
class LxTapToReadColor : public Behaviour, public IPointerDown {
public:
    Listeners<Colour> OnColor() { return onColor.Raised(); }
    bool SpriteIsValid() const;

    void OnPointerDown(PointerEvent& event) override;
    void OnEnable() override { cachedSpriteRenderer = Object().Find<SpriteRenderer>(); }

private:
    std::shared_ptr<Sprite> FindSprite() const;

    Ref<SpriteRenderer> cachedSpriteRenderer;
    SceneEvent<Colour> onColor;

    BOOST_DESCRIBE_CLASS(LxTapToReadColor, (Behaviour), (), (), (onColor))
};

}  // namespace Daubery
