#pragma once

namespace Fenn::Sandbox::Interactables {

// Shows or hides all that stands directly below it.
class ToggleChildren : public Behaviour {
public:
    void Toggle() { SetActive(!active); }
    void SetActive(bool isActive);

    void OnStart() override { SetActive(startActive); }

private:
    bool startActive = true;
    bool active = false;

    BOOST_DESCRIBE_CLASS(ToggleChildren, (Behaviour), (Toggle, SetActive), (), (startActive))
};

}  // namespace Fenn::Sandbox::Interactables
