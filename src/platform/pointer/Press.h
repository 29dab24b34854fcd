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

    struct State {
        bool isDown = false;
        Vector2 position = {};
        float pressure = 1;
    };

    // What happened, in its order. One change shows in each frame.
    void Take(const State& state) { coming.push_back(state); }
    void BeginFrame();
    void Join(const Press& other);  // shows several as one

    bool isHeld = false;
    bool wentDown = false;
    bool wentUp = false;
    bool hasMoved = false;
    Vector2 position;
    float pressure = 1;
    std::vector<State> coming;
};

}  // namespace platform
