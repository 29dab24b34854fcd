#pragma once

namespace Fenn::Sandbox::Utilities {

class DestroyObject : public Behaviour {
public:
    void DoDestroy() { Object().Destroy(); }

private:
    BOOST_DESCRIBE_CLASS(DestroyObject, (Behaviour), (DoDestroy), (), ())
};

class EventOnAwake : public Behaviour {
public:
    void OnWake() override { onAwakeEvent.Raise(); }

private:
    SceneEvent<> onAwakeEvent;

    BOOST_DESCRIBE_CLASS(EventOnAwake, (Behaviour), (), (), (onAwakeEvent))
};

class DeactivateOnAwake : public Behaviour {
public:
    void OnWake() override { Object().SetActive(false); }

private:
    BOOST_DESCRIBE_CLASS(DeactivateOnAwake, (Behaviour), (), (), ())
};

// Stays where another object is, behind all that has moved in a frame.
class FollowTransform : public Behaviour {
public:
    void OnLateUpdate() override;

private:
    Ref<Transform> target;
    bool retainZ = true;

    BOOST_DESCRIBE_CLASS(FollowTransform, (Behaviour), (), (), (target, retainZ))
};

}  // namespace Fenn::Sandbox::Utilities
