#pragma once

#include "activity_framework/drag_n_drop/IDraggable.h"
#include "platform/objects/Layers.h"
#include "presentation/camera/CameraProvider.h"
#include "presentation/input/InputReader.h"

namespace Olm_Core::Templates::Base::Interaction {

// What answers when it is tapped.
class IInteractive : public IInteractable {
public:
    virtual void Interaction() = 0;
};

// Tells what is tapped, however fast. Only the frontmost thing under the finger counts, whether it answers or
// not; windows lie in front of all.
class InteractionController : public Behaviour {
public:
    void SetInteractionState(bool isActive) { _isActive = isActive; }

private:
    void Construct(OptionalService<EnvCore::Input::InputReader> inputReader);
    void Tap(const EnvCore::Input::Gestures::TapInput& tapInput);

    LayerMask _interactionLayerMask;  // nothing is found on any other
    Service<EnvCore::CameraControl::CameraProvider> _cameraProvider;
    Ref<EnvCore::Input::InputReader> _inputReader;
    bool _isActive = true;

    BOOST_DESCRIBE_CLASS(InteractionController, (Behaviour), (SetInteractionState), (),
                         (_interactionLayerMask, _cameraProvider, Construct))
};

}  // namespace Olm_Core::Templates::Base::Interaction
