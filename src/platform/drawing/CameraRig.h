#pragma once

#include "platform/drawing/Camera.h"
#include "platform/objects/SceneObject.h"

namespace platform {

// A view that a real camera can take over.
class RigCamera : public Component {
public:
    virtual void Steer(Camera& camera) const = 0;

private:
    BOOST_DESCRIBE_CLASS(RigCamera, (Component), (), (), ())
};

// The plain one: a lens, and somebody to follow. Without a target the real camera stays where others put it.
class VirtualCamera : public RigCamera {
public:
    float LensSize() const { return lensSize; }
    void SetLensSize(float halfHeight) { lensSize = halfHeight; }

    const Ref<Transform>& FollowTarget() const { return followTarget; }
    void SetFollowTarget(Ref<Transform> target) { followTarget = target; }
    const Ref<Transform>& LookAtTarget() const { return lookAtTarget; }
    void SetLookAtTarget(Ref<Transform> target) { lookAtTarget = target; }

    void Steer(Camera& camera) const override;

private:
    float lensSize = 5;  // half of the view's height in units
    Ref<Transform> followTarget;
    Ref<Transform> lookAtTarget;  // shown in the middle when there is nobody to follow

    BOOST_DESCRIBE_CLASS(VirtualCamera, (RigCamera), (SetLensSize), (),
                         (lensSize, followTarget, lookAtTarget))
};

// Stands on the real camera's object and names the view that it takes over, from the scene's data on.
class CameraDirector : public Component {
public:
    const Ref<RigCamera>& Live() const { return live; }
    void SetLive(Ref<RigCamera> camera);
    Listeners<RigCamera&> Activated() { return Listeners(activated); }

protected:
    void EnterService() override;
    void LeaveService() override { steering.End(); }

private:
    void Steer();

    Ref<RigCamera> live;
    Signal<RigCamera&> activated;
    Subscription steering;

    BOOST_DESCRIBE_CLASS(CameraDirector, (Component), (SetLive), (), (live))
};

}  // namespace platform
