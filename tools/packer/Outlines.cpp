#include "tools/packer/Outlines.h"

#include <algorithm>
#include <span>

namespace packer {

using namespace platform;

namespace {

using Path = std::vector<Vector2>;

// Walks around the solid pixels, always with them at its left hand.
class OutlineWalk {
public:
    OutlineWalk(Vector2Int size, const std::function<bool(int x, int y)>& isSolid)
        : size(size), solid(size_t(size.x) * size_t(size.y)), walked(solid.size()) {
        for (int y = 0; y < size.y; ++y)
            for (int x = 0; x < size.x; ++x) solid[PlaceOf(x, y)] = isSolid(x, y);
    }

    // Every path has a lower edge that leads to the right.
    std::vector<Path> Run() {
        std::vector<Path> paths;
        for (int y = 0; y < size.y; ++y)
            for (int x = 0; x < size.x; ++x)
                if (IsSolid(x, y) && !IsSolid(x, y - 1) && !walked[PlaceOf(x, y)])
                    paths.push_back(Follow(x, y));
        return paths;
    }

private:
    size_t PlaceOf(int x, int y) const { return size_t(x) + size_t(y) * size_t(size.x); }
    bool IsSolid(int x, int y) const {
        return x >= 0 && y >= 0 && x < size.x && y < size.y && solid[PlaceOf(x, y)];
    }

    Path Follow(int x, int y) {
        constexpr Vector2Int ways[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
        // From a corner, the pixel ahead at the left hand; the one at the right hand is that of the way
        // before.
        constexpr Vector2Int ahead[] = {{0, 0}, {-1, 0}, {-1, -1}, {0, -1}};
        Path path;
        int way = 0;
        do {
            if (way == 0) walked[PlaceOf(x, y)] = true;
            x += ways[way].x;
            y += ways[way].y;
            const Vector2Int left = ahead[way], right = ahead[(way + 3) % 4];
            const int before = way;
            if (!IsSolid(x + left.x, y + left.y))
                way = (way + 1) % 4;
            else if (IsSolid(x + right.x, y + right.y))
                way = (way + 3) % 4;
            if (way != before) path.push_back({float(x), float(y)});
        } while (way != 0 || !walked[PlaceOf(x, y)]);
        return path;
    }

    Vector2Int size;
    std::vector<char> solid;
    std::vector<char> walked;  // along the lower edge of these pixels
};

// Positive for an outer edge, negative for that of a hole.
float AreaOf(const Path& path) {
    float area = 0;
    for (size_t i = 0; i < path.size(); ++i) area += Cross(path[i], path[(i + 1) % path.size()]);
    return area / 2;
}

float DistanceToLine(Vector2 point, Vector2 from, Vector2 to) {
    const Vector2 way = to - from;
    return way.Length() > 0 ? std::abs(Cross(way, point - from)) / way.Length() : Distance(point, from);
}

// Adds the first point and those between that the straight way to the last one would miss.
void AddNeeded(std::span<const Vector2> points, float tolerance, Path& needed) {
    const auto distance = [&](Vector2 p) { return DistanceToLine(p, points.front(), points.back()); };
    const auto farthest = std::ranges::max_element(points, {}, distance);
    if (distance(*farthest) <= tolerance) return needed.push_back(points.front());
    const size_t place = size_t(farthest - points.begin());
    AddNeeded(points.first(place + 1), tolerance, needed);
    AddNeeded(points.subspan(place), tolerance, needed);
}

Path Simplified(Path path, float tolerance) {
    const auto far = std::ranges::max_element(path, {}, [&](Vector2 p) { return Distance(p, path.front()); });
    const size_t middle = size_t(far - path.begin());
    path.push_back(path.front());
    const std::span<const Vector2> points = path;
    Path needed;
    AddNeeded(points.first(middle + 1), tolerance, needed);
    AddNeeded(points.subspan(middle), tolerance, needed);
    return needed;
}

}  // namespace

std::vector<Path> FindOutlines(Vector2Int size, const std::function<bool(int x, int y)>& isSolid) {
    const float tolerance = std::max(1.0f, float(std::max(size.x, size.y)) / 100);
    const float speck = 4 * tolerance * tolerance;
    std::vector<Path> outlines;
    for (Path& path : OutlineWalk(size, isSolid).Run()) {
        if (AreaOf(path) < speck) continue;
        Path outline = Simplified(std::move(path), tolerance);
        if (outline.size() >= 3) outlines.push_back(std::move(outline));
    }
    return outlines;
}

Rect FindLargestBox(Vector2Int size, const std::function<bool(int x, int y)>& isSolid) {
    Rect largest;
    // Of what is solid below a row; beside the last column 0.
    std::vector<int> heights(size_t(size.x) + 1);
    std::vector<int> starts;  // columns where ever higher boxes begin
    for (int y = 0; y < size.y; ++y) {
        for (int x = 0; x < size.x; ++x) heights[size_t(x)] = isSolid(x, y) ? heights[size_t(x)] + 1 : 0;
        for (int x = 0; x <= size.x; ++x) {
            while (!starts.empty() && heights[size_t(starts.back())] >= heights[size_t(x)]) {
                const int height = heights[size_t(starts.back())];
                starts.pop_back();
                const int left = starts.empty() ? 0 : starts.back() + 1;
                if (float(height * (x - left)) > largest.width * largest.height)
                    largest = {float(left), float(y + 1 - height), float(x - left), float(height)};
            }
            starts.push_back(x);
        }
        starts.clear();
    }
    return largest;
}

}  // namespace packer
