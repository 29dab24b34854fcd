#pragma once

#include "presentation/input/InputReader.h"

namespace Varrow::Tindle {

// Tells a touch that fills from a drag that paints. Every contact that ends before it has become a drag is a
// touch, however long it took.
class ColouringInputController : public Behaviour {
public:
    using SwipeInput = Fenn::Input::Gestures::SwipeInput;
    using Inputs = Listeners<const SwipeInput&>;

    Inputs PressedAndHold() { return Inputs(pressedAndHold); }  // at its release, as it was at the press
    Inputs Dragged() { return Inputs(dragged); }
    Inputs Released() { return Inputs(released); }  // before the next press begins

    // Touches count for nothing in between; drags do.
    void BlockInput();
    void UnblockInput() { isBlocking = false; }

    void OnWake() override;

private:
    void OnPressed(const SwipeInput& input);
    void OnDragged(const SwipeInput& input);
    void OnReleased(const SwipeInput& input);

    Service<Fenn::Input::InputReader> inputReader;

    bool isHolding = false;
    SwipeInput pressedInput;
    bool isBlocking = false;
    Signal<const SwipeInput&> pressedAndHold, dragged, released;

    BOOST_DESCRIBE_CLASS(ColouringInputController, (Behaviour), (), (), (inputReader))
};

}  // namespace Varrow::Tindle
