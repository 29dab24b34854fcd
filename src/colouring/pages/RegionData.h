#pragma once

#include "core/drawing/FastTexture.h"
#include "core/drawing/IntRange.h"

namespace Fenn::Colouring {

// The pixels of a page that take one colour together. Pixel (x, y) is number x + y * width.
class RegionData {
public:
    // A fill whose queue has grown this long ends with what it has.
    static constexpr size_t MAX_NODES_COUNT = 1'999'999;

    struct Point {
        int16_t x;
        int16_t y;

        Point(int16_t x, int16_t y) : x(x), y(y) {}
        Point(int x, int y) : x(int16_t(x)), y(int16_t(y)) {}
    };

    RegionData() = default;
    RegionData(int width, int height, Vector2Int seed) : aPoint(seed), width(width), height(height) {}

    // Finds the region around its seed: as far as the lines let it. What belongs to it has the fill colour
    // then, or is white again.
    enum class Afterwards { Filled, White };
    void Calc(Foundation::FastTexture& referenceTexture, float tolerance, Colour32 fill, Colour32 lineColor,
              Afterwards afterwards = Afterwards::Filled);

    // The numbers of the pixels, in the order in which they were filled.
    std::vector<int> CalcFill(std::span<Colour32> pixels, float tolerance, int sampleX, int sampleY,
                              Colour32 fill, Colour32 lineColor);

    // Shows after the texture's `Apply`.
    void Fill(Foundation::FastTexture& referenceTexture, Colour32 colour) const;

    const std::vector<Foundation::IntRange>& GetPixelRanges() const { return pixelIndexRanges; }
    void SetPixelRanges(std::vector<Foundation::IntRange> ranges) { pixelIndexRanges = std::move(ranges); }
    void SetPixelIndexes(std::vector<int> indexes);
    void AddPixelRanges(const std::vector<Foundation::IntRange>& ranges);
    void AddPixelIndexes(std::vector<int> indexes);

    bool Contains(int index) const { return Foundation::IntRangeList::Contains(pixelIndexRanges, index); }
    bool Contains(Vector2Int point) const { return Contains(point.x + point.y * width); }
    bool Contains(std::span<const Vector2Int> points) const;  // any of them
    std::optional<Foundation::IntRange> GetRange(int index) const;

    // The smallest box around its pixels.
    Box Area() const;

    // What a fill has to grow over: pixels, from the page's corner when the region was just found.
    const Box& ComposedBounds() const { return composedBounds; }
    void SetComposedBounds(const Box& bounds) { composedBounds = bounds; }

    Vector2Int Seed() const { return aPoint; }
    Vector2Int PageSize() const { return {width, height}; }
    const Colour& Group() const { return group; }
    void SetGroup(const Colour& colour) { group = colour; }

private:
    Vector2Int aPoint;
    std::vector<Foundation::IntRange> pixelIndexRanges;  // ascending
    Colour group;                                        // white: it belongs to none
    int width = 0;
    int height = 0;
    Box composedBounds;

    BOOST_DESCRIBE_CLASS(RegionData, (), (), (),
                         (aPoint, pixelIndexRanges, group, width, height, composedBounds))
};

// Regions that take a colour together, such as the patches of a cow. The group's own colour is its name.
class RegionGroupData {
public:
    using Region = std::shared_ptr<RegionData>;

    RegionGroupData() = default;
    explicit RegionGroupData(const Colour& color) : color(color) {}

    const Colour& Color() const { return color; }
    const std::vector<Region>& Regions() const { return regions; }
    size_t RegionsCount() const { return regions.size(); }

    void Add(Region region);
    bool Remove(const Region& region);  // false when it was not in the group
    void RemoveAll();

    bool Contains(const Region& region) const { return std::ranges::count(regions, region) > 0; }
    template <class Place>  // the number of a pixel, a point, or any of several points
    bool Contains(const Place& place) const {
        return std::ranges::any_of(regions, [&](const Region& region) { return region->Contains(place); });
    }

    void Fill(Foundation::FastTexture& texture, Colour32 colour) const;
    Box Area() const;
    Box ComposedBounds() const;

private:
    Colour color;
    std::vector<Region> regions;

    BOOST_DESCRIBE_CLASS(RegionGroupData, (), (), (), (color, regions))
};

}  // namespace Fenn::Colouring
