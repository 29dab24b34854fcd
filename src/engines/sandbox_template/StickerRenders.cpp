/*
 * Shows stickers in several ways behind IStickerRender: as one sprite, a sorting group, a set of
 * named sprites or a character. Sticker reads layer and order once at waking and sets them at the
 * start and end of a drag. SortedStickerRender passes both to the one object that its subclass
 * names in Shown, while SpritesGroupStickerRender spreads them over its containers and remembers
 * them itself. Looks arrive as GraphicsData, which each render casts to its own kind.
 */
#include "engines/sandbox_template/StickerRender.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/motion/SpriteLibrary.h"

namespace Olm_Core::Templates::Sandbox::Render {

// A sticker that one renderer or sorting group shows.
class SortedStickerRender : public Behaviour, public IStickerRender {
public:
    // Read from the shown object itself, so there is no second copy that could differ from what is
    // seen.
    std::string StickerLayer() const override { return Shown().SortingLayerName(); }
    int32_t StickerOrder() const override { return Shown().SortingOrder(); }
    void UpdateSortingOrder(const std::string& layer, int32_t order) override {
        Shown().SetSortingLayer(layer);
        Shown().SetSortingOrder(order);
    }
    // Ignores every look; a subclass that can change its look overrides this.
    void UpdateGraphics(const Ref<GraphicsData>&) override {}

protected:
    // Gives a reference, so the subclass's field has to be set before the sticker wakes and asks
    // for its sorting.
    virtual Sorted& Shown() const = 0;

private:
    BOOST_DESCRIBE_CLASS(SortedStickerRender, (Behaviour), (), (), ())
};

class SpriteGraphicsData : public GraphicsData {
public:
    const std::shared_ptr<platform::Sprite>& Sprite() const { return _sprite; }

private:
    std::shared_ptr<platform::Sprite> _sprite;

    BOOST_DESCRIBE_CLASS(SpriteGraphicsData, (GraphicsData), (), (), (_sprite))
};

class SpriteStickerRender : public SortedStickerRender {
    Sorted& Shown() const override { return *_spriteRenderer; }
    void UpdateGraphics(const Ref<GraphicsData>& graphicsData) override {
        // Data of another kind casts to null, and the present sprite stays.
        if (const auto look = graphicsData.As<SpriteGraphicsData>())
            _spriteRenderer->SetSprite(look->Sprite());
    }

    Ref<SpriteRenderer> _spriteRenderer;

    BOOST_DESCRIBE_CLASS(SpriteStickerRender, (SortedStickerRender), (), (), (_spriteRenderer))
};

// Sorts only. It inherits the empty UpdateGraphics, so a new look has no effect on it.
class SortingGroupStickerRender : public SortedStickerRender {
    Sorted& Shown() const override { return *_sortingGroup; }

    Ref<SortingGroup> _sortingGroup;

    BOOST_DESCRIBE_CLASS(SortingGroupStickerRender, (SortedStickerRender), (), (), (_sortingGroup))
};

// The id is matched with that of a SpriteRenderContainer.
struct SpriteData {
    std::string Id;
    std::shared_ptr<platform::Sprite> Sprite;

    BOOST_DESCRIBE_CLASS(SpriteData, (), (Id, Sprite), (), ())
};

class SpritesGroupGraphicsData : public GraphicsData {
public:
    const std::vector<SpriteData>& SpritesData() const { return _spritesData; }

private:
    std::vector<SpriteData> _spritesData;

    BOOST_DESCRIBE_CLASS(SpritesGroupGraphicsData, (GraphicsData), (), (), (_spritesData))
};

// One named sprite of a group. It is no IStickerRender itself; SpritesGroupStickerRender finds it
// by its id.
class SpriteRenderContainer : public Behaviour {
public:
    const std::string& Id() const { return _id; }
    void UpdateSortingOrder(const std::string& layer, int32_t order) {
        _spriteRenderer->SetSortingLayer(layer);
        _spriteRenderer->SetSortingOrder(order);
    }
    void UpdateSprite(std::shared_ptr<Sprite> sprite) { _spriteRenderer->SetSprite(std::move(sprite)); }

private:
    std::string _id;
    Ref<SpriteRenderer> _spriteRenderer;

