/*
 * Turns presses and drags into lane names for the listeners of LaneTapped. OnEnable ties both
 * handlers to the input reader, and both end in Touch, which needs the camera that OnWake fetches.
 */
#pragma once

#include "platform/drawing/Camera.h"
#include "platform/physics/Collider.h"
#include "presentation/input/InputReader.h"

namespace Fenn::EndlessRunner {

// Tells which lane a finger presses or passes.
class LaneInput : public Behaviour {
public:
    Listeners<const std::string&> LaneTapped() { return Listeners(laneTapped); }  // "top", "mid" or "bot"

    void OnWake() override { mainCam = Camera::Main(); }
    void OnEnable() override;

private:
    void OnPressed(const Input::Gestures::SwipeInput& swipe) { Touch(swipe.StartPosition); }
    // A drag that stays within one lane raises the same name repeatedly, so listeners must cope
    // with repeats.
    void OnDragged(const Input::Gestures::SwipeInput& swipe) { Touch(swipe.PreviousPosition); }
    void Touch(Vector2 screen) const;

    Ref<Collider> topLane;
    Ref<Collider> midLane;
    Ref<Collider> botLane;
    Service<Input::InputReader> inputReader;

    Ref<Camera> mainCam;
    Signal<const std::string&> laneTapped;

    BOOST_DESCRIBE_CLASS(LaneInput, (Behaviour), (), (), (topLane, midLane, botLane, inputReader))
};

}  // namespace Fenn::EndlessRunner
