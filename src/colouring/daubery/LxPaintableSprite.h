#pragma once

#include "colouring/daubery/LxPaintableSpriteTexture.h"
#include "platform/drawing/SpriteRenderer.h"

namespace Daubery {

using namespace Smearcore;

// Makes the sprite on its object a page: what is painted on the layers on it and below it shows in place of
// the sprite's own picture.
class LxPaintableSprite : public LxModel {
public:
    enum class ActivationType { WhenCreated, WhenEnabled, BeforeFirstFrame, OnFirstUse };
    BOOST_DESCRIBE_NESTED_ENUM(ActivationType, WhenCreated, WhenEnabled, BeforeFirstFrame, OnFirstUse)

    bool IsActivated() const override { return activated; }
    void Activate() override;  // without a sprite it waits for another call
    void RemoveComponents() override;
    void FindPaintableTextures(LxGroup group, std::vector<Ref<LxPaintableTexture>>& found) const override;
    const Prepared& GetPrepared(LxCoord coord) override;

    // Those that no other paintable sprite is nearer to.
    std::vector<Ref<LxPaintableSpriteTexture>> GetPaintableSpriteTextures() const;

    Listeners<> OnActivating() { return onActivating.Raised(); }
    Listeners<> OnActivated() { return onActivated.Raised(); }

    void OnWake() override;
    void OnEnable() override;
    void OnStart() override;

protected:
    void CacheRenderer() override;

private:
    std::shared_ptr<Sprite> FindSprite() const;
    void Equip(const std::shared_ptr<Texture>& picture) const;
    void RehearseTools() const;
    void MakeMeshCollider(const Sprite& sprite);
    void Bake(const Sprite& sprite);

    ActivationType activation = ActivationType::BeforeFirstFrame;
    bool autoSize = true;     // layers as large as the sprite's picture,
    bool autoTexture = true;  // that begin with it,
    bool autoMask = true;     // and take paint only where it is opaque
    bool generateMeshCollider = false;
    SceneEvent<> onActivating;
    SceneEvent<> onActivated;
    SceneEvent<> onDeactivating;  // these two are never raised
    SceneEvent<> onDeactivated;

    bool activated = false;
    std::vector<Ref<LxPaintableSpriteTexture>> paintableSpriteTextures;
    Prepared prepared;
    std::shared_ptr<Mesh> bakedMesh = std::make_shared<Mesh>();
    std::shared_ptr<Sprite> bakedSprite;
    Matrix localToTexture;

    BOOST_DESCRIBE_CLASS(LxPaintableSprite, (LxModel), (), (),
                         (activation, autoSize, autoTexture, autoMask, generateMeshCollider, onActivating,
                          onActivated, onDeactivating, onDeactivated))
};

}  // namespace Daubery
