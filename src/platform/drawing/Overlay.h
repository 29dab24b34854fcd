#pragma once

#include <vector>

namespace platform {

class Painter;

// Something that lies over all that the cameras draw.
class Overlay {
public:
    virtual ~Overlay() = default;
    virtual int OverlayOrder() const = 0;     // the higher lies in front; among equals the one added last
    virtual void Draw(Painter& painter) = 0;  // in screen pixels, from the lower left corner
};

// The overlays of the app: `The<Overlays>()`.
class Overlays {
public:
    void Add(Overlay& overlay) { all.push_back(&overlay); }
    void Remove(Overlay& overlay) { std::erase(all, &overlay); }
    std::vector<Overlay*> FromBehind() const;

private:
    std::vector<Overlay*> all;
};

}  // namespace platform
