#pragma once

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
    SceneEvent<> clicked;
    Signal<> listeners;

    BOOST_DESCRIBE_CLASS(Button, (Component), (Click, SetInteractable), (), (interactable, clicked))
};

}  // namespace platform
