/*
 * Checks at each physics step whether an item that is neither launched, disabled nor being dragged
 * has its position inside a drop zone, and if so lifts it out and launches it. The zones are
 * gathered once at the start, so later ones are not considered.
 */
#include "activity_framework/drag_n_drop/DropZone.h"
#include "engines/physics_template/PhysicsItem.h"

namespace Olm_Core::Templates::Physics {

using Base::DragNDrop::DropZone;

// A toy that was left inside of a drop zone comes out on top of it, and goes its way from there.
class PhysicsItemUnstuckHelper : public Behaviour {
    void OnStart() override {
        _dropZones = The<World>().FindAll<DropZone>();
        _item = Object().Find<PhysicsItem>();
        _collider = Object().Find<Collider>();
    }

    void OnPhysicsStep() override {
        if (!_item || _item->IsLaunched() || _item->IsDisabled()) return;
        if (_dragController->IsDragging()) return;
        const Vector2 here = Place().Position().XY();
        for (const auto& zone : _dropZones) {
            // A zone may have been destroyed since the start, hence the test for each.
            if (!zone || !zone->Collider() || !zone->Collider()->Contains(here)) continue;
            const float height = _collider ? _collider->Bounds().Size().y : 0;
            // An edge point at (2, 3) and a height of 1.5 put the item at (2, 4.5).
            Place().SetPosition(zone->Collider()->ClosestEdgePoint(here) + Vector2(0, height));
            return _item->Launch();
        }
    }

    Service<Base::DragNDrop::DragNDropController> _dragController;
    std::vector<Ref<DropZone>> _dropZones;
    Ref<PhysicsItem> _item;
    Ref<Collider> _collider;

    BOOST_DESCRIBE_CLASS(PhysicsItemUnstuckHelper, (Behaviour), (), (), (_dragController))
};

PLATFORM_REGISTER(PhysicsItemUnstuckHelper)

}  // namespace Olm_Core::Templates::Physics
