#pragma once

#include "core/values/Bounds.h"
#include "presentation/camera/ICameraController.h"

namespace Olm_Core::EnvCore::CameraControl {

// How far the world of a scene reaches.
class IWorldBounds {
public:
    virtual ~IWorldBounds() = default;
    virtual Utils::Bounds WorldBounds() const = 0;
};

// How far to the sides the camera can go without showing the world's end; taken once.
class CameraBounds {
public:
    CameraBounds(Ref<ICameraController> cameraController, Ref<IWorldBounds> worldBounds);

    float Left() const { return limits.Left; }
    float Right() const { return limits.Right; }

    // In a world narrower than the view, a place left of `Left` ends there and every other at `Right`.
    Vector3 GetBoundedPosition(Vector3 position) const {
        return {limits.GetBoundedPosition(position).x, position.y, position.z};
    }

private:
    Utils::Bounds limits;
};

}  // namespace Olm_Core::EnvCore::CameraControl
