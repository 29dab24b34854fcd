/*
 * Changes the picture of a sprite renderer, or the layer and order in which it is drawn. Both do
 * nothing without a renderer.
 */
#include "activity_framework/base/Operation.h"
#include "platform/drawing/SpriteRenderer.h"

namespace Olm_Core::Templates::Base::Operations {

class SetSpriteOperation : public Operation {
    void Do() override {
        // An empty sprite leaves the old picture standing, so this can't be used to clear it.
        if (_spriteRenderer && _sprite) _spriteRenderer->SetSprite(_sprite);
    }

    Ref<SpriteRenderer> _spriteRenderer;
    std::shared_ptr<Sprite> _sprite;

    BOOST_DESCRIBE_CLASS(SetSpriteOperation, (Operation), (), (), (_spriteRenderer, _sprite))
};

class SetSpriteSortingOrderOperation : public Operation {
    void Do() override {
        if (!_spriteRenderer) return;
        // Layer and order are written together: data that sets only the order also moves the
        // renderer to the "Default" layer.
        _spriteRenderer->SetSortingLayer(_sortingLayer);
        _spriteRenderer->SetSortingOrder(_order);
    }

    Ref<SpriteRenderer> _spriteRenderer;
    int32_t _order = 0;
    std::string _sortingLayer = "Default";

    BOOST_DESCRIBE_CLASS(SetSpriteSortingOrderOperation, (Operation), (), (),
                         (_spriteRenderer, _order, _sortingLayer))
};

PLATFORM_REGISTER(SetSpriteOperation, SetSpriteSortingOrderOperation)

}  // namespace Olm_Core::Templates::Base::Operations
