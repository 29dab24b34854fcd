/*
 * Turns taps on the scene into calls on the object that lies in front at that point. Single and
 * double taps take the same path: release position to world point, one physics hit, then the
 * interactive part of the object that was hit. The component below answers by starting an
 * operation, and the installer makes the scene's controller available to others.
 */
#include "activity_framework/interaction/InteractionController.h"

#include "activity_framework/base/Operation.h"
#include "platform/physics/Physics.h"

namespace Olm_Core::Templates::Base::Interaction {

void InteractionController::Construct(OptionalService<EnvCore::Input::InputReader> inputReader) {
    // Without a reader nothing is heard, so Tap, which uses the reader unchecked, is not reached
    // from here.
    if (!inputReader) return;
    _inputReader = inputReader;
    Hear(inputReader->Tapped(), &InteractionController::Tap);
    Hear(inputReader->DoubleTapped(), &InteractionController::Tap);
}

void InteractionController::Tap(const EnvCore::Input::Gestures::TapInput& tapInput) {
    // A press on the UI is not passed through to what lies behind it.
    if (!_isActive || _inputReader->UIPressed()) return;
    const Vector3 point =
        _cameraProvider->GetCameraController()->Camera()->ScreenToWorld(tapInput.ReleasePosition);
    std::array<Hit, 1> front;
    if (The<Physics>().HitsAt(point.XY(), _interactionLayerMask, front) == 0) return;
    const auto tapped = front[0].collider->Object().Find<IInteractive>();
    if (tapped && tapped->Interactable()) tapped->Interaction();
}

// Plays its operation anew at each tap.
class InteractiveComponent : public Behaviour, public IInteractive {
    // Does not ask whether it is interactable; the controller does that before. A scene event that
    // calls this directly plays the operation even when it is switched off.
    void Interaction() override { Operations::Start(_interactionOperation, Lifetime()); }
    bool Interactable() const override { return interactable; }
    void SetInteractable(bool on) override { interactable = on; }

    // Waking overwrites whatever SetInteractable was told earlier.
    void OnWake() override { interactable = _defaultInteractableState; }

    bool _defaultInteractableState = true;
    Ref<Operations::Operation> _interactionOperation;
    bool interactable = true;

    BOOST_DESCRIBE_CLASS(InteractiveComponent, (Behaviour), (), (),
                         (Interaction, SetInteractable, _defaultInteractableState, _interactionOperation))
};

class InteractionInstaller : public Installer {
    void InstallBindings(Container& container) override {
        container.Bind<InteractionController>().Instance(_interactionController);
    }

    Ref<InteractionController> _interactionController;

    BOOST_DESCRIBE_CLASS(InteractionInstaller, (Installer), (), (), (_interactionController))
};

PLATFORM_REGISTER(InteractionController, InteractiveComponent, InteractionInstaller)

}  // namespace Olm_Core::Templates::Base::Interaction
