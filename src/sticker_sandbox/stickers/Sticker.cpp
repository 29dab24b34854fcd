/*
 * Dresses a sticker's object for its kind, resets it between uses and keeps its drawing order.
 * OnWake finds the components on the object, Initialize gives them the data, picture and collider,
 * and OnDisable undoes what a use has left behind. SetComponentValues has to come before
 * Initialize, since stacking is built with the parent stored there. ImmovableSticker replaces the
 * handling of touches with plain signals.
 */
#include "sticker_sandbox/stickers/Sticker.h"

PLATFORM_REGISTER(Fenn::Sandbox::Stickers::Sticker)
PLATFORM_REGISTER(Fenn::Sandbox::Stickers::ImmovableSticker)

namespace Fenn::Sandbox::Stickers {

Ref<Sticker> StickerOf(const Collider& collider) {
    // Climbs from the collider's object to the root. A sticker on the way whose outline is another
    // collider is passed over, and the climb goes on above it.
    for (const SceneObject* object = &collider.Object(); object; object = object->Parent())
        if (const Ref<Sticker> sticker = object->Find<Sticker>())
            if (sticker->Collider().Get() == &collider) return sticker;
    return {};
}

void Sticker::OnWake() {
    sortingGroup = Object().Find<SortingGroup>();
    rBody = Object().Find<Body>();
    perspectiveScaling = Object().Find<Components::PerspectiveScaling>();
    stickerAnimations = Object().Find<Components::StickerAnimations>();
    stickerEvents = Object().Find<Components::StickerEvents>();
    stickerAudio = Object().Find<Components::StickerAudio>();
    particleOnZoneHold = Object().Find<ParticleOnZoneHold>();
    ownScale = Place().LocalScale();
    ToggleRigidBody(false);
}

void Sticker::Construct(OptionalService<SandboxAudioManager> audioManager) {
    // Looked up afresh, so this works even before OnWake has filled stickerAudio.
    if (const auto audio = Object().Find<Components::StickerAudio>()) audio->SetAudioManager(audioManager);
}

void Sticker::OnEnable() {
    // A StickerUse taken at use 3 turns false once this makes it 4, even though the object is
    // active again.
    ++use;
    StartRoutine(EnablePlacedEvents());
}

void Sticker::OnDisable() {
    EndMoves();
    inTray = heldByZone = heldByCharacter = active = dragStarted = dragMovementBlocked = false;
    blockPlacedEvents = true;
    idleSortingOrder = 0;
    // Initialize makes stacking and particles just for kinds that want them, so leftovers would
    // pass to a kind that doesn't.
    stacking = nullptr;
    particles = nullptr;
    stickerAnimations->CleanUp();
    stickerEvents->Forget();
    stickerEvents->SetEnabled(true);
    if (stickerCollider) stickerCollider->SetEnabled(true);
    ToggleRigidBody(false);
    Place().SetLocalRotation({});
    // A next kind with perspective scaling switched off would otherwise keep the size of this use.
    Place().SetLocalScale(ownScale);
}

void Sticker::SetMusicEventManager(Ref<AudioEvents::MusicEventManager> musicEventManager,
                                   Ref<StickerMovedListener> movedListener) {
    stickerEvents->SetManager(musicEventManager);
    stickerAudio->SetMovesAudioManager(movedListener);
}

void Sticker::SetComponentValues(float min, float max, Ref<SceneObject> parent) {
    // The collider is still null here if Initialize has not run yet; Initialize hands it over
    // later.
    perspectiveScaling->SetBounds(min, max, stickerCollider);
    stickerParent = parent;
    minHeight = min;
}

void Sticker::Initialize(std::shared_ptr<StickerData> data) {
    if (!data) return Log::Warning(NameOf(this) + " is a sticker of no kind.");
    stickerData = data;
    stickerAudio->Initialize(data);
    stickerEvents->Initialize(data);

    // Comes before the search for the collider, which a template's picture may bring along.
    WearPicture();

    stickerCollider = StackParent()->Object().FindBelow<PolygonCollider>();
    // Leaves the sticker without particles, stacking or idle sorting.
    if (!stickerCollider)
        return Log::Warning(fmt::format("The picture of '{}' has no collider.", data->Name()));
    stickerCollider->SetTrigger(true);
    stickerCollider->Object().SetTag(stickerTag);

    perspectiveScaling->ToggleScaling(data->DisablePerspectiveScale());
    if (data->PerspectiveScaleOverride() > 0)
        perspectiveScaling->SetPerspectiveScale(data->PerspectiveScaleOverride());
    // Has to precede UpdateScale, which reads the foot of this collider.
    perspectiveScaling->ColliderUpdated(stickerCollider);
    if (data->PlacedParticle() || data->CanHoldParticle() || data->PickedUpParticle())
        particles = std::make_unique<Components::StickerParticles>(data, *this);
    if (!data->StacksWith().empty())
        stacking = std::make_unique<Components::StickerStacking>(*this, stickerParent, invalidStackLayers);

    // Needs the collider, whose object is put on the physics layer.
    SetIdleSorting();
    // These keep the collider's shape, so the scale can be set at once. Otherwise the sprite's
    // outline is taken first and the scale follows a frame later.
    if (data->TemplateObject() || data->OverrideColliderShape())
        perspectiveScaling->UpdateScale();
    else
        TakeOutlineOfSprite();
}

// The one that it has already, a new one, or only its sprite.
void Sticker::WearPicture() {
    Vector2 size = stickerData->RawSize();
    if (!stickerData->TemplateObject()) {
        spriteRenderer->SetSprite(stickerData->Visual());
        stickerAnimations->SetSpriteToScale();
    } else {
        if (spriteRenderer) spriteRenderer->Object().SetActive(false);
        Ref<SceneObject> picture = FindPicture();
        if (!picture) {
            picture = The<World>().Copy(stickerData->TemplateObject()->Root(), {.parent = &Object()});
            picture->Place().SetLocalPosition({});
            size = stickerData->Size();
            // Cancels the mirroring of the parent: under a scale of -1, a width of 2 becomes -2
            // and comes out as 2 again.
            if (Place().LocalScale().x < 0) size.x = -size.x;
        }
        stickerAnimations->Initialize(picture, stickerEvents);
    }
    StackParent()->SetLocalScale({size.x, size.y, 1});
}

Ref<SceneObject> Sticker::FindPicture() const {
    Ref<SceneObject> picture;
    // Leaves out pictures that are on their way out, and stickers that ride on this one. Of
    // several matches the last wins.
    for (const auto& child : Object().Children())
        if (child->IsActive() && !child->IsGoing() && child->Tag() == stickerTag && !child->Find<Sticker>())
            picture = child;
    return picture;
}

void Sticker::TakeOutlineOfSprite() {
    if (!stickerData->Visual()) return Log::Warning(fmt::format("'{}' has no picture.", stickerData->Name()));
    // Takes the first outline, so the sprite must have at least one.
    stickerCollider->SetPaths({stickerData->Visual()->Outlines().front()});
    StartRoutine(PutColliderInPlace());
}

Routine Sticker::PutColliderInPlace() {
    co_await NextFrame();
    const Vector3 place = Place().Position();
    // Lifts the collider by the gap between the sticker's place and the middle of its sprite: a
    // place at 2 and a middle at 1.5 give an offset of 0.5. The scale comes after it, as it
    // depends on the collider's foot.
    if (stickerCollider->Bounds().centre != place)
        stickerCollider->SetOffset({0, place.y - spriteRenderer->Bounds().centre.y});
    perspectiveScaling->UpdateScale();
}

Box Sticker::Bounds() const {
    // Without a collider this is a box of no size at the sticker's place, so CentrePoint still has
    // an answer.
    return stickerCollider ? stickerCollider->Bounds() : Box{.centre = Place().Position(), .extents = {}};
}

int Sticker::SortingLayer() const {
    return sortingGroup ? sortingGroup->SortingLayer() : spriteRenderer->SortingLayer();
}

int Sticker::SortingOrder() const {
    return sortingGroup ? sortingGroup->SortingOrder() : spriteRenderer->SortingOrder();
}

void Sticker::UpdateSorting(const std::string& layer, int order, const std::string& physicsLayer) {
    if (stickerCollider) stickerCollider->Object().SetLayer(The<Layers>().Find(physicsLayer));
    SetSortingOrder(order, layer);
}

void Sticker::SetSortingOrder(int sortingOrder) {
    if (sortingGroup) sortingGroup->SetSortingOrder(sortingOrder);
    // Raised even when there is no sorting group to change.
    sorted.Raise(*this);
}

void Sticker::SetSortingOrder(int sortingOrder, const std::string& layer) {
    // The layer goes first, so that listeners to the signal find both layer and order up to date.
    if (sortingGroup) sortingGroup->SetSortingLayer(layer);
    SetSortingOrder(sortingOrder);
}

void Sticker::StackSelected() {
    // Kinds that don't stack keep their sorting.
    if (stacking) SetInteractionSorting();
}

void Sticker::StackDeselected() {
    if (stacking) SetIdleSorting();
}

void Sticker::ToggleHoldableParticle(bool isOn) {
    if (particles) particles->ToggleHoldableParticle(isOn);
}

void Sticker::PlayPickedUpParticle() {
    if (particles) particles->PlayPickedUpParticle();
}

void ImmovableSticker::OnWake() {
    Sticker::OnWake();
    // Takes the order set in the scene as its idle one, so that Initialize doesn't move it to 0.
    // The base must run first, as it finds the group.
    if (sortingGroup) idleSortingOrder = sortingGroup->SortingOrder();
}

void ImmovableSticker::Selected(Vector2) { interacted.Raise(*this); }

void ImmovableSticker::Dragged(Vector2 position) {
    // The first call of a drag raises dragBegan with the position, later ones raise dragged.
    if (std::exchange(dragStarted, true))
        dragged.Raise(*this);
    else
        dragBegan.Raise(*this, position);
}

// Makes the next drag begin anew. The callback is not called.
void ImmovableSticker::Released(std::function<void(Sticker&)>) { dragStarted = false; }

}  // namespace Fenn::Sandbox::Stickers
