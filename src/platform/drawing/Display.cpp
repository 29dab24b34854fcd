/*
 * Composes each frame and brings it to the window or to a texture. Draw() first collects the
 * picture in the painter: the front camera's renderers, or a plain clearing, then the overlays.
 * Paint() compares that picture with the one painted before and paints only the differences.
 * Offscreen, Draw() stops after collecting, and the painting waits until Pixels() is asked for.
 */
#include "platform/drawing/Display.h"

#include "platform/base/Log.h"
#include "platform/drawing/Cameras.h"
#include "platform/drawing/Hierarchy.h"
#include "platform/drawing/Overlay.h"
#include "platform/drawing/Screen.h"
#include "platform/drawing/SpriteMask.h"
#include "platform/graphics/Graphics.h"
#include "platform/objects/SceneObject.h"
#include "platform/runtime/Runtime.h"
#include "platform/window/Window.h"

namespace platform {

constexpr Colour emptyScreen = {0, 0, 0};

Display::Display() {
    TakeTarget();
    The<Window>().Exposed().Add([this] { TakeTarget(); });
    The<Phases>().At(Phase::Drawing).Add([this] { Draw(); });
}

void Display::TakeTarget() {
    Graphics& graphics = The<Graphics>();
    const Vector2Int size = The<Screen>().Size();
    // With the record emptied, the next picture is compared with nothing instead of with what the
    // target held before.
    painted = {};
    if (!The<Window>().IsOffscreen() && graphics.CanPaintWindow(size)) {
        pixels = nullptr;
        graphics.ClearWindow();
    } else if (!pixels) {
        pixels =
            std::make_shared<RenderTexture>(RenderTexturePlan{.size = size, .stencil = Stencil::EightBits});
    }
}

void Display::Draw() {
    painter.Forget();
    isPainted = false;
    if (!The<Cameras>().Draw([this](Camera& camera) { DrawFor(camera); })) Clear();
    DrawOverlays();
    if (The<Window>().IsOffscreen()) return;
    if (!Paint()) return;
    pixels ? The<Graphics>().Show(*pixels) : The<Graphics>().ShowWindow();
}

bool Display::Paint() {
    const bool isSpoilt = pixels && pixels->Edition() != edition;
    // The exchange marks the frame as painted, so a second call in the same frame does nothing
    // unless somebody else has painted on the texture meanwhile.
    if (painter.IsEmpty() || (std::exchange(isPainted, true) && !isSpoilt)) return false;
    if (isSpoilt) painted = {};
    Mosaic wanted = painter.Look();
    const std::vector<Rect> changes = wanted.DifferencesFrom(painted);
    painter.Paint(changes);
    painted = std::move(wanted);
    // Read after the painter is done, so that its own painting does not count as somebody else's
    // next time.
    if (pixels) edition = pixels->Edition();
    return !changes.empty();
}

const std::shared_ptr<RenderTexture>& Display::Pixels() {
    Paint();
    return pixels;
}

void Display::Clear() {
    painter.Begin(pixels, {});
    painter.Clear(emptyScreen);
}

static Masking MaskingOf(const Renderer& renderer) {
    constexpr Masking maskings[] = {Masking::None, Masking::Inside, Masking::Outside};
    // The value of GetShows() is the index, so this order must match that enum, and a new value
    // there needs an entry here.
    return maskings[size_t(renderer.GetShows())];
}

// What fails once would fail in every frame.
static void DrawGuarded(Renderer& renderer, Painter& painter) {
    try {
        renderer.Draw(painter);
    } catch (...) {
        Log::CurrentException(NameOf(&renderer) + " is switched off, as it cannot be drawn");
        renderer.SetEnabled(false);
        painter.Begin(painter.Target(), painter.View());  // without the clips that it has left
    }
}

static void DrawGuarded(Overlay& overlay, Painter& painter) {
    try {
        overlay.Draw(painter);
    } catch (...) {
        Log::CurrentException(NameOf(dynamic_cast<const Component*>(&overlay)) +
                              " is taken off the screen, as it cannot be drawn");
        The<Overlays>().Remove(overlay);
        painter.Begin(painter.Target(), painter.View());
    }
}

void Display::DrawFor(const Camera& camera) {
    painter.Begin(pixels, camera.WorldToClip());
    painter.Clear(camera.Background());
    const std::vector<Renderer*> renderers = The<Hierarchy>().FromBehind();  // drawing may change the world
    bool areMasksDrawn = false;
    const Sorted* thing = nullptr;
    for (Renderer* renderer : renderers) {
        if (!renderer->IsInService()) continue;
        // The list is sorted, so renderers with the same outermost group stand together. When the
        // outermost changes, the former one is settled; the last one is settled after the loop.
        if (const Sorted* const next = renderer->Outermost(); next != thing)
            painter.Settle(std::exchange(thing, next));
        const Masking masking = MaskingOf(*renderer);
        // The masks are drawn once per camera, and only when the first renderer that needs them
        // comes up.
        if (masking != Masking::None && !std::exchange(areMasksDrawn, true)) DrawMasks();
        painter.SetMasking(masking);
        DrawGuarded(*renderer, painter);
    }
    painter.Settle(thing);
}

void Display::DrawMasks() {
    painter.ClearMask();
    for (const SpriteMask* mask : The<Hierarchy>().Masks()) mask->Draw(painter);
}

void Display::DrawOverlays() {
    painter.Begin(pixels, PixelsToPicture(The<Screen>().Size()));
    // FromBehind() returns a list of its own, so a failing overlay can be removed from Overlays
    // while this loop runs.
    for (Overlay* overlay : The<Overlays>().FromBehind()) DrawGuarded(*overlay, painter);
}

}  // namespace platform
