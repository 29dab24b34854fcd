#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "platform/base/Vectors.h"

namespace platform {

// How a picture looks, in square tiles. Each has a number, made from the looks of all that lies there, from
// behind: where two pictures have the same number they show the same, and only the rest needs painting.
class Mosaic {
public:
    Mosaic() = default;  // nobody knows how it looks: it differs from all others everywhere
    explicit Mosaic(Vector2Int picture) : size(picture), tiles(size_t(Columns()) * size_t(Rows())) {}

    // The next thing in front, within a box of pixels from the lower left corner. Where it is opaque, nothing
    // behind it counts.
    void Lay(const Rect& box, const Rect& opaque, uint64_t look);

    // A picture within this one: `place` tells where each of its tiles shows.
    void Lay(const Mosaic& picture, const std::function<Rect(const Rect& tile)>& place);

    bool IsEmpty() const { return tiles.empty(); }

    // A few boxes of whole pixels around all that differs.
    std::vector<Rect> DifferencesFrom(const Mosaic& other) const;

private:
    static constexpr int side = 16;  // pixels of a tile

    int Columns() const { return (size.x + side - 1) / side; }
    int Rows() const { return (size.y + side - 1) / side; }
    Rect TileAt(int column, int row) const;

    Vector2Int size;
    std::vector<uint64_t> tiles;  // row by row
};

}  // namespace platform
