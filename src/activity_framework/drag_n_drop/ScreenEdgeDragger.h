#pragma once

#include "presentation/input/InputReader.h"

namespace Olm_Core::Templates::Base::DragNDrop {

using EnvCore::Input::Gestures::SwipeInput;

// Tells, while it is switched on, in every frame that the finger is near an edge of the screen: for whoever
// scrolls on from there. A lifted finger counts as resting where it was.
class ScreenEdgeDragger : public Behaviour {
public:
    void ActivateScreenEdgeMovement(bool activateEdgeMovement) { _edgeDragging = activateEdgeMovement; }
    bool IsOnTheEdge() const { return _isOnTheEdge; }

    // The side is 1 to the right and up, -1 to the left and down, and 0 where no edge is near or where it is
    // switched off.
    Listeners<Vector2, const SwipeInput&> EdgeDragging() { return Listeners(edgeDragging); }

    void OnEnable() override;
    void OnLateUpdate() override;

private:
    bool _disableEdgeDetectionX = false;
    bool _disableEdgeDetectionY = false;
    float _edgeDragPercentageX = 0.8f;  // of the way from the middle of the screen to its edge
    float _edgeDragPercentageY = 0.8f;
    SwipeInput _lastSwipeInput;
    bool _edgeDragging = false;
    bool _isOnTheEdge = false;
    Service<EnvCore::Input::InputReader> _inputReader;
    Signal<Vector2, const SwipeInput&> edgeDragging;

    BOOST_DESCRIBE_CLASS(ScreenEdgeDragger, (Behaviour), (ActivateScreenEdgeMovement), (),
                         (_disableEdgeDetectionX, _disableEdgeDetectionY, _edgeDragPercentageX,
                          _edgeDragPercentageY, _inputReader))
};

}  // namespace Olm_Core::Templates::Base::DragNDrop
