#pragma once

#include <memory>

#include "platform/drawing/Camera.h"
#include "platform/graphics/Painter.h"

namespace platform {

// What the screen shows (The<Display>()): in each frame a camera draws, then the overlays, and the window
// gets it. It begins with its first use; an app that never asks for it needs no graphics card.
class Display {
public:
    Display();

    const std::shared_ptr<RenderTexture>& Pixels() const { return pixels; }

private:
    void Draw();
    void Clear();
    void DrawFor(const Camera& camera);
    void DrawMasks();
    void DrawOverlays();

    std::shared_ptr<RenderTexture> pixels;
    Painter painter;
};

}  // namespace platform
