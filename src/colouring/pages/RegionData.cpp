#include "colouring/pages/RegionData.h"

#include <queue>

#include "core/drawing/ColorExtensions.h"

PLATFORM_REGISTER(Fenn::Colouring::RegionData)
PLATFORM_REGISTER(Fenn::Colouring::RegionGroupData)

namespace Fenn::Colouring {

using Foundation::FastTexture;
using Foundation::IntRange;
using Foundation::IntRangeList::AddList;

void RegionData::Calc(FastTexture& referenceTexture, float tolerance, Colour32 fill, Colour32 lineColor,
                      Afterwards afterwards) {
    width = referenceTexture.Width();
    height = referenceTexture.Height();
    SetPixelIndexes(CalcFill(referenceTexture.Pixels(), tolerance, aPoint.x, aPoint.y, fill, lineColor));
    if (afterwards == Afterwards::White) Fill(referenceTexture, {255, 255, 255, 255});
}

std::vector<int> RegionData::CalcFill(std::span<Colour32> pixels, float tolerance, int sampleX, int sampleY,
                                      Colour32 fill, Colour32 lineColor) {
    const int nearness = uint8_t(int(tolerance * 255));
    const auto isFree = [&](int index) {
        return !Foundation::ColorExtensions::NearlyEqual(pixels[index], lineColor, nearness) &&
               pixels[index] != fill;
    };
    std::vector<int> filled;
    std::queue<Point> open({Point(sampleX, sampleY)});
    Vector2Int furthest;
    const auto fillPixel = [&](int x, int y) {
        const int index = x + y * width;
        if (!isFree(index)) return false;
        pixels[index] = fill;
        filled.push_back(index);
        furthest = {std::max(furthest.x, x), std::max(furthest.y, y)};
        if (y + 1 < height && isFree(index + width)) open.emplace(x, y + 1);
        if (y > 0 && isFree(index - width)) open.emplace(x, y - 1);
        return true;
    };
    while (!open.empty() && open.size() < MAX_NODES_COUNT) {
        const Point start = open.front();
        open.pop();
        for (int x = start.x; x < width && fillPixel(x, start.y);) ++x;
        for (int x = start.x - 1; x >= 0 && fillPixel(x, start.y);) --x;
    }
    composedBounds = Box::Between({}, {float(furthest.x), float(furthest.y)});
    return filled;
}

void RegionData::Fill(FastTexture& referenceTexture, Colour32 colour) const {
    if (pixelIndexRanges.empty()) return;
    const int first = pixelIndexRanges.front().From / width;
    const int last = pixelIndexRanges.back().To / width;
    const std::span<Colour32> rows = referenceTexture.Texture()->Edit(first, last - first + 1);
    for (const IntRange& range : pixelIndexRanges)
        std::ranges::fill(rows.subspan(range.From - first * width, range.To - range.From + 1), colour);
}

void RegionData::SetPixelIndexes(std::vector<int> indexes) {
    pixelIndexRanges.clear();
    AddPixelIndexes(std::move(indexes));
}

void RegionData::AddPixelIndexes(std::vector<int> indexes) { AddList(pixelIndexRanges, indexes); }

void RegionData::AddPixelRanges(const std::vector<IntRange>& ranges) { AddList(pixelIndexRanges, ranges); }

bool RegionData::Contains(std::span<const Vector2Int> points) const {
    return std::ranges::any_of(points, [this](Vector2Int point) { return Contains(point); });
}

std::optional<IntRange> RegionData::GetRange(int index) const {
    const auto found =
        std::ranges::find_if(pixelIndexRanges, [=](const IntRange& range) { return range.Contains(index); });
    return found == pixelIndexRanges.end() ? std::nullopt : std::optional(*found);
}

Box RegionData::Area() const {
    if (pixelIndexRanges.empty()) return {};
    int left = width, right = 0;
    for (const IntRange& range : pixelIndexRanges) {
        const bool goesOn = range.From / width != range.To / width;  // in the next row
        left = std::min(left, goesOn ? 0 : range.From % width);
        right = std::max(right, goesOn ? width : range.To % width + 1);
    }
    const int bottom = pixelIndexRanges.front().From / width;
    const int top = pixelIndexRanges.back().To / width + 1;
    return Box::Between({float(left), float(bottom)}, {float(right), float(top)});
}

void RegionGroupData::Add(Region region) {
    region->SetGroup(color);
    regions.push_back(std::move(region));
}

bool RegionGroupData::Remove(const Region& region) {
    region->SetGroup({});
    return std::erase(regions, region) > 0;
}

void RegionGroupData::RemoveAll() {
    while (!regions.empty()) Remove(Region(regions.back()));
}

void RegionGroupData::Fill(FastTexture& texture, Colour32 colour) const {
    for (const Region& region : regions) region->Fill(texture, colour);
}

template <class BoxOf>
static Box Around(const std::vector<RegionGroupData::Region>& regions, BoxOf boxOf) {
    if (regions.empty()) return {};
    Box all = boxOf(*regions.front());
    for (const auto& region : regions) all = all.Around(boxOf(*region));
    return all;
}

Box RegionGroupData::Area() const { return Around(regions, std::mem_fn(&RegionData::Area)); }

Box RegionGroupData::ComposedBounds() const {
    return Around(regions, std::mem_fn(&RegionData::ComposedBounds));
}

}  // namespace Fenn::Colouring
