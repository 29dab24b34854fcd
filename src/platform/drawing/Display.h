#pragma once

#include <memory>

#include "platform/drawing/Camera.h"
#include "platform/graphics/Painter.h"

namespace platform {

// What the screen shows (The<Display>()): in each frame a camera draws, then the overlays, and the window
// gets it, unless all is as it was. It begins with its first use; an app that never asks for it needs no
// graphics card.
class Display {
public:
    Display();

    // Those of the last frame. Offscreen, where nobody sees them, only the frames are painted that somebody
    // asks for.
    const std::shared_ptr<RenderTexture>& Pixels();

private:
    void Draw();
    void Paint();
    void Clear();
    void DrawFor(const Camera& camera);
    void DrawMasks();
    void DrawOverlays();

    std::shared_ptr<RenderTexture> pixels;
    Painter painter;
    uint64_t painted = 0;  // fingerprint of what the pixels show,
    uint64_t edition = 0;  // as long as nobody else has painted there
    bool isShown = false;  // by the window
};

}  // namespace platform
