#include "activity_framework/base/Condition.h"
#include "activity_framework/base/Layer.h"
#include "activity_framework/drag_n_drop/DragNDropController.h"

namespace Olm_Core::Templates::Base::DragNDrop {

// Can be found by fingers only while something is dragged: a place to drop it, say.
class DraggingActiveObjectLayer : public Behaviour {
    void Init(Service<DragNDropController> dragNDropController) {
        Hear(dragNDropController->DragStarted(), &DraggingActiveObjectLayer::OnDragStarted);
        Hear(dragNDropController->DragFinished(), &DraggingActiveObjectLayer::OnDragFinished);
    }

    void OnDragStarted(const Ref<IDraggable>&) {
        if (!_addtionalCondition || _addtionalCondition->IsMet())
            MoveToLayer(Object(), _interactionLayerMask);
    }
    void OnDragFinished(const Ref<IDraggable>&) { MoveToLayer(Object(), _defaultLayer); }

    std::string _defaultLayer = "Default";
    std::string _interactionLayerMask = "Interactable";  // one layer, by its name
    Ref<Conditions::Condition> _addtionalCondition;      // asked when a drag begins

    BOOST_DESCRIBE_CLASS(DraggingActiveObjectLayer, (Behaviour), (), (),
                         (_defaultLayer, _interactionLayerMask, _addtionalCondition, Init))
};

PLATFORM_REGISTER(DraggingActiveObjectLayer)

}  // namespace Olm_Core::Templates::Base::DragNDrop
