#pragma once

#include <vector>

#include "platform/base/Vectors.h"

namespace platform {

// A key, a button or a finger, as it shows in this frame. However short a press is, it is held in one frame
// and goes up in a later one.
class Press {
public:
    bool IsHeld() const { return isHeld; }
    bool WentDown() const { return wentDown; }
    bool WentUp() const { return wentUp; }

private:
    friend class Keys;
    friend class Pointer;

    // What happened, in its order; one change shows in each frame.
    struct News {
        bool isDown = false;
        Vector2 position;
        float pressure = 1;
    };
    void Take(News news) { coming.push_back(news); }
    void BeginFrame();
    void Join(const Press& other);  // for those that are several in one

    bool isHeld = false;
    bool wentDown = false;
    bool wentUp = false;
    Vector2 position;
    float pressure = 1;
    std::vector<News> coming;
};

}  // namespace platform
