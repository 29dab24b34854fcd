#include "colouring/pages/ColouringPageData.h"

PLATFORM_REGISTER(Fenn::Colouring::ColouringPageData)

namespace Fenn::Colouring {

using Foundation::FastTexture;

constexpr Colour32 white = {255, 255, 255, 255}, black = {0, 0, 0, 255}, found = {255, 0, 0, 255};

void ColouringPageData::InitializeGroups() {
    regionGroups.clear();
    for (const Region& region : regions) {
        if (region->Group() == Colour()) continue;
        auto group = std::ranges::find(regionGroups, region->Group(), &RegionGroupData::Color);
        if (group == regionGroups.end()) group = regionGroups.emplace(group, region->Group());
        group->Add(region);
    }
}

const RegionGroupData* ColouringPageData::FindGroup(Vector2Int point) const {
    const auto group =
        std::ranges::find_if(regionGroups, [&](const RegionGroupData& one) { return one.Contains(point); });
    return group == regionGroups.end() ? nullptr : &*group;
}

bool ColouringPageData::OnPack() {
    FindRegions();
    MarkGroups();
    SetRevealBounds();
    regionGroups.clear();
    return true;
}

void ColouringPageData::FindRegions() {
    const auto drawing = std::dynamic_pointer_cast<PixelTexture>(colouringImage);
    if (!drawing) throw FormatError("The page has no drawing.");
    FastTexture sheet(*drawing, Mips::None, PixelFormat::Rgba8);
    const std::span<const Colour32> pixels = std::as_const(sheet).Pixels();
    const int width = sheet.Width();
    regions.clear();
    for (int i = 0; i < int(pixels.size()); ++i) {
        if (pixels[i] != white) continue;
        regions.push_back(
            std::make_shared<RegionData>(width, sheet.Height(), Vector2Int{i % width, i / width}));
        regions.back()->Calc(sheet, CurrentTolerance, found, black);
    }
}

void ColouringPageData::MarkGroups() {
    for (const RegionGroupData& group : regionGroups)
        for (const Region& named : group.Regions()) {
            const Vector2Int point = named->Seed();
            const Region region = FindRegion(point);
            if (!region) throw FormatError(fmt::format("No region lies at ({}, {}).", point.x, point.y));
            region->SetGroup(group.Color());
        }
    InitializeGroups();
}

// A circle that begins anywhere in the area reaches all of it when its radius is the area's diagonal. Radii
// are shares of the page, along both of its sides.
static Box RevealBounds(const Box& area, Vector2Int page) {
    const Vector2 size = {float(page.x), float(page.y)};
    const Vector2 share = {area.Size().x / size.x, area.Size().y / size.y};
    return {area.centre, size * (share.Length() / 2)};
}

void ColouringPageData::SetRevealBounds() {
    for (const Region& region : regions)
        region->SetComposedBounds(RevealBounds(region->Area(), region->PageSize()));
    for (const RegionGroupData& group : regionGroups) {
        const Box area = group.Area();
        for (const Region& region : group.Regions())
            region->SetComposedBounds(RevealBounds(area, region->PageSize()));
    }
}

}  // namespace Fenn::Colouring
