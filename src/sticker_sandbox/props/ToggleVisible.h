#pragma once

namespace Varrow::Tindle::Sandbox::Interactables {

// Uncovers what is hidden behind it as soon as it is moved away.
class ToggleVisible : public Behaviour {
public:
    void Show(bool visible);
    void ToggleShow();  // only as long as it stands where it stood at first
    void ToggleSceneObjectVisibleIfMoved(bool visible);

    void OnWake() override { startPosition = Place().Position(); }
    void OnStart() override { Show(!hideOnStart); }
    void OnUpdate() override { ToggleSceneObjectVisibleIfMoved(true); }

private:
    bool HasMoved() const { return (Place().Position() - startPosition).SquaredLength() >= 1e-10f; }

    bool hideOnStart = false;
    Ref<SceneObject> sceneObjectToHide;
    Vector3 startPosition;

    BOOST_DESCRIBE_CLASS(ToggleVisible, (Behaviour), (Show, ToggleShow, ToggleSceneObjectVisibleIfMoved), (),
                         (hideOnStart, sceneObjectToHide))
};

}  // namespace Varrow::Tindle::Sandbox::Interactables
