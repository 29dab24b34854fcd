/*
 * Switches objects on and off, destroys them, moves them to layers, plays effects and copies
 * templates into the scene. Those derived from OperationWithTarget get their object handed to
 * DoOn; the others work on references of their own in Do. None of them waits for what it sets off,
 * so an effect may still be playing when the next step begins. Missing effects and spawn roots are
 * passed over in silence, whereas a missing interactable or an empty place in the template list is
 * logged.
 */
#include "activity_framework/base/Layer.h"
#include "activity_framework/base/Operation.h"
#include "activity_framework/drag_n_drop/IDraggable.h"
#include "platform/drawing/ParticleSystem.h"
#include "platform/scenes/Template.h"

// Operations that make, change and destroy objects.

namespace Olm_Core::Templates::Base::Operations {

class SetObjectActiveStateOperation : public OperationWithTarget {
    void DoOn(Transform& target) override { target.Object().SetActive(_active); }

    bool _active = false;

    BOOST_DESCRIBE_CLASS(SetObjectActiveStateOperation, (OperationWithTarget), (), (), (_active))
};

// From the last to the first.
class SetChildrenActiveStateOperation : public OperationWithTarget {
    void DoOn(Transform& target) override {
        // A copy of the list, so that handlers which add or remove children during the loop don't
        // disturb it.
        const auto children = target.Object().Children();
        for (size_t i = children.size(); i-- > 0;) children[i]->SetActive(_isActive);
    }

    bool _isActive = false;

    BOOST_DESCRIBE_CLASS(SetChildrenActiveStateOperation, (OperationWithTarget), (), (), (_isActive))
};

// Leaves the target itself in place and takes its children from the last to the first, over a copy
// of the list, since destroying a child may change the original.
class DestroyChildrenOperation : public OperationWithTarget {
    void DoOn(Transform& target) override {
        const auto children = target.Object().Children();
        // The index is tested before it is lowered: with three children it runs 2, 1, 0, and with
        // none the body is never entered, though size_t can't go below zero.
        for (size_t i = children.size(); i-- > 0;) children[i]->Destroy();
    }

    BOOST_DESCRIBE_CLASS(DestroyChildrenOperation, (OperationWithTarget), (), (), ())
};

// With an effect where it was.
class DestroyObjectOperation : public OperationWithTarget {
    void DoOn(Transform& target) override {
        // Position and effect come before Destroy, while the target's place can still be read.
        // With _repositionVfx off, the effect plays wherever it stands.
        if (_vfx && _repositionVfx) _vfx->Place().SetPosition(target.Position());
        if (_vfx) _vfx->Play();
        target.Object().Destroy();
    }

    Ref<ParticleSystem> _vfx;
    bool _repositionVfx = true;

    BOOST_DESCRIBE_CLASS(DestroyObjectOperation, (OperationWithTarget), (), (), (_vfx, _repositionVfx))
};

class PlayVfxOperation : public Operation {
    void Do() override {
        if (_vfx) _vfx->Play();
    }

    Ref<ParticleSystem> _vfx;

    BOOST_DESCRIBE_CLASS(PlayVfxOperation, (Operation), (), (), (_vfx))
};

class StopVfxOperation : public Operation {
    void Do() override {
        if (_vfx) _vfx->Stop();
    }

    Ref<ParticleSystem> _vfx;

    BOOST_DESCRIBE_CLASS(StopVfxOperation, (Operation), (), (), (_vfx))
};

class SetObjectLayerOperation : public OperationWithTarget {
    void DoOn(Transform& target) override { MoveToLayer(target.Object(), _layerName); }

    std::string _layerName;

    BOOST_DESCRIBE_CLASS(SetObjectLayerOperation, (OperationWithTarget), (), (), (_layerName))
};

class SetInteractionOperation : public OperationWithTarget {
    void DoOn(Transform& target) override {
        // Looks for the component on the target's object, and the log line names both this
        // operation and the target.
        if (const auto touched = target.Object().Find<Interaction::IInteractable>())
            touched->SetInteractable(_interactionValue);
        else
            Log::Error(fmt::format("{} - {}: IInteractable component is missing", Name(), target.Name()));
    }

    bool _interactionValue = true;

    BOOST_DESCRIBE_CLASS(SetInteractionOperation, (OperationWithTarget), (), (), (_interactionValue))
};

class SpawnTemplateOperation : public Operation {
    void Do() override {
        // Copies through the container instead of directly, and puts the copy below the root.
        // Without a template or a root nothing is made.
        if (_template && _templateRoot)
            _diContainer->Copy(_template->Root(), {.parent = &_templateRoot->Object()});
    }

    std::shared_ptr<Template> _template;
    Ref<Transform> _templateRoot;
    Service<Container> _diContainer;

    BOOST_DESCRIBE_CLASS(SpawnTemplateOperation, (Operation), (), (),
                         (_template, _templateRoot, _diContainer))
};

class SpawnRandomTemplateOperation : public Operation {
    void Do() override {
        // Checked before the draw, which needs at least one place to choose from.
        if (_templates.empty() || !_templateRoot) return;
        // The number is used as an index, so the upper bound has to be exclusive: three templates
        // allow 0, 1 and 2.
        const int chosen = The<Random>().Whole(0, int(_templates.size()));
        // An empty place in the list still takes part in the draw. When it is hit, nothing is
        // spawned and its index is logged.
        if (const auto& original = _templates[size_t(chosen)])
            _diContainer->Copy(original->Root(), {.parent = &_templateRoot->Object()});
        else
            Log::Error(fmt::format("{} has no template at place {}", Name(), chosen));
    }

    std::vector<std::shared_ptr<Template>> _templates;
    Ref<Transform> _templateRoot;
    Service<Container> _diContainer;

    BOOST_DESCRIBE_CLASS(SpawnRandomTemplateOperation, (Operation), (), (),
                         (_templates, _templateRoot, _diContainer))
};

PLATFORM_REGISTER(SetObjectActiveStateOperation, SetChildrenActiveStateOperation, DestroyChildrenOperation,
                  DestroyObjectOperation, PlayVfxOperation, StopVfxOperation, SetObjectLayerOperation,
                  SetInteractionOperation, SpawnTemplateOperation, SpawnRandomTemplateOperation)

}  // namespace Olm_Core::Templates::Base::Operations
