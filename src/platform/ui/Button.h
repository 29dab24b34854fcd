#pragma once

#include <limits>

#include "platform/objects/SceneEvent.h"
#include "platform/ui/PointerEvents.h"

namespace platform {

// Tells of clicks on its object.
class Button : public Component, public IPointerClick {
public:
    Listeners<> Clicked() { return Listeners(listeners); }
    void RemoveAllListeners() { listeners.RemoveAll(); }  // those in the data stay

    // As if it were clicked, also when it is not interactable.
    void Click();

    bool IsInteractable() const;  // itself and the groups above it
    void SetInteractable(bool on) { interactable = on; }

    void OnPointerClick(PointerEvent& event) override;

private:
    bool interactable = true;
    float pause = 0;  // seconds after a click in which it is deaf, as small hands tap twice
    SceneEvent<> clicked;
    double lastClick = -std::numeric_limits<double>::infinity();  // seconds of the real clock
    Signal<> listeners;

    BOOST_DESCRIBE_CLASS(Button, (Component), (Click, SetInteractable), (), (interactable, pause, clicked))
};

}  // namespace platform
