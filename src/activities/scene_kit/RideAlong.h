#pragma once

#include "platform/drawing/Camera.h"
#include "platform/motion/Tween.h"

namespace Varrow::Tindle {

struct CameraState {
    Vector3 position;
    float size = 5;  // half the height that is seen

    BOOST_DESCRIBE_CLASS(CameraState, (), (position, size), (), ())
};

// Takes the camera along with whoever rides, the last one if there are several: from the view that belongs to
// the begin of the way to that of its end, always a little behind.
class RideAlong : public Behaviour {
public:
    void OnEnable() override { velocity = {}; }
    void OnLateUpdate() override;

private:
    float Progress() const;  // 0 to 1; 0 while nobody rides

    std::vector<Ref<Transform>> riders;
    float begin = 0, end = 0;  // x in the world
    CameraState atBegin, atEnd;
    float width = 0;          // units that are seen at least, also on a narrow screen
    float smoothTime = 0.4f;  // seconds
    Vector3 velocity;         // of the view's middle, and of its size

    BOOST_DESCRIBE_CLASS(RideAlong, (Behaviour), (), (),
                         (riders, begin, end, atBegin, atEnd, width, smoothTime))
};

}  // namespace Varrow::Tindle
