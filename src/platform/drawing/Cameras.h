#pragma once

#include <functional>
#include <vector>

#include "platform/drawing/Camera.h"

namespace platform {

// The cameras that are switched on.
class Cameras {
public:
    void Add(Camera& camera);
    void Remove(Camera& camera);

    Ref<Camera> Main() const;
    Ref<Camera> Front() const;
    Ref<Camera> Drawing() const { return drawing; }
    Listeners<Camera&> AboutToDraw() { return Listeners(aboutToDraw); }

    // Only the one in front, after its notice: it covers all others. False when there is none.
    bool Draw(const std::function<void(Camera&)>& draw);

private:
    std::vector<Camera*> all;  // the one switched on last is the last
    Ref<Camera> drawing;
    Signal<Camera&> aboutToDraw;
};

}  // namespace platform
