#include "platform/graphics/Mosaic.h"

#include <algorithm>

#include "platform/graphics/Boxes.h"

namespace platform {

void Mosaic::Lay(const Rect& box, const Rect& opaque, uint64_t look) {
    const auto before = [](float pixel) { return int(pixel) / side; };
    const auto behind = [](float pixel) { return (int(pixel) + side - 1) / side; };
    const int right = std::min(Columns(), behind(box.Max().x)), top = std::min(Rows(), behind(box.Max().y));
    for (int y = before(box.y); y < top; ++y)
        for (int x = before(box.x); x < right; ++x) {
            const bool isHidden = x >= behind(opaque.x) && x < before(opaque.Max().x) &&
                                  y >= behind(opaque.y) && y < before(opaque.Max().y);
            uint64_t& tile = tiles[size_t(y) * size_t(Columns()) + size_t(x)];
            // Another number for another order, too.
            tile = (isHidden ? 0 : tile) * 0x9E3779B97F4A7C15 ^ look;
        }
}

void Mosaic::Lay(const Mosaic& picture, const std::function<Rect(const Rect& tile)>& place) {
    for (int y = 0, i = 0; y < picture.Rows(); ++y)
        for (int x = 0; x < picture.Columns(); ++x, ++i)
            Lay(place(picture.TileAt(x, y)), {}, picture.tiles[size_t(i)]);
}

Rect Mosaic::TileAt(int column, int row) const {
    const int left = column * side, bottom = row * side;
    return {float(left), float(bottom), float(std::min(side, size.x - left)),
            float(std::min(side, size.y - bottom))};
}

// Boxes become one where that paints little more: each has its own calls to the graphics card.
static void Join(std::vector<Rect>& boxes, const Rect& next) {
    constexpr float littleMore = 32 * 32;
    for (size_t i = 0; i < boxes.size(); ++i) {
        const Rect both = Around(boxes[i], next);
        if (AreaOf(both) > AreaOf(boxes[i]) + AreaOf(next) + littleMore) continue;
        boxes.erase(boxes.begin() + ptrdiff_t(i));
        return Join(boxes, both);
    }
    boxes.push_back(next);
}

std::vector<Rect> Mosaic::DifferencesFrom(const Mosaic& other) const {
    if (size != other.size) return {{0, 0, float(size.x), float(size.y)}};
    std::vector<Rect> boxes;
    for (int y = 0, i = 0; y < Rows(); ++y)
        for (int x = 0; x < Columns(); ++x, ++i)
            if (tiles[size_t(i)] != other.tiles[size_t(i)]) Join(boxes, TileAt(x, y));
    return boxes;
}

}  // namespace platform
