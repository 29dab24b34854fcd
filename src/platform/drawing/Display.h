#pragma once

#include <memory>

#include "platform/drawing/Camera.h"
#include "platform/graphics/Painter.h"

namespace platform {

// What the screen shows (The<Display>()): in each frame a camera draws, then the overlays, and the window
// gets it. Only what looks otherwise than before is painted. It begins with its first use; an app that never
// asks for it needs no graphics card.
class Display {
public:
    Display();

    // Those of the last frame, for an app that runs offscreen. As nobody sees them, only the frames are
    // painted that somebody asks for.
    const std::shared_ptr<RenderTexture>& Pixels();

private:
    void Draw();
    void TakeTarget();
    bool Paint();  // false when all looks as before
    void Clear();
    void DrawFor(const Camera& camera);
    void DrawMasks();
    void DrawOverlays();

    std::shared_ptr<RenderTexture> pixels;  // none: the window itself is painted on
    Painter painter;
    Mosaic painted;          // what is there,
    uint64_t edition = 0;    // as long as nobody else has painted on the pixels
    bool isPainted = false;  // the present frame
};

}  // namespace platform
