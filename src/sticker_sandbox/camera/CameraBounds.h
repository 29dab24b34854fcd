#pragma once

#include "platform/drawing/Camera.h"

namespace Fenn::Sandbox::Camera {

// How far a scene reaches, in world units. Each edge tells when somebody comes to it, and when he leaves it.
class Bounds {
public:
    virtual ~Bounds() = default;

    using EdgeListeners = Listeners<bool>;  // true: reached, false: left again
    EdgeListeners LeftExtentReachedEvent() { return EdgeListeners(leftEdge.changed); }
    EdgeListeners RightExtentReachedEvent() { return EdgeListeners(rightEdge.changed); }
    EdgeListeners TopExtentReachedEvent() { return EdgeListeners(topEdge.changed); }
    EdgeListeners BottomExtentReachedEvent() { return EdgeListeners(bottomEdge.changed); }

    virtual float Left() const { return left; }
    virtual float Right() const { return right; }
    virtual float Top() const { return top; }
    virtual float Bottom() const { return bottom; }
    void SetLeft(float x) { left = x; }
    void SetRight(float x) { right = x; }
    void SetTop(float y) { top = y; }
    void SetBottom(float y) { bottom = y; }

    // The nearest place within, after the edges have told what they know of this one.
    Vector2 CheckExtent(Vector2 position);
    virtual void CheckExtentEvents(Vector2 position);

protected:
    float left = 0;
    float right = 0;
    float top = 0;
    float bottom = 0;

private:
    struct Edge {
        bool isReached = false;
        Signal<bool> changed;
        void Set(bool isReachedNow);
    };
    Edge leftEdge, rightEdge, topEdge, bottomEdge;

    BOOST_DESCRIBE_CLASS(Bounds, (), (), (left, right, top, bottom), ())
};

// The same for the middle of a camera's view, so that the view never shows what lies outside.
class CameraBounds : public Bounds {
public:
    void SetCamera(Ref<platform::Camera> newCamera) { camera = newCamera; }
    float CameraWidth() const { return camera->Extents().x * 2; }
    float CameraHeight() const { return camera->Extents().y * 2; }

    float Left() const override { return left + CameraWidth() / 2; }
    float Right() const override { return right - CameraWidth() / 2; }
    float Top() const override { return top - CameraHeight() / 2; }
    float Bottom() const override { return bottom + CameraHeight() / 2; }

    // Judged by the view's edge on the side where the camera stands: a world has its middle at 0.
    void CheckExtentEvents(Vector2 position) override;

private:
    Ref<platform::Camera> camera;

    BOOST_DESCRIBE_CLASS(CameraBounds, (Bounds), (), (), ())
};

}  // namespace Fenn::Sandbox::Camera