    BOOST_DESCRIBE_CLASS(SpriteRenderContainer, (Behaviour), (), (), (_id, _spriteRenderer))
};

// Several sprites, each with a name. They keep their own order until the first change.
class SpritesGroupStickerRender : public Behaviour, public IStickerRender {
public:
    // Changes one sprite and leaves the group's remembered values alone. The next
    // UpdateSortingOrder, such as at the start of a drag, covers it again.
    void UpdateSortingById(const std::string& id, const std::string& layer, int32_t order) {
        if (const auto container = Find(id)) container->UpdateSortingOrder(layer, order);
    }

private:
    // An empty name means that nothing was set yet. Sticker then takes the default as its own at
    // waking, so after the first drag the sprites get this layer and order, not those they began
    // with.
    std::string StickerLayer() const override { return _layerName.empty() ? _defaultLayerName : _layerName; }
    // Tests the name too, since 0 is a proper order and cannot stand for unset.
    int32_t StickerOrder() const override { return _layerName.empty() ? _defaultOrder : _order; }

    void UpdateSortingOrder(const std::string& layer, int32_t order) override {
        _layerName = layer;
        _order = order;
        // All sprites get the same order, so differences between them end here.
        for (const auto& container : _spritesContainers) container->UpdateSortingOrder(layer, order);
    }

    void UpdateGraphics(const Ref<GraphicsData>& graphicsData) override {
        const auto look = graphicsData.As<SpritesGroupGraphicsData>();
        if (!look) return;
        // The look may be partial: a sprite that it does not name stays, an unknown id is passed
        // over, and of two entries with one id the later wins.
        for (const SpriteData& data : look->SpritesData())
            if (const auto container = Find(data.Id)) container->UpdateSprite(data.Sprite);
    }

    Ref<SpriteRenderContainer> Find(const std::string& id) const {
        const auto found = std::ranges::find_if(_spritesContainers,
                                                [&](const auto& container) { return container->Id() == id; });
        // The first match counts when ids repeat, and null stands for no match.
        return found == _spritesContainers.end() ? nullptr : *found;
    }

    std::vector<Ref<SpriteRenderContainer>> _spritesContainers;
    std::string _defaultLayerName = "Main";
    int32_t _defaultOrder = 0;
    std::string _layerName;
    int32_t _order = 0;

    BOOST_DESCRIBE_CLASS(SpritesGroupStickerRender, (Behaviour), (UpdateSortingById), (),
                         (_spritesContainers, _defaultLayerName, _defaultOrder))
};

PLATFORM_REGISTER(SpriteGraphicsData, SpriteStickerRender, SortingGroupStickerRender,
                  SpritesGroupGraphicsData, SpriteRenderContainer, SpritesGroupStickerRender)

}  // namespace Olm_Core::Templates::Sandbox::Render

namespace Varrow::Tindle::SandboxTemplate {

using namespace Olm_Core::Templates::Sandbox::Render;

// Holds a whole set where SpriteGraphicsData holds one sprite, so the two kinds do not fit each
// other's renders.
class SpriteLibraryGraphicsData : public GraphicsData {
public:
    const std::shared_ptr<SpriteSet>& Asset() const { return _spriteLibraryAsset; }

private:
    std::shared_ptr<SpriteSet> _spriteLibraryAsset;

    BOOST_DESCRIBE_CLASS(SpriteLibraryGraphicsData, (GraphicsData), (), (), (_spriteLibraryAsset))
};

// A character, whose look is a whole set of sprites.
class CharacterStickerRenderer : public SortedStickerRender {
    Sorted& Shown() const override { return *_sortingGroup; }
    // The look goes to the library while sorting goes to the group, so a new set leaves layer and
    // order untouched.
    void UpdateGraphics(const Ref<GraphicsData>& graphicsData) override {
        if (const auto look = graphicsData.As<SpriteLibraryGraphicsData>())
            _spriteLibrary->SetSprites(look->Asset());
    }

    Ref<SpriteLibrary> _spriteLibrary;
    Ref<SortingGroup> _sortingGroup;

    BOOST_DESCRIBE_CLASS(CharacterStickerRenderer, (SortedStickerRender), (), (),
                         (_spriteLibrary, _sortingGroup))
};

PLATFORM_REGISTER(SpriteLibraryGraphicsData, CharacterStickerRenderer)

}  // namespace Varrow::Tindle::SandboxTemplate
