/*
 * Carries a sticker through drag, drop, fall and landing. A drag makes its body kinematic and
 * raises its sorting; a drop remembers the zone, while a failed drop either places it on the floor
 * or lets it fall until OnTriggerEnter meets the floor layer. Both landings go through
 * PlaceSticker, which the attached, being-placed and skip flags can hold back. IsOutOfTray clears
 * the skip flag the first time the sticker is above the lower bound, so it has to be asked before
 * a landing.
 */
#include "engines/sandbox_template/Sticker.h"

PLATFORM_REGISTER(Olm_Core::Templates::Sandbox::Sticker)

namespace Olm_Core::Templates::Sandbox {

using Base::Operations::SafeExecute;

void Sticker::OnWake() {
    SimpleDraggableItem::OnWake();
    _stickerRender = Object().FindBelow<Render::IStickerRender>(Inactive::Included);
    _stickerAnimator = Object().FindBelow<Base::Misc::AnimatorHandler>(Inactive::Included);
    _perspectiveScaling = Object().Find<Base::Misc::IPerspectiveScaling>();
    _collider = Object().Find<Collider>();
    if (!_stickerRender) return Log::Error("Sticker Render Part is missing");
    OverrideDefaultStickerSorting(_stickerRender->StickerLayer(), _stickerRender->StickerOrder());
}

void Sticker::OverrideDefaultStickerSorting(std::string layer, int32_t order) {
    _defaultStickerLayer = std::move(layer);
    _defaultStickerOrder = order;
}

void Sticker::OnUpdate() {
    // Without world bounds the perspective scale is not updated either.
    if (!_worldBounds) return;
    IsOutOfTray();
    if (_perspectiveScaling) _perspectiveScaling->UpdateScale(false);
}

// Asked when it matters: a quick flick may be over before the next frame.
bool Sticker::IsOutOfTray() {
    if (!_isOutOfTray && _worldBounds && Place().Position().y > _worldBounds->WorldBounds().Bottom) {
        _isOutOfTray = true;
        _skipInvokeOnStartPlace = false;
    }
    return _isOutOfTray;
}

void Sticker::OnDragStart(const SwipeInput& swipeInput) {
    ToggleRigidBody(false);
    SimpleDraggableItem::OnDragStart(swipeInput);
    // The field is empty before Remove runs, so IsInDroppableZone is false already while the zone
    // lets go.
    if (const auto zone = std::exchange(_lastDroppableZone, nullptr)) zone->Remove(this);
    if (_stickerRender) _stickerRender->UpdateSortingOrder(_dragLayer, _dragOrder);
}

void Sticker::OnDrag(const SwipeInput& swipeInput) {
    SimpleDraggableItem::OnDrag(swipeInput);
    if (IsOutOfTray()) StayAboveFloor();
}

void Sticker::StayAboveFloor() {
    float lowest = _worldBounds->WorldBounds().Bottom;
    // Lifts the limit so that the collider's lower edge, not the pivot, rests on the bound: bottom
    // -5, extent 1 and offset 0.25 give -4.25.
    if (_collider) lowest += _collider->Bounds().extents.y - _collider->Offset().y;
    const Vector3 here = Place().Position();
    if (here.y < lowest) Place().SetPosition({here.x, lowest, here.z});
}

void Sticker::OnDrop(const Ref<IDroppable>& dropPlace) {
    SimpleDraggableItem::OnDrop(dropPlace);
    StopDrag();
    _lastDroppableZone = dropPlace;
}

void Sticker::OnFailDrop() {
    IsOutOfTray();
    if (_collider && _collider->Touches(_floorLayer))
        Detach(PlaceSticker());
    else
        ToggleRigidBody(true);
    SimpleDraggableItem::OnFailDrop();
    StopDrag();
}

void Sticker::StopDrag() {
    if (_stickerRender) _stickerRender->UpdateSortingOrder(_defaultStickerLayer, _defaultStickerOrder);
}

void Sticker::ToggleRigidBody(bool falls) {
    if (!_body) return;
    _body->SetType(falls ? Body::Type::Dynamic : Body::Type::Kinematic);
    // Spin and speed are cleared both ways: a fall starts from rest, and a caught sticker does not
    // drift on.
    _body->SetSpin(0);
    _body->SetVelocity({});
    _body->SetGravityScale(falls ? 1 : 0);
}

// What was put down has landed already when it meets the floor in the next step.
void Sticker::OnTriggerEnter(Collider& other) {
    const bool isFalling = _body && _body->GetType() == Body::Type::Dynamic;
    if (!isFalling || _disableFloorTracking || !_floorLayer.Has(other.Object().Layer())) return;
    // Kinematic from here on, so a further floor contact fails the isFalling test.
    ToggleRigidBody(false);
    Detach(PlaceSticker());
}

Task<> Sticker::PlaceSticker() {
    if (_disableFloorTracking || _isStickerAttached || _isBeingPlaced) co_return;
    // Stands after the other checks, so a call that they turn away does not use up the skip.
    if (std::exchange(_skipInvokeOnStartPlace, false)) co_return;
    _isBeingPlaced = true;
    const Task<> placing = SafeExecute(_placeStickerOperation, Lifetime());
    // Waits for the end first and takes the result afterwards, so a failed operation cannot leave
    // the flag set and block later landings.
    co_await WhenEnded(placing);
    _isBeingPlaced = false;
    co_await placing;
}

void Sticker::AttachSticker(Transform& parent, bool resetPosition, bool resetRotation) {
    // Until DeAttachSticker clears this, PlaceSticker returns at once.
    _isStickerAttached = true;
    Object().SetParent(&parent.Object());
    if (resetPosition) Place().SetLocalPosition({});
    if (resetRotation) Place().SetLocalRotation({});
}

void Sticker::DeAttachSticker(Transform& parent, bool resetRotation) {
    _isStickerAttached = false;
    Object().SetParent(&parent.Object());
    if (resetRotation) Place().SetLocalRotation({});
}

}  // namespace Olm_Core::Templates::Sandbox
