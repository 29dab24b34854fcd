/*
 * Makes a sprite paintable. Activation, at the moment that the setting chooses, gives the layers
 * their size, picture and mask from the sprite, activates them, keeps them for later searches by
 * group and has the brushes rehearse on them. For drawing, the sprite's corners are baked into a
 * mesh, together with a matrix from the sprite's own space to its texture. GetPrepared hands these
 * out and bakes again only when the sprite has changed.
 */
#include "colouring/daubery/LxPaintableSprite.h"

#include "colouring/daubery/LxPaintDecal2D.h"
#include "colouring/painting/LxPaintableManager.h"
#include "platform/physics/Solids.h"

PLATFORM_REGISTER(Daubery::LxPaintableSprite)
PLATFORM_REGISTER(Daubery::LxPaintableSpriteTexture)

namespace Daubery {

void LxPaintableSprite::OnWake() {
    if (activation == ActivationType::WhenCreated) Activate();
}

void LxPaintableSprite::OnEnable() {
    LxModel::OnEnable();
    LxPaintableManager::GetOrCreateInstance();
    if (activation == ActivationType::WhenEnabled) Activate();
}

void LxPaintableSprite::OnStart() {
    if (activation == ActivationType::BeforeFirstFrame) Activate();
}

void LxPaintableSprite::CacheRenderer() {
    LxModel::CacheRenderer();
    if (!cachedRenderer.As<SpriteRenderer>())
        Log::Error(fmt::format(
            "This LxPaintableSprite ({}) doesn't have a suitable SpriteRenderer, so it cannot be painted.",
            Name()));
}

std::shared_ptr<Sprite> LxPaintableSprite::FindSprite() const {
    const Ref<SpriteRenderer> renderer = Object().Find<SpriteRenderer>();
    return renderer ? renderer->GetSprite() : nullptr;
}

void LxPaintableSprite::Activate() {
    const std::shared_ptr<Sprite> sprite = FindSprite();
    if (activated || !sprite) return;
    // Comes before the layers are activated, so that they start with size, picture and mask in
    // place; listeners to onActivating find them so too.
    Equip(sprite->GetTexture());
    onActivating.Raise();
    paintableSpriteTextures = GetPaintableSpriteTextures();
    for (const Ref<LxPaintableSpriteTexture>& layer : paintableSpriteTextures) layer->Activate();
    // Set before onActivated is raised, so a listener that calls Activate again gets straight
    // back.
    activated = true;
    onActivated.Raise();
    if (generateMeshCollider) MakeMeshCollider(*sprite);
    RehearseTools();
}

void LxPaintableSprite::RehearseTools() const {
    // Tools that are switched off are rehearsed too, each on the layers of its own group.
    for (const Ref<LxPaintDecal2D>& tool : The<World>().FindAll<LxPaintDecal2D>(Inactive::Included))
        for (const Ref<LxPaintableSpriteTexture>& layer : paintableSpriteTextures)
            if (layer && layer->Group() == tool->Group()) tool->Rehearse(*layer);
}

void LxPaintableSprite::MakeMeshCollider(const Sprite& sprite) {
    Ref<MeshCollider> collider = Object().Find<MeshCollider>();
    if (!collider) collider = Object().AddComponent<MeshCollider>();
    Bake(sprite);
    collider->mesh = bakedMesh;
}

void LxPaintableSprite::Equip(const std::shared_ptr<Texture>& picture) const {
    if (autoSize)
        for (const Ref<LxPaintableSpriteTexture>& layer : GetPaintableSpriteTextures())
            layer->SetSize(picture->Size());
    for (const Ref<LxPaintableSpriteTexture>& layer : Object().FindAllBelow<LxPaintableSpriteTexture>()) {
        // Fills in only what is lacking: a layer with a texture or a local mask of its own keeps
        // it.
        if (autoTexture && !layer->Texture()) {
            layer->SetTexture(picture);
            layer->SetExisting(LxPaintableTexture::ExistingType::Ignore);
        }
        if (autoMask && !layer->LocalMaskTexture()) layer->SetLocalMask(picture, LxChannel::Alpha);
    }
}

std::vector<Ref<LxPaintableSpriteTexture>> LxPaintableSprite::GetPaintableSpriteTextures() const {
    std::vector<Ref<LxPaintableSpriteTexture>> layers = Object().FindAllBelow<LxPaintableSpriteTexture>();
    // With a paintable sprite B below A, a layer under B finds B first, so A leaves it out.
    std::erase_if(layers, [this](const Ref<LxPaintableSpriteTexture>& layer) {
        return layer->Object().FindAbove<LxPaintableSprite>() != this;
    });
    return layers;
}

void LxPaintableSprite::RemoveComponents() {
    for (const Ref<LxPaintableSpriteTexture>& layer : Object().FindAll<LxPaintableSpriteTexture>()) {
        layer->Deactivate();
        layer->Destroy();
    }
    Destroy();
}

void LxPaintableSprite::FindPaintableTextures(LxGroup group,
                                              std::vector<Ref<LxPaintableTexture>>& found) const {
    // The list dates from activation, so layers added since are not in it; empty references are
    // passed over.
    for (const Ref<LxPaintableSpriteTexture>& layer : paintableSpriteTextures)
        if (layer && layer->Group() == group) found.push_back(layer);
}

const LxModel::Prepared& LxPaintableSprite::GetPrepared(LxCoord) {
    // While the flag holds, the stored result is given back, with the object's place as it was
    // when prepared.
    if (isPrepared) return prepared;
    isPrepared = true;
    const std::shared_ptr<Sprite> sprite = FindSprite();
    if (!sprite) return prepared = {};
    if (sprite != bakedSprite) {
        bakedSprite = sprite;
        Bake(*sprite);
    }
    return prepared = {bakedMesh.get(), Place().ToWorld(), localToTexture * Place().ToLocal()};
}

void LxPaintableSprite::Bake(const Sprite& sprite) {
    MeshPlan plan;
    for (const SpriteCorner& corner : sprite.Corners()) {
        plan.positions.emplace_back(corner.place);
        plan.uvs[0].push_back(corner.uv);
    }
    plan.submeshes = {{Sprite::triangles.begin(), Sprite::triangles.end()}};
    // Corners 0 and 2 have to lie diagonally opposite: their difference gives width and height,
    // and both are divided by below. All this is read before the plan is moved away.
    const Vector2 place = plan.positions[0].XY(), size = plan.positions[2].XY() - place;
    const Vector2 uv = plan.uvs[0][0], uvSize = plan.uvs[0][2] - uv;
    bakedMesh->SetPlan(std::move(plan));
    // Works from right to left. With a sprite from -1 to 1 and uvs from 0.25 to 0.75, local 0
    // moves to 1, is scaled by 0.5 / 2 to 0.25 and ends at 0.5.
    localToTexture = Matrix::Translation(uv) * Matrix::Scaling({uvSize.x / size.x, uvSize.y / size.y, 1}) *
                     Matrix::Translation(-place);
}

}  // namespace Daubery
