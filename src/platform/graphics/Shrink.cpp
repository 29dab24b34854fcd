#include "platform/graphics/Shrink.h"

#include <algorithm>

namespace platform {

// Calls `mix` with each old place that a new one covers, and how much of it.
template <class Mix>
static void ForEachUnder(int place, float step, int length, const Mix& mix) {
    const float from = float(place) * step, to = std::min(from + step, float(length));
    for (int i = int(from); float(i) < to; ++i)
        mix(size_t(i), std::min(to, float(i + 1)) - std::max(from, float(i)));
}

std::vector<Colour32> Shrink(std::span<const Colour32> pixels, Vector2Int size, Vector2Int newSize) {
    // Clear pixels have colours, too, which filters mix into the edges beside them.
    constexpr float faint = 1;
    const Vector2 step(float(size.x) / float(newSize.x), float(size.y) / float(newSize.y));
    std::vector<Colour32> shrunk;
    shrunk.reserve(size_t(newSize.x) * size_t(newSize.y));
    // Colours as strong as they show, with their strength in place of alpha.
    std::vector<Colour> line(size_t(size.x));
    for (int y = 0; y < newSize.y; ++y) {
        std::ranges::fill(line, Colour(0, 0, 0, 0));
        ForEachUnder(y, step.y, size.y, [&](size_t row, float share) {
            const Colour32* const from = &pixels[row * line.size()];
            for (size_t x = 0; x < line.size(); ++x) {
                const float strength = share * (float(from[x].a) + faint);
                line[x].r += strength * float(from[x].r);
                line[x].g += strength * float(from[x].g);
                line[x].b += strength * float(from[x].b);
                line[x].a += strength;
            }
        });
        for (int x = 0; x < newSize.x; ++x) {
            Colour sum(0, 0, 0, 0);
            ForEachUnder(x, step.x, size.x, [&](size_t i, float share) { sum = sum + line[i] * share; });
            const auto byte = [](float value) { return uint8_t(std::clamp(value + 0.5f, 0.0f, 255.0f)); };
            shrunk.push_back({byte(sum.r / sum.a), byte(sum.g / sum.a), byte(sum.b / sum.a),
                              byte(sum.a / (step.x * step.y) - faint)});
        }
    }
    return shrunk;
}

}  // namespace platform
