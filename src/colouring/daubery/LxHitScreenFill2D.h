#pragma once

#include "colouring/daubery/LxHitScreen2D.h"

namespace Daubery {

// A lasso: what a stroke goes round is filled with single dabs, in rows, when its finger is lifted.
class LxHitScreenFill2D : public LxHitScreen2D {
public:
    static Rect GetArea(std::span<const Vector2> points);

    // Whether a closed path goes round a point. Points on a left or upper edge are outside.
    static bool Contains(std::span<const Vector2> points, Vector2 xy);

    // Above 0 on the one side of a line, below 0 on the other.
    static double LineSide(Vector2 a, Vector2 b, Vector2 p);

protected:
    void OnFingerUp(Link& link) override;  // tells no end

private:
    float fillSpacing = 5;  // pixels

    BOOST_DESCRIBE_CLASS(LxHitScreenFill2D, (LxHitScreen2D), (), (), (fillSpacing))
};

}  // namespace Daubery
