#pragma once

#include "platform/drawing/CurvePath.h"
#include "platform/drawing/SpriteRenderer.h"

namespace Tindle::Tracing {

// A hand that goes along a stroke once, to show the way.
class HandTutorial : public Behaviour {
public:
    void Initialise(Ref<CurvePath> curve);
    void Play();  // from the start
    void Stop();

protected:
    // Whether the stroke is only a point, where the hand rests for a while.
    virtual bool IsPoint(const CurvePath&) const { return false; }

private:
    Routine Follow();

    float speed = 0;  // units a second
    Ref<SpriteRenderer> handSprite;
    Ref<CurvePath> curvePath;
    std::shared_ptr<RoutineRun> anim;

    BOOST_DESCRIBE_CLASS(HandTutorial, (Behaviour), (Play, Stop), (), (speed, handSprite))
};

}  // namespace Tindle::Tracing
