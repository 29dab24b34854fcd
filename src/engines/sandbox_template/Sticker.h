#pragma once

#include "activity_framework/animation/AnimatorHandler.h"
#include "activity_framework/conditions/CompareIdCondition.h"
#include "activity_framework/drag_n_drop/SimpleDraggableItem.h"
#include "activity_framework/misc/PerspectiveScaling.h"
#include "engines/sandbox_template/StickerRender.h"
#include "platform/physics/Body.h"
#include "platform/physics/Contacts.h"
#include "presentation/camera/CameraBounds.h"

namespace Olm_Core::Templates::Sandbox {

// Comes out of the tray, is carried about, and stays where it is put down: on the floor, in a zone or in a
// hand. Let go in the air, it falls.
class Sticker : public Base::DragNDrop::SimpleDraggableItem,
                public Base::Id::IIdentifier,
                public TriggerListener {
public:
    using SwipeInput = Base::DragNDrop::SwipeInput;
    using IDroppable = Base::DragNDrop::IDroppable;

    int32_t Id() const override { return _id; }
    const Ref<Render::IStickerRender>& StickerRender() const { return _stickerRender; }
    const Ref<Collider>& GetCollider() const { return _collider; }
    const Ref<Base::Misc::AnimatorHandler>& StickerAnimator() const { return _stickerAnimator; }  // or none
    bool IsInDroppableZone() const { return bool(_lastDroppableZone); }

    // It has been above the lower bound of the world at least once.
    bool IsOutOfTray();

    // Lands: plays its operation, unless it still does.
    Task<> PlaceSticker();
    void ToggleRigidBody(bool falls);

    // What it gets back after the next drag.
    void OverrideDefaultStickerSorting(std::string layer, int32_t order);

    void AttachSticker(Transform& parent, bool resetPosition, bool resetRotation);
    void DeAttachSticker(Transform& parent, bool resetRotation);

    void OnWake() override;
    void OnUpdate() override;
    void OnDragStart(const SwipeInput& swipeInput) override;
    void OnDrag(const SwipeInput& swipeInput) override;
    void OnDrop(const Ref<IDroppable>& dropPlace) override;
    void OnFailDrop() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void StopDrag();
    void StayAboveFloor();

    int32_t _id = -1;
    Ref<Body> _body;
    std::string _dragLayer = "Interaction";
    int32_t _dragOrder = 1000;
    Ref<Base::Operations::Operation> _placeStickerOperation;
    LayerMask _floorLayer;
    bool _skipInvokeOnStartPlace = true;
    bool _disableFloorTracking = false;
    OptionalService<EnvCore::CameraControl::IWorldBounds> _worldBounds;

    Ref<Render::IStickerRender> _stickerRender;
    Ref<Base::Misc::AnimatorHandler> _stickerAnimator;
    Ref<Base::Misc::IPerspectiveScaling> _perspectiveScaling;
    Ref<Collider> _collider;
    std::string _defaultStickerLayer;
    int32_t _defaultStickerOrder = 0;
    Ref<IDroppable> _lastDroppableZone;
    bool _isOutOfTray = false;
    bool _isStickerAttached = false;
    bool _isBeingPlaced = false;

    BOOST_DESCRIBE_CLASS(Sticker, (Base::DragNDrop::SimpleDraggableItem), (ToggleRigidBody), (),
                         (_id, _body, _dragLayer, _dragOrder, _placeStickerOperation, _floorLayer,
                          _skipInvokeOnStartPlace, _disableFloorTracking, _worldBounds))
};

}  // namespace Olm_Core::Templates::Sandbox
