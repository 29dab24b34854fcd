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

    // The first that contains the pixel, or none.
    Region FindRegion(int index) const { return FindRegionAt(index); }
    Region FindRegion(Vector2Int point) const { return FindRegionAt(point); }
    const RegionGroupData* FindGroup(Vector2Int point) const;

    bool OnPack() override;

private:
    template <class Place>
    Region FindRegionAt(const Place& place) const;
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
