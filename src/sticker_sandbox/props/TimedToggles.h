#pragma once

namespace Varrow::Tindle::Sandbox {

// Switches its own object on for a while.
class ToggleActiveOverTime : public Behaviour {
public:
    void ActivateSceneObject();
    void DeactivateSceneObject();
    void ToggleActivation() { isActive ? DeactivateSceneObject() : ActivateSceneObject(); }

    void OnUpdate() override;

private:
    float timeToDeactivate = 5;  // seconds
    bool isActive = false;       // switched on here, not by the scene
    float timer = 0;

    BOOST_DESCRIBE_CLASS(ToggleActiveOverTime, (Behaviour),
                         (ActivateSceneObject, DeactivateSceneObject, ToggleActivation), (),
                         (timeToDeactivate))
};

// Switches a component off when it has been on for a while, whoever has switched it on.
class ToggleComponentOverTime : public Behaviour {
public:
    void Activate() { Toggle(true); }
    void Deactivate() { Toggle(false); }
    void Toggle(bool active);
    void ToggleActivation();

    void OnWake() override;
    void OnUpdate() override;

private:
    float timeToDeactivate = 5;  // seconds
    Ref<Component> componentToToggle;
    bool startActive = false;
    float timer = 0;

    BOOST_DESCRIBE_CLASS(ToggleComponentOverTime, (Behaviour),
                         (Activate, Deactivate, Toggle, ToggleActivation), (),
                         (timeToDeactivate, componentToToggle, startActive))
};

}  // namespace Varrow::Tindle::Sandbox
