#pragma once

#include "platform/drawing/Camera.h"
#include "platform/ui/RectTransform.h"
#include "sticker_sandbox/camera/CameraController.h"

// What fits a scene to screens of any shape.

namespace Varrow::Tindle::Camera::Utils {

// Zooms by the screen's width to height.
class CameraAspectFitter : public Behaviour {
public:
    void OnWake() override;

private:
    float aspect = 0;
    float minAspectRatio = 1, maxAspectRatio = 3;
    float minSize = 0.1f, maxSize = 1;
    SceneEvent<> OnUpdateComplete;

    BOOST_DESCRIBE_CLASS(CameraAspectFitter, (Behaviour), (), (),
                         (aspect, minAspectRatio, maxAspectRatio, minSize, maxSize, OnUpdateComplete))
};

enum class Bounds { xMin = 0, xMax = 1, yMin = 2, yMax = 3 };
BOOST_DESCRIBE_ENUM(Bounds, xMin, xMax, yMin, yMax)

// Keeps its object at an edge of what the camera shows.
class ObjectToCameraBoundsSetter : public Behaviour {
public:
    void OnWake() override;
    void Refresh();

private:
    Bounds boundsPoint = Bounds::xMin;
    float offset = 0;                 // inwards
    float maxDistanceFromOrigin = 0;  // 0: any
    bool useSafeArea = false;
    Vector2 origin;

    BOOST_DESCRIBE_CLASS(ObjectToCameraBoundsSetter, (Behaviour), (Refresh), (),
                         (boundsPoint, offset, maxDistanceFromOrigin, useSafeArea))
};

}  // namespace Varrow::Tindle::Camera::Utils

namespace Varrow::Tindle::Camera {

// As wide as what the camera shows.
class MatchUiRectWidthToCameraBounds : public Behaviour {
public:
    void OnWake() override;
    void OnStart() override;

private:
    Ref<RectTransform> rectTransform;
    Ref<platform::Camera> mainCamera;

    BOOST_DESCRIBE_CLASS(MatchUiRectWidthToCameraBounds, (Behaviour), (), (), (rectTransform, mainCamera))
};

// Lets a scene's data switch the dragging at the screen's edge.
class DragToggleExample : public Behaviour {
public:
    void OnStart() override { Follow(); }
    void OnUpdate() override { Follow(); }

private:
    void Follow() {
        if (std::exchange(previousDrag, dragActive) != dragActive)
            cameraController->ToggleEdgeDragging(dragActive);
    }

    Ref<Fenn::Sandbox::Camera::CameraController> cameraController;
    bool dragActive = false;
    bool previousDrag = false;

    BOOST_DESCRIBE_CLASS(DragToggleExample, (Behaviour), (), (), (cameraController, dragActive))
};

}  // namespace Varrow::Tindle::Camera

namespace Varrow::Tindle {

class CameraReference : public Behaviour {
    Ref<platform::Camera> cameraReference;
    Ref<Fenn::Sandbox::Camera::CameraController> cameraControllerReference;

    BOOST_DESCRIBE_CLASS(CameraReference, (Behaviour), (), (), (cameraReference, cameraControllerReference))
};

}  // namespace Varrow::Tindle
