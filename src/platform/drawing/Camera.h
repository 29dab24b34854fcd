#pragma once

#include "platform/base/Colour.h"
#include "platform/base/Signal.h"
#include "platform/base/Vectors.h"
#include "platform/objects/Component.h"

namespace platform {

struct Ray {
    Vector3 origin;
    Vector3 direction;  // of length 1
};

// Shows a part of the world on the whole screen, without perspective. What it looks at is its object's place;
// nothing is ever too near or too far.
class Camera : public Component {
public:
    // The one switched on last, among those that may be it.
    static Ref<Camera> Main();

    // The one that is seen: it covers all others.
    static Ref<Camera> Front();

    // The one that is drawing just now; none outside of drawing.
    static Ref<Camera> Drawing();

    // Raised before a camera draws.
    static Listeners<Camera&> AboutToDraw();

    float OrthographicSize() const { return orthographicSize; }
    void SetOrthographicSize(float halfHeight) { orthographicSize = halfHeight; }
    float Aspect() const;     // width by height
    Vector2 Extents() const;  // half of what it shows, in units
    const Colour& Background() const { return background; }
    void SetBackground(const Colour& colour) { background = colour; }
    int Order() const { return order; }  // the highest is seen; among equals the one switched on last
    bool MayBeMain() const { return isMain; }

    // Screen points are pixels, viewport points go from 0 to 1, both from the lower left corner. Their z is
    // the distance from the camera; back in the world z is 0, whatever it was.
    Vector3 ScreenToWorld(Vector3 screen) const;
    Vector3 WorldToScreen(Vector3 world) const;
    Vector3 ViewportToWorld(Vector3 viewport) const;
    Vector3 WorldToViewport(Vector3 world) const;
    Vector3 ScreenToViewport(Vector3 screen) const;
    Vector3 ViewportToScreen(Vector3 viewport) const;

    // From the near distance along the direction that it looks in.
    Ray ScreenToRay(Vector2 screen) const;

    Matrix WorldToClip() const;  // -1 to 1 across the screen, and z always 0

protected:
    void EnterService() override;
    void LeaveService() override;

private:
    bool isMain = true;          // may be the main camera
    float orthographicSize = 5;  // half of its height in units
    float nearDistance = 0.3f;   // units
    int order = 0;
    Colour background = Colour(0.749f, 0.91f, 0.961f);

    BOOST_DESCRIBE_CLASS(Camera, (Component), (SetOrthographicSize, SetBackground), (),
                         (isMain, orthographicSize, nearDistance, order, background))
};

}  // namespace platform
