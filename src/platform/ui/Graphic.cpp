/*
 * Turns places in a graphic's rectangle into triangles for the painter, and relates its units to
 * pixels of the screen.
 */
#include "platform/ui/Graphic.h"

#include <cmath>

#include "platform/description/Register.h"
#include "platform/graphics/Painter.h"

PLATFORM_REGISTER(platform::Graphic)
PLATFORM_REGISTER(platform::InputBlocker)

namespace platform {

void Brush::Paint(Rect place, Rect uv, const Colour& colour, const Texture* texture) {
    const Vector2 min = place.Min(), max = place.Max(), from = uv.Min(), to = uv.Max();
    const Vertex corners[] = {{min, from, colour},
                              {Vector2{min.x, max.y}, {from.x, to.y}, colour},
                              {max, to, colour},
                              {Vector2{max.x, min.y}, {to.x, from.y}, colour}};
    constexpr uint16_t triangles[] = {0, 1, 2, 0, 2, 3};
    painter->Triangles(corners, triangles, toWorld, nullptr, texture);
}

float Brush::Scale() const {
    const float grown = plane.up.Length() / canvasScale;
    // Without a size there is no logarithm to take. Otherwise growth is rounded to a power of two:
    // 1.1 times still gives the canvas's scale, 1.5 times gives double.
    if (grown <= 0) return canvasScale;
    return canvasScale * std::exp2(std::round(std::log2(grown)));
}

Vector2 Brush::Snap(Vector2 place) const {
    const Vector2 pixel = plane.ToScreen(place);
    // Keeps the place as it is when the plane has no answer for that pixel.
    return plane.FromScreen({std::round(pixel.x), std::round(pixel.y)}).value_or(place);
}

}  // namespace platform
