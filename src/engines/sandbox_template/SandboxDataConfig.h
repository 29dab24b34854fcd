#pragma once

#include "presentation/camera/CameraBounds.h"

namespace Olm_Core::Templates::Sandbox {

// How large the scene is, and where things are far away. Below its lower bound lies the tray.
class SandboxDataConfig : public Behaviour, public EnvCore::CameraControl::IWorldBounds {
public:
    float SandboxScalerHorizon() const { return _horizonYPosition; }
    float SandboxScalerLowestPoint() const { return _worldBounds.Bottom; }
    Utils::Bounds WorldBounds() const override { return _worldBounds; }

    float EdgeDragSpeed() const { return _edgeDragSpeed; }

private:
    float _horizonYPosition = 0;
    Utils::Bounds _worldBounds;
    float _edgeDragSpeed = 2;  // units that the view is sent ahead in each frame

    // Kept with the data, and without effect.
    float _edgeDragTimeToTarget = 0.2f;
    Ease _edgeDragEasing = Ease::OutSine;

    BOOST_DESCRIBE_CLASS(SandboxDataConfig, (Behaviour), (), (),
                         (_horizonYPosition, _worldBounds, _edgeDragSpeed, _edgeDragTimeToTarget,
                          _edgeDragEasing))
};

}  // namespace Olm_Core::Templates::Sandbox
