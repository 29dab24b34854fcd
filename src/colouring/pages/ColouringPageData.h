#pragma once

#include "colouring/pages/RegionData.h"

namespace Fenn::Colouring {

// A page to be coloured in, and its regions. Its record names the drawing, and the groups by a point in each
// of their regions: pixels of the packed picture, from its lower left corner.
//
//     { "$type": "ColouringPageData", "colouringImage": "pages/cow", "regionGroups": [
//         { "color": "#6B4E9B", "regions": [{ "aPoint": { "x": 700, "y": 500 } }, …] } ] }
//
// The drawing is pure black on white, without soft edges; packing finds what its lines enclose.
class ColouringPageData : public DataAsset {
public:
    using Region = std::shared_ptr<RegionData>;

    float CurrentTolerance1() const { return CurrentTolerance; }
    const std::shared_ptr<Texture>& ColouringImage() const { return colouringImage; }
    const std::vector<Region>& GetRegions() const { return regions; }
    const std::vector<RegionGroupData>& GetRegionGroupDatas() const { return regionGroups; }

    void InitializeGroups();

    // The first that contains the pixel, by its number or as a point; or none.
    template <class Pixel>
    Region FindRegion(const Pixel& pixel) const {
        const auto region =
            std::ranges::find_if(regions, [&](const Region& one) { return one->Contains(pixel); });
        return region == regions.end() ? nullptr : *region;
    }
    const RegionGroupData* FindGroup(Vector2Int point) const;

    bool OnPack() override;

private:
    void FindRegions();
    void MarkGroups();
    void SetRevealBounds();

    float CurrentTolerance = 0.2f;  // how far from black a line may be
    std::shared_ptr<Texture> colouringImage;
    std::vector<Region> regions;
    std::vector<RegionGroupData> regionGroups;

    BOOST_DESCRIBE_CLASS(ColouringPageData, (DataAsset), (), (),
                         (CurrentTolerance, colouringImage, regions, regionGroups))
};

}  // namespace Fenn::Colouring
