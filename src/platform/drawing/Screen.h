#pragma once

#include <span>
#include <string>

#include "platform/base/Vectors.h"

namespace platform {

// What the child sees: a picture of one shape and size, chosen at the start and never changed. Its origin is
// the lower left corner. The window shows it as large as it fits, with bars beside it.
class Screen {
public:
    Screen();  // the size that the app's facts tell

    Vector2Int Size() const { return size; }
    float Aspect() const { return float(size.x) / float(size.y); }

    // Its height in that of a screen of 800 pixels, for which the ways of fingers are told.
    float Scale() const { return float(size.y) / 800; }

    // The largest picture on a display of so many pixels: in the display's own shape, or in the one that a
    // start option names, as in "--shape=4:3", but always between 4:3 and 2:1.
    static Vector2Int SizeOn(Vector2Int display, std::span<const std::string> startOptions);

private:
    Vector2Int size;
};

}  // namespace platform
