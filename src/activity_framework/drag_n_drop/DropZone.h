#pragma once

#include "activity_framework/base/Operation.h"
#include "activity_framework/drag_n_drop/IDraggable.h"
#include "platform/physics/Collider.h"

namespace Olm_Core::Templates::Base::DragNDrop {

// Accepts everything that is dropped on it, so that nothing behind it is asked, and stands it on top of its
// collider, beside what stands there already.
class DropZone : public Behaviour, public IDroppable {
public:
    const Ref<platform::Collider>& Collider() const { return collider; }
    void SetCollider(Ref<platform::Collider> newCollider) { collider = std::move(newCollider); }

    void OnStart() override { collider = Object().Find<platform::Collider>(); }
    bool OnDrop(const Ref<IDraggable>& target) override;
    void DroppedSuccessfully(const Ref<IDraggable>& target) override;
    void Remove(const Ref<IDraggable>&) override {}

private:
    struct Standing {
        Ref<Transform> item;
        Vector3 place;  // it has gone when it is elsewhere
    };

    void PutOnTop(Transform& item);

    bool _repositionOnTop = true;  // else it stays where it was let go
    float _yOffset = 1;            // units from the collider up to the item
    Ref<Operations::Operation> _onDropOperation;
    Ref<Operations::Operation> _onDropOperationSuccessfully;  // when the item has heard of it, too
    Ref<platform::Collider> collider;
    std::vector<Standing> standing;

    BOOST_DESCRIBE_CLASS(DropZone, (Behaviour), (), (),
                         (_repositionOnTop, _yOffset, _onDropOperation, _onDropOperationSuccessfully))
};

}  // namespace Olm_Core::Templates::Base::DragNDrop
