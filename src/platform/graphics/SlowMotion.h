#pragma once

#include <cstdint>
#include <span>
#include <unordered_map>
#include <vector>

#include "platform/base/Vectors.h"

namespace platform {

// Holds things back that move slowly: they go from picture to picture in steps too small to be seen, and the
// pictures between need no painting. What rests lies exactly where it belongs.
//
// A newcomer does, too, while its neighbours are held back, so that a gap may show between things that move
// together. Hence all of them catch up in the next picture.
class SlowMotion {
public:
    // Where the corners of a thing are held back in this picture; nothing when they lie where they belong.
    // `look` is another number when anything but its place has changed.
    std::span<const Vector2> HoldBack(const void* thing, uint64_t look, std::vector<Vector2> corners);

    // What was not in it is forgotten.
    void EndPicture();

private:
    struct Thing {
        uint64_t look = 0;
        std::vector<Vector2> wanted;  // its corners in pixels, where they belong
        std::vector<Vector2> shown;   // and where they were last painted
        bool isInPicture = false;
    };

    std::unordered_map<const void*, Thing> things;
    bool hasNewcomer = false;
    bool allCatchUp = false;
};

}  // namespace platform
