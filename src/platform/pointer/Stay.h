#pragma once

#include "platform/base/Vectors.h"

namespace platform {

// Where a finger is, and since when. It goes nowhere by trembling, nor by sliding as a tired thumb does.
class Stay {
public:
    Stay(Vector2 place, double time) : place(place), since(time) {}

    void Take(Vector2 newPlace, double time);  // seconds of the real clock, here and above

    // Whether it only lies there.
    bool IsRest() const;

private:
    Vector2 place;
    double since;
};

}  // namespace platform
